namespace Pell2;

/// <summary>A chest that opens once, if the bag has room for everything in it.</summary>
public class Chest : Component, IItemTarget
{
    /// <summary>LOCKED: closed until a puzzle calls <see cref="SetToOpenable"/>. Chests that need a key are CLICK.</summary>
    public enum OpenType { CLICK, LOCKED }

    static readonly Vector3 OpenLid = new(-100, 0, 0);

    /// <summary>Id of the required key; 0 for none.</summary>
    [ItemId] public int openingKeyId;
    [ListElement("Loot")] public List<LootElement> lootElements = [];
    public int goldAmount;

    /// <summary>
    /// Gems can only be collected once for all profiles. A chest with gems contains nothing else and is removed after it was opened.
    /// </summary>
    public int gemAmount;
    public OpenType openType;
    public GameObject? lidTransform;
    public GameObject? activeParticleGo;
    [SoundName] public string openSound = "world/chest open";

    [NotSerialized] public bool isOpened;

    protected override void OnFirstFrame()
    {
        if (gemAmount != 0 && Game.openedGemChests.Contains(name))
            gameObject.Remove();
    }

    protected override void OnWorldTap()
    {
        if (!WorldTap.IsInRangeOrNotify(this))
            return;
        if (isOpened)
            FloatingTextManager.Say("UI/Already opened.");
        else if (openType == OpenType.LOCKED)
            FloatingTextManager.Say("UI/CHEST_LOCKED");
        else if (openingKeyId == 0)
            Open();
        else if (Bag.inventory.IsItemInInventory(openingKeyId))
            OpenWithKey();
        else
        {
            AudioManager2.PlayLockedChestSound();
            FloatingTextManager.Say("UI/You need a key to open this chest.");
        }
    }

    public ItemTargetKind itemTargetKind => ItemTargetKind.Chest;
    public bool takesItems => openingKeyId != 0 && !isOpened;

    /// <summary>The right key works like a tap, which also removes the key.</summary>
    public bool UseItem(Item item)
    {
        if (takesItems && item.id == openingKeyId)
            OnWorldTap();
        else
            FloatingTextManager.Say("UI/Nothing happened.");
        return false;
    }

    /// <summary>Removes the key first, so that its slot is free for the content. Puts it back if the chest can't be opened.</summary>
    void OpenWithKey()
    {
        Inventory bag = Bag.inventory;
        int slot = bag.GetItemSlotId(openingKeyId);
        Item key = bag.GetItemAtSlotId(slot)!;
        bag.RemoveItemAtSlot(slot, 1);
        if (!Open())
        {
            bag.Add(key, 1, slot);
            return;
        }
        Bag.UpdateInventory();
        FloatingTextManager.SayText(Texts.Get("UI/x key used", Texts.Get("Item/" + key.name)), 3);
    }

    bool Open()
    {
        if (gemAmount != 0)
            TakeGems();
        else if (!Loot.Take(lootElements, goldAmount))
            return false;
        isOpened = true;
        if (TutorialManager.IsTutorialScene())
            TutorialManager.QueueLesson("Inventory");
        GameEvents.Raise(new Opened(name));
        AudioManager2.ChestOpen(openSound);
        lidTransform?.transform.TurnLocallyTo(OpenLid, 1).Unscaled();
        return true;
    }

    void TakeGems()
    {
        AudioManager2.GemFound();
        Game.openedGemChests.Add(name);
        // The first gems unlock the shop. The popup that announces it also shows how many gems were found.
        Game.AddGems(gemAmount, overlayMessage: Game.isShopUnlocked && Feature.Shop.isKnown);
        activeParticleGo?.SetActive(false);
        TutorialManager.ShowShopUnlocked(gemAmount);
    }

    public void SetToOpenable() => openType = OpenType.CLICK;

    public void SetOpenedAnimationState()
    {
        isOpened = true;
        if (lidTransform != null)
            lidTransform.transform.localAngles = OpenLid;
        activeParticleGo?.SetActive(false);
    }
}
