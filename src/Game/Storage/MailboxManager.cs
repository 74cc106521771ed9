namespace Pell2;

/// <summary>Items such as keys that didn't fit into the bag, but must not be lost. The menu shows a button while it contains any.</summary>
public class MailboxManager : Component
{
    public class MailboxData
    {
        /// <summary>Oldest first.</summary>
        public List<LootItemWithAmount> items = [];
    }

    public GameObject mailboxButtonGo;
    public Text mailboxAmountText;

    static List<LootItemWithAmount> WaitingItems => Game.mailboxData.items;

    /// <summary>Adds an item to the bag, or to the mailbox if the bag is full.</summary>
    public static void AddToBagOrMailbox(Item item, int amount)
    {
        if (Bag.AddItem(item, chatMessage: true, amount, isWarningMessageNeeded: false))
            return;
        WaitingItems.Add(new() { item = item, amount = amount });
        FloatingTextManager.Say("UI/MAILBOX_KEEPS_IT", 3);
    }

    /// <summary>Called when the menu opens.</summary>
    protected override void OnEnabled() => UpdateButtonState();

    void UpdateButtonState()
    {
        const int ShownNames = 20;   // a longer list wouldn't fit on the screen
        IEnumerable<string> names = WaitingItems.Take(ShownNames).Select(entry => entry.item.GetColoredName());
        if (WaitingItems.Count > ShownNames)
            names = names.Append(Texts.Get("UI/X_MORE_QUESTS", WaitingItems.Count - ShownNames));
        mailboxButtonGo.SetActive(WaitingItems.Count > 0);
        mailboxAmountText.text = $"{WaitingItems.Count}";
        mailboxButtonGo.Get<Widget>()!.tooltipText = Texts.Get("UI/MAILBOX_WAITING", string.Join(", ", names));
    }

    /// <summary>Moves items to the bag in their order, until it's full.</summary>
    public void Open_Click()
    {
        if (WaitingItems.Count == 0)
            Gui.ShowOverlayInfoWithBg(Texts.Get("UI/MAILBOX_EMPTY"));
        while (WaitingItems.Count > 0 && Bag.AddItem(WaitingItems[0].item, chatMessage: true, WaitingItems[0].amount))
            WaitingItems.RemoveAt(0);
        UpdateButtonState();
    }
}
