namespace Pell2;

/// <summary>A dragon that sometimes flies over the roofs. It has no other function.</summary>
public class CemeteryDragon : Component
{
    const int NoShowPercent = 45;
    const float UnitsPerSecond = 10, TurnSeconds = 1.5f, BeatsPerSecond = 0.8f, WidestBeat = 32;

    /// <summary>It appears at the first point and disappears at the last one.</summary>
    public List<GameObject> waypoints = [];
    public GameObject dragonGo, leftWing, rightWing;

    int nextWaypointIndex = 1;

    protected override void OnFirstFrame()
    {
        if (GameRandom.Range(1, 100) <= NoShowPercent)
            return;
        dragonGo.transform.position = waypoints[0].transform.position;
        dragonGo.SetActive(true);
        FlyOn(turnSeconds: 0);
    }

    void FlyOn(float turnSeconds)
    {
        if (nextWaypointIndex == waypoints.Count)
        {
            dragonGo.SetActive(false);
            return;
        }
        Transform dragon = dragonGo.transform;
        Vector3 goal = waypoints[nextWaypointIndex++].transform.position;
        dragon.LookTowards(goal, turnSeconds);
        dragon.MoveTo(goal, Vector3.Distance(dragon.position, goal) / UnitsPerSecond).With(Ease.Linear).Then(() => FlyOn(TurnSeconds));
    }

    protected override void OnFrame()
    {
        if (!dragonGo.activeSelf)
            return;
        float beat = WidestBeat * MathF.Sin((float)GameTime.now * BeatsPerSecond * MathF.Tau);
        leftWing.transform.localAngles = new(0, 0, beat);
        rightWing.transform.localAngles = new(0, 0, -beat);
    }
}
