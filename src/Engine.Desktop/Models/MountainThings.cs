using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Models for the Stoneheart road, which was built for giants.</summary>
static class MountainThings
{
    static readonly Vector3 LampLight = Colours.Linear(0xFFD08A);
    const int Stone = 0xC8C0B4, Bronze = 0xA07C48;

    // ---- Blocks ----

    /// <summary>Six metres of wall, made of blocks that are three metres long.</summary>
    public static void GiantWall(ModelBuilder model) => AddBlocks(model, courses: 3, high: 1.5f);

    /// <summary>As high as a table, on the open side of the road.</summary>
    public static void GiantKerb(ModelBuilder model) => AddBlocks(model, courses: 1, high: 0.85f);

    static void AddBlocks(ModelBuilder model, int courses, float high)
    {
        model.Add(Surfaces.Rock, mesh =>
            {
                for (int course = 0; course < courses; course++)
                    for (int block = 0; block < 3; block++)
                    {
                        float from = Math.Max(-3, (block - 1 - course % 2 * 0.5f) * 3), to = Math.Min(3, from + (course % 2 == 1 && block == 0 ? 1.5f : 3));
                        if (to - from < 0.1f)
                            continue;
                        mesh.Tint = new Vector3(0.60f, 0.57f, 0.53f) * (0.82f + 0.3f * model.Chance(course * 3 + block));
                        mesh.Box(new((from + to) / 2, (course + 0.5f) * high, ModelBuilder.Wall + 0.1f - 0.12f * course + 0.14f * model.Chance(block, course)),
                            new((to - from) / 2 - 0.03f, high / 2 - 0.02f, 0.6f), 0.3f, 0.985f);
                    }
            }, gloss: 0.2f)
            .Add(Surfaces.Plain, mesh =>
            {
                for (int spot = 0; spot < 7 * courses; spot++)
                    mesh.Ball(new((model.Chance(spot, 5) - 0.5f) * 5.6f, model.Chance(spot, 6) * high * courses, ModelBuilder.Wall + 0.72f - 0.1f * courses * model.Chance(spot, 6)),
                        new Vector3(0.16f, 0.11f, 0.02f) * (0.4f + model.Chance(spot, 7)), 7);
            }, 0x75704A, 0.1f)
            .Add(Surfaces.Metal, mesh =>
            {
                for (int clamp = 0; clamp < courses; clamp++)
                    mesh.Box(new(clamp % 2 * 1.5f, high * (clamp + 0.7f), ModelBuilder.Wall + 0.76f - 0.1f * clamp), new(0.3f, 0.045f, 0.03f));
            }, 0x5A4A40, 0.5f);
    }

    /// <summary>Two pillars and a slab. The space between them is walled up, except for a doorway of normal size.</summary>
    public static void GiantGate(ModelBuilder model)
    {
        const float PillarHigh = 4.5f;
        void BuildFilling(MeshBuilder mesh)
        {
            DungeonMason.AddWall(mesh, 0, -Cell.Size / 2, -Door.Hole.HalfWidth, _ => 0, _ => PillarHigh, Detail.Coarse, z: Door.WallFace);
            DungeonMason.AddWall(mesh, 0, -Door.Hole.HalfWidth, Door.Hole.HalfWidth, Door.Hole.TopAt, _ => PillarHigh, Detail.Coarse, z: Door.WallFace);
            DungeonMason.AddWall(mesh, 0, Door.Hole.HalfWidth, Cell.Size / 2, _ => 0, _ => PillarHigh, Detail.Coarse, z: Door.WallFace);
        }
        model.Add(Surfaces.FieldStone, BuildFilling, Stone, 0.2f)
            .Add(Surfaces.FieldStone, BuildFilling, Stone, 0.2f, yaw: PI)
            .Add(Surfaces.Rock, mesh =>
            {
                foreach (int side in BothSides)
                    for (int block = 0; block < 3; block++)
                        mesh.Box(new(side * (2.75f + 0.12f * model.Chance(side, block)), (block + 0.5f) * PillarHigh / 3, 0), new(0.62f, PillarHigh / 6 - 0.02f, 0.85f), 0.3f, 0.985f);
                mesh.Box(new(0.1f, PillarHigh + 0.6f, 0), new(3.7f, 0.6f, 0.95f), 0.3f, 0.97f);
            }, 0xA8A096, 0.2f);
        Door.BuildDoorway(model);
    }

    /// <summary>A milestone of four metres.</summary>
    public static void GiantMilestone(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh => mesh.Loft(18, 0.5f, Oval(-0.2f, 0.95f, 0.4f), Oval(1.8f, 0.88f, 0.36f), Oval(3.2f, 0.8f, 0.32f), Oval(3.8f, 0.5f, 0.24f), Oval(4, 0.02f, 0.02f)), Stone, 0.2f)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int line = 0; line < 3; line++)
                for (int letter = 0; letter < 7 - line; letter++)
                {
                    float x = (letter - (6 - line) / 2f) * 0.17f, round = 0.31f * MathF.Sqrt(1 - x * x / 0.72f);   // follows the oval surface of the stone
                    mesh.Box(new(x, 2.5f - line * 0.3f, round), new(0.035f + 0.03f * model.Chance(letter, line), 0.07f, 0.025f));
                }
        }, 0x3A342E, 0.1f)
        .Shadow(1.2f);

    // ---- Bells ----

    /// <summary>The variant is its size, from 0 to 2. <see cref="BellPost"/> has the matching post.</summary>
    public static void GoatBell(ModelBuilder model)
    {
        float size = model.Variant switch { 0 => 0.2f, 1 => 0.36f, _ => 0.6f };
        model.Add(Surfaces.Metal, mesh => mesh.Loft(16, 1, Round(-size, size * 0.78f), Round(-size * 0.86f, size * 0.74f), Round(0, size * 0.55f),
            Round(size * 0.55f, size * 0.4f), Round(size * 0.75f, 0.02f)), Bronze, 0.85f)
            .Add(Surfaces.Metal, mesh => mesh.Ball(new(0, -size * 1.05f, 0), new(size * 0.16f), 8), 0x4A4440, 0.7f)
            .Add(Surfaces.Leather, mesh =>
            {
                mesh.Box(new(0, size * 1.2f, 0), new(size * 0.5f, size * 0.1f, 0.03f));
                foreach (int side in BothSides)
                    mesh.Beam(new(side * size * 0.45f, size * 1.15f, 0), new(side * size * 0.2f, size * 0.6f, 0), 0.02f, 0.035f);
            }, 0x7A4A2C, 0.3f);
    }

    /// <summary>Holds the bell with the same variant: 0 a post, 1 a stronger post, 2 a dead pine.</summary>
    public static void BellPost(ModelBuilder model)
    {
        float size = model.Variant switch { 0 => 0.2f, 1 => 0.36f, _ => 0.6f };
        model.Add(Surfaces.Bark, mesh =>
        {
            if (model.Variant == 2)
            {
                mesh.Loft(10, 0.6f, Round(-0.2f, 0.3f, -0.75f), Round(2.2f, 0.2f, -0.7f), Round(5.6f, 0.05f, -0.8f));
                for (int branch = 0; branch < 7; branch++)
                    mesh.Beam(new(0, 1.9f + branch * 0.5f, -0.7f), new(Sin(branch * 2.4f) * (1.3f - branch * 0.13f), 2.3f + branch * 0.52f, -0.7f + Cos(branch * 2.4f) * 0.5f), 0.04f, 0.04f);
            }
            else
                mesh.Beam(new(0, -0.2f, -0.45f), new(0.03f, 2.5f, -0.45f), 0.08f + size * 0.1f, 0.08f + size * 0.1f);
            mesh.Beam(new(0, 1.7f + size * 1.4f, -0.75f), new(0, 1.72f + size * 1.4f, 0.12f), 0.05f, 0.06f);
        }, 0xB0A498, 0.15f).Shadow(0.5f);
    }

    // ---- The last gate ----

    /// <summary>Two plain towers and a door of black iron without handles.</summary>
    public static void LastGate(ModelBuilder model)
    {
        const float Apart = 6.6f, TowerHigh = 26, DoorHigh = 14, DoorHalf = 3.2f;
        model.Add(Surfaces.FieldStone, mesh =>
            {
                foreach (int side in BothSides)
                {
                    mesh.Box(new(side * Apart, TowerHigh / 2, -2), new(3.1f, TowerHigh / 2, 3.1f), 0.14f, 0.93f);
                    mesh.Box(new(side * Apart, TowerHigh + 0.5f, -2), new(3.3f, 0.6f, 3.3f), 0.14f);
                    for (int tooth = -1; tooth <= 1; tooth++)
                        mesh.Box(new(side * Apart + tooth * 2.1f, TowerHigh + 1.6f, 0.8f), new(0.6f, 0.6f, 0.5f), 0.14f);
                }
                mesh.Box(new(0, DoorHigh + 2, -2.2f), new(4.2f, 2.2f, 1.6f), 0.14f);
            }, 0xD8D4D0, 0.2f)
            .Add(Surfaces.Metal, mesh =>
            {
                foreach (int leaf in BothSides)
                    mesh.Box(new(leaf * DoorHalf / 2, DoorHigh / 2, -1.6f), new(DoorHalf / 2 - 0.02f, DoorHigh / 2, 0.16f), 0.3f);
            }, 0x1C1A1A, 0.5f)
            .Add(Surfaces.Metal, mesh =>
            {
                foreach (int leaf in BothSides)
                {
                    foreach (float post in (float[])[0.26f, 1.6f, 2.94f])
                        mesh.Box(new(leaf * post, DoorHigh / 2, -1.4f), new(0.2f, DoorHigh / 2, 0.06f), 0.3f, against: new(0, 0, -1));
                    for (int band = 0; band < 7; band++)
                        mesh.Box(new(leaf * DoorHalf / 2, 1 + band * 2, -1.36f), new(DoorHalf / 2 - 0.05f, 0.2f, 0.08f), 0.3f, against: new(0, 0, -1));
                    for (int bolt = 0; bolt < 21; bolt++)
                        mesh.Ball(new(leaf * (0.26f + bolt % 3 * 1.34f), 1 + bolt / 3 * 2, -1.28f), new(0.12f, 0.12f, 0.09f), 6);
                }
            }, 0x38302C, 0.7f)
            .Add(Surfaces.Rock, mesh =>
            {
                for (int step = 0; step < 4; step++)
                {
                    float front = 1.3f - step * 0.65f;
                    mesh.Box(new(0, 0.065f + step * 0.13f, front / 2 - 0.85f), new(DoorHalf + 0.24f, 0.065f, front / 2 + 0.85f), 0.3f, 0.99f);
                }
            }, 0xA49C90, 0.2f)
            // Light between the two leaves of the door.
            .Add(Surfaces.Plain, mesh => mesh.Box(new(0, DoorHigh / 2, -1.45f), new(0.02f, DoorHigh / 2, 0.12f)), 0xFFA850, glow: 0.9f)
            .Light(new(0, 1.1f, 0.7f), LampLight * 5, 7);
        AddLamp(model, new(0, DoorHigh + 4.9f, -1.2f), 0.55f);
        foreach (int side in BothSides)
            AddLamp(model, new(side * 3.5f, 3.5f, 1.5f), 0.26f);
    }

    static void AddLamp(ModelBuilder model, Vector3 at, float size) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, size * 1.5f, 0), new(size * 1.1f, size * 0.15f, size * 1.1f), 1, 0.4f);
            mesh.Box(new(0, -size * 1.2f, 0), new(size, size * 0.12f, size));
            foreach (int x in BothSides)
                foreach (int z in BothSides)
                    mesh.Box(new(x * size * 0.85f, 0, z * size * 0.85f), new(size * 0.08f, size * 1.3f, size * 0.08f));
        }, 0x3A3632, 0.7f, at: at)
        .Add(Surfaces.Plain, mesh => VillageThings.BuildPanes(mesh, size * 0.8f, size * 1.15f, 0), 0xFFC060, 0.1f, glow: 4, at: at)
        .Emit(ParticleRecipes.LampGlow, at).Emit(ParticleRecipes.LampGlow, at + new Vector3(0, size, 0))
        .Light(at + new Vector3(0, 0, 2), LampLight * (30 * size * size), 33 * size);

    // ---- The fallen giant ----

    /// <summary>Remains of a stone giant.</summary>
    public static void FallenGiant(ModelBuilder model) => model.Add(Surfaces.Rock, mesh =>
    {
        mesh.Rock(new(0, 0.3f, 0), new(0.9f, 0.45f, 0.7f), 3, 12);
        for (int piece = 0; piece < 9; piece++)
            mesh.Rock(new(Sin(piece * 2.4f) * 0.9f, 0.22f, Cos(piece * 2.4f) * 0.6f), new Vector3(0.3f, 0.24f, 0.28f) * (0.7f + 0.7f * model.Chance(piece)), piece + 4, 9);
        mesh.Rock(new(0.5f, 0.42f, 0.6f), new(0.34f, 0.4f, 0.34f), 12, 12);
    }, 0xBCB4AA, 0.2f).Shadow(1.3f);

    // ---- Small things ----

    /// <summary>The roofs of a town, seen from a long way up.</summary>
    public static void RoofsBelow(ModelBuilder model)
    {
        const int Houses = 70;
        foreach (bool isRoof in (bool[])[false, true])
            model.Add(isRoof ? Surfaces.Roof : Surfaces.Plaster, mesh =>
            {
                for (int house = 0; house < Houses; house++)
                {
                    float around = house * 2.4f, far = 1.6f * Sqrt(house + 0.5f), high = 0.7f + 0.5f * model.Chance(house);
                    mesh.Transform = Matrix4x4.CreateRotationY(model.Chance(house, 1) * 3) * Matrix4x4.CreateTranslation(Sin(around) * far, 0, Cos(around) * far);
                    if (isRoof)
                        mesh.Box(new(0, high + 0.35f, 0), new(0.66f, 0.4f, 0.9f), 0.5f, 0.12f);
                    else
                        mesh.Box(new(0, high / 2, 0), new(0.55f, high / 2, 0.8f), 0.5f);
                }
            }, isRoof ? 0xE0C8B8 : 0xD8CCB8, 0.1f);
        model.Add(Surfaces.Plain, mesh =>
        {
            for (int window = 0; window < 50; window++)
                mesh.Ball(new(Sin(window * 1.7f) * 1.5f * Sqrt(window), 0.6f, Cos(window * 1.7f) * 1.5f * Sqrt(window)), new(0.09f), 4);
        }, 0xFFC070, 0.1f, glow: 3);
    }

    /// <summary>Dark entrance to a cave.</summary>
    public static void CaveMouth(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh =>
        {
            for (int stone = 0; stone < 11; stone++)
            {
                float way = stone / 10f * PI, x = -Cos(way) * 2.5f, y = Sin(way) * 3.3f;
                mesh.Rock(new(x, y, 0.2f * Sin(stone * 3)), new Vector3(1.05f, 0.95f, 1.1f) * (0.85f + 0.35f * model.Chance(stone)), stone + model.Variant, 11);
            }
        }, 0xA49C94, 0.2f)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 1.6f, -1.2f), new(2.6f, 1.9f, 0.05f)), 0x06060A, 0.05f);

    /// <summary>A carved toy figure with only one eye.</summary>
    public static void WoodenFigure(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Loft(12, 0.8f, Round(0, 0.22f), Round(0.5f, 0.17f), Round(0.62f, 0.09f), Round(0.64f, 0.02f));
            mesh.Ball(new(0, 0.78f, 0), new(0.16f, 0.18f, 0.16f), 12);
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.17f, 0.5f, 0), new(side * 0.27f, 0.2f, 0.08f), 0.04f, 0.04f);
        }, 0xC8A070, 0.3f)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0.06f, 0.81f, 0.145f), new(0.032f), 8), 0x1A1412, 0.9f);

    public static void Broom(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Beam(new(0.3f, 0.35f, 0.1f), new(-0.1f, 2.1f, ModelBuilder.Wall + 0.08f), 0.025f, 0.025f), 0xB89468, 0.3f)
        .Add(Surfaces.Cloth, mesh =>
        {
            for (int twig = 0; twig < 26; twig++)
                mesh.Beam(new(0.29f, 0.5f, 0.08f), new(0.34f + (model.Chance(twig) - 0.5f) * 0.4f, 0.02f, 0.14f + (model.Chance(twig, 1) - 0.5f) * 0.22f), 0.008f, 0.008f);
        }, 0x9A7840, 0.1f)
        .Shadow(0.4f);
}
