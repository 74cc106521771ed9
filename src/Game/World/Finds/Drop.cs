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
}

/// <summary>Lies where an enemy fell; the whole field is within reach.</summary>
public class CombatDrop : Drop
{
    public override float TapRange => float.PositiveInfinity;
}
