using Pell2.StatusEffect;
using static Pell2.Item.AdditionalAbilityType;

namespace Pell2;

/// <summary>Timed effects, and the moments of a fight that drive them.</summary>
public partial class Character
{
    IEnumerable<T> Active<T>() where T : BaseStatusEffect => activeStatusEffects.OfType<T>();
    public bool Has<T>() where T : BaseStatusEffect => Active<T>().Any();

    public bool IsStatusEffectExists(BaseStatusEffect effect) => activeStatusEffects.Exists(active => active.className == effect.className);

    /// <summary>Nobody carries two of a kind, except meals: the first keeps its time and its values.</summary>
    public void AddStatusEffect(BaseStatusEffect effect)
    {
        if (IsDead() || effect is not RestConsumable && IsStatusEffectExists(effect))
            return;
        if (IsImmuneToStatusEffect(effect))
        {
            string immune = Texts.Get("UI/IMMUNE_TO_X", effect.GetStatusEffectName());
            CombatLog.Show($"{FailedText(effect)} ({immune})");
            return;
        }
        if (SumOfGear(ChanceForAvoidStatusEffect, effect.className) is > 0 and var escape && escape >= GameRandom.Range(0, 101))
        {
            CombatLog.Show(FailedText(effect));
            return;
        }
        effect.startRound = fight?.currentRound ?? 0;
        activeStatusEffects.Add(effect);
        onStatusEffectAdded?.Invoke(effect);
        CombatLog.Say("UI/X_RECEIVED_STATUS", ColoredName, effect.GetStatusEffectName());
    }

    /// <summary>For the log, when an effect does not take hold.</summary>
    public static string FailedText(BaseStatusEffect effect) =>
        Texts.Get("UI/X_STATUS_FAILED", $"<b>{effect.GetStatusEffectName()}</b>");

    public bool IsImmuneToStatusEffect(BaseStatusEffect effect) => effect switch
    {
        Knockdown => IsImmune(ImmuneToKnockdown) || IsInParty && Meals().Any(meal => Gives(meal.additionalAbilities, ImmuneToKnockdown)),
        Frozen => IsImmune(ImmuneToFrozen),
        Burning => IsImmune(ImmuneToBurning),
        _ => false,
    };

    bool IsImmune(Item.AdditionalAbilityType immunity) => characterType switch
    {
        CharacterType.Player => itemsOnCharacter.Values.Any(item => Gives(item.additionalAbilities, immunity)),
        CharacterType.Enemy => enemyCharacterData != null && Gives(enemyCharacterData.additionalAbilities, immunity),
        _ => false,
    };

    static bool Gives(List<AdditionalAbility> itemAbilities, Item.AdditionalAbilityType wanted) =>
        itemAbilities.Exists(ability => ability.additionalAbilityType == wanted);

    /// <summary>Ends all effects of this kind at once. The dead keep theirs.</summary>
    public void RemoveStatusEffect<T>() where T : BaseStatusEffect
    {
        if (IsDead())
            return;
        foreach (T effect in Active<T>().ToList())
        {
            effect.End();
            CombatLog.Say("UI/X_LOST_STATUS", ColoredName, effect.GetStatusEffectName());
        }
        DropEndedEffects();
    }

    // ---- The moments of a fight ----

    public void CombatStarts() => actionPoints = GetStartActionPoints();

    public void TurnStarted()
    {
        Tick(atTurnEnd: false);
        onTurnStarted?.Invoke();
    }

    public void BeforeTurnEnds()
    {
        Tick(atTurnEnd: true);
        onTurnEnded?.Invoke();
    }

    void Tick(bool atTurnEnd)
    {
        foreach (BaseStatusEffect effect in activeStatusEffects.ToList())
            if (effect.IsTurnEndTypeStatusEffect() == atTurnEnd)
                effect.TurnStarts(this);
        DropEndedEffects();
    }

    /// <summary>Points that were saved stay, within what somebody can hold.</summary>
    public void RoundEnds()
    {
        foreach (var (skill, rounds) in skillCooldowns.ToList())
            skillCooldowns[skill] = Math.Max(0, rounds - 1);
        actionPoints = Math.Min(actionPoints + GetTurnActionPoints(), GetRoomForActionPoints());
    }

    /// <summary>A fight can end twice, if the party stands up after a defeat.</summary>
    public void CombatEnds(bool isFirstEnd = true)
    {
        foreach (BaseStatusEffect effect in activeStatusEffects.ToList())
            if (isFirstEnd || effect.lengthType == BaseStatusEffect.LengthType.Turn)
                effect.CombatEnds(this);
        DropEndedEffects();
    }

    public void EndStatusEffect(BaseStatusEffect effect)
    {
        effect.End();
        DropEndedEffects();
    }

    /// <summary>Without a boost or a good meal there may be less room for health.</summary>
    void DropEndedEffects()
    {
        if (activeStatusEffects.RemoveAll(effect => effect.isEnded) > 0)
            KeepHealthInBounds();
    }

    // ---- For those who show a turn ----

    public void ActionStart() => onActionStart?.Invoke();
    public void Attack(BaseSkill skillToUse) => onAttacking?.Invoke(skillToUse);
    public void ActionComplete() => onActionComplete?.Invoke();
}
