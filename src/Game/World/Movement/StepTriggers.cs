namespace Pell2;

/// <summary>Hangs above a cell and acts when a step ends there. Others may lie below it; they act in their order.</summary>
public class MoveCompletedTrigger : Component
{
    public enum MoveCompletedTriggerType
    {
        OpenTeleportPanel, ArcaneBoxFound, QuestGoalActivator, QuestStarter, ChangeLevel, Player4Rolling,
        SeasonsFeatureActivator, TeleportActivator, LeaveArena, MapCompletionUnlocked,
    }

    public MoveCompletedTriggerType moveCompletedTriggerType;
    [QuestId] public int sideQuestId;
    public int goalId;
    [SceneName] public string levelName = "";
    public string startingPointName = "";

    protected override void OnCreated() => Runtime.Current.Scenes.next.Add((levelName, gameObject));
}

/// <summary>A way out: walking against it leads to another level.</summary>
public class ChangeLevelTrigger : Component, IStandsStill
{
    [SceneName] public string levelName = "";
    public string startingPointName = "";

    protected override void OnCreated() => Runtime.Current.Scenes.next.Add((levelName, gameObject));
}

/// <summary>Takes whoever steps on it to another cell of the same level.</summary>
public class LocalTeleport : Component
{
    public GameObject? destination;
    [SoundName] public string sound = "world/teleport";
}

/// <summary>Turns the party without a word, or with one.</summary>
public class RotateTrap : Component
{
    public bool alertMessage = true;
    public int angle = 180;
    public bool isRandom;
}

/// <summary>The door of a house. Who walks against it, or taps it, has a look inside.</summary>
public class EnterHouseTrigger : Component, ITapRange
{
    public float TapRange => WorldTap.NextCellToo;

    [TextTerm] public string insideText = "Dynamic/Nobody is at home.";

    protected override void OnWorldTap()
    {
        if (WorldTap.ReachesOrSaysSo(this) && GridMovement.instance is { } party)
            party.EnterHouse(this, Facings.Forward(party.Facing));
    }
}
