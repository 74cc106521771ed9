namespace Pell2;

/// <summary>Something in the world on which an item can be dropped. It shows its own refusals.</summary>
public interface IItemTarget
{
    ItemTargetKind itemTargetKind { get; }

    /// <summary>True uses the item up.</summary>
    bool UseItem(Item dropped);
}

/// <summary>Who is asked first, where one thing is several of these.</summary>
public enum ItemTargetKind { Door, Keyhole, DamagedWall, Decoration, PotionWell, Lever, GemLock, BookShelf, Trigger }

/// <summary>The end of a drag out of the bag into the world.</summary>
public static class WorldDrop
{
    /// <summary>It isn't used up by digging.</summary>
    public const int Shovel = 20000;

    const float Reach = 50;

    /// <summary>The nearest thing under the finger answers, and only what came from the bag is used up.</summary>
    public static void At(Vector2 point, InventoryDragElement drag)
    {
        if (Camera.Main is not { } camera)
            return;
        if (CombatManagerUi.IsInCombat())
        {
            FloatingTextManager.Say("UI/CANNOT_DO_THIS_IN_COMBAT");   // what is dropped now would lie behind the stage
            return;
        }
        if (drag.item!.id == ItemProjectileManager.Rock && drag.draggedFrom is InventoryDropzone && ItemProjectileManager.instance is { } hand)
        {
            hand.ThrowRock(drag.IsLeftToTheHand(point) ? Screen.size / 2 : point);
            UseUp(drag);
            return;
        }
        if (drag.IsLeftToTheHand(point))
            point = WorldTap.PointsAhead.FirstOrDefault(ahead => TargetOf(ThingAt(camera, ahead)) is Component target
                && WorldTap.IsAhead(target.gameObject), Screen.size / 2);
        if (ThingAt(camera, point) is not { } thing)
            return;

        IItemTarget? target = TargetOf(thing);
        bool isFromBag = drag.draggedFrom is InventoryDropzone;
        if (target == null || !isFromBag && target.itemTargetKind != ItemTargetKind.Trigger)
            FloatingTextManager.Say("UI/Nothing happened.");
        else if (target.UseItem(drag.item!))
            UseUp(drag);
        else if (target.itemTargetKind == ItemTargetKind.Trigger)
            FloatingTextManager.Say("UI/Nothing happened.");
    }

    static GameObject? ThingAt(Camera camera, Vector2 point)
    {
        var (from, direction) = camera.ScreenToRay(point);
        return Runtime.Current.Space.Ray(from, direction, Reach, out Hit hit, Layers.AllForPointer) ? hit.gameObject : null;
    }

    /// <summary>A door's handle counts as the door.</summary>
    static IItemTarget? TargetOf(GameObject? thing)
    {
        for (; thing != null; thing = thing.parent)
            if (thing.Components.OfType<IItemTarget>().MinBy(target => target.itemTargetKind) is { } target)
                return target;
        return null;
    }

    static void UseUp(InventoryDragElement drag)
    {
        if (drag.item!.id == Shovel)
            return;
        if (drag.draggedFrom is InventoryDropzone)
            Bag.RemoveItemAtSlot(drag.fromNumber, 1);
        else if (drag.draggedFrom is CharacterSheetDropzone worn)
            worn.Destroy(drag.fromNumber);
    }
}
