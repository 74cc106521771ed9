using static MinigameClicker.ChestContent.Type;
using static MinigameClicker.ChestReward;
using static MinigameClicker.Item;

namespace MinigameClicker;

/// <summary>Generates the contents of chests.</summary>
public static class ChestRewardManager
{
    /// <summary>The upper bound of each range is exclusive. Gold is a multiple of what one enemy drops.</summary>
    sealed record Filling((int from, int to) Contents, (int from, int to) Gold, (int from, int to) KeyFragments, Rarity Gear, Rarity BetterGear);

    static readonly Dictionary<ChestRarity, Filling> fillings = new()
    {
        //                           count   gold      fragments gear           better gear (30 %)
        [ChestRarity.COMMON]    = new((1, 3), (5, 13),  (3, 5),   Rarity.COMMON, Rarity.COMMON),
        [ChestRarity.RARE]      = new((2, 4), (12, 22), (6, 8),   Rarity.COMMON, Rarity.RARE),
        [ChestRarity.EPIC]      = new((4, 5), (20, 30), (9, 12),  Rarity.RARE,   Rarity.EPIC),
        [ChestRarity.LEGENDARY] = new((5, 8), (32, 60), (15, 22), Rarity.EPIC,   Rarity.LEGENDARY),
    };

    public static ChestReward GenerateRewardWithRandomRarity(int level) => GenerateReward(RarityOf(GameRandom.Range(1, 100)), level);

    public static ChestRarity RarityOf(int roll) => roll switch
    {
        < 70 => ChestRarity.COMMON,
        < 90 => ChestRarity.RARE,
        < 98 => ChestRarity.EPIC,
        _ => ChestRarity.LEGENDARY,
    };

    public static ChestReward GenerateReward(ChestRarity rarity, int level)
    {
        Filling filling = fillings[rarity];
        var chest = new ChestReward { chestRarity = rarity, level = level };
        for (int remaining = Roll(filling.Contents); remaining > 0; remaining--)
            chest.chestContents.Add(GetChestContentWithType(GameRandom.Pick([GOLD, ITEM, KEY_FRAGMENT]), filling));
        return chest;
    }

    static ChestContent GetChestContentWithType(ChestContent.Type type, Filling filling) => new()
    {
        type = type,
        amount = type switch
        {
            GOLD => Math.Floor(Clicker.GetGoldForEnemy(Clicker.currentLevel) * GameRandom.Range((float)filling.Gold.from, filling.Gold.to)),
            KEY_FRAGMENT => Roll(filling.KeyFragments),
            _ => 0,
        },
        item = type == ITEM ? Clicker.itemManager.GetRandomItemWithRarity(GameRandom.Range(0, 100) < 30 ? filling.BetterGear : filling.Gear) : null,
    };

    static int Roll((int from, int to) range) => GameRandom.Range(range.from, range.to);

    /// <summary>Adds all contents to the player's possessions.</summary>
    public static void HandleOpen(ChestReward chest)
    {
        Clicker.dailyQuestManager.AddAmount(1, DailyQuest.QuestType.OPEN_CHEST);
        foreach (ChestContent content in chest.chestContents)
            switch (content.type)
            {
                case GOLD:         Clicker.EarnGold(content.amount); break;
                case RUNE:         Clicker.EarnRune(content.amount); break;
                case KEY_FRAGMENT: Clicker.EarnKeyFragments((int)content.amount); break;
                case ITEM:         Clicker.itemManager.AddItemToOwned(content.item!); break;
            }
    }
}
