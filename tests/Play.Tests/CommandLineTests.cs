using System.Diagnostics;
using System.Globalization;

namespace Play.Tests;

/// <summary>The real program, started as players start it.</summary>
static class Game
{
    public static Process Start(params string[] options)
    {
        string file = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Varnholt.exe" : "Varnholt");
        return Process.Start(new ProcessStartInfo(file, options) { RedirectStandardOutput = true, RedirectStandardError = true })!;
    }

    public static (int code, string output) Run(params string[] options)
    {
        using Process process = Start(options);
        Task<string> errors = process.StandardError.ReadToEndAsync();
        string output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return (process.ExitCode, (output + errors.Result).ReplaceLineEndings("\n"));
    }
}

public class CommandLineTests
{
    string folder;

    [SetUp]
    public void NewFolder() => folder = Directory.CreateTempSubdirectory().FullName;

    [TearDown]
    public void CleanUp() => Directory.Delete(folder, recursive: true);

    [TestCase("--help", 0, "--check")]
    [TestCase("--seed x", 2, "--seed x: write a whole number.")]
    [TestCase("--size -5x-5", 2, "--size -5x-5: use the format 1920x1080.")]
    [TestCase("--item-sheet new.png Items/hp_smll", 2, "There is no picture whose name starts with 'Items/hp_smll'. Did you mean 'Items/hp_small'?")]
    [TestCase("--sounds sounds silence", 2, "There is no sound with 'silence' in its name.")]
    [TestCase("--wander levl1", 2, "There is no scene 'levl1'. Did you mean 'level1'?")]
    [TestCase("--sheet Varnholt.dll", 2, "Can't read Varnholt.dll as a saved game")]
    public void OptionsGiveTheirMessageAndExitCode(string options, int code, string message)
    {
        var result = Game.Run(options.Split(' '));
        Assert.That(result.output, Does.Contain(message));
        Assert.That(result.code, Is.EqualTo(code));
    }

    /// <summary>
    /// One row for each simulated fight: false contains those of the story, true those in the arena. Columns contain percentages and, in the second
    /// one, rounds.
    /// </summary>
    static ILookup<bool, (string row, float[] columns)> SimulateFights(params string[] options) =>
        Game.Run(["--fights", .. options]).output.Split('\n').Where(row => row.Contains('%'))
            .Select(row => (row, row.Split(' ', StringSplitOptions.RemoveEmptyEntries).SkipWhile(word => !word.Contains('%'))
                .Select(word => float.Parse(word.TrimEnd('%'), CultureInfo.InvariantCulture)).ToArray()))
            .ToLookup(fight => fight.row.Contains(" Trial "));

    static readonly Lazy<ILookup<bool, (string row, float[] columns)>> fights = new(() => SimulateFights("100", "--seed", "1"));

    /// <summary>
    /// Checks after changes to enemies that no fight takes too long, that fights are short on average, that the party can still win them, and that
    /// heroes rarely die before the party has acted.
    /// </summary>
    [Test]
    public void FightsAreShortAndFair()
    {
        const float MaxRounds = 9, MaxAverageRounds = 5, MaxKilledFirstPercent = 0.5f;
        const int MinVictoryPercent = 70, MinVictoryPercentOfLastFight = 50;
        var story = fights.Value[false].ToList();
        Assert.That(story, Has.Count.GreaterThan(40));
        foreach (var (row, columns) in story)
        {
            int minVictoryPercent = row.Contains(" Enemy_Chair ") ? MinVictoryPercentOfLastFight : MinVictoryPercent;
            Assert.That(columns[0], Is.AtLeast(minVictoryPercent), row);
            Assert.That(columns[1], Is.AtMost(MaxRounds), row);
            Assert.That(columns[3], Is.AtLeast(minVictoryPercent), $"The party must also win most fights in which it is ambushed: {row}");
        }
        Assert.That(story.Average(fight => fight.columns[1]), Is.AtMost(MaxAverageRounds));
        Assert.That(story.Average(fight => fight.columns[5]), Is.AtMost(MaxKilledFirstPercent));
    }

    /// <summary>
    /// The next world is behind the last fight, so a party that has played all worlds before must be able to win it. The fights before it should cost
    /// some health, too, and the last ones in the arena more than the first ones.
    /// </summary>
    [TestCase(1)]
    [TestCase(4)]
    [TestCase(9)]
    public void EliteWorldsAreHardButCanBeFinished(int world)
    {
        const int MinVictoryPercent = 33, MaxAverageHealthLeft = 88;
        var eliteFights = SimulateFights("30", "--elite", $"{world}");
        var (row, columns) = eliteFights[false].Single(fight => fight.row.Contains(" Enemy_Chair "));
        Assert.That(columns[0], Is.AtLeast(MinVictoryPercent), row);
        Assert.That(HealthLeft(eliteFights[false]), Is.AtMost(MaxAverageHealthLeft));
        Assert.That(HealthLeft(eliteFights[true].TakeLast(5)), Is.LessThan(HealthLeft(eliteFights[true].Take(5))));

        static float HealthLeft(IEnumerable<(string row, float[] columns)> fights) => fights.Average(fight => fight.columns[2]);
    }

    [Test]
    public void FightsInTheArenaGetHarder()
    {
        float[] wonPercent = [.. fights.Value[true].Select(fight => fight.columns[0]).Chunk(5).Select(part => part.Average())];
        Assert.That(wonPercent, Has.Length.EqualTo(4).And.Ordered.Descending);
    }

    /// <summary>Plays the main quests on foot, with every key, lever and fight on the way. Fails if a quest misses one of its events.</summary>
    [Test]
    public void TheMainQuestsLeadToTheLastGate()
    {
        var result = Game.Run("--road", "--windowless", "--data", folder);
        Assert.That(result.code, Is.Zero, result.output);
    }

    [Test]
    public void ASecondStartLeavesTheSavesAlone()
    {
        string script = Path.Combine(AppContext.BaseDirectory, "scripts", "crypt.txt");
        using IDisposable? first = new DataFolder(folder).Lock();
        var result = Game.Run("--scene", "testCrypt", "--data", folder, "--windowless", "--script", script);
        Assert.That(result.code, Is.EqualTo(2));
        Assert.That(result.output, Does.Contain("Varnholt is already running"));
    }

    /// <summary>Nothing can be saved then, but the game can be played.</summary>
    [Test]
    public void GameCanBePlayedWithoutAHomeDirectory()
    {
        if (!OperatingSystem.IsLinux())
            Assert.Ignore("Only Linux can run without a home directory.");
        string file = Path.Combine(AppContext.BaseDirectory, "Varnholt"), script = Path.Combine(AppContext.BaseDirectory, "scripts", "crypt.txt");
        var startInfo = new ProcessStartInfo(file,
            ["--scene", "testCrypt", "--seed", "1", "--windowless", "--script", script]) { RedirectStandardError = true };
        startInfo.Environment["HOME"] = startInfo.Environment["XDG_DATA_HOME"] = "/proc/nobody";
        using Process process = Process.Start(startInfo)!;
        string errors = process.StandardError.ReadToEnd();
        process.WaitForExit();
        Assert.That(process.ExitCode, Is.Zero, errors);
        Assert.That(errors, Does.StartWith("Nothing can be saved in /proc/nobody/Varnholt."));
    }

    /// <summary>The same script with and without a window. Frames have a fixed length, so the result must be the same.</summary>
    [TestCase("--windowless")]
    [TestCase("--speed 8")]
    public void ScriptPlaysThroughTheCrypt(string options)
    {
        string script = Path.Combine(AppContext.BaseDirectory, "scripts", "crypt.txt");
        var result = Game.Run(["--scene", "testCrypt", "--seed", "1", "--data", folder, "--script", script, .. options.Split(' ')]);
        Assert.That(result, Is.EqualTo((0, "")));
    }

    [Test]
    public void GameCanBePlayedByTypingCommandsWithoutAScreen()
    {
        if (!OperatingSystem.IsLinux())
            Assert.Ignore("Only Linux can run without a screen.");
        string program = Path.Combine(AppContext.BaseDirectory, "Varnholt"),
            tool = Path.Combine(AppContext.BaseDirectory, "../../../../../tools/with-screen");
        var startInfo = new ProcessStartInfo(tool,
            [program, "--data", folder, "--developer", "--script", "-"]) { RedirectStandardInput = true, RedirectStandardOutput = true };
        startInfo.Environment["DISPLAY"] = startInfo.Environment["WAYLAND_DISPLAY"] = "";
        using Process process = Process.Start(startInfo)!;
        process.StandardInput.Write("wait 2\ntap nonsense\ngive EPIC NONSENSE\nread\n");
        process.StandardInput.Close();
        Assert.That(process.StandardOutput.ReadToEnd(), Does.Contain("New adventure"));
        process.WaitForExit();
    }

    /// <summary>Linux has a tool that opens folders. It ends with an error if there is no file manager.</summary>
    [Test]
    public void PlayerIsToldWhereTheReportIsIfItsFolderCannotBeOpened()
    {
        if (!OperatingSystem.IsLinux())
            Assert.Ignore("Only Linux has this tool.");
        string file = Path.Combine(AppContext.BaseDirectory, "Varnholt"), script = Path.Combine(folder, "report.txt");
        File.WriteAllText(script, "settle\ntap Report a problem\nsettle\ntap Create the file\nexpect to send/reportInfo.zip");
        File.CreateSymbolicLink(Path.Combine(folder, "xdg-open"), "/bin/false");
        var startInfo = new ProcessStartInfo(file, ["--data", folder, "--speed", "8", "--script", script]) { RedirectStandardError = true };
        startInfo.Environment["PATH"] = $"{folder}:{Environment.GetEnvironmentVariable("PATH")}";
        using Process process = Process.Start(startInfo)!;
        string errors = process.StandardError.ReadToEnd();
        process.WaitForExit();
        Assert.That(process.ExitCode, Is.Zero, errors);
    }

    [Test]
    public void DeveloperCommandInTheMainMenuSaysWhatItNeeds()
    {
        string script = Path.Combine(folder, "menu.txt");
        File.WriteAllText(script, "travel level2");
        var result = Game.Run("--data", folder, "--windowless", "--developer", "--script", script);
        Assert.That(result.output, Does.StartWith("menu.txt:1: travel level2: This command works only in a running game."));
        Assert.That(result.code, Is.EqualTo(1));
    }

    void PlayScriptFile(string script, params string[] options)
    {
        string file = Path.Combine(AppContext.BaseDirectory, "scripts", script);
        var result = Game.Run([.. options, "--data", folder, "--windowless", "--script", file]);
        Assert.That(result.code, Is.Zero, result.output);
    }

    /// <summary>With fights, doors and secret walls on the way, and saving in the middle of a level.</summary>
    [Test]
    public void ScriptPlaysThroughThreeLevelsAndBack()
    {
        PlayScriptFile("three-places.txt", "--developer", "--seed", "1");
    }

    [TestCase("first-lessons")]
    [TestCase("lessons-unread")]
    public void TutorialLeadsOutOfTheChapel(string script)
    {
        PlayScriptFile(script + ".txt", "--seed", "1");
    }

    /// <summary>One language is tested here; docs/languages.md describes how to test all of them.</summary>
    [Test]
    public void TutorialCanBePlayedInRussian()
    {
        PlayScriptFile("first-lessons.txt", "--seed", "1", "--language", "Russian");
    }

    /// <summary>In the ranger's lodge.</summary>
    [Test]
    public void ARuneIsForgedAndASkillForgotten()
    {
        PlayScriptFile("forged-rune.txt", "--developer", "--scene", "level2", "--seed", "1");
    }

    /// <summary>A buried treasure, rabbits, the plates in front of a secret wall, and the reward for a complete level.</summary>
    [Test]
    public void SecretsCanBeFound()
    {
        PlayScriptFile("discoveries.txt", "--developer", "--seed", "1");
    }

    /// <summary>Plates, levers, books, gems, statues and blades; then lights, darts, fire, colours and wells.</summary>
    [TestCase("machines")]
    [TestCase("lights-and-water")]
    public void EveryDeviceWorks(string name)
    {
        PlayScriptFile(name + ".txt", "--developer", "--scene", "testMachines", "--seed", "1");
    }

    [Test]
    public void ShopDeliversWhatItOffers()
    {
        PlayScriptFile("shop.txt", "--developer", "--seed", "1");
    }

    /// <summary>An elite world and the arena. The party returns to the same place from both.</summary>
    [Test]
    public void PartyReturnsFromOtherWorlds()
    {
        PlayScriptFile("other-worlds.txt", "--developer", "--seed", "1");
    }

    /// <summary>Quests, riddles and items, before and after a restart.</summary>
    [Test]
    public void CirraneKeepsItsState()
    {
        PlayScriptFile("cirrane.txt", "--developer", "--seed", "1");
    }

    /// <summary>These scripts are used to take screenshots. Without this test, nobody would notice that they have become outdated.</summary>
    [TestCase("pages")]
    [TestCase("tour")]
    public void ScriptsOfTheToolsPlayToTheirEnd(string name)
    {
        PlayScriptFile($"../../../../../../tools/{name}.txt", "--developer", "--seed", "1");
    }

    /// <summary>Level-ups, rests, trade, quests and the Arcane Box, on the way to the family graves.</summary>
    [Test]
    public void PagesOfTheFirstHoursWork()
    {
        PlayScriptFile("growing-up.txt", "--developer", "--seed", "1");
    }

    /// <summary>With the pointer only. The scripts also take screenshots if they are played in a window.</summary>
    [TestCase("level1", "first-fights")]
    [TestCase("level2", "lost-fight")]
    public void ScriptPlaysFights(string level, string script)
    {
        PlayScriptFile(script + ".txt", "--scene", level, "--seed", "1");
    }
}
