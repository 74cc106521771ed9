namespace MinigameClicker;

// Spells and the shop, as far as the fight feels them.
public partial class GameManager
{
    const float SecondsBetweenAutomaticTaps = 0.1f;

    public readonly SpellManager spellManager = new();
    public readonly GemShopManager gemShopManager = new();

    /// <summary>Some companion has learned it.</summary>
    public bool IsSpellUnlocked(Spell spell) => companions.Exists(companion => companion.activatedSkills.Exists(skill => skill.unlockSpellId == spell.id));

    public void CastSpell(Spell spell)
    {
        if (!spellManager.ActivateSpell(spell))
            return;
        if (spell.isHidden)
            return;
        statsManager.IncreaseStat(StatsManager.SpellsCasted, 1);
        dailyQuestManager.AddAmount(1, DailyQuest.QuestType.USE_SPELL_AMOUNT);
    }

    /// <summary>Several spells that tap don't make it any faster.</summary>
    void TapByMagic()
    {
        if (!IsBossWaiting && spellManager.spells.Exists(spell => spell.isActive && spell.tapsByItself))
            currentEnemy?.Clicked(isManualClick: false);
    }
}
