namespace Pell2;

// The socket tab. Sockets cost runes and are permanent; runestones can be removed from them.
public partial class MagicForgeManager
{
    public Slot socketEquipmentInput;
    public Text socketPieceName, socketAvailableRunesText;
    public GameObject socketWornHint;
    public List<ForgeResult> socketSocketInputs = [];
    public Button socketRemoveButton, socketUnlockButton;
    public Text socketUnlockButtonPriceText;

    bool AddItemSocket(Item item)
    {
        if (item.IsSalvagable())
            SelectGear(new(item));
        else if (item.itemType == Item.ItemType.EQUIPMENT_SOCKET_GEM && selectedGear != null && Sockets.HasRoomForStone(selectedGear.Piece))
            SetStone(selectedGear, item);
        else
            return false;
        return true;
    }

    void SetStone(OwnedGear gear, Item stone)
    {
        int socket = gear.Piece.socketIds.Count;
        Bag.RemoveItemById(stone.id, 1);
        SelectGear(gear.ReplaceWith(gear.Piece.Improved(runestoneIds: [.. gear.Piece.socketIds, stone.id])));
        anvil.Glow(socketSocketInputs[socket].Get<Slot>()!);
        AudioManager2.InsertRunestone();
        GameEvents.Raise(new RunestoneSet());
        UpdateTabButtonStates();
    }

    void UpdateSocketElements()
    {
        Item? gear = selectedGear?.Piece;
        socketEquipmentInput.Show(gear);
        socketPieceName.text = gear?.GetColoredName() ?? "";
        socketWornHint.SetActive(gear == null);
        for (int i = 0; i < socketSocketInputs.Count; i++)
        {
            socketSocketInputs[i].SetItem(gear != null && i < gear.socketIds.Count ? Game.itemManager.GetItemById(gear.socketIds[i]) : null);
            socketSocketInputs[i].Get<Slot>()!.emptySprite = gear != null && i < gear.numberOfSockets ? "Signs/emptyGem" : "Signs/locked";
            socketSocketInputs[i].gameObject.SetActive(gear != null && i < Math.Max(gear.numberOfSockets, Sockets.GetMaximum(gear.rarity)));
        }
        socketRemoveButton.gameObject.SetActive(gear?.socketIds.Count > 0);
        socketUnlockButton.gameObject.SetActive(gear != null && Sockets.CanHaveMore(gear));
        socketUnlockButtonPriceText.text = gear == null ? "" : Texts.Amount(Sockets.GetSocketUnlockPrice(gear));
        socketAvailableRunesText.text = Texts.Amount(Bag.inventory.GetItemCount(Sockets.SocketUnlockItemId));
    }

    public void UnlockSocket_Click()
    {
        if (selectedGear is not { Piece: var gear } || !Sockets.CanHaveMore(gear))
            return;
        AudioManager2.UiCommonClick();
        int price = Sockets.GetSocketUnlockPrice(gear), socket = gear.numberOfSockets;
        if (Bag.inventory.GetItemCount(Sockets.SocketUnlockItemId) < price)
        {
            Gui.ShowOverlayInfoWithBg(Texts.Get("UI/SOCKET_ADD_NOT_ENOUGH_RUNE"));
            return;
        }
        Bag.RemoveItemById(Sockets.SocketUnlockItemId, price);
        SelectGear(selectedGear.ReplaceWith(gear.Improved(sockets: socket + 1)));
        anvil.Blow(socketSocketInputs[socket].Get<Slot>()!);
        AudioManager2.ForgeSocketCreate();
    }

    /// <summary>Removes all runestones, or none without enough room in the bag.</summary>
    public void RemoveRunestones_Click()
    {
        if (selectedGear is not { Piece: var gear } || !Bag.AddItemsWithAmount([.. Sockets.GetRunestones(gear)]))
            return;
        AudioManager2.UiItemPositionChange();
        SelectGear(selectedGear.ReplaceWith(gear.Improved(runestoneIds: [])));
    }
}
