namespace Engine;

/// <summary>The computer on which the game runs, and what lies beside the game: browser, mail, folders, clipboard.</summary>
public static class Device
{
    const string IdKey = "device";

    /// <summary>Where links open. Without a window they are only remembered.</summary>
    public static IDesktop Desktop { get; set; } = new SilentDesktop();

    public static string Version => typeof(Device).Assembly.GetName().Version!.ToString(2);
    public static string Platform => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

    /// <summary>Made up at the first start. It tells two installations apart and says nothing about the computer or its owner.</summary>
    public static string Id
    {
        get
        {
            if (!Guid.TryParseExact(Preferences.Text(IdKey), "N", out _))   // also if somebody has changed it by hand
                Preferences.Set(IdKey, Guid.NewGuid().ToString("N"));
            return Preferences.Text(IdKey);
        }
    }

    // ---- Ways out of the game; false when there is none ----

    /// <summary>Web pages and mails only: an address may come from a text or from another player, and must never start a program.</summary>
    public static bool OpenLink(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out Uri? link) && link.Scheme is "https" or "http" or "mailto" && Desktop.Open(link.AbsoluteUri);

    /// <summary>Opens a mail to send.</summary>
    public static bool Mail(string to, string subject, string body) =>
        OpenLink($"mailto:{to}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}");

    /// <summary>For the player to paste wherever friends are.</summary>
    public static bool ShareText(string text)
    {
        Clipboard = text;
        return Clipboard == text;
    }

    public static bool ShareFile(string path) => File.Exists(path) && Desktop.Open(Path.GetDirectoryName(Path.GetFullPath(path))!);

    public static string Clipboard { get => Desktop.Clipboard; set => Desktop.Clipboard = value; }
}

/// <summary>Opens pages and folders as the player's system does, or remembers them for a test.</summary>
public interface IDesktop
{
    bool Open(string target);
    string Clipboard { get; set; }
}

public sealed class SilentDesktop : IDesktop
{
    public readonly List<string> Opened = [];
    public string Clipboard { get; set; } = "";

    public bool Open(string target)
    {
        Opened.Add(target);
        return true;
    }
}
