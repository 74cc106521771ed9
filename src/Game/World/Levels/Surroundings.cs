namespace Pell2;

/// <summary>What a place sounds like, what one treads on there and how far one sees. Written on the level itself.</summary>
public class Surroundings : Component
{
    static Surroundings? instance;

    /// <summary>Those of the level. Where it has none, the defaults below hold: a quiet cellar.</summary>
    public static Surroundings Here => instance ?? new();

    [SoundName] public string ambience = "places/cellar", fightMusic = "music/fight in the chapel", steps = "steps/dirt";
    public float stepVolume = 0.6f;
    public bool hasTorches = true;

    /// <summary>In units. Haze hides what lies behind.</summary>
    public float sight = 60;

    /// <summary>The ground rises and falls, and the party with it.</summary>
    public bool isHilly;
    public float eyesAboveGround = 2.3f;

    /// <summary>People walk round the party. Elsewhere nobody does, as enemies come straight at it.</summary>
    public bool isCrowded;

    public string StepsAt(Vector3 place) =>
        World.FindAll<Chamber>().Find(room => room.steps != "" && room.Contains(Cell.At(place)))?.steps ?? steps;

    protected override void OnCreated() => instance = this;

    protected override void OnFirstFrame()
    {
        Game.playerObject.Get<Volume>()!.blocksAgents = isCrowded;
        Game.SetupCameraAndLighting();
    }
}
