namespace Pell2;

/// <summary>Codes that support gives to players whose game is stuck. A code has no effect if there is nothing to repair.</summary>
static class SupportCodes
{
    const int CrystalOfTheVein = 20009;

    static readonly Dictionary<string, Action<GameManager>> codes = new()
    {
        ["9371"]             = LeadIntoTheForest,
        ["KormaMend"]        = game => MendAttributes(game.playerManager.player3),
        ["86402"]            = game => game.inventoryManager.AddItemById(CrystalOfTheVein),
        ["ClearVendelTowns"] = game => game.npcManager.npcDataV2 = new(),   // townsfolk forget that they have met the party
    };

    public static void Use(string code)
    {
        if (GameManager.instance is not { } game)
            return;
        if (codes.TryGetValue(code, out Action<GameManager>? mend))
            mend(game);
        else if (Enumerable.Range(1, EliteWorlds).FirstOrDefault(tier => code == $"TrimoQ{tier}") is > 0 and var stuck)
            BeginAnew(game, stuck);
    }

    const int EliteWorlds = 10;

    /// <summary>Deletes the party's progress in an elite world and moves the party there.</summary>
    static void BeginAnew(GameManager game, int tier)
    {
        LeaveWhateverRuns();
        if (SaveManager.SavePell2() is not { } save)
            return;
        save.eliteModeDatas.RemoveAll(world => world.eliteModeTier == tier);
        game.EliteModeChanged(tier);
    }

    static void LeaveWhateverRuns()
    {
        SettingsManagerUi.instance!.settingsPanelGo.Vanish();
        MenuManagerUi.instance!.CloseMenu();
        TrialsManager.instance!.currentLevelIndex = 0;   // there is no trial to return from
        CombatManagerUi.instance!.AbortFight();
    }

    /// <summary>Works everywhere, also during a fight.</summary>
    static void LeadIntoTheForest(GameManager game)
    {
        LeaveWhateverRuns();
        game.TeleportToLevel("level2");
    }

    static void MendAttributes(Character? hero)
    {
        if (hero == null)
            return;
        hero.strength = hero.level * 50 + 10;
        hero.dexterity = hero.intelligence = hero.constitution = hero.luck = 10;
    }
}
