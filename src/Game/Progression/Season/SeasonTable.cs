using static Pell2.Item.Rarity;
using static Pell2.SeasonsRewardType;

namespace Pell2;

public enum SeasonsRewardType { Gem, Gold, Item, RandomItem }

public sealed record SeasonsReward(SeasonsRewardType Type, int Amount, int ItemId = 0, Item.Rarity Rarity = POOR)
{
    /// <summary>The item whose picture and description stand for this reward.</summary>
    public Item GetItem() => ItemManager.Catalogue.GetItemById(Type switch
    {
        Gem  => RewardItems.Gem,
        Gold => RewardItems.Gold,
        SeasonsRewardType.Item => ItemId,
        _ => Rarity switch { EPIC => 50024, LEGENDARY => 50025, _ => 50023 },
    })!;
}

/// <summary>A rank of the season with its rewards.</summary>
/// <param name="RequiredTokens">Tokens from the previous rank to this one.</param>
/// <param name="Tier1Rewards">For all players.</param>
/// <param name="Tier2Rewards">For owners of the season pass.</param>
public sealed record SeasonsElement(int RankId, int RequiredTokens, SeasonsReward[] Tier1Rewards, SeasonsReward[] Tier2Rewards)
{
    public SeasonsReward[] Rewards(int tier) => tier == 1 ? Tier1Rewards : Tier2Rewards;
}

static class SeasonTable
{
    /// <summary>Saves identify a reward by rank, tier and index, so the order must not change.</summary>
    public static readonly SeasonsElement[] Elements =
    [
        //   rank tokens  for everybody                        with the pass
        new(  1,   20, [Coins(200), Gems(5)],                  [Coins(2500), Gems(30)]),
        new(  2,   40, [Items(1006, 20), Items(1004, 15)],     [Items(1006, 60), Items(1004, 35), Items(1003, 5)]),
        new(  3,   60, [Coins(300), Gems(6)],                  [Coins(4000), Gems(35)]),
        new(  4,   80, [Gear(2, RARE)],                        [Gear(3, RARE), Gear(2, EPIC)]),
        new(  5,  100, [Coins(400), Gems(6)],                  [Coins(5000), Gems(40)]),
        new(  6,  120, [Items(50031, 4)],                      [Items(50031, 12), Gems(40), Gear(2, EPIC)]),
        new(  7,  150, [Items(60002, 2)],                      [Items(60003, 4), Items(60004), Gems(20)]),
        new(  8,  150, [Items(1006, 20), Items(1004, 15)],     [Items(1006, 80), Items(1004, 55), Items(1003, 8)]),
        new(  9,  150, [Items(1007)],                          [Items(1007, 4), Gems(40)]),
        new( 10,  150, [Items(113, 2), Gems(5)],               [Items(114, 4), Gems(50)]),
        new( 11,  200, [Coins(200), Gems(5)],                  [Coins(8000), Gems(30)]),
        new( 12,  200, [Items(1006, 20), Items(1004, 15)],     [Items(1006, 60), Items(1004, 35), Items(1003, 5)]),
        new( 13,  200, [Coins(300), Gems(5)],                  [Coins(6000), Gems(35)]),
        new( 14,  250, [Items(50800)],                         [Items(50801)]),
    ];

    static SeasonsReward Coins(int amount) => new(Gold, amount);
    static SeasonsReward Gems(int amount) => new(Gem, amount);
    static SeasonsReward Items(int id, int amount = 1) => new(SeasonsRewardType.Item, amount, id);
    static SeasonsReward Gear(int amount, Item.Rarity rarity) => new(RandomItem, amount, Rarity: rarity);
}
