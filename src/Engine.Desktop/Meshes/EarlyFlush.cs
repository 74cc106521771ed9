using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Without a graphics card, the driver first processes all vertices of a frame on this thread, and only then lets the other cores draw. Flushing in
/// between makes them start earlier.
/// </summary>
static class EarlyFlush
{
    const int IndicesPerFlush = 15_000;

    static int pendingIndices;

    public static void Add(int indexCount)
    {
        if (!SoftwareRenderer.IsInUse || (pendingIndices += indexCount) < IndicesPerFlush)
            return;
        pendingIndices = 0;
        Flush();
    }

    [DllImport("libGL.so.1", EntryPoint = "glFlush")]
    static extern void Flush();
}
