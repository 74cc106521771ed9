namespace Pell2;

/// <summary>What the support tells players whose game got stuck. A code without anything to mend does nothing.</summary>
static class SupportCodes
{
    const int CrystalOfTheVein = 20009;

    static readonly Dictionary<string, Action<GameManager>> codes = new()
    {
        ["9371"]             = LeadIntoTheForest,
        ["KormaMend"]        = game => MendAttributes(game.playerManager.player3),
        ["86402"]            = game => game.inventoryManager.AddItemById(CrystalOfTheVein),
        ["ClearVendelTowns"] = game => game.npcManager.npcDataV2 = new(),   // townsfolk meet the party for the first time
    };

    public static void Use(string code)
    {
        if (GameManager.instance is { } game && codes.TryGetValue(code, out Action<GameManager>? mend))
            mend(game);
    }

    /// <summary>From anywhere, also out of a fight.</summary>
    static void LeadIntoTheForest(GameManager game)
    {
        SettingsManagerUi.instance!.settingsPanelGo.Vanish();
        MenuManagerUi.instance!.CloseMenu();
        CombatManagerUi.instance!.BreakOff();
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
