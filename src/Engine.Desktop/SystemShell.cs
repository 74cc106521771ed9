using System.ComponentModel;
using System.Diagnostics;

namespace Engine.Desktop;

/// <summary>Opens files and addresses with the player's own programs, and gives access to the clipboard.</summary>
sealed class SystemShell : ISystemShell
{
    public bool Open(string target)
    {
        try
        {
            using Process? opened = Process.Start(new ProcessStartInfo(target) { UseShellExecute = true });
            return true;
        }
        catch (Exception error) when (error is Win32Exception or InvalidOperationException)
        {
            Log.Warning($"{target} can't be opened: {error.Message}");
            return false;
        }
    }

    /// <summary>Empty if the clipboard holds no text.</summary>
    public string Clipboard { get => GetClipboardText_() ?? ""; set => SetClipboardText(value); }
}
