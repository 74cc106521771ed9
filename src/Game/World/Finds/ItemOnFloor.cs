namespace Pell2;

/// <summary>Lies about until somebody takes it.</summary>
public class ItemOnFloor : Component, IItemTarget, ITapRange
{
    public bool needShovel;

    /// <summary>Nobody notices it before this step of a quest.</summary>
    [QuestId] public int needQuest;
    public int needQuestGoal;
    public int goldAmount;

    /// <summary>What the party says about taking it.</summary>
    [DialogId] public int stealingDialogId;
    [Rows("Loot")] public List<LootElement> lootElements = [];
    public GameObject? beforeLootParticleGo;

    /// <summary>Earth that flies about. It stays when the thing itself is gone.</summary>
    public Effect? digParticleSystem;

    /// <summary>Nobody carries that away.</summary>
    public GameObject? stand;

    [FilledByCode] public bool isPickedUp;

    public float TapRange => needShovel ? WorldTap.NextCellToo : WorldTap.ThisCell;

    protected override void OnWorldTap() => OnMouseDownUse(fromDragAndDrop: false);

    /// <summary>True when the party has it. A full bag leaves it where it is, with its gold.</summary>
    public bool OnMouseDownUse(bool fromDragAndDrop)
    {
        if (isPickedUp || !WorldTap.ReachesOrSaysSo(this))
            return false;
        if (needQuest != 0 && !Game.sideQuestManager.IsGoalReached(needQuest, needQuestGoal))
            return false;
        if (needShovel && !fromDragAndDrop)
        {
            FloatingTextManager.Say("UI/NEED_A_SHOVEL");
            return false;
        }
        List<LootItemWithAmount> found = Loot.Roll(lootElements);
        if (found.Count == 0 && goldAmount == 0 || !Loot.Give(found, goldAmount))
            return false;

        if (fromDragAndDrop)
        {
            AudioManager2.PlayAt(this, "world/dig");
            digParticleSystem?.Play();
        }
        AudioManager2.DropPickup();
        GuiManager.instance?.CheckForRecipe(found);   // a recipe on the floor is read where it lies
        List<string> pickedUp = Game.pickedUpItemsOnFloorAtCurrentLevel;
        if (!pickedUp.Contains(name))
            pickedUp.Add(name);
        PickedUp();
        if (name == Bestiary.BookName)
            Bestiary.Find();
        if (stealingDialogId != 0)
            DialogsManagerUi.instance!.OpenDialogPanel(stealingDialogId);
        return true;
    }

    public ItemTargetKind itemTargetKind => ItemTargetKind.Trigger;

    public bool UseItem(Item dropped) => needShovel && dropped.id == WorldDrop.Shovel && OnMouseDownUse(fromDragAndDrop: true);

    public void PickedUp()
    {
        isPickedUp = true;
        stand?.SetParent(gameObject.parent);
        gameObject.SetActive(false);
        beforeLootParticleGo?.SetActive(false);
    }
}
