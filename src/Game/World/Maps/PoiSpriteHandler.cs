namespace Pell2;

/// <summary>Symbol for this object on the map, visible once the party has seen its cell.</summary>
public class PoiSpriteHandler : Component, IStaticObject
{
    [PictureName] public string mapSign = "Signs/expeditions";
    public Colour mapTint = Colour.White;

    /// <summary>Visible before the party has seen the cell.</summary>
    public bool isKnownBefore;

    /// <summary>Visible from the first quest goal until the second one is reached.</summary>
    [QuestId] public int questIdFrom, questIdTo;
    public int questGoalIdFrom, questGoalIdTo;

    public bool IsShown => (questIdFrom == 0 || Game.sideQuestManager.IsGoalReached(questIdFrom, questGoalIdFrom))
        && !Game.sideQuestManager.IsGoalReached(questIdTo, questGoalIdTo);
}
