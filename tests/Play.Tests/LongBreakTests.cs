using Pell2;

namespace Play.Tests;

/// <summary>Games that are continued in several sessions, some of them days or weeks later.</summary>
public class LongBreakTests : ProgramFixture
{
    static readonly string[] developerWithFixedDate = ["--developer", "--seed", "1"];   // with a seed, the clock starts at a fixed date

    [Test]
    public void SeasonEndsAndTheNextOneBeginsWithoutProgress()
    {
        Assert.That(Game.Run([.. OptionsFor("season.txt"), .. developerWithFixedDate]), Is.EqualTo((0, "")));
        Assert.That(Game.Run([.. OptionsFor("next-season.txt"), .. developerWithFixedDate]), Is.EqualTo((0, "")));
    }

    [Test]
    public void CalendarGivesAChestEachDay()
    {
        const int Days = 8;
        Assert.That(Game.Run(OptionsFor("new-hero.txt")), Is.EqualTo((0, "")));

        for (int day = 1; day <= Days; day++)
        {
            string script = Path.Combine(folder, "day.txt");
            File.WriteAllLines(script,
            [
                $"later {24 * day}", "settle", "tap Continue", "settle", "gems 0", "key Escape", "settle", "tap Daily reward", "settle",
                "tap Take it", "expect 15:59:", "key Escape", "settle", "key Escape", "settle", "tap Save and quit", "settle",
            ]);
            Assert.That(Game.Run("--data", folder, "--windowless", "--developer", "--script", script), Is.EqualTo((0, "")), $"day {day}");
        }

        SaveFile save = SaveManager.Preview(1)!;
        Assert.That(save.lastDailyRewardDay, Is.EqualTo(Days));
        Assert.That(save.inventory!.itemsCount.Where(item => item.Key is > 50500 and < 50520).Select(item => (item.Key, item.Value)),
            Is.EquivalentTo(new[] { (50501, 1), (50502, 1), (50503, 1), (50504, 1), (50505, 1), (50506, 1), (50507, 1), (50511, 1) }));
    }

    /// <summary>Each world has its own chests, but all share the bag, so the second chest fills it further.</summary>
    [Test]
    public void WorldsKeepTheirStateAndThePartyReturnsFromTheArena()
    {
        const int Food = 100, InBothChests = 8;
        foreach (string script in (string[])["next-world.txt", "world-before.txt"])
        {
            Assert.That(Game.Run([.. OptionsFor(script), .. developerWithFixedDate]), Is.EqualTo((0, "")));
            Assert.That(SaveManager.Preview(1)!.inventory!.itemsCount[Food], Is.EqualTo(InBothChests));
        }
        Assert.That(Game.Run([.. OptionsFor("arena.txt"), .. developerWithFixedDate]), Is.EqualTo((0, "")));
    }
}
