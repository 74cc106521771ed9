namespace MinigameClicker;

/// <summary>All companion skills. Save files contain their ids, so never change an id.</summary>
public class SkillManager
{
    public readonly List<Skill> skills = [];

    public SkillManager()
    {
        //  id     name                from level picture tap damage in percent
        Tap(2,     "Avalanche Gush",   8,   "J_01",  90);
        Tap(4,     "Blazing Strike",   20,  "J_03",  80);
        Tap(6,     "Cute Barricade",   40,  "J_08",  110);
        Tap(7,     "Infernal Surge",   70,  "s_004", 150);
        Tap(8,     "Mage Fury",        100, "s_041", 190);
        Tap(9,     "Feather Fall T1",  130, "s_077", 120);
        Tap(12001, "Feather Fall T2",  140, "s_077", 150);
        Tap(12002, "Feather Fall T3",  160, "s_077", 180);

        //    id    name                     from level picture spell
        Spell(2001, "Thunder Arrows",        6,  "s_002", 1);
        Spell(2002, "Blessing of the Night", 15, "s_099", 2);
        Spell(2003, "Bolt of Blood",         40, "s_040", 3);
        Spell(2004, "Corruption",            30, "s_073", 4);
        Spell(2005, "Hammer of Energy",      30, "s_076", 5);
        Spell(2006, "Spirit Rage",           30, "s_084", 6);
        Spell(2007, "Hellfire Fury",         6,  "s_015", 7);
        Spell(2008, "Frost Nova",            15, "s_058", 8);
        Spell(2009, "Calm of the Sun",       20, "s_006", 9);
        Spell(2010, "Paralyzing Orb",        40, "s_007", 10);
        Spell(2011, "Tremor",                30, "s_109", 11);
        Spell(2012, "Extortion of Energy",   30, "s_108", 12);
        Spell(2013, "Rage of Vitality",      17, "s_107", 13);

        //     first id name             picture  effect   percent, more per tier
        Family(1100, "Wind Zone",          "s_054", Damage, 40, 2);
        Family(1120, "Mystic Hail",        "s_057", Damage, 39, 2);
        Family(1150, "Frost Salvo",        "s_019", Damage, 42, 2);
        Family(1170, "Annihilate",         "s_037", Damage, 43, 2);
        Family(1190, "Demonic Form",       "s_066", Damage, 44, 2);
        Family(1210, "Tranquility",        "s_027", Damage, 45, 2);
        Family(1230, "Delay Flash",        "s_028", Damage, 46, 2);
        Family(1250, "Hex of Awakening",   "s_029", Damage, 47, 2);
        Family(1270, "Field of Fire",      "s_110", Damage, 48, 2);
        Family(1290, "Aura of Force",      "s_075", Damage, 49, 2);
        Family(1310, "Enhance",            "s_102", Damage, 49, 10);
        Family(1330, "Mind Spike",         "s_046", Damage, 52, 2);
        Family(1350, "Death Rupture",      "s_016", Damage, 53, 2);
        Family(1370, "Execute",            "s_020", Damage, 54, 2);
        Family(1390, "Soultap",            "s_031", Damage, 56, 2);
        Family(1410, "Atonement",          "s_049", Damage, 57, 2);
        Family(1430, "Drain Life",         "s_082", Damage, 58, 2);
        Family(1450, "Sunfire Rage",       "s_039", Damage, 59, 2);
        Family(1510, "Gift of Transformation", "s_032", (skill, percent) => skill.criticalClickModifierPercentage = percent, 3, 10);
        Family(3000, "Spirit Burn", "s_051", (skill, percent) => skill.goldAmountDropModifierPercentage = percent, 1, 1);
        Family(3100, "Mystic key", "s_142", (skill, _) => skill.unlockGearSlot = true, 1, 0);
    }

    void Tap(int id, string name, int requiredLevel, string image, float percent) =>
        skills.Add(new() { id = id, name = name, requiredLevel = requiredLevel, image = image, clickDamageModifierPercentage = percent });

    void Spell(int id, string name, int requiredLevel, string image, int spell) =>
        skills.Add(new() { id = id, name = name, requiredLevel = requiredLevel, image = image, unlockSpellId = spell });

    /// <summary>Adds a skill in fifteen tiers, one for each level in <see cref="Skill.prices"/> except the first.</summary>
    void Family(int firstId, string name, string image, Action<Skill, float> setEffect, float percent, float percentPerTier)
    {
        for (int tier = 1; tier < Skill.prices.Length; tier++)
        {
            var skill = new Skill { id = firstId + tier - 1, name = $"{name} T{tier}", requiredLevel = Skill.prices[tier].level, image = image };
            setEffect(skill, percent + percentPerTier * (tier - 1));
            skills.Add(skill);
        }
    }

    static void Damage(Skill skill, float percent) => skill.dpsModifierInPercentage = percent;

    public Skill? GetSkillById(int id) => skills.Find(skill => skill.id == id);
}
