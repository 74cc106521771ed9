using static Pell2.WalkingNpcController.TalkTypeWithOtherNpcs;

namespace Pell2;

/// <summary>
/// A character that walks between waypoints and chats with others on the way. The name of a waypoint contains the activity there: "wait",
/// "sit" or "loot". The waypoint's yaw is the direction to face.
/// </summary>
public class WalkingNpcController : ClickableNpc
{
    public enum WalkType { None, OnlyWalking, WalkingAndActing }
    public enum TalkTypeWithOtherNpcs { None, NotTalking, TalkingWithEveryone }

    const float TurnSeconds = 0.5f, SecondsBetweenSearches = 0.5f, SecondsToMeet = 10;

    /// <summary>Distance in units at which a chat pauses because the party is near.</summary>
    const float HearingDistance = 7.5f;

    /// <summary>Parent of the waypoints.</summary>
    public GameObject? waypointParent;
    public WalkType walkType = WalkType.WalkingAndActing;
    public TalkTypeWithOtherNpcs talkTypeWithOtherNpcs = TalkingWithEveryone;
    public float walkSpeedMultiplier = 1, stoppingDistance = 0.3f;
    public float detectionRadius = 6, conversationDistance = 2, conversationDuration = 8, conversationCooldown = 80;
    public float waitDuration = 15, sitDuration = 60, lootDuration = 4;

    [NotSerialized] public bool isTalkingToPlayer;
    [NotSerialized] public WalkingNpcController? talkingToNpc;

    IReadOnlyList<GameObject> waypoints = [];
    int currentWaypointIndex;
    double lastConversationTime = double.NegativeInfinity, nextSearch;

    /// <summary>Current stay at a waypoint, or a chat that this character started.</summary>
    Coroutine? activity;
    string pose = "";
    Agent agent;

    public bool isWalking => agent.hasPath;
    public bool isSitting => pose == "isSitting";
    bool IsFree => talkingToNpc == null && !isTalkingToPlayer && pose is "" or "isIdling";

    protected override void OnCreated()
    {
        agent = Get<Agent>()!;
        float pitch = GameRandom.Cosmetic.Range(0.85f, 1.05f);
        Animator.EventReached += eventName =>
        {
            if (eventName == "step")
                AudioManager2.StepOfTownsfolk(this, pitch);
        };
    }

    protected override void OnFirstFrame()
    {
        Animator.Set("walkSpeed", walkSpeedMultiplier);
        waypoints = waypointParent?.Children.Where(point => point.activeSelf).ToList() ?? [];
        if (waypoints.Count == 0)
            return;
        SetNextWaypointIndex();
        ResumeWalking();
    }

    protected override void OnFrame()
    {
        if (activity != null || isTalkingToPlayer || talkingToNpc != null || waypoints.Count == 0)
            return;
        if (FindSomebodyToTalkTo() is { } partner)
            activity = StartCoroutine(Chat(partner));
        else if (agent.remainingDistance <= stoppingDistance)
            Arrive();
    }

    // ---- Walking ----

    public void SetNextWaypointIndex()
    {
        if (waypoints.Count < 2 || walkType == WalkType.None)
            return;
        int step = walkType == WalkType.OnlyWalking ? 1 : GameRandom.Cosmetic.Range(1, waypoints.Count);
        currentWaypointIndex = (currentWaypointIndex + step) % waypoints.Count;
    }

    public void StopWalking()
    {
        agent.ClearPath();
        Animator.Set("isWalking", false);
    }

    public void ResumeWalking()
    {
        activity?.Stop();
        (activity, talkingToNpc) = (null, null);
        Pose("");
        StopTalking();
        if (waypoints.Count > 0)
            GoTo(waypoints[currentWaypointIndex].transform.position);
    }

    void GoTo(Vector3 position)
    {
        Tween.StopAll(transform);
        agent.SetDestination(position);
        Animator.Set("isWalking", agent.remainingDistance > stoppingDistance);
    }

    void Arrive()
    {
        GameObject waypoint = waypoints[currentWaypointIndex];
        if (waypoint.name.Contains("wait"))
            activity = StartCoroutine(Stay(waypoint, "isIdling", waitDuration));
        else if (waypoint.name.Contains("sit"))
            activity = StartCoroutine(Stay(waypoint, "isSitting", sitDuration));
        else if (waypoint.name.Contains("loot"))
            activity = StartCoroutine(Stay(waypoint, "isLooting", lootDuration));
        else
            GoToNextWaypoint();
    }

    IEnumerator<Wait?> Stay(GameObject waypoint, string newPose, float seconds)
    {
        StopWalking();
        transform.TurnTo(waypoint.transform.yaw, TurnSeconds);
        Pose(newPose);
        yield return Wait.Seconds(seconds);
        GoToNextWaypoint();
    }

    void GoToNextWaypoint()
    {
        SetNextWaypointIndex();
        ResumeWalking();
    }

    void Pose(string newPose)
    {
        if (pose != "")
            Animator.Set(pose, false);
        if (newPose != "")
            Animator.Set(newPose, true);
        pose = newPose;
    }

    // ---- Chatting ----

    WalkingNpcController? FindSomebodyToTalkTo()
    {
        if (talkTypeWithOtherNpcs != TalkingWithEveryone || GameTime.unscaledNow < Math.Max(nextSearch, lastConversationTime + conversationCooldown))
            return null;
        nextSearch = GameTime.unscaledNow + SecondsBetweenSearches;
        return Runtime.Current.Space.OverlapSphere(transform.position, detectionRadius).Select(collider => collider.Get<WalkingNpcController>())
            .FirstOrDefault(other => other != null && other != this && other.talkTypeWithOtherNpcs == TalkingWithEveryone && other.IsFree);
    }

    IEnumerator<Wait?> Chat(WalkingNpcController partner)
    {
        partner.ResumeWalking();
        (talkingToNpc, partner.talkingToNpc) = (partner, this);
        GoTo(partner.transform.position);
        partner.GoTo(transform.position);
        double deadline = GameTime.now + SecondsToMeet;
        while (DistanceTo(partner) > conversationDistance && GameTime.now < deadline)
            yield return null;

        if (DistanceTo(partner) <= conversationDistance)   // they may not reach each other, for example because of a wall
        {
            StopWalking();
            partner.StopWalking();
            double end = GameTime.now + conversationDuration;
            bool? wasPartyNear = null;
            while (GameTime.now < end)
            {
                bool isPartyNear = WorldTap.DistanceToParty(transform.position) < HearingDistance;
                if (isPartyNear != wasPartyNear)
                {
                    StartTalking(isPartyNear ? 0 : 1, partner);
                    partner.StartTalking(isPartyNear ? 0 : 2, this);
                }
                wasPartyNear = isPartyNear;
                yield return null;
            }
        }
        lastConversationTime = partner.lastConversationTime = GameTime.unscaledNow;
        partner.ResumeWalking();
        ResumeWalking();
    }

    float DistanceTo(WalkingNpcController other) => Vector3.Distance(transform.position, other.transform.position);

    /// <summary>Variant 1 talks, 2 answers, 0 looks at the party in silence.</summary>
    void StartTalking(int talkVariant, WalkingNpcController partner)
    {
        Animator.Set("isTalking", talkVariant == 1);
        Animator.Set("isAnswering", talkVariant == 2);
        transform.LookTowards(talkVariant == 0 ? Game.playerObject.transform.position : partner.transform.position, TurnSeconds);
    }

    void StopTalking()
    {
        Animator.Set("isTalking", false);
        Animator.Set("isAnswering", false);
    }

    // ---- Talking to the party ----

    /// <summary>A sitting character stays seated. A chat with another character ends.</summary>
    protected override void OnTalkStarted()
    {
        WalkingNpcController? partner = talkingToNpc;
        activity?.Stop();
        (activity, talkingToNpc, isTalkingToPlayer) = (null, null, true);
        partner?.ResumeWalking();
        StopTalking();
        StopWalking();
        if (!isSitting)
            Pose("isIdling");
    }

    public override void TalkPanelClosed()
    {
        base.TalkPanelClosed();
        isTalkingToPlayer = false;
        ResumeWalking();
    }
}
