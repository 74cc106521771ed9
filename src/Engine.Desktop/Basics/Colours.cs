namespace Engine.Desktop;

/// <summary>Converts colours, which are written as 0xRRGGBB.</summary>
static class Colours
{
    public static Vector3 Rgb(int hex) => new Vector3((hex >> 16) & 255, (hex >> 8) & 255, hex & 255) / 255f;

    public static int Hex(Vector3 rgb) => ToByte(rgb.X) << 16 | ToByte(rgb.Y) << 8 | ToByte(rgb.Z);

    /// <summary>Colour of a light in linear space, which the shaders calculate in. Squaring is close enough.</summary>
    public static Vector3 Linear(int hex) => Rgb(hex) * Rgb(hex);

    public static Color ToColor(int hex, int alpha = 255) =>
        new((byte)(hex >> 16), (byte)(hex >> 8), (byte)hex, (byte)alpha);

    public static Color ToColor(Vector3 rgb, float alpha = 1) => new(ToByte(rgb.X), ToByte(rgb.Y), ToByte(rgb.Z), ToByte(alpha));

    public static byte ToByte(float value) => (byte)Math.Clamp(value * 255, 0, 255);
}
