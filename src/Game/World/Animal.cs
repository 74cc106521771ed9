namespace Pell2;

/// <summary>Walks about, eats, walks about, and runs from whoever comes too near. It has an opinion on being tapped.</summary>
public class Animal : Component
{
    public enum AnimalType { Chicken, Cow, Goose, Dog }
    public enum State { Walking, Eating }

    const float Arrived = 0.05f;

    public AnimalType animalType;
    public bool isEating = true, stayNearOrigin = true;
    public float eatTime = 1, walkRadius = 3;

    /// <summary>Where it lives; without one, where it stands at first.</summary>
    public GameObject? originTransform;

    /// <summary>It runs from the party at this distance, and as far as this. Cows don't.</summary>
    public float shyness;

    [FilledByCode] public State state = State.Eating;

    double lasteEatStartTime;
    bool isFleeing;
    float usualSpeed;
    Vector3 home;
    Agent agent;
    Animator animator;

    protected override void OnCreated()
    {
        (agent, animator) = (Get<Agent>()!, Get<Animator>()!);
        agent.stoppingDistance = 0.04f;
        (home, usualSpeed) = (originTransform?.transform.position ?? transform.position, agent.speed);
        lasteEatStartTime = GameTime.now + GameRandom.ForShow.Range(0, eatTime);   // a flock doesn't eat in step
        animator.Set("Eat", isEating);
    }

    /// <summary>Somebody has put it down here.</summary>
    public void LiveHere()
    {
        home = transform.position;
        agent.ClearPath();
        Arrive();
    }

    protected override void OnFrame()
    {
        bool isHeld = PlayerHousingManager.instance is { isInEditorMode: true };   // nobody catches a hen that runs
        (agent.isStopped, animator.rate) = (isHeld, isHeld ? 0 : 1);
        if (isHeld)
            return;
        if (!isFleeing && WorldTap.DistanceToParty(transform.position) < shyness)
            Flee();
        else if (state == State.Eating && isEating && GameTime.now >= lasteEatStartTime + eatTime)
            SetNewDestination();
        else if (state == State.Walking && agent.remainingDistance <= Arrived)
            Arrive();
    }

    void Arrive()
    {
        isFleeing = false;
        if (!isEating)
        {
            SetNewDestination();
            return;
        }
        (state, lasteEatStartTime) = (State.Eating, GameTime.now);
        Move("Eat");
    }

    void Flee()
    {
        isFleeing = true;
        Vector3 away = (transform.position - Game.playerObject.transform.position) with { Y = 0 };
        WalkTo(transform.position + Vector3.Normalize(away + new Vector3(0.01f, 0, 0)) * shyness, "Run", usualSpeed * 3);
    }

    /// <summary>Somewhere near its home.</summary>
    public void SetNewDestination() => WalkTo(GetNewDestination(), "Walk", usualSpeed);

    Vector3 GetNewDestination()
    {
        float way = GameRandom.ForShow.Range(0, MathF.Tau);
        Vector3 aside = new Vector3(MathF.Sin(way), 0, MathF.Cos(way)) * walkRadius * GameRandom.ForShow.Range(0f, 1f);
        Runtime.Current.Space.Ground.TryNearest((stayNearOrigin ? home : transform.position) + aside, walkRadius, out Vector3 place);
        return place;
    }

    void WalkTo(Vector3 place, string gait, float speed)
    {
        state = State.Walking;
        agent.speed = speed;
        agent.SetDestination(place);
        Move(gait);
    }

    void Move(string gait)
    {
        foreach (string one in (string[])["Walk", "Run", "Eat"])
            animator.Set(one, one == gait);
    }

    protected override void OnWorldTap()
    {
        if (!WorldTap.Reaches(this))
            return;
        if (animalType == AnimalType.Cow)
            AudioManager2.PlayAnimalCow();
        else if (animalType == AnimalType.Chicken)
            AudioManager2.PlayAnimalChicken();
        else if (animalType == AnimalType.Dog)
            AudioManager2.PlayAnimalDog();
        else
            AudioManager2.PlayAnimalGoose();
    }
}
