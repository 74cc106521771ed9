using Pell2;
using static Pell2.RunningGame;

namespace Varnholt;

/// <summary>
/// An automatic player for scripts, which run it with <see cref="Find"/>. It finds its way on foot, opens doors, fights, rests and raises levels.
/// </summary>
sealed partial class AutoPlayer(SimulatedPlayer player)
{
    const float DoorSeconds = 6;

    static GridMovement Feet => GridMovement.instance!;
    static Cell Here => Cell.At(Feet.transform.position);

    /// <summary>The command in one line of a script. Null for unknown ones.</summary>
    public Action? Find(string[] words) => words switch
    {
        ["walk", var column, var row] => () => WalkTo(new(int.Parse(column), int.Parse(row))),
        ["ride", var level] => () => RideTo(level),
        ["use", .. var name] => () => Use(string.Join(' ', name)),
        ["find", var name] => () => GoBefore(name),
        ["fight", var name] => () => LookFor(name),
        ["talk", var name] => () => Talk(name),
        ["errands", var name] => () => AskForErrands(name),
        ["trade", var name] => () => TradeWith(name),
        ["menu", .. var entry] => () => OpenMenu(string.Join(' ', entry)),
        ["put", "gear"] => () => Put(item => item.IsSalvagable() && TierUpgrade.IsRareEnough(item),
            "The bag contains no gear that is rare enough to improve."),
        ["put", "weapon"] => () => Put(item => item.itemType is Item.ItemType.Weapon or Item.ItemType.WeaponTwoHanded,
            "The bag contains no weapon."),
        ["put", "ballast"] => () => { while (PutIn(IsBallast)) { } },
        ["put", var id] => () => Put(item => item.id == int.Parse(id), "This item isn't in the bag."),
        ["wear"] => () =>
        {
            foreach (Character member in Party.GetCharacters())
                Dress(member);
        },
        ["look", var side] => () =>
        {
            Attend();
            TurnTo(Cell.Directions[Array.IndexOf(["north", "east", "south", "west"], side)]);
        },
        ["throw", var item, "at", var name] => () => HandOver(int.Parse(item), name),
        ["hand", var item, "to", var name] => () =>
        {
            GoBefore(name);
            HandOver(int.Parse(item), name);
        },
        ["done", .. var quests] => () =>
        {
            foreach (SideQuest quest in quests.Select(id => Game.sideQuestManager.GetById(int.Parse(id))!))
                if (!quest.isCompleted && !quest.IsGoalsReached())
                    throw new PlayException($"Quest {quest.id}, \"{quest.name}\", has goals that aren't reached yet.");
        },
        ["chapter", var name] => () => Begin(name),
        ["tell"] => () => Tell("End"),
        _ => null,
    };

    /// <summary>Starts a chapter from the main menu, with the saves from the end of the last one.</summary>
    void Begin(string chapter)
    {
        if (GameManager.instance != null)
        {
            Tell(chapter);
            OpenMenu("Save and quit");
            MainQuestRun.Keep(chapter);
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
        const int MostSteps = 300;
        string level = World.sceneName;
        Attend();
        bool isThere = Here == goal;
        for (int steps = 0; !isThere && World.sceneName == level; steps++)
        {
            if (steps == MostSteps)
                throw new PlayException($"The party hasn't arrived after {steps} steps. It is at {Here}.");
            isThere = StepTowards(goal);
        }
    }

    /// <summary>Returns true once the party has been in the cell, even if a teleport or a hole has moved it on.</summary>
    bool StepTowards(Cell goal)
    {
        LookIntoThings();
        Cell? found = null;
        if (!player.WaitUntil(() => (found = FirstStep(goal)) != null))   // a moving blade may block the way for a moment
            throw new PlayException($"There is no path from {Here} to {goal}.");
        Cell way = found!.Value;
        TurnTo(way);
        if (GridMovement.GetObstacles(Here, way).Select(Door).FirstOrDefault(door => door != null) is { } shut)
            Open(shut, way);
        Cell before = Here;
        player.Key("W");
        player.Wait(0.1f);
        player.WaitUntil(() => !Feet.IsMoving);
        Attend();
        MakeRoom();
        return Here == goal || Here != before && before + way == goal;
    }

    /// <summary>Travels to another level with the teleport plate of this one.</summary>
    void RideTo(string level)
    {
        Cell plate = Cell.At(World.FindAll<MoveCompletedTrigger>().First(IsTrap).transform.position);
        Attend();
        if (!WaysFromHere(plate).TryGetValue(plate, out Cell before))
            throw new PlayException($"There is no way from {Here} to the teleport plate.");
        WalkTo(before);
        TurnTo(FirstStep(plate)!.Value);
        player.Key("W");
        player.Settle();
        PutHintsAway();
        WorldMapManagerUi.instance!.ShowSlip(level, isTeleportRuneLocation: false);
        player.Settle();
        player.Tap("travelButton");
        player.Settle();
    }

    void TurnTo(Cell way)
    {
        float yaw = Angles.YawTowards(way.Centre);
        for (int turns = 0; MathF.Abs(MathF.IEEERemainder(Feet.transform.yaw - yaw, 360)) > 1 && turns < 4; turns++)
        {
            player.Key(MathF.IEEERemainder(yaw - Feet.transform.yaw, 360) < 0 ? "Q" : "E");
            player.WaitUntil(() => !Feet.IsMoving);
            Attend();
        }
    }

    void Open(Door door, Cell way)
    {
        const int MostTries = 3;
        Cell before = Here;
        for (int tries = 0; tries < MostTries; tries++)   // a guard who passes the door may get the tap instead
        {
            LookAround();
            if (!player.WaitUntil(() => player.CanTouch(door.gameObject)))
                continue;
            player.Tap(door.name);
            if (!player.WaitUntil(() => !GridMovement.GetObstacles(before, way).Any() || CombatManagerUi.IsInCombat(), DoorSeconds))
                continue;
            Attend();
            return;
        }
        throw new PlayException($"'{door.name}' doesn't open.");
    }

    /// <summary>Direction of the first step on the shortest path. Null if there is none.</summary>
    static Cell? FirstStep(Cell goal)
    {
        Dictionary<Cell, Cell> ways = WaysFromHere(goal);
        if (!ways.ContainsKey(goal))
            return null;
        Cell step = goal;
        while (ways[step] != Here)
            step = ways[step];
        return new(step.column - Here.column, step.row - Here.row);
    }

    /// <summary>All cells that can be reached now, the nearest first, each with the cell before it.</summary>
    static Dictionary<Cell, Cell> WaysFromHere(Cell? goal = null, int mostSteps = int.MaxValue)
    {
        HashSet<Cell> traps = [.. World.FindAll<Component>().Where(IsTrap)
            .Select(thing => Cell.At(thing.transform.position)).Where(cell => cell != goal)];
        var before = new Dictionary<Cell, Cell> { [Here] = Here };
        var next = new Queue<(Cell, int)>([(Here, 0)]);
        while (next.TryDequeue(out var reached) && reached is var (cell, steps) && steps < mostSteps)
            foreach (Cell there in Cell.Directions.Where(way => IsWay(cell, way, goal)).Select(way => cell + way))
                if (!traps.Contains(there) && before.TryAdd(there, cell))
                    next.Enqueue((there, steps + 1));
        return before;
    }

    static bool IsTrap(Component thing) => thing is LocalTeleport or FallDownFloor { fallDownFloorData.isLidClosed: false }
        or MoveCompletedTrigger { moveCompletedTriggerType: MoveCompletedTrigger.MoveCompletedTriggerType.OpenTeleportPanel };

    static bool IsWay(Cell cell, Cell way, Cell? goal) => GridMovement.GetObstacles(cell, way).All(thing => Door(thing) is { } door && CanOpen(door)
        || thing.tag == "changeLevel" && cell + way == goal);

    static Door? Door(GameObject thing) => thing.GetInParents<Door>();

    static bool CanOpen(Door door) => DoorRules.Tap(door.openType, door.doorData.isOpened, Bag.inventory.GetItemCount(door.requiredItemId))
        is DoorTapResult.Opens or DoorTapResult.OpensWithKey;

    // ---- Objects and people ----

    void Use(string name)
    {
        const int MostTries = 3;
        if (Game.pickedUpItemsOnFloorAtCurrentLevel.Contains(name) || World.Find(name)?.Get<Breakable>() is { breakableData.isOpened: true })
            return;   // picked up on the way already
        if (World.Find(name) is { } goal)
            seen.Add(goal);
        bool isMissing = true;
        for (int tries = 0; isMissing && tries < MostTries; tries++)
        {
            GoBefore(name);
            player.Tap(name);
            player.Wait(0.5f);
            player.Settle();
            bool isBagFull = player.Sees("The bag is full") || player.Sees("The bag has no room");
            isMissing = isBagFull || World.Find(name)?.Get<ItemOnFloor>() != null;   // or a passing character has got the tap
            if (!isBagFull)
                continue;
            if (tries == MostTries - 1 && !isLooking)
                throw new PlayException(
                    $"The bag is full: {string.Join(", ", Bag.inventory.itemsDictionary.Values.Select(item => $"{item.name} {item.id}"))}");
            MakeRoom();
            player.WaitUntil(() => !player.Sees("The bag"));
        }
        TakeRewards();
        Rest();
    }

    /// <summary>Walks to a place from which the pointer can reach the object.</summary>
    void GoBefore(string name)
    {
        const int MostTries = 40, FewTries = 4;
        const float UntilBack = 3;
        Attend();
        GameObject thing = World.Find(name) ?? throw new PlayException($"There is no object '{name}' in {World.sceneName}.");
        for (int tries = 0; tries == 0 || !player.CanTouch(thing); tries++)   // characters may walk on, be at home, or stand in the way
        {
            if (PlaceFor(thing) is not var (cell, way, isBelow))
            {
                if (tries == (thing.Get<TalkingNpc>() != null ? MostTries : FewTries))
                    throw new PlayException($"'{name}' can't be reached from {Here}.");
                player.Wait(UntilBack);
                continue;
            }
            WalkTo(cell);
            TurnTo(way);
            if (isBelow)
                Feet.StartLookDown();
            else
                Feet.StartLookUp();
            player.WaitUntil(() => !Feet.isLookRotationInChange);
            LookAround();
        }
    }

    /// <summary>Waits for the messages and events of a new cell, and handles them.</summary>
    void LookAround()
    {
        const float UntilNews = 0.3f;
        player.Wait(UntilNews);
        Attend();
    }

    /// <summary>
    /// The nearest cell from which the pointer can reach the object, with the direction to look. Looking ahead is preferred to looking down.
    /// </summary>
    (Cell cell, Cell way, bool isBelow)? PlaceFor(GameObject thing, int mostSteps = int.MaxValue)
    {
        Component? taken = thing.GetAllBelow<Component>().Where(part => part.reactsToPointer).MinBy(WorldTap.RangeOf);
        float reach = taken == null ? WorldTap.NextCellRange : WorldTap.RangeOf(taken);
        Vector3 there = (taken?.gameObject ?? thing).transform.position;
        Transform eyes = Game.mainCamera.transform;
        (Vector3 place, float yaw, Vector3 angles) = (Feet.transform.position, Feet.transform.yaw, eyes.localAngles);
        try
        {
            foreach (Cell cell in WaysFromHere(mostSteps: mostSteps).Keys)
                foreach (bool isBelow in (bool[])[false, true])
                    foreach (Cell way in Cell.Directions.OrderByDescending(way => Vector3.Dot(way.Centre, there - cell.Centre)))
                    {
                        Feet.Place(cell.Centre, Angles.YawTowards(way.Centre));
                        eyes.localAngles = new(isBelow ? GridMovement.LookDownPitch : GridMovement.LookUpPitch, 0, 0);
                        if (WorldTap.DistanceToParty(there) <= reach && player.CanTouch(thing))
                            return (cell, way, isBelow);
                    }
            return null;
        }
        finally
        {
            Feet.Place(place, yaw);
            eyes.localAngles = angles;
        }
    }

    /// <summary>Follows a moving enemy until there has been a fight.</summary>
    void LookFor(string enemy)
    {
        for (int before = fightsWon;
            fightsWon == before && World.Find(enemy) is { isActive: true } there && there.Get<WalkingEnemy>() is { isDead: false };)
            StepTowards(Cell.At(there.transform.position));
    }

    /// <summary>Drags an item from the bag to a character or object in front of the party.</summary>
    void HandOver(int item, string name)
    {
        player.Tap("playerUi1");
        player.Settle();
        player.Drag(TurnToSlot(Bag.inventory.GetItemSlotId(item)), "inventoryWorld", name);
        player.Settle();
    }

    /// <summary>Talks to a character until the dialog offers choices.</summary>
    void Talk(string name)
    {
        const int MostTries = 10;
        for (int tries = 0; !NpcManagerUi.instance!.npcTalkPanelGo.activeSelf; tries++)   // some characters run away
        {
            if (tries == MostTries)
                throw new PlayException($"'{name}' didn't start to talk after {MostTries} attempts.");
            Use(name);
        }
        PutHintsAway();
        while (NpcManagerUi.instance!.npcTalkPanelTapToContinueGo.isActive)
        {
            NpcManagerUi.instance.NextRow_Click();
            player.Settle();
            PutHintsAway();
        }
    }

    /// <summary>Accepts all quests of a character and hands in those that are done.</summary>
    void AskForErrands(string name)
    {
        Talk(name);
        BaseNpc npc = NpcManagerUi.instance!.openedNpc;
        player.Tap("npcTalkSideQuestsButtonGo");
        player.Settle();
        PutHintsAway();
        while (npc.sideQuests.Find(quest => quest.GetState() == SideQuestState.GoalsReached
            || quest.GetState() == SideQuestState.Offered && !quest.IsWaitingForRepeat()) is { } next)
        {
            bool isNew = next.GetState() == SideQuestState.Offered;
            SideQuestManagerUi.instance!.SelectQuest(next);
            player.Frames(1);
            player.Tap(isNew ? "acceptQuestButtonGo" : "collectRewardButtonGo");
            player.Settle();
            PutHintsAway();
            if (isNew ? !next.isStarted : !next.isCompleted && !next.isRepeatable)
                throw new PlayException($"Quest '{next.name}' can't be {(isNew ? "accepted" : "handed in")}. Is the bag full?");
        }
    }

    void OpenMenu(string entry)
    {
        Attend();
        foreach (string button in (string[])["menuButton", entry])
        {
            player.Tap(button);
            player.Settle();
            PutHintsAway();
        }
    }

    void Put(Func<Item, bool> isMeant, string missing)
    {
        if (!PutIn(isMeant))
            throw new PlayException(missing);
    }

    /// <summary>Moves an item from the bag to the open Arcane Box or chest, with a double tap. Returns false if there is no such item.</summary>
    bool PutIn(Func<Item, bool> isMeant)
    {
        const float UntilNextTap = 0.5f;   // otherwise the next tap would count as part of this double tap
        if (!Bag.inventory.itemsDictionary.Values.Any(isMeant))
            return false;
        PutHintsAway();
        int place = Bag.inventory.itemsDictionary.Where(entry => isMeant(entry.Value)).Min(entry => entry.Key);
        string slot = TurnToSlot(place);
        player.Tap(slot);
        player.Tap(slot);
        player.Wait(UntilNextTap);
        return true;
    }

    /// <summary>Opens the page of the bag that shows a slot. Returns the name of that slot.</summary>
    string TurnToSlot(int place)
    {
        InventoryPageManagerUi.instance.SwitchInventoryPage(place / InventoryPageManagerUi.SlotsPerPage + 1);
        player.Frames(1);
        return $"BagSlot{place}";
    }

    // ---- Messages and fights ----

    void PutHintsAway()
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
    void Attend()
    {
        const int MostTries = 60;
        const float UntilGone = 0.7f, UntilNext = 0.7f;
        for (int tries = 0; CombatManagerUi.IsInCombat() || !IsFree(); tries++)
        {
            if (tries == MostTries)
                player.Expect("a view without panels");   // fails with a list of the texts on the screen
            if (CombatManagerUi.IsInCombat())
                Fight();
            else if (!player.WaitUntil(IsFree, UntilGone))   // some messages close by themselves
                player.Key(tries % 3 < 2 ? "Escape" : "Enter");   // not always Enter, which may open the message again that Escape has closed
            player.WaitUntil(() => !IsFree(), UntilNext);
        }
    }

    static bool IsFree() => !GameManager.IsLevelChanging && !TutorialManager.IsMovingDisabled()
        && Runtime.Current.Interface.HitAt(Screen.size / 2) == null;

    /// <summary>Plays a fight on the screen. <see cref="FightSimulator"/> chooses the skills.</summary>
    void Fight()
    {
        const float LongestTurns = 120;
        const int MostChances = 3;
        CombatManagerUi combat = CombatManagerUi.instance!;
        string opponent = combat.walkingEnemy?.name ?? "";
        portionsOwed += GetMissingPortions();
        bool IsOver() => combat.combatState is CombatManagerUi.CombatState.End or CombatManagerUi.CombatState.NotInCombat;
        for (int chances = 0; !IsOver() || Game.IsAllPlayerDead();)
        {
            if (IsOver())
            {
                if (chances++ == MostChances)
                    throw new PlayException($"The party has lost too often against {opponent}.");
                GetUpAgain(combat);
            }
            if (TutorialManager.IsMovingDisabled())
                player.Key("Escape");
            else if (combat.CanPlayerAct && !PickUpDrop() && !Drink(combat))
                Act(combat);
            if (!player.WaitUntil(() => combat.CanPlayerAct || IsOver() || TutorialManager.IsMovingDisabled(), LongestTurns))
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
    void GetUpAgain(CombatManagerUi combat)
    {
        player.WaitUntil(() => combat.combatEndLostPanelGo.gameObject.activeSelf);
        int missing = Math.Max(0, CombatManagerUi.ResurrectAfterCombatGemsCost - Game.gemAmount);
        Game.AddGems(missing, overlayMessage: false);
        gemsOwed += missing;
        combat.ResurrectAfterDeathForGems_Click();
        secondChances++;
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
        if (combat.IsWaitingForFriend)
            combat.PlayerSelectedForSkillTarget(skill.targetCharacter);
    }
}
