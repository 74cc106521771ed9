namespace Game.Tests;

public class OnlineServicesTests
{
    static OnlineServicesManager Read(string? text)
    {
        if (text != null)
            DataFolder.Current.WriteText("configuration.json", text);
        return OnlineServicesManager.instance;
    }

    [TestCase(null, 259200, 50)]
    [TestCase("""{"starterPackCollectibleSeconds": 60}""", 60, 50)]
    [TestCase("""{"starterPackCollectibleSeconds": 60, "firstBuyOfferPercentage": "half"}""", 259200, 50)]   // all of it or nothing
    [TestCase("{", 259200, 50)]
    public void WhatTheFileLacksKeepsItsValue(string? file, int seconds, int percentage)
    {
        using var folder = new EmptyDataFolder();
        OnlineServicesManager values = Read(file);
        Assert.That((values.starterPackCollectibleSeconds, values.firstBuyOfferPercentage), Is.EqualTo((seconds, percentage)));
    }

    [Test]
    public void ASeasonFollowsTheOtherEveryFourWeeks()
    {
        using var folder = new EmptyDataFolder();
        Func<DateTime> before = Clock.utcNow;
        try
        {
            var now = new DateTime(2026, 12, 23, 12, 0, 0, DateTimeKind.Utc);
            Clock.utcNow = () => now;
            var (season, end) = (Read(null).seasonId, Read(null).SeasonEndsAt);
            Assert.That(end, Is.InRange(now, now.AddDays(28)));
            now = end.AddSeconds(1);
            Assert.That((Read(null).seasonId, Read(null).SeasonEndsAt), Is.EqualTo((season + 1, end.AddDays(28))));
        }
        finally
        {
            Clock.utcNow = before;
        }
    }

    [TestCase("https://example.org/values", true)]
    [TestCase("http://127.0.0.1:8080/values", true)]
    [TestCase("http://example.org/values", false)]
    [TestCase("file:///etc/passwd", false)]
    public void OnlySafeAddressesAreAsked(string address, bool isSafe) => Assert.That(Web.IsSafe(address), Is.EqualTo(isSafe));

    [Test]
    public void TheDiaryIsReadableAndCanBeSwitchedOff()
    {
        using var folder = new EmptyDataFolder();
        AnalyticsManager.CustomEvent("StartQuest", ("questId", 5), ("isNew", true));
        AnalyticsManager.IsOn = false;
        AnalyticsManager.CustomEvent("StartQuest", ("questId", 6));
        Assert.That(DataFolder.Current.ReadText(AnalyticsManager.FileName), Does.EndWith(" StartQuest questId=5 isNew=True\n"));
    }
}
