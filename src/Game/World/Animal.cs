namespace Pell2;

/// <summary>Walks around, eats, and runs away from the party. Makes a sound when tapped.</summary>
public class Animal : Component
{
    public enum AnimalType { Chicken, Cow, Goose, Dog }
    public enum State { Walking, Eating }

    const float ArrivalDistance = 0.05f;

    public AnimalType animalType;
    public bool isEating = true, stayNearOrigin = true;
    public float eatTime = 1, walkRadius = 3;

    /// <summary>Centre of its area. If null, its initial position.</summary>
    public GameObject? originTransform;

    /// <summary>Distance at which it runs away from the party, and how far it runs. 0 for animals that don't.</summary>
    public float fleeDistance;

    [NotSerialized] public State state = State.Eating;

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
        lasteEatStartTime = GameTime.now + GameRandom.Cosmetic.Range(0, eatTime);   // so that a group doesn't move in sync
        animator.Set("Eat", isEating);
    }

    /// <summary>Makes the current position its home, after it was placed in the house.</summary>
    public void SetHome()
    {
        home = transform.position;
        agent.ClearPath();
        Arrive();
    }

    protected override void OnFrame()
    {
        bool isHeld = PlayerHousingManager.instance is { isInEditorMode: true };   // otherwise it would be hard to pick up
        (agent.isStopped, animator.rate) = (isHeld, isHeld ? 0 : 1);
        if (isHeld)
            return;
        if (!isFleeing && WorldTap.DistanceToParty(transform.position) < fleeDistance)
            Flee();
        else if (state == State.Eating && isEating && GameTime.now >= lasteEatStartTime + eatTime)
            SetNewDestination();
        else if (state == State.Walking && agent.remainingDistance <= ArrivalDistance)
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
        PlayAnimation("Eat");
    }

    void Flee()
    {
        isFleeing = true;
        Vector3 fleeDirection = (transform.position - Game.playerObject.transform.position) with { Y = 0 };
        WalkTo(transform.position + Vector3.Normalize(fleeDirection + new Vector3(0.01f, 0, 0)) * fleeDistance, "Run", usualSpeed * 3);
    }

    /// <summary>Walks to a random point nearby.</summary>
    public void SetNewDestination() => WalkTo(GetNewDestination(), "Walk", usualSpeed);

    Vector3 GetNewDestination()
    {
        float angle = GameRandom.Cosmetic.Range(0, MathF.Tau);
        Vector3 offset = new Vector3(MathF.Sin(angle), 0, MathF.Cos(angle)) * walkRadius * GameRandom.Cosmetic.Range(0f, 1f);
        Runtime.Current.Space.Ground.TryNearest((stayNearOrigin ? home : transform.position) + offset, walkRadius, out Vector3 position);
        return position;
    }

    void WalkTo(Vector3 position, string animation, float speed)
    {
        state = State.Walking;
        agent.speed = speed;
        agent.SetDestination(position);
        PlayAnimation(animation);
    }

    void PlayAnimation(string animation)
    {
        foreach (string name in (string[])["Walk", "Run", "Eat"])
            animator.Set(name, name == animation);
    }

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRange(this))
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
