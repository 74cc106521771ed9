/*
 * Describes the game as rules, each turning needed facts into new facts, and applies them until
 * nothing new becomes true. LevelCheck calls Note while each level is loaded, which collects rules
 * for walking, doors and objects. After the last level it calls Mistakes, which adds the rules for
 * arrivals, books, the forge and quests, runs Simulate and reports what is missing from the found
 * facts. The order matters: AddQuestRules matches quests only against events that earlier rules
 * can give. Simulate leaves the shared rules untouched, so it can run again without one quest or
 * item to see whether the last gate is still within reach.
 */
using System.Collections;
using System.Reflection;

namespace Pell2;

/// <summary>
/// Part of the content check: simulates the whole game, starting with an empty bag and taking only what can be reached. Finds locks whose
/// key, lever or switch is out of reach, required items that can't be obtained or can be lost, and optional quests that can't be skipped.
/// </summary>
sealed class ProgressionCheck
{
    /// <summary>
    /// Whether this level was noted decides the kind of check: with it, the whole game including
    /// quests; without it, only entrances and barriers.
    /// </summary>
    const string FirstLevel = LevelManager.FirstLevel;

    /// <summary>Stands for an unlimited amount.</summary>
    const int Unlimited = 1000;

    /// <summary>
    /// Levels that no exit leads to: the arena opens from a panel, level12 lies behind the last gate, and the others are for developers.
    /// </summary>
    static readonly string[] levelsWithoutEntrance = ["levelTrials", "level12", "levelCombatTest", "testCrypt", "testMachines"];

    // Facts of the simulation. A GameObject means that it was opened, moved or triggered; a GameEvent means that it happened.
    sealed record StoodAt(string Level, Cell Cell);
    /// <summary>
    /// Weaker than StoodAt: the party can use objects in this cell, perhaps only from the cell
    /// beside it.
    /// </summary>
    sealed record Touched(string Level, Cell Cell);
    /// <summary>
    /// Names a point instead of a cell, because the other level may not have been noted yet.
    /// Mistakes looks up the cell later.
    /// </summary>
    sealed record ArrivedAt(string Level, string Point);
    /// <summary>
    /// Separates a barrier that the party meets but can't open, which is reported, from one that it
    /// never gets to.
    /// </summary>
    sealed record StoodBefore(GameObject Barrier);
    sealed record Has(int Item)
    {
        /// <summary>
        /// Gives the list of missing things in MistakesInQuests a readable item name. An unknown id
        /// leaves the name empty.
        /// </summary>
        public override string ToString() => $"item {Item}, \"{ItemManager.Catalogue.GetItemById(Item)?.name}\"";
    }

    sealed record Met(BaseNpc.Npc Person);
    sealed record Killed(EnemyRace Race);
    sealed record Started(int Quest);
    sealed record Reached(int Quest, int Goal);
    sealed record Done(int Quest);

    /// <summary>
    /// As a need, Count is the least number that must have been found. As a gift, it is added to
    /// that number. What is a dictionary key, so two records with equal values are the same fact.
    /// </summary>
    readonly record struct Fact(object What, int Count = 1);

    /// <summary>When all needs are met, everything in Gives becomes true.</summary>
    /// <param name="Quest">The quest that the rule belongs to, or 0.</param>
    sealed record Rule(Fact[] Needs, Fact[] Gives, int Quest);

    /// <summary>
    /// Note and Mistakes only append to this list, and Simulate works on a copy.
    /// </summary>
    readonly List<Rule> rules = [];
    /// <summary>
    /// From level name to object name to the object's cell. The keys also tell which levels were
    /// noted.
    /// </summary>
    readonly Dictionary<string, Dictionary<string, Cell>> pointsByLevel = [];
    readonly List<GameObject> barriers = [];

    /// <summary>
    /// Copies both sequences at once. AddMovementRules relies on this, as it extends its list of
    /// needs after passing it here.
    /// </summary>
    void Add(IEnumerable<Fact> needs, IEnumerable<Fact> gives, int quest = 0) => rules.Add(new([.. needs], [.. gives], quest));
    void Add(object need, object gives, int quest = 0) => Add([new(need)], [new(gives)], quest);

    // ---- Rules of a level ----

    /// <summary>Adds the rules of the currently loaded level.</summary>
    public void Note(List<Component> components, LevelMap map)
    {
        string level = World.sceneName;
        // Several objects may share a name. The first one then decides the cell.
        pointsByLevel[level] = Runtime.Current.Tree.All().GroupBy(item => item.name)
            .ToDictionary(group => group.Key, group => Cell.At(group.First().transform.position));
        // Covers open cells whether or not the party can get there, since reach is only known when
        // Simulate combines the rules of all levels.
        foreach (Cell cell in map.OpenCells())
        {
            Add(new StoodAt(level, cell), new Touched(level, cell));
            foreach (Cell direction in Cell.Directions)
                AddMovementRules(new(level, cell), direction, map);
        }
        foreach (Component component in components)
            if (component is Door or SecretDoor)
            {
                // Only the result of opening is noted here. What opens a door comes from
                // AddMovementRules, or from the object that moves it.
                barriers.Add(component.gameObject);
                Add(component.gameObject, new Opened(component.name));
                if (component.Get<CrackingIce>() != null)   // it opens when all statues are broken; one tool is enough, as more can be forged
                    Add([new(new StoodBefore(component.gameObject)), new(new Has(World.FindFirst<BreakableStatue>()!.requiredItemId))],
                        [new(component.gameObject)]);
            }
            else
                AddObjectRules(component, new(level, CellOf(component, map)));
    }

    /// <summary>The cell of an object. If it isn't open, as behind the counter of a trader, the nearest open cell beside it.</summary>
    static Cell CellOf(Component component, LevelMap map)
    {
        Vector3 position = component.transform.position;
        var cell = Cell.At(position);
        // Distances start at the object's real position, not at the centre of its cell, so an
        // off-centre object goes to the open neighbour it leans towards. Without an open neighbour
        // it keeps its own cell.
        return map.IsOpen(cell) ? cell : Cell.Directions.Select(direction => cell + direction).Where(map.IsOpen)
            .OrderBy(neighbour => Vector3.Distance(neighbour.Centre, position)).FirstOrDefault(cell);
    }

    void AddMovementRules(StoodAt position, Cell direction, LevelMap map)
    {
        // Grows by each barrier on the way. With doors A and B in a row, standing before B needs A
        // open, and standing in the next cell needs both.
        List<Fact> needs = [new(position)];
        bool isSolid = false;
        foreach (GameObject obstacle in LevelCheck.GetObstacles(position.Cell, direction))
        {
            // The exit works from this cell, once the barriers listed before it are open.
            if (obstacle.Get<ChangeLevelTrigger>() is { } exit)
                Add(needs, [new(new ArrivedAt(exit.levelName, exit.startingPointName))]);
            if (LevelCheck.BarrierOf(obstacle) is not { } barrier)
            {
                // The loop goes on, so that exits and barriers listed after a permanent obstacle
                // still get their rules.
                isSolid = true;
                continue;
            }
            Add(needs, [new(new StoodBefore(barrier))]);
            // Other barriers get no opening rule here. They open only through a lever, puzzle,
            // conversation or another object that gives them as a fact.
            if (barrier.Get<Door>() is { openType: Door.OpenType.CLICK or Door.OpenType.KEY } door)
                Add(needs.Concat(RequirementsOf(door)), [new(barrier)]);
            // Must come before the barrier joins the needs: the cell behind it can be touched
            // while it is closed, but entered only when it is open.
            Add(needs, [new(new Touched(position.Level, position.Cell + direction))]);
            needs.Add(new(barrier));
        }
        Cell next = position.Cell + direction;
        if (!isSolid)
            Add(needs, [new(new StoodAt(position.Level, next))]);
        else if (map.IsOpen(next))
            Add(needs, [new(new Touched(position.Level, next))]);   // for example a well, or a rock with an object in front of it
    }

    /// <summary>Items and quest goals that are required to use an object.</summary>
    static IEnumerable<Fact> RequirementsOf(Component component)
    {
        // Finds public fields only. An id of 0 or less means that no item is needed, and one piece
        // is enough for any other.
        foreach (FieldInfo field in component.GetType().GetFields().Where(field => field.IsDefined(typeof(ItemIdAttribute))))
            if (field.GetValue(component) is int and > 0 and var item)
                yield return new(new Has(item));
        if (component.Get<QuestLock>() is { } questLock)
            yield return new(new Reached(questLock.sideQuestId, questLock.goalId));
        // A locked chest needs itself as a fact, which must come from another object that refers
        // to it, such as a lever.
        if (component is Chest { openType: Chest.OpenType.LOCKED })
            yield return new(component.gameObject);
        if (component is SecondCharacter)
            yield return new(new Has(SecondCharacter.ReviveElixir));
    }

    void AddObjectRules(Component component, StoodAt position)
    {
        // These two triggers need the party to stand in their cell. For other objects it is enough
        // to touch the cell.
        Fact[] needs = [new(component is MoveCompletedTrigger or DialogTrigger ? position : new Touched(position.Level, position.Cell)), .. RequirementsOf(component)];
        Add(needs, QuestCheck.EventsOf(component).Where(gameEvent => gameEvent is not BookRead)   // a rule of its own, which needs the book
            .Select(gameEvent => new Fact(gameEvent)));
        Add(needs, ItemsFrom(component));
        // Any referenced object counts as moved, whatever the field is for. If no rule needs that
        // object, the extra fact changes nothing.
        foreach (GameObject movedObject in ObjectsMovedBy(component))
        {
            Add(needs, [new(movedObject)]);
            Add(component.gameObject, movedObject);   // a puzzle is triggered by its parts and then moves its door
        }
        // Quest 0 means no quest. Goal 0 also counts as starting the quest.
        if (QuestCheck.QuestGoalOf(component) is (> 0, _) and var (quest, goal))
        {
            Add(needs, [new(new Reached(quest, goal))]);
            if (goal == 0 || component is MoveCompletedTrigger { moveCompletedTriggerType: MoveCompletedTrigger.MoveCompletedTriggerType.QuestStarter })
                Add(needs, [new(new Started(quest))]);
        }
        if (DestinationOf(component, position.Level) is { } destination)
            Add(needs, [new(destination)]);
        if (component is ClickableNpc person)
            Add(needs, [new(new Met(person.npc))]);
        // All talk actions of a person count as available at once, without regard to the course of
        // the conversation.
        if ((component is ClickableNpc { npc: var npc } ? People.Find(npc) : (component as CompanionInLevel)?.Speaker) is { } speaker)
            Add(needs, speaker.talkActions.Values.Select(action => new Fact(ResultOf(action))));
    }

    /// <summary>
    /// Exits lead to a named point, teleports and holes straight to a cell of the same level.
    /// </summary>
    static object? DestinationOf(Component component, string level) => component switch
    {
        MoveCompletedTrigger { levelName: not "" } exit     => new ArrivedAt(exit.levelName, exit.startingPointName),
        DecorationDroppable { levelName: not "" } slot      => new ArrivedAt(slot.levelName, slot.startingPointName),
        _ when LevelCheck.DestinationOf(component) is { } landing     => new StoodAt(level, Cell.At(landing.transform.position)),
        _ => null,
    };

    /// <summary>
    /// Must run while the level is loaded, because a door is looked up by name below the object
    /// 'Doors'.
    /// </summary>
    static object ResultOf(TalkAction action) => action.type switch
    {
        TalkAction.Type.GIVE_ITEM          => new Has(action.value1),
        TalkAction.Type.QuestGoalActivator => new Reached(action.value1, action.value2),
        TalkAction.Type.QuestStarter       => new Started(action.value1),
        _ => (object?)World.Find("Doors")?.Child(action.doorName) ?? action,   // other actions don't matter here: no rule needs this fact
    };

    /// <summary>
    /// Wares need only a reachable trader, as prices aren't simulated. One reachable fight yields
    /// any number of kills and materials of its races, while loot is counted by amount. Loot of
    /// other components is found through a public field named lootElements; renaming it would
    /// silently drop their items.
    /// </summary>
    static IEnumerable<Fact> ItemsFrom(Component component) => component switch
    {
        CollectibleIngredient plant => plant.gifts.Select(gift => new Fact(new Has(gift.item), Unlimited)),
        ClickableNpc trader         => VendorStock.WaresOf(trader.npc).Select(ware => new Fact(new Has(ware), Unlimited)),
        WalkingEnemy enemy          => enemy.combatDataSo.enemyGroups.Select(enemyGroup => EnemyTemplates.RaceOf(enemyGroup.kind))
            .SelectMany(race => (Fact[])[new(new Killed(race), Unlimited), new(new Has(FightLoot.MaterialOf(race)), Unlimited)])
            .Concat(FactsOf(enemy.combatDataSo.lootElements)),
        _ when component.GetType().GetField("lootElements")?.GetValue(component) is List<LootElement> loot => FactsOf(loot),
        _ => [],
    };

    static IEnumerable<Fact> FactsOf(List<LootElement> loot) => loot.Select(row => new Fact(new Has(row.itemId), row.amount));

    /// <summary>Objects that a component refers to, such as the doors of a lever. For parts of a puzzle also the puzzle itself.</summary>
    static IEnumerable<GameObject> ObjectsMovedBy(Component component) =>
        (from field in component.GetType().GetFields()
        let value = field.GetValue(component)
        from target in value is IList list ? list.Cast<object>() : [value]
        let moved = target switch { GameObject item => item, Component part => part.gameObject, _ => null }
        where moved != null && moved != component.gameObject
        select moved).Concat(component is SwitchPuzzleChild or SwitchPuzzleTimeBasedChild ? [component.gameObject.parent!] : []);

    // ---- Quests and the forge ----

    const int FirstWeapon = 50;

    void AddForgeRules()
    {
        // Equal ids are counted together: a recipe with the ids 5, 5 and 7 needs two of item 5 and
        // one of item 7. Ingredients aren't used up.
        foreach (BaseMagicForgeRecipe recipe in MagicForgeRecipes.All)
            Add(recipe.requiredItemIds.GroupBy(id => id).Select(group => new Fact(new Has(group.Key), group.Count())),
                [new(new Has(recipe.resultId)), new(new Forged(recipe.className))]);
        // No object in a level stands for these events. Having the item is taken as enough, and
        // the events in the last rule need nothing at all.
        Add(new Has(TierUpgrade.TierUpgradeRune), new GearTierRaised(1, 1));
        Add(new Has(Sockets.SocketUnlockItemId), new RunestoneSet());
        Add(new Has(SkillRunes.Rune), new SkillImproved());
        Add(new Has(FirstWeapon), new Equipped(FirstWeapon));
        Add([], [new(new FightWon()), new(new GearSalvaged()), new(new ArcaneBoxFound())]);
    }

    void AddQuestRules(IReadOnlyList<SideQuest> quests)
    {
        Add([], [new(new Started(SideQuestManager.VeilOfThePast))]);
        // Copied to an array before the loop adds rules, as changing the list during the query
        // would throw. An event that no rule gives by now can't start a quest or reach a goal.
        GameEvent[] gameEvents = [.. rules.SelectMany(rule => rule.Gives).Select(fact => fact.What).OfType<GameEvent>().Distinct()];
        foreach (SideQuest quest in quests)
        {
            var started = new Started(quest.id);
            if (quest.giverNpc != BaseNpc.Npc.None)
            {
                List<Fact> requirements = [new(new Met(quest.giverNpc))];
                if (quest.requirementSideQuestId != 0)
                    requirements.Add(new(new Done(quest.requirementSideQuestId)));
                // Carries the quest id, like the other rules in this loop, so that Simulate can
                // leave them all out together.
                Add(requirements, [new(started), new(new Has(quest.itemIdWhenAccepted))], quest.id);
            }
            foreach (GameEvent gameEvent in gameEvents.Where(quest.isStartedBy))
                Add(gameEvent, started, quest.id);
            bool hasFixedOrder = quest.sideQuesType == SideQuest.SideQuesType.NewRequired;
            foreach (SideQuestGoal goal in quest.goals)
            {
                var reached = new Reached(quest.id, goal.id);
                GameEvent[] reachingEvents = [.. gameEvents.Where(goal.isReachedBy)];
                // Without a fixed order, the event counts even before the quest has started.
                // Completing the quest still needs the start.
                foreach (GameEvent gameEvent in reachingEvents)
                    Add(hasFixedOrder ? [new(started), new(gameEvent)] : [new(gameEvent)], [new(reached)], quest.id);
                // A goal that names a level gets no such shortcut. If nothing reaches it, the
                // quest is reported with this goal missing.
                if (reachingEvents.Length == 0 && goal.level == "")
                    Add(started, reached, quest.id);   // reached by an action of the party that is possible in any level
                // Goes back one id at a time, so ids must have no gaps: reaching goal 3 gives 2,
                // and the rule of goal 2 then gives 1.
                if (hasFixedOrder)
                    Add(reached, new Reached(quest.id, goal.id - 1), quest.id);   // also reaches all earlier goals
            }
            // Needs every goal at the same time. Rewards of a repeatable quest are unlimited,
            // although the rule itself is applied once.
            Add(quest.goals.Select(goal => NeedOf(quest, goal)).Append(new(started)),
                quest.rewards.Select(reward => new Fact(new Has(reward.itemId), quest.isRepeatable ? Unlimited : reward.itemAmount))
                    .Append(new(new Done(quest.id))), quest.id);
        }
    }

    /// <summary>
    /// Collecting and killing are judged by the items and kills found, not by Reached. One kill is
    /// enough here, as ItemsFrom gives kills without limit.
    /// </summary>
    static Fact NeedOf(SideQuest quest, SideQuestGoal goal) => goal.sideQuestGoalType switch
    {
        SideQuestGoal.SideQuestGoalType.COLLECT_ITEM => new(new Has(goal.itemIdToCollect), goal.itemAmountToCollect),
        SideQuestGoal.SideQuestGoalType.KILL_MONSTER => new(new Killed(goal.enemyRaceToKill)),
        _ => new(new Reached(quest.id, goal.id)),
    };

    // ---- Simulation ----

    /// <summary>All facts that become true, with their number.</summary>
    /// <param name="withoutItem">Can only be had where its amount is unlimited.</param>
    Dictionary<object, int> Simulate(int withoutQuest = 0, int withoutItem = 0)
    {
        // With the default of 0 this withholds only item 0, for example from a quest whose
        // itemIdWhenAccepted is 0.
        var lostItem = new Has(withoutItem);
        // Amounts only grow: using an item never lowers its number.
        var found = new Dictionary<object, int>();
        // FindAll makes a new list, so removing rules below doesn't affect later runs. Rules of
        // level objects have quest 0 and stay, but the quest can no longer be done.
        List<Rule> pendingRules = rules.FindAll(rule => withoutQuest == 0 || rule.Quest != withoutQuest);
        int previousCount;
        do
        {
            previousCount = pendingRules.Count;
            // Each rule is applied once and then removed, so a chest isn't emptied twice. New
            // facts count at once for the rules after it; rules before it get them in the next
            // pass. The loop ends when a pass removes nothing.
            pendingRules.RemoveAll(rule =>
            {
                if (!rule.Needs.All(need => found.GetValueOrDefault(need.What) >= need.Count))
                    return false;
                // An item from a trader or plant therefore survives withoutItem, while one from a
                // chest is withheld.
                foreach (Fact fact in rule.Gives.Where(fact => fact.Count == Unlimited || !lostItem.Equals(fact.What)))
                    found[fact.What] = Math.Min(Unlimited, found.GetValueOrDefault(fact.What) + fact.Count);
                return true;
            });
        }
        while (pendingRules.Count < previousCount);
        return found;
    }

    /// <summary>Problems of the whole game. Call it after all levels were added.</summary>
    public IEnumerable<string> Mistakes()
    {
        // Tests check single levels. Without the first level, the party can start in each of them.
        foreach (string level in pointsByLevel.ContainsKey(FirstLevel) ? levelsWithoutEntrance.Prepend(FirstLevel) : pointsByLevel.Keys)
            Add([], [new(new ArrivedAt(level, "LevelStartPoint"))]);
        // ToArray is needed because the loop adds to the list being queried. Arrivals in levels
        // that weren't noted, or at unknown points, get no rule and lead nowhere.
        foreach (var arrival in rules.SelectMany(rule => rule.Gives).Select(fact => fact.What).OfType<ArrivedAt>().Distinct().ToArray())
            if (pointsByLevel.GetValueOrDefault(arrival.Level)?.TryGetValue(arrival.Point, out Cell cell) == true)
                Add([new(arrival)], [new(new StoodAt(arrival.Level, cell)), new(new Arrived(arrival.Level))]);
        // Done for each item without asking whether it is a book, since an event that no quest
        // looks for has no effect.
        foreach (int item in rules.SelectMany(rule => rule.Gives).Select(fact => fact.What)
            .OfType<Has>().Select(has => has.Item).Distinct().ToArray())
            Add(new Has(item), new BookRead(item));
        AddForgeRules();
        List<SideQuest> quests = SideQuestTable.All();
        AddQuestRules(quests);

        Dictionary<object, int> found = Simulate();
        return
        [
            .. from level in pointsByLevel.Keys
               where !found.ContainsKey(new Arrived(level))
               select $"{level}: the party can't get into this level. Put an <Exit levelName=\"{level}\"/> into another level, where the party can reach it.",

            .. from barrier in barriers
               where found.ContainsKey(new StoodBefore(barrier)) && !found.ContainsKey(barrier) && barrier.name != Door.LastGate
               select $"{barrier.source}: '{barrier.name}' can't be opened. Its key, lever or quest is out of reach, or only behind it.",

            .. pointsByLevel.ContainsKey(FirstLevel) ? MistakesInQuests(quests, found) : [],
        ];
    }

    IEnumerable<string> MistakesInQuests(List<SideQuest> quests, Dictionary<object, int> found)
    {
        // A quest that did start lists the goals whose amount wasn't reached. Items appear there
        // by name.
        foreach (SideQuest quest in quests.Where(quest => !found.ContainsKey(new Done(quest.id))))
            yield return $"Quest {quest.id}, \"{quest.name}\", can't be completed: " + (found.ContainsKey(new Started(quest.id))
                ? $"missing: {string.Join("; ", quest.goals.Select(goal => NeedOf(quest, goal))
                    .Where(need => found.GetValueOrDefault(need.What) < need.Count).Select(need => need.What))}."
                : "nothing starts it.");

        // Checks only that each ingredient can be had at all, not the amount.
        foreach (BaseMagicForgeRecipe recipe in MagicForgeRecipes.All)
            foreach (int item in recipe.requiredItemIds.Distinct().Where(item => !found.ContainsKey(new Has(item))))
                yield return $"Recipe {recipe.className}: the party can't get item {item}.";

        // Throws if no noted level contains the last gate, so this method may only run for the
        // whole game.
        GameObject gate = barriers.First(barrier => barrier.name == Door.LastGate);
        // If the gate is out of reach even with everything, the tests below would blame each
        // optional quest and unprotected item for it.
        if (!found.ContainsKey(new StoodBefore(gate)))
            yield break;
        // A classic quest that a quest of another type requires isn't optional, so it is left out.
        // One required only by classic quests is tested, and its followers then fail to start too.
        foreach (SideQuest optionalQuest in quests.Where(quest => quest.sideQuesType == SideQuest.SideQuesType.Classic
            && !quests.Exists(next => next.requirementSideQuestId == quest.id && next.sideQuesType != SideQuest.SideQuesType.Classic)))
            if (!Simulate(optionalQuest.id).ContainsKey(new StoodBefore(gate)))
                yield return $"Quest {optionalQuest.id}, \"{optionalQuest.name}\", should be optional, but without it the party can't get to the last gate.";

        // NeededItems protects some items only after the party has entered the level that needs them.
        Game.levelManager.levels.ForEach(level => level.levelData.isLevelDiscorvered = true);
        // Runs one more simulation per item, so the quick conditions come first and spare it for
        // items that can't be lost or are already protected.
        foreach (Has needed in found.Keys.OfType<Has>())
            if (ItemManager.Catalogue.GetItemById(needed.Item) is { } item && (item.IsSellable() || item.IsTrashable()) && !NeededItems.Contains(item)
                && !Simulate(withoutItem: item.id).ContainsKey(new StoodBefore(gate)))
                yield return $"The party can't get to the last gate without {needed}, but players can sell or destroy it. Add it to NeededItems.";
    }
}
