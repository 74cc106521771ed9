namespace MinigameClicker;

/// <summary>An item in a list. The list decides what the button does.</summary>
public class ItemUi : Component
{
    public Slot itemSlot;
    public Text nameText, descriptionText;
    public Button itemButton;

    Action? press;

    public void Init(Item item, bool isPressable, Action whenPressed)
    {
        itemSlot.Show(item);
        nameText.text = item.GetColoredName();
        descriptionText.text = item.GetDescription();
        itemButton.isPressable = isPressable;
        press = whenPressed;
    }

    public void ItemButtonPress()
    {
        AudioManager.Click();
        press!();
    }
}

static class ItemSlots
{
    /// <summary>Null empties the slot.</summary>
    public static void Show(this Slot slot, Item? item) =>
        (slot.sprite, slot.rarity) = (item?.GetImagePath() ?? "", item?.GetColor());
}
