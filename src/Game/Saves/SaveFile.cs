using CardGame;

namespace Pell2;

/// <summary>Save data of one profile. Names and order of the fields are the file format, typos included.</summary>
public class SaveFile
{
    public int fileVersion = 1;
    public Inventory? inventory;
    public Inventory storageInventory = new();
    public DateTime firstProfileStart = Clock.LocalNow;
    public Dictionary<string, LevelData> levelData = [];
    public List<EliteModeData> eliteModeDatas = [];
    public int currentEliteModeLevel;
    public int maxEliteModeLevel;
    public string? currentLevelName;
    public string lastTeleportedToLevel = "";
    public int playerFacing;
    public float playerPositionX, playerPositionY, playerPositionZ;
    public float playerRotationX, playerRotationY, playerRotationZ;
    public List<string> learnedRecipes = [];
    public DialogsData dialogsData;
    public SpecialVariableManager.SpecialVariableData specialVariableData = new();
    public string teleportRuneLevelName = "";
    public float teleportRunePositionX, teleportRunePositionY, teleportRunePositionZ;
    public List<Item>? lastForgeResult;
    public TreasureGoblinManager.TreasureGoblinData treasureGoblinData = new();
    public PlayerHousingManager.PlayerHousingSaveData playerHousingSaveData = new();
    public MinimapManager.MinimapSaveData minimapSaveData = new();
    public CharacterData? player1Data, player2Data, player3Data, player4Data;
    public TutorialManager.TutorialData? tutorialData = new();
    public CombatDataForSave? combatDataForSave;
    public BaseNpc.NpcData npcSecondCharacterAtLevel1 = new(), thirdCharacter = new();
    public BaseNpc.NpcData undeadMageAtForest = new(), undeadMageAtRuinedVillage = new(), orcAtLevel9 = new();
    public BaseNpc.NpcData arenaTrader = new();
    public List<SideQuest> sideQuests = [];
    public List<int> trackedQuestIds = [];
    public DateTime lastDailyRewardCollectedAt;
    public int lastDailyRewardDay;
    public bool isDailyNotificationScheduled;
    public List<int> minigameCollectedRewardLevels = [];
    public TrialsManager.TrialsData dailyBossData = new();
    public List<BestiaryElement> bestiaryElements = [];
    public MenuManagerUi.MenuManagerData menuManagerData = new();
    public MailboxManager.MailboxData mailboxData = new();
    public List<DigTreasuresManager.DigTreasureData> digTreasureData = [];
    public float playtime;
    public NpcManager.NpcDataV2 npcDataV2 = new();
    public CardManager.PlayerCardsData? playerCardsData;
    public TheContestManager.TheContestData theContestData = new();

    /// <summary>Data of an elite world; null for the normal world.</summary>
    public EliteModeData? FindEliteData(int tier) => tier == 0 ? null : eliteModeDatas.Find(data => data.eliteModeTier == tier);

    /// <summary>Data of an elite world. For the normal world, a new record that shares the objects of this save.</summary>
    public EliteModeData GetWorldData(int tier) => FindEliteData(tier) ?? this.CopyTo(new EliteModeData { eliteModeTier = 0 });

    /// <summary>Writes changed data of the normal world back into this save.</summary>
    public void SetNormalWorld(EliteModeData world) => world.CopyTo(this);
}

/// <summary>Party dialogs that have been shown. As a struct it is never null, but its list may be.</summary>
public struct DialogsData
{
    public List<int>? triggeredDialogs;
}
