using System.Diagnostics;
using System.Globalization;
using Pell2;

namespace Play.Tests;

/// <summary>
/// Kills the program at random moments of a script, and continues from what was saved. Every other time it is killed in the middle of a save,
/// otherwise anywhere between two saves.
/// </summary>
static class CrashSimulator
{
    const int TimeoutMilliseconds = 20_000, AcceptedSecondsLost = 60;

    /// <param name="startCommands">Played once after each start, when the party is in its level.</param>
    /// <param name="repeatedCommands">Played repeatedly until the program is killed.</param>
    /// <param name="check">Checks the save file of the first profile after each time.</param>
    public static void Repeat(string folder, int times, string[] startCommands, string[] repeatedCommands, Action<SaveFile> check)
    {
        float maxLostSeconds = 0;
        Repeat(folder, times, "savedGameV2.data", [], ["settle", "tap Continue", "settle", .. startCommands],
            [.. repeatedCommands, "playtime"], output =>
        {
            Assert.That(SaveManager.IsValidSave(out string message), message);
            SaveFile save = SaveManager.Preview(1)!;
            if (output.Split('\n', StringSplitOptions.RemoveEmptyEntries) is [.., var playtime])
                maxLostSeconds = Math.Max(maxLostSeconds, float.Parse(playtime, CultureInfo.InvariantCulture) - save.playtime);
            check(save);
        });
        TestContext.Out.WriteLine($"At most {maxLostSeconds} seconds were lost.");
        Assert.That(maxLostSeconds, Is.LessThanOrEqualTo(AcceptedSecondsLost));
    }

    /// <param name="saveName">The file that changes whenever the game is saved.</param>
    /// <param name="options">Command line options for the program.</param>
    /// <param name="check">Receives the output of the program after each time.</param>
    public static void Repeat(string folder, int times, string saveName, string[] options,
        string[] startCommands, string[] repeatedCommands, Action<string> check)
    {
        var random = new Random(1);
        int interruptedWrites = 0;
        string script = Path.Combine(folder, "round.txt"), save = Path.Combine(folder, saveName);
        File.WriteAllLines(script, [.. startCommands, .. Enumerable.Repeat(string.Join('\n', repeatedCommands), 3000)]);
        for (int i = 0; i < times; i++)
        {
            using Process game = Game.Start([.. options, "--data", folder, "--windowless", "--developer", "--script", script]);
            WaitFor(game, NextSave(save));   // the first save may contain no changes yet
            long first = Stopwatch.GetTimestamp();
            WaitFor(game, NextSave(save));
            if (i % 2 == 0)
                Thread.Sleep(random.Next((int)Stopwatch.GetElapsedTime(first).TotalMilliseconds + 1));
            else
            {
                WaitFor(game, () => File.Exists(save + ".new"));
                Thread.Sleep(random.Next(3));
            }
            Assert.That(game.HasExited, Is.False, () => game.StandardError.ReadToEnd());
            game.Kill();
            game.WaitForExit();
            if (File.Exists(save + ".new") || File.Exists(Path.Combine(folder, "unfinished.txt")))
                interruptedWrites++;
            check(game.StandardOutput.ReadToEnd());
        }
        TestContext.Out.WriteLine($"The program was killed {times} times, {interruptedWrites} of them in the middle of a write.");
    }

    static Func<bool> NextSave(string save)
    {
        DateTime before = File.GetLastWriteTimeUtc(save);
        return () => File.GetLastWriteTimeUtc(save) > before;
    }

    static void WaitFor(Process game, Func<bool> condition) =>
        Assert.That(SpinWait.SpinUntil(() => condition() || game.HasExited, TimeoutMilliseconds) && !game.HasExited,
            () => game.HasExited ? game.StandardError.ReadToEnd() : $"The program didn't save within {TimeoutMilliseconds / 1000} seconds.");
}
