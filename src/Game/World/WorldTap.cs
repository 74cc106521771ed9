namespace Pell2;

/// <summary>Says for itself from how far a tap reaches it; everything else has to be in this cell.</summary>
public interface ITapRange
{
    float TapRange { get; }
}

/// <summary>Whether a tap on a thing in the world counts: nothing of the interface lies over it, and the party stands near enough.</summary>
public static class WorldTap
{
    /// <summary>How far a hand reaches: to all in this cell, or to the next one, too.</summary>
    public const float ThisCell = 5, NextCellToo = 8;

    public static float RangeOf(Component thing) => thing is ITapRange its ? its.TapRange : ThisCell;

    /// <summary>No page lies over the world, and no opening is shown.</summary>
    static bool IsWorldAtHand => !Pointer.IsOverInterface && !GameManager.IsLevelChanging;

    public static bool Reaches(Component thing) => IsWorldAtHand && DistanceToParty(thing.transform.position) <= RangeOf(thing);

    /// <summary>For what nobody has hidden: whoever taps it from afar is told to come closer.</summary>
    public static bool ReachesOrSaysSo(Component thing)
    {
        bool isNear = Reaches(thing);
        if (!isNear && IsWorldAtHand)
            FloatingTextManager.Say("UI/TOO_FAR_AWAY");
        return isNear;
    }

    /// <summary>
    /// For who plays by keys: taps what is nearest to the middle of the view. A picked mushroom waits until the ripe one beside it is picked, too,
    /// and what the party can't reach from here comes last.
    /// </summary>
    public static void TapAhead()
    {
        Vector2 before = Pointer.position;
        var points = from point in PointsAhead
                     where Runtime.Current.Interface.HitAt(point) == null
                     let thing = ThingAhead(point)
                     where thing != null
                     orderby IsWithinReach(thing) descending, thing.Get<CollectibleIngredient>() is { IsReady: false }
                     select point;
        foreach (Vector2 point in points.Take(1))
            foreach (InputEvent step in (InputEvent[])[InputEvent.Press(point), InputEvent.Release(point), InputEvent.Move(before)])
                Input.Send(step);
    }

    /// <summary>
    /// Secret walls keep to themselves. Their switches don't, as keys alone have to lead everywhere, and whoever looks straight at one has nearly
    /// found it.
    /// </summary>
    static GameObject? ThingAhead(Vector2 point)
    {
        GameObject? thing = Pointer.ThingAt(point);
        while (thing != null && !thing.Components.Any(part => part.reactsToPointer))
            thing = thing.parent;
        return thing != null && thing.Get<SecretDoor>() == null && IsAhead(thing) && (IsWithinReach(thing) || IsStraightAhead(thing)) ? thing : null;
    }

    /// <summary>Who looks at a shelf isn't told to come closer to somebody round the corner.</summary>
    static bool IsStraightAhead(GameObject thing) => GridMovement.instance is { } party
        && Math.Abs(Vector3.Dot(thing.transform.position - party.transform.position, Facings.Right(party.Facing))) <= Cell.Size / 2;

    static bool IsWithinReach(GameObject thing) =>
        thing.Components.Any(part => part.reactsToPointer && DistanceToParty(thing.transform.position) <= RangeOf(part));

    /// <summary>In this cell or in the next one. A door beside the party shows its frame in the corner of the eye, and isn't meant.</summary>
    public static bool IsAhead(GameObject thing)
    {
        const float FarWallOfNextCell = 9, Elbow = 2;
        if (GridMovement.instance is not { } party)
            return false;
        Vector3 way = thing.transform.position - party.transform.position;
        return way.Length() <= FarWallOfNextCell
            && Math.Abs(Vector3.Dot(way, Facings.Right(party.Facing))) <= Vector3.Dot(way, Facings.Forward(party.Facing)) + Elbow;
    }

    /// <summary>All over the view, from its middle outwards.</summary>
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
