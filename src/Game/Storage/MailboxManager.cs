namespace Pell2;

/// <summary>
/// What the bag had no room for and what must not get lost: keys, to begin with. A parcel leans against the menu as long as something
/// waits in it.
/// </summary>
public class MailboxManager : Component
{
    public class MailboxData
    {
        /// <summary>Oldest first.</summary>
        public List<LootItemWithAmount> items = [];
    }

    public GameObject mailboxButtonGo;
    public Text mailboxAmountText;

    static List<LootItemWithAmount> Waiting => Game.mailboxData.items;

    /// <summary>For what somebody has a right to: it goes into the bag, or waits here for room.</summary>
    public static void GiveOrKeep(Item item, int amount)
    {
        if (Bag.AddItem(item, chatMessage: true, amount, isWarningMessageNeeded: false))
            return;
        Waiting.Add(new() { item = item, amount = amount });
        FloatingTextManager.Say("UI/MAILBOX_KEEPS_IT", 3);
    }

    /// <summary>Whenever the menu opens.</summary>
    protected override void OnEnabled() => UpdateButtonState();

    void UpdateButtonState()
    {
        mailboxButtonGo.SetActive(Waiting.Count > 0);
        mailboxAmountText.text = $"{Waiting.Count}";
        mailboxButtonGo.Get<Widget>()!.tooltipText = Texts.Get("UI/MAILBOX_WAITING", string.Join(", ", Waiting.Select(entry => entry.item.GetColoredName())));
    }

    /// <summary>One after the other, until the bag is full. The rest keeps its order.</summary>
    public void Open_Click()
    {
        while (Waiting.Count > 0 && Bag.AddItem(Waiting[0].item, chatMessage: true, Waiting[0].amount))
            Waiting.RemoveAt(0);
        UpdateButtonState();
    }
}
