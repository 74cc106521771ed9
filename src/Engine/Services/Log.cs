using System.Collections.Concurrent;

namespace Engine;

/// <summary>What the game has to say to its developers. Errors fail a test; the player keeps playing.</summary>
public static class Log
{
    public static event Action<LogLine>? Written;

    /// <summary>Whether this thread works beside the game's. Whoever hears its words may look at objects, so the next frame passes them on.</summary>
    [ThreadStatic] public static bool isBeside;

    static readonly ConcurrentQueue<LogLine> fromBeside = [];

    internal static void Step()
    {
        while (fromBeside.TryDequeue(out LogLine line))
            Write(line);
    }

    public static void Info(string text) => Write(new(LogKind.Info, text));
    public static void Warning(string text) => Write(new(LogKind.Warning, text));
    public static void Error(string text) => Write(new(LogKind.Error, text));
    public static void Error(string where, Exception error) =>
        Write(new(LogKind.Error, error is SceneFileException ? error.Message : $"{where}: {error}"));

    static void Write(LogLine line)
    {
        if (isBeside)
            fromBeside.Enqueue(line);
        else if (Written != null)
            Written(line);
        else
            Console.Error.WriteLine(line);
    }
}

public enum LogKind { Info, Warning, Error }

public readonly record struct LogLine(LogKind Kind, string Text)
{
    public override string ToString() => $"{Kind}: {Text}";
}
