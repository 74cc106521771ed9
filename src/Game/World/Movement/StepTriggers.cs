namespace Pell2;

// Most of these components only hold settings. GridMovement finds them by the tag of their template, and applies them.

/// <summary>Placed above a cell and triggered when a step ends there. It can have more triggers as children, which run in their order.</summary>
public class MoveCompletedTrigger : Component
{
    /// <summary>LeaveArena does nothing, because the party leaves the arena after the fight.</summary>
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

/// <summary>An exit: the party changes the level by walking against it.</summary>
public class ChangeLevelTrigger : Component, IStaticObject
{
    [SceneName] public string levelName = "";
    public string startingPointName = "";

    protected override void OnCreated() => Runtime.Current.Scenes.next.Add((levelName, gameObject));
}

/// <summary>Teleports the party to another cell of the same level.</summary>
public class LocalTeleport : Component
{
    public GameObject? destination;
    [SoundName] public string sound = "world/teleport";
}

/// <summary>Turns the party when it enters the cell.</summary>
public class RotateTrap : Component
{
    public bool alertMessage = true;
    public int angle = 180;
    public bool isRandom;
}

/// <summary>Door of an empty house. The party looks inside when it walks against the door or the player taps it.</summary>
public class EnterHouseTrigger : Component, ITapRange
{
    public float TapRange => WorldTap.NextCellRange;

    [TextTerm] public string insideText = "Dynamic/Nobody is at home.";

    protected override void OnWorldTap()
    {
        if (WorldTap.IsInRangeOrNotify(this) && GridMovement.instance is { } party)
            party.EnterHouse(this, Facings.Forward(party.Facing));
    }
}
