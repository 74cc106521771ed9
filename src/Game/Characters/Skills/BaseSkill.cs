namespace Pell2;

/// <summary>
/// A skill. The catalogue holds one of each, which never changes. Whoever shows or uses it takes one <see cref="For"/> somebody:
/// an object of its own that knows its user, its target and whether it is over.
/// </summary>
public abstract partial class BaseSkill
{
    public enum DamageType { PHYSICAL, FIRE, WATER, EARTH, AIR, POISON, HEAL }

    /// <summary>Seen from the user: to an enemy, the party is the opponent.</summary>
    public enum SkillTarget { SingleOpponent, SingleFriendly, NoTargetNeeded, AoeOpponent, AoeFriendly }

    // ---- What it is ----

    /// <summary>Heroes can't choose it.</summary>
    public bool isEnemyOnlySkill { get; protected init; }
    public bool isRequiresEquippedWeapon { get; protected init; }
    public bool isRequiresMeleeWeapon { get; protected init; }

    /// <summary>What an enemy's figure does when it uses the skill.</summary>
    public string enemyAnimationUsed { get; protected init; } = "Attack01";
    public string image { get; protected init; } = "";

    /// <summary>Rounds until it can be used again.</summary>
    public int cooldown { get; protected init; }
    protected int actionCost;

    /// <summary>The player picks a friend after choosing it.</summary>
    public bool requiresTargetSelection => skillTarget == SkillTarget.SingleFriendly;
    public AbilityType abilityType { get; protected init; } = AbilityType.Warfare;
    public int tier { get; protected init; } = 1;
    public SkillTarget skillTarget { get; protected init; }

    /// <summary>The rows in which an opponent can be reached.</summary>
    public IReadOnlyList<CharacterPosition> allowedCharacterPositions { get; protected init; } = [CharacterPosition.All];

    /// <summary>What each level, from 1 on, brings.</summary>
    public IReadOnlyDictionary<int, SkillLevelModifier> modifiersForLevel { get; private set; } =
        new Dictionary<int, SkillLevelModifier>();

    /// <summary>What is seen where it strikes, or what flies there; an effect of content/art/effects.txt.</summary>
    protected internal string effect = "";

    /// <summary>What is heard when it strikes, and when a shot leaves or a long spell begins; sounds of content/sounds.</summary>
    protected internal string sound = "", startSound = "";
    protected const string EnemyBlow = "skills/enemy blow";

    /// <summary>The effect flies to the target, and the skill strikes when it arrives.</summary>
    protected bool isProjectile;

    /// <summary>The effect is seen for so long before the skill strikes.</summary>
    public float strikesAfterSeconds { get; protected init; }

    protected void Levels(params SkillLevelModifier[] levels) =>
        modifiersForLevel = Enumerable.Range(0, levels.Length).ToDictionary(i => i + 1, i => levels[i]);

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

    /// <summary>Why this use can't begin now, for the player to read, or null.</summary>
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

    /// <summary>Waiting a round helps, unless so many points never fit into this one.</summary>
    string GetRefusalForPoints()
    {
        int room = usingCharacter.GetRoomForActionPoints();
        return Texts.Get("UI/NOT_ENOUGH_AP") + (GetActionCost() > room ? "\n" + Texts.Get("UI/NO_ROOM_FOR_AP", GetActionCost(), room) : "");
    }

    /// <summary>Why this friend has no use for it: nobody pays for nothing.</summary>
    protected virtual string? GetRefusalFor(Character friend) => friend.IsDead() ? Texts.Get("UI/X_IS_DEAD", Text.Escape(friend.name)) : null;

    /// <summary>The use begins, and costs what it costs.</summary>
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

    /// <summary>The blow is struck: the skill does its work when what is seen of it has arrived.</summary>
    public void Strike()
    {
        if (GetIsLongAnimationNeeded())
            AudioManager2.SkillSoundBeforeLongAnim(this);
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
        AudioManager2.SkillSound(this);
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
}
