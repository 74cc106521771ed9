namespace Pell2;

/// <summary>A bundle that a fight or a hunt leaves behind. It goes with the level.</summary>
public class Drop : Component, ITapRange
{
    [FilledByCode] public List<LootItemWithAmount> itemsToAdd = [];

    public virtual float TapRange => 10;

    protected override void OnWorldTap()
    {
        if (!WorldTap.Reaches(this) || !Bag.AddItemsWithAmount(itemsToAdd))
            return;
        AudioManager2.UiItemPositionChange();
        gameObject.Remove();
    }

    /// <summary>Where it can be seen: before the party's feet, but beside a chest or a fallen enemy, who would hide it.</summary>
    public static Vector3 PlaceBeforeParty()
    {
        const float Ahead = 2.2f, Aside = 1.7f;
        Transform party = Game.playerObject.transform;
        Vector3 ahead = OnGround(party.position + party.forward * Ahead);
        return new[] { ahead, OnGround(ahead + party.right * Aside), OnGround(ahead - party.right * Aside) }
            .Where(IsFree).DefaultIfEmpty(ahead).MaxBy(ToTheFallen);

        static Vector3 OnGround(Vector3 point)
        {
            Runtime.Current.Space.GroundHeight(point, out float ground);
            return point with { Y = ground };
        }

        static bool IsFree(Vector3 point)
        {
            const float Height = 0.6f, Radius = 0.4f;
            return Runtime.Current.Space.Sphere(point with { Y = point.Y + Height }, Radius).All(volume => volume.isTrigger);
        }

        static float ToTheFallen(Vector3 point)
        {
            const float Enough = 2.4f;   // from his feet
            return World.FindAll<WalkingEnemy>().Where(enemy => enemy.isDead)
                .Select(enemy => Vector3.Distance(enemy.transform.position with { Y = point.Y }, point)).Append(Enough).Min();
        }
    }
}

/// <summary>Lies where an enemy fell; the whole field is within reach.</summary>
public class CombatDrop : Drop
{
    public override float TapRange => float.PositiveInfinity;
}
