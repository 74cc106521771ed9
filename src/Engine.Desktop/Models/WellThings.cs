using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Models for the caves under the well of Cirrane, where water flows upwards.</summary>
static class WellThings
{
    const int Blue = 0x2A78FF, Bright = 0x9CCBFF, Thread = 0x74ACF0;
    static readonly Vector3 Light = Colours.Linear(0x7EB0FF), Candle = new(1, 0.56f, 0.22f);

    static readonly ParticleRecipe RisingDrops = new(Sprites.Dot)
    {
        PerSecond = 26, Life = 2.4f, Size = (0.05f, 0.03f), Colour = (Bright, Blue), Alpha = 0.6f, StartSpread = 2.4f, Speed = new(0, 3.4f, 0), SpeedSpread = 0.1f,
    };

    /// <summary>A pool that fills its cell, with bright threads of water that rise into the dark.</summary>
    public static void RisingWater(ModelBuilder model)
    {
        model.Add(Surfaces.Water, mesh => mesh.Sheet(10, 10,
            (u, v) => new((2 * u - 1) * 3, 0.07f + 0.015f * Sin(u * 9 + v * 14 + model.Variant), (1 - 2 * v) * 3), (u, v) => new(u * 2, v * 2)),
            0xD0E4FF, 1, glow: 0.35f)
            .Add(Surfaces.Glass, mesh =>
            {
                for (int thread = 0; thread < 34; thread++)
                {
                    float way = Tau * model.Chance(thread), far = 2.3f * Sqrt(model.Chance(thread, 1)), thick = 0.006f + 0.009f * model.Chance(thread, 2);
                    Vector3 foot = new(Cos(way) * far, 0.05f, Sin(way) * far);
                    AddThread(model, mesh, foot, 10.4f, thick, thread);
                    mesh.Transform = Matrix4x4.CreateTranslation(foot);
                    mesh.Loft(10, 1, Round(0.02f, thick * 11), Round(0.04f, thick * 5), Round(0.09f, thick * 1.2f));
                    mesh.Transform = Matrix4x4.Identity;
                }
            }, Thread, 1, glow: 0.26f)
            .Emit(RisingDrops, new(0, 0.1f, 0));
        if (model.Variant % 2 == 0)
            model.Light(new(0, 1.2f, 0), Light * 10, 14);
    }

    /// <summary>A thread consists of pieces, which are shorter at the top.</summary>
    static void AddThread(ModelBuilder model, MeshBuilder mesh, Vector3 foot, float height, float thick, int thread)
    {
        Vector3 lean = new(0.015f * (model.Chance(thread, 3) - 0.5f), 1, 0);
        float y = 0;
        for (int piece = 4; y < height; piece++)
        {
            float share = 1 - 0.75f * y / height, length = Math.Min(height - y, (0.5f + 3.4f * model.Chance(thread, piece)) * share);
            float wide = thick * (0.7f + 0.7f * share);
            Vector3 from = foot + lean * y;
            mesh.Sheet(3, 1, (u, v) => from + lean * (length * v) + new Vector3(Sin(u * Tau), 0, Cos(u * Tau)) * wide, (u, v) => new(u, v));
            y += length + 0.12f + 0.5f * model.Chance(thread, piece + 20);
        }
    }

    /// <summary>A flat curtain of rising water. Figures behind it stay visible.</summary>
    public static void Curtain(ModelBuilder model) => model
        .Add(Surfaces.Glass, mesh =>
        {
            for (int thread = 0; thread < 46; thread++)
                AddThread(model, mesh, new(-1.5f + thread * 3 / 45f + 0.04f * (model.Chance(thread) - 0.5f), 0, 0.12f * (model.Chance(thread, 2) - 0.5f)), 4.6f,
                    0.005f + 0.008f * model.Chance(thread, 1), thread);
        }, Thread, 1, glow: 0.26f)
        .Emit(RisingDrops with { StartSpread = 0.9f, PerSecond = 40, Life = 1.2f }, new(0, 0.1f, 0))
        .Light(new(0, 1.6f, 0), Light * 5, 9);

    /// <summary>Water that runs up a wall. In variant 1 it runs down.</summary>
    public static void Trickle(ModelBuilder model) => model
        .Add(Surfaces.Water, mesh =>
        {
            for (int stream = 0; stream < 3; stream++)
            {
                float middle = (stream - 1) * 0.55f, wide = 0.14f + 0.12f * model.Chance(stream);
                mesh.Sheet(3, 14, (u, v) => new(middle + (u - 0.5f) * wide * (1 + 0.4f * Sin(v * 11 + stream)) * Math.Min(1, (1 - v) * 5) + 0.08f * Sin(v * 5 + stream * 2),
                    v * 4.1f, 0.05f + 0.03f * Sin(u * PI)), (u, v) => new(u * 0.3f, v * 2));
            }
        }, 0xB8D8FF, 1, glow: 0.45f, at: new(0, 0, ModelBuilder.Wall))
        .Emit(RisingDrops with { StartSpread = 0.5f, PerSecond = 16, Life = 1.6f, Speed = new(0, model.Variant == 1 ? -2.4f : 2.4f, 0) },
            new(0, model.Variant == 1 ? 4 : 0.1f, ModelBuilder.Wall + 0.15f))
        .Light(new(0, 1.5f, 0.3f), Light * 1.6f, 5);

    /// <summary>Thin glowing lines in the stone, which branch upwards.</summary>
    public static void Vein(ModelBuilder model) => model
        .Add(Surfaces.Plain, mesh => Grow(model, mesh, new((model.Chance(1) - 0.5f) * 1.6f, 0, 0), 0, 0.055f, 1), 0x4C92FF, 0.5f, glow: 1.2f, at: new(0, 0, ModelBuilder.Wall + 0.03f))
        .Light(new(0, 1.7f, 0.4f), Light * 3.4f, 8);

    /// <param name="lean">Angle from the vertical in radians.</param>
    /// <param name="branch">Seed of this branch.</param>
    static void Grow(ModelBuilder model, MeshBuilder mesh, Vector3 at, float lean, float thick, int branch)
    {
        while (thick > 0.012f)
        {
            lean += (model.Chance((int)(thick * 1000), branch) - 0.5f) * 1.3f;
            Vector3 next = at + new Vector3(Sin(lean), Cos(lean) * 0.9f, 0) * 0.3f;
            if (next.Y > 3.9f || next.Y < 0 || Math.Abs(next.X) > 2.1f)
                return;
            mesh.Beam(at, next, thick * 0.8f, 0.02f);
            (at, thick) = (next, thick * 0.91f);
            if (branch < 30 && model.Chance((int)(thick * 3000), branch + 40) < 0.3f)
                Grow(model, mesh, at, lean + (branch % 2 == 0 ? 0.8f : -0.8f), thick * 0.75f, branch * 2 + 1);
        }
    }

    /// <summary>Wet footprints with a damaged left heel, from the middle of a cell to its edge. Variant 1 leads from the edge to the middle.</summary>
    public static void Footprints(ModelBuilder model) => model.Add(Surfaces.Plain, mesh =>
    {
        for (int step = 0; step < 4; step++)
        {
            bool isLeft = step % 2 == 0;
            mesh.Transform = Matrix4x4.CreateTranslation(isLeft ? 0.2f : -0.2f, 0, (model.Variant == 1 ? -2.75f : 0.25f) + step * 0.75f);
            mesh.Loft(12, 1, Oval(0.006f, 0.09f, 0.19f, 0.17f), Oval(0.014f, 0.085f, 0.18f, 0.17f), Oval(0.015f, 0.002f, 0.002f, 0.17f));
            foreach (int side in BothSides)
                if (!isLeft || side > 0)
                    mesh.Box(new(side * 0.037f, 0.01f, -0.11f), new(0.033f, 0.006f, 0.06f));
        }
    }, 0x5C98E0, 0.9f, glow: 0.3f);

    /// <summary>Driftwood and candles around a small hollow.</summary>
    public static void Shrine(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
            {
                for (int branch = 0; branch < 11; branch++)
                {
                    float way = branch * Tau / 11, lean = 0.3f + 0.2f * model.Chance(branch);
                    mesh.Beam(new(Cos(way) * (0.5f + lean), 0, Sin(way) * 0.3f), new(Cos(way + 2.2f) * 0.34f, 0.86f + 0.5f * model.Chance(branch, 1), Sin(way + 2.2f) * 0.2f), 0.05f, 0.045f);
                }
                mesh.Box(new(0, 0.88f, 0), new(0.85f, 0.05f, 0.32f), 0.5f, 0.93f);
            }, 0xA8A090, 0.2f)
            .Add(Surfaces.Rock, mesh => mesh.Loft(14, 1, Round(0.93f, 0.2f), Round(1.0f, 0.24f), Round(1.0f, 0.16f), Round(0.94f, 0.1f), Round(0.94f, 0.01f)), 0x50586A, 0.6f);
        for (int candle = 0; candle < 7; candle++)
        {
            Vector3 at = new(-0.72f + candle * 0.24f, 0.93f, candle % 2 == 0 ? 0.17f : -0.14f);
            if (Math.Abs(at.X) < 0.2f)
                continue;
            float high = 0.06f + 0.14f * model.Chance(candle, 2);
            model.Add(Surfaces.Skin, mesh => mesh.Loft(8, 1, Round(0, 0.05f), Round(high, 0.04f), Round(high + 0.002f, 0.005f)), 0xE0D4B8, 0.3f, at: at)
                .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, high + 0.05f, 0), new(0.016f, 0.04f, 0.016f), 6), 0xFFC060, 0.1f, glow: 4, at: at);
        }
        model.Light(new(0, 1.5f, 0.4f), Candle * 3.2f, 7).Shadow(0.9f);
    }

    /// <summary>A candle under a coat. Its light is visible from the stairs.</summary>
    public static void CoveredCandle(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh => mesh.Sheet(18, 6, (u, v) =>
        {
            float way = u * Tau, far = 0.06f + 0.36f * v + 0.05f * v * Sin(way * 5);
            return new(Cos(way) * far, 0.55f - 0.43f * v * v, Sin(way) * far);
        }, (u, v) => new(u * 2, v)), 0x34465A, 0.1f, glow: 0.08f, isTwoSided: true)
        .Add(Surfaces.Plain, mesh => mesh.Loft(12, 1, Round(0.01f, 0.3f), Round(0.08f, 0.28f), Round(0.1f, 0.01f)), 0xFFB050, 0.1f, glow: 1.4f)
        .Emit(ParticleRecipes.LampGlow with { Size = (1.1f, 1.2f) }, new(0, 0.3f, 0))
        .Light(new(0, 0.5f, 0.3f), Candle * 6, 10);

    public static void Basket(ModelBuilder model) => model
        .Add(Surfaces.Leaf, mesh =>
        {
            for (int row = 0; row < 6; row++)
                mesh.Loft(16, 1, Oval(row * 0.07f, 0.36f + row * 0.015f, 0.26f + row * 0.012f),
                    Oval(row * 0.07f + 0.035f, 0.4f + row * 0.015f, 0.29f + row * 0.012f),
                    Oval(row * 0.07f + 0.07f, 0.36f + row * 0.015f, 0.26f + row * 0.012f));
            for (int piece = 0; piece < 8; piece++)
                mesh.Beam(OnHandle(piece), OnHandle(piece + 1), 0.022f, 0.022f);
        }, 0xB08850, 0.1f)
        .Add(Surfaces.Cloth, mesh => mesh.Ball(new(0, 0.4f, 0), new(0.34f, 0.1f, 0.24f), 10), 0xC8D0E0, 0.1f)
        .Add(Surfaces.Skin, mesh => mesh.Ball(new(0.12f, 0.49f, 0.02f), new(0.13f, 0.09f, 0.1f), 8), 0xE0B850, 0.3f)
        .Shadow(0.6f);

    static Vector3 OnHandle(int piece) => new(-Cos(piece * PI / 8) * 0.4f, 0.4f + Sin(piece * PI / 8) * 0.42f, 0);

    /// <summary>A heap of coins that people threw into the well.</summary>
    public static void Wishes(ModelBuilder model) => model.Add(Surfaces.Metal, mesh =>
    {
        for (int coin = 0; coin < 70; coin++)
        {
            float way = coin * 2.4f, far = 0.5f * Sqrt(coin / 70f);
            mesh.Transform = Matrix4x4.CreateRotationX((model.Chance(coin) - 0.5f) * 0.9f) * Matrix4x4.CreateTranslation(Cos(way) * far, 0.02f + 0.16f * (1 - coin / 70f), Sin(way) * far);
            mesh.Loft(8, 1, Round(-0.008f, 0.055f), Round(0.008f, 0.055f), Round(0.009f, 0.01f));
        }
    }, 0xD8A850, 0.9f, glow: 0.15f).Shadow(0.5f);
}
