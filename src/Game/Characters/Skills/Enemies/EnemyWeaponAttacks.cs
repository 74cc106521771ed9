namespace Pell2;

/// <summary>Attack with the weapon from the enemy's template. Deals more damage in higher elite worlds.</summary>
public class EnemyWeaponAttack : BaseSkill
{
    public EnemyWeaponAttack()
    {
        isEnemyOnlySkill = true;
        isRequiresEquippedWeapon = true;
        actionCost = 3;
        image = "SpellBook05_09";
    }

    public override List<SkillDamage> GetDamage() => Fight.elite.GetDiffDepWeaponAttack(WeaponDamages().ConvertAll(ToSkillDamage));

    protected virtual SkillDamage ToSkillDamage(ItemDamage damage) => new(damage.damageType, damage.damageMin, damage.damageMax);

    protected override void Act()
    {
        if (!Misses())
            targetCharacter.HurtBySKill(this);
    }
}

/// <summary>A stronger attack with a cooldown.</summary>
public class EnemyWeaponAttack2 : EnemyWeaponAttack
{
    public EnemyWeaponAttack2()
    {
        cooldown = 2;
        enemyAnimationUsed = "Attack02";
    }

    protected override SkillDamage ToSkillDamage(ItemDamage damage) => new(damage.damageType,
        (int)MathF.Ceiling(damage.damageMin * 1.2f), (int)MathF.Ceiling(damage.damageMax * 1.5f));
}
