using Pell2;
using static Pell2.RunningGame;

namespace Varnholt;

/// <summary>
/// Knows where he wants to go, and sees for himself how to get there: on foot, through doors that he can open, with fights, rests and new
/// levels on the way. Scripts lead him with the lines of <see cref="Do"/>.
/// </summary>
sealed partial class Traveller(Hand hand)
{
    const float DoorSeconds = 6;

    static GridMovement Feet => GridMovement.instance ?? throw new PlayException("Nobody can walk before a game has begun.");
    static Cell Here => Cell.At(Feet.transform.position);

    /// <summary>False for words that mean nothing to him.</summary>
    public bool Do(string[] words)
    {
        switch (words)
        {
            case ["walk", var column, var row]:
                WalkTo(new(int.Parse(column), int.Parse(row)));
                return true;
            case ["ride", var level]:
                RideTo(level);
                return true;
            case ["use", .. var name]:
                Use(string.Join(' ', name));
                return true;
            case ["find", var name]:
                GoBefore(name);
                return true;
            case ["fight", var name]:
                LookFor(name);
                return true;
            case ["talk", var name]:
                Talk(name);
                return true;
            case ["errands", var name]:
                AskForErrands(name);
                return true;
            case ["trade", var name]:
                TradeWith(name);
                return true;
            case ["menu", .. var entry]:
                OpenMenu(string.Join(' ', entry));
                return true;
            case ["put", "gear"]:
                return PutIn(item => item.IsSalvagable() && TierUpgrade.IsRareEnough(item)) ? true : throw new PlayException("There is no good gear in the bag.");
            case ["put", "weapon"]:
                return PutIn(item => item.itemType is Item.ItemType.Weapon or Item.ItemType.WeaponTwoHanded) ? true : throw new PlayException("There is no spare weapon in the bag.");
            case ["put", "ballast"]:
                while (PutIn(IsBallast)) { }
                return true;
            case ["put", var id]:
                return PutIn(item => item.id == int.Parse(id)) ? true : throw new PlayException("There is no such thing in the bag.");
            case ["wear"]:
                foreach (Character member in Party.GetCharacters())
                    Dress(member);
                return true;
            case ["look", var side]:
                Attend();
                TurnTo(Cell.Directions[Array.IndexOf(["north", "east", "south", "west"], side)]);
                return true;
            case ["throw", var item, "at", var name]:
                HandOver(int.Parse(item), name);
                return true;
            case ["hand", var item, "to", var name]:
                GoBefore(name);
                HandOver(int.Parse(item), name);
                return true;
            case ["done", .. var quests]:
                foreach (SideQuest quest in quests.Select(id => Game.sideQuestManager.GetById(int.Parse(id))!))
                    if (!quest.isCompleted && !quest.IsGoalsReached())
                        throw new PlayException($"Quest {quest.id}, \"{quest.name}\", isn't done.");
                return true;
            case ["chapter", var name]:
                Begin(name);
                return true;
            case ["tell"]:
                Tell("In the end");
                return true;
            default:
                return false;
        }
    }

    /// <summary>In the main menu, with what was saved at the end of the last one.</summary>
    void Begin(string chapter)
    {
        if (GameManager.instance != null)
        {
            Tell(chapter);
            OpenMenu("Save and quit");
            MainRoad.Keep(chapter);
        }
        hand.Settle();
        hand.Tap("continueButton");
        hand.Settle();
        TakeRewards();
    }

    // ---- On foot ----

    /// <summary>Into that cell, or through the exit that fills it.</summary>
    void WalkTo(Cell goal)
    {
        const int MostSteps = 300;
        string level = World.sceneName;
        Attend();
        bool isThere = Here == goal;
        for (int steps = 0; !isThere && World.sceneName == level; steps++)
        {
            if (steps == MostSteps)
                throw new PlayException($"After {steps} steps the party still isn't there, but at {Here}.");
            isThere = StepTowards(goal);
        }
    }

    /// <summary>True once it has been there, even if a mirror or a hole has taken the party on.</summary>
    bool StepTowards(Cell goal)
    {
        LookIntoThings();
        Cell? found = null;
        if (!hand.WaitUntil(() => (found = FirstStep(goal)) != null))   // a blade may be down just now
            throw new PlayException($"Nothing leads to {goal} from {Here}.");
        Cell way = found!.Value;
        TurnTo(way);
        if (GridMovement.InTheWay(Here, way).Select(Door).FirstOrDefault(door => door != null) is { } shut)
            Open(shut, way);
        Cell before = Here;
        hand.Key("W");
        hand.Wait(0.1f);
        hand.WaitUntil(() => !Feet.IsMoving);
        Attend();
        MakeRoom();
        return Here == goal || Here != before && before + way == goal;
    }

    /// <summary>Over the teleport plate of this level.</summary>
    void RideTo(string level)
    {
        Cell plate = Cell.At(World.FindAll<MoveCompletedTrigger>().First(IsTrap).transform.position);
        Attend();
        if (!WaysFromHere(plate).TryGetValue(plate, out Cell before))
            throw new PlayException($"Nothing leads to the teleport plate from {Here}.");
        WalkTo(before);
        TurnTo(FirstStep(plate)!.Value);
        hand.Key("W");
        hand.Settle();
        PutHintsAway();
        WorldMapManagerUi.instance!.ShowSlip(level, isTeleportRuneLocation: false);
        hand.Settle();
        hand.Tap("travelButton");
        hand.Settle();
    }

    void TurnTo(Cell way)
    {
        float yaw = Angles.YawTowards(way.Centre);
        for (int turns = 0; MathF.Abs(MathF.IEEERemainder(Feet.transform.yaw - yaw, 360)) > 1 && turns < 4; turns++)
        {
            hand.Key(MathF.IEEERemainder(yaw - Feet.transform.yaw, 360) < 0 ? "Q" : "E");
            hand.WaitUntil(() => !Feet.IsMoving);
            Attend();
        }
    }

    void Open(Door door, Cell way)
    {
        const int MostTries = 3;
        Cell before = Here;
        for (int tries = 0; tries < MostTries; tries++)   // a guard may pass between hand and door, and take the tap for a greeting
        {
            LookAround();
            if (!hand.WaitUntil(() => hand.CanTouch(door.gameObject)))
                continue;
            hand.Tap(door.name);
            if (!hand.WaitUntil(() => !GridMovement.InTheWay(before, way).Any() || CombatManagerUi.IsInCombat(), DoorSeconds))
                continue;
            Attend();
            return;
        }
        throw new PlayException($"'{door.name}' stays shut.");
    }

    /// <summary>The first step of the shortest way.</summary>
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

    /// <summary>Every cell that can be reached now, the nearest first, with the one before it.</summary>
    static Dictionary<Cell, Cell> WaysFromHere(Cell? goal = null, int mostSteps = int.MaxValue)
    {
        HashSet<Cell> traps = [.. World.FindAll<Component>().Where(IsTrap).Select(thing => Cell.At(thing.transform.position)).Where(cell => cell != goal)];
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

    static bool IsWay(Cell cell, Cell way, Cell? goal) => GridMovement.InTheWay(cell, way).All(thing => Door(thing) is { } door && CanOpen(door)
        || thing.tag == "changeLevel" && cell + way == goal);

    static Door? Door(GameObject thing) => thing.GetInParents<Door>();

    static bool CanOpen(Door door) => DoorRules.Tap(door.openType, door.doorData.isOpened, Bag.inventory.GetItemCount(door.requiredItemId))
        is DoorAnswer.Opens or DoorAnswer.OpensWithKey;

    // ---- With his hands ----

    void Use(string name)
    {
        const int MostTries = 3;
        if (Game.pickedUpItemsOnFloorAtCurrentLevel.Contains(name) || World.Find(name)?.Get<Breakable>() is { breakableData.isOpened: true })
            return;   // he found it on his way
        if (World.Find(name) is { } goal)
            seen.Add(goal);
        bool isMissing = true;
        for (int tries = 0; isMissing && tries < MostTries; tries++)
        {
            GoBefore(name);
            hand.Tap(name);
            hand.Wait(0.5f);
            hand.Settle();
            bool isBagFull = hand.Sees("The bag is full") || hand.Sees("The bag has no room");
            isMissing = isBagFull || World.Find(name)?.Get<ItemOnFloor>() != null;   // or somebody ran through between hand and thing
            if (!isBagFull)
                continue;
            if (tries == MostTries - 1 && !isLooking)
                throw new PlayException($"The bag is full: {string.Join(", ", Bag.inventory.itemsDictionary.Values.Select(item => $"{item.name} {item.id}"))}");
            MakeRoom();
            hand.WaitUntil(() => !hand.Sees("The bag"));
        }
        TakeRewards();
        Rest();
    }

    /// <summary>Where a hand gets at it.</summary>
    void GoBefore(string name)
    {
        const int MostTries = 40, FewTries = 4;
        const float UntilBack = 3;
        Attend();
        GameObject thing = World.Find(name) ?? throw new PlayException($"There is no '{name}' here.");
        for (int tries = 0; tries == 0 || !hand.CanTouch(thing); tries++)   // some walk on meanwhile, are at home, or stand in the way
        {
            if (PlaceFor(thing) is not var (cell, way, isBelow))
            {
                if (tries == (thing.Get<Speaker>() != null ? MostTries : FewTries))
                    throw new PlayException($"No hand gets at '{name}' from anywhere that can be reached from {Here}.");
                hand.Wait(UntilBack);
                continue;
            }
            WalkTo(cell);
            TurnTo(way);
            if (isBelow)
                Feet.StartLookDown();
            else
                Feet.StartLookUp();
            hand.WaitUntil(() => !Feet.isLookRotationInChange);
            LookAround();
        }
    }

    /// <summary>Until all that a new cell has to say has been said.</summary>
    void LookAround()
    {
        const float UntilNews = 0.3f;
        hand.Wait(UntilNews);
        Attend();
    }

    /// <summary>The nearest, looking ahead rather than down.</summary>
    (Cell cell, Cell way, bool isBelow)? PlaceFor(GameObject thing, int mostSteps = int.MaxValue)
    {
        Component? taken = thing.GetAllBelow<Component>().Where(part => part.reactsToPointer).MinBy(WorldTap.RangeOf);
        float reach = taken == null ? WorldTap.NextCellToo : WorldTap.RangeOf(taken);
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
                        if (WorldTap.DistanceToParty(there) <= reach && hand.CanTouch(thing))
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

    /// <summary>Somebody who walks about, until there is a fight.</summary>
    void LookFor(string enemy)
    {
        for (int before = fightsWon; fightsWon == before && World.Find(enemy) is { isActive: true } there && there.Get<WalkingEnemy>() is { isDead: false };)
            StepTowards(Cell.At(there.transform.position));
    }

    /// <summary>A thing from the bag, for who or what is before the party.</summary>
    void HandOver(int item, string name)
    {
        hand.Tap("playerUi1");
        hand.Settle();
        hand.Drag(TurnToSlot(Bag.inventory.GetItemSlotId(item)), "inventoryWorld", name);
        hand.Settle();
    }

    /// <summary>Hears somebody out, up to what he offers.</summary>
    void Talk(string name)
    {
        const int MostTries = 10;
        for (int tries = 0; !NpcManagerUi.instance!.npcTalkPanelGo.activeSelf; tries++)   // children run
        {
            if (tries == MostTries)
                throw new PlayException($"'{name}' doesn't stop to talk.");
            Use(name);
        }
        PutHintsAway();
        while (NpcManagerUi.instance!.npcTalkPanelTapToContinueGo.isActive)
        {
            NpcManagerUi.instance.NextRow_Click();
            hand.Settle();
            PutHintsAway();
        }
    }

    /// <summary>Takes on what somebody asks for, and hands in what is done.</summary>
    void AskForErrands(string name)
    {
        Talk(name);
        BaseNpc npc = NpcManagerUi.instance!.openedNpc;
        hand.Tap("npcTalkSideQuestsButtonGo");
        hand.Settle();
        PutHintsAway();
        while (npc.sideQuests.Find(quest => quest.GetState() == SideQuestState.GoalsReached || quest.GetState() == SideQuestState.Offered && !quest.IsWaitingForRepeat()) is { } next)
        {
            bool isNew = next.GetState() == SideQuestState.Offered;
            SideQuestManagerUi.instance!.SelectQuest(next);
            hand.Frames(1);
            hand.Tap(isNew ? "acceptQuestButtonGo" : "collectRewardButtonGo");
            hand.Settle();
            PutHintsAway();
            if (isNew ? !next.isStarted : !next.isCompleted && !next.isRepeatable)
                throw new PlayException($"'{next.name}' can't be {(isNew ? "taken on" : "handed in")}. Is the bag full?");
        }
    }

    void OpenMenu(string entry)
    {
        Attend();
        foreach (string button in (string[])["menuButton", entry])
        {
            hand.Tap(button);
            hand.Settle();
            PutHintsAway();
        }
    }

    /// <summary>Into the Arcane Box or the chest that is open, by a double tap. False if there is no such thing.</summary>
    bool PutIn(Func<Item, bool> isMeant)
    {
        const float UntilNextTap = 0.5f;   // or the next one would be the second of two again
        if (!Bag.inventory.itemsDictionary.Values.Any(isMeant))
            return false;
        PutHintsAway();
        int place = Bag.inventory.itemsDictionary.Where(entry => isMeant(entry.Value)).Min(entry => entry.Key);
        string slot = TurnToSlot(place);
        hand.Tap(slot);
        hand.Tap(slot);
        hand.Wait(UntilNextTap);
        return true;
    }

    /// <summary>The name of a slot, on the page of the bag that shows it.</summary>
    string TurnToSlot(int place)
    {
        InventoryPageManagerUi.instance.SwitchInventoryPage(place / InventoryPageManagerUi.SlotsPerPage + 1);
        hand.Frames(1);
        return $"BagSlot{place}";
    }

    // ---- What happens on the way ----

    void PutHintsAway()
    {
        while (TutorialManager.IsMovingDisabled())
        {
            hand.Key("Escape");
            hand.Settle();
        }
    }

    /// <summary>Sees to whatever has come up, until the party can walk again. One piece of news often brings the next.</summary>
    void Attend()
    {
        const int MostTries = 60;
        const float UntilGone = 0.7f, UntilNext = 0.7f;
        for (int tries = 0; CombatManagerUi.IsInCombat() || !IsFree(); tries++)
        {
            if (tries == MostTries)
                hand.Expect("nothing but the world");   // says what is there instead
            if (CombatManagerUi.IsInCombat())
                Fight();
            else if (!hand.WaitUntil(IsFree, UntilGone))   // some things go by themselves
                hand.Key(tries % 3 < 2 ? "Escape" : "Enter");   // Enter may open the very notice that Escape has closed
            hand.WaitUntil(() => !IsFree(), UntilNext);
        }
    }

    static bool IsFree() => !GameManager.IsLevelChanging && !TutorialManager.IsMovingDisabled() && Runtime.Current.Interface.HitAt(Screen.size / 2) == null;

    /// <summary>The automatic player chooses, and the fight takes its course on the screen.</summary>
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
                    throw new PlayException($"The party loses against {opponent} again and again.");
                GetUpAgain(combat);
            }
            if (TutorialManager.IsMovingDisabled())
                hand.Key("Escape");
            else if (combat.CanPlayerAct && !PickUpDrop() && !Drink(combat))
                Act(combat);
            if (!hand.WaitUntil(() => combat.CanPlayerAct || IsOver() || TutorialManager.IsMovingDisabled(), LongestTurns))
                throw new PlayException($"The fight with {opponent} stands still.");
        }
        hand.WaitUntil(() => hand.Sees("Victory"));
        hand.Tap("Victory");
        hand.Settle();
        hand.Tap("Continue");
        hand.Settle();
        fightsWon++;
        TakeRewards();
        Rest();
    }

    /// <summary>For gems. What he hasn't found by then he owes.</summary>
    void GetUpAgain(CombatManagerUi combat)
    {
        hand.WaitUntil(() => combat.combatEndLostPanelGo.gameObject.activeSelf);
        int missing = Math.Max(0, CombatManagerUi.ResurrectAfterCombatGemsCost - Game.gemAmount);
        Game.AddGems(missing, overlayMessage: false);
        gemsOwed += missing;
        combat.ResurrectAfterDeathForGems_Click();
        secondChances++;
    }

    static void Act(CombatManagerUi combat)
    {
        if (AutomaticFight.Choose(combat.fight!.GetCurrentActingCharacter()) is not { } skill)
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
