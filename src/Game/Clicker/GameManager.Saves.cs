using Pell2;

namespace MinigameClicker;

// What outlives a visit.
public partial class GameManager
{
    public OfflineReward offlineReward;

    bool couldNotSave;
    DateTime lastFrameAt;

    /// <summary>Each has fields that are marked as saved.</summary>
    object[] Keepers =>
    [
        this, tutorialManager, buildingManager, dailyRewardManager, itemManager, craftingManager, gemShopManager, dailyQuestManager,
        achievementManager, rebirthManager,
    ];

    /// <summary>Answers whether it is on disk. If not, the player is told once, and the road goes on.</summary>
    public bool SaveGame(SaveFilePermanent? shared = null)
    {
        var save = new SaveData { statDictionary = statsManager.statDictionary };
        foreach (object keeper in Keepers)
            keeper.WriteTo(save);
        spellManager.WriteTo(save);
        companionQuestUIManager.WriteTo(save);
        save.goldAmount += offlineReward.currentLoginOfflineGold;
        foreach (Companion companion in companions)
        {
            save.companionLevels[companion.id] = companion.level;
            save.companionActivatedSkills[companion.id] = [.. companion.activatedSkills.Select(skill => skill.id)];
            save.companionEquippedItems[companion.id] = companion.equippedItems;
        }
        try
        {
            SaveManager.Save(save, shared);
            couldNotSave = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The road could not be saved: {error.GetType().Name}.");
            if (!couldNotSave)
                popups.OpenCommonAlertPopup(Texts.Get("UI/SAVE_FAILED"));
            couldNotSave = true;
        }
        return !couldNotSave;
    }

    void SaveNowAndThen()
    {
        if (HasSetOut)
            SaveGame();
    }

    /// <summary>Whoever leaves keeps all. If it can't be saved, the player is told, and only the second try leaves.</summary>
    bool SaveBeforeLeaving()
    {
        bool wasTold = couldNotSave;
        return !HasSetOut || SaveGame() || wasTold;
    }

    void LoadGame(SaveData save)
    {
        foreach (object keeper in Keepers)
            keeper.ReadFrom(save);
        BringIntoRange();
        const int HighestLevel = 10_000;
        foreach (Companion companion in companions)
        {
            companion.level = Math.Clamp(save.companionLevels.GetValueOrDefault(companion.id), companion.level, HighestLevel);
            foreach (int id in save.companionActivatedSkills.GetValueOrDefault(companion.id) ?? [])
                if (skillManager.GetSkillById(id) is { } skill && !companion.IsSkillActivated(skill))
                    companion.activatedSkills.Add(skill);
            companion.equippedItems = save.companionEquippedItems.GetValueOrDefault(companion.id) ?? [];
        }
        featuresUnlockManager.CheckUnlocksAfterGameLoad(save);
        spellManager.ReadFrom(save);   // the menu tells of those that have rested meanwhile, if it's open
        statsManager.LoadDataFromSave(save.statDictionary);
        offlineReward.OpenOfflineRewardPopup(save.saveDateTime);
        CallLater(TellOfWayOn, 1);   // time waits until that is closed
    }

    /// <summary>While the window is minimised or the computer sleeps, the program stands still. That counts as time away, too.</summary>
    void PayForStandstill()
    {
        const double Away = 60;
        DateTime before = lastFrameAt;
        lastFrameAt = Clock.UtcNow;
        if (HasSetOut && (lastFrameAt - before).TotalSeconds >= Away)
            offlineReward.OpenOfflineRewardPopup(before);
    }

    /// <summary>No file may lead to a place that nobody has reached, or to a purse that no number can describe.</summary>
    void BringIntoRange()
    {
        maximumLevelReached = Math.Clamp(maximumLevelReached, 0, int.MaxValue - 1);
        currentLevel = Math.Clamp(currentLevel, 1, maximumLevelReached + 1);
        enemyKilledAtCurrentLevel = Math.Max(0, enemyKilledAtCurrentLevel);
        (goldAmount, allTimeGoldAmount) = (Sound(goldAmount), Sound(allTimeGoldAmount));
        (runeAmount, allTimeRuneAmount) = (Sound(runeAmount), Sound(allTimeRuneAmount));
        (gemAmount, allTimeGemAmount) = (Sound(gemAmount), Sound(allTimeGemAmount));
        keyFragments = Math.Max(0, keyFragments);
    }

    internal static double Sound(double amount) => double.IsFinite(amount) && amount > 0 ? amount : 0;

    // ---- Back to the party ----

    /// <summary>If the party's own game is gone or damaged, the main menu says so.</summary>
    public void BackToVarnholt_Click()
    {
        AudioManager.Click();
        if (!SaveBeforeLeaving())
            return;
        if (Pell2.SaveManager.IsValidSave(out string errorMessage))
            Pell2.SaveManager.Load();
        else
            SceneLoadManager.Load("mainMenu", whenLoaded: () => MainMenuManagerUi.instance!.ShowInfoPopup(errorMessage));
    }
}
