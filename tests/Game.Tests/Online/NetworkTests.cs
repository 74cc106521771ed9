using System.Collections.Concurrent;
using System.Net;
using Newtonsoft.Json.Linq;

namespace Game.Tests;

/// <summary>What the game sends over the network, and when. A local listener takes the place of the servers.</summary>
public class NetworkTests
{
    readonly ConcurrentQueue<(string path, string body)> received = [];
    EmptyDataFolder emptyFolder;
    HttpListener listener;
    string address;
    TestGame game;

    [SetUp]
    public void Listen()
    {
        emptyFolder = new();
        received.Clear();
        listener = new();
        address = $"http://localhost:{FreePort()}/";
        listener.Prefixes.Add(address);
        listener.Start();
        _ = AnswerRequests();
        DataFolder.Current.WriteText("online.json", new JObject
        {
            ["webhookUrl"] = address + "hook", ["site"] = "https://example.org",
            ["contestBoard"] = address, ["contestReadCode"] = "reader", ["contestWriteCode"] = "writer",
        }.ToString());
        game = TestGame.InCorridor("");
        Party.player1.name = "Bob @all";
    }

    static int FreePort()
    {
        using var socket = new System.Net.Sockets.TcpListener(IPAddress.Loopback, 0);
        socket.Start();
        return ((IPEndPoint)socket.LocalEndpoint).Port;
    }

    [TearDown]
    public void Close()
    {
        listener.Close();
        emptyFolder.Dispose();
    }

    async Task AnswerRequests()
    {
        while (listener.IsListening)
            try
            {
                HttpListenerContext context = await listener.GetContextAsync();
                using var reader = new StreamReader(context.Request.InputStream);
                received.Enqueue((context.Request.RawUrl!, await reader.ReadToEndAsync()));
                using var writer = new StreamWriter(context.Response.OutputStream);
                await writer.WriteAsync("Ann|120|0||\nBob|x\n<b>Cid|300");
            }
            catch (Exception error) when (error is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
    }

    (string path, string body)[] WaitForRequests(int count)
    {
        for (int i = 0; i < 300 && received.Count < count; i++)
        {
            Thread.Sleep(10);
            game.Frames(1);
        }
        return [.. received];
    }

    void ReachLevel(int level)
    {
        Character hero = Party.player1;
        hero.level = level;
        DiscordMessageSender.SendPlayerLevelReached(hero);
        game.Settle();
    }

    [Test]
    public void HeroIsAnnouncedOnlyAfterThePlayerHasAgreed()
    {
        ReachLevel(10);
        game.Tap("Don't allow");
        game.Settle();
        ReachLevel(15);
        Assert.That(WaitForRequests(1), Is.Empty);

        PlayerSettings.discordMessages.value = 1;
        ReachLevel(25);
        ReachLevel(30);
        var request = WaitForRequests(1).Single();
        JObject message = JObject.Parse(request.body);
        Assert.That(request.path, Is.EqualTo("/hook"));
        Assert.That((string)message["content"]!, Does.StartWith("A member of the team led by **Bob  all** has now reached **Level 30**!"));
        Assert.That((string)message["embeds"]![0]!["description"]!, Does.StartWith("Level: 30\n"));
        Assert.That((string)message["embeds"]![0]!["image"]!["url"]!, Is.Empty);
    }

    [Test]
    public void UpgradedGearIsAnnouncedWithItsValues()
    {
        PlayerSettings.discordMessages.value = 1;
        foreach (int tier in (int[])[9, 10])
            DiscordMessageSender.SendItemUpgraded(ItemManager.Catalogue.GetItemById(50)!.Improved(newTier: tier));
        JToken embed = JObject.Parse(WaitForRequests(1).Single().body)["embeds"]![0]!;
        Assert.That((string)embed["title"]!, Does.EndWith(" +10"));
        Assert.That(((string)embed["description"]!).Split('\n'), Does.Contain("Level 1").And.Contain("One-handed weapon"));
    }

    [Test]
    public void ContestSendsNothingBeforeThePlayerJoins()
    {
        TheContestManager contest = TheContestManager.instance!;
        Item marble = ItemManager.Catalogue.GetItemById(80101)!;
        contest.OpenWindowButtonClick();
        contest.ItemPickedUp([marble]);
        game.Settle();
        Assert.That(WaitForRequests(1), Is.Empty);

        game.Tap("Join");
        contest.ItemPickedUp([marble, marble, ItemManager.Catalogue.GetItemById(7000)!]);
        string[] paths = [.. WaitForRequests(3).Select(request => request.path).Order()];
        Assert.That(paths[0], Is.EqualTo("/reader/pipe"));
        Assert.That(paths[1..], Is.EqualTo(new[] { "0", "2" }.Select(amount => $"/writer/add/Bob%20%40all/{amount}/0/{Device.Id[..5]}")));
        Assert.That(ReadLeaderboard, Is.EqualTo("1. " + Text.Escape("<b>Cid") + " (300)\n2. Ann (120)\n3. Bob (0)")
            .After(5).Seconds.PollEvery(10).MilliSeconds);

        string ReadLeaderboard()   // the answer takes some time
        {
            game.Frames(1);
            return contest.leaderboardText.text;
        }
    }

    /// <summary>Afterwards, the remaining time takes its place.</summary>
    [Test]
    public void ContestSaysWhatOthersWillSeeUntilThePlayerJoins()
    {
        const string Notice = "everybody can see your hero's name";
        TheContestManager.instance!.OpenWindowButtonClick();
        game.Settle();
        game.Expect(Notice);
        game.Tap("Join");
        game.ExpectNot(Notice);
    }
}
