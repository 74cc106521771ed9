namespace Engine.Desktop;

/// <summary>Draws sparks and steam. The path of each particle depends only on the seed and the time, so there is no state between frames.</summary>
static class SparksDrawing
{
    const float Gravity = 1500;

    public static void Draw(Sparks sparks, WidgetBrush brush, Rectangle area)
    {
        foreach (Sparks.Burst burst in sparks.bursts)
        {
            float age = (float)(GameTime.unscaledNow - burst.began);
            var numbers = new RandomSequence(burst.seed);
            BeginBlendMode(burst.isSteam ? BlendMode.Alpha : BlendMode.Additive);
            if (!burst.isSteam)
                Shine(brush, area.Centre(), 420, 0xFFB050, 0.8f * (1 - age / 0.25f));
            for (int i = 0; i < burst.amount; i++)
                if (burst.isSteam)
                    DrawPuff(numbers, age, brush, area);
                else
                    DrawSpark(numbers, age, brush, area.Centre());
            EndBlendMode();
        }
    }

    static void DrawSpark(RandomSequence numbers, float age, WidgetBrush brush, Vector2 from)
    {
        float angle = numbers.Range(-PI, 0f), speed = numbers.Range(160f, 1050f), life = numbers.Range(0.25f, 1f), thick = numbers.Range(1.5f, 4f);
        float left = 1 - age / life;
        if (left <= 0)
            return;
        Vector2 direction = new Vector2(Cos(angle), Sin(angle) * 0.9f - 0.15f) * speed;
        Vector2 head = Place(age), tail = Place(Math.Max(0, age - 0.035f));
        DrawLineEx(from + tail * brush.Unit, from + head * brush.Unit, Math.Max(1, thick * brush.Unit * (0.4f + 0.6f * left)),
            brush.Ink(Colour.Lerp(Colour.Parse("E8400C"), Colour.Parse("FFF0B8"), left * left).WithAlpha(Math.Min(1, left * 2))));

        // Position relative to the start, with air resistance and gravity.
        Vector2 Place(float time) => direction * (1 - Exp(-2.2f * time)) / 2.2f + new Vector2(0, Gravity * time * time / 2);
    }

    static void DrawPuff(RandomSequence numbers, float age, WidgetBrush brush, Rectangle area)
    {
        float x = numbers.Range(-0.5f, 0.5f) * area.Width, drift = numbers.Range(-60f, 60f), rise = numbers.Range(120f, 260f);
        float size = numbers.Range(120f, 240f), life = numbers.Range(1.1f, Sparks.LongestLife), share = age / life;
        if (share < 1)
            Shine(brush, area.Centre() + new Vector2(x + drift * age * brush.Unit, -rise * age * (1 - share / 3) * brush.Unit),
                size * (0.5f + share), 0xC8C0B8, 0.3f * Math.Min(1, share * 6) * (1 - share));
    }

    static void Shine(WidgetBrush brush, Vector2 centre, float units, int colour, float opacity)
    {
        if (opacity <= 0)
            return;
        Texture2D glow = Plates.Glow;
        Vector2 size = new(units * brush.Unit);
        DrawTexturePro(glow, new(0, 0, glow.Width, glow.Height), new(centre - size / 2, size), default, 0, brush.Ink(colour, opacity));
    }
}
