using Pell2.StatusEffect;

namespace Pell2;

// Party frames, currencies and messages about party members.
public partial class GuiManager
{
    public GameObject statusEffectInfoPopupGo;
    public Picture statusEffectInfoPopupImage;
    public Text statusEffectInfoPopupText, statusEffectInfoPopupText2;

    public Widget playersContainerGo;
    public PlayerUi playerUi1, playerUi2, playerUi3, playerUi4;

    protected override void OnFirstFrame()
    {
        if (GameManager.instance is not { } game)
            return;
        game.playerManager.onMembersChanged += SetupPlayerUis;
        game.playerManager.onJoined += member => ShowJoinedPopup(member.name);
        game.playerManager.onLevelReached += (member, level) => ShowPlayerReachedLevelPopup(member.name, level);
        game.inventoryManager.Changed += UpdateBag;
        game.inventoryManager.Received += (item, amount) => LootOverlayManager.instance?.ShowLoot(item, amount);
        game.inventoryManager.Full += OnBagFull;
        GameEvents.Raised += ExplainSurvival;
        SetupPlayerUis();
    }

    /// <summary>Shown once. After that, only the log of the fight mentions it.</summary>
    void ExplainSurvival(GameEvent gameEvent)
    {
        if (gameEvent is not DeathPrevented)
            return;
        GameEvents.Raised -= ExplainSurvival;
        ShowAnnouncement(Texts.Get("UI/TUTORIAL_DEAD"));
    }

    /// <summary>Gives each new party member a frame.</summary>
    public void SetupPlayerUis()
    {
        playerUi1.SetCharacter(Party.player1);
        playerUi2.SetCharacter(Party.player2);
        playerUi3.SetCharacter(Party.player3);
        playerUi4.SetCharacter(Party.player4);
    }

    /// <summary>While a skill needs a party member as its target, the frames are drawn above the dark overlay and marked with arrows.</summary>
    public void HighlightMembers(bool isSelecting)
    {
        playersContainerGo.drawOrder = isSelecting ? 1 : 0;
        foreach (PlayerUi frame in (PlayerUi[])[playerUi1, playerUi2, playerUi3, playerUi4])
            if (isSelecting)
                frame.ShowPulsatingArrow();
            else
                frame.HidePulsatingArrow();
    }

    // ---- Money and the bag ----

    public Text characterSheetContGoldAmountText, characterSheetContGemAmountText, characterSheetContSpaceAmountText;

    void UpdateBag()
    {
        LetGoOfUsedUpItem();
        inventoryInnerContTransform.UpdateInventory();
        characterSheetContGoldAmountText.text = $"{Bag.inventory.goldAmount}";
        characterSheetContGemAmountText.text = $"{Game.gemAmount}";
        characterSheetContSpaceAmountText.text = $"{Bag.inventory.numberOfSlots}";
    }

    /// <summary>The forge can use up an item while the player looks at its card, drags it or is about to destroy it.</summary>
    void LetGoOfUsedUpItem()
    {
        ConfirmDialog.CloseIfObsolete();
        if (itemInfoPopupInventory is { clickSource: ItemInfoPopupUi.ClickSource.Inventory, gameObject.activeSelf: true } card
            && Bag.GetItemAtSlot(card.slotId) != card.item)
            HideItemInfo();
        if (InventoryDragElement.instance is { draggedFrom: InventoryDropzone } drag && Bag.GetItemAtSlot(drag.fromSlot) != drag.item)
            drag.ClearDraggableItem();
    }

    // ---- Announcements ----

    public void ShowJoinedPopup(string name) => ShowAnnouncement(Texts.Get("UI/X_JOINED_PARTY", HighlightName(name)), AudioManager2.JoinedParty);

    public void ShowPlayerReachedLevelPopup(string name, int level) =>
        ShowAnnouncement(Texts.Get("UI/PLAYER_REACHED_LEVEL", HighlightName(name), level), AudioManager2.LevelReached);

    public void ShowStatusEffectInfoPopup(BaseStatusEffect effect)
    {
        AudioManager2.InfoPopupOpen();
        statusEffectInfoPopupImage.sprite = effect.GetIconSprite();
        statusEffectInfoPopupText.text = effect.GetStatusEffectName();
        statusEffectInfoPopupText2.text = effect.GetDescription();
        statusEffectInfoPopupGo.SetActive(true);
    }

    public void HideStatusEffectInfoPopup() => statusEffectInfoPopupGo.SetActive(false);
}
