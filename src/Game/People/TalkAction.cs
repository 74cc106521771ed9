namespace Pell2;

/// <summary>What happens when a character says a row.</summary>
public sealed record TalkAction(TalkAction.Type type, int value1 = 0, int value2 = 0)
{
    public enum Type
    {
        GIVE_ITEM, SecondCharacterAtLevel1Joined, ThirdCharacterJoined, FourthCharacterJoined, QuestGoalActivator, QuestStarter,
        NpcServicesUnlocked, CirraneEntranceGuardOpensDoor, StoneheartPathGuard1OpensDoor,
    }

    public static TalkAction Give(int item, int amount = 1) => new(Type.GIVE_ITEM, item, amount);
    public static TalkAction Reach(int quest, int goal) => new(Type.QuestGoalActivator, quest, goal);
    public static TalkAction Start(int quest) => new(Type.QuestStarter, quest);

    /// <summary>Name of the door that a guard opens.</summary>
    public string doorName => type switch
    {
        Type.CirraneEntranceGuardOpensDoor => "CirraneMainEnrance",
        Type.StoneheartPathGuard1OpensDoor => "Outpost_1_Wooden_Gate",
        _ => "",
    };

    /// <summary>Returns false if the row has to be repeated.</summary>
    public bool Perform()
    {
        switch (type)
        {
            case Type.GIVE_ITEM:
                return GiveItem();
            case Type.SecondCharacterAtLevel1Joined or Type.ThirdCharacterJoined or Type.FourthCharacterJoined:
                NpcManagerUi.instance!.EndTalk();
                World.FindFirst<CompanionInLevel>()!.Join();
                break;
            case Type.QuestGoalActivator:
                Game.sideQuestManager.SetGoalToReached(value1, value2);
                break;
            case Type.QuestStarter:
                Game.sideQuestManager.StartQuest(value1);
                break;
            case Type.NpcServicesUnlocked:
                Feature.NpcServices.Announce();
                break;
            case Type.CirraneEntranceGuardOpensDoor or Type.StoneheartPathGuard1OpensDoor:
                World.Find("Doors")?.Child(doorName)?.Get<Door>()?.Open();
                break;
        }
        return true;
    }

    bool GiveItem()
    {
        if (!Bag.AddItemById(value1, value2))
            return false;
        AudioManager2.DropPickup();
        return true;
    }
}
