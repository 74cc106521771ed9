namespace Pell2;

/// <summary>Somebody to talk to.</summary>
public partial class BaseNpc
{
    /// <summary>Saves and levels hold the numbers; the names are those of the texts.</summary>
    public enum Npc
    {
        None,
        Npc1AtTown, UndeadMageAtForest, UndeadMageAtRuinedVillage, OrcAtLevel9, ArenaTrader,
        NpcV2CirraneGuard1, NpcV2CirraneGuard2, NpcV2CirraneGuard3, NpcV2CirraneGuard4, NpcV2CirraneGuard5,
        NpcV2CirraneChild1, NpcV2CirraneChild2,
        NpcV2CirraneMale1, NpcV2CirraneMale2, NpcV2CirraneMale3, NpcV2CirraneMale4, NpcV2CirraneMale5,
        NpcV2CirraneFemale1, NpcV2CirraneFemale2, NpcV2CirraneFemale3, NpcV2CirraneFemale4,
        NpcV2CirraneTraderUndeadMage, NpcV2CirraneTraderHiddenGear, NpcV2CirraneTraderFood, NpcV2CirraneTraderDrink,
        NpcV2CirraneTraderGear, NpcV2CirraneTraderGearForged,
        NpcV2CirraneOldMiner, NpcV2CirraneTraderTavern,
        NpcV2StoneheartPathOutpost1Guard1, NpcV2StoneheartPathOutpost1Guard2,
        NpcV2StoneheartPathOutpost2Guard1, NpcV2StoneheartPathOutpost2Guard2MayorsSon,
    }
}
