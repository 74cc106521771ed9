using MinigameClicker;

namespace Varnholt;

/// <summary>
/// Simulates a patient player of the clicker in the real scene. Prints when each level was cleared and what was new, to check the balance.
/// </summary>
static class ClickerTable
{
    const int FramesASecond = 20;

    [Command("--clicker [HOURS]", "simulates the clicker game up to the first new life")]
    static int Run(Options options)
    {
        const int LongestRoad = 100;
        int hours = options.Number("--clicker") ?? LongestRoad;
        using var saves = new TemporaryDataFolder();
        Runtime game = Play.OpenContent().NewGame();
        GameRandom.Seed(options.Number("--seed") ?? 1);
        DateTime start = new(2026, 1, 5, 8, 0, 0, DateTimeKind.Utc);
        Clock.utcNow = () => start.AddSeconds(game.Time.unscaledNow);
        game.Scenes.Load("minigameClicker");
        game.Step(1f / FramesASecond);

        var player = new PatientPlayer(GameManager.instance!);
        for (int second = 1; second <= hours * 3600 && !player.isBornAgain; second++)
        {
            for (int frame = 0; frame < FramesASecond; frame++)
            {
                if (frame % (FramesASecond / PatientPlayer.TapsASecond) == 0)
                    GameManager.instance!.Strike_Click();
                game.Step(1f / FramesASecond);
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
    public const int TapsASecond = 4;

    /// <summary>Strength needed for another attempt after a defeat, relative to the strength at that defeat.</summary>
    const double Stronger = 1.4;

    readonly GameManager road;
    readonly List<string> news = [];
    int clearedLevels, clearedAt, now, lastNewsAt, longestWait;
    double strengthWhenBeaten;

    public bool isBornAgain { get; private set; }

    public PatientPlayer(GameManager road)
    {
        this.road = road;
        road.StartAdventure();
        Console.WriteLine($"{"time",8}{"level",7}{"took",9}{"waited",9}   new in this level");
    }

    double Strength => road.GetDps() + road.GetClickDamage() * TapsASecond;

    /// <summary>Called once a second.</summary>
    public void Play(int second)
    {
        now = second;
        if (road.tutorialManager.tutorialPanelGO.gameObject.isActive)
            road.tutorialManager.ClosePanel();
        TakeWhatIsThere();
        foreach (Spell spell in road.spellManager.spells.Where(road.IsSpellUnlocked))
            road.CastSpell(spell);
        if (second % 60 == 0)
            WearGear();
        while (BuyBest())
        {
        }
        if (road.maximumLevelReached > clearedLevels)
            Tell();
        if (road.rebirthManager.GetLifeStoneCountForCompanions() > 0 && road.featuresUnlockManager.IsUnlocked(ClickerMenu.Rebirth))
        {
            road.rebirthManager.Rebirth();
            Console.WriteLine($"{Time(now),8}   rebirth with the first life stone");
            isBornAgain = true;
        }
        if (road.IsCurrentLevelCleared && Strength >= strengthWhenBeaten * Stronger)
            road.GoToNextLevel();
        else if (road.HasTimeLimit && road.currentEnemy == null)   // the boss wasn't beaten in time
        {
            strengthWhenBeaten = Strength;
            AddNews("defeat");
            road.GoToPreviousLevel();
        }
    }

    /// <summary>Collects everything that is free: chests, keys, bonuses, rewards of quests and achievements, and items from the forge.</summary>
    void TakeWhatIsThere()
    {
        if (road.featuresUnlockManager.IsUnlocked(ClickerMenu.Crafting))
            road.craftingManager.StartCraftingRoll(ForgeRules.Hammer.Plain);
        World.FindFirst<DropUI>()?.Collect_Click();
        if (World.FindFirst<InGameBonusManager>() is { bonusPanelGO.gameObject.isActive: true } gods)
        {
            gods.BonusClicked();
            gods.Activate();
        }
        foreach (Achievement achievement in AchievementManager.achievements)
            road.achievementManager.Claim(achievement);
        road.dailyQuestManager.UpdateTimes();
        road.dailyQuestManager.ClaimReward();
        if (road.keyFragments >= 10)
            World.FindFirst<ChestRewardsUIManager>()!.ConvertFragmentsToCommonKeyButtonPress();
        World.FindAll<ChestUI>(includeInactive: true).FindLast(chest => chest.CanBeOpened)?.Open_Click();
    }

    /// <summary>Gives the best items to the strongest companions.</summary>
    void WearGear()
    {
        List<Item> things = [.. road.itemManager.ownedItems];
        road.companions.ForEach(companion => companion.equippedItems.Clear());
        foreach (Companion companion in road.companions.OrderByDescending(companion => StrengthOf(companion, companion.level)))
            while (things.MaxBy(WorthFor(companion)) is { } best && companion.EquipItem(best))
                things.Remove(best);

        static Func<Item, float> WorthFor(Companion companion) => companion.companionType == Companion.CompanionType.Clicker
            ? item => item.clickDamageModifier
            : item => item.dpsModifier + item.globalDpsModifier;
    }

    void Tell()
    {
        (clearedLevels, strengthWhenBeaten) = (road.maximumLevelReached, 0);
        AddNews("");
        Console.WriteLine($"{Time(now),8}{clearedLevels,7}{Time(now - clearedAt),9}{Time(longestWait),9}   {string.Join(", ", news.SkipLast(1))}");
        news.Clear();
        (clearedAt, longestWait) = (now, 0);
    }

    /// <summary>Records an event. The column "waited" shows the longest time without one.</summary>
    void AddNews(string what)
    {
        news.Add(what);
        longestWait = Math.Max(longestWait, now - lastNewsAt);
        lastNewsAt = now;
    }

    static string Time(int seconds) => $"{seconds / 3600}:{seconds / 60 % 60:00}:{seconds % 60:00}";

    // ---- Purchases ----

    sealed record Offer(double Price, double Gain, Action Take);

    /// <summary>
    /// Buys what gives the most strength for its price. If that costs more than the player has, but not over four times as much, saves for it.
    /// </summary>
    bool BuyBest()
    {
        const double WorthWaitingFor = 4;
        Offer? best = Offers().Where(offer => offer.Price <= road.goldAmount * WorthWaitingFor).MinBy(offer => offer.Price / offer.Gain);
        if (best == null || !road.SpendGold(best.Price))
            return false;
        best.Take();
        return true;
    }

    IEnumerable<Offer> Offers()
    {
        foreach (Companion companion in road.companions)
        {
            double now = StrengthOf(companion, companion.level), next = StrengthOf(companion, companion.level + 1);
            yield return new(companion.GetLevelCostAt(companion.level), next - now, () =>
            {
                if (companion.level++ == 0)
                    AddNews(companion.companionName);
            });
            foreach (Skill skill in companion.skills.Where(skill => companion.level >= skill.requiredLevel && !companion.IsSkillActivated(skill)))
                yield return new(
                    skill.GetPrice(companion),
                    now * (skill.dpsModifierInPercentage + skill.clickDamageModifierPercentage + 1) / 100,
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
        companion.GetDamagePerSecondForLevel(level) + companion.GetClickDamageForLevel(level) * TapsASecond;
}
