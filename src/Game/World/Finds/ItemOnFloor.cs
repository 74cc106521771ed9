namespace Pell2;

/// <summary>An item in a level that the party can pick up or dig up.</summary>
public class ItemOnFloor : Component, IItemTarget, ITapRange
{
    public bool needShovel;

    /// <summary>The item can't be picked up before this quest goal is reached.</summary>
    [QuestId] public int needQuest;
    public int needQuestGoal;
    public int goldAmount;

    /// <summary>Starts after the item is taken.</summary>
    [DialogId] public int stealingDialogId;
    [ListElement("Loot")] public List<LootElement> lootElements = [];
    public GameObject? beforeLootParticleGo;

    /// <summary>Flying earth. Stays visible when the item is gone.</summary>
    public Effect? digParticleSystem;

    /// <summary>Stays in the level when the item is taken, such as a book stand.</summary>
    public GameObject? stand;

    [NotSerialized] public bool isPickedUp;

    public float TapRange => needShovel ? WorldTap.NextCellRange : WorldTap.SameCellRange;

    protected override void OnWorldTap() => OnMouseDownUse(fromDragAndDrop: false);

    bool OnMouseDownUse(bool fromDragAndDrop) => !isPickedUp && WorldTap.IsInRangeOrNotify(this) && Take(fromDragAndDrop);

    /// <summary>Returns true if the item was taken. If the bag is full, item and gold stay in the level.</summary>
    public bool Take(bool fromDragAndDrop = false)
    {
        if (needQuest != 0 && !Game.sideQuestManager.IsGoalReached(needQuest, needQuestGoal))
            return false;
        if (needShovel && !fromDragAndDrop)
        {
            FloatingTextManager.Say("UI/NEED_A_SHOVEL");
            return false;
        }
        List<LootItemWithAmount> loot = Loot.Roll(lootElements);
        if (loot.Count == 0 && goldAmount == 0 || !Loot.Give(loot, goldAmount))
            return false;

        if (fromDragAndDrop)
        {
            AudioManager2.PlayAt(this, "world/dig");
            digParticleSystem?.Play();
        }
        AudioManager2.DropPickup();
        GuiManager.instance?.CheckForRecipe(loot);   // the party learns a recipe as soon as it is picked up
        List<string> pickedUp = Game.pickedUpItemsOnFloorAtCurrentLevel;
        if (!pickedUp.Contains(name))
            pickedUp.Add(name);
        PickedUp();
        if (name == Bestiary.BookName)
            Bestiary.Unlock();
        if (stealingDialogId != 0)
            DialogsManagerUi.instance!.OpenDialogPanel(stealingDialogId);
        return true;
    }

    public ItemTargetKind itemTargetKind => ItemTargetKind.Trigger;
    public bool takesItems => needShovel;

    public bool UseItem(Item item)
    {
        if (!needShovel || item.id != WorldDragAndDrop.Shovel)
            return false;
        OnMouseDownUse(fromDragAndDrop: true);
        return true;   // otherwise, "Nothing happened" would replace the message that the party is too far away
    }

    public void PickedUp()
    {
        isPickedUp = true;
        stand?.SetParent(gameObject.parent);
        gameObject.SetActive(false);
        beforeLootParticleGo?.SetActive(false);
    }
}
