using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Niches and graves in walls. The coordinates of a cell decide which walls get one, so a level always looks the same.</summary>
static class WallNiches
{
    const float Depth = 0.8f;

    /// <summary>Returns false if the wall stays flat.</summary>
    public static bool TryAdd(MeshBuilder wall, MeshBuilder trim, DungeonLook look,
        Cell cell, Cell direction, float wallPosition, Func<float, float> top, DetailLevel detailLevel)
    {
        float chance = Noise.Hash(cell.column * 5 + direction.column, cell.row * 7 + direction.row, 21);
        if (chance > look.NicheFraction)
            return false;
        int variant = (int)(chance * 1000);
        if (look.HasGravesInWalls)
            AddRecesses(wall, trim, wallPosition, top, detailLevel,
                [new(1.15f, 0.62f, 1.1f, 0.2f), new(1.15f, 1.72f, 2.2f, 0.2f)], opening => AddGrave(trim, opening, variant++));
        else
            AddRecesses(wall, trim, wallPosition, top, detailLevel, [new(0.62f, 0.95f, 2.25f, 0.55f)], opening => AddFigure(trim, opening, variant));
        return true;
    }

    static void AddRecesses(MeshBuilder wall, MeshBuilder trim, float wallPosition,
        Func<float, float> top, DetailLevel detailLevel, Archway[] openings, Action<Archway> fill)
    {
        const float Half = Vault.HalfCell;
        const float RimOverlap = 0.1f;   // the stones overlap the wall, whose edge is coarse
        float halfWidth = openings[0].HalfWidth + RimOverlap;
        foreach (var (from, to) in ((float, float)[])[(-Half, -halfWidth), (halfWidth, Half)])
        {
            // Divided at the same height as the wall below the recess: light is baked for each vertex, and would end in a line there.
            DungeonBuilder.AddWall(wall, wallPosition, from, to, _ => 0, _ => openings[0].Bottom, detailLevel);
            DungeonBuilder.AddWall(wall, wallPosition, from, to, _ => openings[0].Bottom, top, detailLevel);
        }
        Func<float, float> bottom = _ => 0;
        foreach (Archway opening in openings)
        {
            DungeonBuilder.AddWall(wall, wallPosition, -halfWidth, halfWidth, bottom, _ => opening.Bottom, detailLevel);
            bottom = opening.Enlarged(RimOverlap).TopAt;
            AddInside(trim, opening, detailLevel);
            if (detailLevel.HasMouldings)
                fill(opening);
        }
        DungeonBuilder.AddWall(wall, wallPosition, -halfWidth, halfWidth, bottom, top, detailLevel);
    }

    /// <summary>Stone rim, sill and dark back wall of a recess.</summary>
    static void AddInside(MeshBuilder trim, Archway opening, DetailLevel detailLevel)
    {
        Matrix4x4 wall = trim.Transform;
        trim.Transform = Matrix4x4.CreateTranslation(0, 0, -Vault.HalfCell) * wall;
        opening.AddStones(trim, inSide: 2, inArch: 7, detailLevel.HasMouldings
            ? [(0.17f, 0), (0.17f, 0.06f), (0.05f, 0.06f), (0, 0.02f), (0, -Depth)]
            : [(0.17f, 0.06f), (0, 0.06f), (0, -Depth)]);

        float side = opening.HalfWidth;
        trim.Box(new(0, opening.Bottom - 0.06f, 0.045f), new(side + 0.17f, 0.06f, 0.045f));
        trim.Sheet(4, 2, (u, v) => new((2 * u - 1) * side, opening.Bottom, -v * Depth), (u, v) => new(u * 0.6f, v * 0.2f),
            brightness: (_, v) => 1 - 0.6f * v);
        trim.Sheet(6, 2, (u, v) => new((2 * u - 1) * side, float.Lerp(opening.Bottom, opening.SideTop + opening.Rise, v), -Depth),
            (u, v) => new(u * 0.7f, -v * 0.25f),
            brightness: (_, _) => 0.3f);
        trim.Transform = wall;
    }

    /// <summary>An urn, or a small statue.</summary>
    static void AddFigure(MeshBuilder trim, Archway opening, int variant)
    {
        Matrix4x4 wall = trim.Transform;
        float size = variant % 3 == 0 ? 1 : 0.78f;
        trim.Transform = Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(0, opening.Bottom, -Vault.HalfCell - Depth / 2) * wall;
        if (variant % 3 == 0)
            Jars.BuildUrn(trim);
        else
            Statues.BuildHooded(trim);
        trim.Transform = wall;
    }

    /// <summary>A body wrapped in linen, with its head to the left. Some graves are empty.</summary>
    static void AddGrave(MeshBuilder trim, Archway opening, int variant)
    {
        if (variant % 4 == 0)
            return;
        Matrix4x4 wall = trim.Transform;
        trim.Transform = Matrix4x4.CreateRotationZ(-PI / 2)
            * Matrix4x4.CreateTranslation(-0.95f, opening.Bottom + 0.13f, -Vault.HalfCell - Depth * 0.55f) * wall;
        trim.Tint = new(1.0f, 0.96f, 0.86f);
        trim.Loft(10, 0.6f, Circle(0, 0.02f), Circle(0.05f, 0.11f), Circle(0.22f, 0.12f), Circle(0.30f, 0.08f), Oval(0.42f, 0.14f, 0.20f),
            Oval(0.95f, 0.13f, 0.17f), Oval(1.65f, 0.09f, 0.11f), Oval(1.80f, 0.12f, 0.08f), Circle(1.84f, 0.01f));
        trim.Tint = Vector3.One;
        trim.Transform = wall;
    }
}
