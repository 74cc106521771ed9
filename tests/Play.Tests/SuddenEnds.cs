using System.Diagnostics;
using Pell2;

namespace Play.Tests;

/// <summary>
/// The program ends at random moments of a script, as if somebody had pulled the plug, and goes on from what was saved. For everything that
/// is paid for: craft, shop, clicker.
/// </summary>
static class SuddenEnds
{
    const int LongestWait = 120;

    /// <param name="round">Is played again and again until the end, and saves at least once.</param>
    /// <param name="look">Gets what the save of the first profile holds after each end.</param>
    public static void Repeat(string folder, int times, string[] round, Action<SaveFile> look) =>
        Repeat(folder, times, "savedGameV2.data", [], ["settle", "tap Continue", "settle"], round, () =>
        {
            Assert.That(SaveManager.IsValidSave(out string message), message);
            look(SaveManager.Look(1)!);
        });

    /// <param name="saveName">The file that shows that something was saved.</param>
    /// <param name="options">For the program.</param>
    /// <param name="start">Is played once, after each end.</param>
    public static void Repeat(string folder, int times, string saveName, string[] options, string[] start, string[] round, Action look)
    {
        var random = new Random(1);
        string script = Path.Combine(folder, "round.txt"), save = Path.Combine(folder, saveName);
        File.WriteAllLines(script, [.. start, .. Enumerable.Repeat(string.Join('\n', round), 3000)]);
        for (int i = 0; i < times; i++)
        {
            DateTime before = File.GetLastWriteTimeUtc(save);
            using Process game = Game.Start([.. options, "--data", folder, "--windowless", "--developer", "--script", script]);
            for (int saves = 0; saves < 2; saves++)   // the first may come before anything has happened
            {
                Assert.That(() => File.GetLastWriteTimeUtc(save), Is.GreaterThan(before).After(20_000, 1),
                    () => game.HasExited ? game.StandardError.ReadToEnd() : "it goes on, and saves");
                before = File.GetLastWriteTimeUtc(save);
            }
            Thread.Sleep(random.Next(LongestWait));
            Assert.That(game.HasExited, Is.False, () => game.StandardError.ReadToEnd());
            game.Kill();
            game.WaitForExit();
            look();
        }
    }
}
