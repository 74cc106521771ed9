using Newtonsoft.Json;
using static Pell2.SideQuestGoal.SideQuestGoalType;

namespace Pell2;

[JsonObject(MemberSerialization.OptIn)]
public class SideQuestGoal
{
    public enum SideQuestGoalType { COLLECT_ITEM, KILL_MONSTER, TRIGGER }

    [JsonProperty] public SideQuestGoalType sideQuestGoalType;

    /// <summary>From 1. Goals of classic quests have no id.</summary>
    [JsonProperty] public int id;
    [ItemId] public int itemIdToCollect;
    public int itemAmountToCollect;
    public EnemyRace enemyRaceToKill;
    public int amountToKill;
    [JsonProperty] public int amountKilled;
    [JsonProperty] public bool isGoalReached;
    [JsonProperty] public DateTime goalReachedAt;
    [JsonProperty] public bool isGoalsReachedMessageShowed;

    /// <summary>Level in which it can be reached, for the content check.</summary>
    public string level = "";

    /// <summary>Events that reach the goal. Triggers in a level use the goal's id instead.</summary>
    public Func<GameEvent, bool> isReachedBy = _ => false;

    int AmountInBag => Bag.inventory.GetItemCount(itemIdToCollect);

    public bool HasItems() => sideQuestGoalType == COLLECT_ITEM && AmountInBag >= itemAmountToCollect;

    /// <summary>Classic quests check the items that are in the bag now. All other goals stay reached.</summary>
    public bool IsGoalReached(SideQuest quest) => quest.isCompleted || sideQuestGoalType switch
    {
        KILL_MONSTER => amountKilled >= amountToKill,
        COLLECT_ITEM when quest.sideQuesType == SideQuest.SideQuesType.Classic => HasItems(),
        _ => isGoalReached,
    };

    public void SetToReached() => (isGoalReached, isGoalsReachedMessageShowed, goalReachedAt) = (true, true, Clock.LocalNow);

    // ---- Texts ----

    public string GetLocalizedGoalText(int questId) => Texts.Get($"SideQuest/{questId}_Goal_{id}");
    public string GetGoalDoneText(SideQuest quest) => Texts.Get($"SideQuest/{quest.id}_Goal_{id}_done");

    /// <summary>"Defeat 3 × Cultist (1 / 3)", for the quest book.</summary>
    public string GetGoalText(SideQuest quest) => sideQuestGoalType == KILL_MONSTER
        ? Texts.Get("UI/Kill x enemies", amountToKill, Target) + GetCounter(quest)
        : Texts.Get("UI/Collect x items", itemAmountToCollect, Target) + GetCounter(quest);

    /// <summary>"Cultist (1 / 3)", for the tracker.</summary>
    public string GetGoalTextForTracker(SideQuest quest) => $"{Target}<color=#1FF140>{GetCounter(quest)}</color>";

    /// <summary>"Red Poppy (8/12)", below a step that needs several of a thing.</summary>
    public string GetItemAmountToCollectText() => $"{Target} ({AmountInBag}/{itemAmountToCollect})";

    /// <summary>Name of the item or the kind of enemy.</summary>
    string Target => sideQuestGoalType == KILL_MONSTER
        ? GlobalGameManager.GetEnemyRaceTextByRace(enemyRaceToKill)
        : ItemManager.Catalogue.GetItemById(itemIdToCollect)!.GetColoredName();

    string GetCounter(SideQuest quest)
    {
        if (!quest.isStarted)
            return "";
        var (amount, needed) = sideQuestGoalType == KILL_MONSTER ? (amountKilled, amountToKill) : (AmountInBag, itemAmountToCollect);
        return IsGoalReached(quest) ? $" ({Texts.Get("UI/completed")})" : $" ({amount} / {needed})";
    }
}
