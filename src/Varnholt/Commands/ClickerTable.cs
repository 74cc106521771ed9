using MinigameClicker;

namespace Varnholt;

/// <summary>
/// Simulates a patient player of the clicker in the real scene. Prints when each level was cleared and what was new, to check the balance.
/// </summary>
static class ClickerTable
{
    const int FramesPerSecond = 20;

    [Command("--clicker [HOURS]", "simulates the clicker game up to the first rebirth")]
    static int Run(Options options)
    {
        const int MaxHours = 100;
        int hours = options.Number("--clicker") ?? MaxHours;
        using var saves = new TemporaryDataFolder();
        Runtime game = Play.OpenContent().NewGame();
        GameRandom.Seed(options.Number("--seed") ?? 1);
        DateTime start = new(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc);
        Clock.utcNow = () => start.AddSeconds(game.Time.unscaledNow);
        game.Scenes.Load("minigameClicker");
        game.Step(1f / FramesPerSecond);

        var player = new PatientPlayer(GameManager.instance!);
        for (int second = 1; second <= hours * 3600 && !player.isReborn; second++)
        {
            for (int frame = 0; frame < FramesPerSecond; frame++)
            {
                if (frame % (FramesPerSecond / PatientPlayer.TapsPerSecond) == 0)
                    GameManager.instance!.Strike_Click();
                game.Step(1f / FramesPerSecond);
                game.EndFrame();
            }
            player.Play(second);
        }
        return 0;
    }
}

/// <summary>
/// Buys what gives the most strength for its price, continues as soon as a level is cleared, and gets stronger before trying a boss again.
/// </summary>
sealed class PatientPlayer
{
    public const int TapsPerSecond = 4;

    /// <summary>Strength needed for another attempt after a defeat, relative to the strength at that defeat.</summary>
    const double RetryFactor = 1.4;

    readonly GameManager game;
    readonly List<string> news = [];
    int clearedLevels, clearedAt, currentSecond, lastNewsAt, longestWait;
    double strengthAtDefeat;

    public bool isReborn { get; private set; }

    public PatientPlayer(GameManager game)
    {
        this.game = game;
        game.StartAdventure();
        Console.WriteLine($"{"time",8}{"level",7}{"took",9}{"waited",9}   new in this level");
    }

    double Strength => game.GetDps() + game.GetClickDamage() * TapsPerSecond;

    /// <summary>Called once a second.</summary>
    public void Play(int second)
    {
        currentSecond = second;
        if (game.tutorialManager.tutorialPanelGO.gameObject.isActive)
            game.tutorialManager.ClosePanel();
        CollectRewards();
        SendCompanionsOnErrands();
        BuildTown();
        foreach (Spell spell in game.spellManager.spells.Where(game.IsSpellUnlocked))
            game.CastSpell(spell);
        if (second % 60 == 0)
            EquipCompanions();
        while (BuyBest())
        {
        }
        if (game.maximumLevelReached > clearedLevels)
            PrintLevel();
        if (game.rebirthManager.GetLifeStoneCountForCompanions() > 0 && game.featuresUnlockManager.IsUnlocked(ClickerMenu.Rebirth))
        {
            game.rebirthManager.Rebirth();
            Console.WriteLine($"{Time(currentSecond),8}   rebirth with the first life stone");
            isReborn = true;
        }
        if (game.IsCurrentLevelCleared && Strength >= strengthAtDefeat * RetryFactor)
            game.GoToNextLevel();
        else if (game.HasTimeLimit && game.currentEnemy == null)   // the boss wasn't beaten in time
        {
            strengthAtDefeat = Strength;
            AddNews("defeat");
            game.GoToPreviousLevel();
        }
    }

    /// <summary>Accepts errands that cost at most as much as twenty enemies drop.</summary>
    void SendCompanionsOnErrands()
    {
        const int MaxPriceInEnemies = 20;
        if (!game.featuresUnlockManager.IsUnlocked(ClickerMenu.DailyQuests))
            return;
        double maxPrice = Math.Min(game.goldAmount, MaxPriceInEnemies * game.GetGoldForEnemyAtMaximumLevel());
        foreach (CompanionQuest errand in game.companionQuestUIManager.companionQuests.FindAll(errand => errand.questPrice <= maxPrice))
            game.companionQuestUIManager.StartQuest(errand);
    }

    /// <summary>Builds or raises the cheapest building.</summary>
    void BuildTown()
    {
        Building? cheapest = BuildingManager.buildings
            .Where(building => game.buildingManager.IsAvailable(building) && game.buildingManager.GetLevel(building) < BuildingManager.MaxLevel)
            .MinBy(game.buildingManager.GetPrice);
        if (cheapest != null && game.buildingManager.Buy(cheapest))
            AddNews($"{cheapest.id} {game.buildingManager.GetLevel(cheapest)}");
    }

    /// <summary>Collects everything that is free: chests, keys, bonuses, rewards of quests and achievements, and items from the forge.</summary>
    void CollectRewards()
    {
        if (game.featuresUnlockManager.IsUnlocked(ClickerMenu.Crafting))
            game.craftingManager.StartCraftingRoll(ForgeRules.Hammer.Plain);
        World.FindFirst<DropUI>()?.Collect_Click();
        if (World.FindFirst<InGameBonusManager>() is { bonusPanelGO.gameObject.isActive: true } bonus)
        {
            bonus.BonusClicked();
            bonus.Activate();
        }
        foreach (Achievement achievement in AchievementManager.achievements)
            game.achievementManager.Claim(achievement);
        game.dailyQuestManager.UpdateTimes();
        game.dailyQuestManager.ClaimReward();
        if (game.keyFragments >= 10)
            World.FindFirst<ChestRewardsUIManager>()!.ConvertFragmentsToCommonKeyButtonPress();
        World.FindAll<ChestUI>(includeInactive: true).FindLast(chest => chest.CanBeOpened)?.Open_Click();
    }

    /// <summary>Gives the best items to the strongest companions.</summary>
    void EquipCompanions()
    {
        List<Item> items = [.. game.itemManager.ownedItems];
        game.companions.ForEach(companion => companion.equippedItems.Clear());
        foreach (Companion companion in game.companions.OrderByDescending(companion => StrengthOf(companion, companion.level)))
            while (items.MaxBy(ValueFor(companion)) is { } best && companion.EquipItem(best))
                items.Remove(best);

        static Func<Item, float> ValueFor(Companion companion) => companion.companionType == Companion.CompanionType.Clicker
            ? item => item.clickDamageModifier
            : item => item.dpsModifier + item.globalDpsModifier;
    }

    void PrintLevel()
    {
        (clearedLevels, strengthAtDefeat) = (game.maximumLevelReached, 0);
        AddNews("");
        Console.WriteLine($"{Time(currentSecond),8}{clearedLevels,7}{Time(currentSecond - clearedAt),9}{Time(longestWait),9}"
            + $"   {string.Join(", ", news.SkipLast(1))}");
        news.Clear();
        (clearedAt, longestWait) = (currentSecond, 0);
    }

    /// <summary>Records an event. The column "waited" shows the longest time without one.</summary>
    void AddNews(string text)
    {
        news.Add(text);
        longestWait = Math.Max(longestWait, currentSecond - lastNewsAt);
        lastNewsAt = currentSecond;
    }

    static string Time(int seconds) => $"{seconds / 3600}:{seconds / 60 % 60:00}:{seconds % 60:00}";

    // ---- Purchases ----

    sealed record Offer(double Price, double Gain, Action Buy);

    /// <summary>
    /// Buys what gives the most strength for its price. If that costs more than the player has, but not over four times as much, saves for it.
    /// </summary>
    bool BuyBest()
    {
        const double MaxPriceFactor = 4;
        Offer? best = Offers().Where(offer => offer.Price <= game.goldAmount * MaxPriceFactor).MinBy(offer => offer.Price / offer.Gain);
        if (best == null || !game.SpendGold(best.Price))
            return false;
        best.Buy();
        return true;
    }

    IEnumerable<Offer> Offers()
    {
        foreach (Companion companion in game.companions)
        {
            double currentStrength = StrengthOf(companion, companion.level), nextStrength = StrengthOf(companion, companion.level + 1);
            yield return new(companion.GetLevelCostAt(companion.level), nextStrength - currentStrength, () =>
            {
                if (companion.level++ == 0)
                    AddNews(companion.companionName);
            });
            foreach (Skill skill in companion.skills.Where(skill => companion.level >= skill.requiredLevel && !companion.IsSkillActivated(skill)))
                yield return new(
                    skill.GetPrice(companion),
                    currentStrength * (skill.dpsModifierInPercentage + skill.clickDamageModifierPercentage + 1) / 100,
                    () =>
                    {
                        companion.activatedSkills.Add(skill);
                        AddNews(skill.name);
                    });
            if (!companion.IsHired)
                yield break;   // later companions can't be seen yet
        }
    }

    static double StrengthOf(Companion companion, int level) =>
        companion.GetDamagePerSecondForLevel(level) + companion.GetClickDamageForLevel(level) * TapsPerSecond;
}
