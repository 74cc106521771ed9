using Reward = CardGame.Level.RewardType;

namespace CardGame;

/// <summary>An opponent with its deck and reward.</summary>
public sealed class Level
{
    public enum RewardType { None, Item, Card, RandomRareItem, RandomEpicItem }

    /// <summary>Counted from 1. Beating a level unlocks the next one.</summary>
    public int id;

    /// <summary>Name of the opponent's portrait.</summary>
    public string opponent = "";

    /// <summary>Card ids for the first victory. Some levels list items as a reward, but these are never given.</summary>
    public IReadOnlyList<int> rewardIds = [];
    public RewardType rewardType;
    public int enemyHealth = 30;

    /// <summary>Card id to number of copies.</summary>
    public IReadOnlyDictionary<int, int> enemyCards = new Dictionary<int, int>();

    /// <summary>True if the opponent gets a new random deck for every match.</summary>
    public bool isEnemyCardsRandomized;
}

/// <summary>All opponents in order.</summary>
public sealed class LevelManager
{
    static readonly Dictionary<int, int> random = [];

    static readonly Dictionary<int, int> first = new()
    {
        [1001] = 1, [4] = 1, [5] = 1, [6] = 1, [10] = 1, [1004] = 1, [15] = 2, [19] = 1, [21] = 1, [1006] = 1, [30] = 2, [28] = 1, [29] = 1,
        [1003] = 1, [52] = 1, [53] = 2, [50] = 2, [51] = 1, [68] = 1, [71] = 1, [1000] = 1, [85] = 1, [86] = 1, [97] = 1, [98] = 1, [105] = 1,
    };

    static readonly Dictionary<int, int> second = new()
    {
        [7] = 3, [8] = 2, [10] = 1, [1004] = 1, [23] = 2, [24] = 1, [25] = 1, [16] = 1, [1006] = 1, [30] = 2, [31] = 2,
        [1008] = 1, [55] = 2, [53] = 1, [56] = 2, [1010] = 1, [1007] = 1, [68] = 1, [71] = 1, [1000] = 1, [86] = 1, [97] = 1,
    };

    public readonly List<Level> levels =
    [
        //  opponent              health, deck, reward
        Row("Timmy",              10,  first, Reward.Card, 1003, 1002),
        Row("Lily",               12,  first, Reward.Item, 30021, 30022, 30023),
        Row("Townswoman",         14,  first),
        Row("Pitch",              16,  first, Reward.Card, 5, 6),
        Row("Nell",               18,  first),
        Row("Townsman",           20,  first, Reward.RandomRareItem, 10),
        Row("Hob",                22,  first, Reward.Item, 30003, 30005),
        Row("Ingra",              24,  first),
        Row("Wilm",               26,  second, Reward.RandomEpicItem, 11),
        Row("Berta",              28,  second),
        Row("Tobit",              30,  second, Reward.Card, 10, 1004),
        Row("Townsman2",          32,  second, Reward.Card, 7, 8),
        Row("Guard",              32,  first),
        Row("Oleander",           32,  second, Reward.Card, 15, 19),
        Row("Sallow",             35,  second, Reward.Card, 21, 1006),
        Row("Joren",              35,  second),
        Row("Haldis",             35,  first, Reward.Card, 30, 52),
        Row("Townswoman2",        35,  first, Reward.Item, 30018, 30019),
        Row("Perhaps",            35,  second, Reward.Card, 53, 68),
        Row("Guard2",             35,  second, Reward.Card, 1009, 1010),
        Row("m_4",                35,  random),
        Row("f_5",                36,  random),
        Row("m_7",                36,  random),
        Row("f_9",                37,  random),
        Row("Carra",              37,  random),
        Row("m_12",               38,  random),
        Row("f_14",               38,  random),
        Row("Anselm",             39,  random),
        Row("m_15",               39,  random),
        Row("f_17",               40,  random, Reward.Card, 1011, 17),
        Row("Townsman3",          40,  random),
        Row("m_18",               41,  second),
        Row("f_20",               41,  random),
        Row("Guard3",             42,  second),
        Row("m_21",               42,  random),
        Row("f_22",               43,  first),
        Row("Maud",               43,  second),
        Row("m_9",                44,  random),
        Row("f_7",                44,  second),
        Row("ArenaTrader",        45,  random),
        Row("m_2",                50,  first),
        Row("f_11",               50,  second),
        Row("Drubb",              52,  random),
        Row("m_14",               52,  second),
        Row("f_16",               54,  random),
        Row("Guard4",             54,  random),
        Row("m_23",               55,  random),
        Row("f_19",               56,  random),
        Row("Fennick",            57,  random),
        Row("m_6",                58,  random),
        Row("f_23",               59,  random),
        Row("Hesper",             60,  random),
        Row("m_31",               61,  random, Reward.Card, 80, 80),
        Row("f_24",               62,  random),
        Row("Aldern",             63,  random, Reward.Card, 26, 74),
        Row("Dravos",             64,  random),
        Row("Lyra",               70,  random),
        Row("Chicken",            72,  random),
        Row("Goose",              74,  random),
        Row("Cow",                76,  random),
        Row("TreasureRabbit",     78,  random),
        Row("Fox",                80,  random, Reward.Card, 99, 74),
        Row("SkeletonArcherFire", 85,  random),
        Row("SkeletonWarrior",    90,  random),
        Row("SkeletonMage",       95,  random),
        Row("GhoulArcher",        100, random, Reward.Card, 95, 96),
        Row("GhoulWarrior",       105, random),
        Row("GhoulMage",          105, random),
        Row("LizardThorny",       110, random, Reward.RandomEpicItem),
        Row("LizardRock",         110, random),
        Row("OrkWarrior",         115, random, Reward.Card, 100, 101),
        Row("OrkMage",            115, random, Reward.RandomEpicItem),
        Row("Ogre",               120, random),
        Row("Spider",             120, random, Reward.Card, 102, 103),
        Row("ElementalEarth",     125, random),
        Row("ElementalFire",      125, random),
        Row("GolemStone",         130, random, Reward.RandomEpicItem),
        Row("Mimic",              130, random),
        Row("UndeadMageWater",    135, random, Reward.Card, 104, 105),
        Row("UndeadMageFire",     135, random),
        Row("DemonGuardWarrior",  140, random),
        Row("CultistWater",       140, random, Reward.RandomEpicItem),
        Row("CultistFire",        145, random, Reward.Card, 112, 113),
        Row("Cultist",            145, random),
        Row("ReaperWarrior",      150, random, Reward.Card, 110, 115),
    ];

    public LevelManager()
    {
        for (int i = 0; i < levels.Count; i++)
            levels[i].id = i + 1;
    }

    static Level Row(string opponent, int health, Dictionary<int, int> deck, Reward reward = Reward.None, params int[] rewardIds) => new()
    {
        opponent = opponent, enemyHealth = health, enemyCards = deck, isEnemyCardsRandomized = deck == random,
        rewardType = reward, rewardIds = rewardIds,
    };
}
