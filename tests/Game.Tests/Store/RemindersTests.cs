namespace Game.Tests;

/// <summary>Messages that the game shows by itself, and when it doesn't.</summary>
public class RemindersTests
{
    EmptyDataFolder emptyFolder;
    DateTime now;

    [SetUp]
    public void SetTheDate()
    {
        emptyFolder = new();
        now = new(2026, 6, 1, 12, 0, 0, DateTimeKind.Utc);
    }

    [TearDown]
    public void ResetClock()
    {
        Clock.utcNow = () => DateTime.UtcNow;
        emptyFolder.Dispose();
    }

    [Test]
    public void FeedbackQuestionIsRepeatedUntilThePlayerAnswers()
    {
        TestGame game = TestGame.InCorridor("""<RateGameTrigger at="2 1"/>""");
        Clock.utcNow = () => now;

        string asked = "";
        foreach (int days in (int[])[0, 2, 2, 4])
        {
            now = now.AddDays(days);
            game.Key("W");
            game.Settle();
            bool isAsked = World.Find("questionGo") != null;
            asked += isAsked ? "yes " : "no ";
            if (isAsked)
                game.Tap(asked.Length < 8 ? "Not now" : "Yes");
            game.Settle();
            if (asked.Length > 8 && isAsked)
                game.Key("Enter");
            game.Settle();
            game.Key("S");
            game.Settle();
        }
        Assert.That(asked, Is.EqualTo("yes no yes no "));
    }

    [Test]
    public void ReminderAppearsForEveryDayOfTheCalendarButNotAfterTheLast()
    {
        TestGame game = TestGame.InCorridor("");
        Clock.utcNow = () => now;
        LocalNotificationManager.ScheduleLocalNotificationForDailyChest(isLastDay: false);
        now = now.AddHours(25);
        game.Wait(2);
        game.Expect("Daily reward");

        LocalNotificationManager.ScheduleLocalNotificationForDailyChest(isLastDay: true);
        game.Wait(5);
        now = now.AddDays(2);
        game.Wait(2);
        game.ExpectNot("Daily reward");
    }
}
