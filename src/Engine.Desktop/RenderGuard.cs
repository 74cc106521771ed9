namespace Engine.Desktop;

/// <summary>
/// Catches errors while drawing, like <see cref="ErrorGuard"/>: the failed part is skipped, and the render state that it may have changed is reset.
/// </summary>
static class RenderGuard
{
    /// <summary>For a part of the frame: a figure, a widget, all particles.</summary>
    public static void Draw<TThing, TWith>(TThing target, TWith argument, Action<TThing, TWith> draw) where TThing : class
    {
        if (ErrorGuard.RunOrLogOnce(target, argument, draw))
            return;
        EndBlendMode();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>For work before the frame is drawn, often into a render texture.</summary>
    public static void Prepare<TThing, TWith>(TThing target, TWith argument, Action<TThing, TWith> work) where TThing : class
    {
        if (ErrorGuard.RunOrLogOnce(target, argument, work))
            return;
        EndMode3D();
        EndTextureMode();
        EndBlendMode();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.ColorMask(true, true, true, true);
    }
}
