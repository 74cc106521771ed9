namespace Pell2;

/// <summary>Basic attack with the equipped weapon. Enemies have their own attacks.</summary>
public class WeaponAttack : BaseSkill
{
    public WeaponAttack()
    {
        isRequiresEquippedWeapon = true;
        actionCost = 3;
        image = "SpellBook05_09";
    }

    Item? Weapon => usingCharacter?.IsInParty == true ? usingCharacter.GetEquippedWeapon() : null;

    public override int GetActionCost() => Weapon?.itemType == Item.ItemType.WeaponTwoHanded ? 4 : actionCost;

    public override bool GetIsProjectile() => Weapon?.itemType is Item.ItemType.WeaponBow or Item.ItemType.WeaponWand;

    public override string GetEffect() => Weapon?.itemType switch
    {
        Item.ItemType.WeaponBow => "WeaponAttackBow",
        Item.ItemType.WeaponWand => "WeaponAttackWand",
        _ => "WeaponAttack",
    };

    /// <summary>All weapons of enemies have the same sound.</summary>
    public override string GetSound() => !usingCharacter.IsInParty ? EnemyBlow : Weapon?.itemType switch
    {
        Item.ItemType.Weapon or Item.ItemType.WeaponTwoHanded => "weapons/sword",
        Item.ItemType.WeaponBow => "weapons/arrow hits",
        Item.ItemType.WeaponWand => "weapons/wand hits",
        _ => "",
    };

    public override string GetStartSound() => !usingCharacter.IsInParty ? EnemyBlow : Weapon?.itemType switch
    {
        Item.ItemType.WeaponBow => "weapons/bow",
        Item.ItemType.WeaponWand => "weapons/wand",
        _ => "",
    };

    public override List<SkillDamage> GetDamage()
    {
        if (Weapon == null)
            return [];
        float penalty = GetPositionPenality();
        return usingCharacter.GetScaledItemDamages(Weapon).ConvertAll(damage => new SkillDamage(damage.damageType,
            (int)MathF.Ceiling(penalty * damage.damageMin), (int)MathF.Ceiling(penalty * damage.damageMax)));
    }

    bool NeverMisses => Weapon?.itemType == Item.ItemType.WeaponWand || IsUsedByParty && TutorialManager.IsTutorialScene();

    protected override void Act()
    {
        if (!NeverMisses && Misses())
            return;
        LogPositionPenalty();
        targetCharacter.HurtBySKill(this);
        foreach (AdditionalAbility ability in Weapon?.GetAdditionalAbilities() ?? [])
            if (ability.additionalAbilityType == Item.AdditionalAbilityType.ChanceForStatusEffect && Succeeds(ability.value1))
                SetWeaponEffect(ability);
    }

    /// <summary>Applies a status effect from the weapon's bonuses, such as burning for two turns.</summary>
    void SetWeaponEffect(AdditionalAbility ability)
    {
        if (StatusEffect.StatusEffects.Create(ability.valueString1) is not { } effect)
            return;
        effect.remainingTurn = ability.value2;
        if (effect is StatusEffect.Burning or StatusEffect.Poisoned)
            effect.damagePerTurn = GetStatusEffectDamageFromAbilities(
                new(effect is StatusEffect.Burning ? DamageType.FIRE : DamageType.POISON, 1, 4));
        if (effect is StatusEffect.Cursed)
            effect.value1 = StatusEffect.Cursed.Weakest;
        (effect.type == StatusEffect.BaseStatusEffect.Type.POSITIVE ? usingCharacter : targetCharacter).AddStatusEffect(effect);
    }

    public override string GetCostsDescription() => usingCharacter?.fight == null || targetCharacter == null ? base.GetCostsDescription()
        : $"{base.GetCostsDescription()}\n{Texts.Get("UI/CHANCE_TO_HIT")}: {
            Texts.Percent(NeverMisses ? 100 : usingCharacter.GetChanceToHit(targetCharacter))}";

    public override string GetStatusDescription() => Weapon?.GetAdditionalAbilitiesText() ?? "";

    /// <summary>Damage of the weapon alone, the same as in the item's description.</summary>
    public override string GetDamageDescription() => string.Concat(
        Weapon?.GetItemDamages().Select(damage => DamageLine(damage.damageType, damage.damageMin, damage.damageMax)) ?? []);
}
