namespace Engine.Desktop;

/// <summary>
/// Catches errors while drawing, like <see cref="ErrorGuard"/>: the failed part is skipped, and the render state that it may have changed is reset.
/// </summary>
static class RenderGuard
{
    /// <summary>For a part of the frame: a figure, a widget, all particles.</summary>
    public static void Draw<TTarget, TArgument>(TTarget target, TArgument argument, Action<TTarget, TArgument> draw) where TTarget : class
    {
        if (ErrorGuard.RunOrLogOnce(target, argument, draw))
            return;
        EndBlendMode();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>For work before the frame is drawn, often into a render texture.</summary>
    public static void Prepare<TTarget, TArgument>(TTarget target, TArgument argument, Action<TTarget, TArgument> work) where TTarget : class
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
