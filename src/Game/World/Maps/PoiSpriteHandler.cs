namespace Pell2;

/// <summary>What the map shows where this thing stands, as soon as the party has seen its cell.</summary>
public class PoiSpriteHandler : Component, IStandsStill
{
    [PictureName] public string mapSign = "Signs/expeditions";
    public Colour mapTint = Colour.White;

    /// <summary>Somebody drew it: it is there before the party has been.</summary>
    public bool isKnownBefore;

    /// <summary>Only from this step of a quest on, and only up to that one.</summary>
    [QuestId] public int questIdFrom, questIdTo;
    public int questGoalIdFrom, questGoalIdTo;

    public bool IsShown => (questIdFrom == 0 || Game.sideQuestManager.IsGoalReached(questIdFrom, questGoalIdFrom))
        && !Game.sideQuestManager.IsGoalReached(questIdTo, questGoalIdTo);
}
