namespace Pell2;

/// <summary>Creates the companions with the values that they have when they join.</summary>
public static class Companions
{
    public static Character Aldern() => Create(NameOf("SecondCharacter"), "m_31", sex: 0, level: 1, xp: 0,
        strength: 50, dexterity: 70, intelligence: 75, constitution: 55, luck: 50,
        new() { [AbilityType.Fire] = 10, [AbilityType.Water] = 20, [AbilityType.Air] = 10 },
        nameof(ShieldOfNatureT1), nameof(WeaponAttack), nameof(Haste), nameof(Slow), nameof(ThunderboltStrike));

    public static Character Dravos() => Create(NameOf("ThirdCharacter"), "m_35", sex: 0, level: 2, xp: 550,
        strength: 95, dexterity: 75, intelligence: 50, constitution: 65, luck: 65,
        new() { [AbilityType.Warfare] = 40, [AbilityType.Earth] = 40 },
        nameof(ShieldOfNatureT1), nameof(WeaponAttack), nameof(RescueTouch), nameof(HealingBalm), nameof(Armored));

    public static Character Lyra() => Create(NameOf("FourthCharacter"), "f_3", sex: 1, level: 3, xp: 2100,
        strength: 50, dexterity: 70, intelligence: 140, constitution: 90, luck: 50,
        new() { [AbilityType.Occultism] = 80, [AbilityType.Air] = 40 },
        nameof(ShieldOfNatureT1), nameof(WeaponAttack), nameof(FrostLock), nameof(ElementalVulnerability), nameof(LifeLeech));

    /// <summary>The name from their dialogs, in the player's language.</summary>
    static string NameOf(string person) => Texts.Get("NpcTalk/" + person);

    internal static Character Create(string name, string avatarImage, int sex, int level, int xp,
        int strength, int dexterity, int intelligence, int constitution, int luck,
        Dictionary<AbilityType, int> abilities, string talent, params string[] skills)
    {
        var character = new Character
        {
            name = name,
            avatarImage = avatarImage,
            sex = sex,
            level = level,
            xp = xp,
            strength = strength,
            dexterity = dexterity,
            intelligence = intelligence,
            constitution = constitution,
            luck = luck,
            characterPosition = CharacterPosition.Front,
            abilities = abilities,
            learnedTalents = [talent],
        };
        for (int i = 0; i < skills.Length; i++)
        {
            character.learnedSkills[skills[i]] = 1;
            character.skillBar[i + 1] = skills[i];
        }
        character.Init();
        return character;
    }
}
