namespace Pell2;

/// <summary>
/// Hedges that stand and go with the colour of the lamps. Each visit begins with the first colour, so a place between them must have a way
/// out at that one.
/// </summary>
public class ForestLevelManager : Component
{
    const int Colours = 3;

    public static ForestLevelManager? instance;

    public int forestCurrentColor { get; private set; } = 1;

    protected override void OnCreated() => SingleInstance.FirstWins(this, ref instance);

    public void ForestCycleColor()
    {
        forestCurrentColor = forestCurrentColor % Colours + 1;
        AudioManager2.PlayAt(this, "devices/hedge moves");
        foreach (ForestColorWall wall in World.FindAll<ForestColorWall>(includeInactive: true))
            wall.Follow(forestCurrentColor);
    }
}

public class ForestColorWall : Component
{
    public List<int> hideAtColor = [1];

    public void Follow(int colour) => gameObject.SetActive(!hideAtColor.Contains(colour));
}

/// <summary>A lamp that brings the next colour.</summary>
public class ForestColorSwitcher : Component
{
    public Effect? particle;
    [SoundName] public string switchSound = "devices/plate shines";

    protected override void OnWorldTap()
    {
        if (!WorldTap.Reaches(this))
            return;
        particle?.Play();
        AudioManager2.PlayAt(this, switchSound);
        ForestLevelManager.instance?.ForestCycleColor();
    }
}

public class GuideLightManager : Component
{
    public List<GuideLight> guideLights = [];

    public void StartGuides() => guideLights.ForEach(light => light.StartGuide());
}

/// <summary>A light that shows the way once, and stays at its end.</summary>
public class GuideLight : Component
{
    public GameObject particleGo;

    /// <summary>Where it passes.</summary>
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
        const float Near = 0.01f;
        if (!isStarted)
            return;
        Vector3 place = particleGo.transform.position, way = transforms[currentPointIndex].transform.position - place;
        float step = Math.Min(speed * GameTime.delta, way.Length());
        if (step > 0)
            particleGo.transform.position = place + Vector3.Normalize(way) * step;
        if (way.Length() - step < Near && ++currentPointIndex == transforms.Count)
            isStarted = false;
    }
}

/// <summary>Breathes fire across the way. A tap shuts its mouth for a while. Several can breathe the same fire, and each can put it out.</summary>
public class LavaElementalStatue : Component
{
    /// <summary>The fire.</summary>
    public GameObject activeGo;

    /// <summary>Whose breath it is, if it is somebody's: it ends with him.</summary>
    public WalkingEnemy? enemy;
    public Effect? particle;
    public float activateAfterSeconds = 10;
    [SoundName] public string quenchSound = "devices/fire goes out";

    protected override void OnWorldTap()
    {
        if (!activeGo.activeSelf || !WorldTap.Reaches(this))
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
    }
}
