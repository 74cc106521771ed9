namespace Pell2;

/// <summary>Save data that each elite tier has separately from the normal world. See <see cref="SaveFile"/> for the meaning of the fields.</summary>
public class EliteModeData
{
    public int eliteModeTier = 1;
    public Dictionary<string, LevelData> levelData = [];
    public DialogsData dialogsData;
    public SpecialVariableManager.SpecialVariableData specialVariableData = new();
    public MinimapManager.MinimapSaveData minimapSaveData = new();
    public string? currentLevelName;
    public string lastTeleportedToLevel = "";
    public int playerFacing;
    public float playerPositionX, playerPositionY, playerPositionZ;
    public float playerRotationX, playerRotationY, playerRotationZ;
    public BaseNpc.NpcData npcSecondCharacterAtLevel1 = new(), thirdCharacter = new();
    public BaseNpc.NpcData undeadMageAtForest = new(), undeadMageAtRuinedVillage = new(), orcAtLevel9 = new();
    public List<SideQuest> sideQuests = [];
    public List<int> trackedQuestIds = [];
    public MailboxManager.MailboxData mailboxData = new();
    public List<DigTreasuresManager.DigTreasureData> digTreasureData = [];
    public NpcManager.NpcDataV2 npcDataV2 = new();
}
