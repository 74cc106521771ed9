namespace Engine;

/// <summary>The picture area inside the window, in pixels. The window or a test sets its size.</summary>
public static class Screen
{
    public static Vector2 size = new(1280, 720);

    /// <summary>Where it begins in the window, from the upper left: places that are wide have black bars above and below.</summary>
    public static Vector2 corner;

    /// <summary>Pixels an inch; 0 where the system does not say.</summary>
    public static float density = 96;

    /// <summary>Width by height of the window for which places and pages are made.</summary>
    public const float UsualShape = 16 / 9f;

    /// <summary>The part of a window of this size that the game draws into, in its middle. Beside it, it's dark.</summary>
    public static Vector2 AreaIn(Vector2 window)
    {
        if (Camera.Main is not { } camera || !camera.isFramed && Stage.Of(camera) == null)
            return window;
        return Vector2.Min(window, new(MathF.Ceiling(window.Y * UsualShape), MathF.Ceiling(window.X / UsualShape)));
    }

    // ---- What the player chooses for slow computers ----

    /// <summary>The 3D view is drawn at this share of its size: smaller is softer and faster, while panels stay sharp.</summary>
    public static float viewScale = 1;

    /// <summary>About. The window takes the next number that the screen can show steadily.</summary>
    public static int framesASecond = 60;
}
