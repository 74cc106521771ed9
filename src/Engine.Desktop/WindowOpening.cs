using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Raylib warns when there is no screen or no driver, and then crashes at the next call of either. This hears the warning
/// and ends the program with a sentence instead.
/// </summary>
static unsafe class WindowOpening
{
    /// <summary>No screen; no OpenGL, an old one, or none that fits.</summary>
    static readonly string[] Fatal = ["Failed to initialize GLFW", "Error: 65542", "Error: 65543", "Error: 65545"];

    public static void Open(int width, int height, string title)
    {
        SetTraceLogLevel(TraceLogLevel.Warning);
        SetTraceLogCallback(&Listen);
        InitWindow(width, height, title);
        SetTraceLogCallback(null);
        SetTraceLogLevel(TraceLogLevel.Error);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Listen(int level, sbyte* text, sbyte* values)
    {
        string message = Logging.GetLogMessage((nint)text, (nint)values);
        if (!Fatal.Any(message.Contains))
            return;
        Console.Error.WriteLine("No window could be opened: there is no screen, or its driver lacks OpenGL 3.3. "
            + "Update the driver, or install Mesa's software drawing.");
        Environment.Exit(2);
    }
}
