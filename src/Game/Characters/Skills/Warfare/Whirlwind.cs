namespace Pell2;

/// <summary>Hits a whole row with the weapon; an enemy hits the whole party.</summary>
public class Whirlwind : BaseSkill
{
    public Whirlwind()
    {
        tier = 2;
        isRequiresEquippedWeapon = true;
        isRequiresMeleeWeapon = true;
        cooldown = 6;
        actionCost = 6;
        image = "45";
        enemyAnimationUsed = "Attack02";
        effect = "Whirlwind";
        Levels(110, 120, 130, 140, 150);   // percent of the weapon damage
    }

    public override List<SkillDamage> GetDamage()
    {
        float penalty = GetPositionPenality();
        return WeaponDamages().ConvertAll(damage =>
            new SkillDamage(damage.damageType, ScaleDamage(damage.damageMin), ScaleDamage(damage.damageMax)));

        int ScaleDamage(int damage)
        {
            float scaledDamage = Level.value1 / 100 * damage;
            return IsUsedByParty ? (int)MathF.Ceiling(scaledDamage * penalty) : (int)scaledDamage;
        }
    }

    protected override void Act()
    {
        LogPositionPenalty();
        List<Character> targets = IsUsedByParty ? Fight.GetCharactersInSameLine(targetCharacter) : Fight.GetLiving(CharacterType.Player);
        foreach (Character character in targets)
            character.HurtBySKill(this);
    }

    public override string GetDamageDescription() => Texts.Get("UI/X_PERCENTAGE_OF_WEAPON", Level.value1) + "\n";
}
