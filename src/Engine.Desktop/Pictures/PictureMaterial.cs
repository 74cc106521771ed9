namespace Engine.Desktop;

/// <summary>A material for pictures, a line of content/art/pictures/materials.txt.</summary>
/// <param name="Dark">Colour in the shadow; Middle and Light follow as it gets brighter.</param>
/// <param name="Metal">How much it mirrors the sky, from 0 to 1.</param>
/// <param name="Bevel">Width of the rounded edge in pixels.</param>
/// <param name="Ridge">How steeply it rises beyond that edge.</param>
/// <param name="Glow">How much it shines by itself.</param>
/// <param name="Transparency">Transparency, from 0 to 1.</param>
sealed record PictureMaterial(
    Vector3 Dark, Vector3 Middle, Vector3 Light, float Gloss, float Metal, float Bevel, float Ridge, Grain Grain, float Glow, float Transparency)
{
    static readonly Lazy<Dictionary<string, PictureMaterial>> all = new(() =>
        ArtText.Read(Path.Combine(Pictures.Folder, "materials.txt")).ToDictionary(line => line.Key, Read));

    public static bool Exists(string name) => all.Value.ContainsKey(name);

    public static PictureMaterial Find(string name) => all.Value.TryGetValue(name, out PictureMaterial? pictureMaterial)
        ? pictureMaterial
        : throw new FormatException($"There is no material '{name}' in content/art/pictures/materials.txt.");

    static PictureMaterial Read(ArtLine line)
    {
        Vector3 Colour(int wordIndex) => Colours.Rgb(Convert.ToInt32(line.Word(wordIndex), 16));
        float OptionalNumber(int wordIndex) => line.Words.Length > wordIndex ? line.Number(wordIndex) : 0;
        return new(Colour(1), Colour(2), Colour(3), line.Number(4), line.Number(5), line.Number(6), line.Number(7),
            Grains.Find(line.Word(8)), OptionalNumber(9), OptionalNumber(10));
    }

    public Vector3 ColourAt(float tone) => tone < 0.5f
        ? Vector3.Lerp(Dark, Middle, tone * 2)
        : Vector3.Lerp(Middle, Light, tone * 2 - 1);
}
