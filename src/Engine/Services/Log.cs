namespace Engine;

/// <summary>What the game has to say to its developers. Errors fail a test; the player keeps playing.</summary>
public static class Log
{
    public static event Action<LogLine>? Written;

    public static void Info(string text) => Write(new(LogKind.Info, text));
    public static void Warning(string text) => Write(new(LogKind.Warning, text));
    public static void Error(string text) => Write(new(LogKind.Error, text));
    public static void Error(string where, Exception error) =>
        Write(new(LogKind.Error, error is SceneFileException ? error.Message : $"{where}: {error}"));

    static void Write(LogLine line)
    {
        if (Written != null)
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
