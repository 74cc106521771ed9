using System.ComponentModel;
using System.Diagnostics;

namespace Engine.Desktop;

/// <summary>The player's own browser, mail program, folders and clipboard.</summary>
sealed class PlayersDesktop : IDesktop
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

    /// <summary>It may hold a picture, or nothing.</summary>
    public string Clipboard { get => GetClipboardText_() ?? ""; set => SetClipboardText(value); }
}
