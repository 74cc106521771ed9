namespace MinigameClicker;

// Effects of spells in the fight.
public partial class GameManager
{
    const float SecondsBetweenAutomaticTaps = 0.1f;

    public readonly SpellManager spellManager = new();
    public readonly GemShopManager gemShopManager = new();

    /// <summary>True if a companion has learned the spell.</summary>
    public bool IsSpellUnlocked(Spell spell) =>
        companions.Exists(companion => companion.activatedSkills.Exists(skill => skill.unlockSpellId == spell.id));

    public void CastSpell(Spell spell)
    {
        if (!spellManager.ActivateSpell(spell))
            return;
        if (spell.isHidden)
            return;
        statsManager.IncreaseStat(StatsManager.SpellsCasted, 1);
        dailyQuestManager.AddAmount(1, DailyQuest.QuestType.USE_SPELL_AMOUNT);
    }

    /// <summary>Taps automatically while such a spell is active. Several of them don't tap any faster.</summary>
    void TapByMagic()
    {
        if (!IsBossWaiting && spellManager.spells.Exists(spell => spell.isActive && spell.tapsByItself))
            currentEnemy?.Clicked(isManualClick: false);
    }
}
