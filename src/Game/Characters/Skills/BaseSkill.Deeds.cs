namespace Pell2;

/// <summary>What several skills do, each in its own mixture.</summary>
public partial class BaseSkill
{
    /// <summary>What the user hits with: the weapon in the hand, or the one that an enemy's template names.</summary>
    protected List<ItemDamage> WeaponDamages() =>
        !IsUsedByParty ? usingCharacter.enemyCharacterData?.weaponDamages ?? []
        : usingCharacter.GetEquippedWeapon() is { } weapon ? usingCharacter.GetScaledItemDamages(weapon) : [];

    /// <summary>The living on the user's side, the user included.</summary>
    protected List<Character> Friends() => Fight.GetLiving(usingCharacter.characterType);

    /// <summary>How much of a weapon's strength reaches the target's row.</summary>
    protected float GetPositionPenality() =>
        IsUsedByParty && targetCharacter != null ? Rows.GetPositionPenalityForRow(targetCharacter.characterPosition, usingCharacter) : 1;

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

    /// <summary>Whether a chance in percent comes true. 100 always does.</summary>
    protected static bool Succeeds(float chance) => (int)chance >= GameRandom.Range(0, 101);

    protected void TryToSet(StatusEffect.BaseStatusEffect statusEffect, float chance)
    {
        if (Succeeds(chance) && !targetCharacter.IsStatusEffectExists(statusEffect))
            targetCharacter.AddStatusEffect(statusEffect);
        else
            CombatLog.Show(Character.FailedText(statusEffect));
    }

    protected StatusEffect.Burning Burning(SkillDamage baseDamage) => new()
    {
        remainingTurn = (int)Level.value2,
        damagePerTurn = GetStatusEffectDamageFromAbilities(baseDamage),
    };

    /// <summary>Each one in the target's row is hit and may catch fire, by chances of their own.</summary>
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
