namespace MinigameClicker;

public enum RoadMenu { Companions, Town, Crafting, Spells, Rewards, DailyQuests, GemShop, Achievements, Settings, Rebirth }

/// <summary>Unlocks the menus one after the other, so that new players don't see all of them at once.</summary>
public class FeaturesUnlockManager : Component
{
    public const int QuestsMenuUnlockedAtLevel = 4;

    public int gemsMenuUnlockedAtLevel = 15, rebirthMenuUnlockedAtLevel = 55;

    readonly HashSet<RoadMenu> unlocked = [RoadMenu.Companions, RoadMenu.Town, RoadMenu.Achievements, RoadMenu.Settings];

    public event Action? Changed;

    static GameManager Road => GameManager.instance!;

    public bool IsUnlocked(RoadMenu menu) => unlocked.Contains(menu);

    // ---- Unlocking during the game ----

    public void UnlockSpellsMenu() => Unlock(RoadMenu.Spells, hint: 5);
    public void UnlockRewardsMenu() => Unlock(RoadMenu.Rewards, hint: 4);
    public void UnlockCraftingMenu() => Unlock(RoadMenu.Crafting, hint: 6);
    public void UnlockRebirthMenu() => Unlock(RoadMenu.Rebirth, hint: 10);

    /// <summary>Starts a new daily quest, because the player couldn't see the old one.</summary>
    public void UnlockQuestsMenu()
    {
        if (IsUnlocked(RoadMenu.DailyQuests))
            return;
        Unlock(RoadMenu.DailyQuests, hint: 8);
        Road.dailyQuestManager.GetNewQuest();
    }

    void Unlock(RoadMenu menu, int hint)
    {
        if (!unlocked.Add(menu))
            return;
        Changed?.Invoke();
        MenuUi.instance!.ShowNews(menu);
        Road.tutorialManager.Show(hint);
    }

    /// <summary>For developers.</summary>
    public void UnlockAll()
    {
        unlocked.UnionWith(Enum.GetValues<RoadMenu>());
        Changed?.Invoke();
    }

    // ---- Unlocking after loading ----

    /// <summary>Derived from the rest of the save file, so not saved. The gem shop is unlocked only here.</summary>
    public void CheckUnlocksAfterGameLoad(SaveData save)
    {
        bool KnowsSkill(Predicate<Skill> what) => Road.companions.Exists(companion => companion.activatedSkills.Exists(what));
        SetUnlocked(RoadMenu.Spells, save, KnowsSkill(skill => skill.unlockSpellId != 0));
        SetUnlocked(RoadMenu.Rewards, save, save.allTimeChestAmount > 0 || save.allTimeKeyAmount > 0);
        SetUnlocked(RoadMenu.GemShop, save, save.maximumLevelReached >= gemsMenuUnlockedAtLevel);
        SetUnlocked(RoadMenu.Crafting, save, KnowsSkill(skill => skill.unlockGearSlot));
        SetUnlocked(RoadMenu.DailyQuests, save, save.maximumLevelReached >= QuestsMenuUnlockedAtLevel - 1);
        SetUnlocked(RoadMenu.Rebirth, save, save.maximumLevelReached >= rebirthMenuUnlockedAtLevel);
        Changed?.Invoke();
    }

    /// <summary>After a rebirth all menus are unlocked.</summary>
    void SetUnlocked(RoadMenu menu, SaveData save, bool isReached)
    {
        if (isReached || save.rebirthCount > 0)
            unlocked.Add(menu);
    }
}
