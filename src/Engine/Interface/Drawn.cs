namespace Engine;

/// <summary>Parts of the picture that a developer can leave out, to see what each gives and what it costs.</summary>
public static class Drawn
{
    public static bool lamps = true, glow = true, shadows = true, haze = true, particles = true, people = true;
}
