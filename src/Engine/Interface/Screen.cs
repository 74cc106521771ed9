namespace Engine;

/// <summary>The picture area inside the window, in pixels. The window or a test sets its size.</summary>
public static class Screen
{
    public static Vector2 size = new(1280, 720);

    /// <summary>Pixels an inch; 0 where the system does not say.</summary>
    public static float density = 96;

    /// <summary>The game asks for a picture that is higher than wide, in the middle of the window.</summary>
    public static bool isUpright;
}
