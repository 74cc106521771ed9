using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Returns unused memory to the operating system.</summary>
static unsafe class Memory
{
    /// <summary>Without this call, glibc keeps the memory that native code such as raylib has freed. Null on other systems.</summary>
    static readonly delegate* unmanaged[Cdecl]<nuint, int> trim = (delegate* unmanaged[Cdecl]<nuint, int>)Find("malloc_trim");

    static nint Find(string name) => OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint library)
        && NativeLibrary.TryGetExport(library, name, out nint found) ? found : 0;

    /// <summary>
    /// Makes glibc return blocks of 1 MB and more, such as textures, as soon as they are freed. Otherwise they would fragment the heap.
    /// </summary>
    public static void PreventFragmentation()
    {
        const int MmapThreshold = -3, Megabyte = 1 << 20;
        if (Find("mallopt") is not 0 and var option)
            ((delegate* unmanaged[Cdecl]<int, int, int>)option)(MmapThreshold, Megabyte);
    }

    /// <summary>
    /// Starts a garbage collection when memory use has grown by 50 MB since the last one; .NET alone would wait until it has doubled. Call it once
    /// per frame.
    /// </summary>
    public static void CollectWhenGrown()
    {
        const int IntervalMilliseconds = 2000;
        const long MaxGrowth = 50 << 20;
        if (Environment.TickCount64 < nextCheck)
            return;
        nextCheck = Environment.TickCount64 + IntervalMilliseconds;
        long used = GC.GetTotalMemory(forceFullCollection: false);
        if (GC.CollectionCount(GC.MaxGeneration) != collections)
            (collections, usedAfterCollection) = (GC.CollectionCount(GC.MaxGeneration), used);   // memory use right after the last collection
        else if (used > usedAfterCollection + MaxGrowth)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    static long nextCheck, usedAfterCollection;
    static int collections;

    /// <summary>Collects garbage and returns free memory to the system. Blocks the game for some hundredths of a second.</summary>
    /// <param name="isThorough">Takes longer and returns more: for moments when the player waits anyway.</param>
    public static void ReleaseUnused(bool isThorough = false)
    {
        GC.Collect(GC.MaxGeneration, isThorough ? GCCollectionMode.Aggressive : GCCollectionMode.Forced, blocking: true, compacting: true);
        ReleaseNative();
    }

    /// <summary>Returns only the memory that native code has freed.</summary>
    public static void ReleaseNative()
    {
        if (trim != null)
            trim(0);
    }
}
