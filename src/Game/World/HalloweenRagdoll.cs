namespace Pell2;

/// <summary>A scarecrow. The first tap makes it fall apart, and after that each part can be kicked.</summary>
public class HalloweenRagdoll : Component, ITapRange
{
    const float KickSpeed = 5, FallSeconds = 0.5f;

    public float TapRange => 20;

    bool isOnRack = true;

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRange(this))
            return;
        AudioManager2.PlayAt(this, "world/jar breaks", isOnRack ? 0.8f : GameRandom.Cosmetic.Range(0.6f, 0.7f));   // lower pitch than for a jar
        if (!isOnRack)
        {
            if (Pointer.ObjectBelow?.GetInParents<RigidBody>() is { } kickedPart)
                Push(kickedPart, KickSpeed, degrees: 180);
            return;
        }
        isOnRack = false;
        foreach (RigidBody part in gameObject.GetAllBelow<RigidBody>())
            Push(part, 0, degrees: 90);
    }

    static void Push(RigidBody part, float upwardSpeed, float degrees)
    {
        part.Push(new(GameRandom.Range(-1.2f, 1.2f), upwardSpeed, GameRandom.Range(-1.2f, 1.2f)));
        part.transform.TurnBy(new(0, 0, degrees), FallSeconds);
    }
}
