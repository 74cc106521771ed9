namespace Engine;

/// <summary>The part of the window that the game draws into, in pixels. The window or a test sets its size.</summary>
public static class Screen
{
    public static Vector2 size = new(1280, 720);

    /// <summary>Upper left corner of this part in the window. The rest of the window is black.</summary>
    public static Vector2 corner;

    /// <summary>Pixels per inch; 0 if the system doesn't report it.</summary>
    public static float density = 96;

    /// <summary>Aspect ratio for which scenes and screens are designed.</summary>
    public const float ReferenceAspect = 16 / 9f;

    /// <summary>
    /// Size of the area that the game draws into: the whole window, or a centred area with the reference aspect if the current camera needs it.
    /// </summary>
    public static Vector2 AreaIn(Vector2 window)
    {
        if (Camera.Main is not { } camera || !camera.isFramed && Stage.Of(camera) == null)
            return window;
        return Vector2.Min(window, new(MathF.Ceiling(window.Y * ReferenceAspect), MathF.Ceiling(window.X / ReferenceAspect)));
    }

    // ---- Graphics settings ----

    /// <summary>Resolution of the 3D view, relative to the screen. Lower values are faster and less sharp; the interface stays sharp.</summary>
    public static float viewScale = 1;

    /// <summary>Wanted frame rate. The window may use a higher one that fits the refresh rate of the screen.</summary>
    public static int framesPerSecond = 60;
}
