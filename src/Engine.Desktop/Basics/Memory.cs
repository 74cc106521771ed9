using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Gives the computer back what the game no longer needs. That takes some hundredths of a second, in which everything stands still.</summary>
static unsafe class Memory
{
    /// <summary>Linux's own library keeps what the drawing has freed, unless it's told.</summary>
    static readonly delegate* unmanaged[Cdecl]<nuint, int> trim = OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint library)
        && NativeLibrary.TryGetExport(library, "malloc_trim", out nint found) ? (delegate* unmanaged[Cdecl]<nuint, int>)found : null;

    public static void GiveBack()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive);
        GiveBackDrawings();
    }

    /// <summary>Only what the drawing has freed.</summary>
    public static void GiveBackDrawings()
    {
        if (trim != null)
            trim(0);
    }
}
