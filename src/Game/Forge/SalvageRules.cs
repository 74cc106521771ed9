using static Pell2.Item.Rarity;
using static Pell2.TierUpgrade;

namespace Pell2;

/// <summary>Items that are gained by salvaging gear.</summary>
public static class SalvageRules
{
    /// <summary>Runestones first, then materials. Each item is listed once, with its total amount.</summary>
    public static List<LootItemWithAmount> GetSalvageResultItems(IEnumerable<Item> pieces)
    {
        var stones = new List<(int itemId, int amount)>();
        // The amounts of 0 only fix the order in which materials are listed.
        var material = new List<(int itemId, int amount)> { (RawMaterial, 0), (TierUpgradeRune, 0), (EnhancedTierUpgradeRune, 0), (BlueDust, 0) };
        foreach (Item piece in pieces)
        {
            material.AddRange(GetMaterialsForRarity(piece.rarity));
            material.AddRange(GetTierRequiredItems(piece.tier).Select(price => (price.itemId, GetReturnedAmount(price))));
            foreach (int stone in piece.socketIds.Where(id => id != 0))
            {
                stones.Add((stone, 1));
                material.AddRange(GetMaterialsForRunestone(ItemManager.Catalogue.GetItemById(stone)!.rarity, piece.tier));
            }
        }
        return
        [
            .. from row in stones.Concat(material)
               group row.amount by row.itemId into amounts
               where amounts.Sum() > 0
               select new LootItemWithAmount { item = ItemManager.Catalogue.GetItemById(amounts.Key)!, amount = amounts.Sum() },
        ];
    }

    static (int, int)[] GetMaterialsForRarity(Item.Rarity rarity) => rarity switch
    {
        <= COMMON => [(RawMaterial, 1)],
        UNCOMMON  => [(RawMaterial, 2)],
        RARE      => [(RawMaterial, 3)],
        EPIC      => [(RawMaterial, 5), (TierUpgradeRune, 1)],
        _         => [(RawMaterial, 8), (TierUpgradeRune, 3), (EnhancedTierUpgradeRune, 1)],
    };

    /// <summary>Returned part of the price of the last tier upgrade.</summary>
    static int GetReturnedAmount((int itemId, int amount) price) => (int)(price.amount * price.itemId switch
    {
        BlueDust        => 0.4f,
        RawMaterial     => 0.5f,
        TierUpgradeRune => 0.6f,
        _               => 0.7f,
    });

    /// <summary>Additional materials for rare runestones in upgraded gear.</summary>
    static (int, int)[] GetMaterialsForRunestone(Item.Rarity runestoneRarity, int tier) => runestoneRarity switch
    {
        RARE when tier >= 1      => [(RawMaterial, 1)],
        EPIC when tier >= 4      => [(RawMaterial, 2), (TierUpgradeRune, 1)],
        LEGENDARY when tier >= 6 => [(RawMaterial, 3), (TierUpgradeRune, 1), (EnhancedTierUpgradeRune, 1)],
        _                        => [],
    };
}
