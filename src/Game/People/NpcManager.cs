using Newtonsoft.Json;
using static Pell2.BaseNpc;

namespace Pell2;

/// <summary>Saved data of all characters that the player can talk to. Some have their own field in the save file.</summary>
public class NpcManager
{
    /// <summary>Data by number of the character.</summary>
    public class NpcDataV2
    {
        [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public Dictionary<int, NpcData> npcData = [];
    }

    [Saved] public NpcData npcSecondCharacterAtLevel1 = new(), thirdCharacter = new();
    [Saved] public NpcData undeadMageAtForest = new(), undeadMageAtRuinedVillage = new(), orcAtLevel9 = new();

    /// <summary>Shared by the normal world and all elite worlds.</summary>
    [Saved] public NpcData arenaTrader = new();
    [Saved] public NpcDataV2 npcDataV2 = new();

    /// <summary>Not saved: an interrupted conversation starts again, and after a complete one she has joined the party.</summary>
    readonly NpcData fourthCharacter = new();

    public NpcData GetNpcData(BaseNpc character) => character switch
    {
        _ when character == People.Aldern => npcSecondCharacterAtLevel1,
        _ when character == People.Dravos => thirdCharacter,
        _ when character == People.Lyra   => fourthCharacter,
        { npc: Npc.UndeadMageAtForest }        => undeadMageAtForest,
        { npc: Npc.UndeadMageAtRuinedVillage } => undeadMageAtRuinedVillage,
        { npc: Npc.OrcAtLevel9 }               => orcAtLevel9,
        { npc: Npc.ArenaTrader }               => arenaTrader,
        _ => GetNpcData(character.npc),
    };

    NpcData GetNpcData(Npc npc)
    {
        if (npcDataV2.npcData.GetValueOrDefault((int)npc) is not { } data)
            npcDataV2.npcData[(int)npc] = data = new();
        return data;
    }
}
