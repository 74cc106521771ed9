using System.Globalization;

namespace Engine;

/// <summary>One line of a text file in content/art, split into words, with the indented lines below it.</summary>
public sealed class ArtLine(string file, int lineNumber, int indent, string[] words)
{
    public readonly List<ArtLine> Below = [];
    internal int Indent => indent;

    public string[] Words => words;
    public string Key => words[0];

    /// <summary>An exception with this message, the file name and the line number.</summary>
    public FormatException Error(string text) => new($"{Path.GetFileName(file)}:{lineNumber}: {text}");

    public string Word(int index) => index < words.Length ? words[index] : throw Error($"A word is missing after '{words[^1]}'.");

    public float Number(int index) => ToNumber(Word(index));

    public float ToNumber(string word) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
            ? number
            : throw Error($"'{word}' should be a number.");
}

/// <summary>Reads the text files of content/art: words and numbers separated by spaces, child lines indented, comments after '#'.</summary>
public static class ArtText
{
    public static List<ArtLine> Read(string path) => Parse(path, File.ReadAllLines(path));

    public static List<ArtLine> Parse(string file, IEnumerable<string> lines)
    {
        var topLines = new List<ArtLine>();
        var parents = new Stack<ArtLine>();
        int lineNumber = 0;
        foreach (string text in lines)
        {
            lineNumber++;
            string[] words = text.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                continue;

            var line = new ArtLine(file, lineNumber, text.Length - text.TrimStart().Length, words);
            while (parents.Count > 0 && parents.Peek().Indent >= line.Indent)
                parents.Pop();
            (parents.Count > 0 ? parents.Peek().Below : topLines).Add(line);
            parents.Push(line);
        }
        return topLines;
    }
}
