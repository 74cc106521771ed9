namespace Engine.Desktop;

/// <summary>Part of the content check: finds furniture that the party would walk through, or that would be too close to the camera.</summary>
public static class FurnitureCheck
{
    const float HalfWidth = 0.5f, Knee = 0.4f, Head = 2.9f;

    /// <summary>Checks the running level.</summary>
    /// <param name="stays">Returns true for components whose objects never move, and so count as furniture.</param>
    public static IEnumerable<string> Mistakes(Func<Component, bool> stays)
    {
        if (World.FindFirst<LevelMap>() is not { } map || World.Find("LevelStartPoint") is not { } start)
            return [];
        HashSet<Cell> ways = new DungeonMap(map.rows).CellsWithin(Cell.At(start.transform.position), int.MaxValue);
        ways.ExceptWith(World.FindAllTags("notWalkableTile").Select(solid => Cell.At(solid.transform.position)));
        // The level changes before the party gets there.
        ways.ExceptWith(World.FindAllTags("changeLevel").Select(exit => Cell.At(exit.transform.position)));
        HashSet<Cell> views = [.. ways.Where(cell => !map.IsGate(cell))];   // in doorways, the camera is elsewhere
        views.ExceptWith(World.FindAll<Collider>().Where(collider => collider.gameObject.tag is "wall" or "spikeTrap")
            .Select(collider => Cell.At(collider.WorldCentre)));
        DungeonLook look = LevelLooks.LookOf(map.look);
        Transform eyes = World.FindFirst<Camera>()!.transform;
        return
        [
            .. from model in World.FindAll<Model>()
               where LevelBuilder.IsFurniture(model, stays) && Triangles(model, look).Any(corners => Points(corners).Any(point => IsInTheWay(point, ways)))
               select $"{SourceOf(model.gameObject)}: the party would walk through '{model.name}'. Move it aside, or put it into a Solid.",
            .. from model in World.FindAll<Model>()
               where Triangles(model, look).Any(corners => IsInTheFace(corners, views, eyes))
               select $"{SourceOf(model.gameObject)}: '{model.name}' is right in front of the camera when the party turns its back to it. Move it to the side.",
        ];
    }

    /// <summary>Source position in the level file, not in the template that it uses.</summary>
    static string SourceOf(GameObject thing) =>
        thing.source.StartsWith("content/templates") && thing.parent is { } whole ? SourceOf(whole) : thing.source;

    static IEnumerable<Vector3[]> Triangles(Model model, DungeonLook look)
    {
        Matrix4x4 transform = WorldView.ToDrawing(model.transform.World);
        return (ModelLibrary.Find(model, look)?.Parts ?? []).SelectMany(part => part.Mesh.Indices.Chunk(3)
            .Select(corners => corners.Select(corner => Vector3.Transform(part.Mesh.Vertices[corner].Position, transform)).ToArray()));
    }

    /// <summary>Sample points all over a triangle. The corners alone aren't enough for large ones, such as a table top.</summary>
    static IEnumerable<Vector3> Points(Vector3[] corners)
    {
        int steps = (int)(Math.Max(Vector3.Distance(corners[0], corners[1]), Vector3.Distance(corners[0], corners[2])) / HalfWidth) + 1;
        for (int right = 0; right <= steps; right++)
            for (int up = 0; right + up <= steps; up++)
                yield return corners[0] + ((corners[1] - corners[0]) * right + (corners[2] - corners[0]) * up) / steps;
    }

    /// <summary>True if the point is close to a straight line between the centres of two walkable cells.</summary>
    static bool IsInTheWay(Vector3 point, HashSet<Cell> ways)
    {
        var cell = Cell.Under(point);
        if (point.Y is < Knee or > Head || !ways.Contains(cell))
            return false;
        Vector2 off = new(point.X - cell.Centre.X, point.Z - cell.Centre.Z);
        return Cell.Directions.Any(direction => ways.Contains(cell + direction) && new Vector2(direction.column, direction.row) is var ahead
            && Vector2.Distance(off, ahead * Math.Max(0, Vector2.Dot(off, ahead))) < HalfWidth);
    }

    /// <summary>
    /// True if the triangle is close in front of the camera in any of the four directions. The camera is behind the centre of its cell. Back faces
    /// aren't drawn and don't count.
    /// </summary>
    static bool IsInTheFace(Vector3[] corners, HashSet<Cell> views, Transform eyes)
    {
        const float Near = 1.2f, Aside = 0.5f;
        if (corners.All(corner => corner.Y < eyes.position.Y - Near) || !views.Contains(Cell.Under(corners[0])))
            return false;
        Vector3 outwards = Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]);
        return Points(corners).Any(point => Cell.Directions.Any(direction =>
        {
            Vector3 ahead = new(direction.column, 0, direction.row);
            Vector3 off = point - Cell.Under(point).Centre - ahead * eyes.localPosition.Z - new Vector3(0, eyes.position.Y, 0);
            float distance = Vector3.Dot(off, ahead);
            return distance is > 0.05f and < Near && (off - ahead * distance).Length() < Aside * distance && Vector3.Dot(outwards, off) < 0;
        }));
    }
}
