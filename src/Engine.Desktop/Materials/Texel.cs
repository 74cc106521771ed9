namespace Engine.Desktop;

/// <summary>
/// One pixel of a procedural texture. The height is only used for bumps. A tone of 1 is the surface's own colour, less is darker.
/// <paramref name="SecondMaterial"/> is the share of the second material, such as moss on stone or water on a floor.
/// </summary>
readonly record struct Texel(float Height, float Tone, float SecondMaterial = 0);
