using Engine.Desktop;
using Game.Tests;

namespace Play.Tests;

/// <summary>Messages of the content check about objects in bad places.</summary>
public class FurnitureTests
{
    [TestCase("""<Model name="post" model="lamp post" at="3 1"/>""", "walk through 'post'")]
    [TestCase("""<Model name="post" model="lamp post" at="3 1" wall="N" away="2"/>""", "right in front of the camera")]
    [TestCase("""<Model name="post" model="lamp post" at="3 1" wall="N" away="2" shift="1.9 0 0"/>""", null)]
    public void ObjectsInTheWayAreReported(string levelObject, string? mistake)
    {
        TestGame.InCorridor($"""<Group name="LevelStartPoint" at="1 1"/>{levelObject}""");
        Assert.That(FurnitureCheck.Mistakes(_ => false), mistake == null ? Is.Empty : Has.Some.Contains(mistake));
    }
}
