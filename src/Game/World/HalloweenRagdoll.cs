namespace Pell2;

/// <summary>A scarecrow. The first tap makes it fall apart, and after that each part can be kicked.</summary>
public class HalloweenRagdoll : Component, ITapRange
{
    const float Kick = 5, FallSeconds = 0.5f;

    public float TapRange => 20;

    bool isOnRack = true;

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRange(this))
            return;
        AudioManager2.PlayAt(this, "world/jar breaks", isOnRack ? 0.8f : GameRandom.ForShow.Range(0.6f, 0.7f));   // lower pitch than for a jar
        if (!isOnRack)
        {
            if (Pointer.ObjectBelow?.GetInParents<RigidBody>() is { } kicked)
                Push(kicked, Kick, degrees: 180);
            return;
        }
        isOnRack = false;
        foreach (RigidBody piece in gameObject.GetAllBelow<RigidBody>())
            Push(piece, 0, degrees: 90);
    }

    static void Push(RigidBody piece, float upwards, float degrees)
    {
        piece.Push(new(GameRandom.Range(-1.2f, 1.2f), upwards, GameRandom.Range(-1.2f, 1.2f)));
        piece.transform.TurnBy(new(0, 0, degrees), FallSeconds);
    }
}
