using System.Diagnostics;

namespace Engine.Desktop;

/// <summary>
/// How long drawing takes at best, as others use the machine, too. The same triangles without light stand beside it: their ratio holds on
/// any machine.
/// </summary>
/// <param name="full">Milliseconds a picture, with the whole interface.</param>
/// <param name="small">The same with the 3D view drawn at half size.</param>
/// <param name="world">The 3D view alone. Without a graphics card, this is the work of all cores: others who use them don't change it.</param>
/// <param name="bare">Its triangles with a plain shader, in the same size, measured alike.</param>
/// <param name="triangles">In the 3D view.</param>
/// <param name="garbage">Bytes that a picture leaves behind, once a second has passed.</param>
public sealed record DrawingTimes(double full, double small, double world, double bare, int triangles, long garbage);

public sealed partial class Window
{
    /// <summary>Gets a scene ready, as playing its neighbour does.</summary>
    public static void MakeReady(string scene)
    {
        Runtime.Current.Scenes.next.Add((scene, null));
        PlacesAhead.Finish();
        FigureShelf.PeopleInWork.Wait();
    }

    /// <summary>Draws the game as it stands, many times over.</summary>
    public DrawingTimes Measure(Runtime game)
    {
        const int ASecond = 60, Pictures = 40;
        frameLimit = 0;
        world.WaitForLight();
        PlacesAhead.Finish();
        for (int i = 0; i < ASecond; i++)
            Draw(game);
        int triangles = VertexBuffer.Triangles;
        long before = GC.GetAllocatedBytesForCurrentThread();
        double full = Time(() => Draw(game));
        long garbage = (GC.GetAllocatedBytesForCurrentThread() - before) / Pictures;
        Screen.viewScale = 0.5f;
        Draw(game);
        double small = Time(() => Draw(game));
        Screen.viewScale = 1;
        Draw(game);
        double view = double.MaxValue, bare = double.MaxValue;
        for (int i = 0; i < Pictures; i++)   // in turns: whatever else the machine does hits both
        {
            view = Math.Min(view, Once(DrawWorld, Work));
            world.IsBare = true;
            bare = Math.Min(bare, Once(DrawWorld, Work));
            world.IsBare = false;
        }
        frameLimit = 60;
        return new(full, small, view, bare, triangles, garbage);

        double Time(Action draw) => Enumerable.Range(0, Pictures).Min(_ => Once(draw, Clock));
        static double Once(Action draw, Func<TimeSpan> now)
        {
            TimeSpan start = now();
            draw();
            return (now() - start).TotalMilliseconds;
        }
        static TimeSpan Clock() => Stopwatch.GetElapsedTime(0);
        static TimeSpan Work() => WindowOpening.HasGraphicsCard ? Clock() : Environment.CpuUsage.TotalTime;
    }

    /// <summary>In all that stands before this camera. Nothing is painted.</summary>
    public int CountTriangles(Camera camera) => world.CountTriangles(camera);

    void DrawWorld()
    {
        world.Prepare();
        BeginDrawing();
        world.Draw();
        EndDrawing();
    }
}
