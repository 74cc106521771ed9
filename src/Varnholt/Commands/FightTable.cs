using Pell2;

namespace Varnholt;

/// <summary>Simulates the fights of all levels, to check how hard they are and whether all of them end.</summary>
static class FightTable
{
    readonly record struct ExpectedParty(int level, int companions = 3);

    /// <summary>
    /// The party in each scene, in the order of the story. Enemies that are met later than the others in their scene have an entry of their own.
    /// In scenes without an entry, the party has the level of its opponents.
    /// </summary>
    static readonly Dictionary<string, ExpectedParty> expectedParties = new()
    {
        ["level1"] = new(1, companions: 0), ["Enemy_Nave"] = new(1, companions: 1),
        ["level2"] = new(1, companions: 1), ["Enemy_Maypole"] = new(3), ["Enemy_Tavern"] = new(3),
        ["level3"] = new(2, companions: 1), ["Enemy_Warden"] = new(2, companions: 2), ["Enemy_Porter"] = new(2, companions: 2),
        ["level5"] = new(4),
        ["level4"] = new(5),
        ["level6"] = new(5),
        ["level7"] = new(5), ["Enemy_Ice"] = new(13),
        ["level8"] = new(6),
        ["level9"] = new(6),
        ["level10"] = new(7), ["Enemy_Gardener"] = new(8),
        ["levelStoneheartPath"] = new(7), ["Enemy_UpperWatch"] = new(12), ["Enemy_Chief"] = new(12), ["Enemy_Chair"] = new(14),
        ["levelStoneheartDung1"] = new(7), ["Enemy_Foreman"] = new(8),
        ["level11"] = new(8),
        ["levelCirraneWellDungeon"] = new(9),
        ["levelChapelDungeon"] = new(10),
        ["levelStoneheartDung2"] = new(13),
    };

    /// <summary>Party level at the end of the story.</summary>
    const int LastStoryLevel = 17;

    /// <summary>Expected party levels in the arena.</summary>
    const int FirstTrialLevel = 6, LevelsPerTrial = 2;

    [Command("--fights COUNT [--party SAVE] [--elite N]",
        "simulates each fight COUNT times, to check the balance; with the heroes of a saved game, or in elite world N")]
    static int Run(Options options)
    {
        int count = options.Number("--fights") ?? 1000, world = options.Number("--elite") ?? 0;
        if (world is < 0 or > 10)
            throw new UsageException($"--elite {world}: write a number from 1 to 10.");
        SceneBuilder scenes = Play.OpenContent();
        Func<PlayerManager>? savedParty = options.Has("--party") ? HeroSheets.ReadParty(options, "--party") : null;
        scenes.NewGame();
        Console.WriteLine($"{"",-25}{"",-20}{"won",6}{"rounds",9}{"health left",13}{"won if ambushed",17}{"won by attacks only",21}{"hero killed first",19}"
            + $"   {count} fights each");
        List<(string scene, string name, ExpectedParty party, CombatDataSo encounter)> fights =
            [.. scenes.SceneNames.SelectMany(scene => scenes.Build(scene).SelectMany(item => FightsOf(scene, item)))];
        float[] xpFactors = [.. Enumerable.Range(0, world + 1).Select(each => XpIn(each) / (float)XpIn(0))];
        foreach (var (scene, name, expected, encounter) in fights)
        {
            GameRandom.Seed(options.Number("--seed") ?? 1);
            SimulateFights(scene, name, encounter, world, count, hero => savedParty != null ? Rested(savedParty())
                : CreateParty(LevelIn(xpFactors, expected.level), world > 0 ? 3 : expected.companions, hero));
        }
        return 0;

        int XpIn(int world) => fights.Where(fight => fight.scene != TrialsManager.Arena).SelectMany(fight => fight.encounter.GetEnemyData(world))
            .Sum(enemy => new EliteScaling(world).GetDiffDepXp(enemy.xp));
    }

    static IEnumerable<(string, string, ExpectedParty, CombatDataSo)> FightsOf(string scene, GameObject item) =>
    [
        .. item.GetAllBelow<WalkingEnemy>().Select(opponent => (scene, opponent.name, expectedParties.GetValueOrDefault(opponent.name,
            expectedParties.GetValueOrDefault(scene, new(opponent.combatDataSo.enemyGroups[0].level))), opponent.combatDataSo)),
        .. item.GetAllBelow<TrialsManagerAtScene>().SelectMany(arena => arena.combatDataSos)
            .Select((trial, index) => (scene, $"Trial {index + 1}", new ExpectedParty(FirstTrialLevel + LevelsPerTrial * index), trial)),
    ];

    /// <summary>
    /// Expected party level in the last of these worlds, where the party has this level in the normal one. It brings its experience from all worlds
    /// before. The factors say how much there is in each world, compared to the normal one.
    /// </summary>
    static int LevelIn(float[] xpFactors, int storyLevel)
    {
        float xp = Character.xpForLevel[LastStoryLevel - 1] * xpFactors[..^1].Sum() + Character.xpForLevel[storyLevel - 1] * xpFactors[^1];
        return Character.xpForLevel.Count(neededXp => neededXp <= xp);
    }

    static void SimulateFights(string scene, string name, CombatDataSo encounter, int world, int count, Func<Character, PlayerManager> createParty)
    {
        var normal = PlayAll();
        var ambushed = PlayAll(ambushedBy: CharacterType.Enemy);
        var attacksOnly = PlayAll(chooseForParty: AttackFirstEnemy);
        int endless = normal.endless + ambushed.endless + attacksOnly.endless;
        Console.WriteLine($"{scene,-25}{name,-20}{Percent(normal.won),5:0}%{normal.rounds / (float)count,9:0.0}"
            + $"{normal.health / (float)Math.Max(1, normal.won),12:0}%{Percent(ambushed.won),16:0}%{Percent(attacksOnly.won),20:0}%"
            + $"{Percent(Math.Max(normal.killedFirst, ambushed.killedFirst)),18:0.0}%" + (endless > 0 ? $"   {endless} never ended" : ""));

        float Percent(int fights) => fights * 100f / count;

        (int won, int rounds, int health, int endless, int killedFirst) PlayAll(
            CharacterType? ambushedBy = null, Func<Character, BaseSkill?>? chooseForParty = null)
        {
            int won = 0, rounds = 0, health = 0, endless = 0, killedFirst = 0;
            for (int i = 0; i < count; i++)
            {
                PlayerManager party = createParty(PremadeHeroes.All()[i % 3].character);
                var fight = new Fight(party, encounter.GetEnemyData(world), world);
                bool hasPartyActed = false, isKilledFirst = false;
                fight.onAnySkillUsed += skill => hasPartyActed |= skill.usingCharacter.IsInParty;
                fight.onCharacterDead += character => isKilledFirst |= character.IsInParty && !hasPartyActed;
                fight.Begin(ambushedBy);
                bool? hasWon = FightSimulator.Play(fight, chooseForParty);
                rounds += fight.currentRound;
                killedFirst += isKilledFirst ? 1 : 0;
                if (hasWon == null)
                    endless++;
                if (hasWon != true)
                    continue;
                won++;
                health += party.GetHpPercentageForStat();
            }
            return (won, rounds, health, endless, killedFirst);
        }
    }

    /// <summary>Plays like somebody who always presses the first key. The difference to the other columns shows whether decisions matter.</summary>
    static BaseSkill? AttackFirstEnemy(Character hero)
    {
        BaseSkill attack = SkillManager.Catalogue.GetSkillByClassName(nameof(WeaponAttack))!.For(hero, hero.fight!.GetLiving(CharacterType.Enemy)[0]);
        return attack.GetRefusal() == null ? attack : null;
    }

    /// <summary>Heals the heroes of a saved game.</summary>
    static PlayerManager Rested(PlayerManager party)
    {
        foreach (Character member in party.GetCharacters())
        {
            member.activeStatusEffects.Clear();
            member.ResetCooldowns();
            member.Init();
        }
        return party;
    }

    static PlayerManager CreateParty(int level, int companionCount, Character hero)
    {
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

    /// <summary>
    /// Raises a hero to a level with sensible choices. Health and weapon damage are those of the parties in the saves of <c>--road</c>.
    /// </summary>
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

        Item.ItemType weapon = isMage ? Item.ItemType.WeaponWand : Item.ItemType.Weapon;
        if (level == 1)
        {
            member.itemsOnCharacter[SlotId.WEAPON] = ItemManager.Catalogue.GetItemById(isMage ? 51 : 50)!;
            ChooseBestOf(1, Item.ItemType.ARMOR);
        }
        else
        {
            int finds = 1 + Math.Min(level, LastStoryLevel) / 4;   // pieces of each type, of which the best is worn
            ChooseBestOf(finds, weapon, level switch { < 7 => null, < 13 => Item.Rarity.UNCOMMON, _ => Item.Rarity.EPIC });
            foreach (Item.ItemType type in clothes)
                ChooseBestOf(finds, type);
        }
        member.Init();

        void ChooseBestOf(int count, Item.ItemType type, Item.Rarity? rarity = null)
        {
            for (int slotNumber = 1; slotNumber <= EquipmentRules.CountSlots(type); slotNumber++)
                for (int i = 0; i < count; i++)
                    if (ItemManager.Catalogue.GenerateItemForLevel(level, rarity, type) is var item && AutoPlayer.IsBetterFor(member, item, slotNumber))
                        member.itemsOnCharacter[EquipmentRules.GetSlot(type, slotNumber)] = item;
        }
    }

    static readonly Item.ItemType[] clothes =
    [
        Item.ItemType.ARMOR, Item.ItemType.HAT, Item.ItemType.BOOTS, Item.ItemType.GLOVES, Item.ItemType.CLOAK, Item.ItemType.BELT, Item.ItemType.BRACERS,
        Item.ItemType.SHIELD, Item.ItemType.RING, Item.ItemType.NECKLACE,
    ];
}
