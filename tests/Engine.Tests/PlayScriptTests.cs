namespace Engine.Tests;

public class Latch : Component
{
    public int taps;
    protected internal override void OnWorldTap() => taps++;
}

public class PlayScriptTests
{
    const string Room = """
        <Level name="room" look="crypt">
          <Map>
            #######
            #.....#
            ###.###
            #######
          </Map>
          <Camera name="eye" at="1 1" yaw="90" height="2"/>
          <Latch name="near" component="BoxCollider" at="3 1" height="2"/>
          <Latch name="far" component="BoxCollider" at="5 1" height="2"/>
          <Latch name="round the corner" component="BoxCollider" at="3 2" height="2"/>
          <Latch name="behind" component="BoxCollider" position="0 2 -6"/>
          <Canvas name="canvas">
            <Panel name="wide" anchor="TopLeft" size="600 300">
              <Text name="title" text="UI/Hello"/>
              <Button name="close" text="UI/Close" size="200 60"/>
            </Panel>
            <Panel name="popup" anchor="TopLeft" size="600 300" shown="false"/>
          </Canvas>
        </Level>
        """;

    readonly List<string> pictures = [];
    Runtime game;
    SimulatedPlayer player;

    [SetUp]
    public void EnterTheRoom()
    {
        ElementRegistry.AddComponents(typeof(Latch).Assembly);
        Texts.Load(Texts.Fallback, ["[UI]", "Hello = <b>Hello</b> there", "Close = Close"]);
        Screen.size = new(1280, 720);
        game = new();
        var content = new ContentFiles();
        content.AddXml("levels/room.xml", Room);
        game.Scenes.build = new SceneBuilder(content).Build;
        game.Scenes.Load("room");
        player = new(game);
        player.Frames(1);
        pictures.Clear();
    }

    string Play(params string[] lines)
    {
        try
        {
            PlayScript.Play("test", lines, player, pictures.Add);
            return "";
        }
        catch (PlayException error)
        {
            return error.Message;
        }
    }

    [Test]
    public void ScriptTapsWaitsAndChecksTexts()
    {
        World.Find("close")!.Get<Button>()!.click = () => Tween.Pause(this, 2).Then(() => World.Find("wide")!.SetActive(false));
        Assert.That(Play("# a comment", "", "expect Hello there", "tap Close", "expect-not Hello",
            "tap near", "tap 640,360", "shot room.png", "quit", "nonsense"), Is.Empty);
        Assert.That(World.Find("near")!.Get<Latch>()!.taps, Is.EqualTo(2));
        Assert.That(pictures, Is.EqualTo(new[] { "room.png" }));
        Assert.That(Clock.UtcNow - player.start, Is.InRange(TimeSpan.FromSeconds(2), TimeSpan.FromSeconds(2.5)));
    }

    [TestCase("tap far", "'far' is covered by 'near'.")]
    [TestCase("tap round the corner", "'round the corner' is covered by 'Wall'.")]
    [TestCase("tap behind", "'behind' is outside the view, or can't be tapped.")]
    [TestCase("tap neat", "Nothing on the screen is called 'neat'. Did you mean 'near'?")]
    [TestCase("key Return", "There is no key 'Return'. Write one of: Escape Enter Space")]
    [TestCase("jump", "write one of: tap NAME-OR-TEXT")]
    [TestCase("wait long", "write one of: tap NAME-OR-TEXT")]
    public void ScriptFailsAtWhatAPlayerCouldNotDo(string line, string message) =>
        Assert.That(Play(line), Does.StartWith($"test:1: {line}: {message}"));

    [Test]
    public void APopupCoversWhatIsBelowIt()
    {
        World.FindAll<Fader>(includeInactive: true).Single(fader => fader.name == "popup").gameObject.SetActive(true);
        Assert.That(Play("tap close"), Does.EndWith("'close' is covered by 'popup'."));
    }

    [Test]
    public void AnErrorInTheGameEndsTheScript()
    {
        World.Find("close")!.Get<Button>()!.click = () => throw new InvalidOperationException("The latch is rusty.");
        Assert.That(Play("tap close", "wait 1"), Does.Contain("The latch is rusty."));
    }
}
