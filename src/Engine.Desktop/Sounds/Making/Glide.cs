namespace Engine.Desktop;

/// <summary>A pitch or a filter on its way from one value to another, in Hz. Ears hear ratios, so it multiplies.</summary>
readonly record struct Glide(float From, float To)
{
    public float At(float progress) => From == To ? From : From * Pow(To / From, progress);

    /// <summary>What has to be multiplied from sample to sample.</summary>
    public float StepOver(int samples) => From == To ? 1 : Pow(To / From, 1f / samples);

    public static Glide operator *(Glide glide, float factor) => new(glide.From * factor, glide.To * factor);
}
