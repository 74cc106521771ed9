namespace Engine;

/// <summary>The picture area inside the window, in pixels. The window or a test sets its size.</summary>
public static class Screen
{
    public static Vector2 size = new(1280, 720);

    /// <summary>Pixels an inch; 0 where the system does not say.</summary>
    public static float density = 96;

    /// <summary>The game asks for a picture that is higher than wide, in the middle of the window.</summary>
    public static bool isUpright;

    // ---- What the player chooses for slow computers ----

    /// <summary>The 3D view is drawn at this share of its size: smaller is softer and faster, while panels stay sharp.</summary>
    public static float viewScale = 1;

    /// <summary>At the most.</summary>
    public static int framesASecond = 60;
}
