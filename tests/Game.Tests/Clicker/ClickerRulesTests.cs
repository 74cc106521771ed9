namespace Game.Tests;

using MinigameClicker;
using static MinigameClicker.EnemySpawnLocation.EnemyType;

public class ClickerRulesTests
{
    [TestCase(1, NORMAL, 10)]
    [TestCase(2, NORMAL, 27.5)]
    [TestCase(3, NORMAL, 50.625)]
    [TestCase(1, BOSS, 112)]
    [TestCase(1, ELITE, 45)]
    public void EnemyHealthGrowsWithTheLevel(int level, EnemySpawnLocation.EnemyType type, double health) =>
        Assert.That(ClickerRules.EnemyHealth(level, type), Is.EqualTo(health).Within(1e-9));

    [Test]
    public void EnemyHealthGrowsMoreSlowlyAboveLevel100()
    {
        double hundred = Math.Pow(1.75, 99);
        Assert.That(ClickerRules.EnemyHealth(100, NORMAL), Is.EqualTo(10 * (hundred + 99)));
        Assert.That(ClickerRules.EnemyHealth(101, NORMAL), Is.EqualTo(10 * (hundred * 1.155f + 99)));
    }

    [TestCase(100, 70, 0, 6)]
    [TestCase(100, 71, 0, 12)]
    [TestCase(100, 70, 50, 9)]
    public void GoldGrowsWithHealth(double health, int level, double bonus, double gold) =>
        Assert.That(ClickerRules.Gold(health, level, bonus), Is.EqualTo(gold));

    [TestCase(3600, 100, 40, NORMAL, 972)]
    [TestCase(3.6, 100, 40, NORMAL, 0)]
    [TestCase(3600, 100, 0, NORMAL, 0)]
    [TestCase(3600, 180, 10, ELITE, 187)]   // just within the limit of 18 seconds
    [TestCase(3600, 181, 10, ELITE, 0)]
    [TestCase(3600, 351, 10, BOSS, 0)]
    [TestCase(-60, 100, 40, NORMAL, 0)]     // the clock was set back
    public void CompanionsKillEnemiesWhileThePlayerIsAway(
        double seconds, double health, double damage, EnemySpawnLocation.EnemyType type, double kills) =>
        Assert.That(ClickerRules.KillsWhileAway(seconds, health, damage, type), Is.EqualTo(kills));

    [TestCase(1, 1)]
    [TestCase(80, 80)]
    [TestCase(81, 1)]
    [TestCase(160, 80)]
    public void PlacesRepeatAfterEighty(int level, int place) => Assert.That(ClickerRules.PlaceOf(level), Is.EqualTo(place));

    [TestCase(-5, false, "0")]
    [TestCase(999_999.94, false, "999999.9")]
    [TestCase(2.5, true, "2")]
    [TestCase(3.5, true, "4")]
    [TestCase(1e6, false, "1.000e6")]
    [TestCase(1_234_567, false, "1.235e6")]
    [TestCase(9_999_500, false, "1.000e7")]
    public void LargeNumbersStayShort(double value, bool whole, string text) =>
        Assert.That(GameManager.ToScientificString(value, whole), Is.EqualTo(text));
}
