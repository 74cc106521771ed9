using Pell2;

namespace MinigameClicker;

// Saving, loading and leaving.
public partial class GameManager
{
    public OfflineReward offlineReward;

    /// <summary>Nothing uses these two values, but saves of other versions can contain them.</summary>
    [Saved] public int cardTokens;
    [Saved] public bool isGameRated;

    bool hasSavingFailed;
    DateTime lastFrameAt;

    /// <summary>
    /// False if the save found at the start can't be read and hasn't been copied yet. Another program may have locked it, so the copy may fail, too.
    /// </summary>
    bool isOldSaveKept = true;

    /// <summary>True if the save can be read now, because another program had only locked it. The new game must not replace it.</summary>
    bool IsOldSaveIntact => !isOldSaveKept && SaveManager.IsValidSave();

    /// <summary>Objects with fields marked [Saved].</summary>
    object[] SavedObjects =>
    [
        this, tutorialManager, buildingManager, dailyRewardManager, itemManager, craftingManager, gemShopManager, dailyQuestManager,
        achievementManager, rebirthManager,
    ];

    /// <summary>Returns false if saving failed. The player is told once, and the game continues.</summary>
    public bool SaveGame(SaveFilePermanent? shared = null)
    {
        if (IsOldSaveIntact)
            return shared == null;   // a purchase must fail, because it would be lost with the new game
        var save = new SaveData { statDictionary = new(statsManager.statDictionary) };
        foreach (object savedObject in SavedObjects)
            savedObject.WriteTo(save);
        spellManager.WriteTo(save);
        companionQuestUIManager.WriteTo(save);
        double uncollectedGold = offlineReward.currentLoginOfflineGold;
        save.goldAmount += uncollectedGold;
        save.allTimeGoldAmount += uncollectedGold;
        save.statDictionary[StatsManager.GoldCollected] += uncollectedGold;
        foreach (Companion companion in companions)
        {
            save.companionLevels[companion.id] = companion.level;
            save.companionActivatedSkills[companion.id] = [.. companion.activatedSkills.Select(skill => skill.id)];
            save.companionEquippedItems[companion.id] = companion.equippedItems;
        }
        try
        {
            if (!isOldSaveKept)
                SaveManager.KeepDamaged();
            isOldSaveKept = true;
            SaveManager.Save(save, shared);
            hasSavingFailed = false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The clicker game could not be saved: {error.GetType().Name}.");
            if (!hasSavingFailed)
                popups.OpenCommonAlertPopup(Texts.Get("UI/SAVE_FAILED"));
            hasSavingFailed = true;
        }
        return !hasSavingFailed;
    }

    void AutoSave()
    {
        if (IsOldSaveIntact)
            SceneLoadManager.Load("minigameClicker");
        else if (HasStarted)
            SaveGame();
    }

    /// <summary>If saving fails, the player is told, and only the second attempt leaves the game.</summary>
    bool SaveBeforeLeaving()
    {
        bool hasFailedBefore = hasSavingFailed;
        return !HasStarted || SaveGame() || hasFailedBefore;
    }

    void LoadGame(SaveData save)
    {
        foreach (object savedObject in SavedObjects)
            savedObject.ReadFrom(save);
        ClampLoadedValues();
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
        spellManager.ReadFrom(save);   // after the unlocks, because the spells menu shows a badge for spells that are ready again
        statsManager.LoadDataFromSave(save.statDictionary);
        offlineReward.OpenOfflineRewardPopup(save.saveDateTime);
        CallLater(ShowArrowToNextLevel, 1);   // game time stops while the popup is open
    }

    /// <summary>Pays offline gold for times without frames, for example while the window was minimised or the computer slept.</summary>
    void PayForTimeWithoutFrames()
    {
        const double MinSecondsAway = 60;
        DateTime previousFrameAt = lastFrameAt;
        lastFrameAt = Clock.UtcNow;
        if (HasStarted && (lastFrameAt - previousFrameAt).TotalSeconds >= MinSecondsAway)
            offlineReward.OpenOfflineRewardPopup(previousFrameAt);
    }

    /// <summary>Limits values from edited or damaged save files: no unreachable level, and no infinite amounts.</summary>
    void ClampLoadedValues()
    {
        maximumLevelReached = Math.Clamp(maximumLevelReached, 0, int.MaxValue - 1);
        currentLevel = Math.Clamp(currentLevel, 1, maximumLevelReached + 1);
        enemyKilledAtCurrentLevel = Math.Max(0, enemyKilledAtCurrentLevel);
        (goldAmount, allTimeGoldAmount) = (Sanitize(goldAmount), Sanitize(allTimeGoldAmount));
        (runeAmount, allTimeRuneAmount) = (Sanitize(runeAmount), Sanitize(allTimeRuneAmount));
        (gemAmount, allTimeGemAmount) = (Sanitize(gemAmount), Sanitize(allTimeGemAmount));
        keyFragments = Math.Max(0, keyFragments);
        gemShopManager.gemShopGlobalDpsModifier = Sanitize(gemShopManager.gemShopGlobalDpsModifier);
        gemShopManager.gemShopTapDamageModifier = Sanitize(gemShopManager.gemShopTapDamageModifier);
    }

    internal static double Sanitize(double amount) => double.IsFinite(amount) && amount > 0 ? amount : 0;

    // ---- Back to the main game ----

    /// <summary>If the main game's save file is missing or damaged, the main menu shows a message.</summary>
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
