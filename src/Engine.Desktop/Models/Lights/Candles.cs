using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Candles, alone and in holders.</summary>
static class Candles
{
    const int Wax = 0xF0D8A8, Flame = 0xFF8A30;
    static readonly ParticleRecipe CandleGlow = ParticleRecipes.LampGlow with { Size = (0.95f, 1.1f), Alpha = 0.11f };

    static readonly ParticleRecipe candleFlame = new(Sprites.Flame)
    {
        PerSecond = 9, Life = 0.45f, Size = (0.14f, 0.12f), Colour = (0xFFE0A0, 0xFFA040), Alpha = 0.8f, StartSpread = 0.004f,
    };

    public static void Group(ModelBuilder model)
    {
        for (int candle = 0; candle < 5; candle++)
            AddCandle(model, new((model.RandomValue(candle) - 0.5f) * 0.8f, 0, (model.RandomValue(candle, 1) - 0.5f) * 0.5f),
                0.14f + 0.26f * model.RandomValue(candle, 2));
        model.Light(new(0, 0.7f, 0.1f), ModelColours.AltarLight * 3.4f, 7.5f);
    }

    public static void AddCandle(ModelBuilder model, Vector3 position, float height) => model
        .Add(Surfaces.Smooth, mesh => BuildWax(mesh, height), Wax, gloss: 0.3f, glow: 0.4f, position: position)
        .Add(Surfaces.Plain, mesh => BuildFlame(mesh, height), Flame, gloss: 0.1f, glow: 2.2f, position: position);

    /// <summary>The upper end is brighter, because the flame shines through it.</summary>
    static void BuildWax(MeshBuilder mesh, float height)
    {
        (float height, float radius, float brightness)[] rings = [(0, 0.056f, 0.5f), (0.35f * height, 0.049f, 0.58f),
            (height - 0.06f, 0.045f, 0.9f), (height, 0.042f, 1.25f), (height - 0.014f, 0.004f, 1.3f)];
        mesh.Sheet(7, rings.Length - 1, (u, v) =>
        {
            var (from, to, t) = RingsAt(v);
            float radius = float.Lerp(from.radius, to.radius, t);
            return new(Sin(u * Tau) * radius, float.Lerp(from.height, to.height, t), Cos(u * Tau) * radius);
        }, (u, v) => new(u, v), brightness: (_, v) =>
        {
            var (from, to, t) = RingsAt(v);
            return float.Lerp(from.brightness, to.brightness, t);
        });

        ((float height, float radius, float brightness) from, (float height, float radius, float brightness) to, float t) RingsAt(float v)
        {
            int ring = Math.Min((int)(v * (rings.Length - 1)), rings.Length - 2);
            return (rings[ring], rings[ring + 1], v * (rings.Length - 1) - ring);
        }
    }

    static void BuildFlame(MeshBuilder mesh, float height) => mesh.Sheet(6, 4, (u, v) =>
    {
        float radius = 0.004f + 0.075f * v * (1 - v) * (1.5f - v);   // widest below its middle
        return new(Sin(u * Tau) * radius, height + 0.005f + 0.14f * v, Cos(u * Tau) * radius);
    }, (u, v) => new(u, v), brightness: (_, v) => 0.7f + 0.6f * v);

    /// <summary>Three candles on a wall. Also the switch of a secret door, which rotates the whole model.</summary>
    public static void CandleHolder(ModelBuilder model)
    {
        model.Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, 0, ModelBuilder.WallZ + 0.05f), new(0.09f, 0.24f, 0.04f));
            mesh.Box(new(0, 0, ModelBuilder.WallZ + 0.2f), new(0.03f, 0.03f, 0.16f));
            mesh.Box(new(0, 0, ModelBuilder.WallZ + 0.34f), new(0.34f, 0.03f, 0.03f));
            foreach (int arm in (int[])[-1, 0, 1])
                mesh.Box(new(arm * 0.31f, 0.05f, ModelBuilder.WallZ + 0.34f), new(0.06f, 0.015f, 0.06f));
        }, 0xB8904A, gloss: 0.85f);
        foreach (int arm in (int[])[-1, 0, 1])
            AddCandle(model, new(arm * 0.31f, 0.06f, ModelBuilder.WallZ + 0.34f), 0.17f);
        model.Light(new(0, 0.4f, ModelBuilder.WallZ + 0.6f), ModelColours.AltarLight * 3.5f, 8);
    }

    /// <summary>Forty candles around painted signs. One candle has fallen over.</summary>
    public static void RitualCircle(ModelBuilder model)
    {
        const float Outer = 2.06f, Inner = 1.68f;
        model.Add(Surfaces.Leather, mesh =>
        {
            PaintRing(mesh, Outer, 0.1f, 0.013f);
            PaintRing(mesh, Inner, 0.05f, 0.013f);
            for (int line = 0; line < 5; line++)
                PaintStroke(mesh, OnCircle(line * 2 / 5f, Inner + 0.05f), OnCircle((line * 2 + 2) / 5f, Inner + 0.02f),
                    0.062f, 0.015f + 0.001f * line);
            for (int sign = 0; sign < 15; sign++)
                PaintSign(mesh,
                    Matrix3x2.CreateTranslation(0, (Outer + Inner) / 2) * Matrix3x2.CreateRotation((sign + 0.5f) * Tau / 15), sign * 7 % 5);
        }, 0x64140E, gloss: 0.8f, glow: 0.12f);

        const int Candles = 40;
        model.Add(Surfaces.Smooth, mesh => ForEachCandle(mesh, BuildWax), Wax, gloss: 0.3f, glow: 0.4f);
        model.Add(Surfaces.Plain, mesh => ForEachCandle(mesh, BuildFlame), Flame, gloss: 0.1f, glow: 2.2f);
        for (int side = 0; side < 3; side++)
            model.Light(new(Sin(side * 2.1f) * 1.9f, 0.7f, Cos(side * 2.1f) * 1.9f), ModelColours.AltarLight * 2.2f, 7);
        for (int glow = 0; glow < 10; glow++)
            model.Emit(CandleGlow, new(Sin(glow * Tau / 10) * 2.25f, 0.32f, Cos(glow * Tau / 10) * 2.25f));

        void ForEachCandle(MeshBuilder mesh, Action<MeshBuilder, float> build)
        {
            for (int candle = 0; candle < Candles; candle++)
            {
                bool hasFallen = candle == 0;
                Matrix4x4 pose = hasFallen ? Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation(0, 0.05f, 0) : Matrix4x4.Identity;
                mesh.Transform = pose * Matrix4x4.CreateTranslation(0, 0, 2.25f + 0.07f * model.RandomValue(candle, 1))
                    * Matrix4x4.CreateRotationY(candle * Tau / Candles);
                build(mesh, 0.1f + 0.15f * model.RandomValue(candle));   // low enough to step over
            }
        }
    }

    static Vector2 OnCircle(float turns, float radius) => new(Sin(turns * Tau) * radius, Cos(turns * Tau) * radius);

    static void PaintRing(MeshBuilder mesh, float radius, float width, float height) =>
        Paint(mesh, 60, u => OnCircle(u, radius + 0.02f * Sin(u * 5 * Tau)), width, height);

    /// <summary>A brush stroke on the floor, thin and pale where the brush was dry.</summary>
    static void Paint(MeshBuilder mesh, int steps, Func<float, Vector2> path, float width, float height, float thinEnd = 1)
    {
        mesh.Sheet(steps, 1, (u, v) =>
        {
            Vector2 point = path(u), direction = Vector2.Normalize(path(u + 0.01f) - path(u - 0.01f));
            float offset = width * float.Lerp(1, thinEnd, u) * (0.55f + 0.9f * Wetness(point)) * (v - 0.5f);
            return new(point.X - direction.Y * offset, height, point.Y + direction.X * offset);
        }, (u, v) => new(u * steps * 0.2f, v * 0.2f), flipped: true, brightness: (u, _) => 0.6f + 0.6f * Wetness(path(u)));

        static float Wetness(Vector2 point) => Noise.Soft(point.X * 3 + 20, point.Y * 3 + 20, 5);
    }

    static void PaintStroke(MeshBuilder mesh, Vector2 from, Vector2 to, float width, float height) =>
        Paint(mesh, 14, u => Vector2.Lerp(from, to, u), width, height, thinEnd: 0.35f);

    /// <summary>One of five signs between the two rings.</summary>
    static void PaintSign(MeshBuilder mesh, Matrix3x2 transform, int sign)
    {
        const float HalfSize = 0.11f;
        (float x, float y, float toX, float toY)[] strokes = sign switch
        {
            0 => [(0, -1, 0, 1), (-0.7f, 0.3f, 0.7f, 0.9f)],
            1 => [(-0.6f, -1, 0, 1), (0, 1, 0.6f, -1), (-0.5f, -0.3f, 0.5f, -0.3f)],
            2 => [(-0.5f, 1, -0.5f, -1), (-0.5f, 1, 0.6f, 0.2f), (0.6f, 0.2f, -0.5f, -0.3f)],
            3 => [(0.5f, 1, -0.5f, 0.1f), (-0.5f, 0.1f, 0.5f, -0.1f), (0.5f, -0.1f, -0.5f, -1)],
            _ => [(0, -1, 0, 0.9f), (0, 0, -0.7f, 0.8f), (0, 0, 0.7f, 0.8f)],
        };
        foreach (var (x, y, toX, toY) in strokes)
            Paint(mesh, 2, u => Vector2.Transform(Vector2.Lerp(new(x, y), new(toX, toY), u) * HalfSize, transform), 0.032f, 0.013f, thinEnd: 0.5f);
    }

    /// <summary>
    /// Three candle stubs in a dish. Variant 1 is for a table that is seen from above: its flames burn towards the upper edge of the screen.
    /// </summary>
    public static void TableCandles(ModelBuilder model)
    {
        model.Add(Surfaces.Metal, mesh =>
        {
            mesh.Loft(24, 1,
                Circle(0, 0.02f), Circle(0, 0.17f), Circle(0.045f, 0.235f), Circle(0.05f, 0.22f), Circle(0.012f, 0.165f), Circle(0.012f, 0.02f));
            mesh.Hoop(20, new(0.28f, 0.035f, 0), 0.06f, 0.014f);
        }, 0x32281E, gloss: 0.6f);
        for (int stub = 0; stub < 3; stub++)
            AddStub(model, new(Sin(stub * 2.1f + 0.4f) * 0.092f, 0.01f, Cos(stub * 2.1f + 0.4f) * 0.092f), 0.08f + 0.055f * stub);
        model.Emit(ParticleRecipes.LampGlow, new(0, 0.3f, 0)).Light(new(0, 1.3f, 0), new Vector3(1, 0.62f, 0.28f) * 4.4f, 7.5f).Shadow(0.35f);
    }

    /// <summary>A thick candle with a pool of molten wax around its wick, and drops that ran down its side.</summary>
    static void AddStub(ModelBuilder model, Vector3 foot, float height)
    {
        const float Radius = 0.06f;
        model.Add(Surfaces.Smooth, mesh =>
            {
                mesh.Loft(16, 1, Circle(0, Radius * 1.35f), Circle(0.012f, Radius * 1.1f), Circle(height - 0.01f, Radius),
                    Circle(height, Radius * 0.9f), Circle(height - 0.012f, Radius * 0.72f));
                for (int drop = 0; drop < 3; drop++)
                {
                    float angle = drop * 2.3f + height * 30, length = height * (0.2f + 0.1f * drop);
                    mesh.Ball(new(Sin(angle) * Radius, height - 0.008f - length, Cos(angle) * Radius), new(0.012f, length, 0.012f), 6);
                }
            }, 0xB8A484, gloss: 0.3f, position: foot)
            .Add(Surfaces.Smooth, mesh => mesh.Loft(12, 1, Circle(height - 0.011f, Radius * 0.74f), Circle(height - 0.01f, 0.002f)),
                0xA85C20, gloss: 0.9f, glow: 0.35f, position: foot)
            .Add(Surfaces.Plain, mesh => mesh.Beam(new(0, height - 0.01f, 0), new(0.004f, height + 0.03f, 0), 0.005f, 0.005f),
                0x140C08, gloss: 0, position: foot)
            .Emit(candleFlame, foot + new Vector3(0, height + 0.02f, 0) + 0.06f * (model.Variant == 1 ? Vector3.UnitZ : Vector3.UnitY));
    }

    /// <summary>As tall as a hooded person. Variant 1 has fallen over, 2 stands behind a rail.</summary>
    public static void TallCandle(ModelBuilder model)
    {
        if (model.Variant == 1)
        {
            model.Add(Surfaces.Smooth, mesh => mesh.Beam(new(-0.9f, 0.2f, 0), new(0.9f, 0.2f, 0.25f), 0.2f, 0.2f), 0xE8DCC0, gloss: 0.3f);
            return;
        }
        AddThickCandle(model, Vector3.Zero, 1.5f);
        model.Light(new(0, 2.3f, 0.3f), ModelColours.Candlelight * 3.5f, 9).Shadow(0.5f);
        if (model.Variant == 2)
            model.Add(Surfaces.Wood, mesh =>
            {
                foreach (int side in BothSides)
                {
                    mesh.Box(new(side * 0.8f, 0.5f, 0.6f), new(0.05f, 0.5f, 0.05f));
                    mesh.Box(new(side * 0.8f, 0.5f, -0.6f), new(0.05f, 0.5f, 0.05f));
                    mesh.Box(new(side * 0.8f, 0.95f, 0), new(0.05f, 0.05f, 0.6f));
                }
                mesh.Box(new(0, 0.95f, 0.6f), new(0.85f, 0.05f, 0.05f));
            }, 0xA88058);
    }

    public static void AddThickCandle(ModelBuilder model, Vector3 position, float height) => model
        .Add(Surfaces.Smooth, mesh => mesh.Loft(8, 1, Circle(0, height * 0.16f), Circle(height, height * 0.14f), Circle(height + 0.01f, 0.01f)),
            0xF0E4C8, gloss: 0.3f, glow: 0.3f, position: position)
        .Add(Surfaces.Plain, mesh => mesh.Loft(6, 1, Circle(0, 0.01f), Circle(height * 0.1f, height * 0.09f), Circle(height * 0.42f, 0.005f)),
            0xFFC060, gloss: 0, glow: 6, position: position + new Vector3(0, height + 0.03f, 0));

    /// <summary>A candle under a coat. Its light is visible from the stairs.</summary>
    public static void CoveredCandle(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh => mesh.Sheet(18, 6, (u, v) =>
        {
            float angle = u * Tau, distance = 0.06f + 0.36f * v + 0.05f * v * Sin(angle * 5);
            return new(Cos(angle) * distance, 0.55f - 0.43f * v * v, Sin(angle) * distance);
        }, (u, v) => new(u * 2, v)), 0x34465A, gloss: 0.1f, glow: 0.08f, isTwoSided: true)
        .Add(Surfaces.Plain, mesh => mesh.Loft(12, 1, Circle(0.01f, 0.3f), Circle(0.08f, 0.28f), Circle(0.1f, 0.01f)), 0xFFB050, gloss: 0.1f, glow: 1.4f)
        .Emit(ParticleRecipes.LampGlow with { Size = (1.1f, 1.2f) }, new(0, 0.3f, 0))
        .Light(new(0, 0.5f, 0.3f), ModelColours.LanternLight * 6, 10);
}
