namespace Engine.Desktop;

/// <summary>Finds furniture that a party would walk through, as part of the content check.</summary>
public static class FurnitureCheck
{
    const float HalfWidth = 0.5f, Knee = 0.4f, Head = 2.9f;

    /// <summary>Looks at the level that is running.</summary>
    /// <param name="stays">Whether things with such a component stand as still as furniture.</param>
    public static IEnumerable<string> Mistakes(Func<Component, bool> stays)
    {
        if (World.FindFirst<LevelMap>() is not { } map || World.Find("LevelStartPoint") is not { } start)
            return [];
        HashSet<Cell> ways = new DungeonMap(map.rows).CellsWithin(Cell.At(start.transform.position), int.MaxValue);
        ways.ExceptWith(World.FindAllTags("notWalkableTile").Select(solid => Cell.At(solid.transform.position)));
        return from model in World.FindAll<Model>()
               where PlaceBuilder.IsFurniture(model, stays) && StandsIn(ways, model, Places.LookOf(map.look))
               select $"{model.gameObject.source}: whoever passes walks through '{model.name}'. Move it aside, or put it into a Solid.";
    }

    static bool StandsIn(HashSet<Cell> ways, Model model, DungeonLook look)
    {
        Matrix4x4 place = WorldView.ToDrawing(model.transform.World);
        return ModelShelf.Find(model, look) is { } built
            && built.Parts.Any(part => part.Mesh.Corners.Chunk(3).Any(corners => Points(corners.Select(corner => part.Mesh.Vertices[corner].Place).ToArray())
                .Any(point => IsInTheWay(Vector3.Transform(point, place), ways))));
    }

    /// <summary>The corners of a triangle; and what lies between them, since a table top has no others.</summary>
    static IEnumerable<Vector3> Points(Vector3[] corners)
    {
        int steps = (int)(Math.Max(Vector3.Distance(corners[0], corners[1]), Vector3.Distance(corners[0], corners[2])) / HalfWidth) + 1;
        for (int right = 0; right <= steps; right++)
            for (int up = 0; right + up <= steps; up++)
                yield return corners[0] + ((corners[1] - corners[0]) * right + (corners[2] - corners[0]) * up) / steps;
    }

    /// <summary>People walk from the middle of a cell to the middle of the next.</summary>
    static bool IsInTheWay(Vector3 point, HashSet<Cell> ways)
    {
        var cell = Cell.Under(point);
        if (point.Y is < Knee or > Head || !ways.Contains(cell))
            return false;
        Vector2 off = new(point.X - cell.Middle.X, point.Z - cell.Middle.Z);
        return Cell.Directions.Any(way => ways.Contains(cell + way) && new Vector2(way.column, way.row) is var ahead
            && Vector2.Distance(off, ahead * Math.Max(0, Vector2.Dot(off, ahead))) < HalfWidth);
    }
}
