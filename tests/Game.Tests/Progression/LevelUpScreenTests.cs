namespace Game.Tests;

public class LevelUpScreenTests
{
    const int RebirthElixir = 30000;

    static TestGame OpenCharacterSheet(out Character hero)
    {
        var game = TestGame.InCorridor("", level: "level1");
        hero = Party.player1;
        hero.strength = 90;
        hero.abilities[AbilityType.Warfare] = 40;
        Bag.AddItemById(RebirthElixir);
        game.Tap("playerUi1");
        game.Settle();
        return game;
    }

    static void TapEach(TestGame game, params string[] targets)
    {
        foreach (string target in targets)
        {
            game.Tap(target);
            game.Settle();
        }
    }

    [Test]
    public void LevelUpIsAppliedOnlyInItsLastStep()
    {
        TestGame game = OpenCharacterSheet(out Character hero);
        hero.xp = 500;
        Gui.CheckLevelUpImageOnCharacterSheet();
        TapEach(game, "Level up", "OK", "Next");
        game.Expect("You must spend all available points.");
        TapEach(game, ["OK", .. Enumerable.Repeat("Strength plus", 10), "Next", .. Enumerable.Repeat("Fire plus", 8), "Next"]);
        Assert.That((hero.level, hero.strength), Is.EqualTo((1, 90)));

        game.Wait(1);   // otherwise it would be a double click
        game.Tap("Save");
        game.Wait(1);
        game.Expect("is now level 2.");
        game.Settle();
        Assert.That((hero.level, hero.strength, hero.abilities[AbilityType.Fire], hero.savedTalentPoints), Is.EqualTo((2, 140, 40, 1)));
        game.ExpectNot("Level up");
    }

    [Test]
    public void ArrowBesideAHeroOpensThePage()
    {
        TestGame game = TestGame.InCorridor("");
        Party.player1.ReceiveXp(500);
        TapEach(game, "levelUpContainerGo");
        game.Expect("reaches level 2");
    }

    /// <summary>It can't be deselected, but it isn't locked either.</summary>
    [Test]
    public void TalentThatAnotherOneNeedsShowsNoLock()
    {
        TestGame game = OpenCharacterSheet(out Character hero);
        (hero.xp, hero.savedTalentPoints) = (500, 2);
        Gui.CheckLevelUpImageOnCharacterSheet();
        TapEach(game, ["Level up", "OK", .. Enumerable.Repeat("Strength plus", 10), "Next"]);
        game.Hover("Water");
        game.Settle();
        game.Hover("Freezing Touch");
        game.Expect("Hurts an enemy in the front row");
        TapEach(game, [.. Enumerable.Repeat("Fire plus", 8), "Next", "FortuneT1", "FortuneT2", "FortuneT1"]);
        Button fortune = game.Find<Button>("FortuneT1");
        Assert.That((fortune.isChosen, fortune.isPressable), Is.EqualTo((true, true)));
    }

    /// <summary>The button "Save" is where "Next" was.</summary>
    [Test]
    public void DoubleClickOnNextDoesNotSkipTheTalents()
    {
        TestGame game = OpenCharacterSheet(out Character hero);
        hero.xp = 500;
        Gui.CheckLevelUpImageOnCharacterSheet();
        TapEach(game, ["Level up", "OK", .. Enumerable.Repeat("Strength plus", 10), "Next", .. Enumerable.Repeat("Fire plus", 8)]);
        game.Tap("Next");
        game.Wait(0.2f);
        Input.Send(InputEvent.Press(Pointer.position));
        game.Release();
        Assert.That(hero.level, Is.EqualTo(1));
    }

    [Test]
    public void HoldingAButtonKeepsSpendingPoints()
    {
        TestGame game = OpenCharacterSheet(out _);
        TapEach(game, "BagSlot0", "UseItem");
        LevelUp rebirth = LevelUpManager.instance!.levelUp;
        game.Press("Luck plus");
        game.Wait(1);
        game.Release();
        int luck = rebirth.character.luck;
        Assert.That(luck, Is.GreaterThanOrEqualTo(10 + 4 * 5));
        game.Wait(1);
        Assert.That(rebirth.character.luck, Is.EqualTo(luck));
    }

    /// <summary>The sheet closes while the elixir is dragged.</summary>
    [Test]
    public void RebirthCanBeSavedIfTheElixirWasDroppedOnTheHero()
    {
        TestGame game = OpenCharacterSheet(out Character hero);
        Bag.AddItemById(RebirthElixir);
        game.Drag("BagSlot0", "inventoryWorld", "playerUi1");
        game.Settle();
        LevelUp rebirth = LevelUpManager.instance!.levelUp;
        while (rebirth.availableAttributePoints > 0)
            game.Tap("Luck plus");
        TapEach(game, ["Next", .. Enumerable.Repeat("Fire plus", rebirth.availableAbilityPoints / 5), "Next"]);
        game.Wait(1);   // otherwise it would be a double click
        TapEach(game, "Save");
        game.ExpectNot("Save");
        Assert.That((hero.GetBaseAbility(AbilityType.Warfare), Bag.inventory.GetItemCount(RebirthElixir)), Is.EqualTo((0, 1)));
    }

    /// <summary>A save file written in the meantime contains the hero as he was before.</summary>
    [Test]
    public void CancelledRebirthChangesNothing()
    {
        TestGame game = OpenCharacterSheet(out Character hero);
        TapEach(game, "BagSlot0", "UseItem", "Luck plus", "Strength plus", "Strength minus");
        CharacterData saved = SaveManager.SavePell2()!.player1Data!;

        game.Key("Escape");
        game.Settle();
        TapEach(game, "Leave");
        Assert.That((hero.strength, hero.abilities[AbilityType.Warfare]), Is.EqualTo((90, 40)));
        Assert.That((saved.strength, saved.abilities[AbilityType.Warfare]), Is.EqualTo((90, 40)));
        Assert.That(Bag.inventory.GetItemCount(RebirthElixir), Is.EqualTo(1));
    }
}
