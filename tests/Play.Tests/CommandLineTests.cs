using System.Diagnostics;
using System.Globalization;

namespace Play.Tests;

/// <summary>The real program, started as players start it.</summary>
static class Game
{
    public static Process Start(params string[] words)
    {
        string file = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Varnholt.exe" : "Varnholt");
        return Process.Start(new ProcessStartInfo(file, words) { RedirectStandardOutput = true, RedirectStandardError = true })!;
    }

    public static (int code, string output) Run(params string[] words)
    {
        using Process process = Start(words);
        Task<string> errors = process.StandardError.ReadToEndAsync();
        string output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return (process.ExitCode, output + errors.Result);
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
    [TestCase("--sheet Varnholt.dll", 2, "Varnholt.dll is not a saved game")]
    public void ProgramAnswersInOneSentence(string words, int code, string sentence)
    {
        var answer = Game.Run(words.Split(' '));
        Assert.That(answer.output, Does.Contain(sentence));
        Assert.That(answer.code, Is.EqualTo(code));
    }

    /// <summary>
    /// Checks after changes to enemies that no fight takes too long, that fights are short on average, and that the party can still win them.
    /// </summary>
    [Test]
    public void FightsAreShortAndCanBeWon()
    {
        const float MostRounds = 7, MostOnAverage = 4;
        const int FewestWon = 80;
        string[] fights = [.. Game.Run("--fights", "100", "--seed", "1").output.Split('\n').Where(line => line.Contains(" Enemy_"))];
        Assert.That(fights, Has.Length.GreaterThan(40));
        var lengths = new List<float>();
        foreach (string fight in fights)
        {
            string[] columns = fight.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            lengths.Add(float.Parse(columns[3], CultureInfo.InvariantCulture));
            Assert.That(int.Parse(columns[2].TrimEnd('%')), Is.AtLeast(FewestWon), fight);
            Assert.That(int.Parse(columns[5].TrimEnd('%')), Is.AtLeast(FewestWon),
                $"The party must also win most fights in which it is ambushed: {fight}");
            Assert.That(lengths[^1], Is.AtMost(MostRounds), fight);
        }
        Assert.That(lengths.Average(), Is.AtMost(MostOnAverage));
    }

    /// <summary>On foot, with every key, lever and fight on the way. Fails if a quest misses one of its events.</summary>
    [Test]
    public void TheMainQuestsLeadToTheLastGate()
    {
        var answer = Game.Run("--road", "--windowless", "--data", folder);
        Assert.That(answer.code, Is.Zero, answer.output);
    }

    [Test]
    public void ASecondStartLeavesTheSavesAlone()
    {
        string script = Path.Combine(AppContext.BaseDirectory, "scripts", "crypt.txt");
        using IDisposable? first = new DataFolder(folder).Lock();
        var answer = Game.Run("--scene", "testCrypt", "--data", folder, "--windowless", "--script", script);
        Assert.That(answer.code, Is.EqualTo(2));
        Assert.That(answer.output, Does.Contain("Varnholt is already running"));
    }

    /// <summary>Nothing can be saved then, but the game can be played.</summary>
    [Test]
    public void GameCanBePlayedWithoutAHomeDirectory()
    {
        if (!OperatingSystem.IsLinux())
            Assert.Ignore("Only Linux can run without a home directory.");
        string file = Path.Combine(AppContext.BaseDirectory, "Varnholt"), script = Path.Combine(AppContext.BaseDirectory, "scripts", "crypt.txt");
        var start = new ProcessStartInfo(file,
            ["--scene", "testCrypt", "--seed", "1", "--windowless", "--script", script]) { RedirectStandardError = true };
        start.Environment["HOME"] = start.Environment["XDG_DATA_HOME"] = "/proc/nobody";
        using Process process = Process.Start(start)!;
        string errors = process.StandardError.ReadToEnd();
        process.WaitForExit();
        Assert.That(process.ExitCode, Is.Zero, errors);
        Assert.That(errors, Does.StartWith("Nothing can be saved in /proc/nobody/Varnholt."));
    }

    /// <summary>The same script with and without a window. Frames have a fixed length, so the result must be the same.</summary>
    [TestCase("--windowless")]
    [TestCase("--speed 8")]
    public void ScriptPlaysThroughTheCrypt(string how)
    {
        string script = Path.Combine(AppContext.BaseDirectory, "scripts", "crypt.txt");
        var answer = Game.Run(["--scene", "testCrypt", "--seed", "1", "--data", folder, "--script", script, .. how.Split(' ')]);
        Assert.That(answer, Is.EqualTo((0, "")));
    }

    [Test]
    public void GameCanBePlayedByTypingCommandsWithoutAScreen()
    {
        if (!OperatingSystem.IsLinux())
            Assert.Ignore("Only Linux can run without a screen.");
        string program = Path.Combine(AppContext.BaseDirectory, "Varnholt"),
            tool = Path.Combine(AppContext.BaseDirectory, "../../../../../tools/with-screen");
        var start = new ProcessStartInfo(tool,
            [program, "--data", folder, "--developer", "--script", "-"]) { RedirectStandardInput = true, RedirectStandardOutput = true };
        start.Environment["DISPLAY"] = start.Environment["WAYLAND_DISPLAY"] = "";
        using Process process = Process.Start(start)!;
        process.StandardInput.Write("wait 2\ntap nonsense\ngive EPIC NONSENSE\nread\n");
        process.StandardInput.Close();
        Assert.That(process.StandardOutput.ReadToEnd(), Does.Contain("New adventure"));
        process.WaitForExit();
    }

    [Test]
    public void DeveloperCommandInTheMainMenuSaysWhatItNeeds()
    {
        string script = Path.Combine(folder, "menu.txt");
        File.WriteAllText(script, "travel level2");
        var answer = Game.Run("--data", folder, "--windowless", "--developer", "--script", script);
        Assert.That(answer.output, Does.StartWith("menu.txt:1: travel level2: This command works only in a running game."));
        Assert.That(answer.code, Is.EqualTo(1));
    }

    void Plays(string script, params string[] options)
    {
        string file = Path.Combine(AppContext.BaseDirectory, "scripts", script);
        var answer = Game.Run([.. options, "--data", folder, "--windowless", "--script", file]);
        Assert.That(answer.code, Is.Zero, answer.output);
    }

    /// <summary>With fights, doors and secret walls on the way, and saving in the middle of a level.</summary>
    [Test]
    public void ScriptPlaysThroughThreeLevelsAndBack()
    {
        Plays("three-places.txt", "--developer", "--seed", "1");
    }

    [TestCase("first-lessons")]
    [TestCase("lessons-unread")]
    public void TutorialLeadsOutOfTheChapel(string script)
    {
        Plays(script + ".txt", "--seed", "1");
    }

    /// <summary>One language is tested here; docs/languages.md describes how to test all of them.</summary>
    [Test]
    public void TutorialCanBePlayedInRussian()
    {
        Plays("first-lessons.txt", "--seed", "1", "--language", "Russian");
    }

    /// <summary>In the ranger's lodge.</summary>
    [Test]
    public void ARuneIsForgedAndASkillForgotten()
    {
        Plays("forged-rune.txt", "--developer", "--scene", "level2", "--seed", "1");
    }

    /// <summary>A buried treasure, rabbits, the plates in front of a secret wall, and the reward for a complete level.</summary>
    [Test]
    public void SecretsCanBeFound()
    {
        Plays("discoveries.txt", "--developer", "--seed", "1");
    }

    /// <summary>Plates, levers, books, gems, statues and blades; then lights, darts, fire, colours and wells.</summary>
    [TestCase("machines")]
    [TestCase("lights-and-water")]
    public void EveryDeviceWorks(string name)
    {
        Plays(name + ".txt", "--developer", "--scene", "testMachines", "--seed", "1");
    }

    [Test]
    public void ShopDeliversWhatItOffers()
    {
        Plays("shop.txt", "--developer", "--seed", "1");
    }

    /// <summary>An elite world and the arena. The party returns to the same place from both.</summary>
    [Test]
    public void PartyReturnsFromOtherWorlds()
    {
        Plays("other-worlds.txt", "--developer", "--seed", "1");
    }

    /// <summary>Quests, riddles and items, before and after a restart.</summary>
    [Test]
    public void CirraneKeepsItsState()
    {
        Plays("cirrane.txt", "--developer", "--seed", "1");
    }

    /// <summary>These scripts are used to take screenshots. Without this test, nobody would notice that they have become outdated.</summary>
    [TestCase("pages")]
    [TestCase("tour")]
    public void ScriptsOfTheToolsPlayToTheirEnd(string name)
    {
        Plays($"../../../../../../tools/{name}.txt", "--developer", "--seed", "1");
    }

    /// <summary>A long session that depends on every fight, item and price on the way, so it is played only on demand.</summary>
    [Test, Explicit]
    public void HeroReachesLevelThreeWithACompanion()
    {
        Plays("growing-up.txt", "--developer", "--seed", "1");
    }

    /// <summary>With the pointer only. The scripts also take screenshots if they are played in a window.</summary>
    [TestCase("level1", "first-fights")]
    [TestCase("level2", "lost-fight")]
    public void ScriptPlaysFights(string level, string script)
    {
        Plays(script + ".txt", "--scene", level, "--seed", "1");
    }
}
