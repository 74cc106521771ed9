namespace Pell2;

/// <summary>A keyhole beside the door that it opens.</summary>
public class DoorKeyhole : Component, IItemTarget
{
    public Door door;
    [ItemId] public int requiredItemId;
    public bool showClickText = true;

    protected override void OnWorldTap()
    {
        if (showClickText && WorldTap.IsInRange(this))
            FloatingTextManager.Say("UI/Keyhole", 3);
    }

    public ItemTargetKind itemTargetKind => ItemTargetKind.Keyhole;

    public bool UseItem(Item item)
    {
        if (item.id != requiredItemId)
        {
            AudioManager2.PlayAt(door, door.lockedSound);
            FloatingTextManager.Say("UI/This key does not fit in the lock.");
            return false;
        }
        if (door.doorData.isOpened)
            return false;
        FloatingTextManager.SayText(Texts.Get("UI/x key used", item.GetColoredName()));
        door.Open();
        return true;
    }
}
