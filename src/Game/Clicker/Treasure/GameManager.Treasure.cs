using Pell2;

namespace MinigameClicker;

// Runes, gems, chests and keys.
public partial class GameManager
{
    [Saved] public double runeAmount, allTimeRuneAmount, gemAmount, allTimeGemAmount;

    /// <summary>Unopened chests, oldest first.</summary>
    [Saved] public List<ChestReward> droppedChestRewards = [];
    [Saved] public List<Key> droppedKeys = [];
    [Saved] public double allTimeChestAmount, allTimeKeyAmount;

    /// <summary>Ten fragments make a key.</summary>
    [Saved] public int keyFragments;

    public event Action? TreasureChanged;

    public Drops drops;
    public ChestRewardPopup chestRewardPopup;

    public void EarnRune(double amount)
    {
        runeAmount += amount;
        allTimeRuneAmount += amount;
        dailyQuestManager.AddAmount(amount, DailyQuest.QuestType.COLLECT_RUNE);
        TreasureChanged?.Invoke();
    }

    public void EarnGem(double amount)
    {
        gemAmount += amount;
        allTimeGemAmount += amount;
        TreasureChanged?.Invoke();
    }

    public void EarnKeyFragments(int amount)
    {
        keyFragments += amount;
        TreasureChanged?.Invoke();
    }

    public void EarnChest(ChestReward chest)
    {
        droppedChestRewards.Add(chest);
        allTimeChestAmount++;
        statsManager.IncreaseStat(StatsManager.ChestAmount, 1);
        dailyQuestManager.AddAmount(1, DailyQuest.QuestType.COLLECT_CHEST);
        TreasureChanged?.Invoke();
    }

    /// <summary>All keys are common ones. Better chests need more of them.</summary>
    public void EarnKeys(int amount)
    {
        for (int i = 0; i < amount; i++)
            droppedKeys.Add(KeyManager.GenerateKey(Key.KeyRarity.COMMON));
        allTimeKeyAmount += amount;
        TreasureChanged?.Invoke();
    }

    // ---- Spending ----

    public bool SpendRune(double amount) => Spend(ref runeAmount, amount);
    public bool SpendGem(double amount) => Spend(ref gemAmount, amount);

    /// <summary>If there aren't enough gems, a popup tells the player and offers the shop.</summary>
    public bool PayGems(double amount)
    {
        bool isPaid = SpendGem(amount);
        if (!isPaid)
            popups.ShowDontHaveEnooughGemPopup();
        return isPaid;
    }

    bool Spend(ref double balance, double amount)
    {
        if (amount > balance)
            return false;
        balance -= amount;
        TreasureChanged?.Invoke();
        return true;
    }

    public bool RemoveCommonKeys(int amount)
    {
        if (amount > droppedKeys.Count)
            return false;
        droppedKeys.RemoveRange(0, amount);
        TreasureChanged?.Invoke();
        return true;
    }

    public void RemoveChest(ChestReward chest)
    {
        droppedChestRewards.Remove(chest);
        TreasureChanged?.Invoke();
    }
}
