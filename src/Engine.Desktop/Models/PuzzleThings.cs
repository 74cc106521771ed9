using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Models for puzzles: plates, targets, blades, levers and statues.</summary>
static class PuzzleThings
{
    static readonly Vector3 Fire = new(1, 0.42f, 0.12f);

    // ---- Plates ----

    /// <summary>Stone plate of a light puzzle. <see cref="PlateRing"/> lies on it: green and lit as variant 0, dark and violet otherwise.</summary>
    public static void LightPlate(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh => mesh.Box(new(0, 0.04f, 0), new(1.9f, 0.05f, 1.9f), 0.4f, 0.97f), 0x5A6470, 0.6f);

    public static void PlateRing(ModelBuilder model)
    {
        bool shines = model.Variant == 0;
        model.Add(Surfaces.Plain, mesh =>
        {
            mesh.Loft(32, 1, Round(0.085f, 1.35f), Round(0.11f, 1.33f), Round(0.11f, 1.17f), Round(0.085f, 1.15f));
            if (shines)
                mesh.Loft(20, 1, Round(0.085f, 0.7f), Round(0.115f, 0.67f), Round(0.117f, 0.01f));
        }, shines ? 0x48FF50 : 0x7038B0, 0.3f, glow: shines ? 1.7f : 0.35f);
        if (shines)
            model.Light(new(0, 0.9f, 0), new(0.2f, 0.9f, 0.22f), 5);
    }

    /// <summary>A white plate with a red ring, which the player hits with stones.</summary>
    public static void Target(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.55f, -0.55f, 0), new(-side * 0.55f, 0.55f, 0), 0.07f, 0.05f);
        }, 0x8A6A4C, 0.2f, at: new(0, 0, ModelBuilder.Wall + 0.08f))
        .Add(Surfaces.Metal, Disc(0.62f, 0.16f), 0xE4DCD0, 0.6f)
        .Add(Surfaces.Plain, Disc(0.44f, 0.175f), 0xB02A24, 0.3f, glow: 0.25f)
        .Add(Surfaces.Metal, Disc(0.28f, 0.19f), 0xE4DCD0, 0.6f)
        .Add(Surfaces.Plain, Disc(0.12f, 0.205f), 0xB02A24, 0.3f, glow: 0.4f)
        .Light(new(0, 0, 0.4f), new Vector3(1, 0.8f, 0.6f) * 0.9f, 3);

    /// <summary>A disc that faces the room, this far in front of the wall.</summary>
    static Action<MeshBuilder> Disc(float radius, float depth) => mesh =>
    {
        mesh.Transform = Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation(0, 0, ModelBuilder.Wall + depth);
        mesh.Loft(24, 1, Round(-0.02f, radius), Round(0, radius), Round(0.003f, 0.005f));
    };

    // ---- Blades ----

    /// <summary>Saw blade as tall as a man. It stands across the way.</summary>
    public static void SawWheel(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            const int Teeth = 18;
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2);
            mesh.Loft(36, 1, Round(-0.03f, 0.02f), Round(-0.03f, 1.05f), Round(0.03f, 1.05f), Round(0.03f, 0.02f));
            for (int tooth = 0; tooth < Teeth; tooth++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0, 1.14f, 0) * Matrix4x4.CreateRotationZ(tooth * Tau / Teeth + 0.1f);
                mesh.Box(Vector3.Zero, new(0.13f, 0.13f, 0.022f), 1, 0.25f);
            }
        }, 0xA8A4A2, 0.95f)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2);
            mesh.Loft(16, 1, Round(-0.14f, 0.02f), Round(-0.14f, 0.2f), Round(0.14f, 0.2f), Round(0.14f, 0.02f));
        }, 0x7A3A2C, 0.6f);

    /// <summary>Slot in the floor in which the saw blade runs.</summary>
    public static void BladeSlot(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Box(new(0, 0.03f, side * 0.16f), new(2.9f, 0.03f, 0.06f), 0.5f);
        }, 0x5A5450, 0.7f)
        .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0.012f, 0), new(2.9f, 0.01f, 0.1f)), 0x080606, 0.1f);

    public static void Spikes(ModelBuilder model) => model.Add(Surfaces.Metal, mesh =>
    {
        mesh.Box(new(0, 0.06f, 0), new(1.9f, 0.06f, 1.9f), 0.5f);
        for (int spike = 0; spike < 25; spike++)
        {
            mesh.Transform = Matrix4x4.CreateRotationX(PI) * Matrix4x4.CreateTranslation((spike % 5 - 2) * 0.75f, 0, (spike / 5 - 2) * 0.75f);
            mesh.Loft(6, 1, Round(0, 0.11f), Round(0.7f, 0.05f), Round(1.05f, 0.004f));
        }
        mesh.Transform = Matrix4x4.Identity;
        foreach (int corner in (int[])[0, 1, 2, 3])   // rods, by which it hangs from the ceiling
            mesh.Box(new((corner % 2 - 0.5f) * 3, 2.2f, (corner / 2 - 0.5f) * 3), new(0.06f, 2.1f, 0.06f));
    }, 0xA8A09A, 0.7f);

    // ---- Stones to throw ----

    public static void HeavyRock(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh => mesh.Rock(Vector3.Zero, new(0.24f, 0.21f, 0.23f), model.Variant + 5, 10), 0xB0A69A, 0.3f);

    public static void RockHeap(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh =>
        {
            for (int stone = 0; stone < 9; stone++)
            {
                float way = stone * 2.4f, far = stone < 6 ? 0.46f : 0.16f;
                mesh.Rock(new(Cos(way) * far, stone < 6 ? 0.18f : 0.44f, Sin(way) * far), new Vector3(0.25f, 0.21f, 0.24f) * (0.85f + 0.3f * model.Chance(stone)), stone + 3, 9);
            }
        }, 0xB0A69A, 0.3f)
        .Light(new(0, 0.8f, 0.3f), new Vector3(1, 0.85f, 0.6f) * 0.8f, 3)
        .Shadow(0.8f);

    // ---- Books and skulls ----

    public static void EmptyShelf(ModelBuilder model) => model.Add(model.Look.Furniture, mesh =>
    {
        foreach (int side in BothSides)
            mesh.Box(new(side * 1.05f, 1.4f, ModelBuilder.Wall + 0.22f), new(0.05f, 1.4f, 0.22f), 0.5f);
        mesh.Box(new(0, 1.4f, ModelBuilder.Wall + 0.03f), new(1.02f, 1.4f, 0.02f), 0.5f);
        for (int board = 0; board < 6; board++)
            mesh.Box(new(0, 0.1f + board * 0.54f, ModelBuilder.Wall + 0.22f), new(1.02f, 0.03f, 0.21f), 0.5f);
    }, 0xD8D2C4, 0.35f);

    /// <summary>A full shelf with exactly one gap, and a label under it.</summary>
    public static void ShelfWithGap(ModelBuilder model)
    {
        EmptyShelf(model);
        int[] colours = [0x8A8478, 0x6C7884, 0x9A8868, 0x5C6A64];
        model.Add(Surfaces.Leather, mesh =>
        {
            const float Left = -1, Right = 1, GapFrom = -0.07f, GapTo = 0.2f;
            for (int board = 0; board < 5; board++)
            {
                Vector3 at = new(Left, 0.13f + board * 0.54f, ModelBuilder.Wall + 0.07f);
                bool hasGap = board == 2;   // at eye height
                Books.Fill(mesh, model, board, at, hasGap ? GapFrom - Left : Right - Left, 0.46f, colours);
                if (hasGap)
                    Books.Fill(mesh, model, 5, at with { X = GapTo }, Right - GapTo, 0.46f, colours);
            }
        }, 0xFFFFFF, 0.4f);
        model.Add(Surfaces.Metal, mesh => mesh.Box(new(0.066f, 1.18f, ModelBuilder.Wall + 0.44f), new(0.16f, 0.035f, 0.01f)), 0xD8A850, 0.9f, glow: 0.3f)
            .Light(new(0, 1.6f, 0.5f), new Vector3(1, 0.85f, 0.6f) * 1.1f, 3);
    }

    /// <summary>The book that belongs in the gap.</summary>
    public static void ShelfBook(ModelBuilder model) => model
        .Add(Surfaces.Leather, mesh => mesh.Box(new(0.066f, 1.41f, ModelBuilder.Wall + 0.22f), new(0.11f, 0.2f, 0.14f)), 0x9A3030, 0.5f)
        .Add(Surfaces.Metal, mesh => mesh.Box(new(0.066f, 1.5f, ModelBuilder.Wall + 0.365f), new(0.07f, 0.03f, 0.004f)), 0xE8C060, 0.9f, glow: 0.3f);

    /// <summary>A skull with two empty eye sockets for gems.</summary>
    public static void SkullLock(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh =>
        {
            mesh.Ball(new(0, 0.12f, 0.02f), new(0.52f, 0.55f, 0.3f), 20);
            mesh.Ball(new(0, -0.3f, 0.1f), new(0.32f, 0.3f, 0.24f), 14);
            foreach (int side in BothSides)
                mesh.Ball(new(side * 0.36f, -0.1f, 0.12f), new(0.16f, 0.12f, 0.16f), 10);
        }, 0xD8CCA8, 0.35f, at: new(0, 0, ModelBuilder.Wall + 0.1f))
        .Add(Surfaces.Plain, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Ball(new(side * 0.2f, 0.06f, 0.25f), new(0.14f, 0.13f, 0.1f), 12);
            mesh.Ball(new(0, -0.15f, 0.32f), new(0.05f, 0.08f, 0.05f), 8);
            for (int tooth = -3; tooth <= 3; tooth++)
                mesh.Box(new(tooth * 0.065f, -0.42f, 0.32f), new(0.006f, 0.08f, 0.02f));
        }, 0x100C0C, 0.1f, at: new(0, 0, ModelBuilder.Wall + 0.1f))
        .Light(new(0, 0, 0.5f), new Vector3(1, 0.9f, 0.7f) * 1.1f, 3);

    /// <summary>Variant 0 is a ruby, others are sapphires.</summary>
    public static void EyeGem(ModelBuilder model) => model
        .Add(Surfaces.Glass, mesh => mesh.Ball(Vector3.Zero, new(0.12f, 0.12f, 0.09f), 8), model.Variant == 0 ? 0xFF2038 : 0x2860FF, 1, glow: 0.7f);

    // ---- Timed levers ----

    /// <summary>A push rod with an hourglass. The variant is the size of the hourglass, from 0 to 2.</summary>
    public static void TimedPlate(ModelBuilder model)
    {
        float size = model.Variant switch { 0 => 0.32f, 1 => 0.7f, _ => 1.5f };
        Vector3 glass = new(0, 0.42f + size / 2, ModelBuilder.Wall + 0.22f);
        model.Add(Surfaces.Metal, mesh =>
            {
                mesh.Box(new(0, 0, ModelBuilder.Wall + 0.05f), new(0.3f, 0.3f, 0.05f), 1, 0.92f);
                foreach (int end in BothSides)
                    mesh.Box(glass + new Vector3(0, end * size / 2, 0), new(size * 0.24f, 0.025f, size * 0.24f));
                foreach (int side in BothSides)
                    mesh.Box(glass + new Vector3(side * size * 0.2f, 0, 0), new(0.014f, size / 2, 0.014f));
            }, 0xA88A58, 0.85f)
            .Add(Surfaces.Glass, mesh =>
            {
                mesh.Transform = Matrix4x4.CreateTranslation(glass);
                mesh.Loft(14, 1, Round(-size * 0.46f, size * 0.16f), Round(-size * 0.25f, size * 0.17f), Round(0, size * 0.03f),
                    Round(size * 0.25f, size * 0.17f), Round(size * 0.46f, size * 0.16f));
            }, 0xC8E0E8, 1, glow: 0.15f)
            .Add(Surfaces.Plain, mesh =>
            {
                mesh.Transform = Matrix4x4.CreateTranslation(glass);
                mesh.Loft(12, 1, Round(-size * 0.45f, size * 0.165f), Round(-size * 0.3f, size * 0.172f), Round(-size * 0.2f, size * 0.02f));
            }, 0xF0C070, 0.2f, glow: 0.6f);
    }

    public static void PushRod(ModelBuilder model) => model.Add(Surfaces.Metal, mesh =>
    {
        mesh.Transform = Matrix4x4.CreateRotationX(PI / 2);
        mesh.Loft(12, 1, Round(-0.3f, 0.06f), Round(0.05f, 0.06f), Round(0.05f, 0.15f), Round(0.12f, 0.15f), Round(0.13f, 0.01f));
    }, 0xB04A30, 0.6f);

    // ---- Statues ----

    /// <summary>Statue of a woman with one hand behind her ear. Her long plait shows from behind where she looks.</summary>
    public static void Listener(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh =>
        {
            mesh.Loft(28, 0.5f, Round(0, 0.8f), Round(0.16f, 0.78f), Round(0.2f, 0.62f), Round(0.3f, 0.6f), Round(0.31f, 0.01f));
            mesh.Loft(18, 0.5f, Oval(0.3f, 0.46f, 0.42f), Oval(0.9f, 0.33f, 0.3f), Oval(1.5f, 0.25f, 0.2f), Oval(1.75f, 0.3f, 0.2f),
                Oval(2.02f, 0.33f, 0.19f), Oval(2.12f, 0.12f, 0.11f), Oval(2.26f, 0.1f, 0.1f));
            mesh.Ball(new(0, 2.42f, 0.03f), new(0.19f, 0.24f, 0.21f), 16, 0.5f);
            mesh.Ball(new(0, 2.5f, -0.06f), new(0.22f, 0.21f, 0.2f), 14, 0.5f);
            mesh.Ball(new(0, 2.4f, 0.24f), new(0.035f, 0.05f, 0.05f), 8);
            mesh.Beam(new(-0.32f, 1.98f, 0), new(-0.52f, 2.02f, 0.18f), 0.09f, 0.08f);   // towards the ear
            mesh.Beam(new(-0.52f, 2.0f, 0.18f), new(-0.27f, 2.42f, 0.1f), 0.07f, 0.07f);
            mesh.Ball(new(-0.25f, 2.45f, 0.07f), new(0.05f, 0.12f, 0.09f), 8);
            mesh.Beam(new(0.32f, 1.98f, 0), new(0.36f, 1.35f, 0.1f), 0.09f, 0.08f);
            for (int knot = 0; knot < 8; knot++)
                mesh.Ball(new(0, 2.32f - knot * 0.14f, -0.25f - 0.03f * Sin(knot)), new Vector3(0.09f, 0.09f, 0.08f) * (1 - knot * 0.05f), 8);
        }, 0xD4D8DC, 0.4f)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int scratch = 0; scratch < 5; scratch++)
                mesh.Loft(24, 1, Round(0.012f, 0.9f + scratch * 0.05f), Round(0.016f, 0.9f + scratch * 0.05f), Round(0.016f, 0.89f + scratch * 0.05f));
        }, 0x2A2C30, 0.1f)
        .Shadow(1);

    /// <summary>Glow in the mouth of a statue that breathes fire.</summary>
    public static void MouthHeat(ModelBuilder model) => model
        .Add(Surfaces.Ember, mesh => mesh.Ball(new(0, 1.27f, 0.14f), new(0.27f, 0.16f, 0.16f), 12), 0xFF7030, 0.1f, glow: 2.2f)
        .Light(new(0, 1.6f, 1.1f), Fire * 1.6f, 5)
        .Light(new(0, 1.2f, -1.2f), Fire * 0.8f, 4);

    /// <summary>Fire that comes out of a crack in the floor, from wall to wall.</summary>
    public static void FireBreath(ModelBuilder model)
    {
        model.Add(Surfaces.Ember, mesh =>
        {
            for (int piece = 0; piece < 9; piece++)
                mesh.Rock(new(-2.6f + piece * 0.65f, 0, 0.12f * Sin(piece * 2.3f)), new(0.42f, 0.07f, 0.22f + 0.08f * model.Chance(piece, 1)), piece + 3, 8);
        }, 0xFF7030, 0.1f, glow: 2);
        for (int flame = -4; flame <= 4; flame++)
            model.Emit(ParticleRecipes.Blaze, new(flame * 0.62f, 0.2f, 0.25f * Sin(flame * 1.7f)));
        foreach (int side in BothSides)
            model.Light(new(side * 1.3f, 1.3f, 0), Fire * 5, 9).Emit(ParticleRecipes.Ember, new(side, 1, 0)).Emit(ParticleRecipes.Smoke, new(side * 1.4f, 2.6f, 0));
    }

    /// <summary>A stone mouth in the wall, which shoots fire darts.</summary>
    public static void ShooterMouth(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh =>
        {
            mesh.Ball(new(0, 0, 0), new(0.46f, 0.5f, 0.2f), 16, 0.6f);
            foreach (int side in BothSides)
                mesh.Ball(new(side * 0.2f, 0.26f, 0.13f), new(0.12f, 0.07f, 0.09f), 8);
        }, 0xDCD4C8, 0.4f, at: new(0, 0, ModelBuilder.Wall + 0.08f))
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, -0.1f, 0.15f), new(0.17f, 0.19f, 0.08f), 12), 0x0A0606, 0.1f, at: new(0, 0, ModelBuilder.Wall + 0.08f));

    public static void FireDart(ModelBuilder model) => model
        .Add(Surfaces.Ember, mesh => mesh.Ball(Vector3.Zero, new(0.12f, 0.12f, 0.2f), 10), 0xFFA040, 0.1f, glow: 3)
        .Emit(ParticleRecipes.Ember, Vector3.Zero)
        .Light(Vector3.Zero, Fire * 3, 5);

    // ---- Lights ----

    /// <summary>A spark that shows the player the way.</summary>
    public static void GuideSpark(ModelBuilder model) => model
        .Add(Surfaces.Plain, mesh => mesh.Ball(Vector3.Zero, new(0.07f), 10), 0xB8FFE0, 0.1f, glow: 4)
        .Emit(ParticleRecipes.Glitter, Vector3.Zero)
        .Light(Vector3.Zero, new Vector3(0.35f, 1, 0.75f) * 3, 7);
}
