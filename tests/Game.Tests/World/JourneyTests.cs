using Pell2;

namespace Game.Tests;

public class JourneyTests
{
    /// <summary>Doors, levers, chests and ways, in peace: nobody who would stop the party is at home.</summary>
    [TestCase("three-places")]
    [TestCase("sword-and-key")]
    public void AScriptWalksThroughTheFirstLevels(string name)
    {
        var game = TestGame.In("level1");
        SendEnemiesAway("level1");
        Runtime.Current.Scenes.Loaded += SendEnemiesAway;
        string script = Path.Combine(TestContext.CurrentContext.TestDirectory, "World", name + ".txt");
        PlayScript.Play(name, File.ReadLines(script), game, takePicture: _ => { });
        Assert.That(World.sceneName, Is.EqualTo("level1"));
    }

    static void SendEnemiesAway(string level) => World.Find("WalkingEnemies")?.Remove();
}
