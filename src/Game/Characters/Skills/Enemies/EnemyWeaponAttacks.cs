namespace Pell2;

/// <summary>With the weapon that the enemy's template names. The higher the elite world, the harder.</summary>
public class EnemyWeaponAttack : BaseSkill
{
    public EnemyWeaponAttack()
    {
        isEnemyOnlySkill = true;
        isRequiresEquippedWeapon = true;
        actionCost = 3;
        image = "SpellBook05_09";
    }

    public override List<SkillDamage> GetDamage() => Fight.elite.GetDiffDepWeaponAttack(WeaponDamages().ConvertAll(Swing));

    protected virtual SkillDamage Swing(ItemDamage damage) => new(damage.damageType, damage.damageMin, damage.damageMax);

    protected override void Act()
    {
        if (!Misses())
            targetCharacter.HurtBySKill(this);
    }
}

/// <summary>A swing from far behind the shoulder.</summary>
public class EnemyWeaponAttack2 : EnemyWeaponAttack
{
    public EnemyWeaponAttack2()
    {
        cooldown = 2;
        enemyAnimationUsed = "Attack02";
    }

    protected override SkillDamage Swing(ItemDamage damage) => new(damage.damageType,
        (int)MathF.Ceiling(damage.damageMin * 1.2f), (int)MathF.Ceiling(damage.damageMax * 1.5f));
}
