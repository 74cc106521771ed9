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
    /// <param name="ownCommand">Runs further commands, split into words. Returns false for unknown ones.</param>
    public static void Play(string name, IEnumerable<string> lines, SimulatedPlayer simulatedPlayer, Action<string> takePicture,
        Predicate<string[]>? ownCommand = null)
    {
        int number = 0;
        foreach (string line in lines.Select(line => line.Trim()))
        {
            number++;
            if (line == "" || line.StartsWith('#'))
                continue;
            if (line == "quit")
                return;
            if (simulatedPlayer.isOver)
                throw new PlayException($"{name}:{number}: {line}: the game has already ended.");
            try
            {
                if (ownCommand?.Invoke(line.Split(' ')) != true)
                    Play(line, simulatedPlayer, takePicture);
            }
            catch (PlayException error)
            {
                throw new PlayException($"{name}:{number}: {line}: {error.Message}");
            }
        }
    }

    static void Play(string line, SimulatedPlayer simulatedPlayer, Action<string> takePicture)
    {
        string[] words = line.Split(' ', 2, StringSplitOptions.TrimEntries);
        switch (words)
        {
            case ["tap", var way] when way.Split(" until ") is [var targets, var text]: simulatedPlayer.TapUntil(text, targets.Split(", ")); break;
            case ["tap", var target]: simulatedPlayer.Tap(target); break;
            case ["press", var target]: simulatedPlayer.Press(target); break;
            case ["release"]: simulatedPlayer.Release(); break;
            case ["hover", var target]: simulatedPlayer.Hover(target); break;
            case ["scroll", var target]: simulatedPlayer.Scroll(target, -1); break;
            case ["drag", var way] when way.Split(" to ") is [var from, .. { Length: > 0 } places]: simulatedPlayer.Drag(from, places); break;
            case ["key", var key]: simulatedPlayer.Key(key); break;
            case ["type", var text]: simulatedPlayer.Type(text); break;
            case ["wait", var time] when float.TryParse(time, CultureInfo.InvariantCulture, out float seconds): simulatedPlayer.Wait(seconds); break;
            case ["settle"]: simulatedPlayer.Settle(); break;
            case ["expect", var text]: simulatedPlayer.Expect(text); break;
            case ["expect-not", var text]: simulatedPlayer.ExpectNot(text); break;
            case ["read"]: Console.WriteLine(string.Join(" | ", ScreenQuery.Texts)); break;
            case ["shot", var file]: takePicture(file); break;
            default:
                throw new PlayException("write one of: tap NAME-OR-TEXT, tap NAME, NAME until TEXT, press NAME, release, "
                    + "drag NAME to NAME, hover NAME, scroll NAME, key W, type TEXT, wait SECONDS, settle, expect TEXT, expect-not TEXT, read, shot FILE.png, quit.");
        }
    }
}
