namespace Engine.Desktop;

/// <summary>
/// What can't be drawn is left out, and all else is there, as with <see cref="Guard"/>. Whatever it has left half done on the graphics card
/// is set back, or it would spoil the rest.
/// </summary>
static class DrawingGuard
{
    /// <summary>For a part of a picture: a figure, a widget, all the particles.</summary>
    public static void Part<TThing, TWith>(TThing thing, TWith with, Action<TThing, TWith> draw) where TThing : class
    {
        if (Guard.RunAgain(thing, with, draw))
            return;
        EndBlendMode();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>For what is made or drawn before the game's own picture begins, often into a texture.</summary>
    public static void Before<TThing, TWith>(TThing thing, TWith with, Action<TThing, TWith> work) where TThing : class
    {
        if (Guard.RunAgain(thing, with, work))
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
