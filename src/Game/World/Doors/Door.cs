namespace Pell2;

/// <summary>Blocks a cell of a level. It has a closed and an open pose, and every movement ends in one of them.</summary>
[AlignsToCorridor]
public class Door : Component, IItemTarget, ITapRange
{
    public enum OpenType { CLICK, KEY, LEVER, MULTIPLE_KEY, SEPARATE_KEYHOLE, WAITING, MAGIC }

    public enum OpenDirection
    {
        VERTICAL, HORIZONTAL, HORIZONTAL_SLIDE_LEFT, HORIZONTAL_RELATIVE, HORIZONTAL_SLIDE_LEFT_RELATIVE,
        HORIZONTAL_RELATIVE_OTHER_SIDE, HORIZONTAL_SLIDE_PROCEDURAL, VERTICAL_PROCEDURAL, GOES_INTO_THE_FLOOR, MAGIC,
        DOUBLE_SIDED_DOOR, HORIZONTAL_MOVE_AMOUNT_DETERMINES,
    }

    /// <summary>Saved for every door of a level, under the door's name.</summary>
    public class DoorData
    {
        public bool isOpened;
        public bool isMoving;
        public bool isOpenedEver;
    }

    public float TapRange => 6.3f;

    /// <summary>Name of the last door of the game. A tap shows a message; the door never opens.</summary>
    public const string LastGate = "GateBetaEnd";

    public bool isExcludedFromStats;
    public float moveTime = 3.3f;
    public float moveAmount = 110;
    public OpenType openType;
    [ItemId] public int requiredItemId;
    public OpenDirection openDirection;
    public int waitTime;
    public float autoCloseAfterSeconds;
    public bool isResetAfterLoad;
    public DoorData doorData = new();

    [SoundName] public string openSound = "doors/wood open", closeSound = "doors/wood close", lockedSound = "doors/locked";

    /// <summary>Messages when the door can't be opened by hand. They can be changed for doors that look like something else.</summary>
    [TextTerm] public string lockedText = "UI/The door is locked.", keyText = "UI/You need a key to open this door.";
    public float showTimeInSeconds = 1.5f;

    /// <summary>The leaves of a double door; any other door moves as a whole.</summary>
    public GameObject? doorTransform, doorTransform2;

    DoorMotion[] leaves;

    protected override void OnCreated()
    {
        leaves = openDirection == OpenDirection.DOUBLE_SIDED_DOOR && doorTransform != null && doorTransform2 != null
            ? [DoorMotion.Turn(doorTransform.transform, moveAmount), DoorMotion.Turn(doorTransform2.transform, -moveAmount)]
            : [DoorMotion.For(transform, openDirection, moveAmount)];
    }

    // ---- Opening and closing ----

    public void Open()
    {
        AudioManager2.PlayAt(this, openSound);
        doorData.isOpened = doorData.isOpenedEver = true;
        GameEvents.Raise(new Opened(name));
        Move(toOpen: true);
        SetPassable(true);
        if (autoCloseAfterSeconds == 0)
            return;
        CancelCalls(nameof(Close));
        CallLater(Close, autoCloseAfterSeconds);
    }

    public void Close()
    {
        AudioManager2.PlayAt(this, closeSound);
        doorData.isOpened = false;
        Move(toOpen: false);
        SetPassable(false);
    }

    void Move(bool toOpen)
    {
        doorData.isMoving = true;
        float seconds = openDirection == OpenDirection.MAGIC ? 0 : moveTime;
        foreach (DoorMotion leaf in leaves)
            leaf.Start(toOpen, seconds, () => doorData.isMoving = false);
    }

    /// <summary>Lets movement, line of sight and taps through, or blocks them.</summary>
    void SetPassable(bool isPassable)
    {
        foreach (Collider collider in gameObject.GetAllBelow<Collider>())
        {
            (collider.isTrigger, collider.blocksAgents) = (isPassable, !isPassable);
            collider.gameObject.layer = isPassable ? Layers.IgnoredByPointer : Layers.Default;
        }
        gameObject.tag = isPassable ? "openDoor" : "door";
    }

    /// <summary>
    /// Opens without animation or sound after loading. Doors with a timer always load closed, so that the party can't get stuck in them.
    /// </summary>
    public void SetToOpenedState()
    {
        if (autoCloseAfterSeconds != 0)
            return;
        doorData.isOpened = doorData.isOpenedEver = true;
        foreach (DoorMotion leaf in leaves)
            leaf.Set(isOpen: true);
        SetPassable(true);
    }

    // ---- Player input ----

    protected override void OnWorldTap() => MouseDownUse();

    public bool MouseDownUse()
    {
        if (!WorldTap.IsInRangeOrNotify(this) || doorData.isMoving)
            return false;
        if (ConditionalLock.Refuses(this))
        {
            AudioManager2.PlayAt(this, lockedSound);
            return false;
        }

        if (name == LastGate)
        {
            EliteModeManagerUi.instance!.OpenBetaEndPopup();
            return false;
        }

        switch (DoorRules.Tap(openType, doorData.isOpened, Bag.inventory.GetItemCount(requiredItemId)))
        {
            case DoorTapResult.Opens:        Open();           return true;
            case DoorTapResult.OpensWithKey: UseKeyFromBag();  return true;
            case DoorTapResult.NeedsKey:     Refuse(keyText); break;
            case DoorTapResult.Locked:       Refuse(lockedText); break;
        }
        return false;
    }

    void UseKeyFromBag()
    {
        Bag.RemoveItemById(requiredItemId, 1);
        string key = Texts.Get("Item/" + ItemManager.Catalogue.GetItemById(requiredItemId)?.name);
        FloatingTextManager.SayText(Texts.Get("UI/x key used", key), 3);
        Open();
    }

    public ItemTargetKind itemTargetKind => ItemTargetKind.Door;
    public bool takesItems => openType == OpenType.KEY;

    /// <summary>Called when an item from the bag is dropped on the door. Returns true if the item is used up.</summary>
    public bool UseItem(Item item)
    {
        switch (openType)
        {
            case OpenType.KEY when doorData.isOpened || doorData.isMoving:
                return false;
            case OpenType.KEY when item.id == requiredItemId:
                Open();
                return true;
            case OpenType.KEY:
                Refuse("UI/This key does not fit in the lock.");
                return false;
            case OpenType.SEPARATE_KEYHOLE:
                FloatingTextManager.Say(item.itemType == Item.ItemType.KEY ? "UI/No keyhole on it." : "UI/Nothing happened.");
                return false;
            case OpenType.CLICK:
                MouseDownUse();   // it opens without a key
                return false;
            default:
                FloatingTextManager.Say("UI/This door does not require a key.");
                return false;
        }
    }

    void Refuse(string term)
    {
        AudioManager2.PlayAt(this, lockedSound);
        FloatingTextManager.Say(term, showTimeInSeconds);
    }
}
