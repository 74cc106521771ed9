using CardGame;

namespace Pell2;

/// <summary>The game of one profile. Names and order of the fields are those of the save files, slips included.</summary>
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

    /// <summary>The world of an elite tier, or nothing for the normal one.</summary>
    public EliteModeData? Tier(int tier) => tier == 0 ? null : eliteModeDatas.Find(data => data.eliteModeTier == tier);

    /// <summary>The world that is played: the tier's own record, or one that holds this save's very objects.</summary>
    public EliteModeData World(int tier) => Tier(tier) ?? this.CopyTo(new EliteModeData { eliteModeTier = 0 });

    /// <summary>After something in the normal world has changed.</summary>
    public void SetNormalWorld(EliteModeData world) => world.CopyTo(this);
}

/// <summary>Party dialogs that have been shown. A value record: never absent, though its list may be.</summary>
public struct DialogsData
{
    public List<int>? triggeredDialogs;
}
