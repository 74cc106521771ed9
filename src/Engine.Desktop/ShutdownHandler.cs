using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Closes the game properly, with saving, when the player logs out, shuts down, or ends the program from outside. If the game doesn't react, a
/// second signal ends it at once.
/// </summary>
public static unsafe class ShutdownHandler
{
    static PosixSignalRegistration[] signals = [];
    static bool isRequested;

    public static void Listen()
    {
        signals = [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGHUP, PosixSignal.SIGINT }
            .Select(signal => PosixSignalRegistration.Create(signal, context => (context.Cancel, isRequested) = (!isRequested, true)))];
        if (OperatingSystem.IsWindows())
            previousProcedure = SetWindowLongPtrW((nint)GetWindowHandle(), WindowProcedureIndex,
                (nint)(delegate* unmanaged<nint, uint, nint, nint, nint>)&HandleMessage);
    }

    /// <summary>True if the program was asked to end since the last call.</summary>
    internal static bool TakeRequest() => Interlocked.Exchange(ref isRequested, false);

    // ---- Windows sends a message to the window, and ends the program as soon as that returns ----

    const int WindowProcedureIndex = -4;

    static nint previousProcedure;

    [UnmanagedCallersOnly]
    static nint HandleMessage(nint window, uint message, nint wParam, nint lParam)
    {
        const uint EndSession = 0x16;
        if (message == EndSession && wParam != 0)
            Finish(Runtime.Current);
        return CallWindowProcW(previousProcedure, window, message, wParam, lParam);
    }

    /// <summary>Runs the game without drawing until it can be closed: it finishes the current step and saves. Returns false if it can't.</summary>
    internal static bool Finish(Runtime game)
    {
        const int MaxFrames = 40;   // 2 seconds: longer than any step or fall, shorter than the message that saving has failed
        bool mayEnd = game.mayClose();
        for (int i = 0; i < MaxFrames && !mayEnd && !game.isOver; i++)
        {
            game.Step(Runtime.LongestFrame);
            game.EndFrame();
        }
        return mayEnd || game.isOver;
    }

    [DllImport("user32")] static extern nint SetWindowLongPtrW(nint window, int index, nint value);
    [DllImport("user32")] static extern nint CallWindowProcW(nint procedure, nint window, uint message, nint wParam, nint lParam);
}
