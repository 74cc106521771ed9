using Newtonsoft.Json;

namespace Pell2;

public class MissionReward
{
    public enum RewardType { ITEM_ID, GOLD, XP, MISSION_TOKEN, GEM, SEASON_TOKEN }

    public RewardType rewardType = RewardType.SEASON_TOKEN;
    public int rewardAmount = 10;
    public int itemId;
}

/// <summary>A mission of the season.</summary>
public class Mission
{
    public enum MissionType
    {
        KILL_ANY_ENEMY, COMPLETE_TRIALS_X_TIMES, DEAL_DAMAGE, UPGRADE_EQUIPMENT_X_TIMES, GOLD_COLLECTED, COLLECTIBLES_X_TIMES,
        COMPLETE_REPEATABLE_QUESTS_X_TIMES, KILL_RACE, DELETED,
    }

    public int id;
    public MissionType missionType;
    public int goalAmount = 1;

    /// <summary>May exceed the goal.</summary>
    public int amount;
    public EnemyRace enemyRace;
    public string goalString = "";
    public int minLevelRequired;
    public List<MissionReward> rewards = [];
    public bool isClaimed;

    [JsonIgnore] public bool IsMissionGoalReached => amount >= goalAmount;
    public float GetProgressForOrdering() => isClaimed ? -1 : amount / (float)goalAmount;

    public string GetLocalizedName() => Texts.Get("UI/" + missionType, goalAmount, GlobalGameManager.GetEnemyRaceTextByRace(enemyRace));
}

/// <summary>Creates the missions and counts their progress.</summary>
public class MissionManager
{
    /// <summary>Shared by all profiles.</summary>
    public class MissionsData
    {
        public bool isDataFilledForExistingPlayer;
        public DateTime seasonMissionsCreatedAt;
        public List<Mission> seasonMissionsDataV2 = [];
        public List<int> seasonMissionsClaimed = [];
        public int numberOfNewQuestRequests;
    }

    public const int NewSeasonQuestsCost = 30;
    const double SeasonMissionsLengthInSeconds = 18 * 60 * 60;

    static readonly EnemyRace[] initialRaces = [EnemyRace.Cultist, EnemyRace.Reaper, EnemyRace.UndeadMage],
        unlockableRaces = [EnemyRace.Ork, EnemyRace.Elemental, EnemyRace.Lizard, EnemyRace.Skeleton];

    public event Action? Changed;

    static MissionsData Data => Game.missionsData;
    static DateTime Now => GlobalGameManager.GetCurrentDateTime(isLocal: false);

    // ---- Current missions ----

    public IReadOnlyList<Mission> GetSeasonMissions(bool forceNewQuests = false)
    {
        if (Data.seasonMissionsDataV2.Count == 0 || forceNewQuests || IsSeasonMissionsExpired())
            GenerateSeasonMissions();
        return Data.seasonMissionsDataV2;
    }

    static bool HasExpired => Cooldown.IsOver(ref Data.seasonMissionsCreatedAt, Now, SeasonMissionsLengthInSeconds);

    /// <summary>False between two seasons, so that the old missions stay.</summary>
    public bool IsSeasonMissionsExpired() => Game.season.IsAbleToCollectTokens() && HasExpired;

    void GenerateSeasonMissions()
    {
        ClaimRemainingRewards();
        if (HasExpired)
            Data.numberOfNewQuestRequests = 0;
        Data.seasonMissionsCreatedAt = Now;
        float highestDamage = Math.Max(100, Party.GetCharacters().Max(member => member.additionalStatistics.highestDamageDealt));
        int level = Party.player1.level;
        Data.seasonMissionsDataV2 =
        [
            .. initialRaces.Concat(unlockableRaces.Where(IsRaceKilledBefore))
                .Select(race => CreateMission(Mission.MissionType.KILL_RACE, 2, 5, race)),
            CreateMission(Mission.MissionType.KILL_ANY_ENEMY, 5, 16),
            CreateMission(Mission.MissionType.COMPLETE_TRIALS_X_TIMES, 3, 6),
            CreateMission(Mission.MissionType.DEAL_DAMAGE, (int)highestDamage, (int)(highestDamage * 5) + 1),
            CreateMission(Mission.MissionType.UPGRADE_EQUIPMENT_X_TIMES, 1, 4),
            CreateMission(Mission.MissionType.GOLD_COLLECTED, 500 * level, 1000 * level),
            CreateMission(Mission.MissionType.COLLECTIBLES_X_TIMES, 5, 12),
        ];
        Data.seasonMissionsClaimed = [];
        Changed?.Invoke();
    }

    /// <summary>Pays completed missions that the player hasn't claimed.</summary>
    void ClaimRemainingRewards()
    {
        int tokens = Data.seasonMissionsDataV2.Where(IsClaimable).Sum(mission => mission.rewards[0].rewardAmount);
        if (tokens == 0)
            return;
        GuiManager.instance?.ShowAnnouncement(Texts.Get("UI/SEASON_BOARD_SENT_ON", tokens));
        Game.season.AddToken(tokens);
    }

    static Mission CreateMission(Mission.MissionType type, int from, int to, EnemyRace race = default) =>
        new() { missionType = type, goalAmount = GameRandom.Range(from, to), enemyRace = race, rewards = [new()] };

    static bool IsRaceKilledBefore(EnemyRace race) =>
        Party.GetCharacters().Any(member => member.additionalStatistics.killsV2.Keys.Any(kind => EnemyTemplates.RaceOf((EnemyClass)kind) == race));

    /// <summary>False if tokens have no use: after the last rank, and between two seasons.</summary>
    public bool IsClaimable(Mission mission) => mission.IsMissionGoalReached && !mission.isClaimed && Game.season.IsAbleToCollectTokens();

    public int GetAllClaimableMissionsCount() => Data.seasonMissionsDataV2.Count(IsClaimable);

    public string GetRemainingTimeString() =>
        GlobalGameManager.Countdown(Data.seasonMissionsCreatedAt.AddSeconds(SeasonMissionsLengthInSeconds) - Now);

    public void ClaimReward(Mission mission)
    {
        if (!IsClaimable(mission))
            return;
        mission.isClaimed = true;
        Game.season.AddToken(mission.rewards[0].rewardAmount);
        Changed?.Invoke();
    }

    // ---- New missions for gems ----

    public bool CanRequestNewQuests() => Data.numberOfNewQuestRequests < 1;

    public bool BuyNewQuests()
    {
        if (!CanRequestNewQuests() || Game.gemAmount < NewSeasonQuestsCost)
            return false;
        Game.RemoveGems(NewSeasonQuestsCost);
        GetSeasonMissions(forceNewQuests: true);
        Data.numberOfNewQuestRequests++;
        AnalyticsManager.CustomEvent("GetNewSeasonQuests");
        SaveManager.SavePell2();
        return true;
    }

    // ---- Progress ----

    public void OnGameEvent(GameEvent gameEvent)
    {
        if (!Game.isSeasonUnlocked || !Game.season.IsAbleToCollectTokens())
            return;
        int previousCount = GetAllClaimableMissionsCount();
        foreach (Mission mission in Data.seasonMissionsDataV2)
            mission.amount = (int)Math.Min(int.MaxValue, (long)mission.amount + GetProgress(mission, gameEvent));
        if (GetAllClaimableMissionsCount() != previousCount)
            Changed?.Invoke();
    }

    static int GetProgress(Mission mission, GameEvent gameEvent) => (mission.missionType, gameEvent) switch
    {
        (Mission.MissionType.KILL_ANY_ENEMY, EnemyKilled)                                   => 1,
        (Mission.MissionType.KILL_RACE, EnemyKilled killed)                                 => killed.Race == mission.enemyRace ? 1 : 0,
        (Mission.MissionType.DEAL_DAMAGE, EnemyHurt hurt)                                   => hurt.Damage,
        (Mission.MissionType.COMPLETE_TRIALS_X_TIMES, TrialWon)                             => 1,
        (Mission.MissionType.UPGRADE_EQUIPMENT_X_TIMES, GearTierRaised)                     => 1,
        (Mission.MissionType.GOLD_COLLECTED, GoldFound found)                               => found.Amount,
        (Mission.MissionType.COLLECTIBLES_X_TIMES, Gathered { Item: not ItemProjectileManager.Rock }) => 1,
        _ => 0,
    };
}
