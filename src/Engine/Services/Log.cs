using System.Collections.Concurrent;

namespace Engine;

/// <summary>What the game has to say to its developers. Errors fail a test; the player keeps playing.</summary>
public static class Log
{
    public static event Action<LogLine>? Written;

    /// <summary>Whoever hears these words may look at objects, and only the game's thread may do that. So its next frame passes on what others say.</summary>
    static readonly ConcurrentQueue<LogLine> fromOthers = [];

    /// <summary>0 until a game runs.</summary>
    static volatile int gameThread;

    internal static void Step()
    {
        gameThread = Environment.CurrentManagedThreadId;
        while (fromOthers.TryDequeue(out LogLine line))
            Write(line);
    }

    public static void Info(string text) => Write(new(LogKind.Info, text));
    public static void Warning(string text) => Write(new(LogKind.Warning, text));
    public static void Error(string text) => Write(new(LogKind.Error, text));
    public static void Error(string where, Exception error) =>
        Write(new(LogKind.Error, error is SceneFileException ? error.Message : $"{where}: {error}"));

    static void Write(LogLine line)
    {
        if (gameThread != 0 && gameThread != Environment.CurrentManagedThreadId)
            fromOthers.Enqueue(line);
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
