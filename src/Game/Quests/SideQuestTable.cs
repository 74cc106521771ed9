using static Pell2.BaseNpc.Npc;
using static Pell2.EnemyRace;
using static Pell2.SideQuest.SideQuestCategory;
using static Pell2.SideQuestReward.RewardType;

namespace Pell2;

/// <summary>All quests. A step names its level and the event that reaches it. Without an event, a trigger in that level reaches it by id.</summary>
static class SideQuestTable
{
    const int MinutesBetweenDailyQuests = 14 * 60;

    public static List<SideQuest> All() =>
    [
        Steps(1, "The Chapel", TheChapel, [Xp(120), Gold(600)],
            Step(gameEvent => gameEvent is Equipped && Party.player1.GetEquippedWeapon() != null),
            Step("level1"),
            Have(9001),
            Step("level1", new Opened("Door_Level1_2")),
            Step("level2", new Arrived("level2")))
            .StartedIn("level1").MainStory(),
        Steps(2, "An unconscious man", TheChapel, [Xp(50)],
            Step("level1"),
            Step("level1"),
            Have(7001),
            Step("level1", new CompanionWoken(CharacterNpcType.FirstFriend)),
            Step("level1", new CompanionJoined(CharacterNpcType.FirstFriend)))
            .StartedIn("level1"),
        InAnyOrder(3, "The ritual", Story, [Xp(10)],
            Step("level1"), Step("level1"))
            .StartedIn("level1"),
        Steps(4, "The Arcane Box", Tutorial, [Xp(50), Items(1003, 2)],
            Step(new Forged("SmallHealthPotion")), Have(1003), Step(gameEvent => gameEvent is GearTierRaised))
            .StartedBy(new ArcaneBoxFound()),
        Steps(5, "The Arcane Box Part 2", Tutorial, [Xp(380), Items(1008, 2)],
            Have(1008), Step(new RunestoneSet()))
            .StartedBy(new BookRead(203)),
        Steps(6, "Finding the village", Tutorial, [Xp(1250)],
            Step("level2"),
            Talk(),
            Have(9002),
            Step("level3", new Arrived("level3")),
            Have(9003),
            Step("level2", new Opened("Wooden_Gate_1")),
            Step("level2", new DialogHeard(8)))
            .StartedBy(new Arrived("level2")).MainStory(),
        Steps(7, "Skill Upgrade", Tutorial, [Xp(550), Items(50030, 2)],
            Have(50031, 5), Step(new Forged("SkillUpgradeRune")), Step(new SkillImproved()))
            .StartedBy(new DialogHeard(5)),
        Steps(8, "Salvage unused items", Tutorial, [Xp(320)],
            Step(new GearSalvaged())),
        Steps(9, "The destroyed village", FirstForest, [Xp(450)],
            Step("level2", new BookRead(204)),
            Have(9006),
            Step("level5", new BookRead(205)),
            Have(9007),
            Step("level2", new Opened("RuinedVillageExitDoor1")),
            Step("level2", new Opened("RuinedVillageExitDoor2")))
            .StartedBy(new DialogHeard(8)).MainStory(),
        Steps(10, "Reach the village of Cirrane", FirstForest, [Xp(450)],
            Step("levelCirrane"))
            .StartedBy(new Opened("RuinedVillageExitDoor2")).MainStory(),

        //     id   name                           category     giver                         goals                             rewards
        Errand(11,  "Special wine",                FirstForest, UndeadMageAtRuinedVillage,    [Have(9008, 6)],                  [Xp(650), Items(9005), Tokens(10)]),
        Errand(12,  "The loaned ring",             FirstForest, UndeadMageAtForest,           [Have(20001)],                    [Xp(450), Tokens(10)]),
        Errand(13,  "Red poppy",                   FirstForest, UndeadMageAtForest,           [Have(20002, 12)],                [Xp(350), Tokens(5)]).Daily(),
        Errand(14,  "Reclaimed Heirloom",          Level9,      OrcAtLevel9,                  [Have(20003)],                    [Xp(350)]).With(key: 9013),
        Errand(15,  "Earthshaker Blow",            Level9,      OrcAtLevel9,                  [Have(801)],                      [Xp(650), Gold(7000), Items(9014)]).After(14),
        Errand(16,  "Elementals",                  Level9,      OrcAtLevel9,                  [Kill(Elemental, 6)],             [Xp(880), Items(9014)]).After(15),

        Steps(17, "The Arcane Box Part 3", Level6, [Xp(1250)],
            Step(gameEvent => gameEvent is GearTierRaised { Tier: >= 4 }),
            Step(gameEvent => IsGearChanged(gameEvent) && Party.GetCharacters().Any(member => CountGearAboveTier(1, member) >= 5)),
            Step(gameEvent => IsGearChanged(gameEvent) && Party.GetCharacters().Count(member => CountGearAboveTier(0, member) >= 2) == 4))
            .StartedBy(new DialogHeard(13)),

        Errand(18,  "Timmy's Lost Shield",         Cirrane,     NpcV2CirraneChild1,           [Have(20005)],                    [Xp(850), Items(20010), Items(20008)]),
        Errand(19,  "Lily's Missing Statue",       Cirrane,     NpcV2CirraneChild2,           [Have(20006)],                    [Xp(950), Items(20008)]),
        Errand(20,  "The Serpent's Ring",          Cirrane,     NpcV2CirraneTraderUndeadMage, [Have(20007)],                    [Xp(1250), Items(20008)]).With(key: 9020),
        Errand(21,  "The Missing Mayor",           Cirrane,     NpcV2CirraneGuard1,           [Have(20008, 5)],                 [Xp(1350)]).MainStory(),

        Steps(22, "Finding the Mayor", Cirrane, [Xp(3500)],
            Step("levelCirrane", new BookRead(206)),
            Step("levelCirraneWellDungeon", new BookRead(207)),
            Have(20009),
            Step("levelCirraneWellDungeon", new Opened("Wall_Shrine")),
            Step("levelCirraneWellDungeon", new BookRead(208)))
            .GivenBy(NpcV2CirraneGuard1).After(21).With(key: 9021).MainStory(),
        Steps(23, "Uncovering the Cultists' Secrets", Cirrane, [Xp(5400)],
            Have(20009), Step("levelChapelDungeon"), Step("levelChapelDungeon"))
            .StartedBy(new BookRead(208)).MainStory(),
        Steps(24, "Deliver the Grim News", Cirrane, [Xp(2100)],
            Step("levelStoneheartPath"))
            .GivenBy(NpcV2CirraneGuard1).After(22).With(key: 9024).MainStory(),

        Errand(25,  "Hidden Room In The House",    Cirrane,     NpcV2CirraneMale2,            [Have(20011)],                    [Xp(1200), Items(20008)]).With(key: 9025),
        Errand(26,  "The Silver Ore Hunt",         Cirrane,     NpcV2CirraneTraderHiddenGear, [Have(20012, 10)],                [Xp(1500), Items(20008)]),
        Errand(27,  "Skeleton Bones",              Cirrane,     NpcV2CirraneTraderHiddenGear, [Have(20013, 6)],                 [Xp(550), Items(7002), Tokens(5)]).Daily(),
        Errand(28,  "Lizard Skins",                Cirrane,     NpcV2CirraneTraderGearForged, [Have(20014, 5)],                 [Xp(1200), Tokens(5)]).Daily(),
        Errand(29,  "A Lost Memory",               Cirrane,     NpcV2CirraneFemale1,          [Have(20015)],                    [Xp(1200), Items(20016)]),
        Errand(30,  "Hat in the well",             Cirrane,     NpcV2CirraneFemale2,          [Have(20017)],                    [Xp(1200), Items(20018)]),
        Errand(31,  "A Fragrant Favor",            Cirrane,     NpcV2CirraneTraderDrink,      [Have(20018)],                    [Xp(1300), Items(128), Items(129)]),
        Errand(32,  "Blossoms of Light",           Cirrane,     NpcV2CirraneTraderDrink,      [Have(20019, 8), Have(20020, 8)], [Xp(550), Items(7002), Items(7004), Tokens(5)]).Daily(),
        Errand(33,  "Kitchen Needs",               Cirrane,     NpcV2CirraneTraderTavern,     [Have(7100), Have(7101, 5)],      [Xp(350), Gold(200), Items(138), Tokens(5)]).Daily(),
        Errand(100, "Revenge",                     FirstForest, UndeadMageAtForest,           [Kill(Cultist, 3)],               [Xp(250), Items(1003, 4), Items(1004, 25), Tokens(5)]).Daily(),

        InAnyOrder(SideQuestManager.VeilOfThePast, "Veil of the Past", SideQuest.SideQuestCategory.None, [Xp(100)],
            Step(new FightWon()),
            Step("level1", new CompanionJoined(CharacterNpcType.FirstFriend)),
            Step("level2", new Arrived("level2")),
            Step("level3", new CompanionJoined(CharacterNpcType.SecondFriend)),
            Step("level2", new CompanionJoined(CharacterNpcType.ThirdFriend)),
            Step("level2"),
            Step("levelCirrane"),
            Step("levelCirraneWellDungeon", new BookRead(208)),
            Step("levelChapelDungeon"),
            Step("levelStoneheartPath"),
            Step("levelStoneheartPath"))
            .MainStory(),
    ];

    // ---- Kinds of quests ----

    static SideQuest Steps(int id, string name, SideQuest.SideQuestCategory category, List<SideQuestReward> rewards, params SideQuestGoal[] goals)
    {
        for (int i = 0; i < goals.Length; i++)
            goals[i].id = i + 1;
        return new() { id = id, name = name, sideQuesType = SideQuest.SideQuesType.NewRequired,
            category = category, goals = [.. goals], rewards = rewards };
    }

    static SideQuest InAnyOrder(int id, string name, SideQuest.SideQuestCategory category, List<SideQuestReward> rewards,
        params SideQuestGoal[] goals)
    {
        SideQuest quest = Steps(id, name, category, rewards, goals);
        quest.sideQuesType = SideQuest.SideQuesType.New;
        return quest;
    }

    static SideQuest Errand(int id, string name, SideQuest.SideQuestCategory category, BaseNpc.Npc giver,
        List<SideQuestGoal> goals, List<SideQuestReward> rewards) =>
        new() { id = id, name = name, category = category, giverNpc = giver, goals = goals, rewards = rewards };

    /// <summary>Started by a trigger with the quest's id.</summary>
    static SideQuest StartedIn(this SideQuest quest, string level)
    {
        quest.startLevel = level;
        return quest;
    }

    static SideQuest StartedBy(this SideQuest quest, GameEvent startEvent)
    {
        quest.isStartedBy = gameEvent => gameEvent == startEvent;
        return quest;
    }

    static SideQuest GivenBy(this SideQuest quest, BaseNpc.Npc giver)
    {
        quest.giverNpc = giver;
        return quest;
    }

    static SideQuest MainStory(this SideQuest quest)
    {
        quest.isMainStory = true;
        return quest;
    }

    static SideQuest After(this SideQuest quest, int requiredQuest)
    {
        quest.requirementSideQuestId = requiredQuest;
        return quest;
    }

    static SideQuest With(this SideQuest quest, int key)
    {
        quest.itemIdWhenAccepted = key;
        return quest;
    }

    static SideQuest Daily(this SideQuest quest)
    {
        (quest.isRepeatable, quest.minutesBetweenRepeat) = (true, MinutesBetweenDailyQuests);
        return quest;
    }

    // ---- Goals ----

    /// <summary>Reached by a <see cref="TalkAction"/> when the party talks to a character.</summary>
    static SideQuestGoal Talk() => new() { sideQuestGoalType = SideQuestGoal.SideQuestGoalType.TRIGGER };
    static SideQuestGoal Step(GameEvent reachedBy) => Step(gameEvent => gameEvent == reachedBy);

    static SideQuestGoal Step(string level, GameEvent? reachedBy = null)
    {
        SideQuestGoal goal = Step(gameEvent => gameEvent == reachedBy);
        goal.level = level;
        return goal;
    }

    static SideQuestGoal Step(Func<GameEvent, bool> isReachedBy)
    {
        SideQuestGoal goal = Talk();
        goal.isReachedBy = isReachedBy;
        return goal;
    }

    static SideQuestGoal Have(int item, int amount = 1) =>
        new() { sideQuestGoalType = SideQuestGoal.SideQuestGoalType.COLLECT_ITEM, itemIdToCollect = item, itemAmountToCollect = amount };

    static SideQuestGoal Kill(EnemyRace race, int amount) =>
        new() { sideQuestGoalType = SideQuestGoal.SideQuestGoalType.KILL_MONSTER, enemyRaceToKill = race, amountToKill = amount };

    static bool IsGearChanged(GameEvent gameEvent) => gameEvent is Equipped or GearTierRaised;
    static int CountGearAboveTier(int tier, Character member) => member.itemsOnCharacter.Values.Count(item => item.tier > tier);

    // ---- Rewards ----

    static SideQuestReward Xp(int amount) => new() { rewardType = XP, experience = amount };
    static SideQuestReward Gold(int amount) => new() { rewardType = GOLD, gold = amount };
    static SideQuestReward Items(int item, int amount = 1) => new() { rewardType = ITEM, itemId = item, itemAmount = amount };
    static SideQuestReward Tokens(int amount) => new() { rewardType = SEASON_TOKEN, experience = amount };
}
