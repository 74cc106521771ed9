using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Altars and shrines.</summary>
static class Altars
{
    public static void Altar(ModelBuilder model)
    {
        model.Add(model.Look.Trim, mesh =>
        {
            mesh.Box(new(0, 0.1f, 0), new(1.25f, 0.1f, 0.65f), 0.5f);
            mesh.Box(new(0, 0.55f, 0), new(1.0f, 0.36f, 0.45f), 0.5f);
            mesh.Box(new(0, 1.0f, 0), new(1.2f, 0.09f, 0.6f), 0.5f);
        }, 0xE0DCD4, gloss: 0.4f);
        model.Add(Surfaces.Cloth, mesh => mesh.Sheet(8, 10, (u, v) =>
        {
            float z = v < 0.5f ? 0.62f : 0.62f - (v - 0.5f) * 2.4f, y = v < 0.5f ? 0.45f + v * 1.3f : 1.105f;
            return new((2 * u - 1) * 0.45f, y, z);
        }, (u, v) => new(u, v * 2)), 0x642428, gloss: 0.1f, isTwoSided: true);
        model.Add(Surfaces.Metal, mesh => mesh.Loft(12, 1, Circle(1.11f, 0.16f), Circle(1.14f, 0.05f), Circle(1.3f, 0.04f),
            Circle(1.36f, 0.15f), Circle(1.5f, 0.17f), Circle(1.48f, 0.14f), Circle(1.38f, 0.02f)), 0xE0B050, gloss: 0.95f);
        Candles.AddCandle(model, new(-0.9f, 1.09f, 0), 0.3f);
        Candles.AddCandle(model, new(0.9f, 1.09f, 0), 0.24f);
        model.Light(new(0, 1.9f, 0.4f), ModelColours.AltarLight * 4, 9).Shadow(1.6f);
    }

    /// <summary>Driftwood and candles around a small hollow.</summary>
    public static void Shrine(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
            {
                for (int branch = 0; branch < 11; branch++)
                {
                    float angle = branch * Tau / 11, offset = 0.3f + 0.2f * model.RandomValue(branch);
                    mesh.Beam(new(Cos(angle) * (0.5f + offset), 0, Sin(angle) * 0.3f),
                        new(Cos(angle + 2.2f) * 0.34f, 0.86f + 0.5f * model.RandomValue(branch, 1), Sin(angle + 2.2f) * 0.2f), 0.05f, 0.045f);
                }
                mesh.Box(new(0, 0.88f, 0), new(0.85f, 0.05f, 0.32f), 0.5f, taper: 0.93f);
            }, 0xA8A090, gloss: 0.2f)
            .Add(Surfaces.Rock, mesh => mesh.Loft(14, 1,
                Circle(0.93f, 0.2f), Circle(1.0f, 0.24f), Circle(1.0f, 0.16f), Circle(0.94f, 0.1f), Circle(0.94f, 0.01f)), 0x50586A, gloss: 0.6f);
        for (int candle = 0; candle < 7; candle++)
        {
            Vector3 position = new(-0.72f + candle * 0.24f, 0.93f, candle % 2 == 0 ? 0.17f : -0.14f);
            if (Math.Abs(position.X) < 0.2f)
                continue;
            float height = 0.06f + 0.14f * model.RandomValue(candle, 2);
            model.Add(Surfaces.Smooth,
                mesh => mesh.Loft(8, 1, Circle(0, 0.05f), Circle(height, 0.04f), Circle(height + 0.002f, 0.005f)), 0xE0D4B8, gloss: 0.3f, position: position)
                .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, height + 0.05f, 0), new(0.016f, 0.04f, 0.016f), 6),
                    0xFFC060, gloss: 0.1f, glow: 4, position: position);
        }
        model.Light(new(0, 1.5f, 0.4f), ModelColours.LanternLight * 3.2f, 7).Shadow(0.9f);
    }
}
