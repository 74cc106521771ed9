using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Shows why the game has to end before its window is open.</summary>
public static class FatalError
{
    [DllImport("user32", CharSet = CharSet.Unicode)]
    static extern int MessageBoxW(nint owner, string text, string title, int kind);

    public static void Report(string text)
    {
        const int Error = 0x10;
        Console.Error.WriteLine(text);
        if (OperatingSystem.IsWindows() && Console.OpenStandardError() == Stream.Null)   // started by a double click, which opens no console
            MessageBoxW(0, text, "Varnholt", Error);
    }
}
