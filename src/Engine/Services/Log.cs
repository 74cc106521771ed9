using System.Collections.Concurrent;

namespace Engine;

/// <summary>Messages for developers. Errors fail tests and scripts, but players can go on.</summary>
public static class Log
{
    public static event Action<LogLine>? Written;

    /// <summary>
    /// Messages from other threads. They wait for the next frame, because handlers may use objects, which only the game's thread may do.
    /// </summary>
    static readonly ConcurrentQueue<LogLine> queuedLines = [];

    /// <summary>Id of the game's thread; 0 until a game runs.</summary>
    static volatile int gameThread;

    internal static void Step()
    {
        gameThread = Environment.CurrentManagedThreadId;
        while (queuedLines.TryDequeue(out LogLine line))
            Write(line);
    }

    public static void Info(string text) => Write(new(LogKind.Info, text));
    public static void Warning(string text) => Write(new(LogKind.Warning, text));
    public static void Error(string text) => Write(new(LogKind.Error, text));
    public static void Error(string context, Exception error) =>
        Write(new(LogKind.Error, error is SceneFileException ? error.Message : $"{context}: {error}"));

    static void Write(LogLine line)
    {
        if (gameThread != 0 && gameThread != Environment.CurrentManagedThreadId)
            queuedLines.Enqueue(line);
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
