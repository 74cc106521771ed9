namespace Engine.Desktop;

/// <summary>Finds furniture that a party would walk through, as part of the content check.</summary>
public static class FurnitureCheck
{
    const float HalfWidth = 0.5f, Knee = 0.4f, Head = 2.9f;

    /// <summary>Looks at the level that is running.</summary>
    public static IEnumerable<string> Mistakes()
    {
        if (World.FindFirst<LevelMap>() is not { } map || World.Find("LevelStartPoint") is not { } start)
            return [];
        HashSet<Cell> ways = new DungeonMap(map.rows).CellsWithin(Cell.At(start.transform.position), int.MaxValue);
        ways.ExceptWith(World.FindAllTags("notWalkableTile").Select(solid => Cell.At(solid.transform.position)));
        return from model in World.FindAll<Model>()
               where PlaceBuilder.IsFurniture(model) && StandsIn(ways, model, Places.LookOf(map.look))
               select $"{model.gameObject.source}: whoever passes walks through '{model.name}'. Move it aside, or put it into a Solid.";
    }

    static bool StandsIn(HashSet<Cell> ways, Model model, DungeonLook look)
    {
        Matrix4x4 place = WorldView.ToDrawing(model.transform.World);
        return ModelShelf.Find(model, look) is { } built
            && built.Parts.Any(part => part.Mesh.Vertices.Any(vertex => IsInTheWay(Vector3.Transform(vertex.Place, place), ways)));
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
