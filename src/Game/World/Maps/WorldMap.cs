namespace Pell2;

/// <summary>Positions of the levels on the world map, with y pointing down, and the roads between them.</summary>
static class WorldMap
{
    public static readonly Dictionary<string, Vector2> Places = new()
    {
        ["level1"]                  = new(233, 800),
        ["levelChapelDungeon"]      = new(372, 885),
        ["level2"]                  = new(433, 689),
        ["level3"]                  = new(244, 560),
        ["level4"]                  = new(588, 858),
        ["level5"]                  = new(484, 477),
        ["level6"]                  = new(636, 601),
        ["level7"]                  = new(824, 682),
        ["level8"]                  = new(770, 880),
        ["level9"]                  = new(1004, 887),
        ["level10"]                 = new(1001, 704),
        ["level11"]                 = new(1188, 734),
        ["levelCirrane"]            = new(986, 478),
        ["levelCirraneWellDungeon"] = new(1190, 455),
        ["levelStoneheartPath"]     = new(845, 295),
        ["levelStoneheartDung1"]    = new(545, 250),
        ["levelStoneheartDung2"]    = new(1116, 252),
        ["level12"]                 = new(905, 112),
        ["levelTrials"]             = new(300, 330),
    };

    /// <summary>The player's house has no position of its own and uses that of the forest.</summary>
    public static Vector2 PlaceOf(string level) => Places.GetValueOrDefault(level, Places["level2"]);

    static readonly (string from, string to, float bend)[] roads =
    [
        ("level1", "level2", 0.12f), ("level2", "level3", -0.1f), ("level2", "level4", 0.1f), ("level2", "level5", 0.1f), ("level2", "level6", 0.12f),
        ("level6", "level7", -0.15f), ("level7", "level8", 0.1f), ("level7", "level9", 0.1f), ("level7", "level10", 0.12f),
        ("level10", "level11", 0.1f), ("level11", "levelCirrane", -0.2f), ("level7", "levelCirrane", -0.15f),
        ("levelCirrane", "levelCirraneWellDungeon", 0.15f), ("levelCirrane", "levelStoneheartPath", 0.12f),
        ("levelStoneheartPath", "levelStoneheartDung1", 0.1f), ("levelStoneheartPath", "levelStoneheartDung2", 0.1f),
        ("levelStoneheartPath", "level12", 0.14f), ("level1", "levelChapelDungeon", 0.2f),
    ];

    /// <summary>A road is visible when the party has been at both ends.</summary>
    public static IReadOnlyList<ParchmentRoad> Roads(Func<string, bool> isVisited) =>
        [.. roads.Select(road => new ParchmentRoad(Places[road.from], Places[road.to], road.bend, isVisited(road.from) && isVisited(road.to)))];
}
