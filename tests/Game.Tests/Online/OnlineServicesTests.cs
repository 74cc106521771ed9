using System.Net;
using System.Net.Sockets;
using System.Text;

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
    [TestCase("""{"starterPackCollectibleSeconds": 60, "contestRewardsForUi": {"1": 3000}}""", 60, 50)]
    [TestCase("""{"starterPackCollectibleSeconds": 60, "firstBuyOfferPercentage": "half"}""", 259200, 50)]   // an invalid file is ignored completely
    [TestCase("{", 259200, 50)]
    [TestCase("""{"starterPackCollectibleSeconds": 60, "bannedPlayersFromMinigame": null}""", 60, 50)]
    public void MissingValuesKeepTheirDefaults(string? file, int seconds, int percentage)
    {
        using var folder = new EmptyDataFolder();
        OnlineServicesManager values = Read(file);
        Assert.That((values.starterPackCollectibleSeconds, values.firstBuyOfferPercentage), Is.EqualTo((seconds, percentage)));
        Assert.That(values.bannedPlayersFromMinigame, Is.Empty);
    }

    [Test]
    public void NewSeasonBeginsEveryFourWeeks()
    {
        using var folder = new EmptyDataFolder();
        Func<DateTime> previousClock = Clock.utcNow;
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
            Clock.utcNow = previousClock;
        }
    }

    /// <summary>
    /// Season ids never decrease. An id calculated from the date could be higher than the server's, which would then be ignored for good.
    /// </summary>
    [Test]
    public void NewSeasonWaitsForTheAnswerOfTheServer()
    {
        using var folder = new EmptyDataFolder();
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        Read($$"""{"address": "http://{{server.LocalEndpoint}}/"}""");
        TestGame.InCorridor("");
        GameManager game = GameManager.instance!;
        game.isSeasonUnlocked = true;
        Assert.That(game.season.CheckForNewSeason(), Is.False);

        const string Values = """{"seasonId": 3, "seasonEndsAt": "2099-01-01 00:00:00"}""";
        using (TcpClient client = server.AcceptTcpClient())
        {
            client.GetStream().ReadExactly(new byte[4]);
            client.GetStream().Write(Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nContent-Length: {Values.Length}\r\n\r\n{Values}"));
            Assert.That(SpinWait.SpinUntil(() => OnlineServicesManager.instance.isCloudConfigLoaded, TimeSpan.FromSeconds(9)));
        }
        Assert.That((game.season.CheckForNewSeason(), game.seasonsData.seasonId), Is.EqualTo((true, 3)));
    }

    /// <summary>The game reads these values on every panel, so an error would occur again and again.</summary>
    [TestCase("HTTP/1.1 302 Found\r\nLocation: file:///etc/passwd\r\nContent-Length: 0\r\n\r\n")]
    [TestCase("\0\0\0\0")]
    public void InvalidAnswerOfTheServerChangesNothing(string answer)
    {
        using var folder = new EmptyDataFolder();
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        Read($$"""{"address": "http://{{server.LocalEndpoint}}/", "seasonId": 3, "seasonEndsAt": "2099-01-01 00:00:00"}""");
        using (TcpClient client = server.AcceptTcpClient())
        {
            client.GetStream().ReadExactly(new byte[4]);
            client.GetStream().Write(Encoding.ASCII.GetBytes(answer));
        }
        TestGame.InCorridor("");
        GameManager.instance!.isSeasonUnlocked = true;
        Assert.That(SpinWait.SpinUntil(GameManager.instance.season.CheckForNewSeason, TimeSpan.FromSeconds(1)), Is.False,
            "A season that the server doesn't know must not begin.");
        Assert.That(OnlineServicesManager.instance.seasonId, Is.EqualTo(3));
    }

    [TestCase("https://example.org/values", true)]
    [TestCase("http://127.0.0.1:8080/values", true)]
    [TestCase("http://example.org/values", false)]
    [TestCase("file:///etc/passwd", false)]
    public void OnlySafeAddressesAreUsed(string address, bool isSafe) => Assert.That(Web.IsSafe(address), Is.EqualTo(isSafe));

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
