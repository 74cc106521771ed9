using System.Globalization;

namespace Engine;

/// <summary>
/// Plays the game from a text file, one command per line. For tests, bug reports and screenshots:
/// <code>
/// tap Door_Crypt
/// expect You need a key to open this door.
/// shot locked-door.png
/// </code>
/// </summary>
public static class PlayScript
{
    /// <summary>Runs all lines. If a command fails, throws a <see cref="PlayException"/> that names the line.</summary>
    /// <param name="extraCommand">Runs further commands, split into words. Returns false for unknown ones.</param>
    public static void Play(string name, IEnumerable<string> lines, SimulatedPlayer player, Action<string> takePicture,
        Predicate<string[]>? extraCommand = null)
    {
        int lineNumber = 0;
        foreach (string line in lines.Select(line => line.Trim()))
        {
            lineNumber++;
            if (line == "" || line.StartsWith('#'))
                continue;
            if (line == "quit")
                return;
            if (player.isOver)
                throw new PlayException($"{name}:{lineNumber}: {line}: the game has already ended.");
            try
            {
                if (extraCommand?.Invoke(line.Split(' ')) != true)
                    Play(line, player, takePicture);
            }
            catch (PlayException error)
            {
                throw new PlayException($"{name}:{lineNumber}: {line}: {error.Message}");
            }
        }
    }

    static void Play(string line, SimulatedPlayer player, Action<string> takePicture)
    {
        string[] words = line.Split(' ', 2, StringSplitOptions.TrimEntries);
        switch (words)
        {
            case ["tap", var arguments] when arguments.Split(" until ") is [var targets, var text]: player.TapUntil(text, targets.Split(", ")); break;
            case ["tap", var target]: player.Tap(target); break;
            case ["press", var target]: player.Press(target); break;
            case ["release"]: player.Release(); break;
            case ["hover", var target]: player.Hover(target); break;
            case ["scroll", var target]: player.Scroll(target, -1); break;
            case ["drag", var arguments] when arguments.Split(" to ") is [var from, .. { Length: > 0 } destinations]:
                player.Drag(from, destinations);
                break;
            case ["key", var key]: player.Key(key); break;
            case ["type", var text]: player.Type(text); break;
            case ["wait", var time] when float.TryParse(time, CultureInfo.InvariantCulture, out float seconds): player.Wait(seconds); break;
            case ["settle"]: player.Settle(); break;
            case ["expect", var text]: player.Expect(text); break;
            case ["expect-not", var text]: player.ExpectNot(text); break;
            case ["read"]: Console.WriteLine(string.Join(" | ", ScreenQuery.Texts)); break;
            case ["shot", var file]: takePicture(file); break;
            default:
                throw new PlayException("write one of: tap NAME-OR-TEXT, tap NAME, NAME until TEXT, press NAME, release, "
                    + "drag NAME to NAME, hover NAME, scroll NAME, key W, type TEXT, wait SECONDS, settle, expect TEXT, expect-not TEXT, read, shot FILE.png, quit.");
        }
    }
}
