using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Models for the chapel: candles, altar, pews, the bell, and a ritual circle.</summary>
static class ChapelThings
{
    const int Wax = 0xF0D8A8, Flame = 0xFF8A30;

    static readonly Vector3 CandleLight = new Vector3(1, 0.62f, 0.28f) * 1.3f;
    static readonly ParticleRecipe CandleGlow = ParticleRecipes.LampGlow with { Size = (0.95f, 1.1f), Alpha = 0.11f };

    static void AddCandle(ModelBuilder model, Vector3 at, float height) => model
        .Add(Surfaces.Skin, mesh => BuildWax(mesh, height), Wax, 0.3f, glow: 0.4f, at: at)
        .Add(Surfaces.Plain, mesh => BuildFlame(mesh, height), Flame, 0.1f, glow: 2.2f, at: at);

    /// <summary>The upper end is brighter, because the flame shines through it.</summary>
    static void BuildWax(MeshBuilder mesh, float height)
    {
        (float height, float radius, float tone)[] rings = [(0, 0.056f, 0.5f), (0.35f * height, 0.049f, 0.58f), (height - 0.06f, 0.045f, 0.9f), (height, 0.042f, 1.25f), (height - 0.014f, 0.004f, 1.3f)];
        mesh.Sheet(7, rings.Length - 1, (u, v) =>
        {
            var (from, to, share) = Between(v);
            float radius = float.Lerp(from.radius, to.radius, share);
            return new(Sin(u * Tau) * radius, float.Lerp(from.height, to.height, share), Cos(u * Tau) * radius);
        }, (u, v) => new(u, v), tone: (_, v) =>
        {
            var (from, to, share) = Between(v);
            return float.Lerp(from.tone, to.tone, share);
        });

        ((float height, float radius, float tone) from, (float height, float radius, float tone) to, float share) Between(float v)
        {
            int ring = Math.Min((int)(v * (rings.Length - 1)), rings.Length - 2);
            return (rings[ring], rings[ring + 1], v * (rings.Length - 1) - ring);
        }
    }

    static void BuildFlame(MeshBuilder mesh, float height) => mesh.Sheet(6, 4, (u, v) =>
    {
        float radius = 0.004f + 0.075f * v * (1 - v) * (1.5f - v);   // widest below its middle
        return new(Sin(u * Tau) * radius, height + 0.005f + 0.14f * v, Cos(u * Tau) * radius);
    }, (u, v) => new(u, v), tone: (_, v) => 0.7f + 0.6f * v);

    /// <summary>Forty candles around painted signs. One candle has fallen over.</summary>
    public static void RitualCircle(ModelBuilder model)
    {
        const float Outer = 2.06f, Inner = 1.68f;
        model.Add(Surfaces.Leather, mesh =>
        {
            PaintRing(mesh, Outer, 0.1f, 0.013f);
            PaintRing(mesh, Inner, 0.05f, 0.013f);
            for (int line = 0; line < 5; line++)
                PaintStroke(mesh, OnCircle(line * 2 / 5f, Inner + 0.05f), OnCircle((line * 2 + 2) / 5f, Inner + 0.02f), 0.062f, 0.015f + 0.001f * line);
            for (int sign = 0; sign < 15; sign++)
                PaintSign(mesh, Matrix3x2.CreateTranslation(0, (Outer + Inner) / 2) * Matrix3x2.CreateRotation((sign + 0.5f) * Tau / 15), sign * 7 % 5);
        }, 0x64140E, 0.8f, glow: 0.12f);

        const int Candles = 40;
        model.Add(Surfaces.Skin, mesh => ForEachCandle(mesh, BuildWax), Wax, 0.3f, glow: 0.4f);
        model.Add(Surfaces.Plain, mesh => ForEachCandle(mesh, BuildFlame), Flame, 0.1f, glow: 2.2f);
        for (int side = 0; side < 3; side++)
            model.Light(new(Sin(side * 2.1f) * 1.9f, 0.7f, Cos(side * 2.1f) * 1.9f), CandleLight * 2.2f, 7);
        for (int glow = 0; glow < 10; glow++)
            model.Emit(CandleGlow, new(Sin(glow * Tau / 10) * 2.25f, 0.32f, Cos(glow * Tau / 10) * 2.25f));

        void ForEachCandle(MeshBuilder mesh, Action<MeshBuilder, float> build)
        {
            for (int candle = 0; candle < Candles; candle++)
            {
                bool hasFallen = candle == 0;
                Matrix4x4 stand = hasFallen ? Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation(0, 0.05f, 0) : Matrix4x4.Identity;
                mesh.Transform = stand * Matrix4x4.CreateTranslation(0, 0, 2.25f + 0.07f * model.Chance(candle, 1)) * Matrix4x4.CreateRotationY(candle * Tau / Candles);
                build(mesh, 0.1f + 0.15f * model.Chance(candle));   // low enough to step over
            }
        }
    }

    static Vector2 OnCircle(float turns, float radius) => new(Sin(turns * Tau) * radius, Cos(turns * Tau) * radius);

    static void PaintRing(MeshBuilder mesh, float radius, float width, float height) =>
        Paint(mesh, 60, u => OnCircle(u, radius + 0.02f * Sin(u * 5 * Tau)), width, height);

    static void PaintStroke(MeshBuilder mesh, Vector2 from, Vector2 to, float width, float height) =>
        Paint(mesh, 14, u => Vector2.Lerp(from, to, u), width, height, thinEnd: 0.35f);

    /// <summary>A brush stroke on the floor, thin and pale where the brush was dry.</summary>
    static void Paint(MeshBuilder mesh, int steps, Func<float, Vector2> line, float width, float height, float thinEnd = 1)
    {
        mesh.Sheet(steps, 1, (u, v) =>
        {
            Vector2 at = line(u), ahead = Vector2.Normalize(line(u + 0.01f) - line(u - 0.01f));
            float wide = width * float.Lerp(1, thinEnd, u) * (0.55f + 0.9f * Wetness(at)) * (v - 0.5f);
            return new(at.X - ahead.Y * wide, height, at.Y + ahead.X * wide);
        }, (u, v) => new(u * steps * 0.2f, v * 0.2f), flipped: true, tone: (u, _) => 0.6f + 0.6f * Wetness(line(u)));

        static float Wetness(Vector2 at) => Noise.Soft(at.X * 3 + 20, at.Y * 3 + 20, 5);
    }

    /// <summary>One of five signs between the two rings.</summary>
    static void PaintSign(MeshBuilder mesh, Matrix3x2 place, int sign)
    {
        const float Half = 0.11f;
        (float x, float y, float toX, float toY)[] strokes = sign switch
        {
            0 => [(0, -1, 0, 1), (-0.7f, 0.3f, 0.7f, 0.9f)],
            1 => [(-0.6f, -1, 0, 1), (0, 1, 0.6f, -1), (-0.5f, -0.3f, 0.5f, -0.3f)],
            2 => [(-0.5f, 1, -0.5f, -1), (-0.5f, 1, 0.6f, 0.2f), (0.6f, 0.2f, -0.5f, -0.3f)],
            3 => [(0.5f, 1, -0.5f, 0.1f), (-0.5f, 0.1f, 0.5f, -0.1f), (0.5f, -0.1f, -0.5f, -1)],
            _ => [(0, -1, 0, 0.9f), (0, 0, -0.7f, 0.8f), (0, 0, 0.7f, 0.8f)],
        };
        foreach (var (x, y, toX, toY) in strokes)
            Paint(mesh, 2, u => Vector2.Transform(Vector2.Lerp(new(x, y), new(toX, toY), u) * Half, place), 0.032f, 0.013f, thinEnd: 0.5f);
    }

    public static void Candles(ModelBuilder model)
    {
        for (int candle = 0; candle < 5; candle++)
            AddCandle(model, new((model.Chance(candle) - 0.5f) * 0.8f, 0, (model.Chance(candle, 1) - 0.5f) * 0.5f),
                0.14f + 0.26f * model.Chance(candle, 2));
        model.Light(new(0, 0.7f, 0.1f), CandleLight * 3.4f, 7.5f);
    }

    /// <summary>Three candles on a wall. The holder is a switch, so it turns as a whole.</summary>
    public static void CandleHolder(ModelBuilder model)
    {
        model.Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, 0, ModelBuilder.Wall + 0.05f), new(0.09f, 0.24f, 0.04f));
            mesh.Box(new(0, 0, ModelBuilder.Wall + 0.2f), new(0.03f, 0.03f, 0.16f));
            mesh.Box(new(0, 0, ModelBuilder.Wall + 0.34f), new(0.34f, 0.03f, 0.03f));
            foreach (int arm in (int[])[-1, 0, 1])
                mesh.Box(new(arm * 0.31f, 0.05f, ModelBuilder.Wall + 0.34f), new(0.06f, 0.015f, 0.06f));
        }, 0xB8904A, 0.85f);
        foreach (int arm in (int[])[-1, 0, 1])
            AddCandle(model, new(arm * 0.31f, 0.06f, ModelBuilder.Wall + 0.34f), 0.17f);
        model.Light(new(0, 0.4f, ModelBuilder.Wall + 0.6f), CandleLight * 3.5f, 8);
    }

    public static void Altar(ModelBuilder model)
    {
        model.Add(model.Look.Trim, mesh =>
        {
            mesh.Box(new(0, 0.1f, 0), new(1.25f, 0.1f, 0.65f), 0.5f);
            mesh.Box(new(0, 0.55f, 0), new(1.0f, 0.36f, 0.45f), 0.5f);
            mesh.Box(new(0, 1.0f, 0), new(1.2f, 0.09f, 0.6f), 0.5f);
        }, 0xE0DCD4, 0.4f);
        model.Add(Surfaces.Cloth, mesh => mesh.Sheet(8, 10, (u, v) =>
        {
            float z = v < 0.5f ? 0.62f : 0.62f - (v - 0.5f) * 2.4f, y = v < 0.5f ? 0.45f + v * 1.3f : 1.105f;
            return new((2 * u - 1) * 0.45f, y, z);
        }, (u, v) => new(u, v * 2)), 0x642428, 0.1f, isTwoSided: true);
        model.Add(Surfaces.Metal, mesh => mesh.Loft(12, 1, Round(1.11f, 0.16f), Round(1.14f, 0.05f), Round(1.3f, 0.04f),
            Round(1.36f, 0.15f), Round(1.5f, 0.17f), Round(1.48f, 0.14f), Round(1.38f, 0.02f)), 0xE0B050, 0.95f);
        AddCandle(model, new(-0.9f, 1.09f, 0), 0.3f);
        AddCandle(model, new(0.9f, 1.09f, 0), 0.24f);
        model.Light(new(0, 1.9f, 0.4f), CandleLight * 4, 9).Shadow(1.6f);
    }

    public static void Pew(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        mesh.Beam(new(-1.1f, 0.45f, 0), new(1.1f, 0.45f, 0), 0.2f, 0.04f);
        mesh.Beam(new(-1.1f, 0.68f, -0.18f), new(1.1f, 0.68f, -0.18f), 0.025f, 0.1f);
        mesh.Beam(new(-1.1f, 0.92f, -0.21f), new(1.1f, 0.92f, -0.21f), 0.03f, 0.11f);
        foreach (int side in BothSides)
        {
            mesh.Beam(new(side * 1.1f, 0, -0.2f), new(side * 1.1f, 1.08f, -0.23f), 0.05f, 0.06f);
            mesh.Beam(new(side * 1.1f, 0, 0.15f), new(side * 1.1f, 0.64f, 0.15f), 0.05f, 0.06f);
            mesh.Beam(new(side * 1.1f, 0.66f, -0.2f), new(side * 1.1f, 0.66f, 0.24f), 0.06f, 0.03f);   // armrest
        }
    }, 0xB08C68, 0.3f).Shadow(1.2f);

    /// <summary>A bell that lies on its side, without a clapper.</summary>
    public static void FallenBell(ModelBuilder model)
    {
        Matrix4x4 onItsSide = Matrix4x4.CreateTranslation(0, -0.6f, 0) * Matrix4x4.CreateRotationZ(-1.93f) * Matrix4x4.CreateRotationY(0.45f) * Matrix4x4.CreateTranslation(0, 0.65f, 0);
        model.Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = onItsSide;
            mesh.Loft(28, 0.8f, Round(0, 0.86f), Round(0.03f, 0.92f), Round(0.1f, 0.9f), Round(0.16f, 0.82f), Round(0.34f, 0.69f), Round(0.62f, 0.59f), Round(0.95f, 0.54f),
                Round(1.14f, 0.5f), Round(1.25f, 0.38f), Round(1.29f, 0.12f), Round(1.3f, 0.01f));
            foreach (var (height, radius) in ((float, float)[])[(0.24f, 0.775f), (0.29f, 0.74f), (1.02f, 0.545f)])
                mesh.Loft(28, 1, Round(height, radius - 0.03f), Round(height + 0.012f, radius + 0.012f), Round(height + 0.03f, radius + 0.006f), Round(height + 0.04f, radius - 0.05f));
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.2f, 1.24f, 0), new(side * 0.13f, 1.52f, 0), 0.05f, 0.05f);   // the crown, where it was attached
            mesh.Box(new(0, 1.53f, 0), new(0.2f, 0.05f, 0.06f));
            mesh.Box(new(0, 1.4f, 0), new(0.05f, 0.14f, 0.2f));
        }, 0x6C5A42, 0.7f);
        model.Add(Surfaces.Metal, mesh =>
        {
            mesh.Transform = onItsSide;
            mesh.Sheet(20, 5, (u, v) => new(Sin(u * Tau) * InsideAt(v), 0.01f + 1.1f * v, Cos(u * Tau) * InsideAt(v)), (u, v) => new(u * 3, v), flipped: true, tone: (_, v) => 1 - 0.7f * v);
            mesh.Sheet(12, 1, (u, v) => new(Sin(u * Tau) * InsideAt(1) * v, 1.1f, Cos(u * Tau) * InsideAt(1) * v), (u, v) => new(u, v), flipped: true, tone: (_, _) => 0.3f);
        }, 0x4A3C2A, 0.3f, isTwoSided: true).Shadow(1.4f, 0.7f);

        static float InsideAt(float v) => 0.84f - 0.62f * v + 0.2f * v * v;
    }

    /// <summary>Moonlight through a hole in the roof. The vault above leaves a hole for it.</summary>
    public static void HoleInRoof(ModelBuilder model) => model.BreaksRoof()
        .Add(Surfaces.Plain, mesh => mesh.Sheet(12, 4, (u, v) => new Vector3(Sin(u * Tau) * (1 - v), 0, Cos(u * Tau) * (1 - v)) * 5, (u, v) => new(u, v)), 0x10182C, 0, glow: 1, at: new(0, 13, 0))
        .Light(new(0.9f, 12, 0.7f), new Vector3(0.36f, 0.66f, 1.25f) * 62, 40)
        .Emit(ParticleRecipes.MoonBeam, new(0, 3.6f, 0))
        .Emit(ParticleRecipes.MoonDust, new(0, 3, 0));

    public static void Shelf(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Box(new(side * 0.85f, 1.1f, ModelBuilder.Wall + 0.2f), new(0.04f, 1.1f, 0.2f));
            for (int board = 0; board < 4; board++)
                mesh.Box(new(0, 0.25f + board * 0.6f, ModelBuilder.Wall + 0.2f), new(0.83f, 0.025f, 0.2f));
        }, 0x8A6448, 0.25f);
        model.Add(Surfaces.Leather, mesh =>
        {
            for (int board = 0; board < 3; board++)
            {
                float pots = 0.2f + 0.5f * model.Chance(board, 1);   // width of the pots, which stand left or right of the books
                bool arePotsLeft = (board + model.Variant) % 2 == 0;
                Books.Fill(mesh, model, board, new(arePotsLeft ? -0.8f + pots : -0.8f, 0.275f + board * 0.6f, ModelBuilder.Wall + 0.06f), 1.6f - pots, 0.52f);
            }
        }, 0xFFFFFF, 0.5f);
        int[] glazes = [0xB08A50, 0x5A7468, 0x8A5A48];
        for (int board = 0; board < 3; board++)
        {
            int own = board;
            model.Add(Surfaces.Skin, mesh =>
            {
                float room = 0.2f + 0.5f * model.Chance(own, 1);
                for (float x = 0.09f; x < room - 0.08f; x += 0.19f)
                {
                    float height = 0.2f + 0.16f * model.Chance((int)(x * 100), own);
                    mesh.Transform = Matrix4x4.CreateTranslation((own + model.Variant) % 2 == 0 ? x - 0.8f : 0.8f - x, 0.275f + own * 0.6f, ModelBuilder.Wall + 0.2f);
                    mesh.Loft(10, 1, Round(0, 0.06f), Round(height * 0.35f, 0.083f), Round(height * 0.62f, 0.07f), Round(height * 0.78f, 0.034f),
                        Round(height, 0.042f), Round(height + 0.004f, 0.005f));
                }
            }, glazes[board], 0.8f);
        }
    }
}
