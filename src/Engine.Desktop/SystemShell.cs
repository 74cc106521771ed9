using System.ComponentModel;
using System.Diagnostics;

namespace Engine.Desktop;

/// <summary>Opens files and addresses with the player's own programs, and gives access to the clipboard.</summary>
sealed class SystemShell : ISystemShell
{
    public Task<bool> Open(string target)
    {
        try
        {
            Process? opener = Process.Start(new ProcessStartInfo(target) { UseShellExecute = true });
            // Linux and macOS start a tool that finds the right program. Only its exit code tells whether there is one.
            return opener == null || OperatingSystem.IsWindows() ? Task.FromResult(true) : DedicatedThreads.Run(() => HasFoundProgram(opener));
        }
        catch (Exception error) when (error is Win32Exception or InvalidOperationException)
        {
            Log.Warning($"{target} can't be opened: {error.Message}");
            return Task.FromResult(false);
        }
    }

    /// <summary>On some systems, the tool runs until the player closes the program.</summary>
    static bool HasFoundProgram(Process opener)
    {
        const int TimeoutMilliseconds = 5000;
        using (opener)
            return !opener.WaitForExit(TimeoutMilliseconds) || opener.ExitCode == 0;
    }

    /// <summary>Empty if the clipboard holds no text.</summary>
    public string Clipboard { get => GetClipboardText_() ?? ""; set => SetClipboardText(value); }
}
