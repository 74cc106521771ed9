namespace MinigameClicker;

/// <summary>Something to wear, in a list. What its button does is up to the list.</summary>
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
    /// <summary>Without an item it is empty.</summary>
    public static void Show(this Slot slot, Item? item) =>
        (slot.sprite, slot.rarity) = (item?.GetImagePath() ?? "", item?.GetColor());
}
