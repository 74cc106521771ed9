namespace Game.Tests;

public class CalendarTests
{
    static readonly DateTime evening = new(2026, 3, 1, 22, 0, 0, DateTimeKind.Utc);

    TestGame game;

    static GameManager Game => GameManager.instance!;
    static DailyRewardManager Calendar => DailyRewardManager.instance!;

    [SetUp]
    public void Open()
    {
        (Clock.zone, Clock.utcNow) = (TimeZoneInfo.Utc, () => evening);
        game = TestGame.InCorridor("""<CalendarChest name="calendar" at="2 1"/>""");
    }

    [TearDown]
    public void ResetClock() => (Clock.zone, Clock.utcNow) = (TimeZoneInfo.Local, () => DateTime.UtcNow);

    [TestCase(1, 50501)]
    [TestCase(7, 50507)]
    [TestCase(8, 50511)]
    [TestCase(14, 50517)]
    [TestCase(15, 50511)]
    [TestCase(49, 50517)]
    public void EachDayHasItsChest(int day, int item) => Assert.That(DailyRewardManager.GetReward(day), Is.EqualTo(item));

    [Test]
    public void NextRewardIsAvailableSixteenHoursLater()
    {
        game.Tap("useCalendar");
        game.Settle();
        game.Tap("Take it");
        game.Expect("16:00:00");
        Calendar.CollectReward();
        Assert.That((Game.lastDailyRewardDay, Bag.inventory.GetItemCount(50501)), Is.EqualTo((1, 1)));

        Clock.utcNow = () => evening.AddHours(16);
        game.Frames(2);
        game.Tap("Take it");
        Assert.That(Game.lastDailyRewardDay, Is.EqualTo(2));
    }

    [Test]
    public void CollectionTimeInTheFutureDoesNotBlockTheCalendar()
    {
        Game.lastDailyRewardCollectedAt = evening.AddYears(20);
        Assert.That(DailyRewardManager.GetNextCollectibleTime(), Is.EqualTo("16:00:00"));

        Clock.utcNow = () => evening.AddHours(17);
        Assert.That(DailyRewardManager.IsCollectible);
    }

    [Test]
    public void CalendarFollowsTheLanguage()
    {
        Calendar.DailyRewardOpen_Click();
        game.Settle();
        game.Expect("Day 3");
        game.Key("Escape");
        game.Settle();
        try
        {
            Texts.language = "German";
            Calendar.DailyRewardOpen_Click();
            game.Settle();
            game.Expect("Tag 3");
        }
        finally
        {
            Texts.language = Texts.Fallback;
        }
    }

    [Test]
    public void CalendarEndsAfterItsLastDay()
    {
        Game.lastDailyRewardDay = DailyRewardManager.Days;
        game.Tap("useCalendar");

        game.Expect("You have opened all windows.");
        Assert.That(DailyRewardManager.IsCollectible, Is.False);
    }
}
