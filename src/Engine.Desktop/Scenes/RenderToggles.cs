namespace Engine.Desktop;

/// <summary>Debug switches for parts of the rendering, to see what each one adds and costs.</summary>
public static class RenderToggles
{
    public static bool lamps = true, glow = true, shadows = true, haze = true, particles = true, people = true, occlusion = true;
}
