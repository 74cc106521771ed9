namespace Engine.Desktop;

static class SpellLooks
{
    public static readonly SpellLook Fire = new(0xFF9040, LightSeconds: 0.8f,
        new SpellStage(new(Sprites.Flame)
        {
            PerSecond = 130, Life = 0.7f, Size = (0.95f, 0.25f), Colour = (0xFFC060, 0xD8300A), Alpha = 0.4f,
            Speed = new(0, 3.2f, 0), SpeedSpread = 0.9f, RingRadius = 0.45f, SpeedOutwards = 0.3f,
        }, From: 0, To: 0.6f, Height: 0.4f),
        new SpellStage(new(Sprites.Dot)
        {
            PerSecond = 30, Life = 0.45f, Size = (1.5f, 0.4f), Colour = (0xFFE0A0, 0xFF6018), Alpha = 0.4f,
        }, From: 0, To: 0.25f, Height: 1.1f),
        new SpellStage(new(Sprites.Dot)
        {
            PerSecond = 160, Life = 1.1f, Size = (0.07f, 0.02f), Colour = (0xFFE0A0, 0xFF4010),
            Speed = new(0, 3, 0), SpeedSpread = 1.8f, StartSpread = 0.2f, Fall = 5,
        }, From: 0, To: 0.3f, Height: 0.9f),
        new SpellStage(new(Sprites.Smoke)
        {
            PerSecond = 14, Life = 1.6f, Size = (0.5f, 1.5f), Colour = (0x2A2420, 0x141318), Alpha = 0.3f, IsLight = false,
            Speed = new(0, 1.1f, 0), SpeedSpread = 0.2f, StartSpread = 0.3f,
        }, From: 0.2f, To: 0.7f, Height: 1));

    public static readonly SpellLook Water = new(0x60B0FF, LightSeconds: 0.6f,
        new SpellStage(new(Sprites.Dot)
        {
            PerSecond = 900, Life = 0.8f, Size = (0.10f, 0.05f), Colour = (0xD8F4FF, 0x3A90E0), Alpha = 0.9f,
            Speed = new(0, 4.4f, 0), SpeedSpread = 0.7f, RingRadius = 0.35f, SpeedOutwards = 1.2f, Fall = 9,
        }, From: 0, To: 0.3f),
        new SpellStage(new(Sprites.Smoke)
        {
            PerSecond = 70, Life = 0.6f, Size = (0.5f, 0.9f), Colour = (0x90D0FF, 0x2060C0), Alpha = 0.3f,
            Speed = new(0, 2.4f, 0), SpeedSpread = 0.3f, StartSpread = 0.25f,
        }, From: 0, To: 0.35f),
        new SpellStage(new(Sprites.Smoke)
        {
            PerSecond = 120, Life = 0.9f, Size = (0.25f, 0.7f), Colour = (0xA0D8FF, 0x3070C0), Alpha = 0.3f,
            RingRadius = 0.4f, SpeedOutwards = 1.3f,
        }, From: 0, To: 0.2f));

    public static readonly SpellLook Healing = new(0xFFE080, LightSeconds: 1.4f,
        new SpellStage(new(Sprites.Star)
        {
            PerSecond = 40, Life = 1.3f, Size = (0.34f, 0.08f), Colour = (0xFFF4B0, 0x80E070),
            Speed = new(0, 2.4f, 0), SpeedSpread = 0.5f, RingRadius = 0.6f, Swirl = 0.8f,
        }, From: 0, To: 1),
        new SpellStage(new(Sprites.Dot)
        {
            PerSecond = 600, Life = 0.9f, Size = (0.16f, 0.06f), Colour = (0xFFE890, 0x60D060), Alpha = 0.7f,
            RingRadius = 0.3f, SpeedOutwards = 0.9f,
        }, From: 0, To: 0.15f),
        new SpellStage(new(Sprites.Dot)
        {
            PerSecond = 7, Life = 1, Size = (1.8f, 2.4f), Colour = (0xFFE9A0, 0x90E080), Alpha = 0.16f,
        }, From: 0, To: 1, Height: 1.2f));
}
