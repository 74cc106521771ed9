namespace Pell2;

/// <summary>A dragon that sometimes flies over the roofs. It has no other function.</summary>
public class CemeteryDragon : Component
{
    const int AbsencePercent = 45;
    const float UnitsPerSecond = 10, TurnSeconds = 1.5f, WingBeatsPerSecond = 0.8f, MaxWingAngle = 32;

    /// <summary>It appears at the first point and disappears at the last one.</summary>
    public List<GameObject> waypoints = [];
    public GameObject dragonGo, leftWing, rightWing;

    int nextWaypointIndex = 1;

    protected override void OnFirstFrame()
    {
        if (GameRandom.Range(1, 100) <= AbsencePercent)
            return;
        dragonGo.transform.position = waypoints[0].transform.position;
        dragonGo.SetActive(true);
        FlyToNextWaypoint(turnSeconds: 0);
    }

    void FlyToNextWaypoint(float turnSeconds)
    {
        if (nextWaypointIndex == waypoints.Count)
        {
            dragonGo.SetActive(false);
            return;
        }
        Transform dragon = dragonGo.transform;
        Vector3 waypoint = waypoints[nextWaypointIndex++].transform.position;
        dragon.LookTowards(waypoint, turnSeconds);
        dragon.MoveTo(waypoint, Vector3.Distance(dragon.position, waypoint) / UnitsPerSecond).With(Ease.Linear)
            .Then(() => FlyToNextWaypoint(TurnSeconds));
    }

    protected override void OnFrame()
    {
        if (!dragonGo.activeSelf)
            return;
        float wingAngle = MaxWingAngle * MathF.Sin((float)GameTime.now * WingBeatsPerSecond * MathF.Tau);
        leftWing.transform.localAngles = new(0, 0, wingAngle);
        rightWing.transform.localAngles = new(0, 0, -wingAngle);
    }
}
