namespace Engine.Desktop;

/// <summary>One dot of a made texture. The height only shapes the bumps.</summary>
readonly record struct Texel(float Height, Vector3 Colour, float Gloss);
