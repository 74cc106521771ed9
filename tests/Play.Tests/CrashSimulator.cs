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
    const int LongestWait = 20_000, SecondsLost = 60;

    /// <param name="start">Played once after each start, when the party is in its level.</param>
    /// <param name="round">Played repeatedly until the program is killed.</param>
    /// <param name="look">Checks the save file of the first profile after each time.</param>
    public static void Repeat(string folder, int times, string[] start, string[] round, Action<SaveFile> look)
    {
        float mostLost = 0;
        Repeat(folder, times, "savedGameV2.data", [], ["settle", "tap Continue", "settle", .. start], [.. round, "playtime"], printed =>
        {
            Assert.That(SaveManager.IsValidSave(out string message), message);
            SaveFile save = SaveManager.Preview(1)!;
            if (printed.Split('\n', StringSplitOptions.RemoveEmptyEntries) is [.., var played])
                mostLost = Math.Max(mostLost, float.Parse(played, CultureInfo.InvariantCulture) - save.playtime);
            look(save);
        });
        TestContext.Out.WriteLine($"At most {mostLost} seconds were lost.");
        Assert.That(mostLost, Is.LessThanOrEqualTo(SecondsLost));
    }

    /// <param name="saveName">The file that changes whenever the game is saved.</param>
    /// <param name="options">Command line options for the program.</param>
    /// <param name="look">Receives the output of the program after each time.</param>
    public static void Repeat(string folder, int times, string saveName, string[] options, string[] start, string[] round, Action<string> look)
    {
        var random = new Random(1);
        int inTheMiddle = 0;
        string script = Path.Combine(folder, "round.txt"), save = Path.Combine(folder, saveName);
        File.WriteAllLines(script, [.. start, .. Enumerable.Repeat(string.Join('\n', round), 3000)]);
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
                inTheMiddle++;
            look(game.StandardOutput.ReadToEnd());
        }
        TestContext.Out.WriteLine($"{times} sudden ends, {inTheMiddle} of them in the middle of a write.");
    }

    static Func<bool> NextSave(string save)
    {
        DateTime before = File.GetLastWriteTimeUtc(save);
        return () => File.GetLastWriteTimeUtc(save) > before;
    }

    static void WaitFor(Process game, Func<bool> moment) =>
        Assert.That(SpinWait.SpinUntil(() => moment() || game.HasExited, LongestWait) && !game.HasExited,
            () => game.HasExited ? game.StandardError.ReadToEnd() : "it goes on, and saves");
}
