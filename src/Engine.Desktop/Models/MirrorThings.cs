using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Models for the mirror halls under the glass garden.</summary>
static class MirrorThings
{
    const int Silver = 0xA8B4C0, Ice = 0x58B8C8, Iron = 0x3C4448, Flame = 0xFFB060;

    // ---- Mirrors ----

    /// <summary>
    /// A mirror as tall as a door, with a ring in the floor where the party steps in. The variant is what the glass shows: 0 other mirrors, 1 a
    /// distant lantern, 2 a lamp that isn't in the room, 3 a figure with a tail, 4 cracks.
    /// </summary>
    public static void Standing(ModelBuilder model)
    {
        const float Half = 1.3f, High = 3.2f, Pane = ModelBuilder.Wall + 0.14f;
        model.Add(Surfaces.Skin, mesh => mesh.Sheet(12, 12, (u, v) => new((2 * u - 1) * Half, v * High, Pane), (u, v) => new(u, v),
                tone: (u, v) => 0.35f + 0.75f * Math.Max(Math.Abs(2 * u - 1), Math.Abs(2 * v - 1))), Ice, 0.9f, glow: 0.16f)
            .Add(Surfaces.Metal, mesh => AddFrame(mesh, Half, High, 0.12f, Pane), Silver, 0.9f)
            .Add(Surfaces.Metal, mesh =>
            {
                for (int step = 1; step < 5; step++)   // reflections of the mirror in itself
                {
                    float far = Pow(0.66f, step);
                    mesh.Tint = Colours.Rgb(Ice) * (0.9f * far + 0.1f);
                    mesh.Transform = Matrix4x4.CreateTranslation(0, High / 2 * (1 - far), 0);
                    AddFrame(mesh, Half * far, High * far, 0.1f * far, Pane + 0.012f);
                }
            }, Silver, 0.9f, glow: 0.3f)
            .Add(Surfaces.Metal, mesh =>
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0, 0, 2.5f);
                mesh.Loft(40, 1, Round(0.01f, 1.5f), Round(0.045f, 1.48f), Round(0.045f, 1.36f), Round(0.01f, 1.34f));
            }, Silver, 0.9f, glow: 0.12f);

        if (model.Variant is 1 or 2)
        {
            float size = model.Variant == 1 ? 0.1f : 0.3f, y = model.Variant == 1 ? 1.55f : 1.75f;
            model.Add(Surfaces.Plain, mesh =>
                {
                    mesh.Box(new(0, y / 2, Pane + 0.03f), new(size * 0.1f, y / 2, 0.005f));
                    mesh.Box(new(0, y + size * 1.15f, Pane + 0.03f), new(size * 0.6f, size * 0.15f, 0.005f));
                }, Iron, 0.3f)
                .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, y + size * 0.3f, Pane + 0.03f), new(size * 0.7f, size, 0.02f), 14), Flame, 0.1f, glow: 3)
                .Emit(ParticleRecipes.LampGlow, new(0, y + size * 0.3f, Pane + 0.1f));   // no light, because the lamp is only a reflection
        }
        if (model.Variant == 3)
            model.Add(Surfaces.Plain, mesh =>
            {
                mesh.Transform = Matrix4x4.CreateScale(1, 1, 0.03f) * Matrix4x4.CreateTranslation(0.1f, 0, Pane + 0.03f);
                mesh.Loft(14, 1, Round(0, 0.3f), Round(0.7f, 0.34f), Round(1.3f, 0.46f), Round(1.7f, 0.3f), Round(1.8f, 0.14f));
                mesh.Ball(new(0.08f, 1.98f, 0), new(0.32f, 0.18f, 0.2f), 12);
                for (int spike = 0; spike < 6; spike++)
                    mesh.Beam(new(-0.3f + spike * 0.02f, 0.8f + spike * 0.2f, 0), new(-0.62f + spike * 0.05f, 1 + spike * 0.2f, 0), 0.05f, 0.05f);
                mesh.Beam(new(-0.2f, 0.4f, 0), new(-0.9f, 0.12f, 0), 0.1f, 0.1f);
            }, 0x1E4A48, 0.3f);
        if (model.Variant == 4)
            model.Add(Surfaces.Plain, mesh =>
            {
                Vector3 hit = new(0.25f, 2, Pane + 0.03f);
                for (int crack = 0; crack < 9; crack++)
                {
                    float way = crack * Tau / 9 + model.Chance(crack), far = 0.5f + 0.9f * model.Chance(crack, 1);
                    Vector3 bend = hit + new Vector3(Cos(way), Sin(way), 0) * far * 0.5f, end = hit + new Vector3(Cos(way + 0.25f), Sin(way + 0.25f), 0) * far;
                    mesh.Beam(hit, bend, 0.012f, 0.004f);
                    mesh.Beam(bend, new(Math.Clamp(end.X, -Half, Half), Math.Clamp(end.Y, 0, High), end.Z), 0.008f, 0.004f);
                }
            }, 0x0A2026, 0.1f);
    }

    static void AddFrame(MeshBuilder mesh, float half, float high, float wide, float z)
    {
        foreach (int side in BothSides)
            mesh.Box(new(side * (half + wide / 2), high / 2, z), new(wide / 2, high / 2, wide * 0.4f));
        mesh.Box(new(0, high + wide / 2, z), new(half + wide, wide / 2, wide * 0.5f));
    }

    /// <summary>Hangs above a chest and shows it. Some chests have a plain ice mirror in its place, which only shows the wall.</summary>
    public static void ChestMirror(ModelBuilder model)
    {
        IceMirror.Build(model);
        const float Depth = ModelBuilder.Wall + 0.15f;
        model.Add(Surfaces.Wood, mesh =>
            {
                mesh.Box(new(0, 1.2f, Depth), new(0.42f, 0.2f, 0.015f), 0.8f);
                mesh.Box(new(0, 1.5f, Depth), new(0.42f, 0.1f, 0.015f), 0.8f, 0.8f);
            }, 0xB8C8A0, 0.4f, glow: 0.35f)
            .Add(Surfaces.Metal, mesh =>
            {
                foreach (int side in BothSides)
                    mesh.Box(new(side * 0.3f, 1.3f, Depth + 0.01f), new(0.035f, 0.3f, 0.015f));
                mesh.Box(new(0, 1.36f, Depth + 0.015f), new(0.06f, 0.08f, 0.015f));
            }, 0xD8D090, 0.9f, glow: 0.25f);
    }

    /// <summary>A small crooked mirror, which rotates around its origin.</summary>
    public static void Small(ModelBuilder model) => model
        .Add(Surfaces.Skin, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateScale(0.8f, 1.1f, 1) * Matrix4x4.CreateRotationZ(0.3f) * Matrix4x4.CreateTranslation(0, 0, ModelBuilder.Wall + 0.08f);
            mesh.Loft(24, 1, Round(0, 0.3f), Round(0.02f, 0.3f), Round(0.021f, 0.01f));
        }, Ice, 0.9f, glow: 0.3f)
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateScale(0.8f, 1.1f, 1) * Matrix4x4.CreateRotationZ(0.3f) * Matrix4x4.CreateTranslation(0, 0, ModelBuilder.Wall + 0.06f);
            mesh.Loft(24, 1, Round(0, 0.4f), Round(0.06f, 0.38f), Round(0.07f, 0.32f), Round(0.03f, 0.3f));
        }, Silver, 0.9f);

    // ---- Lamps and floors ----

    /// <summary>A globe of green glass on an iron stem. Its flame is warm.</summary>
    public static void GlobeLamp(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Loft(14, 1, Round(0, 0.34f), Round(0.05f, 0.32f), Round(0.1f, 0.08f), Round(1.6f, 0.045f), Round(1.7f, 0.14f), Round(1.76f, 0.16f), Round(1.77f, 0.01f));
            mesh.Loft(12, 1, Round(2.3f, 0.14f), Round(2.36f, 0.1f), Round(2.46f, 0.02f));
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.15f, 1.74f, 0), new(side * 0.13f, 2.32f, 0), 0.015f, 0.015f);
        }, Iron, 0.7f)
        .Add(Surfaces.Glass, mesh => mesh.Ball(new(0, 2.03f, 0), new(0.27f, 0.29f, 0.27f), 16), 0x58D890, 1, glow: 0.9f)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, 2, 0.2f), new(0.11f, 0.17f, 0.11f), 10), Flame, 0.1f, glow: 4)
        .Emit(ParticleRecipes.LampGlow, new(0, 2.05f, 0.2f))
        .Light(new(0, 2.1f, 0.55f), Colours.Linear(Flame) * 5.5f, 12)
        .Shadow(0.5f);

    /// <summary>Floor of a trap that turns the party, with a worn spiral.</summary>
    public static void TurningSlab(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh => mesh.Loft(40, 0.4f, Round(0, 2.2f), Round(0.05f, 2.16f), Round(0.06f, 2.1f), Round(0.062f, 0.02f)), 0x8AA0A8, 0.8f)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int piece = 0; piece < 90; piece++)
                mesh.Beam(Spiral(piece), Spiral(piece + 1.2f), 0.03f, 0.012f);
        }, 0x20343C, 0.9f);

    static Vector3 Spiral(float piece) => new Vector3(Sin(piece * 0.2f), 0, Cos(piece * 0.2f)) * (2.05f - piece * 0.021f) + new Vector3(0, 0.064f, 0);

    /// <summary>Inlaid in the floor where four corridors meet.</summary>
    public static void SilverStar(ModelBuilder model) => model.Add(Surfaces.Metal, mesh =>
    {
        for (int ray = 0; ray < 8; ray++)
        {
            float way = ray * Tau / 8, far = ray % 2 == 0 ? 2.05f : 1.2f;
            Vector3 ahead = new(Sin(way), 0, Cos(way)), aside = new(Cos(way), 0, -Sin(way)), up = new(0, 0.085f, 0);
            mesh.Quad(up, up + ahead * 0.45f - aside * 0.2f, up + ahead * far, up + ahead * 0.45f + aside * 0.2f, Vector2.Zero, Vector2.One);
        }
    }, 0xD8E4F0, 0.9f, glow: 0.3f);

    /// <summary>The origin is its ring. It glitters, but gives no light.</summary>
    public static void Chandelier(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Beam(new(0, 0, 0), new(0, 3.4f, 0), 0.025f, 0.025f);
            for (int arm = 0; arm < 8; arm++)
            {
                float way = arm * Tau / 8, next = way + Tau / 8;
                mesh.Beam(new(Sin(way) * 1.35f, 0, Cos(way) * 1.35f), new(Sin(next) * 1.35f, 0, Cos(next) * 1.35f), 0.035f, 0.05f);
                mesh.Beam(new(Sin(way) * 1.35f, 0, Cos(way) * 1.35f), new(0, 1.1f, 0), 0.018f, 0.018f);
            }
        }, Silver, 0.9f)
        .Add(Surfaces.Glass, mesh =>
        {
            for (int icicle = 0; icicle < 40; icicle++)
            {
                float way = icicle * Tau / 40, far = icicle % 2 == 0 ? 1.35f : 0.8f, length = (icicle % 2 == 0 ? 0.5f : 0.9f) * (0.6f + 0.7f * model.Chance(icicle));
                mesh.Transform = Matrix4x4.CreateTranslation(Sin(way) * far, icicle % 2 == 0 ? 0 : 0.3f, Cos(way) * far);
                mesh.Loft(5, 1, Round(-length, 0.004f), Round(-length * 0.5f, 0.035f), Round(0, 0.06f), Round(0.02f, 0.01f));
            }
        }, 0xB8ECF4, 1, glow: 0.4f)
        .Emit(ParticleRecipes.Sparkle, new(0.6f, -0.3f, 0.6f)).Emit(ParticleRecipes.Sparkle, new(-0.8f, -0.2f, 0.2f));

    // ---- Other objects ----

    /// <summary>A stone snake that bites its own tail.</summary>
    public static void StoneSnake(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh =>
        {
            const int Rings = 46;
            Vector3 own = mesh.Tint;
            for (int ring = 0; ring < Rings; ring++)
            {
                float way = 0.35f + ring * 5.8f / Rings, thick = 0.24f * Math.Min(1, (Rings - ring) / 14f + 0.18f);
                mesh.Tint = own * (ring % 2 == 0 ? 1 : 0.72f);
                mesh.Ball(new(Sin(way) * 0.95f, 1.75f - Cos(way) * 0.95f, ModelBuilder.Wall + 0.22f), new(thick), 9);
            }
            mesh.Tint = own;
            mesh.Ball(new(0.22f, 0.86f, ModelBuilder.Wall + 0.36f), new(0.46f, 0.34f, 0.38f), 14);
            mesh.Ball(new(-0.2f, 1, ModelBuilder.Wall + 0.4f), new(0.36f, 0.15f, 0.3f), 12);
            mesh.Ball(new(-0.14f, 0.66f, ModelBuilder.Wall + 0.4f), new(0.32f, 0.1f, 0.28f), 12);
        }, 0x9AB0A8, 0.5f)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0.12f, 1.04f, ModelBuilder.Wall + 0.7f), new(0.07f, 0.08f, 0.05f), 8), 0xC8FFE0, 0.5f, glow: 0.9f)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int fang = 0; fang < 2; fang++)
                mesh.Beam(new(-0.42f + fang * 0.2f, 0.95f, ModelBuilder.Wall + 0.64f), new(-0.43f + fang * 0.2f, 0.76f, ModelBuilder.Wall + 0.66f), 0.014f, 0.014f);
        }, 0xD8D0B8, 0.5f)
        .Light(new(0, 1.5f, 0.6f), Colours.Linear(0x50F0B0) * 2, 5);

    /// <summary>A comb for scales. Two teeth are missing.</summary>
    public static void ScaleComb(ModelBuilder model) => model.Add(Surfaces.Metal, mesh =>
    {
        mesh.Box(new(0, 0.05f, 0), new(0.3f, 0.03f, 0.06f));
        for (int tooth = 0; tooth < 9; tooth++)
            if (tooth is not (3 or 6))
                mesh.Box(new(-0.26f + tooth * 0.065f, 0.04f, 0.15f), new(0.014f, 0.014f, 0.1f));
    }, 0xD0C890, 0.9f, glow: 0.1f).Shadow(0.3f);

    /// <summary>A street lantern from Cirrane.</summary>
    public static void TownLantern(ModelBuilder model) => model
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Loft(12, 1, Round(0, 0.2f), Round(0.15f, 0.16f), Round(0.2f, 0.06f), Round(2.05f, 0.045f), Round(2.06f, 0.01f));
            mesh.Box(new(0, 2.1f, 0), new(0.2f, 0.03f, 0.2f));
            mesh.Box(new(0, 2.72f, 0), new(0.27f, 0.1f, 0.27f), 1, 0.3f);
            foreach (int x in BothSides)
                foreach (int z in BothSides)
                    mesh.Beam(new(x * 0.16f, 2.1f, z * 0.16f), new(x * 0.2f, 2.65f, z * 0.2f), 0.015f, 0.015f);
        }, Iron, 0.7f)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, 2.35f, 0), new(0.11f, 0.19f, 0.11f), 12), Flame, 0.1f, glow: 4)
        .Emit(ParticleRecipes.LampGlow, new(0, 2.35f, 0))
        .Light(new(0, 2.35f, 0.4f), Colours.Linear(Flame) * 5, 12)
        .Shadow(0.4f);

    /// <summary>A chair and a fishing rod, in front of a small hole in the ice.</summary>
    public static void AnglersChair(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0.5f, -0.35f), new(0.32f, 0.035f, 0.3f), 0.5f);
            mesh.Box(new(0, 0.98f, -0.64f), new(0.32f, 0.18f, 0.03f), 0.5f);
            foreach (int side in BothSides)
            {
                mesh.Beam(new(side * 0.28f, 0, -0.08f), new(side * 0.28f, 0.5f, -0.08f), 0.03f, 0.03f);
                mesh.Beam(new(side * 0.28f, 0, -0.64f), new(side * 0.28f, 1.15f, -0.64f), 0.03f, 0.03f);
            }
            mesh.Beam(new(-0.34f, 0.55f, -0.3f), new(0.12f, 1.75f, 0.95f), 0.014f, 0.014f);
        }, 0x9A7A58, 0.3f)
        .Add(Surfaces.Plain, mesh =>
        {
            mesh.Beam(new(0.12f, 1.75f, 0.95f), new(0.12f, 0.03f, 0.95f), 0.004f, 0.004f);
            mesh.Loft(12, 1, Round(0.012f, 0.05f, 0.95f, 0.12f), Round(0.014f, 0.005f, 0.95f, 0.12f));
        }, 0x0C181C, 0.2f)
        .Add(Surfaces.Glass, mesh => mesh.Loft(20, 1, Round(0, 0.6f, 0.95f, 0.12f), Round(0.01f, 0.58f, 0.95f, 0.12f), Round(0.011f, 0.06f, 0.95f, 0.12f)), 0x9AD8E8, 1, glow: 0.12f)
        .Shadow(0.7f);

    public static void AnglersBag(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh => mesh.Loft(16, 0.8f, Oval(0, 0.34f, 0.24f), Oval(0.3f, 0.38f, 0.27f), Oval(0.52f, 0.26f, 0.16f),
            Oval(0.6f, 0.3f, 0.18f), Oval(0.61f, 0.02f, 0.02f)), 0x8A8458, 0.2f)
        .Add(Surfaces.Leather, mesh =>
        {
            mesh.Box(new(0, 0.32f, 0.27f), new(0.13f, 0.1f, 0.015f));
            mesh.Beam(new(-0.28f, 0.5f, 0), new(0, 0.85f, 0), 0.02f, 0.025f);
            mesh.Beam(new(0.28f, 0.5f, 0), new(0, 0.85f, 0), 0.02f, 0.025f);
        }, 0x6A4A30, 0.3f)
        .Light(new(0, 0.8f, 0.3f), new Vector3(0.9f, 0.95f, 1) * 0.6f, 3)
        .Shadow(0.5f);

    public static void FrozenFountain(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh => mesh.Loft(32, 0.5f, Round(-0.1f, 2f), Round(0.1f, 2f), Round(0.5f, 1.85f), Round(0.62f, 1.95f),
            Round(0.64f, 1.7f), Round(0.5f, 1.6f), Round(0.5f, 0.02f)), 0x9AB0B8, 0.6f)
        .Add(Surfaces.Glass, mesh =>
        {
            mesh.Loft(10, 1, Round(0.4f, 0.4f), Round(1.2f, 0.22f), Round(2.2f, 0.14f), Round(2.7f, 0.03f));
            for (int jet = 0; jet < 14; jet++)
            {
                float way = jet * Tau / 14, reach = 1 + 0.4f * model.Chance(jet), top = 2.1f + 0.7f * model.Chance(jet, 1);
                Vector3 last = new(0, 1.6f, 0);
                for (int piece = 1; piece <= 6; piece++)
                {
                    float along = piece / 6f;
                    Vector3 next = new(Sin(way) * reach * along, 1.6f + (top - 1.6f) * 4 * along * (1 - along) - 1.05f * along, Cos(way) * reach * along);
                    mesh.Beam(last, next, 0.06f - 0.03f * along, 0.05f);
                    last = next;
                }
            }
        }, 0x9AE4EC, 1, glow: 0.35f)
        .Light(new(0, 2.4f, 1.6f), Colours.Linear(0x50F0B0) * 4, 10)
        .Shadow(2.2f);
}
