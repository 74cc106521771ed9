using Pell2.StatusEffect;
using static Pell2.Item.AdditionalAbilityType;

namespace Pell2;

/// <summary>Status effects, and the events of a fight that update them.</summary>
public partial class Character
{
    IEnumerable<T> Active<T>() where T : BaseStatusEffect => activeStatusEffects.OfType<T>();
    public bool Has<T>() where T : BaseStatusEffect => Active<T>().Any();

    public bool IsStatusEffectExists(BaseStatusEffect effect) => activeStatusEffects.Exists(active => active.className == effect.className);

    /// <summary>
    /// Only meals can be active more than once. Of other effects, the first keeps its duration and values, and the second is ignored.
    /// </summary>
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
        if (SumGearBonuses(ChanceForAvoidStatusEffect, effect.className) is > 0 and var avoidChance && avoidChance >= GameRandom.Range(0, 101))
        {
            CombatLog.Show(FailedText(effect));
            return;
        }
        effect.startRound = fight?.currentRound ?? 0;
        activeStatusEffects.Add(effect);
        onStatusEffectAdded?.Invoke(effect);
        CombatLog.Say("UI/X_RECEIVED_STATUS", ColoredName, effect.GetStatusEffectName());
    }

    /// <summary>Text for the combat log when a status effect couldn't be applied.</summary>
    public static string FailedText(BaseStatusEffect effect) =>
        Texts.Get("UI/X_STATUS_FAILED", $"<b>{effect.GetStatusEffectName()}</b>");

    public bool IsImmuneToStatusEffect(BaseStatusEffect effect) => effect switch
    {
        Knockdown => IsImmune(ImmuneToKnockdown) || IsInParty && Meals().Any(meal => HasAbility(meal.additionalAbilities, ImmuneToKnockdown)),
        Frozen => IsImmune(ImmuneToFrozen),
        Burning => IsImmune(ImmuneToBurning),
        _ => false,
    };

    bool IsImmune(Item.AdditionalAbilityType immunity) => characterType switch
    {
        CharacterType.Player => itemsOnCharacter.Values.Any(item => HasAbility(item.additionalAbilities, immunity)),
        CharacterType.Enemy => enemyCharacterData != null && HasAbility(enemyCharacterData.additionalAbilities, immunity),
        _ => false,
    };

    static bool HasAbility(List<AdditionalAbility> itemAbilities, Item.AdditionalAbilityType type) =>
        itemAbilities.Exists(ability => ability.additionalAbilityType == type);

    /// <summary>Ends all effects of this kind. Ignored for dead characters.</summary>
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

    // ---- Events of a fight ----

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

    /// <summary>Adds new action points to the unused ones, up to the maximum, and reduces the cooldown of skills.</summary>
    public void RoundEnds()
    {
        foreach (var (skill, rounds) in skillCooldowns.ToList())
            skillCooldowns[skill] = Math.Max(0, rounds - 1);
        actionPoints = Math.Min(actionPoints + GetTurnActionPoints(), GetRoomForActionPoints());
    }

    /// <summary>A fight can end twice, if the party is revived after a defeat.</summary>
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

    /// <summary>The maximum health can be lower without the ended effects.</summary>
    void DropEndedEffects()
    {
        if (activeStatusEffects.RemoveAll(effect => effect.isEnded) > 0)
            ClampHealth();
    }

    // ---- Notifications for the display of a turn ----

    public void ActionStart() => onActionStart?.Invoke();
    public void Attack(BaseSkill skillToUse) => onAttacking?.Invoke(skillToUse);
    public void ActionComplete() => onActionComplete?.Invoke();
}
