namespace Pell2;

public class SideQuestReward
{
    public enum RewardType { ITEM, GOLD, XP, SEASON_TOKEN, ARENA_TOKEN }

    public RewardType rewardType;
    [ItemId] public int itemId;
    public int itemAmount = 1;
    public int gold;

    /// <summary>For every member of the party. For tokens, how many.</summary>
    public int experience;

    public int GetDifficultyDependentExperience() => rewardType == RewardType.XP ? Scale(experience) : experience;
    public int GetDifficultyDependentGold() => rewardType == RewardType.GOLD ? Scale(gold) : gold;

    /// <summary>Elite worlds pay better: a fifth more in the first one, then a tenth more for each.</summary>
    static int Scale(int amount) => Game.currentEliteModeLevel is >= 1 and <= 10 and var level
        ? (int)MathF.Ceiling(amount * Multipliers[level - 1])
        : amount;

    static readonly float[] Multipliers = [1.2f, 1.3f, 1.4f, 1.5f, 1.6f, 1.7f, 1.8f, 1.9f, 2.0f, 2.1f];
}
