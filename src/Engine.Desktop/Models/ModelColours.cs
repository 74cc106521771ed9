namespace Engine.Desktop;

/// <summary>Colours that several models share: lights first, then surfaces.</summary>
static class ModelColours
{
    public static readonly Vector3 Candlelight = new(1, 0.60f, 0.27f);
    public static readonly Vector3 LanternLight = new(1, 0.56f, 0.22f);
    public static readonly Vector3 AltarLight = new Vector3(1, 0.62f, 0.28f) * 1.3f;
    public static readonly Vector3 MineLight = Colours.Linear(0xFFC070);
    public static readonly Vector3 WellLight = new(0.09f, 0.35f, 1);
    public static readonly Vector3 WaterLight = Colours.Linear(0x7EB0FF);
    public static readonly Vector3 IceLight = new(0.18f, 0.55f, 1);
    public static readonly Vector3 LavaLight = Colours.Linear(0xFF5A1E);

    public const int Iron = 0x6A625C;
    public const int GreyIron = 0x5E5A58;
    public const int DarkIron = 0x3C4448;
    public const int Silver = 0xA8B4C0;
    public const int Bronze = 0x8A6A44;
    public const int Brass = 0xC8A050;
    public const int WhitePaint = 0xF4F2EA;
    public const int GiantStone = 0xC8C0B4;
    public const int Moss = 0x5E7A3C;
    public const int Chalk = 0xE0D8C8;
    public const int Flame = 0xFFB060;
    public const int Coals = 0xE07838;
    public const int MemoryGlow = 0x60A8FF;
}
