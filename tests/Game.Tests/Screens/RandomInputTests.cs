namespace Game.Tests;

/// <summary>Random taps and drags on everything that is visible.</summary>
public class RandomInputTests
{
    const int Acts = 600;

    TestGame game = null!;

    static GameManager Running => GameManager.instance!;
    static bool IsInView => Runtime.Current.Interface.HitAt(Screen.size / 2) == null;

    /// <summary>No error occurs, and Escape leads back to the world, where the party can move.</summary>
    [Test]
    public void PartyCanContinueAfterRandomInput([Range(25, 32)] int seed)
    {
        var random = new Random(seed);
        game = TestGame.In("level1");
        game.Frames(2);
        Running.tutorialData.SetAllCompleted();
        Running.isShopUnlocked = true;
        Running.playerManager.AddPlayer2();
        Running.playerManager.GiveXpToAllPlayers(3000);
        Running.inventoryManager.SetNumberOfSlots(30);
        foreach (int item in (int[])[50, 52, 100, 110, 200, 7000])
            Running.inventoryManager.AddItemById(item, 2);

        for (int act = 0; act < Acts && !CombatManagerUi.IsInCombat(); act++)
        {
            Vector2[] positions = [.. World.FindAll<Widget>().Where(CanBeTouched).Select(widget => widget.screenCentre)];
            if (positions.Length > 0)
                Touch(positions[random.Next(positions.Length)], random.Next(5) == 0 ? positions[random.Next(positions.Length)] : null);
            if (random.Next(10) == 0)
                game.Key("Escape");
            Input.Send(InputEvent.Release(Pointer.position));
            game.Frames(1 + random.Next(10));
        }

        if (!CombatManagerUi.IsInCombat())
            GoOn();
    }

    /// <summary>Excludes the buttons that leave the game.</summary>
    static bool CanBeTouched(Widget widget) =>
        widget.gameObject.Components.Any(part => part is IPressable) && !widget.gameObject.IsBelow(MenuManagerUi.instance!.saveButtonsGo)
        && Runtime.Current.Interface.HitAt(widget.screenCentre)?.gameObject.IsBelow(widget.gameObject) == true;

    void Touch(Vector2 position, Vector2? dragTo)
    {
        const int Steps = 4;
        Input.Send(InputEvent.Press(position));
        game.Frames(1);
        for (int step = 1; step <= Steps && dragTo is { } end; step++)
        {
            Input.Send(InputEvent.Move(Vector2.Lerp(position, end, step / (float)Steps)));
            game.Frames(1);
        }
    }

    void GoOn()
    {
        const int PatientTries = 8;
        game.Wait(2);
        for (int tries = 0; !IsInView && tries < 3 * PatientTries; tries++)
        {
            if (tries > PatientTries && World.Find("questionGo") is { isActive: true })
                game.Tap("questionYesButton");   // appears again at every press of Escape
            else
                game.Key("Escape");
            game.Wait(1);
        }
        bool isAnythingCarried = !InventoryDragElement.instance!.Get<Picture>()!.isHidden
            || !GuiManager.instance!.characterSheetSkillDragElement.isHidden;
        Assert.That((IsInView, isAnythingCarried, Running.mainCamera.gameObject.activeSelf), Is.EqualTo((true, false, true)));

        float yaw = GridMovement.instance!.transform.yaw;
        game.Key("Q");
        game.Wait(1);
        Assert.That(GridMovement.instance.transform.yaw, Is.Not.EqualTo(yaw));
    }
}
