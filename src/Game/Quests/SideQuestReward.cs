namespace Pell2;

public class SideQuestReward
{
    public enum RewardType { ITEM, GOLD, XP, SEASON_TOKEN, ARENA_TOKEN }

    public RewardType rewardType;
    [ItemId] public int itemId;
    public int itemAmount = 1;
    public int gold;

    /// <summary>For each party member. For tokens, their number.</summary>
    public int experience;

    /// <summary>Gold, experience and tokens have an item that represents them.</summary>
    public Item GetItem() => ItemManager.Catalogue.GetItemById(rewardType switch
    {
        RewardType.GOLD         => RewardItems.Gold,
        RewardType.XP           => RewardItems.Experience,
        RewardType.SEASON_TOKEN => RewardItems.SeasonToken,
        RewardType.ARENA_TOKEN  => RewardItems.ArenaToken,
        _                       => itemId,
    })!;

    public int GetAmount() => rewardType switch
    {
        RewardType.ITEM => itemAmount,
        RewardType.GOLD => GetDifficultyDependentGold(),
        _               => GetDifficultyDependentExperience(),
    };

    /// <summary>Season tokens are only paid while a season is active.</summary>
    public bool CanBePaid() => rewardType != RewardType.SEASON_TOKEN || Game.season.IsAbleToCollectTokens();

    public void Pay()
    {
        switch (rewardType)
        {
            case RewardType.ITEM:
                Bag.AddItemById(itemId, itemAmount);
                break;
            case RewardType.GOLD:
                Bag.AddGold(GetAmount(), overlayMessage: true, GoldSource.Loot);
                break;
            case RewardType.SEASON_TOKEN when CanBePaid():
                Game.season.AddToken(experience);
                LootOverlayManager.instance?.ShowLoot(GetItem(), experience);
                break;
            case RewardType.XP:
                Party.GiveXpToAllPlayers(GetAmount());
                LootOverlayManager.instance?.ShowLoot(GetItem(), GetAmount());
                break;
        }
    }

    public int GetDifficultyDependentExperience() => rewardType == RewardType.XP ? Scale(experience) : experience;
    public int GetDifficultyDependentGold() => rewardType == RewardType.GOLD ? Scale(gold) : gold;

    /// <summary>The first elite world pays 20 % more, and each further one another 10 %.</summary>
    static int Scale(int amount) => Game.currentEliteModeLevel is >= 1 and <= 10 and var level
        ? (int)MathF.Ceiling(amount * Multipliers[level - 1])
        : amount;

    static readonly float[] Multipliers = [1.2f, 1.3f, 1.4f, 1.5f, 1.6f, 1.7f, 1.8f, 1.9f, 2.0f, 2.1f];
}
