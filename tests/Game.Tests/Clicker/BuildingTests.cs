namespace Game.Tests;

using MinigameClicker;

/// <summary>Effects of the buildings in the running clicker game.</summary>
public class BuildingTests : ClickerFixture
{
    void ContinueWith(params BuildingId[] buildings)
    {
        Continue(new()
        {
            maximumLevelReached = 60, currentLevel = 60, companionLevels = { [0] = 10, [1] = 10 }, saveDateTime = Clock.LocalNow,
            buildingLevels = buildings.ToDictionary(id => (int)id, _ => 1),
        });
        game.Tap("Take it");
        game.Settle();
    }

    [TestCase(480)]
    [TestCase(298, BuildingId.Well)]
    public void WellShortensCooldowns(int seconds, params BuildingId[] buildings)
    {
        ContinueWith(buildings);
        Spell spell = Clicker.spellManager.GetSpellById(1)!;
        Clicker.CastSpell(spell);
        Assert.That(Clicker.spellManager.GetRemainingCooldown(spell).time.TotalSeconds, Is.EqualTo(seconds).Within(1));
    }

    /// <summary>With a finished well, the cooldown of this spell takes 17 seconds, but its effect lasts 40.</summary>
    [Test]
    public void SpellIsNotReadyWhileItIsActive()
    {
        ContinueWith();
        Clicker.buildingManager.buildingLevels[(int)BuildingId.Well] = BuildingManager.MaxLevel;
        Spell spell = Clicker.spellManager.GetSpellById(1)!;
        Clicker.CastSpell(spell);
        game.Wait(30);
        Assert.That((spell.isActive, spell.isOnCooldown), Is.EqualTo((true, true)));
        game.Wait(11);
        Assert.That((spell.isActive, spell.isOnCooldown), Is.EqualTo((false, false)));
    }

    [TestCase("02:59:")]
    [TestCase("01:51:", BuildingId.Inn)]
    public void InnShortensTheWaitForThePlainHammer(string time, params BuildingId[] buildings)
    {
        ContinueWith(buildings);
        for (int i = 0; i < 3; i++)
            Clicker.craftingManager.StartCraftingRoll(ForgeRules.Hammer.Plain);
        game.Wait(2);
        Assert.That(Clicker.craftingManager.craftingButtonCommonTimeText.text, Does.StartWith(time));
    }

    [TestCase(1)]
    [TestCase(1.3, BuildingId.Warehouse)]
    public void WarehouseRaisesDamage(double factor, params BuildingId[] buildings)
    {
        ContinueWith(buildings);
        Assert.That(Clicker.GetDps(), Is.EqualTo(factor * Clicker.companions.Sum(companion => companion.GetDamagePerSecond())).Within(0.1).Percent);
    }

    /// <summary>No enemy dies in this level, so no earned gold updates the numbers.</summary>
    [Test]
    public void NewWarehouseChangesTheDamageShown()
    {
        ContinueWith();
        game.Expect("Per second: 40");
        Clicker.EarnRune(200);
        game.Tap("menuTownButtonGO");
        game.Settle();
        World.FindAll<BuildingUI>()[^1].buyButton.gameObject.name = "Build the warehouse";
        game.Tap("Build the warehouse");
        game.Tap("menuCompanionsButtonGO");
        game.Settle();
        game.Expect("Per second: 52");
    }

    /// <summary>2 % with a bonus of 441 % are 10.82 %, and 24.02 % with a church.</summary>
    [TestCase(10)]
    [TestCase(24, BuildingId.Church)]
    public void ChurchRaisesCriticalClicks(int percent, params BuildingId[] buildings)
    {
        const int Clicks = 20_000;
        ContinueWith(buildings);
        Clicker.companions[1].equippedItems.Add(new() { criticalClickChanceModifier = 441 });
        Assert.That(Enumerable.Range(0, Clicks).Count(_ => Clicker.IsCriticalClick()) / (double)Clicks, Is.EqualTo(percent / 99.0).Within(0.01));
    }
}
