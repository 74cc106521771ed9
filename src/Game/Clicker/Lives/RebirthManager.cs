using Pell2;

namespace MinigameClicker;

/// <summary>A rebirth resets most of the progress and gives life stones. Each stone permanently increases the damage of all companions.</summary>
public class RebirthManager
{
    public const int OneLifeStoneCost = 1250, AdditionalDpsPerLifeStone = 5;

    [Saved] public int lifeStoneOwned, rebirthCount;

    public double GetAdditionalDpsPercentage() => AdditionalDpsPerLifeStone * lifeStoneOwned;

    public int GetCompanionLevelSum() => Clicker.companions.Sum(companion => companion.level);
    public int GetLifeStoneCountForCompanions() => GetCompanionLevelSum() / OneLifeStoneCost;

    /// <summary>True if a rebirth would lose unopened chests, or lock reward chests that the party hasn't collected yet.</summary>
    public static bool IsAnyChestWaiting()
    {
        List<int> collectedLevels = Pell2.SaveManager.GetCurrentPermanentSaveFile().minigameCollectedRewardLevels;
        return Clicker.droppedChestRewards.Count > 0 || Clicker.drops.HasChest
            || Clicker.companionQuestUIManager.companionQuests.Exists(quest => quest.isOnQuest)
            || MinigameRewardManager.rewards.Any(reward => reward.level <= Clicker.maximumLevelReached && !collectedLevels.Contains(reward.level));
    }

    public void Rebirth()
    {
        int stones = GetLifeStoneCountForCompanions();
        lifeStoneOwned += stones;
        rebirthCount++;
        AnalyticsManager.CustomEvent("MinigameRebirth");
        ResetProgress();
        Clicker.popups.OpenCommonAlertPopup(Texts.Get("Minigame/GOT_LIFE_STONES_X", stones), "Items/lifeStone");
    }

    /// <summary>Keeps items, gems, purchases and statistics, but unequips all items.</summary>
    public void ResetProgress()
    {
        foreach (Companion companion in Clicker.companions)
        {
            companion.level = 0;
            companion.activatedSkills.Clear();
            companion.equippedItems.Clear();
        }
        Clicker.buildingManager.buildingLevels.Clear();
        Clicker.droppedChestRewards.Clear();
        Clicker.drops.RemoveChest();   // its gold would pay for the whole new life
        Clicker.companions[0].level = 1;
        Clicker.companionQuestUIManager.CheckQuests();   // running quests would bring runes and chests into the new life
        Clicker.maximumLevelReached = 0;
        Clicker.SpendGold(Clicker.goldAmount);
        Clicker.SpendRune(Clicker.runeAmount);
        Clicker.GoToLevel(1);
        Clicker.SaveGame();
        CompanionsPanel.instance!.InitCompanions();
    }
}
