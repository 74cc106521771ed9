namespace Engine.Desktop;

/// <summary>A material for item pictures.</summary>
/// <param name="Dark">Colour in the shadow; Middle and Light follow as it gets brighter.</param>
/// <param name="Metal">How much it mirrors the sky, from 0 to 1.</param>
/// <param name="Bevel">Width of the rounded edge in pixels.</param>
/// <param name="Ridge">How steeply it rises beyond that edge.</param>
sealed record Paint(
    Vector3 Dark, Vector3 Middle, Vector3 Light, float Gloss, float Metal, float Bevel, float Ridge, Grain Grain, float Glow)
{
    public Vector3 At(float tone) => tone < 0.5f
        ? Vector3.Lerp(Dark, Middle, tone * 2)
        : Vector3.Lerp(Middle, Light, tone * 2 - 1);
}
