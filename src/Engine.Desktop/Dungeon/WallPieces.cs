using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>What a bare wall can be besides flat. Which one it is, its cell decides, so that a place always looks the same.</summary>
static class WallPieces
{
    const float Depth = 0.55f;

    /// <summary>An opening in a wall, seen from its middle: half its width, and from where to where it goes up.</summary>
    readonly record struct Opening(float HalfWidth, float Bottom, float Side, float ArchRise)
    {
        public float TopAt(float x) => Side + ArchRise * Sqrt(Math.Max(0, 1 - x * x / (HalfWidth * HalfWidth)));
    }

    /// <summary>False leaves the wall flat.</summary>
    public static bool TryAdd(MeshBuilder wall, MeshBuilder trim, DungeonLook look, Cell cell, Cell way, float along, Func<float, float> top, Detail detail)
    {
        float chance = Noise.Hash(cell.column * 5 + way.column, cell.row * 7 + way.row, 21);
        if (chance > look.NicheShare)
            return false;
        int kind = (int)(chance * 1000);
        if (look.HasGravesInWalls)
            AddRecesses(wall, trim, along, top, detail, [new(1.15f, 0.62f, 1.25f, 0), new(1.15f, 1.6f, 2.23f, 0)], opening => AddGrave(trim, opening, kind++));
        else
            AddRecesses(wall, trim, along, top, detail, [new(0.62f, 0.95f, 2.25f, 0.55f)], opening => AddFigure(trim, opening, kind));
        return true;
    }

    static void AddRecesses(MeshBuilder wall, MeshBuilder trim, float along, Func<float, float> top, Detail detail, Opening[] openings, Action<Opening> fill)
    {
        const float Half = Vault.HalfCell;
        float halfWidth = openings[0].HalfWidth;
        DungeonMason.AddWall(wall, along, -Half, -halfWidth, _ => 0, top, detail);
        DungeonMason.AddWall(wall, along, halfWidth, Half, _ => 0, top, detail);
        Func<float, float> below = _ => 0;
        foreach (Opening opening in openings)
        {
            DungeonMason.AddWall(wall, along, -halfWidth, halfWidth, below, _ => opening.Bottom, detail);
            below = opening.TopAt;
            DungeonMason.AddWall(wall, along, -halfWidth, halfWidth, _ => opening.Bottom, opening.TopAt, detail, -Half - Depth);
            AddInside(trim, opening);
            if (detail.HasMouldings)
                fill(opening);
        }
        DungeonMason.AddWall(wall, along, -halfWidth, halfWidth, below, top, detail);
    }

    /// <summary>Sill, sides and top of the recess.</summary>
    static void AddInside(MeshBuilder trim, Opening opening)
    {
        const float Front = -Vault.HalfCell, Back = Front - Depth;
        float side = opening.HalfWidth;
        trim.Quad(new(-side, opening.Bottom, Front), new(side, opening.Bottom, Front), new(side, opening.Bottom, Back), new(-side, opening.Bottom, Back), new(0, 0), new(0.6f, 0.2f), 3, 1);
        trim.Quad(new(-side, opening.Bottom, Front), new(-side, opening.Bottom, Back), new(-side, opening.Side, Back), new(-side, opening.Side, Front), new(0, 0.5f), new(0.2f, 0), 1, 3);
        trim.Quad(new(side, opening.Bottom, Back), new(side, opening.Bottom, Front), new(side, opening.Side, Front), new(side, opening.Side, Back), new(0, 0.5f), new(0.2f, 0), 1, 3);
        trim.Sheet(8, 1, (u, v) =>
        {
            float x = -side * Cos(u * PI);
            return new(x, opening.TopAt(x), float.Lerp(Back, Front, v));
        }, (u, v) => new(u * 0.6f, v * 0.2f));
    }

    /// <summary>A saint without a name, or what is left of somebody's uncle.</summary>
    static void AddFigure(MeshBuilder trim, Opening opening, int kind)
    {
        Matrix4x4 wall = trim.Transform;
        float size = kind % 3 == 0 ? 1 : 0.78f;
        trim.Transform = Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(0, opening.Bottom, -Vault.HalfCell - Depth / 2) * wall;
        if (kind % 3 == 0)
            Decor.BuildUrn(trim);
        else
            Decor.BuildStatue(trim);
        trim.Transform = wall;
    }

    /// <summary>Wrapped in linen, head to the left. Some places are still free.</summary>
    static void AddGrave(MeshBuilder trim, Opening opening, int kind)
    {
        if (kind % 4 == 0)
            return;
        Matrix4x4 wall = trim.Transform;
        trim.Transform = Matrix4x4.CreateRotationZ(-PI / 2) * Matrix4x4.CreateTranslation(-0.95f, opening.Bottom + 0.13f, -Vault.HalfCell - Depth * 0.55f) * wall;
        trim.Tint = new(1.0f, 0.96f, 0.86f);
        trim.Loft(10, 0.6f, Round(0, 0.02f), Round(0.05f, 0.11f), Round(0.22f, 0.12f), Round(0.30f, 0.08f), Oval(0.42f, 0.14f, 0.20f), Oval(0.95f, 0.13f, 0.17f), Oval(1.65f, 0.09f, 0.11f), Oval(1.80f, 0.12f, 0.08f), Round(1.84f, 0.01f));
        trim.Tint = Vector3.One;
        trim.Transform = wall;
    }
}
