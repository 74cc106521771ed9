namespace Pell2;

/// <summary>
/// A skill. The catalogue holds one of each, which never changes. Whoever shows or uses it takes one <see cref="For"/> somebody:
/// an object of its own that knows its user, its target and whether it is over.
/// </summary>
public abstract class BaseSkill
{
    public enum DamageType { PHYSICAL, FIRE, WATER, EARTH, AIR, POISON, HEAL }

    /// <summary>Seen from the user: to an enemy, the party is the opponent.</summary>
    public enum SkillTarget { SingleOpponent, SingleFriendly, NoTargetNeeded, AoeOpponent, AoeFriendly }

    // ---- What it is ----

    /// <summary>Heroes can't choose it.</summary>
    public bool isEnemyOnlySkill;
    public bool isRequiresEquippedWeapon;
    public bool isRequiresMeleeWeapon;

    /// <summary>What an enemy's figure does when it uses the skill.</summary>
    public string enemyAnimationUsed = "Attack01";
    public string image = "";

    /// <summary>Rounds until it can be used again.</summary>
    public int cooldown;
    protected int actionCost;

    /// <summary>The player picks a friend after choosing it.</summary>
    public bool requiresTargetSelection;
    public AbilityType abilityType = AbilityType.Warfare;
    public int tier = 1;
    public SkillTarget skillTarget;

    /// <summary>The rows in which an opponent can be reached.</summary>
    public List<CharacterPosition> allowedCharacterPositions = [CharacterPosition.All];

    /// <summary>What each level, from 1 on, brings.</summary>
    public Dictionary<int, SkillLevelModifier> modifiersForLevel = [];

    /// <summary>What is seen where it strikes, or what flies there; an effect of content/art/effects.txt.</summary>
    protected string effect = "";

    /// <summary>The effect flies to the target, and the skill strikes when it arrives.</summary>
    protected bool isProjectile;

    /// <summary>The effect is seen for so long before the skill strikes.</summary>
    public float strikesAfterSeconds { get; protected init; }

    protected void Levels(params SkillLevelModifier[] levels)
    {
        for (int i = 0; i < levels.Length; i++)
            modifiersForLevel[i + 1] = levels[i];
    }

    /// <summary>The name by which everything else knows the skill.</summary>
    public string className => GetType().Name;
    public int GetMaxLevel() => Math.Max(1, modifiersForLevel.Count);
    public bool IsForgetable() => this is not WeaponAttack;
    public bool Reaches(CharacterPosition row) =>
        allowedCharacterPositions.Contains(CharacterPosition.All) || allowedCharacterPositions.Contains(row);

    // ---- One use; all of this is empty in the catalogue ----

    public Character usingCharacter { get; private set; }
    public Character targetCharacter { get; private set; }

    /// <summary>A scroll pays for it: neither points nor a cooldown.</summary>
    public bool isUsedFromScroll { get; private set; }
    public bool isOver { get; private set; }

    public BaseSkill For(Character user, Character? target = null, bool fromScroll = false)
    {
        var use = (BaseSkill)MemberwiseClone();
        use.usingCharacter = user;
        use.targetCharacter = target!;
        use.isUsedFromScroll = fromScroll;
        use.isOver = false;
        return use;
    }

    /// <summary>Only resurrection also works without one.</summary>
    protected Fight Fight => usingCharacter.fight!;
    protected bool IsUsedByParty => usingCharacter.IsInParty;

    /// <summary>The use begins, and costs what it costs.</summary>
    public void Preparing()
    {
        if (targetCharacter == null)
            CombatLog.Say("UI/CHARACTER_USING_SKILL", usingCharacter.ColoredName, GetSkillName());
        else
            CombatLog.Say("UI/CHARACTER_USING_SKILL_ON_ANOTHER_CHARACTER", usingCharacter.ColoredName, GetSkillName(), targetCharacter.ColoredName);
        usingCharacter.SkillUsed(this);
        usingCharacter.fight?.SkillStarted(this);
    }

    public virtual string GetEffect() => effect;
    public virtual bool GetIsProjectile() => isProjectile;
    public bool GetIsLongAnimationNeeded() => GetIsProjectile() || strikesAfterSeconds > 0;

    /// <summary>The blow is struck: the skill does its work when what is seen of it has arrived.</summary>
    public void Strike()
    {
        if (usingCharacter.fight is { } fight)
            fight.showSkill(this);
        else
            DoDamage();
    }

    /// <summary>Does its work, once. Whatever happens in there, the use is over afterwards.</summary>
    public void DoDamage()
    {
        if (isOver)
            return;
        try
        {
            Act();
        }
        finally
        {
            SkillRunFinished();
        }
    }

    protected abstract void Act();

    /// <summary>Ends the use, also when it had nothing left to strike.</summary>
    public void SkillRunFinished()
    {
        if (isOver)
            return;
        isOver = true;
        usingCharacter.fight?.SkillRunFinished(this);
    }

    /// <summary>The fight is over before the skill could strike.</summary>
    internal void Drop() => isOver = true;

    // ---- What many skills do ----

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
            CombatLog.Say("UI/DUE_TO_POSITION", $"{(1 - penalty) * 100:0}%");
    }

    protected bool Misses()
    {
        if (usingCharacter.GetChanceToHit(targetCharacter) >= GameRandom.Range(0, 100))
            return false;
        CombatLog.Say("UI/X_MISSED", usingCharacter.ColoredName);
        return true;
    }

    /// <summary>Whether a chance in percent comes true. 100 always does.</summary>
    protected static bool Succeeds(float chance) => (int)chance >= GameRandom.Range(0, 101);

    protected void TryToSet(StatusEffect.BaseStatusEffect statusEffect, float chance)
    {
        if (Succeeds(chance))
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

    // ---- Costs and levels ----

    public virtual int GetActionCost() => actionCost;

    /// <summary>0 when it was never learned.</summary>
    public int GetSkillLevel(Character forCharacter) => forCharacter.learnedSkills.GetValueOrDefault(className);

    public SkillLevelModifier? GetSkillLevelModifier(Character? forCharacter)
    {
        int level = forCharacter == null ? 1 : GetSkillLevel(forCharacter);
        return modifiersForLevel.GetValueOrDefault(Math.Clamp(level, 1, GetMaxLevel()));
    }

    /// <summary>What the user's level brings, or the first level when nobody uses it.</summary>
    protected SkillLevelModifier Level => GetSkillLevelModifier(usingCharacter)!;

    // ---- Damage and healing ----

    /// <summary>New hits each time, already those of the user.</summary>
    public virtual List<SkillDamage> GetDamage() => [];

    public int GetScalesWithAttributeValue() => usingCharacter.GetCalculatedAttribute(
        abilityType == AbilityType.Warfare ? CharacterAttribute.Strength : CharacterAttribute.Intelligence);

    public int GetScalesWithAbilityValue() => abilityType == AbilityType.Support ? 0 : usingCharacter.GetCalculatedAbility(abilityType);

    /// <summary>Raises hits by level, then by attribute and school, then by effects on the user. Answers the same list.</summary>
    protected List<SkillDamage> ApplyScaleValues(List<SkillDamage> damages)
    {
        SkillLevelModifier? level = GetSkillLevelModifier(usingCharacter);
        int usualBonus = 2 * GetSkillLevel(usingCharacter);
        int attribute = GetScalesWithAttributeValue() - 50;
        double bySchool = Factor(GetScalesWithAbilityValue() * 0.0022, 6.25);
        foreach (SkillDamage damage in damages)
        {
            damage.damageMin += level is { additionalMinDamage: not 0 } ? level.additionalMinDamage : usualBonus;
            damage.damageMax += level is { additionalMaxDamage: not 0 } ? level.additionalMaxDamage : usualBonus;
            damage.damageMin = (int)Math.Ceiling(Factor(attribute * 0.0065, 8.25) * damage.damageMin * bySchool);
            damage.damageMax = (int)Math.Ceiling(Factor(attribute * 0.0071, 8.25) * damage.damageMax * bySchool);
            usingCharacter.AddBoostedImpact(ref damage.damageMin, ref damage.damageMax);
        }
        return damages;
    }

    /// <summary>For amounts that an effect carries.</summary>
    protected int ApplyScaleValueForStatus(int value) => (int)Math.Ceiling(
        Factor((GetScalesWithAttributeValue() - 50) * 0.007, 3.25) * value * Factor(GetScalesWithAbilityValue() * 0.009, 3.25));

    /// <summary>For what an effect does at each tick.</summary>
    public virtual SkillDamage GetStatusEffectDamageFromAbilities(SkillDamage baseDamage) => PerTick(baseDamage, 0.008, 0.012, 2.25);

    protected SkillDamage PerTick(SkillDamage baseDamage, double perAttribute, double perSchool, double most)
    {
        double byAttribute = Factor((GetScalesWithAttributeValue() - 50) * perAttribute, most);
        double bySchool = Factor(GetScalesWithAbilityValue() * perSchool, most);
        return new(baseDamage.damageType,
            (int)Math.Ceiling(byAttribute * baseDamage.damageMin * bySchool),
            (int)Math.Ceiling(byAttribute * baseDamage.damageMax * bySchool));
    }

    static double Factor(double bonus, double most) => Math.Clamp(1 + bonus, 0, most);

    // ---- What the player reads ----

    public string GetSkillName() => Texts.Get($"Skill/{className}");

    /// <summary>The values that its description shows at {0}, {1}.</summary>
    protected virtual object[] DescribedValues() => [];
    public string GetDescription() => Texts.Fill(Texts.Get($"Skill/{className}Desc"), DescribedValues());

    public string GetTierString() => Texts.Get($"UI/SKILL_TIER_{tier}");
    public string GetAbilityTypeString() => Texts.Get($"UI/ABILITY_TYPE_{(int)abilityType}");

    public virtual string GetCostsDescription()
    {
        string costs = $"{Texts.Get("UI/Action points")}: {GetActionCost()}\n{Texts.Get("UI/Cooldown")}: {cooldown} {Texts.Get("UI/Turn(s)")}";
        return usingCharacter == null ? costs : $"{costs}\n{Texts.Get("UI/SKILL_LEVEL")}: {GetSkillLevel(usingCharacter)}";
    }

    public virtual string GetDamageDescription() => string.Concat(GetDamage().Select(damage => damage.damageType == DamageType.HEAL
        ? Texts.Fill(Texts.Get("UI/HEALS_X"), $"{damage.damageMin} - {damage.damageMax}") + "\n"
        : DamageLine(damage.damageType, damage.damageMin, damage.damageMax)));

    protected static string DamageLine(DamageType type, int min, int max) =>
        Texts.Fill(Texts.Get("UI/X_ELEMENT_DAMAGE"), $"{min} - {max}",
            $"<color=#{GlobalGameManager.GetDamageTypeColor(type)}>{GlobalGameManager.GetDamageTypeString(type)}</color>") + "\n";

    /// <summary>Which effect it sets, how likely and for how long.</summary>
    public virtual string GetStatusDescription() => "";

    protected static string StatusLine<T>(float chance, float turns) where T : StatusEffect.BaseStatusEffect =>
        StatusLine(chance, StatusEffect.BaseStatusEffect.NameOf(typeof(T).Name), turns);

    protected static string StatusLine(float chance, string effectName, float turns) =>
        Texts.Fill(Texts.Get("UI/X_CHANCE_TO_SET_STATUS"), (int)chance, effectName, (int)turns);
}

/// <summary>What one level of a skill brings. The skill says what its values mean.</summary>
public class SkillLevelModifier(float value1, float value2 = 0, float value3 = 0)
{
    public readonly float value1 = value1;
    public readonly float value2 = value2;
    public readonly float value3 = value3;

    /// <summary>0 stands for the usual two per level.</summary>
    public int additionalMinDamage;
    public int additionalMaxDamage;

    public static implicit operator SkillLevelModifier(float value1) => new(value1);
    public static implicit operator SkillLevelModifier((float, float) values) => new(values.Item1, values.Item2);
    public static implicit operator SkillLevelModifier((float, float, float) values) => new(values.Item1, values.Item2, values.Item3);
}
