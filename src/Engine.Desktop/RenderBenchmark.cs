using System.Diagnostics;

namespace Engine.Desktop;

/// <summary>
/// Shortest drawing times of many frames. The ratio of <paramref name="world"/> to <paramref name="bare"/> is comparable between machines.
/// </summary>
/// <param name="full">Milliseconds per frame, including the interface.</param>
/// <param name="small">The same with the 3D view at half resolution.</param>
/// <param name="world">
/// Milliseconds for the 3D view alone. Without a graphics card, this is the CPU time of this process on all cores, which other programs don't
/// affect.
/// </param>
/// <param name="bare">The same for the same triangles with a minimal shader.</param>
/// <param name="triangles">Number of triangles in the 3D view.</param>
/// <param name="garbage">Managed bytes allocated per frame, after a warm-up of one second.</param>
public sealed record RenderBenchmark(double full, double small, double world, double bare, int triangles, long garbage);

public sealed partial class Window
{
    /// <summary>Preloads a scene, as happens while a neighbouring level is played.</summary>
    public static void Preload(string scene)
    {
        Runtime.Current.Scenes.next.Add((scene, null));
        LevelPreloader.Finish();
        FigureCache.PendingWorldMeshes.Wait();
    }

    /// <summary>Draws the current frame many times and measures it.</summary>
    public RenderBenchmark Measure(Runtime game)
    {
        const int WarmUpFrames = 60, MeasuredFrames = 40;
        frameLimit = 0;
        world.WaitForLight();
        LevelPreloader.Finish();
        for (int i = 0; i < WarmUpFrames; i++)
            Draw(game);
        int triangles = VertexBuffer.Triangles;
        long allocatedBefore = GC.GetAllocatedBytesForCurrentThread();
        double full = FindShortest(() => Draw(game));
        long garbage = (GC.GetAllocatedBytesForCurrentThread() - allocatedBefore) / MeasuredFrames;
        Screen.viewScale = 0.5f;
        Draw(game);
        double small = FindShortest(() => Draw(game));
        Screen.viewScale = 1;
        Draw(game);
        double view = double.MaxValue, bare = double.MaxValue;
        for (int i = 0; i < MeasuredFrames; i++)   // alternating, so that other load on the machine affects both
        {
            view = Math.Min(view, Time(DrawWorld, ProcessorTime));
            world.IsUnlit = true;
            bare = Math.Min(bare, Time(DrawWorld, ProcessorTime));
            world.IsUnlit = false;
        }
        frameLimit = 60;
        return new(full, small, view, bare, triangles, garbage);

        double FindShortest(Action draw) => Enumerable.Range(0, MeasuredFrames).Min(_ => Time(draw, WallTime));
        static double Time(Action draw, Func<TimeSpan> getTime)
        {
            TimeSpan start = getTime();
            draw();
            return (getTime() - start).TotalMilliseconds;
        }
        static TimeSpan WallTime() => Stopwatch.GetElapsedTime(0);
        static TimeSpan ProcessorTime() => WindowCreation.HasGraphicsCard ? WallTime() : Environment.CpuUsage.TotalTime;
    }

    /// <summary>Number of triangles that this camera sees. Nothing is drawn.</summary>
    public int CountTriangles(Camera camera) => world.CountTriangles(camera);

    void DrawWorld()
    {
        world.Prepare();
        BeginDrawing();
        world.Draw();
        EndDrawing();
    }
}
