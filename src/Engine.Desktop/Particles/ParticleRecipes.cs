namespace Engine.Desktop;

static class ParticleRecipes
{
    public static readonly ParticleRecipe Flame = new(Sprites.Flame)
    {
        PerSecond = 26, Life = 0.55f, Size = (0.34f, 0.10f), Colour = (0xFFC060, 0xD8300A), Alpha = 0.55f,
        Velocity = new(0, 0.95f, 0), SpeedSpread = 0.10f, StartSpread = 0.045f,
    };

    /// <summary>A fire that is too high to step over.</summary>
    public static readonly ParticleRecipe Blaze = new(Sprites.Flame)
    {
        PerSecond = 16, Life = 0.9f, Size = (1.0f, 0.25f), Colour = (0xFFC060, 0xD8300A), Alpha = 0.62f,
        Velocity = new(0, 2.6f, 0), SpeedSpread = 0.35f, StartSpread = 0.2f,
    };

    public static readonly ParticleRecipe FlameCore = new(Sprites.Dot)
    {
        PerSecond = 14, Life = 0.30f, Size = (0.30f, 0.12f), Colour = (0xFFE9B0, 0xFF9030), Alpha = 0.75f,
        Velocity = new(0, 0.6f, 0), SpeedSpread = 0.05f, StartSpread = 0.02f,
    };

    public static readonly ParticleRecipe Ember = new(Sprites.Dot)
    {
        PerSecond = 5, Life = 1.5f, Size = (0.035f, 0.015f), Colour = (0xFFC070, 0xFF4010), Alpha = 0.95f,
        Velocity = new(0, 0.9f, 0), SpeedSpread = 0.35f, StartSpread = 0.06f, Gravity = -0.25f, Swirl = 0.5f,
    };

    public static readonly ParticleRecipe Smoke = new(Sprites.Smoke)
    {
        PerSecond = 4, Life = 2.8f, Size = (0.16f, 1.0f), Colour = (0x6A5648, 0x4A464E), Alpha = 0.10f, IsAdditive = false,
        Velocity = new(0, 0.65f, 0), SpeedSpread = 0.08f, StartSpread = 0.05f,
    };

    /// <summary>Glow in the air around a lamp.</summary>
    public static readonly ParticleRecipe LampGlow = new(Sprites.Dot)
    {
        PerSecond = 1, Life = 3, Size = (1.5f, 1.7f), Colour = (0xFFB060, 0xFFA050), Alpha = 0.16f, CameraOffset = 0.5f,
    };

    /// <summary>Glow in the air around a crystal.</summary>
    public static ParticleRecipe CrystalGlow(int colour, float height) => new(Sprites.Dot)
    {
        PerSecond = 1, Life = 4, Size = (height * 2.2f, height * 2.5f), Colour = (colour, colour), Alpha = 0.08f, StartSpread = height * 0.1f,
    };

    /// <summary>Reflections of moonlight on water.</summary>
    public static readonly ParticleRecipe Glitter = new(Sprites.Star)
    {
        PerSecond = 7, Life = 0.7f, Size = (0.05f, 0.10f), Colour = (0xC8E4FF, 0x90B8E0), Alpha = 0.5f, StartSpread = 2.4f, Velocity = new(0.2f, 0, 0),
    };

    /// <summary>Sparkles on a small object, so that it is noticed even between leaves.</summary>
    public static readonly ParticleRecipe Sparkle = new(Sprites.Star)
    {
        PerSecond = 2.2f, Life = 0.6f, Size = (0.12f, 0.34f), Colour = (0xFFFFFF, 0xFFF0D0), Alpha = 0.7f, StartSpread = 0.09f,
    };

    /// <summary>Single glints on an object that still holds something.</summary>
    public static readonly ParticleRecipe Glint = new(Sprites.Star)
    {
        PerSecond = 0.6f, Life = 1.4f, Size = (0.42f, 0.24f), Colour = (0xFFF8E4, 0xFFE0A8), Alpha = 0.9f, StartSpread = 0.2f,
    };

    /// <summary>Wide, faint beams that fade in and out: moonlight in haze.</summary>
    public static readonly ParticleRecipe MoonBeam = new(Sprites.Beam)
    {
        PerSecond = 1.1f, Life = 7, Size = (1.5f, 1.7f), Colour = (0x7098D8, 0x7098D8), Alpha = 0.10f, StartSpread = 0.55f, SpeedSpread = 0.03f,
    };

    /// <summary>Beam of light from a lamp that highlights one spot.</summary>
    public static readonly ParticleRecipe LampBeam = new(Sprites.Beam)
    {
        PerSecond = 1.2f, Life = 6, Size = (1.3f, 1.5f), Colour = (0xA8FFE8, 0xA8FFE8), Alpha = 0.02f, StartSpread = 0.25f, SpeedSpread = 0.02f,
    };

    public static readonly ParticleRecipe MoonDust = new(Sprites.Dot)
    {
        PerSecond = 9, Life = 7, Size = (0.022f, 0.022f), Colour = (0xC0D8FF, 0xC0D8FF), Alpha = 0.55f,
        Velocity = new(0.01f, -0.05f, 0), SpeedSpread = 0.05f, StartSpread = 1.6f,
    };

    /// <summary>Dust in the air, lit by a lamp.</summary>
    public static readonly ParticleRecipe LampDust = MoonDust with { PerSecond = 4, Colour = (0xFFC888, 0xFFB878), Alpha = 0.5f, StartSpread = 1.3f };

    public static readonly ParticleRecipe ChimneySmoke = new(Sprites.Smoke)
    {
        PerSecond = 5, Life = 5, Size = (0.5f, 2.6f), Colour = (0xB89A90, 0x8A8090), Alpha = 0.16f, IsAdditive = false,
        Velocity = new(0.25f, 0.9f, 0), SpeedSpread = 0.1f, StartSpread = 0.08f,
    };

    /// <summary>Smoke of a cooking fire, visible above the trees.</summary>
    public static readonly ParticleRecipe CampSmoke = ChimneySmoke with
    {
        Life = 6, Size = (0.25f, 2.2f), Colour = (0xA08474, 0x747084), Alpha = 0.2f, Velocity = new(0.14f, 1.1f, 0),
    };

    public static readonly ParticleRecipe Steam = new(Sprites.Smoke)
    {
        PerSecond = 3, Life = 4, Size = (0.5f, 1.7f), Colour = (0xC8D4D8, 0x98A4A8), Alpha = 0.10f, IsAdditive = false,
        Velocity = new(0, 0.4f, 0), SpeedSpread = 0.08f, StartSpread = 0.4f,
    };

    /// <summary>Breath that condenses on a glass pane, grows and fades.</summary>
    public static readonly ParticleRecipe BreathOnGlass = new(Sprites.Smoke)
    {
        PerSecond = 0.4f, Life = 3.6f, Size = (0.14f, 0.62f), Colour = (0xC8E8DC, 0xA8D0C4), Alpha = 0.5f, IsAdditive = false,
    };

    /// <summary>Cold vapour that comes out of a gap and spreads along the floor.</summary>
    public static readonly ParticleRecipe ColdBreath = new(Sprites.Smoke)
    {
        PerSecond = 2.2f, Life = 4.5f, Size = (0.2f, 1.1f), Colour = (0xC8E8DC, 0x8CB4A8), Alpha = 0.32f, IsAdditive = false,
        Velocity = new(0, -0.1f, 0), SpeedSpread = 0.12f, StartSpread = 0.1f,
    };

    /// <summary>Slow bubbles in molten slag.</summary>
    public static readonly ParticleRecipe SlagBubble = new(Sprites.Dot)
    {
        PerSecond = 0.45f, Life = 2.4f, Size = (0.05f, 0.62f), Colour = (0xFF7020, 0xFFD080),
        Alpha = 0.9f, Velocity = new(0, 0.03f, 0), StartSpread = 0.35f,
    };

    /// <summary>Ring on the surface after a bubble has burst.</summary>
    public static readonly ParticleRecipe SlagRipple = new(Sprites.Ring)
    {
        PerSecond = 0.45f, Life = 1.3f, Size = (0.3f, 1.1f), Colour = (0xFFC070, 0xFF5010), Alpha = 0.6f, StartSpread = 0.35f, IsFlat = true,
    };

    public static readonly ParticleRecipe Rain = new(Sprites.Streak)
    {
        PerSecond = 650, Life = 0.75f, Size = (0.035f, 0.035f), Colour = (0x90A8C0, 0x90A8C0), Alpha = 0.34f,
        Velocity = new(0.9f, -11, 0), SpeedSpread = 0.3f, StartSpread = 9, IsWeather = true,
    };

    public static readonly ParticleRecipe Firefly = new(Sprites.Dot)
    {
        PerSecond = 9, Life = 4, Size = (0.05f, 0.05f), Colour = (0xE8FF90, 0xC0FF60), Alpha = 0.8f,
        Velocity = new(0, 0.05f, 0), SpeedSpread = 0.25f, StartSpread = 6, Swirl = 0.6f,
    };
}
