using Engine.Desktop;
using Pell2;

namespace Varnholt;

/// <summary>Plays a script. Frames have a fixed length, so that the result is the same with and without a window, at any speed.</summary>
sealed class ScriptedPlay(Runtime game, Window? window, Options options)
{
    readonly int speed = Math.Max(1, options.Number("--speed") ?? 1);

    /// <summary>Script name for lines that are typed in the console.</summary>
    public const string ConsoleInput = "-";

    public int Run(string name, string[] lines)
    {
        var player = new SimulatedPlayer(game, () => Frame(game, window, speed));
        if (!options.Has("--seed"))   // with a seed, the play must be repeatable and keeps its fixed date
            player.start = DateTime.UtcNow;   // must fit the dates in the player's own saves
        try
        {
            player.Frames(1);   // loads the first scene
            var autoPlayer = new AutoPlayer(player);
            Predicate<string[]>? developerCommands = options.Has("--developer") || options.Has("--road")
                ? words => Do(words, autoPlayer.FindCommand(words) ?? DeveloperCommands.Find(words, player)) : null;
            if (name == ConsoleInput)
                ReadConsole(line => PlayScript.Play("console", [line], player, TakeScreenshot, developerCommands));
            else
                PlayScript.Play(Path.GetFileName(name), lines, player, TakeScreenshot, developerCommands);
            return 0;

            void TakeScreenshot(string file)
            {
                SaveScreenshot(file);
                player.ThrowLoggedErrors();
            }
        }
        catch (PlayException error)
        {
            Console.Error.WriteLine(error.Message);
            if (window != null)
                SaveScreenshot(Path.ChangeExtension(name, ".failed.png"));
            return 1;
        }
    }

    /// <summary>Runs a developer or player command. Returns false if there is none.</summary>
    static bool Do(string[] words, Action? command)
    {
        if (command != null && GameManager.instance == null && words[0] is not ("later" or "chapter"))
            throw new PlayException("This command works only in a running game.");
        try
        {
            command?.Invoke();
        }
        catch (Exception error) when (error is FormatException or OverflowException or ArgumentException)   // such as a letter in a number
        {
            throw new PlayException(error.Message);
        }
        return command != null;
    }

    /// <summary>Plays the lines that are typed in the console. Errors are printed, and the game waits for the next line.</summary>
    static void ReadConsole(Action<string> play)
    {
        while (Console.ReadLine() is { } line and not "quit")
            try
            {
                play(line);
            }
            catch (Exception mistake)   // also a misspelt number or item in a developer command
            {
                Console.WriteLine(mistake.Message);
            }
    }

    /// <summary>Runs one frame. Only every <paramref name="framesPerDrawing"/>th one is drawn.</summary>
    public static void Frame(Runtime game, Window? window, int framesPerDrawing)
    {
        game.Step(SimulatedPlayer.FrameSeconds);
        if (game.Time.frame % framesPerDrawing == 0)
            window?.Draw(game, SimulatedPlayer.FrameSeconds * framesPerDrawing);
        game.EndFrame();
    }

    void SaveScreenshot(string file)
    {
        if (window == null)
        {
            Console.WriteLine($"{file} skipped: screenshots need a window.");
            return;
        }
        try
        {
            window.SavePicture(game, file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new PlayException($"The screenshot can't be saved: {error.Message}");
        }
        Console.WriteLine($"Screenshot: {Path.GetFullPath(file)}");
    }
}
