namespace MinigameClicker;

/// <summary>All companions, in the order in which they can be hired.</summary>
public class CompanionManager
{
    // Sets of skill ids.
    static readonly int[] T = [2, 4, 6, 7, 8, 9, 2001, 1517, 1519, 3005, 3102, 3107, 3110];
    static readonly int[] L1 = [1100, 1122, 1154, 1176, 1197, 1219, 1240, 1261, 1513, 3002, 3102, 3105, 3109, 3113];
    static readonly int[] L2 = [1270, 1291, 1312, 1436, 1399, 1380, 3004, 3101, 3103, 3104, 3108];
    static readonly int[] L3 = [1350, 1292, 1273, 1454, 1437, 1109, 1131, 1184, 1518, 3002, 3101, 3105, 3106, 3107];
    static readonly int[] L4 = [1230, 1273, 1315, 1395, 1458, 1111, 1133, 3102, 3103, 3107, 3113];
    static readonly int[] L5 = [1120, 1101, 1154, 1194, 1241, 1282, 1323, 1364, 1513, 1514, 1515, 1516, 3101, 3104, 3107];
    static readonly int[] L6 = [1370, 1432, 1453, 1104, 1155, 1196, 1217, 3002, 3004, 3005, 3007, 3008, 3009, 3011, 3100, 3102, 3105, 3109];
    static readonly int[] L7 = [1250, 1332, 1353, 1395, 1458, 1109, 1130, 1162, 1203, 1224, 3006, 3103, 3105, 3108, 3110];

    readonly SkillManager skillManager;
    readonly RebirthManager rebirthManager;

    public readonly List<Companion> companions = [];

    public CompanionManager(SkillManager skillManager, RebirthManager rebirthManager)
    {
        (this.skillManager, this.rebirthManager) = (skillManager, rebirthManager);

        //  name                             portrait price    damage per level, skills
        Add("Trustram the Butcher",             "Trustram",       5,        0,        T);
        Add("Merven",                           "Merven",         9,        4,        L2, 2002);
        Add("Princess Milicenta",               "Milicenta",      240,      20,       L3, 2003);
        Add("Guillelmus the Colossus",          "Guillelmus",     980,      70,       L4, 2004);
        Add("Archbishop Conrad",                "Conrad",         4500,     230,      L5, 2005);
        Add("Edwas",                            "Edwas",          19999,    950,      L6, 2006);
        Add("Gualterius",                       "Gualterius",     1.2e5,    4000,     L7, 2007);
        Add("Cristene the Defender",            "Cristene",       3.7e5,    11230,    L2, 2008);
        Add("Wrukaog",                          "Wrukaog",        2.6e6,    45000,    L4, 2009);
        Add("Serill the Chaotic",               "Serill",         1.45e7,   1.711e5,  L7);
        Add("Panna Willowdrop",                 "Panna",          1.12e8,   7.25e5,   L1);
        Add("Hamlyn the Omen",                  "Hamlyn",         8.25e8,   3.351e6,  L3, 2013);
        Add("Dra'hol",                          "Drahol",         6.79e9,   1.62e7,   L2);
        Add("Skudana",                          "Skudana",        5.34e10,  6.25e7,   L7);
        Add("Hanstaer Norberos",                "Hanstaer",       4.66e11,  4.444e8,  L6);
        Add("Drest the Bane",                   "Drest",          4.12e12,  3.01e9,   L5);
        Add("Grand Duke Manard",                "Manard",         3.55e13,  2.12e10,  L3, 2010, 2011);
        Add("Hadwise the Dragonheart",          "Hadwise",        3.334e14, 1.298e11, L1);
        Add("Liaffan The Gorgeous",             "Liaffan",        2.881e15, 8.087e11, L2, 2012);
        Add("Gardryn Elacan",                   "Gardryn",        2.321e16, 5.122e12, L4);
        Add("Reginmund, The Corporeal Keeper",  "Reginmund",      3.123e17, 4.821e13, L7);
        Add("The Dagger",                       "Dagger",         9.118e18, 1.012e15, L1);
        Add("Suselyn",                          "Suselyn",        3.699e20, 3.021e16, L7);
        Add("Alsandare, Secret Overseer",       "Alsandare",      1.689e22, 8.993e17, L2);
        Add("Helewis the Devious",              "Helewis",        4.11e24,  2.237e20, L6);
        Add("Buxton 'Speechless' Bonney",       "Buxton",         2.021e27, 7.229e22, L3);
        Add("Mammothroar",                      "Mammothroar",    1.28e30,  1.587e24, L5);
        Add("Ironcut",                          "Ironcut",        1.122e31, 8.423e25, L4);
        Add("Spring Guardian",                  "SpringGuardian", 1.12e33,  6.887e27, L1);
        Add("Eudeline the Pale",                "Eudeline",       1.12e34,  7.321e29, L3);
        Add("Aveline the Shy",                  "Aveline",        1.12e35,  2.223e31, L7);
        Add("Esabel the Little",                "Esabel",         1.12e37,  2.223e33, L2);
        Add("Edelina the Loner",                "Edelina",        1.12e39,  2.223e35, L4);

        (companions[0].companionType, companions[0].level) = (Companion.CompanionType.Clicker, 1);
    }

    /// <param name="companionName">Not translated.</param>
    void Add(string companionName, string iconPath, double baseCost, double baseDps, int[] skillIds,
        params int[] extraSkillIds) => companions.Add(new()
    {
        id = companions.Count,
        companionName = companionName,
        iconPath = iconPath,
        baseCost = baseCost,
        baseDps = baseDps,
        rebirthManager = rebirthManager,
        skills = [.. skillIds.Concat(extraSkillIds).Select(id => skillManager.GetSkillById(id)!).OrderBy(skill => skill.requiredLevel)],
    });
}
