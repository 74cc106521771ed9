namespace Pell2;

/// <summary>Spawns small creatures for developers, one of each kind at a time.</summary>
public class MiniEnemyManager : Component
{
    public static MiniEnemyManager? instance;

    public Template miniEnemy;

    readonly Dictionary<string, MiniEnemy> spawned = [];

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    /// <param name="body">Name of any figure.</param>
    public void Spawn(string body)
    {
        if (spawned.GetValueOrDefault(body) is { } previous && previous.Exists())
            previous.gameObject.Remove();
        GameObject copy = miniEnemy.Copy(null);
        (copy.name, copy.Get<Figure>()!.body) = ($"Mini{body}", body);
        spawned[body] = copy.Get<MiniEnemy>()!;
        spawned[body].Spawn();
    }
}

/// <summary>Stays near the party and runs away from a tap.</summary>
public class MiniEnemy : Component
{
    const float SpawnDistance = 4, MaxDistance = 10, FleeRadius = 8, SearchRadius = 20;

    public float walkRadius = 3;

    static Transform Party => Game.playerObject.transform;

    public void Spawn()
    {
        Vector3 position = (Party.position + Party.forward * SpawnDistance) with { Y = 0 };
        Runtime.Current.Space.Ground.TryNearest(position, SearchRadius, out position);
        transform.position = position;
        gameObject.Add(new Effect { look = "Spawn" });
        SetNewDestination();
    }

    public void SetNewDestination(float additionalRadius = 0)
    {
        float radius = walkRadius + additionalRadius, angle = GameRandom.Cosmetic.Range(0, MathF.Tau);
        Vector3 position = Party.position with { Y = 0 } + new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)) * GameRandom.Cosmetic.Range(0, radius);
        Runtime.Current.Space.Ground.TryNearest(position, radius, out position);
        Get<Agent>()!.SetDestination(position);
    }

    protected override void OnFrame()
    {
        if (Vector3.Distance(Party.position, transform.position) > MaxDistance && !Get<Agent>()!.hasPath)
            SetNewDestination();
        Get<Animator>()!.Set("Walk", Get<Agent>()!.hasPath);
    }

    protected override void OnWorldTap()
    {
        if (!Pointer.IsOverInterface)
            SetNewDestination(FleeRadius);
    }
}
