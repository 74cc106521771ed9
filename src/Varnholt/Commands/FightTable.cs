using Pell2;

namespace Varnholt;

/// <summary>Simulates the fights of all levels, to check how hard they are and whether all of them end.</summary>
static class FightTable
{
    /// <summary>Expected party level in each scene. In the arena, the party has the level of its opponents.</summary>
    static readonly Dictionary<string, int> levels = new()
    {
        ["level1"] = 1, ["level2"] = 1, ["level3"] = 2, ["level5"] = 4, ["level4"] = 5, ["level6"] = 5, ["level7"] = 5, ["level8"] = 6,
        ["level9"] = 6, ["level10"] = 7, ["level11"] = 7, ["levelStoneheartPath"] = 8, ["levelStoneheartDung1"] = 8, ["levelCirraneWellDungeon"] = 9,
        ["levelChapelDungeon"] = 11, ["levelStoneheartDung2"] = 12,
    };

    /// <summary>Expected party level for enemies that are met on a later visit to a scene.</summary>
    static readonly Dictionary<string, int> laterVisitLevels = new()
    {
        ["Enemy_Maypole"] = 3, ["Enemy_Tavern"] = 3, ["Enemy_UpperWatch"] = 12, ["Enemy_Chief"] = 12, ["Enemy_Ice"] = 12,
        ["Enemy_Chair"] = 14,
    };

    /// <summary>Number of companions in the fights before the village. After that, all three are in the party.</summary>
    static readonly Dictionary<string, int> companionCounts = new()
    {
        ["Enemy_Watcher"] = 0, ["Enemy_Sleeper"] = 0, ["Enemy_Nave"] = 1, ["Enemy_Oak"] = 1, ["Enemy_Brook"] = 1,
        ["Enemy_Diggers"] = 1, ["Enemy_Mourners"] = 1, ["Enemy_Warden"] = 2, ["Enemy_Porter"] = 2,
    };

    [Command("--fights COUNT", "simulates each fight COUNT times, to check the balance")]
    static int Run(Options options)
    {
        int count = options.Number("--fights") ?? 1000;
        SceneBuilder scenes = Play.OpenContent();
        scenes.NewGame();
        Console.WriteLine($"{"",-25}{"",-20}{"won",6}{"rounds",9}{"health left",13}{"won if ambushed",19}{"first damage",13}   {count} fights each");
        foreach (string scene in scenes.SceneNames)
            foreach (var (name, encounter) in scenes.Build(scene).SelectMany(FightsOf))
            {
                GameRandom.Seed(options.Number("--seed") ?? 1);
                SimulateFights(scene, name, encounter, count);
            }
        return 0;
    }

    static IEnumerable<(string, CombatDataSo)> FightsOf(GameObject item) =>
    [
        .. item.GetAllBelow<WalkingEnemy>().Select(opponent => (opponent.name, opponent.combatDataSo)),
        .. item.GetAllBelow<TrialsManagerAtScene>().SelectMany(arena => arena.combatDataSos)
            .Select((trial, number) => ($"Trial {number + 1}", trial)),
    ];

    static void SimulateFights(string scene, string name, CombatDataSo encounter, int count)
    {
        var normal = PlayAll(ambushedBy: null);
        var ambushed = PlayAll(ambushedBy: CharacterType.Enemy);
        int endless = normal.endless + ambushed.endless;
        Console.WriteLine($"{scene,-25}{name,-20}{normal.won * 100f / count,5:0}%{normal.rounds / (float)count,9:0.0}"
            + $"{normal.health / (float)Math.Max(1, normal.won),12:0}%"
            + $"{ambushed.won * 100f / count,18:0}%{ambushed.firstDamage * 100f / count,12:0}%" + (endless > 0 ? $"   {endless} never ended" : ""));

        (int won, int rounds, int health, int endless, float firstDamage) PlayAll(CharacterType? ambushedBy)
        {
            int won = 0, rounds = 0, health = 0, endless = 0;
            float firstDamage = 0;
            for (int i = 0; i < count; i++)
            {
                PlayerManager party = CreateParty(scene, name, encounter, PremadeHeroes.All()[i % 3].character);
                var fight = new Fight(party, encounter.enemyData);
                bool hasPartyActed = false;
                float damageBeforeActing = 0;
                fight.showSkill = skill =>
                {
                    skill.DoDamage();
                    hasPartyActed |= skill.usingCharacter.IsInParty;
                    if (!hasPartyActed)
                        damageBeforeActing = party.GetCharacters().Max(member => 1 - member.health / member.GetMaxHp());
                };
                fight.Begin(ambushedBy);
                bool? hasWon = FightSimulator.Play(fight);
                firstDamage += damageBeforeActing;
                rounds += fight.currentRound;
                if (hasWon == null)
                    endless++;
                if (hasWon != true)
                    continue;
                won++;
                health += party.GetHpPercentageForStat();
            }
            return (won, rounds, health, endless, firstDamage);
        }
    }

    static PlayerManager CreateParty(string scene, string name, CombatDataSo encounter, Character hero)
    {
        int level = laterVisitLevels.GetValueOrDefault(name, levels.GetValueOrDefault(scene, encounter.enemyGroups[0].level));
        int companionCount = companionCounts.GetValueOrDefault(name, 3);
        var party = new PlayerManager { player1 = hero };
        if (companionCount > 0)
            party.AddPlayer2();
        if (companionCount > 1)
            party.AddPlayer3();
        if (companionCount > 2)
            party.AddPlayer4();
        foreach (Character member in party.GetCharacters())
            RaiseLevel(member, level);
        return party;
    }

    /// <summary>Spends one talent point per level.</summary>
    static void LearnTalents(Character member)
    {
        int points = member.level - 1;
        while (TypicalTalents.Next(member) is { } talent && (points -= talent.cost) >= 0)
            member.learnedTalents.Add(talent.className);
    }

    /// <summary>Raises a hero to a level with sensible choices and average gear.</summary>
    static void RaiseLevel(Character member, int level)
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
        LearnTalents(member);
        Equip(SlotId.WEAPON, isMage ? Item.ItemType.WeaponWand : Item.ItemType.Weapon);
        if (level > 1)
        {
            Equip(SlotId.HAT, Item.ItemType.HAT);
            Equip(SlotId.BOOTS, Item.ItemType.BOOTS);
        }
        Equip(SlotId.ARMOR, Item.ItemType.ARMOR);
        member.Init();

        void Equip(SlotId slot, Item.ItemType type) =>
            member.itemsOnCharacter[slot] = level == 1 && slot == SlotId.WEAPON
                ? ItemManager.Catalogue.GetItemById(isMage ? 51 : 50)! : ItemManager.Catalogue.GenerateItemForLevel(level, forceItemType: type);
    }
}
