using Pell2;

namespace MinigameClicker;

/// <summary>Whoever begins again leaves nearly everything behind. Life stones come along: each makes all companions stronger, for good.</summary>
public class RebirthManager
{
    public const int OneLifeStoneCost = 1250, AdditionalDpsPerLifeStone = 5;

    [Saved] public int lifeStoneOwned, rebirthCount;

    static GameManager Road => GameManager.instance!;

    public double GetAdditionalDpsPercentage() => AdditionalDpsPerLifeStone * lifeStoneOwned;

    public int GetCompanionLevelSum() => Road.companions.Sum(companion => companion.level);
    public int GetLifeStoneCountForCompanions() => GetCompanionLevelSum() / OneLifeStoneCost;

    /// <summary>A rebirth loses the road's unopened chests, and locks those that wait for the party.</summary>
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
        LeaveAllBehind();
        Road.popups.OpenCommonAlertPopup(Texts.Get("Minigame/GOT_LIFE_STONES_X", stones), "Items/lifeStone");
    }

    /// <summary>What was ever found, bought for gems or reached stays: gear lies in the smithy, but nobody wears it.</summary>
    public void LeaveAllBehind()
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
