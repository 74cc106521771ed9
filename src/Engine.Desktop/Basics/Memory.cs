using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Gives the computer back what the game no longer needs.</summary>
static unsafe class Memory
{
    /// <summary>Linux's own library keeps what the drawing has freed, unless it's told.</summary>
    static readonly delegate* unmanaged[Cdecl]<nuint, int> trim = (delegate* unmanaged[Cdecl]<nuint, int>)Find("malloc_trim");

    static nint Find(string name) => OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint library)
        && NativeLibrary.TryGetExport(library, name, out nint found) ? found : 0;

    /// <summary>From now on, whatever is as large as a texture goes back as soon as it's freed. Otherwise holes would remain between those that stay.</summary>
    public static void KeepNoHoles()
    {
        const int LeastOfItsOwn = -3, AMegabyte = 1 << 20;
        if (Find("mallopt") is not 0 and var option)
            ((delegate* unmanaged[Cdecl]<int, int, int>)option)(LeastOfItsOwn, AMegabyte);
    }

    /// <summary>
    /// What works in the background leaves large things behind, and .NET would let them lie until there are twice as many. Call it for every
    /// picture.
    /// </summary>
    public static void Watch()
    {
        const int Interval = 2000;
        const long Much = 50 << 20;
        if (Environment.TickCount64 < nextLook)
            return;
        nextLook = Environment.TickCount64 + Interval;
        long used = GC.GetTotalMemory(forceFullCollection: false);
        if (GC.CollectionCount(GC.MaxGeneration) != collections)
            (collections, inUse) = (GC.CollectionCount(GC.MaxGeneration), used);   // the last one has just left this
        else if (used > inUse + Much)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    static long nextLook, inUse;
    static int collections;

    /// <summary>Takes some hundredths of a second, in which everything stands still.</summary>
    /// <param name="isThorough">Takes longer and gives back more: for moments in which somebody waits anyway.</param>
    public static void GiveBack(bool isThorough = false)
    {
        GC.Collect(GC.MaxGeneration, isThorough ? GCCollectionMode.Aggressive : GCCollectionMode.Forced, blocking: true, compacting: true);
        GiveBackDrawings();
    }

    /// <summary>Only what the drawing has freed.</summary>
    public static void GiveBackDrawings()
    {
        if (trim != null)
            trim(0);
    }
}
