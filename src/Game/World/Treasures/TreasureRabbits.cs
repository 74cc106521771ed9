using System.Globalization;
using static Pell2.Item.Rarity;

namespace Pell2;

/// <summary>Spawns a few rabbits in one level, once a day. The party gets their loot when it catches the last one.</summary>
public class TreasureGoblinManager : Component
{
    public class TreasureGoblinData
    {
        public DateTime lastSpawnedAt;
        public string lastSpawnedLevel = "";
    }

    const double ResetInSeconds = 16 * 60 * 60;

    /// <summary>One of them is chosen each day, the same for all players.</summary>
    static readonly string[] spawnLevels = ["level2"];

    public static TreasureGoblinManager? instance;

    public Template rabbitTemplate, RabbitLoot;

    /// <summary>Parent of the spawn points.</summary>
    public GameObject TreasureRabbitSpawnPositionsCont;

    int numberOfSpawnedRabbits, numberOfRabbitClicked;

    static TreasureGoblinData Record => Game.treasureGoblinData;

    protected override void OnCreated() => Singleton.KeepNewest(this, ref instance);

    /// <summary>Rabbits that were not caught are gone when the party leaves the level.</summary>
    protected override void OnFirstFrame()
    {
        if (CanBeSpawned())
            Spawn();
    }

    static bool CanBeSpawned()
    {
        int today = int.Parse(Clock.LocalNow.ToString("yyMMdd", CultureInfo.InvariantCulture));
        return spawnLevels[new Random(today).Next(spawnLevels.Length)] == World.sceneName
            && Cooldown.IsOver(ref Record.lastSpawnedAt, GlobalGameManager.GetCurrentDateTime(isLocal: false), ResetInSeconds);
    }

    void Spawn()
    {
        (Record.lastSpawnedAt, Record.lastSpawnedLevel) = (GlobalGameManager.GetCurrentDateTime(isLocal: false), World.sceneName);
        numberOfSpawnedRabbits = GameRandom.Range(2, 5);
        GameObject[] spawnPoints = [.. TreasureRabbitSpawnPositionsCont.Children];
        for (int i = 1; i <= numberOfSpawnedRabbits; i++)
            rabbitTemplate.Copy(gameObject, GameRandom.Pick(spawnPoints).transform.position).name = $"Rabbit_{i}";
    }

    public void RabbitClicked(Vector3 position)
    {
        numberOfRabbitClicked++;
        FloatingTextManager.SayText($"{numberOfRabbitClicked}/{numberOfSpawnedRabbits}");
        if (numberOfRabbitClicked < numberOfSpawnedRabbits)
            return;
        Drop loot = RabbitLoot.Copy<Drop>(position: position);
        for (int i = 1; i <= GameRandom.Range(2, 5); i++)   // the limit is random in each pass, so four items are rare
            loot.itemsToAdd.Add(DrawLoot());
    }

    // ---- Loot ----

    /// <summary>Item id, amount and relative chance.</summary>
    static readonly (int item, int amount, int weight)[] lootItems =
    [
        (1000, 1, 10), (1001, 1, 7), (1001, 2, 5), (1003, 1, 8), (1003, 3, 6), (1003, 5, 3), (1004, 1, 8), (1004, 3, 7), (1004, 10, 3),
        (1005, 1, 7), (1006, 3, 8), (1006, 5, 7), (1006, 10, 6), (1007, 1, 3), (100, 1, 10), (100, 2, 9), (100, 3, 7), (100, 5, 5),
        (110, 1, 9), (112, 1, 9), (113, 1, 9), (114, 1, 8),
    ];

    static readonly (Item.Rarity rarity, int weight)[] gear = [(UNCOMMON, 10), (RARE, 7), (EPIC, 6), (LEGENDARY, 5)];

    static LootItemWithAmount DrawLoot()
    {
        int roll = GameRandom.Range(0, lootItems.Sum(entry => entry.weight) + gear.Sum(entry => entry.weight));
        foreach (var (item, amount, weight) in lootItems)
            if ((roll -= weight) < 0)
                return new() { item = Game.itemManager.GetItemById(item)!, amount = amount };
        Item.Rarity rarity = gear.First(entry => (roll -= entry.weight) < 0).rarity;
        return new() { item = Game.itemManager.GenerateItemForLevel(Party.player1.level, rarity, allowSockets: true) };
    }
}

/// <summary>Runs around, rests, and flees when it sees the party. A tap catches it.</summary>
public class TreasureRabbit : Component, ITapRange
{
    const float PlayerDetectionRadius = 25, MaxViewAngle = 120, EyeHeight = 0.7f;

    public float TapRange => WorldTap.NextCellRange;

    Agent agent;
    Animator animator;
    bool isFleeing, isIdling, isClicked;
    float idleUntil;

    protected override void OnCreated() => (agent, animator) = (Get<Agent>()!, Get<Animator>()!);
    protected override void OnFirstFrame() => RunTo(transform.position, GameRandom.Range(5, 25));

    protected override void OnFrame()
    {
        if (isClicked)
            return;
        bool hasArrived = agent.remainingDistance <= agent.stoppingDistance + 0.1f;
        if (isFleeing)
        {
            if (hasArrived)
                Idle();
            return;
        }
        if (isIdling && GameTime.now >= idleUntil)
        {
            RunTo(transform.position, GameRandom.Range(5, 25));
            return;
        }
        if (!isIdling && hasArrived)
            Idle();
        if (CanSeePlayer())
            FleeFromPlayer();
    }

    bool CanSeePlayer()
    {
        GameObject party = Game.playerObject;
        return WalkingEnemy.Sees(transform.position + new Vector3(0, EyeHeight, 0), transform.forward,
            party.transform.position, PlayerDetectionRadius, MaxViewAngle, party);
    }

    void FleeFromPlayer()
    {
        Vector3 fleeDirection = transform.position - Game.playerObject.transform.position;
        int distance = GameRandom.Range(25, 40);
        isFleeing = RunTo(transform.position + Vector3.Normalize(fleeDirection with { Y = 0.01f }) * distance, distance);
    }

    /// <summary>Runs to a random point around this one. Returns false if no point can be reached.</summary>
    bool RunTo(Vector3 centre, float radius)
    {
        const int MaxAttempts = 30;
        for (int i = 0; i < MaxAttempts; i++)
        {
            Vector3 point = centre + new Vector3(GameRandom.Range(-radius, radius), 0, GameRandom.Range(-radius, radius));
            if (!Runtime.Current.Space.Ground.TryNearest(point, radius, out Vector3 position) || !agent.SetDestination(position))
                continue;
            (isIdling, isFleeing) = (false, false);
            animator.Set("Run", true);
            animator.Set("Idle", false);
            return true;
        }
        return false;
    }

    void Idle()
    {
        (isIdling, isFleeing) = (true, false);
        idleUntil = (float)GameTime.now + GameRandom.Range(10f, 20f);
        animator.Set("Run", false);
        animator.Set("Idle", true);
    }

    protected override void OnWorldTap()
    {
        const float RemoveAfterSeconds = 2;
        if (isClicked || !WorldTap.IsInRange(this))
            return;
        isClicked = true;
        agent.ClearPath();
        AudioManager2.PlayAt(this, "devices/rabbit with a purse");
        TreasureGoblinManager.instance!.RabbitClicked(transform.position);
        DialogsManagerUi.instance!.OpenDialogPanel(CatchDialogId);
        transform.ScaleTo(0.01f, 0.3f);
        gameObject.Add(new Effect { look = "Spawn" });
        CallLater(gameObject.Remove, RemoveAfterSeconds);
    }

    const int CatchDialogId = 22;
}
