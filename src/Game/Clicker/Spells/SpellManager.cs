using Pell2;

namespace MinigameClicker;

/// <summary>All spells, and the sum of their active bonuses.</summary>
public class SpellManager
{
    public const int MaxActivatedSpellsCount = 5;

    public readonly List<Spell> spells = [];

    public readonly SpellBonus durationBonus = new(25), effectBonus = new(20);

    /// <summary>Raised when a spell was cast or has ended.</summary>
    public event Action? Changed;

    /// <summary>Raised when a spell can be cast again.</summary>
    public event Action? CooldownEnded;

    public SpellManager()
    {
        //   id  name                     picture cooldown active effect
        Add(1,   "Thunder Arrows",        "s_002", 480,    40,  spell => spell.tapsByItself = true);
        Add(2,   "Blessing of the Night", "s_099", 420,    50,  Damage(30));
        Add(3,   "Bolt of Blood",         "s_040", 1800,   40,  Taps(250));
        Add(4,   "Corruption",            "s_073", 1800,   60,  Gold(250));
        Add(5,   "Hammer of Energy",      "s_076", 840,    45,  Damage(30));
        Add(6,   "Spirit Rage",           "s_084", 1200,   110, spell => spell.criticalClickModifierPercentage = 300);
        Add(7,   "Hellfire Fury",         "s_015", 480,    25,  Damage(110));
        Add(8,   "Frost Nova",            "s_058", 720,    78,  Taps(250));
        Add(9,   "Calm of the Sun",       "s_006", 540,    120, Gold(30));
        Add(10,  "Paralyzing Orb",        "s_007", 660,    110, Chests(200));
        Add(11,  "Tremor",                "s_109", 427,    60,  Keys(180));
        Add(12,  "Extortion of Energy",   "s_108", 115200, 180, Damage(50) + Taps(50) + Gold(50));
        Add(13,  "Rage of Vitality",      "s_107", 129600, 70,  Damage(70) + Taps(70));

        //       id    picture  active effect
        Blessing(1000, "s_099", 30,    Damage(50));
        Blessing(1001, "s_040", 30,    Taps(30));
        Blessing(1002, "s_073", 30,    Gold(50));
        Blessing(1010, "s_099", 90,    Damage(150));
        Blessing(1011, "s_040", 90,    Taps(150));
        Blessing(1012, "s_073", 90,    Gold(150));
        Blessing(1013, "s_007", 40,    Chests(80));
        Blessing(1014, "s_007", 120,   Chests(240));
        Blessing(1015, "s_109", 50,    Keys(60));
        Blessing(1016, "s_109", 150,   Keys(180));
    }

    static Action<Spell> Damage(float percent) => spell => spell.dpsModifierInPercentage = percent;
    static Action<Spell> Taps(float percent) => spell => spell.clickDamageModifierPercentage = percent;
    static Action<Spell> Gold(float percent) => spell => spell.goldDropModifierPercentage = percent;
    static Action<Spell> Chests(float percent) => spell => spell.chestDropModifierPercentage = percent;
    static Action<Spell> Keys(float percent) => spell => spell.keyDropModifierPercentage = percent;

    void Add(int id, string name, string image, float cooldownTime, float activeTime, Action<Spell> setEffect)
    {
        var spell = new Spell { id = id, name = name, image = image, cooldownTime = cooldownTime, activeTime = activeTime };
        setEffect(spell);
        spells.Add(spell);
    }

    void Blessing(int id, string image, float activeTime, Action<Spell> setEffect) =>
        Add(id, "", image, 0, activeTime, setEffect + (spell => spell.isHidden = true));

    public Spell? GetSpellById(int id) => spells.Find(spell => spell.id == id);

    // ---- Effects ----

    public int ActivatedSpellsCount => spells.Count(spell => spell.isActive && !spell.isHidden);

    /// <summary>Total bonus of all active spells, in percent.</summary>
    public double GetSum(Func<Spell, float> modifier) =>
        spells.Where(spell => spell.isActive).Sum(spell => (double)modifier(spell)) * (100 + effectBonus.Percent) / 100;

    TimeSpan GetActiveTimeWithBonuses(Spell spell) =>
        TimeSpan.FromSeconds(spell.activeTime * (100 + durationBonus.Percent) / 100);

    /// <summary>Remaining active time, as a fraction from 1 to 0 and as a time span.</summary>
    public (float fraction, TimeSpan time) GetRemainingActiveTime(Spell spell) =>
        GetRemaining(spell.isActive, ref spell.lastActivatedDateTime, GetActiveTimeWithBonuses(spell));

    public (float fraction, TimeSpan time) GetRemainingCooldown(Spell spell)
    {
        double wellPercent = Clicker.buildingManager.GetEffect(BuildingId.Well);
        return GetRemaining(spell.isOnCooldown, ref spell.lastActivatedDateTime, TimeSpan.FromSeconds(spell.cooldownTime / (1 + wellPercent / 100)));
    }

    static (float, TimeSpan) GetRemaining(bool isRunning, ref DateTime since, TimeSpan duration)
    {
        TimeSpan remaining = isRunning ? Cooldown.Remaining(ref since, Clock.LocalNow, duration) : TimeSpan.Zero;
        return (remaining == TimeSpan.Zero ? 0 : (float)(remaining / duration), remaining);
    }

    // ---- Casting ----

    /// <summary>Returns false if the spell is active or on cooldown.</summary>
    public bool ActivateSpell(Spell spell)
    {
        if (spell.isOnCooldown || spell.isActive)
            return false;
        (spell.isOnCooldown, spell.isActive, spell.lastActivatedDateTime) = (true, true, Clock.LocalNow);
        Changed?.Invoke();
        return true;
    }

    /// <summary>Ends all spells, cooldowns and bonuses whose time is up. A cooldown never ends before its spell.</summary>
    public void UpdateSpells()
    {
        durationBonus.Update();
        effectBonus.Update();
        foreach (Spell spell in spells)
        {
            if (End(ref spell.isActive, GetRemainingActiveTime(spell).time))
                Changed?.Invoke();
            if (!spell.isActive && End(ref spell.isOnCooldown, GetRemainingCooldown(spell).time) && !spell.isHidden)
                CooldownEnded?.Invoke();
        }

        static bool End(ref bool isRunning, TimeSpan remaining)
        {
            bool hasEnded = isRunning && remaining == TimeSpan.Zero;
            isRunning &= !hasEnded;
            return hasEnded;
        }
    }

    // ---- Saves ----

    public void WriteTo(SaveData save)
    {
        (save.durationBonusLevel, save.durationBonusLastAdded) = (durationBonus.level, durationBonus.lastAdded);
        (save.effectBonusLevel, save.effectBonusLastAdded) = (effectBonus.level, effectBonus.lastAdded);
        save.spells = [.. spells.Select(spell => new SpellSaveData
        {
            id = spell.id, isOnCooldown = spell.isOnCooldown, isActive = spell.isActive, lastActivatedDateTime = spell.lastActivatedDateTime,
        })];
    }

    public void ReadFrom(SaveData save)
    {
        (durationBonus.level, durationBonus.lastAdded) = (Math.Clamp(save.durationBonusLevel, 0, SpellBonus.MaxLevel), save.durationBonusLastAdded);
        (effectBonus.level, effectBonus.lastAdded) = (Math.Clamp(save.effectBonusLevel, 0, SpellBonus.MaxLevel), save.effectBonusLastAdded);
        foreach (SpellSaveData saved in save.spells)
            if (GetSpellById(saved.id) is { } spell)
                (spell.isOnCooldown, spell.isActive, spell.lastActivatedDateTime) = (saved.isOnCooldown, saved.isActive, saved.lastActivatedDateTime);
        UpdateSpells();   // expired spells must not affect the offline gold
        Changed?.Invoke();
    }
}
