namespace Game.Tests;

/// <summary>Random taps and drags on everything that is visible.</summary>
public class RandomInputTests
{
    const int ActionCount = 600;

    TestGame game = null!;

    static GameManager Game => GameManager.instance!;
    static bool IsWorldVisible => Runtime.Current.Interface.HitAt(Screen.size / 2) == null;

    /// <summary>No error occurs, and Escape leads back to the world, where the party can move.</summary>
    [Test]
    public void PartyCanContinueAfterRandomInput([Range(25, 32)] int seed)
    {
        var random = new Random(seed);
        game = TestGame.In("level1");
        game.Frames(2);
        Game.tutorialData.SetAllCompleted();
        Game.isShopUnlocked = true;
        Party.AddPlayer2();
        Party.GiveXpToAllPlayers(3000);
        Bag.SetNumberOfSlots(30);
        foreach (int item in (int[])[50, 52, 100, 110, 200, 7000])
            Bag.AddItemById(item, 2);

        for (int action = 0; action < ActionCount && !CombatManagerUi.IsInCombat(); action++)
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
            ContinueGame();
    }

    /// <summary>Excludes the buttons that leave the game.</summary>
    static bool CanBeTouched(Widget widget) =>
        widget.gameObject.Components.Any(component => component is IPressable) && !widget.gameObject.IsBelow(MenuManagerUi.instance!.saveButtonsGo)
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

    void ContinueGame()
    {
        const int TriesWithEscape = 8;
        game.Wait(2);
        for (int tries = 0; !IsWorldVisible && tries < 3 * TriesWithEscape; tries++)
        {
            if (tries > TriesWithEscape && World.Find("questionGo") is { isActive: true })
                game.Tap("questionYesButton");   // appears again at every press of Escape
            else
                game.Key("Escape");
            game.Wait(1);
        }
        bool isAnythingDragged = !InventoryDragElement.instance!.Get<Picture>()!.isHidden
            || !Gui.characterSheetSkillDragElement.isHidden;
        Assert.That((IsWorldVisible, isAnythingDragged, Game.mainCamera.gameObject.activeSelf), Is.EqualTo((true, false, true)));

        float yaw = GridMovement.instance!.transform.yaw;
        game.Key("Q");
        game.Wait(1);
        Assert.That(GridMovement.instance.transform.yaw, Is.Not.EqualTo(yaw));
    }
}
