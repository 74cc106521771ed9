using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Without a graphics card, the driver first sorts all shapes of a picture on this thread, and only then lets the other cores paint
/// them. Told now and then to begin, they paint while the rest is sorted.
/// </summary>
static class EarlyPainting
{
    const int Portion = 15_000;   // corners

    static int waiting;

    public static void Add(int corners)
    {
        if (!PlainDriver.IsInUse || (waiting += corners) < Portion)
            return;
        waiting = 0;
        Begin();
    }

    [DllImport("libGL.so.1", EntryPoint = "glFlush")]
    static extern void Begin();
}
