namespace Engine.Desktop;

/// <summary>Part of the content check: finds furniture that the party would walk through, or that would be too close to the camera.</summary>
public static class FurnitureCheck
{
    const float HalfWidth = 0.5f, Knee = 0.4f, Head = 2.9f;

    /// <summary>Checks the running level.</summary>
    /// <param name="isStatic">Returns true for components whose objects never move, and so count as furniture.</param>
    public static IEnumerable<string> Mistakes(Func<Component, bool> isStatic)
    {
        if (World.FindFirst<LevelMap>() is not { } map || World.Find("LevelStartPoint") is not { } start)
            return [];
        HashSet<Cell> walkableCells = new DungeonMap(map.rows).CellsWithin(Cell.At(start.transform.position), int.MaxValue);
        walkableCells.ExceptWith(World.FindAllTags("notWalkableTile").Select(solid => Cell.At(solid.transform.position)));
        // The level changes before the party gets there.
        walkableCells.ExceptWith(World.FindAllTags("changeLevel").Select(exit => Cell.At(exit.transform.position)));
        HashSet<Cell> cameraCells = [.. walkableCells.Where(cell => !map.IsGate(cell))];   // in doorways, the camera is elsewhere
        cameraCells.ExceptWith(World.FindAll<Collider>().Where(collider => collider.gameObject.tag is "wall" or "spikeTrap")
            .Select(collider => Cell.At(collider.WorldCentre)));
        DungeonLook look = LevelLooks.LookOf(map.look);
        Transform cameraTransform = World.FindFirst<Camera>()!.transform;
        return
        [
            .. from model in World.FindAll<Model>()
               where LevelBuilder.IsStatic(model, isStatic)
                   && Triangles(model, look).Any(corners => Points(corners).Any(point => IsInPath(point, walkableCells)))
               select $"{SourceOf(model.gameObject)}: the party would walk through '{model.name}'. Move it aside, or put it into a Solid.",
            .. from model in World.FindAll<Model>()
               where Triangles(model, look).Any(corners => IsCloseToCamera(corners, cameraCells, cameraTransform))
               select $"{SourceOf(model.gameObject)}: '{model.name}' is right in front of the camera when the party turns its back to it. Move it to the side.",
        ];
    }

    /// <summary>Source position in the level file, not in the template that it uses.</summary>
    static string SourceOf(GameObject gameObject) =>
        gameObject.source.StartsWith("content/templates") && gameObject.parent is { } parent ? SourceOf(parent) : gameObject.source;

    static IEnumerable<Vector3[]> Triangles(Model model, DungeonLook look)
    {
        Matrix4x4 transform = WorldView.ToDrawingSpace(model.transform.World);
        return (ModelLibrary.Find(model, look)?.Parts ?? []).SelectMany(part => part.Mesh.Indices.Chunk(3)
            .Select(corners => corners.Select(corner => Vector3.Transform(part.Mesh.Vertices[corner].Position, transform)).ToArray()));
    }

    /// <summary>Sample points all over a triangle. The corners alone aren't enough for large ones, such as a table top.</summary>
    static IEnumerable<Vector3> Points(Vector3[] corners)
    {
        int steps = (int)(Math.Max(Vector3.Distance(corners[0], corners[1]), Vector3.Distance(corners[0], corners[2])) / HalfWidth) + 1;
        for (int u = 0; u <= steps; u++)
            for (int v = 0; u + v <= steps; v++)
                yield return corners[0] + ((corners[1] - corners[0]) * u + (corners[2] - corners[0]) * v) / steps;
    }

    /// <summary>True if the point is close to a straight line between the centres of two walkable cells.</summary>
    static bool IsInPath(Vector3 point, HashSet<Cell> walkableCells)
    {
        var cell = Cell.AtDrawingPosition(point);
        if (point.Y is < Knee or > Head || !walkableCells.Contains(cell))
            return false;
        Vector2 offset = new(point.X - cell.DrawingCentre.X, point.Z - cell.DrawingCentre.Z);
        return Cell.Directions.Any(direction => walkableCells.Contains(cell + direction) && new Vector2(direction.column, direction.row) is var axis
            && Vector2.Distance(offset, axis * Math.Max(0, Vector2.Dot(offset, axis))) < HalfWidth);
    }

    /// <summary>
    /// True if the triangle is close in front of the camera in any of the four directions. The camera is behind the centre of its cell. Back faces
    /// aren't drawn and don't count.
    /// </summary>
    static bool IsCloseToCamera(Vector3[] corners, HashSet<Cell> cameraCells, Transform cameraTransform)
    {
        const float MaxDistance = 1.2f, MaxSlope = 0.5f;
        if (corners.All(corner => corner.Y < cameraTransform.position.Y - MaxDistance) || !cameraCells.Contains(Cell.AtDrawingPosition(corners[0])))
            return false;
        Vector3 outwards = Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]);
        return Points(corners).Any(point => Cell.Directions.Any(direction =>
        {
            Vector3 forward = new(direction.column, 0, direction.row);
            Vector3 offset = point - Cell.AtDrawingPosition(point).DrawingCentre - forward * cameraTransform.localPosition.Z
                - new Vector3(0, cameraTransform.position.Y, 0);
            float distance = Vector3.Dot(offset, forward);
            return distance is > 0.05f and < MaxDistance && (offset - forward * distance).Length() < MaxSlope * distance
                && Vector3.Dot(outwards, offset) < 0;
        }));
    }
}
