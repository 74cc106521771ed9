namespace Pell2;

/// <summary>Content of a drawer in the gift chest: gems, gold, gear of some rarity, or a number of items.</summary>
public sealed record WatchAdRewardElement(
    WatchAdRewardElement.WatchAdRewardElementType Type, int Amount, int ItemId = 0, Item.Rarity Rarity = Item.Rarity.POOR)
{
    public enum WatchAdRewardElementType { Gem, Gold, Equipment, Item }

    public static readonly WatchAdRewardElement[] All =
    [
        Gems(4), Gems(4), Items(1004, 5), Gems(4), Items(1003, 2), Gold(200), Gear(Item.Rarity.UNCOMMON), Items(100, 6), Gems(4), Items(113, 1),
        Items(1003, 4), Gold(400), Gear(Item.Rarity.RARE), Items(1004, 15), Gold(500), Gear(Item.Rarity.EPIC), Gems(4), Items(130, 1),
        Gear(Item.Rarity.EPIC), Gems(4),
    ];

    static WatchAdRewardElement Gems(int amount) => new(WatchAdRewardElementType.Gem, amount);
    static WatchAdRewardElement Gold(int minAmount) => new(WatchAdRewardElementType.Gold, minAmount);
    static WatchAdRewardElement Items(int item, int amount) => new(WatchAdRewardElementType.Item, amount, item);
    static WatchAdRewardElement Gear(Item.Rarity rarity) => new(WatchAdRewardElementType.Equipment, 1, Rarity: rarity);

    public bool IsItem => Type is WatchAdRewardElementType.Equipment or WatchAdRewardElementType.Item;

    public string Image => "Items/" + Type switch
    {
        WatchAdRewardElementType.Gem       => "gem",
        WatchAdRewardElementType.Gold      => "goldIcon",
        WatchAdRewardElementType.Equipment => Rarity switch { Item.Rarity.UNCOMMON => "Boots_02", Item.Rarity.RARE => "Ring_03", _ => "Helm_04" },
        _                                  => ItemManager.Catalogue.GetItemById(ItemId)!.image,
    };

    public void Give()
    {
        switch (Type)
        {
            case WatchAdRewardElementType.Gem:
                Game.AddGems(Amount, overlayMessage: true);
                AudioManager2.GemFound();
                break;
            case WatchAdRewardElementType.Gold:
                Bag.AddGold(GameRandom.Range(Amount, 2 * Amount), overlayMessage: true, GoldSource.Loot);
                AudioManager2.ReciveGold();
                break;
            case WatchAdRewardElementType.Equipment:
                MailboxManager.AddToBagOrMailbox(ItemManager.Catalogue.GenerateItemForLevel(Party.player1.level, Rarity), 1);
                break;
            case WatchAdRewardElementType.Item:
                MailboxManager.AddToBagOrMailbox(ItemManager.Catalogue.GetItemById(ItemId)!, Amount);
                AudioManager2.UiItemPositionChange();
                break;
        }
    }
}
