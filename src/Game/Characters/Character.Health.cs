using Pell2.StatusEffect;

namespace Pell2;

/// <summary>Healing, damage and death.</summary>
public partial class Character
{
    // ---- Healing: up to the maximum health; only resurrection works on the dead ----

    public bool IsHealingNeeded() => GetHp() < GetMaxHp();

    public void Heal(float healAmount)
    {
        if (IsDead())
            return;
        healAmount = Math.Max(0, Math.Min(healAmount, GetMaxHp() - health));
        health += healAmount;
        CombatLog.Say("UI/x was healed for y", ColoredName, MathF.Ceiling(healAmount));
        onHealed?.Invoke(healAmount);
    }

    public void HealByConsumable(float amount) => Heal(amount);
    public void HealBySKill(BaseSkill usedSkill) => Heal(usedSkill.GetDamage().Sum(Roll));

    public void HealByStatus(BaseStatusEffect effect)
    {
        CombatLog.Show($"{ColoredName} {effect.GetStatusEffectName()}");
        Heal(Roll(effect.healPerTurn!));
    }

    /// <summary>One portion restores 20 % of the maximum health.</summary>
    public void HealByFood(Item foodItem)
    {
        if (!IsDead() && foodItem.rarity == Item.Rarity.COMMON)
            SetHealth(Math.Max(health, Math.Min(health + GetMaxHp() * 0.2f, GetMaxHp())));
    }

    /// <summary>Raises the health to a share of the maximum, from 0 to 1.</summary>
    public void HealTo(float fraction)
    {
        if (!IsDead())
            SetHealth(Math.Max(health, MathF.Floor(GetMaxHp() * fraction)));
    }

    public void DecreaseHealTo(float percentage)
    {
        if (!IsDead())
            SetHealth(Math.Min(health, percentage / 100 * GetMaxHp()));
    }

    /// <summary>Called when the maximum health may have decreased.</summary>
    public void ClampHealth() => SetHealth(Math.Min(health, GetMaxHp()));

    void SetHealth(float value)
    {
        health = value;
        onHealed?.Invoke(health);
    }

    public void Resurrect(int toHealthPercentage)
    {
        health = Math.Max(health, toHealthPercentage / 100f * GetMaxHp());
        onHealed?.Invoke(0);
    }

    // ---- Damage ----

    static int Roll(SkillDamage damage) => GameRandom.Range(damage.damageMin, damage.damageMax);

    /// <summary>
    /// Resistance to one hit in percent. Armour counts as physical resistance of the party, but less against attackers of a higher level.
    /// </summary>
    public float GetResistanceForDamageType(BaseSkill.DamageType damageType, BaseSkill? skill)
    {
        if (damageType == BaseSkill.DamageType.HEAL)
            return 0;
        if (damageType != BaseSkill.DamageType.PHYSICAL || IsEnemy)
            return GetCalculatedResistance(damageType);
        if (!IsInParty)
            return 0;
        int protection = 8 - (skill?.usingCharacter?.level ?? 1) + GetArmor() / 10;
        return protection < 0 ? 0 : Math.Min(90, MathF.Sqrt(protection) * GameRandom.Range(0.5f, 1.2f));
    }

    /// <summary>
    /// Applies one hit. Returns the damage, which is negative for healing. Callers must then call <see cref="CheckDeadAfterDamage"/>.
    /// </summary>
    /// <param name="criticalMultiplier">0 if the hit isn't critical.</param>
    public float Hurt(SkillDamage damage, BaseSkill? skill, float criticalMultiplier)
    {
        float rolledDamage = Math.Max(0, Roll(damage));
        if (IsEnemy)
            rolledDamage += rolledDamage * (fight?.bestiaryBonus(enemyRace, 1) ?? 0) / 100;
        rolledDamage = MathF.Floor(criticalMultiplier == 0 ? rolledDamage : rolledDamage * criticalMultiplier);

        float dealtDamage = AfterResistance(rolledDamage, GetResistanceForDamageType(damage.damageType, skill));
        dealtDamage -= Reflect(dealtDamage, skill);
        dealtDamage -= StopByStones(dealtDamage);
        if (IsInParty && health - dealtDamage <= 0 && TutorialManager.IsTutorialScene() && !GameManager.IsGodModeActive)
        {
            CombatLog.Say("UI/TUTORIAL_DEAD");
            GameEvents.Raise(new DeathPrevented());
            dealtDamage = MathF.Floor(Math.Max(0, health - 1));
        }
        LogHit(damage.damageType, rolledDamage, dealtDamage, criticalMultiplier != 0);
        LoseHealth(dealtDamage, damage.damageType, criticalMultiplier);
        return dealtDamage;
    }

    void LoseHealth(float damage, BaseSkill.DamageType damageType, float criticalMultiplier)
    {
        health = Math.Min(Math.Max(health - damage, 0), GetMaxHp());
        onHurt?.Invoke(damage, damageType, criticalMultiplier);
    }

    /// <summary>Each stone of the effect "Armoured" stops one point of damage, and is gone.</summary>
    int StopByStones(float damage)
    {
        if (damage <= 0 || Active<StatusEffect.Armored>().FirstOrDefault() is not { } stones)
            return 0;
        int stopped = (int)Math.Min(damage, stones.value1);
        stones.ReduceValue(stopped);
        if (stones.value1 <= 0)
            RemoveStatusEffect<StatusEffect.Armored>();
        return stopped;
    }

    /// <summary>Called once per attack, even if it deals several types of damage.</summary>
    void PlayHitSound()
    {
        if (IsInParty && IsDead())
            AudioManager2.PlayerDie(sex);
        else if (IsInParty)
            AudioManager2.PlayerHurt(sex);
        else if (IsDead())
            AudioManager2.EnemyDie(enemyRace);
        else
            AudioManager2.EnemyHurt(enemyRace);
    }

    static float AfterResistance(float damage, float resistance) => resistance switch
    {
        0 => damage,
        > 100 => -MathF.Ceiling(damage * ((resistance - 100) / 100)),
        _ => MathF.Ceiling(damage + damage * (resistance / -100)),
    };

    void LogHit(BaseSkill.DamageType damageType, float rolledDamage, float dealtDamage, bool isCritical)
    {
        string type = GlobalGameManager.GetDamageTypeString(damageType);
        string line = dealtDamage < 0 ? $"{Texts.Get("UI/x was healed for y", ColoredName, -dealtDamage)} ({Texts.Get("UI/DUE_HIGH_RESISTANCE")})"
            : Texts.Get(rolledDamage == dealtDamage ? "UI/X_WAS_HIT" : rolledDamage > dealtDamage ? "UI/X_WAS_HIT_FOR" : "UI/X_WAS_HIT_HARDER",
                ColoredName, dealtDamage, type, Math.Abs(rolledDamage - dealtDamage));
        CombatLog.Show(isCritical && dealtDamage >= 0 ? $"{line} ({Texts.Get("UI/Critical hit!")})" : line);
    }

    public void HurtByStatus(BaseStatusEffect effect)
    {
        if (IsDead())
            return;
        CombatLog.Show($"{ColoredName} {effect.GetStatusEffectName()}");
        Hurt(effect.damagePerTurn!, null, 0);
        CheckDeadAfterDamage();
        PlayHitSound();
    }

    /// <summary>
    /// Applies the hits of a skill until the character is dead. All of them are critical, or none. Returns the damage of the last one.
    /// </summary>
    public float HurtBySKill(BaseSkill usedSkill)
    {
        Character? attacker = usedSkill.usingCharacter;
        float amount = 0;
        if (IsDead())
            return amount;

        float criticalMultiplier = attacker?.GetCriticalChance() >= GameRandom.Range(0, 101) ? attacker.GetCriticalDamage() / 100f : 0;
        int change = attacker?.GetDamageChangeAgainst(this) ?? 0;
        foreach (SkillDamage damage in usedSkill.GetDamage())
        {
            ChangeDamage(change, ref damage.damageMin, ref damage.damageMax);
            amount = Hurt(damage, usedSkill, criticalMultiplier);
            if (CountHit(amount, attacker))
                break;
        }
        PlayHitSound();
        return amount;
    }

    /// <summary>Change of the damage against one target in percent, with its reasons in the combat log.</summary>
    int GetDamageChangeAgainst(Character target)
    {
        int sum = 0;
        if (Active<StatusEffect.Cursed>().FirstOrDefault() is { } curse)
            Add(curse.GetStatusEffectName(), curse.value1);
        if (!target.IsHealingNeeded() && GetTalent<DemolisherT1>() is { } talent)
            Add(talent.name, talent.bonus);
        return sum;

        void Add(string reason, int percent)
        {
            sum += percent;
            CombatLog.Note(Texts.Get("UI/DAMAGE_CHANGED", reason, $"{percent:+0;-0}"));
        }
    }

    /// <summary>Updates the statistics. If no health is left, handles the death and returns true.</summary>
    bool CountHit(float amount, Character? attacker)
    {
        if (IsEnemy && amount >= 1)
            GameEvents.Raise(new EnemyHurt((int)amount));
        if (IsInParty && attacker != null)
            UpdateDamageReceivedStat(amount, attacker);
        else if (IsEnemy)
            attacker?.UpdateDamageDealtStat(amount, this);
        if (!CheckDeadAfterDamage())
            return false;
        if (IsEnemy)
        {
            attacker?.UpdateKillsStat(this);
            attacker?.RegainActionPoints();
        }
        return true;
    }

    /// <summary>If no health is left, handles the death and returns true.</summary>
    public bool CheckDeadAfterDamage()
    {
        if (health > 0)
            return false;
        health = 0;
        additionalStatistics.deaths++;
        CombatLog.Say("UI/X_IS_DEAD", Text.Escape(name));
        onDie?.Invoke();
        fight?.CharacterDead(this);
        return true;
    }

    // ---- Statistics ----

    public void UpdateDamageDealtStat(float amount, Character toCharacter)
    {
        if (amount <= additionalStatistics.highestDamageDealt)
            return;
        additionalStatistics.highestDamageDealt = amount;
        additionalStatistics.highestDamageDealtEnemyClass = (int)toCharacter.enemyClass;
    }

    public void UpdateDamageReceivedStat(float amount, Character fromCharacter)
    {
        if (amount <= additionalStatistics.highestDamageRecived)
            return;
        additionalStatistics.highestDamageRecived = amount;
        additionalStatistics.highestDamageReceivedEnemyClass = (int)fromCharacter.enemyClass;
    }

    public void UpdateKillsStat(Character killedCharacter)
    {
        int kind = (int)killedCharacter.enemyClass;
        additionalStatistics.killsV2[kind] = additionalStatistics.killsV2.GetValueOrDefault(kind) + 1;
    }
}
