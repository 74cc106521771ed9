namespace Game.Tests;

using MinigameClicker;

/// <summary>Spells, blessings and the gem shop of the clicker game.</summary>
public class SpellTests : ClickerFixture
{
    static SpellManager Spells => Clicker.spellManager;
    static Spell Spell(int id) => Spells.GetSpellById(id)!;

    /// <summary>Merven deals 40 damage per second and has learned the second spell.</summary>
    void ContinueGame(SaveData? save = null)
    {
        save ??= new() { maximumLevelReached = 60, currentLevel = 3 };
        (save.companionLevels[1], save.companionActivatedSkills[1]) = (10, [2002]);
        Continue(save);
        game.Tap("Take it");
        game.Wait(0.5f);
    }

    void OpenMenu(string menu)
    {
        game.Tap(menu);
        game.Wait(0.5f);
    }

    // ---- Spells ----

    [Test]
    public void SpellIsActiveForAWhileAndThenOnCooldown()
    {
        ContinueGame(new() { maximumLevelReached = 60, currentLevel = 60 });   // no enemy dies, so no earned gold updates the numbers
        OpenMenu("menuSpellsButtonGO");
        Assert.That(World.FindAll<SpellUI>().Select(row => row.name), Is.EqualTo(new[] { "Spell_2" }), "Only unlocked spells must be listed.");
        game.Tap("castButton");
        Assert.That((Clicker.GetDps(), Spells.ActivatedSpellsCount), Is.EqualTo((40 * 1.3, 1)));
        game.Expect("Per second: 52");
        Assert.That(World.Find("castButton"), Is.Null, "An active spell must have no button to cast it.");

        game.Wait(51);
        Assert.That((Clicker.GetDps(), Spells.ActivatedSpellsCount), Is.EqualTo((40, 0)));
        game.Expect("Per second: 40");
        Assert.That(World.Find("castButton"), Is.Null, "A spell on cooldown must have no button to cast it.");
        game.Wait(420 - 50);
        Assert.That(World.Find("castButton"), Is.Not.Null);
    }

    [Test]
    public void OnlyFiveSpellsCanBeActive()
    {
        ContinueGame();
        foreach (int id in (int[])[3, 4, 5, 6, 7])
            Clicker.CastSpell(Spell(id));
        OpenMenu("menuSpellsButtonGO");
        game.Tap("castButton");
        game.Expect("Only 5 spells can be active");
        Assert.That(Spell(2).isActive, Is.False);
    }

    [Test]
    public void SpellBonusesApplyToActiveSpells()
    {
        ContinueGame();
        Clicker.CastSpell(Spell(3));
        for (int clip = 0; clip < 4; clip++)
            Spells.effectBonus.AddLevel();
        Spells.durationBonus.AddLevel();
        Assert.That(Spells.GetSum(spell => spell.clickDamageModifierPercentage), Is.EqualTo(400), "250 plus 60%.");
        Assert.That(Spells.GetRemainingActiveTime(Spell(3)).time.TotalSeconds, Is.EqualTo(50).Within(0.1), "40 seconds plus 25%.");

        game.start += TimeSpan.FromHours(2);
        game.Wait(0.1f);
        Assert.That((Spells.effectBonus.level, Spells.durationBonus.level), Is.EqualTo((0, 0)));
    }

    /// <summary>Spells use the system clock, which popups don't stop.</summary>
    [Test]
    public void SpellsContinueWhileAPopupIsOpen()
    {
        ContinueGame();
        Clicker.CastSpell(Spell(2));
        World.FindFirst<InGameBonusManager>()!.ShowBonus();
        game.Wait(1);
        game.Tap("bonusButton");
        game.Wait(50);
        Assert.That((Spell(2).isActive, Spell(2).isOnCooldown), Is.EqualTo((false, true)));
        game.Wait(420 - 50);
        Assert.That(Spell(2).isOnCooldown, Is.False);
    }

    [Test]
    public void SpellsContinueWhileTheGameIsClosed()
    {
        ContinueGame();
        Clicker.CastSpell(Spell(2));
        Clicker.CastSpell(Spell(12));
        Clicker.SaveGame();
        DateTime leftAt = Clock.UtcNow;
        game = TestGame.In("minigameClicker");
        game.start = leftAt.AddMinutes(2);
        game.Wait(0.5f);
        Assert.That((Spell(2).isActive, Spell(2).isOnCooldown, Spell(12).isActive), Is.EqualTo((false, true, true)));
    }

    [Test]
    public void ReadySpellsAreAnnouncedAfterLoading()
    {
        ContinueGame(new() { maximumLevelReached = 2, currentLevel = 3, spells = [new() { id = 2, isOnCooldown = true }] });
        Assert.That(MenuUi.instance!.entries.Find(entry => entry.menu == ClickerMenu.Spells)!.newsBadge.isActive);
    }

    /// <summary>The spell ended an hour ago, when the player left.</summary>
    [Test]
    public void ExpiredSpellsDoNotRaiseOfflineGold()
    {
        var save = new SaveData { currentLevel = 1, companionLevels = { [1] = 10 }, saveDateTime = new(2026, 1, 5, 11, 0, 0, DateTimeKind.Utc) };
        double[] gold = [.. new[] { false, true }.Select(isCast =>
        {
            save.spells = [new() { id = 4, isActive = isCast, lastActivatedDateTime = save.saveDateTime }];
            SaveManager.Save(save);
            game = TestGame.In("minigameClicker");
            return World.FindFirst<OfflineReward>()!.currentLoginOfflineGold;
        })];
        Assert.That(gold[1], Is.EqualTo(gold[0]).And.GreaterThan(0));
    }

    // ---- Blessings ----

    [TestCase(false, 1)]
    [TestCase(true, 3)]
    public void BlessingIsGivenOnceAndWatchingAClipImprovesIt(bool watches, int factor)
    {
        ContinueGame();
        var blessing = World.FindFirst<InGameBonusManager>()!;
        Func<double>[] currencies = [() => Clicker.runeAmount, () => Clicker.keyFragments];
        double before;
        do   // until the random blessing gives runes or key fragments
        {
            before = currencies.Sum(currency => currency());
            Clicker.spellManager.spells.ForEach(spell => spell.isActive = false);
            blessing.ShowBonus();
            game.Wait(1);
            game.Tap("bonusButton");
            game.Wait(0.5f);
            if (watches)
            {
                game.Tap("Watch a scene for more");
                game.Wait(32);
            }
            game.Key("Escape");
            blessing.Activate();
            game.Wait(0.5f);
        }
        while (currencies.Sum(currency => currency()) == before);

        double received = currencies.Sum(currency => currency()) - before;
        Assert.That(received / factor, Is.InRange(1, 3).And.EqualTo(Math.Floor(received / factor)));
        Assert.That(Clicker.statsManager.GetStat(watches ? StatsManager.DoubleBlessingReceived : StatsManager.BlessingReceived), Is.GreaterThan(0));
        Assert.That(Clicker.statsManager.GetStat(watches ? StatsManager.BlessingReceived : StatsManager.DoubleBlessingReceived), Is.Zero);
    }

    [Test]
    public void IgnoredBlessingDisappears()
    {
        ContinueGame();
        World.FindFirst<InGameBonusManager>()!.ShowBonus();
        game.Wait(10.5f);
        Assert.That(World.Find("bonusPanelGO"), Is.Null);
    }

    // ---- The shop ----

    [Test]
    public void GemsBuyPermanentDamage()
    {
        ContinueGame(new() { maximumLevelReached = 60, currentLevel = 3, gemAmount = 130 });
        OpenMenu("menuGemShopGO");
        double before = Clicker.GetDps();
        for (int times = 0; times < 3; times++)
        {
            World.FindAll<GemShopItemUI>().First(item => item.itemNameText.text == "+20% companion damage").BuyButtonPress();
            game.Wait(0.3f);
        }
        game.Expect("You don't have enough gems.");
        Assert.That((Clicker.GetDps() / before, Clicker.gemAmount), Is.EqualTo((1.4, 10)));
        Assert.That(SaveManager.Load().gemShopGlobalDpsModifier, Is.EqualTo(40));
    }

    /// <summary>In three days, Merven can beat an enemy of level 25, but not of level 26.</summary>
    [Test]
    public void GoldInTheShopFollowsTheLevel()
    {
        ContinueGame(new() { maximumLevelReached = 60, currentLevel = 26 });
        OpenMenu("menuGemShopGO");
        string Offer() => World.FindAll<GemShopItemUI>()[2].itemDescriptionText.text;
        Assert.That(Offer(), Does.StartWith("0 gold"));
        game.Tap("previousLevelButton");
        game.Wait(0.1f);
        Assert.That(Offer(), Does.StartWith("Get"));
    }

    [TestCase(false)]
    [TestCase(true)]
    public void GemPackIsDeliveredOnceHoweverTheSessionEnds(bool endsInTheMiddle)
    {
        ContinueGame();
        OpenMenu("menuGemShopGO");
        World.FindFirst<GemPackStore>()!.Ask(GemPackStore.packs[0]);
        game.Settle();
        game.Expect("No real money is involved");
        game.Tap("questionPopupYesButton");
        game.Wait(endsInTheMiddle ? 0.2f : 2);
        Assert.That(Clicker.gemAmount, Is.EqualTo(endsInTheMiddle ? 0 : 1000));

        for (int visit = 0; visit < 2; visit++)
        {
            game = TestGame.In("minigameClicker");
            game.Wait(0.5f);
            game.Tap("Take it");
            game.Wait(2);
            Assert.That((Clicker.gemAmount, GemPackStore.CountFavours()), Is.EqualTo((1000, 0)));
        }
    }

    // ---- The leaderboard ----

    [Test]
    public void LeaderboardShowsClearedLevelsUnderTheHeroesName()
    {
        ContinueGame(new() { maximumLevelReached = 2, currentLevel = 3, heroLevels = { ["<b>Nao"] = 7 } });
        Clicker.companions[0].level = 1_000_000;
        while (!Clicker.IsCurrentLevelCleared)
        {
            game.Key("Space");
            game.Wait(1.5f);
        }
        World.FindFirst<LeaderboardPanel>()!.OpenLeaderboard_Click();
        game.Settle();
        game.Expect("1. <b>Nao (7)");
        game.Expect("2. Trustram the Butcher (3)");
    }
}
