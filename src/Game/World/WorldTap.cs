namespace Pell2;

/// <summary>Defines the maximum distance for a tap. Without it, the object has to be in the party's cell.</summary>
public interface ITapRange
{
    float TapRange { get; }
}

/// <summary>Checks taps on objects in a level: nothing of the interface covers the object, and the party is close enough.</summary>
public static class WorldTap
{
    /// <summary>Maximum distances in units, for objects in the party's cell or in the next one.</summary>
    public const float SameCellRange = 5, NextCellRange = 8;

    public static float RangeOf(Component component) => component is ITapRange target ? target.TapRange : SameCellRange;

    /// <summary>
    /// True if no part of the interface is under the pointer and the level isn't changing. In fights, only for what enemies have dropped: the level
    /// is still visible in the first second. A dropped item can be used on what is ahead, even if the pointer is over the interface.
    /// </summary>
    static bool CanTap(Component component) => (!Pointer.IsOverInterface || InventoryDragElement.instance is { item: not null })
        && !GameManager.IsLevelChanging && (!CombatManagerUi.IsInCombat() || component is CombatDrop);

    public static bool IsInRange(Component component) => CanTap(component) && DistanceToParty(component.transform.position) <= RangeOf(component);

    /// <summary>Also tells the player to come closer. Not for hidden objects, which the message would reveal.</summary>
    public static bool IsInRangeOrNotify(Component component)
    {
        bool isInRange = IsInRange(component);
        if (!isInRange && CanTap(component))
            FloatingTextManager.Say("UI/TOO_FAR_AWAY");
        return isInRange;
    }

    /// <summary>
    /// For the keyboard: taps the object nearest to the centre of the view; those that have nothing new come last. If all are out of reach, takes an item
    /// at the party's feet first.
    /// </summary>
    public static void TapAhead()
    {
        if (CombatManagerUi.IsInCombat() || Pointer.isPressed)
            return;   // while the mouse button is held, its release would get lost: a movement button or a dragged item would get stuck
        Vector2 previousPosition = Pointer.position;
        var targets = from point in PointsAhead
                      where Runtime.Current.Interface.HitAt(point) == null
                      let levelObject = FindTapTarget(point)
                      where levelObject != null
                      let isWithinReach = IsWithinReach(levelObject)
                      orderby isWithinReach descending, HasNothingNew(levelObject)
                      select (point, isWithinReach);
        var (target, canReach) = targets.FirstOrDefault();
        if (!canReach && FindItemAtFeet() is { } item)
            item.Take();
        else if (target != Vector2.Zero)
            foreach (InputEvent inputEvent in (InputEvent[])[InputEvent.Press(target), InputEvent.Release(target), InputEvent.Move(previousPosition)])
                Input.Send(inputEvent);
    }

    /// <summary>True for plants without fruit, cold fire mouths, used switches, and texts that were read from here.</summary>
    static bool HasNothingNew(GameObject levelObject) =>
        levelObject.Get<CollectibleIngredient>() is { IsReady: false }
        || levelObject.Get<LavaElementalStatue>() is { activeGo.activeSelf: false }
        || levelObject.Get<SecretDoorSwitch>() is { secretDoor.secretDoorData.isOpened: true }
        || levelObject.Get<DecorationClick>() is { readFrom: { } position } && position == GridMovement.instance?.transform.position
            && levelObject.Components.Count(component => component.reactsToPointer) == 1;   // not the books of a puzzle, which also have a text

    /// <summary>It isn't visible while the party looks ahead.</summary>
    static ItemOnFloor? FindItemAtFeet() => GridMovement.instance is not { } party ? null
        : World.FindAll<ItemOnFloor>().Find(item => !item.isPickedUp && !item.needShovel && IsWithinReach(item.gameObject)
            && Cell.At(item.transform.position) == Cell.At(party.transform.position));

    /// <summary>Ignores secret doors, but not their switches, as the game must be playable with the keyboard alone.</summary>
    static GameObject? FindTapTarget(Vector2 point)
    {
        GameObject? levelObject = Pointer.ObjectAt(point);
        while (levelObject != null && !levelObject.Components.Any(component => component.reactsToPointer))
            levelObject = levelObject.parent;
        return levelObject != null && levelObject.Get<SecretDoor>() == null && IsAhead(levelObject)
            && (IsWithinReach(levelObject) || IsStraightAhead(levelObject)) ? levelObject : null;
    }

    /// <summary>Used to ignore objects out of reach beside the line of view: no message tells the player to come closer to them.</summary>
    static bool IsStraightAhead(GameObject levelObject) => GridMovement.instance is { } party
        && Math.Abs(Vector3.Dot(levelObject.transform.position - party.transform.position, Facings.Right(party.Facing))) <= Cell.Size / 2;

    static bool IsWithinReach(GameObject levelObject) =>
        levelObject.Components.Any(component => component.reactsToPointer && DistanceToParty(levelObject.transform.position) <= RangeOf(component));

    /// <summary>True for objects in the party's cell or the next one, but not for a door beside the party whose frame is visible.</summary>
    public static bool IsAhead(GameObject levelObject)
    {
        const float FarWallOfNextCell = 9, SideTolerance = 2;
        if (GridMovement.instance is not { } party)
            return false;
        Vector3 direction = levelObject.transform.position - party.transform.position;
        return direction.Length() <= FarWallOfNextCell
            && Math.Abs(Vector3.Dot(direction, Facings.Right(party.Facing))) <= Vector3.Dot(direction, Facings.Forward(party.Facing)) + SideTolerance;
    }

    /// <summary>Points all over the screen, starting at the centre.</summary>
    public static IEnumerable<Vector2> PointsAhead
    {
        get
        {
            const int Columns = 24, Rows = 14;
            return from column in Enumerable.Range(1, Columns - 1)
                   from row in Enumerable.Range(1, Rows - 1)
                   let point = Screen.size * new Vector2(column / (float)Columns, row / (float)Rows)
                   orderby Vector2.DistanceSquared(point, Screen.size / 2)
                   select point;
        }
    }

    public static float DistanceToParty(Vector3 point) =>
        GridMovement.instance is { } party ? Vector3.Distance(party.transform.position, point) : float.PositiveInfinity;
}
