namespace Pell2;

/// <summary>Hits one enemy with a part of the weapon damage, and can knock down its whole row.</summary>
public class EarthshakerBlow : BaseSkill
{
    public EarthshakerBlow()
    {
        isRequiresEquippedWeapon = true;
        cooldown = 4;
        actionCost = 5;
        image = "50";
        sound = "skills/earthshaker";
        enemyAnimationUsed = "Attack02";
        effect = "EarthshakerBlow";
        strikesAfterSeconds = 0.2f;
        Levels((40, 20, 1), (45, 25, 1), (50, 30, 1), (55, 35, 1));   // percent of the weapon damage, chance to knock down, turns
    }

    public override List<SkillDamage> GetDamage() => WeaponDamages().ConvertAll(damage => new SkillDamage(
        IsUsedByParty ? damage.damageType : DamageType.PHYSICAL, ScaleDamage(damage.damageMin), ScaleDamage(damage.damageMax)));

    int ScaleDamage(int damage) => (int)MathF.Floor(damage * Level.value1 / 100);

    protected override void Act()
    {
        bool isRowKnockedDown = Succeeds(Level.value2);
        List<Character> row = Fight.GetCharactersInSameLine(targetCharacter);
        targetCharacter.HurtBySKill(this);
        if (isRowKnockedDown)
            foreach (Character character in row)
                character.AddStatusEffect(new StatusEffect.Knockdown { remainingTurn = (int)Level.value3 });
    }

    public override string GetDamageDescription() => Texts.Get("UI/X_PERCENTAGE_OF_WEAPON", Level.value1) + "\n";
    public override string GetStatusDescription() => StatusLine<StatusEffect.Knockdown>(Level.value2, Level.value3);
}
