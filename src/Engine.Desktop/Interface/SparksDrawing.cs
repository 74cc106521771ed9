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
            var random = new RandomSequence(burst.seed);
            BeginBlendMode(burst.isSteam ? BlendMode.Alpha : BlendMode.Additive);
            if (!burst.isSteam)
                DrawGlow(brush, area.Centre(), 420, 0xFFB050, 0.8f * (1 - age / 0.25f));
            for (int i = 0; i < burst.amount; i++)
                if (burst.isSteam)
                    DrawPuff(random, age, brush, area);
                else
                    DrawSpark(random, age, brush, area.Centre());
            EndBlendMode();
        }
    }

    static void DrawSpark(RandomSequence random, float age, WidgetBrush brush, Vector2 origin)
    {
        float angle = random.Range(-PI, 0f), speed = random.Range(160f, 1050f), life = random.Range(0.25f, 1f), thickness = random.Range(1.5f, 4f);
        float remaining = 1 - age / life;
        if (remaining <= 0)
            return;
        Vector2 direction = new Vector2(Cos(angle), Sin(angle) * 0.9f - 0.15f) * speed;
        Vector2 head = PositionAt(age), tail = PositionAt(Math.Max(0, age - 0.035f));
        DrawLineEx(origin + tail * brush.Unit, origin + head * brush.Unit, Math.Max(1, thickness * brush.Unit * (0.4f + 0.6f * remaining)),
            brush.ToColor(Colour.Lerp(Colour.Parse("E8400C"), Colour.Parse("FFF0B8"), remaining * remaining).WithAlpha(Math.Min(1, remaining * 2))));

        // Position relative to the start, with air resistance and gravity.
        Vector2 PositionAt(float time) => direction * (1 - Exp(-2.2f * time)) / 2.2f + new Vector2(0, Gravity * time * time / 2);
    }

    static void DrawPuff(RandomSequence random, float age, WidgetBrush brush, Rectangle area)
    {
        float x = random.Range(-0.5f, 0.5f) * area.Width, drift = random.Range(-60f, 60f), rise = random.Range(120f, 260f);
        float size = random.Range(120f, 240f), life = random.Range(1.1f, Sparks.LongestLife), progress = age / life;
        if (progress < 1)
            DrawGlow(brush, area.Centre() + new Vector2(x + drift * age * brush.Unit, -rise * age * (1 - progress / 3) * brush.Unit),
                size * (0.5f + progress), 0xC8C0B8, 0.3f * Math.Min(1, progress * 6) * (1 - progress));
    }

    static void DrawGlow(WidgetBrush brush, Vector2 centre, float units, int colour, float opacity)
    {
        if (opacity <= 0)
            return;
        Texture2D glow = Plates.Glow;
        Vector2 size = new(units * brush.Unit);
        DrawTexturePro(glow, new(0, 0, glow.Width, glow.Height), new(centre - size / 2, size), default, 0, brush.ToColor(colour, opacity));
    }
}
