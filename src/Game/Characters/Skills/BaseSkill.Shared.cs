namespace Pell2;

/// <summary>Functions that several skills share.</summary>
public partial class BaseSkill
{
    /// <summary>Damage of the equipped weapon, or of the weapon in the enemy's template.</summary>
    protected List<ItemDamage> WeaponDamages() =>
        !IsUsedByParty ? usingCharacter.enemyCharacterData?.weaponDamages ?? []
        : usingCharacter.GetEquippedWeapon() is { } weapon ? usingCharacter.GetScaledItemDamages(weapon) : [];

    /// <summary>Living characters on the user's side, including the user.</summary>
    protected List<Character> Friends() => Fight.GetLiving(usingCharacter.characterType);

    /// <summary>Factor for weapon damage, depending on the row of the target.</summary>
    protected float GetPositionPenality() =>
        IsUsedByParty && targetCharacter != null ? WeaponRange.GetPositionPenalityForRow(targetCharacter.characterPosition, usingCharacter) : 1;

    protected void LogPositionPenalty()
    {
        if (GetPositionPenality() is not 1 and float penalty)
            CombatLog.Say("UI/DUE_TO_POSITION", Texts.Percent((1 - penalty) * 100, "0"));
    }

    protected bool Misses()
    {
        if (usingCharacter.GetChanceToHit(targetCharacter) >= GameRandom.Range(0, 100))
            return false;
        AudioManager2.WeaponAttackMiss();
        CombatLog.Say("UI/X_MISSED", usingCharacter.ColoredName);
        return true;
    }

    /// <summary>Random result of a chance in percent. 100 always succeeds.</summary>
    protected static bool Succeeds(float chance) => (int)chance >= GameRandom.Range(0, 101);

    protected void TryToSet(StatusEffect.BaseStatusEffect statusEffect, float chance)
    {
        if (Succeeds(chance))
            targetCharacter.AddStatusEffect(statusEffect);
        else if (!targetCharacter.IsDead())
            CombatLog.Show(Character.FailedText(statusEffect));
    }

    protected StatusEffect.Burning Burning(SkillDamage baseDamage) => new()
    {
        remainingTurn = (int)Level.value2,
        damagePerTurn = GetStatusEffectDamageFromAbilities(baseDamage),
    };

    /// <summary>Hits all characters in the target's row. Each of them has its own chance of catching fire.</summary>
    protected void HurtAndBurnRow(SkillDamage burningBaseDamage)
    {
        foreach (Character character in Fight.GetCharactersInSameLine(targetCharacter))
        {
            character.HurtBySKill(this);
            if (Succeeds(Level.value1))
                character.AddStatusEffect(Burning(burningBaseDamage));
        }
    }
}
