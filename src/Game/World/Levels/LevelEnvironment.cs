namespace Pell2;

/// <summary>Sounds, music and visibility of a level. The values are in the level file.</summary>
public class LevelEnvironment : Component
{
    static LevelEnvironment? instance;

    /// <summary>The settings of the current level, or the defaults below if it has none.</summary>
    public static LevelEnvironment Current => instance ?? new();

    [SoundName] public string ambience = "places/cellar", fightMusic = "music/fight in the chapel", steps = "steps/dirt";
    public float stepVolume = 0.6f;
    public bool hasTorches = true;

    /// <summary>Visibility in units. Everything behind is hidden by fog.</summary>
    public float viewDistance = 60;

    /// <summary>True if the ground has different heights. The party follows it.</summary>
    public bool isHilly;
    public float cameraHeight = 2.3f;

    /// <summary>Characters walk around the party. In other levels they don't, as enemies have to reach it.</summary>
    public bool isCrowded;

    public string StepsAt(Vector3 position) =>
        World.FindAll<Chamber>().Find(room => room.steps != "" && room.Contains(Cell.At(position)))?.steps ?? steps;

    protected override void OnCreated() => instance = this;

    protected override void OnFirstFrame()
    {
        Game.playerObject.Get<Collider>()!.blocksAgents = isCrowded;
        Game.SetupCameraAndLighting();
    }
}
