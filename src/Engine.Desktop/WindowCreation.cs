using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Opens the window and reads raylib's log messages, which tell whether there is a graphics card. Without a screen or a driver, raylib only logs a
/// warning and crashes at the next call, so this class ends the program with a message.
/// </summary>
static unsafe class WindowCreation
{
    static readonly string[] SoftwareRenderers = ["llvmpipe", "softpipe", "SwiftShader", "Basic Render"];

    /// <summary>Messages about a missing screen, about missing or outdated OpenGL, and all other OpenGL errors on Windows, Linux and macOS.</summary>
    static readonly string[] FatalMessages =
        ["Failed to initialize GLFW", "Error: 65542", "Error: 65543", "Error: 65545", " WGL: ", " GLX: ", " NSGL: "];

    /// <summary>False if the processor does all the drawing.</summary>
    public static bool HasGraphicsCard { get; private set; } = true;

    public static void Open(int width, int height, string title)
    {
        SetTraceLogLevel(TraceLogLevel.Info);
        SetTraceLogCallback(&HandleLogMessage);
        InitWindow(width, height, title);
        SetTraceLogCallback(null);
        SetTraceLogLevel(TraceLogLevel.Error);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void HandleLogMessage(int level, sbyte* format, sbyte* arguments)
    {
        string message = Logging.GetLogMessage((nint)format, (nint)arguments);
        if (message.Contains("Renderer:") && SoftwareRenderers.Any(message.Contains))
            HasGraphicsCard = false;
        if (!FatalMessages.Any(message.Contains))
            return;
        FatalError.Report("No window could be opened: there is no screen, or its driver lacks OpenGL 3.3. "
            + "Update the driver, or install Mesa's software drawing.");
        Environment.Exit(2);
    }
}
