namespace Pell2;

/// <summary>
/// Part of the content check: verifies that the quests and dialogs of a level can happen, and that the party can reach all triggers.
/// </summary>
static class QuestCheck
{
    /// <param name="components">All components of the level.</param>
    /// <param name="cells">Cells that the party can reach.</param>
    public static IEnumerable<string> Mistakes(List<Component> components, HashSet<Cell> cells)
    {
        string level = World.sceneName;
        List<Component> unreachable = components.FindAll(component => component is MoveCompletedTrigger or DialogTrigger
            && !cells.Contains(Cell.At(component.transform.position)));
        List<Component> reached = [.. components.Except(unreachable)];
        List<GameEvent> gameEvents = [new Arrived(level), .. reached.SelectMany(EventsOf)];
        return
        [
            .. from component in unreachable select $"{component.gameObject.source}: the party can't step on '{component.name}'.",

            .. from quest in SideQuestTable.All()
               where quest.startLevel == level && !reached.Exists(component => QuestGoalOf(component).quest == quest.id)
               select $"{level}: nothing starts quest {quest.id}, \"{quest.name}\".",

            .. from quest in SideQuestTable.All()
               from goal in quest.goals
               where goal.level == level && !gameEvents.Any(goal.isReachedBy) && !reached.Exists(component => QuestGoalOf(component) == (quest.id, goal.id))
               select $"{level}: goal {goal.id} of quest {quest.id}, \"{quest.name}\", can't be reached.",

            .. from dialog in DialogsManager.dialogs
               where dialog.level == level && !gameEvents.Contains(new DialogHeard(dialog.id))
               select $"{level}: nothing starts dialog {dialog.id}.",
        ];
    }

    public static (int quest, int goal) QuestGoalOf(Component component) => component switch
    {
        MoveCompletedTrigger trigger => (trigger.sideQuestId, trigger.goalId),
        ClickTrigger trigger         => (trigger.sideQuestId, trigger.goalId),
        _                            => default,
    };

    /// <summary>Events that the party can cause with an object.</summary>
    public static IEnumerable<GameEvent> EventsOf(Component component) => component switch
    {
        Door or SecretDoor           => [new Opened(component.name)],
        DialogTrigger trigger        => [new DialogHeard(trigger.dialogId)],
        ClickTrigger trigger         => [new DialogHeard(trigger.dialogId)],
        DecorationClick trigger      => [new DialogHeard(trigger.dialogId)],
        SecondCharacter              => [new CompanionWoken(CharacterNpcType.FirstFriend), new CompanionJoined(CharacterNpcType.FirstFriend)],
        ThirdCharacterAtLevel3       => [new CompanionJoined(CharacterNpcType.SecondFriend)],
        FourthCharacterAtLevel2      => [new CompanionJoined(CharacterNpcType.ThirdFriend)],
        ItemOnFloor item             => [new DialogHeard(item.stealingDialogId), .. item.lootElements.Select(row => new BookRead(row.itemId))],
        Chest chest                  => chest.lootElements.Select(row => new BookRead(row.itemId)),
        CorpseLoot corpse            => corpse.lootElements.Select(row => new BookRead(row.itemId)),
        _                            => [],
    };
}
