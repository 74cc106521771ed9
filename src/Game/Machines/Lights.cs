namespace Pell2;

/// <summary>Hedges that depend on the colour of the lamps. Each visit starts with colour 1, so every area needs an exit at that colour.</summary>
public class ForestLevelManager : Component
{
    static readonly string[] chimes = ["devices/leaf chimes", "devices/sun chimes", "devices/rose chimes"];

    public static ForestLevelManager? instance;

    public int forestCurrentColor { get; private set; } = 1;

    protected override void OnCreated() => Singleton.KeepFirst(this, ref instance);

    public void ForestCycleColor()
    {
        forestCurrentColor = forestCurrentColor % chimes.Length + 1;
        AudioManager2.PlayAt(this, "devices/hedge moves");
        AudioManager2.PlayAt(this, chimes[forestCurrentColor - 1]);
        foreach (ForestColorWall wall in World.FindAll<ForestColorWall>())
            wall.SetColour(forestCurrentColor);
        foreach (ForestColorSwitcher lamp in World.FindAll<ForestColorSwitcher>())
            lamp.SetColour(forestCurrentColor);
    }
}

public class ForestColorWall : Component
{
    const float MoveSeconds = 1, Depth = 3.9f;

    public List<int> hideAtColor = [1];

    /// <summary>Blocks movement and line of sight. Switched at once, so that the party can't pass while the leaves still move.</summary>
    public GameObject barrier;
    public Model leaves;

    protected override void OnCreated()
    {
        leaves.variant = hideAtColor[0] - 1;
        Begin(isRaised: !hideAtColor.Contains(1));
    }

    /// <summary>The party may have saved the game in this cell while the hedge was down.</summary>
    protected override void OnFirstFrame()
    {
        if (Cell.At(Game.playerObject.transform.position) == Cell.At(transform.position))
            Begin(isRaised: false);
    }

    void Begin(bool isRaised)
    {
        barrier.SetActive(isRaised);
        leaves.gameObject.SetActive(isRaised);
        leaves.transform.localPosition = new(0, isRaised ? 0 : -Depth, 0);
    }

    public void SetColour(int colour)
    {
        bool isRaised = !hideAtColor.Contains(colour);
        if (isRaised == barrier.activeSelf)
            return;
        barrier.SetActive(isRaised);
        leaves.gameObject.SetActive(true);
        Tween.StopAll(leaves.transform);
        leaves.transform.MoveLocallyTo(new(0, isRaised ? 0 : -Depth, 0), MoveSeconds).Then(() => leaves.gameObject.SetActive(isRaised));
    }
}

/// <summary>A lamp that switches to the next colour.</summary>
public class ForestColorSwitcher : Component
{
    public Effect? particle;

    /// <summary>One per colour.</summary>
    public List<GameObject> bulbs = [];

    protected override void OnWorldTap()
    {
        if (WorldTap.IsInRangeOrNotify(this))
            Game.AfterStep(Switch);   // otherwise, a hedge could rise around the party and let it out on a side without a lamp
    }

    void Switch()
    {
        if (WorldTap.DistanceToParty(transform.position) > WorldTap.RangeOf(this))
        {
            FloatingTextManager.Say("UI/TOO_FAR_AWAY");   // the step led away from the lamp
            return;
        }
        particle?.Play();
        ForestLevelManager.instance?.ForestCycleColor();
    }

    public void SetColour(int colour)
    {
        for (int i = 0; i < bulbs.Count; i++)
            bulbs[i].SetActive(i == colour - 1);
    }
}

public class GuideLightManager : Component
{
    public List<GuideLight> guideLights = [];

    public void StartGuides() => guideLights.ForEach(light => light.StartGuide());
}

/// <summary>A light that moves along its waypoints once and stays at the last one.</summary>
public class GuideLight : Component
{
    public GameObject particleGo;

    /// <summary>Waypoints.</summary>
    public List<GameObject> transforms = [];
    public float speed = 2;

    int currentPointIndex;
    bool isStarted;

    protected override void OnCreated() => particleGo.SetActive(false);

    public void StartGuide()
    {
        particleGo.transform.position = transforms[0].transform.position;
        particleGo.SetActive(true);
        (currentPointIndex, isStarted) = (0, true);
    }

    protected override void OnFrame()
    {
        const float ArrivalDistance = 0.01f;
        if (!isStarted)
            return;
        Vector3 position = particleGo.transform.position, direction = transforms[currentPointIndex].transform.position - position;
        float step = Math.Min(speed * GameTime.delta, direction.Length());
        if (step > 0)
            particleGo.transform.position = position + Vector3.Normalize(direction) * step;
        if (direction.Length() - step < ArrivalDistance && ++currentPointIndex == transforms.Count)
            isStarted = false;
    }
}

/// <summary>A statue that breathes fire. A tap stops the fire for a while. Several statues can share one fire, and each can stop it.</summary>
public class LavaElementalStatue : Component
{
    /// <summary>The fire.</summary>
    public GameObject activeGo;

    /// <summary>If set, the fire ends when this enemy dies.</summary>
    public WalkingEnemy? enemy;
    public Effect? particle;

    /// <summary>Glow in the mouth, visible while the fire burns.</summary>
    public GameObject heat;
    public float activateAfterSeconds = 10;
    [SoundName] public string quenchSound = "devices/fire goes out";

    protected override void OnWorldTap()
    {
        if (!activeGo.activeSelf || !WorldTap.IsInRange(this))
            return;
        particle?.Play();
        AudioManager2.PlayAt(this, quenchSound);
        activeGo.SetActive(false);
        CallLater(() => activeGo.SetActive(true), activateAfterSeconds);
    }

    protected override void OnFrame()
    {
        if (enemy is { isDead: true })
            activeGo.SetActive(false);
        heat.SetActive(activeGo.activeSelf);
    }
}
