namespace MinigameClicker;

public enum ClickerMenu { Companions, Town, Crafting, Spells, Rewards, DailyQuests, GemShop, Achievements, Settings, Rebirth }

/// <summary>Unlocks the menus one after the other, so that new players don't see all of them at once.</summary>
public class FeaturesUnlockManager : Component
{
    public const int QuestsMenuUnlockedAtLevel = 4;

    public int gemsMenuUnlockedAtLevel = 15, rebirthMenuUnlockedAtLevel = 55;

    readonly HashSet<ClickerMenu> unlocked = [ClickerMenu.Companions, ClickerMenu.Town, ClickerMenu.Achievements, ClickerMenu.Settings];

    public event Action? Changed;

    public bool IsUnlocked(ClickerMenu menu) => unlocked.Contains(menu);

    // ---- Unlocking during the game ----

    public void UnlockSpellsMenu() => Unlock(ClickerMenu.Spells, hint: 5);
    public void UnlockRewardsMenu() => Unlock(ClickerMenu.Rewards, hint: 4);
    public void UnlockCraftingMenu() => Unlock(ClickerMenu.Crafting, hint: 6);
    public void UnlockRebirthMenu() => Unlock(ClickerMenu.Rebirth, hint: 10);

    /// <summary>Starts a new daily quest, because the player couldn't see the old one.</summary>
    public void UnlockQuestsMenu()
    {
        if (IsUnlocked(ClickerMenu.DailyQuests))
            return;
        Unlock(ClickerMenu.DailyQuests, hint: 8);
        Clicker.dailyQuestManager.GetNewQuest();
    }

    void Unlock(ClickerMenu menu, int hint)
    {
        if (!unlocked.Add(menu))
            return;
        Changed?.Invoke();
        MenuUi.instance!.ShowBadge(menu);
        Clicker.tutorialManager.Show(hint);
    }

    /// <summary>For developers.</summary>
    public void UnlockAll()
    {
        unlocked.UnionWith(Enum.GetValues<ClickerMenu>());
        Changed?.Invoke();
    }

    // ---- Unlocking after loading ----

    /// <summary>Derived from the rest of the save file, so not saved. The gem shop is unlocked only here.</summary>
    public void CheckUnlocksAfterGameLoad(SaveData save)
    {
        bool KnowsSkill(Predicate<Skill> condition) => Clicker.companions.Exists(companion => companion.activatedSkills.Exists(condition));
        SetUnlocked(ClickerMenu.Spells, save, KnowsSkill(skill => skill.unlockSpellId != 0));
        SetUnlocked(ClickerMenu.Rewards, save, save.allTimeChestAmount > 0 || save.allTimeKeyAmount > 0);
        SetUnlocked(ClickerMenu.GemShop, save, save.maximumLevelReached >= gemsMenuUnlockedAtLevel);
        SetUnlocked(ClickerMenu.Crafting, save, KnowsSkill(skill => skill.unlockGearSlot));
        SetUnlocked(ClickerMenu.DailyQuests, save, save.maximumLevelReached >= QuestsMenuUnlockedAtLevel - 1);
        SetUnlocked(ClickerMenu.Rebirth, save, save.maximumLevelReached >= rebirthMenuUnlockedAtLevel);
        Changed?.Invoke();
    }

    /// <summary>After a rebirth all menus are unlocked.</summary>
    void SetUnlocked(ClickerMenu menu, SaveData save, bool isReached)
    {
        if (isReached || save.rebirthCount > 0)
            unlocked.Add(menu);
    }
}
