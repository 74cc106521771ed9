namespace Pell2;

/// <summary>What has happened, for players who want to know why. It starts anew with every fight.</summary>
public static class CombatLog
{
    /// <summary>All lines of the fight, newest first.</summary>
    public static readonly List<string> lastCombatFullMessage = [];

    /// <summary>A line that belongs on the screen at once.</summary>
    public static event Action<string>? onShown;

    public static void Show(string line)
    {
        Note(line);
        onShown?.Invoke(line);
    }

    /// <summary>Writes a text with its places filled.</summary>
    public static void Say(string term, params object?[] values) => Show(Texts.Get(term, values));

    /// <summary>Only for those who read the whole log.</summary>
    public static void Note(string line) => lastCombatFullMessage.Insert(0, line);
}
