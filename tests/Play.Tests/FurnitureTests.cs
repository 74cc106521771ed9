using Engine.Desktop;
using Game.Tests;

namespace Play.Tests;

/// <summary>What the content check says of things that stand where they shouldn't.</summary>
public class FurnitureTests
{
    [TestCase("""<Model name="post" model="lamp post" at="3 1"/>""", "walks through 'post'")]
    [TestCase("""<Model name="post" model="lamp post" at="3 1" wall="N" away="2"/>""", "has it in his face")]
    [TestCase("""<Model name="post" model="lamp post" at="3 1" wall="N" away="2" shift="1.9 0 0"/>""", null)]
    public void ThingsStandWhereNobodyMindsThem(string thing, string? mistake)
    {
        TestGame.InCorridor($"""<Group name="LevelStartPoint" at="1 1"/>{thing}""");
        Assert.That(FurnitureCheck.Mistakes(_ => false), mistake == null ? Is.Empty : Has.Some.Contains(mistake));
    }
}
