namespace Pell2;

/// <summary>
/// A skill. The catalogue contains one object for each skill, which never changes. To show or use a skill, call <see cref="For"/>: it returns a
/// copy with its user, target and state.
/// </summary>
public abstract partial class BaseSkill
{
    public enum DamageType { PHYSICAL, FIRE, WATER, EARTH, AIR, POISON, HEAL }

    /// <summary>From the user's point of view: for an enemy, party members are opponents.</summary>
    public enum SkillTarget { SingleOpponent, SingleFriendly, NoTargetNeeded, AoeOpponent, AoeFriendly }

    // ---- Properties ----

    /// <summary>Not available for heroes.</summary>
    public bool isEnemyOnlySkill { get; protected init; }
    public bool isRequiresEquippedWeapon { get; protected init; }
    public bool isRequiresMeleeWeapon { get; protected init; }

    /// <summary>Animation of an enemy that uses the skill.</summary>
    public string enemyAnimationUsed { get; protected init; } = "Attack01";
    public string image { get; protected init; } = "";

    /// <summary>Rounds until it can be used again.</summary>
    public int cooldown { get; protected init; }
    protected int actionCost;

    /// <summary>The player must select an ally as the target.</summary>
    public bool requiresTargetSelection => skillTarget == SkillTarget.SingleFriendly;
    public AbilityType abilityType { get; protected init; } = AbilityType.Warfare;
    public int tier { get; protected init; } = 1;
    public SkillTarget skillTarget { get; protected init; }

    /// <summary>Rows in which an opponent can be attacked.</summary>
    public IReadOnlyList<CharacterPosition> allowedCharacterPositions { get; protected init; } = [CharacterPosition.All];

    /// <summary>Values for each level, starting with 1.</summary>
    public IReadOnlyDictionary<int, SkillLevelModifier> modifiersForLevel { get; private set; } =
        new Dictionary<int, SkillLevelModifier>();

    /// <summary>Visual effect at the target, or of the projectile: a name from content/art/effects.txt.</summary>
    protected internal string effect = "";

    /// <summary>Sound of the hit, and of the start of a projectile or long spell: names from content/sounds.</summary>
    protected internal string sound = "", startSound = "";
    protected const string EnemyBlow = "skills/enemy blow";

    /// <summary>The effect flies to the target, and the skill is applied on arrival.</summary>
    protected bool isProjectile;

    /// <summary>Delay between the start of the effect and the hit.</summary>
    public float strikesAfterSeconds { get; protected init; }

    protected void Levels(params SkillLevelModifier[] levels) =>
        modifiersForLevel = Enumerable.Range(0, levels.Length).ToDictionary(i => i + 1, i => levels[i]);

    /// <summary>Name that other classes and save files use for the skill.</summary>
    public string className => GetType().Name;
    public int GetMaxLevel() => Math.Max(1, modifiersForLevel.Count);
    public bool IsForgetable() => this is not WeaponAttack;
    public bool Reaches(CharacterPosition row) =>
        allowedCharacterPositions.Contains(CharacterPosition.All) || allowedCharacterPositions.Contains(row);

    // ---- State of a single use; empty in the catalogue ----

    public Character usingCharacter { get; private set; }
    public Character targetCharacter { get; private set; }

    /// <summary>Used from a scroll, without action points or a cooldown.</summary>
    public bool isUsedFromScroll { get; private set; }
    public bool isOver { get; private set; }

    /// <summary>Damage that the user will suffer from this skill, and the hero who has reflected it.</summary>
    internal (Character? hero, float damage) reflected;

    public BaseSkill For(Character user, Character? target = null, bool fromScroll = false)
    {
        var copy = (BaseSkill)MemberwiseClone();
        copy.usingCharacter = user;
        copy.targetCharacter = target!;
        copy.isUsedFromScroll = fromScroll;
        copy.isOver = false;
        copy.reflected = default;
        return copy;
    }

    /// <summary>Null outside a fight. Only resurrection can be used there.</summary>
    protected Fight Fight => usingCharacter.fight!;
    protected bool IsUsedByParty => usingCharacter.IsInParty;

    /// <summary>The reason why the skill can't be used now, as a text for the player. Null if it can be used.</summary>
    public string? GetRefusal()
    {
        Item.ItemType? weapon = usingCharacter.GetEquippedWeapon()?.itemType;
        if (!usingCharacter.IsAbleToAttack())
            return usingCharacter.GetUnableToAttackReasonMessage();
        if (isRequiresEquippedWeapon && weapon == null)
            return Texts.Get("UI/NO_WEAPON_FOR_SKILL");
        if (isRequiresMeleeWeapon && weapon is not (Item.ItemType.Weapon or Item.ItemType.WeaponTwoHanded))
            return Texts.Get("UI/MELEE_WEAPON_REQUIRED");
        if (!isUsedFromScroll && usingCharacter.actionPoints < GetActionCost())
            return GetRefusalForPoints();
        if (!isUsedFromScroll && usingCharacter.GetSkillCooldown(this) > 0)
            return Texts.Get("UI/SKILL_ON_COOLDOWN");
        if (targetCharacter is { IsEnemy: true } && !Reaches(targetCharacter.characterPosition))
            return Texts.Get("UI/SKILL_POSITION_NOT_ALLOWED");
        return skillTarget == SkillTarget.SingleFriendly && targetCharacter != null ? GetRefusalFor(targetCharacter) : null;
    }

    /// <summary>Also tells the player if the skill costs more than the maximum of the action points.</summary>
    string GetRefusalForPoints()
    {
        int maxActionPoints = usingCharacter.GetRoomForActionPoints();
        return Texts.Get("UI/NOT_ENOUGH_AP")
            + (GetActionCost() > maxActionPoints ? "\n" + Texts.Get("UI/NO_ROOM_FOR_AP", GetActionCost(), maxActionPoints) : "");
    }

    /// <summary>The reason why the skill has no effect on this ally. Null if it has one.</summary>
    protected virtual string? GetRefusalFor(Character friend) => friend.IsDead() ? Texts.Get("UI/X_IS_DEAD", Text.Escape(friend.name)) : null;

    /// <summary>Starts the skill and pays its cost.</summary>
    public void Preparing()
    {
        if (targetCharacter == null || targetCharacter == usingCharacter)
            CombatLog.Say("UI/CHARACTER_USING_SKILL", usingCharacter.ColoredName, GetSkillName());
        else
            CombatLog.Say("UI/CHARACTER_USING_SKILL_ON_ANOTHER_CHARACTER",
                usingCharacter.ColoredName, GetSkillName(), targetCharacter.ColoredName);
        usingCharacter.SkillUsed(this);
        usingCharacter.fight?.SkillStarted(this);
    }

    public virtual string GetEffect() => effect;
    public virtual string GetSound() => sound;
    public virtual string GetStartSound() => startSound;
    public virtual bool GetIsProjectile() => isProjectile;
    public bool GetIsLongAnimationNeeded() => GetIsProjectile() || strikesAfterSeconds > 0;

    /// <summary>Shows the skill. It's applied when its effect or projectile has arrived.</summary>
    public void Strike()
    {
        if (GetIsLongAnimationNeeded())
            AudioManager2.SkillSoundBeforeLongAnim(this);
        if (usingCharacter.fight is { } fight)
            fight.showSkill(this);
        else
            DoDamage();
    }

    /// <summary>Applies the skill, only once. The use also ends after an exception.</summary>
    public void DoDamage()
    {
        if (isOver)
            return;
        AudioManager2.SkillSound(this);
        try
        {
            Act();
            usingCharacter.TakeReflectedDamage(this);
        }
        finally
        {
            SkillRunFinished();
        }
    }

    protected abstract void Act();

    /// <summary>Ends the use, also if the skill had no target any more.</summary>
    public void SkillRunFinished()
    {
        if (isOver)
            return;
        isOver = true;
        usingCharacter.fight?.SkillRunFinished(this);
    }

    /// <summary>Cancels the skill because the fight is over.</summary>
    internal void Drop() => isOver = true;

    // ---- Costs and levels ----

    public virtual int GetActionCost() => actionCost;

    /// <summary>0 if the skill isn't learned.</summary>
    public int GetSkillLevel(Character forCharacter) => forCharacter.learnedSkills.GetValueOrDefault(className);

    public SkillLevelModifier? GetSkillLevelModifier(Character? forCharacter)
    {
        int level = forCharacter == null ? 1 : GetSkillLevel(forCharacter);
        return modifiersForLevel.GetValueOrDefault(Math.Clamp(level, 1, GetMaxLevel()));
    }

    /// <summary>Values for the user's level, or for level 1 without a user.</summary>
    protected SkillLevelModifier Level => GetSkillLevelModifier(usingCharacter)!;
}
