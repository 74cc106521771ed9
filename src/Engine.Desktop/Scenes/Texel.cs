namespace Engine.Desktop;

/// <summary>
/// One dot of a made texture. The height only shapes the bumps. A tone of 1 is the surface's own colour, darker below, lighter above.
/// <paramref name="Second"/> is the share of its second stuff: moss on stone, water on a floor.
/// </summary>
readonly record struct Texel(float Height, float Tone, float Second = 0);
