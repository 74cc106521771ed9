namespace Engine.Desktop;

/// <summary>Colours that several parts of the interface share.</summary>
static class Palette
{
    public const int QuietText = 0xBDA67A;
    public const int Heading = 0xF2C27A;
    public const int Bright = 0xFFF0D0;

    public const int PlateTop = 0x231C20;
    public const int PlateBottom = 0x120E12;
    public const int GoldLight = 0xE8C483;
    public const int GoldDark = 0x6B4522;
    public const int GoldDull = 0x7A5A34;

    public const int HealthLight = 0xD8473A;
    public const int HealthDark = 0x6E1216;
    public const int Selection = 0xFFCF70;
}
