namespace Pell2;

/// <summary>Items left behind by a fight or a caught rabbit. They are not saved with the level.</summary>
public class Drop : Component, ITapRange
{
    [NotSerialized] public List<LootItemWithAmount> itemsToAdd = [];

    public virtual float TapRange => 10;

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRange(this) || !Bag.AddItemsWithAmount(itemsToAdd))
            return;
        AudioManager2.UiItemPositionChange();
        gameObject.Remove();
    }

    /// <summary>A visible position in front of the party, or further left or right if a chest or dead enemy would hide it.</summary>
    public static Vector3 GetPositionInFrontOfParty()
    {
        const float ForwardDistance = 2.2f, SideDistance = 1.7f;
        Transform party = Game.playerObject.transform;
        Vector3 frontPosition = SnapToGround(party.position + party.forward * ForwardDistance);
        return new[] { frontPosition, SnapToGround(frontPosition + party.right * SideDistance), SnapToGround(frontPosition - party.right * SideDistance) }
            .Where(IsFree).DefaultIfEmpty(frontPosition).MaxBy(DistanceToDeadEnemy);

        static Vector3 SnapToGround(Vector3 point)
        {
            Runtime.Current.Space.GroundHeight(point, out float groundHeight);
            return point with { Y = groundHeight };
        }

        static bool IsFree(Vector3 point)
        {
            const float Height = 0.6f, Radius = 0.4f;
            return Runtime.Current.Space.OverlapSphere(point with { Y = point.Y + Height }, Radius).All(collider => collider.isTrigger);
        }

        static float DistanceToDeadEnemy(Vector3 point)
        {
            const float ClearDistance = 2.4f;   // visible at this distance from a dead enemy
            return World.FindAll<WalkingEnemy>().Where(enemy => enemy.isDead)
                .Select(enemy => Vector3.Distance(enemy.transform.position with { Y = point.Y }, point)).Append(ClearDistance).Min();
        }
    }
}

/// <summary>Items of a defeated enemy. They can be picked up from any distance.</summary>
public class CombatDrop : Drop
{
    public override float TapRange => float.PositiveInfinity;
}
