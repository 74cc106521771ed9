namespace Pell2;

/// <summary>Codes that support gives to players whose game is stuck. They work only in a running game, not in the main menu.</summary>
static class SupportCodes
{
    const int CrystalOfTheVein = 20009;

    static readonly Dictionary<string, Action<GameManager>> codes = new()
    {
        ["9371"]             = MoveToForest,
        ["KormaMend"]        = game => RepairAttributes(game.playerManager.player3),
        ["86402"]            = game => game.inventoryManager.AddItemById(CrystalOfTheVein),
        ["ClearVendelTowns"] = game => game.npcManager.npcDataV2 = new(),   // townsfolk forget that they have met the party
    };

    public static void Use(string code)
    {
        if (GameManager.instance is not { } game)
            return;
        if (codes.TryGetValue(code, out Action<GameManager>? action))
            action(game);
        else if (Enumerable.Range(1, EliteWorlds).FirstOrDefault(tier => code == $"TrimoQ{tier}") is > 0 and var stuckTier)
            RestartWorld(game, stuckTier);
    }

    const int EliteWorlds = 10;

    /// <summary>Deletes the party's progress in an elite world and moves the party there. Items in the mailbox of that world are kept.</summary>
    static void RestartWorld(GameManager game, int tier)
    {
        StopActivities();
        if (SaveManager.SavePell2() is not { } save)
            return;
        MailboxManager.MailboxData mailbox = save.FindEliteData(tier)?.mailboxData ?? new();
        save.eliteModeDatas.RemoveAll(world => world.eliteModeTier == tier);
        game.EliteModeChanged(tier);   // adds a new record, and reads it after loading
        save.FindEliteData(tier)!.mailboxData = mailbox;
    }

    static void StopActivities()
    {
        SettingsManagerUi.instance!.settingsPanelGo.Vanish();
        MenuManagerUi.instance!.CloseMenu();
        TrialsManager.instance!.currentLevelIndex = 0;   // there is no trial to return from
        CombatManagerUi.instance!.AbortFight();
    }

    /// <summary>Works everywhere, also during a fight.</summary>
    static void MoveToForest(GameManager game)
    {
        StopActivities();
        game.TeleportToLevel("level2");
    }

    static void RepairAttributes(Character? hero)
    {
        if (hero == null)
            return;
        hero.strength = hero.level * 50 + 10;
        hero.dexterity = hero.intelligence = hero.constitution = hero.luck = 10;
    }
}
