namespace Pell2;

/// <summary>An object in a level on which items can be dropped. It shows its own message if it refuses an item.</summary>
public interface IItemTarget
{
    ItemTargetKind itemTargetKind { get; }

    /// <summary>False if no item fits, as for a door without a lock.</summary>
    bool takesItems => true;

    /// <summary>Returns true if the object accepts the item. The item is then used up, except for the shovel.</summary>
    bool UseItem(Item item);
}

/// <summary>In order of priority, for objects with several targets.</summary>
public enum ItemTargetKind { Door, Keyhole, Chest, DamagedWall, Decoration, PotionWell, Lever, GemLock, BookShelf, Trigger }

/// <summary>Handles items that the player drags out of the bag and drops in the level.</summary>
public static class WorldDragAndDrop
{
    /// <summary>Digging doesn't use it up.</summary>
    public const int Shovel = 20000;

    const float MaxDistance = 50;

    /// <summary>
    /// Uses the item on the nearest object under the pointer. Items that are not from the bag only work on targets of the kind Trigger.
    /// </summary>
    public static void At(Vector2 point, InventoryDragElement drag)
    {
        if (Camera.Main is not { } camera || SceneLoadManager.isLoading)
            return;   // the old level is already saved, and the loading screen hides the new one
        if (CombatManagerUi.IsInCombat())
        {
            FloatingTextManager.Say("UI/CANNOT_DO_THIS_IN_COMBAT");   // the level is not visible during a fight
            return;
        }
        if (drag.item!.id == ItemProjectileManager.Rock && drag.draggedFrom is InventoryDropzone
            && ItemProjectileManager.instance is { } projectileManager)
        {
            projectileManager.ThrowRock(drag.IsAutoTargeted(point) ? Screen.size / 2 : point);
            ConsumeItem(drag);
            return;
        }
        if (drag.IsAutoTargeted(point))
            point = FindTargetAhead(camera, point);
        if (ObjectAt(camera, point) is not { } levelObject)
            return;

        IItemTarget? target = TargetOf(levelObject);
        bool isFromBag = drag.draggedFrom is InventoryDropzone;
        if (target == null || !isFromBag && target.itemTargetKind != ItemTargetKind.Trigger)
            FloatingTextManager.Say("UI/Nothing happened.");
        else if (target.UseItem(drag.item!))
            ConsumeItem(drag);
        else if (target.itemTargetKind == ItemTargetKind.Trigger)
            FloatingTextManager.Say("UI/Nothing happened.");
    }

    /// <summary>
    /// A point on the target ahead that is nearest to the centre of the view. Targets that take no items come last, after one under the pointer.
    /// Without any, the centre itself.
    /// </summary>
    static Vector2 FindTargetAhead(Camera camera, Vector2 pointer) =>
        (from point in WorldTap.PointsAhead.Append(pointer)
         let target = TargetOf(ObjectAt(camera, point))
         where target is Component component && (point == pointer || WorldTap.IsAhead(component.gameObject))
         orderby target.takesItems descending
         select point).FirstOrDefault(Screen.size / 2);

    static GameObject? ObjectAt(Camera camera, Vector2 point)
    {
        var (from, direction) = camera.ScreenToRay(point);
        return Runtime.Current.Space.Raycast(from, direction, MaxDistance, out Hit hit, Layers.AllForPointer) ? hit.gameObject : null;
    }

    /// <summary>Also finds the target if a part of it was hit, such as the handle of a door.</summary>
    static IItemTarget? TargetOf(GameObject? levelObject)
    {
        for (; levelObject != null; levelObject = levelObject.parent)
            if (levelObject.Components.OfType<IItemTarget>().MinBy(target => target.itemTargetKind) is { } target)
                return target;
        return null;
    }

    static void ConsumeItem(InventoryDragElement drag)
    {
        if (drag.item!.id == Shovel)
            return;
        if (drag.draggedFrom is InventoryDropzone)
            Bag.RemoveItemAtSlot(drag.fromSlot, 1);
        else if (drag.draggedFrom is CharacterSheetDropzone characterSheet)
            characterSheet.Destroy(drag.fromSlot);
    }
}
