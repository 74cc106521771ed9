using System.Diagnostics;

namespace Engine.Desktop;

/// <summary>How long drawing takes, with a bare loop over the same shapes beside it: their ratio holds on any machine.</summary>
/// <param name="full">Milliseconds a picture, with the whole interface.</param>
/// <param name="small">The same with the 3D view drawn at half size.</param>
/// <param name="world">The 3D view alone.</param>
/// <param name="bare">Its shapes drawn by a bare window.</param>
/// <param name="garbage">Bytes that a picture leaves behind.</param>
public sealed record DrawingTimes(double full, double small, double world, double bare, long garbage);

public sealed partial class Window
{
    /// <summary>Draws the game as it stands, many times over.</summary>
    public DrawingTimes Measure(Runtime game, int pictures = 40)
    {
        frameLimit = 0;
        Draw(game);
        long before = GC.GetAllocatedBytesForCurrentThread();
        double full = Time(() => Draw(game));
        long garbage = (GC.GetAllocatedBytesForCurrentThread() - before) / pictures;
        Screen.viewScale = 0.5f;
        Draw(game);
        double small = Time(() => Draw(game));
        Screen.viewScale = 1;
        Draw(game);
        var times = new DrawingTimes(full, small, Time(() => DrawOnly(world.Draw)), Time(() => DrawOnly(world.DrawBare)), garbage);
        frameLimit = 60;
        return times;

        double Time(Action draw)
        {
            long start = Stopwatch.GetTimestamp();
            for (int i = 0; i < pictures; i++)
                draw();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds / pictures;
        }
    }

    static void DrawOnly(Action draw)
    {
        BeginDrawing();
        draw();
        EndDrawing();
    }
}
