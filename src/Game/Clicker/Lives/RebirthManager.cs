using Pell2;

namespace MinigameClicker;

/// <summary>A rebirth resets most of the progress and gives life stones. Each stone permanently increases the damage of all companions.</summary>
public class RebirthManager
{
    public const int OneLifeStoneCost = 1250, AdditionalDpsPerLifeStone = 5;

    [Saved] public int lifeStoneOwned, rebirthCount;

    static GameManager Road => GameManager.instance!;

    public double GetAdditionalDpsPercentage() => AdditionalDpsPerLifeStone * lifeStoneOwned;

    public int GetCompanionLevelSum() => Road.companions.Sum(companion => companion.level);
    public int GetLifeStoneCountForCompanions() => GetCompanionLevelSum() / OneLifeStoneCost;

    /// <summary>True if a rebirth would lose unopened chests, or lock reward chests that the party hasn't collected yet.</summary>
    public static bool IsAnyChestWaiting()
    {
        List<int> taken = Pell2.SaveManager.GetCurrentPermanentSaveFile().minigameCollectedRewardLevels;
        return Road.droppedChestRewards.Count > 0
            || MinigameRewardManager.rewards.Any(reward => reward.level <= Road.maximumLevelReached && !taken.Contains(reward.level));
    }

    public void Rebirth()
    {
        int stones = GetLifeStoneCountForCompanions();
        lifeStoneOwned += stones;
        rebirthCount++;
        AnalyticsManager.CustomEvent("MinigameRebirth");
        ResetProgress();
        Road.popups.OpenCommonAlertPopup(Texts.Get("Minigame/GOT_LIFE_STONES_X", stones), "Items/lifeStone");
    }

    /// <summary>Keeps items, gems, purchases and statistics. Nobody wears the items any more.</summary>
    public void ResetProgress()
    {
        foreach (Companion companion in Road.companions)
        {
            companion.level = 0;
            companion.activatedSkills.Clear();
            companion.equippedItems.Clear();
        }
        Road.buildingManager.buildingLevels.Clear();
        Road.droppedChestRewards.Clear();
        Road.companions[0].level = 1;
        Road.maximumLevelReached = 0;
        Road.SpendGold(Road.goldAmount);
        Road.SpendRune(Road.runeAmount);
        Road.GoToLevel(1);
        Road.SaveGame();
        CompanionsPanel.instance!.InitCompanions();
    }
}
