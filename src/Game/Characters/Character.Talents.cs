namespace Pell2;

/// <summary>Effects of talents. Their values are in Talents.cs.</summary>
public partial class Character
{
    /// <summary>The highest learned tier of a talent, which is given by its first tier. Lower tiers don't count in addition.</summary>
    public BaseTalent? GetTalent<TFirstTier>() where TFirstTier : BaseTalent
    {
        string nameWithoutTier = typeof(TFirstTier).Name[..^1];
        return learnedTalents.FindAll(name => name.StartsWith(nameWithoutTier, StringComparison.Ordinal)).Max() is { } highest
            ? SkillManager.Catalogue.GetTalentByClassName(highest) : null;
    }

    public int GetTalentBonus<TFirstTier>() where TFirstTier : BaseTalent => GetTalent<TFirstTier>()?.bonus ?? 0;

    int GetWeaponMastery(Item weapon) => weapon.itemType switch
    {
        Item.ItemType.Weapon or Item.ItemType.WeaponTwoHanded => GetTalentBonus<SwordMasteryT1>(),
        Item.ItemType.WeaponBow => GetTalentBonus<MarksmanT1>(),
        Item.ItemType.WeaponWand => GetTalentBonus<WandMasteryT1>(),
        _ => 0,
    };

    /// <summary>Shield of Nature: returns the part of a hit that is reflected. The attacker suffers it after his skill has hit all targets.</summary>
    float Reflect(float damage, BaseSkill? skill)
    {
        if (skill == null || damage <= 0 || !IsInParty || skill.reflected.hero != this && !TryMarkFirstHit())
            return 0;
        float part = MathF.Ceiling(damage * GetTalentBonus<ShieldOfNatureT1>() / 100);
        skill.reflected = (this, skill.reflected.damage + part);
        return part;
    }

    /// <summary>Resistances don't change reflected damage.</summary>
    public void TakeReflectedDamage(BaseSkill ownSkill)
    {
        var (hero, damage) = ownSkill.reflected;
        if (damage == 0 || fight is { isOver: true })
            return;
        CombatLog.Say("UI/X_WAS_HIT", ColoredName, damage, hero!.GetTalent<ShieldOfNatureT1>()!.name);
        LoseHealth(damage, ownSkill.GetDamage()[0].damageType, 0);
        CountHit(damage, hero);
        PlayHitSound();
    }

    /// <summary>
    /// True for the first hit of a fight. The first hero remembers it for the party, like the cooldown of a skill, so a saved fight also knows it.
    /// </summary>
    bool TryMarkFirstHit() => (fight?.party.player1 ?? this).skillCooldowns.TryAdd(nameof(ShieldOfNatureT1), 0);

    /// <summary>Fortune, after this character has defeated an enemy.</summary>
    void RegainActionPoints()
    {
        int points = Math.Min(GetTalentBonus<FortuneT1>(), GetRoomForActionPoints() - actionPoints);
        if (points <= 0 || IsDead() || fight is { isOver: true })
            return;
        actionPoints += points;
        CombatLog.Say("UI/ACTION_POINTS_REGAINED", GetTalent<FortuneT1>()!.name, ColoredName, points);
    }

    /// <summary>Changes a range of damage by a percentage. Fractions widen the range, so that every bonus is visible.</summary>
    static void ChangeDamage(int percent, ref int damageMin, ref int damageMax)
    {
        damageMin += (int)Math.Floor(damageMin * percent / 100.0);
        damageMax += (int)Math.Ceiling(damageMax * percent / 100.0);
    }
}
