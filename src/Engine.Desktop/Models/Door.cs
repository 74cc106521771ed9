namespace Engine.Desktop;

static class Door
{
    public const float HalfWidth = 1.45f;
    const float SideHeight = 2.5f;
    const float ArchRise = 1.15f;
    const int StonesInArch = 13;

    /// <summary>The wooden leaf, without its frame, in the middle of its place.</summary>
    public static void BuildWoodenLeaf(ModelBuilder model) => model.Shuts()
        .Add(Surfaces.Wood, BuildLeaf, 0xFFFFFF, 0.25f, at: new(0, 0, -0.06f))
        .Add(Surfaces.Metal, BuildIronwork, 0x6A6660, 0.85f, at: new(0, 0, 0.02f))
        .Add(Surfaces.Wood, BuildLeaf, 0xFFFFFF, 0.25f, at: new(0, 0, 0.06f), yaw: PI)
        .Add(Surfaces.Metal, BuildIronwork, 0x6A6660, 0.85f, at: new(0, 0, -0.02f), yaw: PI);

    /// <summary>The arch of stones round a doorway, seen from both sides.</summary>
    public static void BuildDoorway(ModelBuilder model) => model
        .Add(model.Look.Trim, BuildFrame)
        .Add(model.Look.Trim, BuildFrame, yaw: PI);

    /// <summary>Of the opening, this far from its middle.</summary>
    public static float HeightAt(float x) => SideHeight + ArchRise * Sqrt(Math.Max(0, 1 - x * x / 2.1f));

    static void BuildLeaf(MeshBuilder mesh) => mesh.Sheet(8, 8, (u, v) =>
    {
        float x = (2 * u - 1) * HalfWidth;
        return new(x, v * HeightAt(x), 0.06f);
    }, (u, v) => new(u, 1 - v));

    static void BuildIronwork(MeshBuilder mesh)
    {
        foreach (float height in (float[])[0.55f, 1.55f, 2.5f])
        {
            mesh.Box(new(0, height, 0.01f), new(1.38f, 0.075f, 0.018f));
            for (int nail = -3; nail <= 3; nail++)
                mesh.Ball(new(nail * 0.42f, height, 0.035f), new(0.045f, 0.045f, 0.03f), 5);
        }

        Vector3 lockPlace = new(0.95f, 1.3f, 0.02f);
        mesh.Box(lockPlace, new(0.12f, 0.18f, 0.02f));
        mesh.Sheet(16, 6, (u, v) =>
        {
            float radius = 0.15f + 0.025f * Cos(v * Tau);
            return lockPlace + new Vector3(Sin(u * Tau) * radius, Cos(u * Tau) * radius - 0.12f, 0.06f + 0.025f * Sin(v * Tau));
        }, (u, v) => new(u, v), flipped: true);
    }

    public static void BuildFrame(MeshBuilder mesh)
    {
        for (int stone = 0; stone < StonesInArch; stone++)
        {
            mesh.Tint = StoneTint(stone, 3, 3);
            AddArchStone(mesh, stone);
        }
        for (int stone = 0; stone < 5; stone++)
            foreach (int side in (int[])[-1, 1])
            {
                mesh.Tint = StoneTint(stone, side, 5);
                mesh.Box(new(side * 1.66f, 0.25f + stone * 0.5f, 0.15f), new(0.21f, 0.245f, 0.19f + stone % 2 * 0.02f));
            }
    }

    static Vector3 StoneTint(int stone, int side, int seed) => new(0.72f + 0.25f * Noise.Hash(stone, side, seed));

    static void AddArchStone(MeshBuilder mesh, int stone)
    {
        const float Thickness = 0.42f, Joint = 0.003f;
        float from = stone / (float)StonesInArch + Joint, to = (stone + 1) / (float)StonesInArch - Joint;
        float front = 0.34f + stone % 2 * 0.03f, texture = stone * 0.2f;

        static Vector3 On(float share, float outwards, float z) => new(
            -(HalfWidth + outwards) * Cos(share * PI), SideHeight + (ArchRise + outwards) * Sin(share * PI), z);

        mesh.Quad(
            On(from, 0, front), On(to, 0, front), On(to, Thickness, front), On(from, Thickness, front),
            new(texture, 0.2f), new(texture + 0.15f, 0));
        mesh.Quad(
            On(from, 0, 0), On(to, 0, 0), On(to, 0, front), On(from, 0, front),
            new(texture, 0.1f), new(texture + 0.15f, 0));
        mesh.Quad(
            On(from, Thickness, front), On(to, Thickness, front), On(to, Thickness, 0), On(from, Thickness, 0),
            new(texture, 0.1f), new(texture + 0.15f, 0));
    }
}
