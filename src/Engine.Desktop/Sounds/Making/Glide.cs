namespace Engine.Desktop;

/// <summary>A frequency in Hz that changes from one value to another. It changes exponentially, because ears hear ratios.</summary>
readonly record struct Glide(float From, float To)
{
    public float At(float progress) => From == To ? From : From * Pow(To / From, progress);

    /// <summary>Factor from one sample to the next.</summary>
    public float FactorPerSample(int samples) => From == To ? 1 : Pow(To / From, 1f / samples);

    public static Glide operator *(Glide glide, float factor) => new(glide.From * factor, glide.To * factor);
}
