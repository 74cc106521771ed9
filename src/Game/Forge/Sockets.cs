namespace Pell2;

/// <summary>Maximum number of sockets in gear, and the price of the next one.</summary>
public static class Sockets
{
    public const int SocketUnlockItemId = 1008, MaxSockets = 5;

    public static int GetMaximum(Item.Rarity rarity) => rarity switch
    {
        Item.Rarity.RARE      => 2,
        Item.Rarity.EPIC      => 3,
        Item.Rarity.LEGENDARY => MaxSockets,
        _                     => 1,
    };

    public static bool CanHaveMore(Item piece) => piece.numberOfSockets < GetMaximum(piece.rarity);

    /// <summary>In socket runes.</summary>
    public static int GetSocketUnlockPrice(Item piece) => piece.numberOfSockets + 1 + piece.rarity switch
    {
        Item.Rarity.EPIC      => 1,
        Item.Rarity.LEGENDARY => 2,
        _                     => 0,
    };

    public static bool HasRoomForStone(Item piece) => piece.socketIds.Count < piece.numberOfSockets;

    public static IEnumerable<LootItemWithAmount> GetRunestones(Item piece) =>
        piece.socketIds.Select(ItemManager.Catalogue.GetItemById).OfType<Item>().Select(stone => new LootItemWithAmount { item = stone });
}
