namespace Pell2;

/// <summary>Messages of the current fight. Cleared when the next one starts.</summary>
public static class CombatLog
{
    /// <summary>All lines of the fight, newest first.</summary>
    public static readonly List<string> lastCombatFullMessage = [];

    /// <summary>Called for lines that are also shown on the screen immediately.</summary>
    public static event Action<string>? onShown;

    public static void Show(string line)
    {
        Note(line);
        onShown?.Invoke(line);
    }

    /// <summary>Logs and shows a localized text with its placeholders filled in.</summary>
    public static void Say(string term, params object?[] values) => Show(Texts.Get(term, values));

    /// <summary>Adds a line to the full log without showing it on the screen.</summary>
    public static void Note(string line) => lastCombatFullMessage.Insert(0, line);
}
