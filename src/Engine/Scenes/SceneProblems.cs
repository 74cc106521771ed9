using System.Xml.Linq;

namespace Engine;

/// <summary>Collects errors in scene files, with file, line and advice. The game leaves out the broken part; <c>./play --check</c> fails.</summary>
public sealed class SceneProblems
{
    readonly List<string> found = [];

    public IReadOnlyList<string> Found => found;

    public void Clear() => found.Clear();

    /// <summary>Called once for each new error.</summary>
    public Action<string>? added;

    public void Add(XObject source, string message) => Add($"{ContentFiles.LocationOf(source)}: {message}");

    public void Add(string problem)
    {
        if (found.Contains(problem))
            return;
        found.Add(problem);
        added?.Invoke(problem);
    }

    /// <summary>A question that suggests the most similar known name, or an empty string.</summary>
    public static string Suggest(string name, IEnumerable<string> knownNames)
    {
        string? nearest = knownNames
            .Where(candidate => Distance(name.ToLowerInvariant(), candidate.ToLowerInvariant()) <= Math.Max(1, name.Length / 3))
            .MinBy(candidate => Distance(name.ToLowerInvariant(), candidate.ToLowerInvariant()));
        return nearest == null ? "" : $" Did you mean '{nearest}'?";
    }

    static int Distance(string a, string b)
    {
        var row = Enumerable.Range(0, b.Length + 1).ToArray();
        for (int i = 1; i <= a.Length; i++)
        {
            int diagonal = row[0];
            row[0] = i;
            for (int j = 1; j <= b.Length; j++)
                (diagonal, row[j]) = (row[j], Math.Min(Math.Min(row[j], row[j - 1]) + 1, diagonal + (a[i - 1] == b[j - 1] ? 0 : 1)));
        }
        return row[^1];
    }
}
