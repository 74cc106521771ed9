using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Whoever logs out, shuts down or ends the program from outside closes the window, and the game saves first. If it doesn't answer, the
/// second time ends it.
/// </summary>
public static unsafe class SessionEnd
{
    static PosixSignalRegistration[] signals = [];
    static bool isNear;

    public static void Listen()
    {
        signals = [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGHUP, PosixSignal.SIGINT }
            .Select(signal => PosixSignalRegistration.Create(signal, told => (told.Cancel, isNear) = (!isNear, true)))];
        if (OperatingSystem.IsWindows())
            usual = SetWindowLongPtrW((nint)GetWindowHandle(), Procedure, (nint)(delegate* unmanaged<nint, uint, nint, nint, nint>)&Hear);
    }

    /// <summary>Since the last call.</summary>
    internal static bool Take() => Interlocked.Exchange(ref isNear, false);

    // ---- Windows tells the window, and ends the program with its answer ----

    const int Procedure = -4;

    static nint usual;

    [UnmanagedCallersOnly]
    static nint Hear(nint window, uint message, nint first, nint second)
    {
        const uint SessionEnds = 0x16;
        if (message == SessionEnds && first != 0)
            Finish(Runtime.Current);
        return CallWindowProcW(usual, window, message, first, second);
    }

    /// <summary>A step that has begun comes to its end, and the game saves itself. Nobody looks any more.</summary>
    static void Finish(Runtime game)
    {
        const int MostFrames = 100;
        bool mayEnd = game.mayClose();
        for (int i = 0; i < MostFrames && !mayEnd && !game.isOver; i++)
        {
            game.Step(Runtime.LongestFrame);
            game.EndFrame();
        }
    }

    [DllImport("user32")] static extern nint SetWindowLongPtrW(nint window, int what, nint value);
    [DllImport("user32")] static extern nint CallWindowProcW(nint procedure, nint window, uint message, nint first, nint second);
}
