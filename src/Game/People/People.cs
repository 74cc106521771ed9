using static Pell2.BaseNpc;
using static Pell2.BaseNpc.Npc;
using static Pell2.BaseNpc.Offers;
using static Pell2.TalkAction;
using static Pell2.TalkAction.Type;

namespace Pell2;

/// <summary>
/// All characters that the player can talk to. Quests are in <see cref="SideQuestTable"/>, wares in <see cref="VendorStock"/> and texts in
/// content/texts. Never put a gift in the last row, which is repeated at every visit.
/// </summary>
public static class People
{
    public static readonly BaseNpc
        Aldern = new(None, "SecondCharacter", Nothing, (4, Give(9001)), (5, new(SecondCharacterAtLevel1Joined))),
        Dravos = new(None, "ThirdCharacter",  Nothing, (5, new(ThirdCharacterJoined))),
        Lyra   = new(None, "FourthCharacter", Nothing, (5, new(FourthCharacterJoined)));

    public static readonly BaseNpc[] All =
    [
        Aldern, Dravos, Lyra,

        // On the way to Cirrane.
        new(Npc1AtTown, "CharacterAtLevel1",      Trade),   // not used in any level
        Person(UndeadMageAtForest,                Trade | Heal | Resurrection | Salvage, (5, Reach(6, 2)), (6, Start(8)), (7, new(NpcServicesUnlocked))),
        Person(UndeadMageAtRuinedVillage,         Trade),
        Person(OrcAtLevel9,                       Trade | Salvage),

        // In Cirrane. Characters without lines in the text files say "NpcTalk/Busy".
        Person(ArenaTrader,                       Trade),
        Person(NpcV2CirraneGuard1,                Nothing, (1, new(CirraneEntranceGuardOpensDoor)), (4, new(CirraneEntranceGuardOpensDoor))),
        Person(NpcV2CirraneGuard2),
        Person(NpcV2CirraneGuard3),
        Person(NpcV2CirraneGuard4),
        Person(NpcV2CirraneGuard5),
        Person(NpcV2CirraneChild1,                Trade),
        Person(NpcV2CirraneChild2),
        Person(NpcV2CirraneMale1),
        Person(NpcV2CirraneMale2),
        Person(NpcV2CirraneMale3),
        Person(NpcV2CirraneMale4),
        Person(NpcV2CirraneMale5),
        Person(NpcV2CirraneFemale1),
        Person(NpcV2CirraneFemale2),
        Person(NpcV2CirraneFemale3),
        Person(NpcV2CirraneFemale4),
        Person(NpcV2CirraneTraderUndeadMage,      Trade | Heal | Resurrection | Salvage),
        Person(NpcV2CirraneTraderHiddenGear,      Trade),
        Person(NpcV2CirraneTraderFood,            Trade),
        Person(NpcV2CirraneTraderDrink,           Trade),
        Person(NpcV2CirraneTraderGear,            Trade),
        Person(NpcV2CirraneTraderGearForged,      Trade),
        Person(NpcV2CirraneOldMiner),
        Person(NpcV2CirraneTraderTavern,          Trade),

        // On the Stoneheart Path.
        Person(NpcV2StoneheartPathOutpost1Guard1, Nothing, (1, new(StoneheartPathGuard1OpensDoor)), (3, new(StoneheartPathGuard1OpensDoor))),
        Person(NpcV2StoneheartPathOutpost1Guard2),
        Person(NpcV2StoneheartPathOutpost2Guard1),
        Person(NpcV2StoneheartPathOutpost2Guard2MayorsSon),
    ];

    static BaseNpc Person(Npc npc, Offers offers = Nothing, params (int row, TalkAction action)[] talkActions) =>
        new(npc, npc.ToString(), offers, talkActions);

    public static BaseNpc Find(Npc npc) => All.First(person => person.npc == npc);
}
