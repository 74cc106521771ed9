namespace Pell2;

/// <summary>A bundle that a fight or a hunt leaves behind. It goes with the level.</summary>
public class Drop : Component
{
    [FilledByCode] public List<LootItemWithAmount> itemsToAdd = [];

    protected virtual float TapRange => 10;

    protected override void OnWorldTap()
    {
        if (!WorldTap.Reaches(this, TapRange) || !Bag.AddItemsWithAmount(itemsToAdd))
            return;
        AudioManager2.UiItemPositionChange();
        gameObject.Remove();
    }
}

/// <summary>Lies where an enemy fell; the whole field is within reach.</summary>
public class CombatDrop : Drop
{
    protected override float TapRange => float.PositiveInfinity;
}
