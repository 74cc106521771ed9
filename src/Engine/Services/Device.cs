namespace Engine;

/// <summary>The computer on which the game runs, and access to its browser, mail, folders and clipboard.</summary>
public static class Device
{
    const string IdKey = "device";

    /// <summary>Opens links and folders. Without a window they are only recorded.</summary>
    public static ISystemShell Shell { get; set; } = new SilentShell();

    public static string Version => typeof(Device).Assembly.GetName().Version!.ToString(2);
    public static string Platform => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

    /// <summary>
    /// Random id, created at the first start. It distinguishes installations and contains nothing about the computer or the player.
    /// </summary>
    public static string Id
    {
        get
        {
            if (!Guid.TryParseExact(Preferences.Text(IdKey), "N", out _))   // also replaces an id that was edited and is invalid
                Preferences.Set(IdKey, Guid.NewGuid().ToString("N"));
            return Preferences.Text(IdKey);
        }
    }

    // ---- Links, mails and folders. The result is false if they can't be opened. ----

    /// <summary>Opens only web pages and mails. An address may come from a text or from another player, and must never start a program.</summary>
    public static Task<bool> OpenLink(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? link) && link.Scheme is "https" or "http" or "mailto"
            ? Shell.Open(link.AbsoluteUri) : Task.FromResult(false);

    /// <summary>Opens a new mail in the mail program.</summary>
    public static Task<bool> Mail(string to, string subject, string body) =>
        OpenLink($"mailto:{to}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}");

    /// <summary>Copies a text to the clipboard, so that the player can paste it anywhere.</summary>
    public static bool ShareText(string text)
    {
        Clipboard = text;
        return Clipboard == text;
    }

    /// <summary>Opens the folder that contains the file.</summary>
    public static Task<bool> ShareFile(string path) =>
        File.Exists(path) ? Shell.Open(Path.GetDirectoryName(Path.GetFullPath(path))!) : Task.FromResult(false);

    public static string Clipboard { get => Shell.Clipboard; set => Shell.Clipboard = value; }
}

/// <summary>Opens pages and folders with the operating system, or records them for a test.</summary>
public interface ISystemShell
{
    /// <summary>The result is false if no program can open the target.</summary>
    Task<bool> Open(string target);
    string Clipboard { get; set; }
}

public sealed class SilentShell : ISystemShell
{
    public readonly List<string> Opened = [];
    public string Clipboard { get; set; } = "";

    public Task<bool> Open(string target)
    {
        Opened.Add(target);
        return Task.FromResult(true);
    }
}
