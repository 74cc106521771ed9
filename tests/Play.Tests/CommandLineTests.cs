using System.Diagnostics;
using System.Globalization;

namespace Play.Tests;

/// <summary>The real program, started as a player starts it.</summary>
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
    [TestCase("--sheet Varnholt.dll", 2, "Varnholt.dll is no saved game")]
    public void TheProgramAnswersInOneSentence(string words, int code, string sentence)
    {
        var answer = Game.Run(words.Split(' '));
        Assert.That(answer.output, Does.Contain(sentence));
        Assert.That(answer.code, Is.EqualTo(code));
    }

    /// <summary>
    /// Whoever makes opponents tougher finds out here that a fight has become a siege, that all of them drag on, or that nobody wins any more.
    /// </summary>
    [Test]
    public void FightsOfTheJourneyAreShortAndCanBeWon()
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
            Assert.That(int.Parse(columns[5].TrimEnd('%')), Is.AtLeast(FewestWon), $"{fight}: a surprise is no sentence");
            Assert.That(lengths[^1], Is.AtMost(MostRounds), fight);
        }
        Assert.That(lengths.Average(), Is.AtMost(MostOnAverage));
    }

    /// <summary>On foot, with every key, lever and fight on the way. A deed that no quest hears of any more ends it.</summary>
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
        using IDisposable? first = new DataFolder(folder).Enter();
        var answer = Game.Run("--scene", "testCrypt", "--data", folder, "--windowless", "--script", script);
        Assert.That(answer.code, Is.EqualTo(2));
        Assert.That(answer.output, Does.Contain("Varnholt is already running"));
    }

    /// <summary>Nothing can be saved then, but one can play.</summary>
    [Test]
    public void SomebodyWithoutAHomePlaysToo()
    {
        if (!OperatingSystem.IsLinux())
            Assert.Ignore("Elsewhere everybody has one.");
        string file = Path.Combine(AppContext.BaseDirectory, "Varnholt"), script = Path.Combine(AppContext.BaseDirectory, "scripts", "crypt.txt");
        var start = new ProcessStartInfo(file, ["--scene", "testCrypt", "--seed", "1", "--windowless", "--script", script]) { RedirectStandardError = true };
        start.Environment["HOME"] = start.Environment["XDG_DATA_HOME"] = "/proc/nobody";
        using Process process = Process.Start(start)!;
        string errors = process.StandardError.ReadToEnd();
        process.WaitForExit();
        Assert.That(process.ExitCode, Is.Zero, errors);
        Assert.That(errors, Does.StartWith("Nothing can be saved in /proc/nobody/Varnholt."));
    }

    /// <summary>The same script, with and without a window: frames have a fixed length, so both must see the same.</summary>
    [TestCase("--windowless")]
    [TestCase("--speed 8")]
    public void AScriptWalksThroughTheCrypt(string how)
    {
        string script = Path.Combine(AppContext.BaseDirectory, "scripts", "crypt.txt");
        var answer = Game.Run(["--scene", "testCrypt", "--seed", "1", "--data", folder, "--script", script, .. how.Split(' ')]);
        Assert.That(answer, Is.EqualTo((0, "")));
    }

    [Test]
    public void SomebodyWithoutAScreenPlaysByTyping()
    {
        if (!OperatingSystem.IsLinux())
            Assert.Ignore("Elsewhere there is always a screen.");
        string program = Path.Combine(AppContext.BaseDirectory, "Varnholt"), tool = Path.Combine(AppContext.BaseDirectory, "../../../../../tools/with-screen");
        var start = new ProcessStartInfo(tool, [program, "--data", folder, "--script", "-"]) { RedirectStandardInput = true, RedirectStandardOutput = true };
        start.Environment["DISPLAY"] = start.Environment["WAYLAND_DISPLAY"] = "";
        using Process process = Process.Start(start)!;
        process.StandardInput.Write("wait 2\ntap nonsense\nread\n");
        process.StandardInput.Close();
        Assert.That(process.StandardOutput.ReadToEnd(), Does.Contain("New adventure"));
        process.WaitForExit();
    }

    void Plays(string script, params string[] options)
    {
        string file = Path.Combine(AppContext.BaseDirectory, "scripts", script);
        var answer = Game.Run([.. options, "--data", folder, "--windowless", "--script", file]);
        Assert.That(answer.code, Is.Zero, answer.output);
    }

    /// <summary>Fights, doors and secrets on the way, and a save in the middle of a level.</summary>
    [Test]
    public void AScriptWalksThroughThreePlacesAndBack()
    {
        Plays("three-places.txt", "--developer", "--seed", "1");
    }

    [TestCase("first-lessons")]
    [TestCase("lessons-unread")]
    public void ANewcomerFindsTheWayOutOfTheChapel(string script)
    {
        Plays(script + ".txt", "--seed", "1");
    }

    /// <summary>One language stands for all: docs/languages.md tells how to play them in a row.</summary>
    [Test]
    public void ANewcomerCanBeRussian()
    {
        Plays("first-lessons.txt", "--seed", "1", "--language", "Russian");
    }

    /// <summary>In the ranger's lodge.</summary>
    [Test]
    public void ARuneIsForgedAndASkillForgotten()
    {
        Plays("forged-rune.txt", "--developer", "--scene", "level2", "--seed", "1");
    }

    /// <summary>The buried treasure, the rabbits, the plates before the hidden wall, and a level's reward.</summary>
    [Test]
    public void WhoLooksWellFindsMore()
    {
        Plays("discoveries.txt", "--developer", "--seed", "1");
    }

    /// <summary>Plates, levers, books, gems, statues and blades; then lights, darts, fire, colours and wells.</summary>
    [TestCase("machines")]
    [TestCase("lights-and-water")]
    public void EachDeviceDoesItsWork(string name)
    {
        Plays(name + ".txt", "--developer", "--scene", "testMachines", "--seed", "1");
    }

    [Test]
    public void TheShopGivesWhatItPromises()
    {
        Plays("shop.txt", "--developer", "--seed", "1");
    }

    /// <summary>A harder world and the arena, each left as it was found.</summary>
    [Test]
    public void ThePartyComesBackFromOtherWorlds()
    {
        Plays("other-worlds.txt", "--developer", "--seed", "1");
    }

    /// <summary>Errands, riddles and finds, before and after a night.</summary>
    [Test]
    public void CirraneRemembersWhatWasDoneForIt()
    {
        Plays("cirrane.txt", "--developer", "--seed", "1");
    }

    /// <summary>They take pictures when somebody asks for them. Until then nobody would see that they have lost their way.</summary>
    [TestCase("pages")]
    [TestCase("tour")]
    public void TheScriptsOfTheToolsPlayToTheirEnd(string name)
    {
        Plays($"../../../../../../tools/{name}.txt", "--developer", "--seed", "1");
    }

    /// <summary>An evening of play: it changes with every fight, find and price on the way, so it is played only on purpose.</summary>
    [Test, Explicit]
    public void AHeroGrowsUpInGoodCompany()
    {
        Plays("growing-up.txt", "--developer", "--seed", "1");
    }

    /// <summary>By pointer alone. The scripts also take pictures, if they are played in a window.</summary>
    [TestCase("level1", "first-fights")]
    [TestCase("level2", "lost-fight")]
    public void AScriptFights(string level, string script)
    {
        Plays(script + ".txt", "--scene", level, "--seed", "1");
    }
}
