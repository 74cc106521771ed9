using System.Diagnostics;
using Pell2;

namespace Play.Tests;

/// <summary>A hero outlives the program, however it ends.</summary>
public class SaveTests
{
    DataFolder usual;
    string folder;

    [SetUp]
    public void NewFolder()
    {
        usual = DataFolder.Current;
        folder = Directory.CreateTempSubdirectory("varnholt-").FullName;
        DataFolder.Current = new(folder);
    }

    [TearDown]
    public void CleanUp()
    {
        DataFolder.Current = usual;
        Directory.Delete(folder, recursive: true);
    }

    string[] Playing(string script) => ["--data", folder, "--windowless", "--script", Path.Combine(AppContext.BaseDirectory, "scripts", script)];

    [Test]
    public void AHeroOfOnesOwnIsThereTheNextDay()
    {
        Assert.That(Game.Run(Playing("new-hero.txt")), Is.EqualTo((0, "")));
        Assert.That(Game.Run(Playing("continue.txt")), Is.EqualTo((0, "")));
    }

    [Test]
    public void WhatWasDoneAndBoughtStaysDoneAndBought()
    {
        Assert.That(Game.Run([.. Playing("errand.txt"), "--developer"]), Is.EqualTo((0, "")));
        Assert.That(Game.Run(Playing("errand-next-day.txt")), Is.EqualTo((0, "")));
    }

    /// <summary>The program ends at random moments while it saves again and again.</summary>
    [TestCase(8)]
    [TestCase(200, Explicit = true)]
    public void ASaveSurvivesAnySuddenEnd(int times)
    {
        const int LongestSave = 30;
        var random = new Random(1);
        Assert.That(Game.Run(Playing("new-hero.txt")), Is.EqualTo((0, "")));
        string script = Path.Combine(folder, "saving.txt"), save = Path.Combine(folder, "savedGameV2.data");
        File.WriteAllLines(script, ["settle", "tap Continue", "settle", .. Enumerable.Repeat("key Escape\nwait 0.3\ntap Save\nwait 0.1", 5000)]);

        for (int i = 0; i < times; i++)
        {
            DateTime before = File.GetLastWriteTimeUtc(save);
            using Process game = Game.Start("--data", folder, "--windowless", "--script", script);
            Assert.That(() => File.GetLastWriteTimeUtc(save), Is.GreaterThan(before).After(20_000, 1), "it goes on, and saves");
            Thread.Sleep(random.Next(LongestSave));
            Assert.That(game.HasExited, Is.False);
            game.Kill();
            game.WaitForExit();

            Assert.That(SaveManager.IsValidSave(out string message), $"end {i}: {message}");
            Assert.That(SaveManager.Look(1)!.player1Data!.name, Is.EqualTo("Wilhelmine"));
        }
        Assert.That(Game.Run(Playing("continue.txt")), Is.EqualTo((0, "")));
    }
}
