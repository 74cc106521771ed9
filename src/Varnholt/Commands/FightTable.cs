using Pell2;

namespace Varnholt;

/// <summary>Plays the fights of all levels without a player, to see how hard they are and whether any of them never ends.</summary>
static class FightTable
{
    /// <summary>Who meets whom, as a rule: the level of the party, and how many have joined the hero by then.</summary>
    static readonly Dictionary<string, (int level, int friends)> visitors = new()
    {
        ["Enemy_Watcher"]  = (1, 0),
        ["Enemy_Sleeper"]  = (1, 0),
        ["Enemy_Nave"]     = (1, 1),
        ["Enemy_Oak"]      = (1, 1),
        ["Enemy_Brook"]    = (1, 1),
        ["Enemy_Diggers"]  = (2, 1),
        ["Enemy_Mourners"] = (2, 1),
        ["Enemy_Warden"]   = (2, 2),
        ["Enemy_Maypole"]  = (3, 3),
        ["Enemy_Tavern"]   = (3, 3),

        ["Enemy_Reader"]     = (4, 3),
        ["Enemy_Warmers"]    = (4, 3),
        ["Enemy_Toll"]       = (5, 3),
        ["Enemy_Visitors"]   = (4, 3),
        ["Enemy_Vigil"]      = (5, 3),
        ["Enemy_Ghostshard"] = (5, 3),
        ["Enemy_Bridge"]     = (5, 3),
        ["Enemy_Lizards"]    = (5, 3),
    };

    [Command("--fights COUNT", "weighs all fights; with --seed N, the same way every time")]
    static int Run(Options options)
    {
        int count = options.Number("--fights") ?? 1000;
        SceneBuilder scenes = Play.OpenContent();
        scenes.NewGame();
        Console.WriteLine($"{"",-25}{"",-20}{"won",6}{"rounds",9}{"health left",13}   {count} fights each");
        foreach (string scene in scenes.SceneNames)
            foreach (var (name, encounter) in scenes.Build(scene).SelectMany(FightsOf))
            {
                GameRandom.Seed(options.Number("--seed") ?? 1);
                Weigh(scene, name, encounter, count);
            }
        return 0;
    }

    static IEnumerable<(string, CombatDataSo)> FightsOf(GameObject item) =>
    [
        .. item.GetAllBelow<WalkingEnemy>().Select(opponent => (opponent.name, opponent.combatDataSo)),
        .. item.GetAllBelow<TrialsManagerAtScene>().SelectMany(arena => arena.combatDataSos).Select((trial, number) => ($"Trial {number + 1}", trial)),
    ];

    static void Weigh(string scene, string name, CombatDataSo encounter, int count)
    {
        int won = 0, endless = 0, rounds = 0, health = 0;
        for (int i = 0; i < count; i++)
        {
            PlayerManager party = Visit(name, encounter, PremadeHeroes.All()[i % 3].character);
            var fight = new Fight(party, encounter.enemyData);
            fight.Begin();
            bool? hasWon = AutomaticFight.Play(fight);
            rounds += fight.currentRound;
            if (hasWon == null)
                endless++;
            if (hasWon != true)
                continue;
            won++;
            health += party.GetHpPercentageForStat();
        }
        Console.WriteLine($"{scene,-25}{name,-20}{won * 100f / count,5:0}%{rounds / (float)count,9:0.0}{health / (float)Math.Max(1, won),12:0}%"
            + (endless > 0 ? $"   {endless} never ended" : ""));
    }

    static PlayerManager Visit(string name, CombatDataSo encounter, Character hero)
    {
        var (level, friends) = visitors.GetValueOrDefault(name, (encounter.foes[0].level, 3));
        var party = new PlayerManager { player1 = hero };
        if (friends > 0)
            party.AddPlayer2();
        if (friends > 1)
            party.AddPlayer3();
        if (friends > 2)
            party.AddPlayer4();
        foreach (Character member in party.GetCharacters())
            Raise(member, level);
        return party;
    }

    /// <summary>As a sensible player would have done it, with what lies about on the way.</summary>
    static void Raise(Character member, int level)
    {
        bool isMage = member.intelligence > member.strength;
        for (; member.level < level; member.level++)
        {
            if (isMage)
                member.intelligence += 30;
            else
                member.strength += 30;
            member.constitution += 20;
            AbilityType school = member.abilities.MaxBy(entry => entry.Value).Key;
            member.abilities[school] += 40;
        }
        Wear(SlotId.WEAPON, isMage ? Item.ItemType.WeaponWand : Item.ItemType.Weapon);
        if (level > 1)
        {
            Wear(SlotId.HAT, Item.ItemType.HAT);
            Wear(SlotId.BOOTS, Item.ItemType.BOOTS);
        }
        Wear(SlotId.ARMOR, Item.ItemType.ARMOR);
        member.Init();

        void Wear(SlotId slot, Item.ItemType type) =>
            member.itemsOnCharacter[slot] = level == 1 && slot == SlotId.WEAPON
                ? ItemManager.Catalogue.GetItemById(isMage ? 51 : 50)! : ItemManager.Catalogue.GenerateItemForLevel(level, forceItemType: type);
    }
}
