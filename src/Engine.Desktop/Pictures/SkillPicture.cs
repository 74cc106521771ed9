namespace Engine.Desktop;

/// <summary>Picture of a skill: a glowing emblem in front of a storm in the colour of its school.</summary>
static class SkillPicture
{
    const int Size = Mask.Size;
    const int FrameWidth = 8;

    public static Painting Paint(List<Layer> emblem, int colour, int seed)
    {
        Vector3 school = Colours.Rgb(colour);
        Painting storm = Painting.Paint((x, y) => Vector3.Clamp(Storm(x, y, school, seed), Vector3.Zero, Vector3.One));
        return storm.Under(Painter.Paint(emblem, seed, glow: school * 1.1f));
    }

    static Vector3 Storm(int x, int y, Vector3 school, int seed)
    {
        Vector2 position = new((x - Size / 2f) / Size, (y - Size / 2f) / Size);
        float radius = position.Length(), angle = Atan2(position.Y, position.X) + radius * 7;
        float swirl = Noise.Clouds(6 + Cos(angle) * 2.6f, 6 + Sin(angle) * 2.6f + radius * 5, seed);
        float light = Exp(-radius * radius * 9);

        Vector3 colour = school * (0.16f + 1.15f * light * (0.45f + swirl)) + new Vector3(0.10f * light * swirl);
        colour *= 1 - 0.75f * SmoothStep(0.36f, 0.70f, radius);

        int toEdge = Math.Min(Math.Min(x, Size - 1 - x), Math.Min(y, Size - 1 - y));
        if (toEdge >= FrameWidth)
            return colour;
        return toEdge < 2.5f ? colour * 0.2f : Vector3.Lerp(new(0.62f, 0.46f, 0.25f), new(0.28f, 0.18f, 0.10f), y / (float)Size);
    }
}
