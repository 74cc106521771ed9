namespace Engine.Desktop;

static class Door
{
    const float HalfWidth = 1.45f;

    /// <summary>Distance from the middle of the wall around the door to each of its faces.</summary>
    public const float WallFace = 0.36f;

    public static readonly Archway Doorway = new(HalfWidth, 0, 2.5f, 1.15f);

    /// <summary>Opening in the wall, with room for the stones of the frame.</summary>
    public static readonly Archway WallOpening = Doorway.Enlarged(0.3f);

    /// <summary>The wooden leaf without its frame, centred on its origin.</summary>
    public static void BuildWoodenLeaf(ModelBuilder model) => model.BlocksLight()
        .Add(Surfaces.Wood, BuildLeaf, 0xD0BCA2, gloss: 0.25f)
        .Add(Surfaces.Metal, BuildIronwork, 0x403D3A, gloss: 0.85f, position: new(0, 0, 0.02f))
        .Add(Surfaces.Wood, BuildLeaf, 0xD0BCA2, gloss: 0.25f, yaw: PI)
        .Add(Surfaces.Metal, BuildIronwork, 0x403D3A, gloss: 0.85f, position: new(0, 0, -0.02f), yaw: PI);

    /// <summary>Stone arch around a doorway, visible from both sides.</summary>
    public static void BuildDoorway(ModelBuilder model) => model
        .Add(model.Look.Trim, BuildFrame)
        .Add(model.Look.Trim, BuildFrame, yaw: PI);

    /// <summary>
    /// One side of the leaf. Slightly wider than the opening, and with more vertices where the arch is steep. Otherwise light would fall in beside it.
    /// </summary>
    static void BuildLeaf(MeshBuilder mesh)
    {
        const float HalfThickness = 0.025f;
        Archway leaf = Doorway.Enlarged(0.03f);
        mesh.Sheet(12, 8, (u, v) =>
        {
            float x = -Cos(u * PI) * leaf.HalfWidth;
            return new(x, v * leaf.TopAt(x), HalfThickness);
        }, (u, v) => new(0.5f - 0.5f * Cos(u * PI), 1 - v));
        mesh.Sheet(24, 1, (u, v) =>   // the edge: up, along the arch, and down
        {
            float x = -Cos(Math.Clamp(u * 2 - 0.5f, 0, 1) * PI) * leaf.HalfWidth, height = Math.Min(1, 4 * Math.Min(u, 1 - u));
            return new(x, height * leaf.TopAt(x), HalfThickness * (1 - v));
        }, (u, v) => new(0.1f + 0.02f * v, u * 4), textureDirection: -Vector3.UnitZ);
    }

    static void BuildIronwork(MeshBuilder mesh)
    {
        foreach (float height in (float[])[0.55f, 1.55f, 2.5f])
        {
            mesh.Box(new(0, height, 0.01f), new(1.38f, 0.075f, 0.018f));
            for (int nail = -3; nail <= 3; nail++)
                mesh.Ball(new(nail * 0.42f, height, 0.035f), new(0.045f, 0.045f, 0.03f), 5);
        }

        Vector3 lockPosition = new(0.95f, 1.3f, 0.02f);
        mesh.Box(lockPosition, new(0.12f, 0.18f, 0.02f));
        mesh.Sheet(16, 6, (u, v) =>
        {
            float radius = 0.15f + 0.025f * Cos(v * Tau);
            return lockPosition + new Vector3(Sin(u * Tau) * radius, Cos(u * Tau) * radius - 0.12f, 0.06f + 0.025f * Sin(v * Tau));
        }, (u, v) => new(u, v), flipped: true);
    }

    /// <summary>
    /// The inside is visible from the doorway, so the stones of both sides meet. The frame gets wider outwards, to leave room for the open leaf.
    /// </summary>
    static void BuildFrame(MeshBuilder mesh) =>
        Doorway.AddStones(mesh, inSide: 5, inArch: 13, [(0.46f, WallFace - 0.03f), (0.46f, 0.5f), (0.24f, 0.5f), (0.17f, 0.44f), (0, 0.1f), (0, 0)]);
}
