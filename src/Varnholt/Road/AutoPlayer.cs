using Pell2;
using static Pell2.RunningGame;

namespace Varnholt;

/// <summary>
/// An automatic player for scripts, which run it with <see cref="FindCommand"/>. It finds its way on foot, opens doors, fights, rests and raises levels.
/// </summary>
sealed partial class AutoPlayer(SimulatedPlayer player)
{
    const float DoorSeconds = 6;

    static GridMovement Movement => GridMovement.instance!;
    static Cell CurrentCell => Cell.At(Movement.transform.position);

    /// <summary>The command in one line of a script. Null for unknown ones.</summary>
    public Action? FindCommand(string[] words) => words switch
    {
        ["walk", var column, var row] => () => WalkTo(new(int.Parse(column), int.Parse(row))),
        ["ride", var level] => () => TeleportTo(level),
        ["use", .. var name] => () => Use(string.Join(' ', name)),
        ["find", var name] => () => GoTo(name),
        ["fight", var name] => () => Hunt(name),
        ["talk", var name] => () => Talk(name),
        ["errands", var name] => () => TakeQuests(name),
        ["trade", var name] => () => TradeWith(name),
        ["menu", .. var entry] => () => OpenMenu(string.Join(' ', entry)),
        ["put", "gear"] => () => Put(item => item.IsSalvagable() && TierUpgrade.IsRareEnough(item),
            "The bag contains no gear that is rare enough to improve."),
        ["put", "weapon"] => () => Put(item => item.itemType is Item.ItemType.Weapon or Item.ItemType.WeaponTwoHanded,
            "The bag contains no weapon."),
        ["put", "ballast"] => () => { while (MoveFromBag(IsBallast)) { } },
        ["put", var id] => () => Put(item => item.id == int.Parse(id), "This item isn't in the bag."),
        ["wear"] => () =>
        {
            foreach (Character member in Party.GetCharacters())
                EquipBestGear(member);
        },
        ["look", var side] => () =>
        {
            ReturnToWalking();
            TurnTo(Cell.Directions[Array.IndexOf(["north", "east", "south", "west"], side)]);
        },
        ["throw", var item, "at", var name] => () => GiveItem(int.Parse(item), name),
        ["hand", var item, "to", var name] => () =>
        {
            GoTo(name);
            GiveItem(int.Parse(item), name);
        },
        ["done", .. var quests] => () =>
        {
            foreach (SideQuest quest in quests.Select(id =>
                Game.sideQuestManager.GetById(int.Parse(id)) ?? throw new PlayException($"There is no quest {id}.")))
                if (!quest.isCompleted && !quest.IsGoalsReached())
                    throw new PlayException($"Quest {quest.id}, \"{quest.name}\", has goals that aren't reached yet.");
        },
        ["skills", var minimum] => () =>
        {
            foreach (Character member in Party.GetCharacters())
                if (member.learnedSkills.Count < int.Parse(minimum))
                    throw new PlayException($"{member.name} has learned only {member.learnedSkills.Count} skills.");
        },
        ["chapter", var name] => () => StartChapter(name),
        ["tell"] => () => PrintStatistics("End"),
        _ => null,
    };

    /// <summary>Starts a chapter from the main menu, with the saves from the end of the last one.</summary>
    void StartChapter(string chapter)
    {
        if (GameManager.instance != null)
        {
            PrintStatistics(chapter);
            OpenMenu("Save and quit");
            MainQuestRun.SaveChapter(chapter);
        }
        player.Settle();
        player.Tap("continueButton");
        player.Settle();
        TakeRewards();
    }

    // ---- Movement ----

    /// <summary>Walks to a cell, or through the exit in it.</summary>
    void WalkTo(Cell goal)
    {
        const int MaxSteps = 300;
        string level = World.sceneName;
        ReturnToWalking();
        bool hasArrived = CurrentCell == goal;
        for (int steps = 0; !hasArrived && World.sceneName == level; steps++)
        {
            if (steps == MaxSteps)
                throw new PlayException($"The party hasn't arrived after {steps} steps. It is at {CurrentCell}.");
            hasArrived = StepTowards(goal);
        }
    }

    /// <summary>Returns true once the party has been in the cell, even if a teleport or a hole has moved it on.</summary>
    bool StepTowards(Cell goal)
    {
        LootNearby();
        Cell? found = null;
        if (!player.WaitUntil(() => (found = FirstStep(goal)) != null))   // a moving blade may block the way for a moment
            throw new PlayException($"There is no path from {CurrentCell} to {goal}.");
        Cell direction = found!.Value;
        TurnTo(direction);
        if (GridMovement.GetObstacles(CurrentCell, direction).Select(Door).FirstOrDefault(door => door != null) is { } closedDoor)
            Open(closedDoor, direction);
        Cell previousCell = CurrentCell;
        player.Key("W");
        player.Wait(0.1f);
        player.WaitUntil(() => !Movement.IsMoving);
        ReturnToWalking();
        FreeBagSpace();
        return CurrentCell == goal || CurrentCell != previousCell && previousCell + direction == goal;
    }

    /// <summary>Travels to another level with the teleport plate of this one.</summary>
    void TeleportTo(string level)
    {
        Cell plate = Cell.At(World.FindAll<MoveCompletedTrigger>().First(IsTrap).transform.position);
        ReturnToWalking();
        if (!FindReachableCells(plate).TryGetValue(plate, out Cell cellBeforePlate))
            throw new PlayException($"There is no way from {CurrentCell} to the teleport plate.");
        WalkTo(cellBeforePlate);
        TurnTo(FirstStep(plate)!.Value);
        player.Key("W");
        player.Settle();
        CloseHints();
        WorldMapManagerUi.instance!.ShowLocationDetails(level, isTeleportRuneLocation: false);
        player.Settle();
        player.Tap("travelButton");
        player.Settle();
    }

    void TurnTo(Cell direction)
    {
        float yaw = Angles.YawTowards(direction.Centre);
        for (int turns = 0; MathF.Abs(MathF.IEEERemainder(Movement.transform.yaw - yaw, 360)) > 1 && turns < 4; turns++)
        {
            player.Key(MathF.IEEERemainder(yaw - Movement.transform.yaw, 360) < 0 ? "Q" : "E");
            player.WaitUntil(() => !Movement.IsMoving);
            ReturnToWalking();
        }
    }

    void Open(Door door, Cell direction)
    {
        const int MaxTries = 3;
        Cell startCell = CurrentCell;
        for (int tries = 0; tries < MaxTries; tries++)   // a guard who passes the door may get the tap instead
        {
            WaitForEvents();
            if (!player.WaitUntil(() => player.CanTouch(door.gameObject)))
                continue;
            player.Tap(door.name);
            if (!player.WaitUntil(() => !GridMovement.GetObstacles(startCell, direction).Any() || CombatManagerUi.IsInCombat(), DoorSeconds))
                continue;
            ReturnToWalking();
            return;
        }
        throw new PlayException($"'{door.name}' doesn't open.");
    }

    /// <summary>Direction of the first step on the shortest path. Null if there is none.</summary>
    static Cell? FirstStep(Cell goal)
    {
        Dictionary<Cell, Cell> previousCells = FindReachableCells(goal);
        if (!previousCells.ContainsKey(goal))
            return null;
        Cell step = goal;
        while (previousCells[step] != CurrentCell)
            step = previousCells[step];
        return new(step.column - CurrentCell.column, step.row - CurrentCell.row);
    }

    /// <summary>All cells that can be reached now, the nearest first, each with the cell before it.</summary>
    static Dictionary<Cell, Cell> FindReachableCells(Cell? goal = null, int maxSteps = int.MaxValue)
    {
        HashSet<Cell> traps = [.. World.FindAll<Component>().Where(IsTrap)
            .Select(component => Cell.At(component.transform.position)).Where(cell => cell != goal)];
        var previousCells = new Dictionary<Cell, Cell> { [CurrentCell] = CurrentCell };
        var next = new Queue<(Cell, int)>([(CurrentCell, 0)]);
        while (next.TryDequeue(out var reached) && reached is var (cell, steps) && steps < maxSteps)
            foreach (Cell neighbour in Cell.Directions.Where(direction => CanPass(cell, direction, goal)).Select(direction => cell + direction))
                if (!traps.Contains(neighbour) && previousCells.TryAdd(neighbour, cell))
                    next.Enqueue((neighbour, steps + 1));
        return previousCells;
    }

    static bool IsTrap(Component component) => component is LocalTeleport or FallDownFloor { fallDownFloorData.isLidClosed: false }
        or MoveCompletedTrigger { moveCompletedTriggerType: MoveCompletedTrigger.MoveCompletedTriggerType.OpenTeleportPanel };

    static bool CanPass(Cell cell, Cell direction, Cell? goal) => GridMovement.GetObstacles(cell, direction).All(obstacle =>
        Door(obstacle) is { } door && CanOpen(door) || obstacle.tag == "changeLevel" && cell + direction == goal);

    static Door? Door(GameObject obstacle) => obstacle.GetInParents<Door>();

    static bool CanOpen(Door door) => DoorRules.Tap(door.openType, door.doorData.isOpened, Bag.inventory.GetItemCount(door.requiredItemId))
        is DoorTapResult.Opens or DoorTapResult.OpensWithKey;

    // ---- Objects and people ----

    void Use(string name)
    {
        const int MaxTries = 3;
        if (Game.pickedUpItemsOnFloorAtCurrentLevel.Contains(name) || World.Find(name)?.Get<Breakable>() is { breakableData.isOpened: true })
            return;   // picked up on the way already
        if (World.Find(name) is { } goal)
            visited.Add(goal);
        bool isMissing = true;
        for (int tries = 0; isMissing && tries < MaxTries; tries++)
        {
            GoTo(name);
            player.Tap(name);
            player.Wait(0.5f);
            player.Settle();
            bool isBagFull = player.Sees("Not enough space in the bag");
            isMissing = isBagFull || World.Find(name)?.Get<ItemOnFloor>() != null;   // or a passing character has got the tap
            if (!isBagFull)
                continue;
            if (tries == MaxTries - 1 && !isLooting)
                throw new PlayException(
                    $"The bag is full: {string.Join(", ", Bag.inventory.itemsDictionary.Values.Select(item => $"{item.name} {item.id}"))}");
            FreeBagSpace();
            player.WaitUntil(() => !player.Sees("Not enough space in the bag"));
        }
        TakeRewards();
        Rest();
    }

    /// <summary>Walks to a place from which the pointer can reach the object.</summary>
    void GoTo(string name)
    {
        const int MaxTries = 40, MaxTriesForObjects = 4;
        const float RetrySeconds = 3;
        ReturnToWalking();
        GameObject target = World.Find(name) ?? throw new PlayException($"There is no object '{name}' in {World.sceneName}.");
        for (int tries = 0; tries == 0 || !player.CanTouch(target); tries++)   // characters may walk on, be at home, or stand in the way
        {
            if (FindViewpoint(target) is not var (cell, direction, isLookingDown))
            {
                if (tries == (target.Get<TalkingNpc>() != null ? MaxTries : MaxTriesForObjects))
                    throw new PlayException($"'{name}' can't be reached from {CurrentCell}.");
                player.Wait(RetrySeconds);
                continue;
            }
            WalkTo(cell);
            TurnTo(direction);
            if (isLookingDown)
                Movement.StartLookDown();
            else
                Movement.StartLookUp();
            player.WaitUntil(() => !Movement.isLookRotationInChange);
            WaitForEvents();
        }
    }

    /// <summary>Waits for the messages and events of a new cell, and handles them.</summary>
    void WaitForEvents()
    {
        const float EventSeconds = 0.3f;
        player.Wait(EventSeconds);
        ReturnToWalking();
    }

    /// <summary>
    /// The nearest cell from which the pointer can reach the object, with the direction to look. Looking ahead is preferred to looking down.
    /// </summary>
    (Cell cell, Cell direction, bool isLookingDown)? FindViewpoint(GameObject target, int maxSteps = int.MaxValue)
    {
        Component? touchable = target.GetAllBelow<Component>().Where(part => part.reactsToPointer).MinBy(WorldTap.RangeOf);
        float range = touchable == null ? WorldTap.NextCellRange : WorldTap.RangeOf(touchable);
        Vector3 targetPosition = (touchable?.gameObject ?? target).transform.position;
        Transform camera = Game.mainCamera.transform;
        (Vector3 position, float yaw, Vector3 angles) = (Movement.transform.position, Movement.transform.yaw, camera.localAngles);
        try
        {
            foreach (Cell cell in FindReachableCells(maxSteps: maxSteps).Keys)
                foreach (bool isLookingDown in (bool[])[false, true])
                    foreach (Cell direction in Cell.Directions.OrderByDescending(
                        direction => Vector3.Dot(direction.Centre, targetPosition - cell.Centre)))
                    {
                        Movement.Place(cell.Centre, Angles.YawTowards(direction.Centre));
                        camera.localAngles = new(isLookingDown ? GridMovement.LookDownPitch : GridMovement.LookUpPitch, 0, 0);
                        if (WorldTap.DistanceToParty(targetPosition) <= range && player.CanTouch(target))
                            return (cell, direction, isLookingDown);
                    }
            return null;
        }
        finally
        {
            Movement.Place(position, yaw);
            camera.localAngles = angles;
        }
    }

    /// <summary>Follows a moving enemy until there has been a fight.</summary>
    void Hunt(string enemy)
    {
        for (int previousFights = fightsWon;
            fightsWon == previousFights && World.Find(enemy) is { isActive: true } target && target.Get<WalkingEnemy>() is { isDead: false };)
            StepTowards(Cell.At(target.transform.position));
    }

    /// <summary>Drags an item from the bag to a character or object in front of the party.</summary>
    void GiveItem(int item, string name)
    {
        player.Tap("playerUi1");
        player.Settle();
        player.Drag(ShowSlot(Bag.inventory.GetItemSlotId(item)), "inventoryWorld", name);
        player.Settle();
    }

    /// <summary>Talks to a character until the dialog offers choices.</summary>
    void Talk(string name)
    {
        const int MaxTries = 10;
        for (int tries = 0; !NpcManagerUi.instance!.npcTalkPanelGo.activeSelf; tries++)   // some characters run away
        {
            if (tries == MaxTries)
                throw new PlayException($"'{name}' didn't start to talk after {MaxTries} attempts.");
            Use(name);
        }
        CloseHints();
        while (NpcManagerUi.instance!.npcTalkPanelTapToContinueGo.isActive)
        {
            NpcManagerUi.instance.NextRow_Click();
            player.Settle();
            CloseHints();
        }
    }

    /// <summary>Accepts all quests of a character and hands in those that are done.</summary>
    void TakeQuests(string name)
    {
        Talk(name);
        BaseNpc npc = NpcManagerUi.instance!.openedNpc;
        player.Tap("npcTalkSideQuestsButtonGo");
        player.Settle();
        CloseHints();
        while (npc.sideQuests.Find(quest => quest.GetState() == SideQuestState.GoalsReached
            || quest.GetState() == SideQuestState.Offered && !quest.IsWaitingForRepeat()) is { } next)
        {
            bool isNew = next.GetState() == SideQuestState.Offered;
            SideQuestManagerUi.instance!.SelectQuest(next);
            player.Frames(1);
            player.Tap(isNew ? "acceptQuestButtonGo" : "collectRewardButtonGo");
            player.Settle();
            CloseHints();
            if (isNew ? !next.isStarted : !next.isCompleted && !next.isRepeatable)
                throw new PlayException($"Quest '{next.name}' can't be {(isNew ? "accepted" : "handed in")}. Is the bag full?");
        }
    }

    void OpenMenu(string entry)
    {
        ReturnToWalking();
        foreach (string button in (string[])["menuButton", entry])
        {
            player.Tap(button);
            player.Settle();
            CloseHints();
        }
    }

    void Put(Func<Item, bool> condition, string errorMessage)
    {
        if (!MoveFromBag(condition))
            throw new PlayException(errorMessage);
    }

    /// <summary>Moves an item from the bag to the open Arcane Box or chest, with a double tap. Returns false if there is no such item.</summary>
    bool MoveFromBag(Func<Item, bool> condition)
    {
        const float NextTapSeconds = 0.5f;   // otherwise the next tap would count as part of this double tap
        if (!Bag.inventory.itemsDictionary.Values.Any(condition))
            return false;
        CloseHints();
        int slotIndex = Bag.inventory.itemsDictionary.Where(entry => condition(entry.Value)).Min(entry => entry.Key);
        string slot = ShowSlot(slotIndex);
        player.Tap(slot);
        player.Tap(slot);
        player.Wait(NextTapSeconds);
        return true;
    }

    /// <summary>Opens the page of the bag that shows a slot. Returns the name of that slot.</summary>
    string ShowSlot(int slotIndex)
    {
        InventoryPageManagerUi.instance.SwitchInventoryPage(slotIndex / InventoryPageManagerUi.SlotsPerPage + 1);
        player.Frames(1);
        return $"BagSlot{slotIndex}";
    }

    // ---- Messages and fights ----

    void CloseHints()
    {
        while (TutorialManager.IsMovingDisabled())
        {
            player.Key("Escape");
            player.Settle();
        }
    }

    /// <summary>
    /// Closes messages and plays fights until the party can walk again. Waits a moment after each, because another one often follows.
    /// </summary>
    void ReturnToWalking()
    {
        const int MaxTries = 60;
        const float CloseSeconds = 0.7f, NextSeconds = 0.7f;
        for (int tries = 0; CombatManagerUi.IsInCombat() || !IsFree(); tries++)
        {
            if (tries == MaxTries)
                player.Expect("a view without panels");   // fails with a list of the texts on the screen
            if (CombatManagerUi.IsInCombat())
                Fight();
            else if (!player.WaitUntil(IsFree, CloseSeconds))   // some messages close by themselves
                player.Key(tries % 3 < 2 ? "Escape" : "Enter");   // not always Enter, which may open the message again that Escape has closed
            player.WaitUntil(() => !IsFree(), NextSeconds);
        }
    }

    static bool IsFree() => !GameManager.IsLevelChanging && !TutorialManager.IsMovingDisabled()
        && Runtime.Current.Interface.HitAt(Screen.size / 2) == null;

    /// <summary>Plays a fight on the screen. <see cref="FightSimulator"/> chooses the skills.</summary>
    void Fight()
    {
        const float MaxTurnSeconds = 120;
        const int MaxRevivals = 3;
        CombatManagerUi combat = CombatManagerUi.instance!;
        string opponent = combat.walkingEnemy?.name ?? "";
        missingPortions += GetMissingPortions();
        bool IsOver() => combat.combatState is CombatManagerUi.CombatState.End or CombatManagerUi.CombatState.NotInCombat;
        for (int revivals = 0; !IsOver() || Game.IsAllPlayerDead();)
        {
            if (IsOver())
            {
                if (revivals++ == MaxRevivals)
                    throw new PlayException($"The party has lost too often against {opponent}.");
                Revive(combat);
            }
            if (TutorialManager.IsMovingDisabled())
                player.Key("Escape");
            else if (combat.CanPlayerAct && !PickUpDrop() && !DrinkPotion(combat))
                Act(combat);
            if (!player.WaitUntil(() => combat.CanPlayerAct || IsOver() || TutorialManager.IsMovingDisabled(), MaxTurnSeconds))
                throw new PlayException($"The fight against {opponent} doesn't continue.");
        }
        player.WaitUntil(() => player.Sees("Victory"));
        player.Tap("Victory");
        player.Settle();
        player.Tap("Continue");
        player.Settle();
        fightsWon++;
        TakeRewards();
        Rest();
    }

    /// <summary>Revives the party for gems. Gems that it doesn't have are given to it and counted.</summary>
    void Revive(CombatManagerUi combat)
    {
        player.WaitUntil(() => combat.combatEndLostPanelGo.gameObject.activeSelf);
        int missing = Math.Max(0, CombatManagerUi.ResurrectAfterCombatGemsCost - Game.gemAmount);
        Game.AddGems(missing, overlayMessage: false);
        missingGems += missing;
        combat.ResurrectAfterDeathForGems_Click();
        revivalCount++;
    }

    static void Act(CombatManagerUi combat)
    {
        if (FightSimulator.Choose(combat.fight!.GetCurrentActingCharacter()) is not { } skill)
        {
            combat.PlayerEndTurnButtonClick();
            return;
        }
        if (combat.GetSceneObjectForEnemyCharacter(skill.targetCharacter) is { } enemy)
            combat.SelectEnemyForAttack(enemy);
        combat.UseSkill(SkillManager.Catalogue.GetSkillByClassName(skill.className)!);
        if (combat.IsSelectingAlly)
            combat.PlayerSelectedForSkillTarget(skill.targetCharacter);
    }
}
