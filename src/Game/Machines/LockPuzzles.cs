namespace Pell2;

/// <summary>A shelf with room for one book. The right book opens a door, and any book that fits can be taken out again.</summary>
public class BookShelf : Component, IItemTarget, ITapRange
{
    public float TapRange => 7;

    /// <summary>0 for a shelf that opens nothing.</summary>
    [ItemId] public int requiredItemId;
    [ItemId] public List<int> acceptedItemIds = [];
    public Door? door;
    public SecretDoor? secretDoor;
    public GameObject bookGo;
    [TextTerm] public string onClickText = "DecorationClick/Bookshelf";
    [NotSerialized] public BookShelfData bookShelfData = new();

    protected override void OnCreated() => bookGo.SetActive(bookShelfData.isFilled);

    public ItemTargetKind itemTargetKind => ItemTargetKind.BookShelf;

    public bool UseItem(Item item)
    {
        if (bookShelfData.isFilled || !acceptedItemIds.Contains(item.id) && item.id != requiredItemId)
        {
            FloatingTextManager.Say("UI/This item won't fit.");
            return false;
        }
        Fill(item.id);
        if (item.id == requiredItemId && Passage.Open(door, secretDoor))
            FloatingTextManager.Say("UI/The item fits, you hear the sound of an opening door.", 2);
        else
            FloatingTextManager.Say("UI/The item fits!", 3);
        return true;
    }

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRangeOrNotify(this))
            return;
        AudioManager2.DecorativeElelmentClick();
        if (!bookShelfData.isFilled)
            FloatingTextManager.Say(onClickText);
        else if (Bag.AddItemById(bookShelfData.filledWithItemId))
            Fill(0);
    }

    void Fill(int itemId)
    {
        (bookShelfData.isFilled, bookShelfData.filledWithItemId) = (itemId != 0, itemId);
        bookGo.SetActive(itemId != 0);
    }

    public void UpdateStateAfterLoad(BookShelfData saved) => Fill(saved.isFilled ? saved.filledWithItemId : 0);
}

/// <summary>A skull that opens a door when both eyes contain the right gem.</summary>
public class SkullGemLock : Component, IItemTarget, ITapRange
{
    public float TapRange => 7;

    public GameObject leftEyeGemGo, rightEyeGemGo;
    [ItemId] public int requiredLeftItemId, requiredRightItemId;
    public Door targetDoor;
    [NotSerialized] public SkullGemLockData skullGemLockData = new();

    protected override void OnFirstFrame() => UpdateState();

    public ItemTargetKind itemTargetKind => ItemTargetKind.GemLock;

    public bool UseItem(Item item)
    {
        SkullGemLockData eyes = skullGemLockData;
        if (item.id == requiredLeftItemId && !eyes.isLeftEyeFilled)
            eyes.isLeftEyeFilled = true;
        else if (item.id == requiredRightItemId && !eyes.isRightEyeFilled)
            eyes.isRightEyeFilled = true;
        else
        {
            FloatingTextManager.Say(item.id == requiredLeftItemId || item.id == requiredRightItemId
                ? "Dynamic/This socket is filled already." : "Dynamic/This item won't fit.");
            return false;
        }
        UpdateState();
        if (eyes is { isLeftEyeFilled: true, isRightEyeFilled: true })
        {
            targetDoor.Open();
            FloatingTextManager.Say("Dynamic/The item fits, you hear the sound of an opening door.", 3);
        }
        else
            FloatingTextManager.Say("Dynamic/The item fits!", 2);
        return true;
    }

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRangeOrNotify(this))
            return;
        AudioManager2.DecorativeElelmentClick();
        FloatingTextManager.Say(skullGemLockData switch
        {
            { isLeftEyeFilled: true, isRightEyeFilled: true }   => "Dynamic/Skull with gems in the eyeholes",
            { isLeftEyeFilled: false, isRightEyeFilled: false } => "Dynamic/Skull with empty sockets in the eyeholes",
            _                                                   => "Dynamic/Skull with an empty socket in one of the eyehole",
        }, 3);
    }

    void UpdateState()
    {
        leftEyeGemGo.SetActive(skullGemLockData.isLeftEyeFilled);
        rightEyeGemGo.SetActive(skullGemLockData.isRightEyeFilled);
    }

    public void UpdateStateAfterLoad(SkullGemLockData saved)
    {
        skullGemLockData = saved;
        UpdateState();
        if (saved is { isLeftEyeFilled: true, isRightEyeFilled: true })
            targetDoor.SetToOpenedState();
    }
}
