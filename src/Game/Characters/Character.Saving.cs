namespace Pell2;

/// <summary>To and from the records of a save.</summary>
public partial class Character
{
    public CharacterData GetCharacterData() => new()
    {
        characterNpcType = characterNpcType,
        characterPosition = InARow(characterPosition),
        name = name,
        avatarImage = avatarImage,
        sex = sex,
        xp = xp,
        level = level,
        strength = strength,
        dexterity = dexterity,
        intelligence = intelligence,
        constitution = constitution,
        luck = luck,
        health = health,
        abilities = new(abilities),
        learnedSkills = new(learnedSkills),
        learnedTalents = [.. learnedTalents],
        savedTalentPoints = savedTalentPoints,
        skillBar = new(skillBar),
        itemsOnCharacter = new(itemsOnCharacter),
        activeStatusEffects = [.. activeStatusEffects],
        skillCooldowns = new(skillCooldowns),
        characterStatistics = additionalStatistics,
        orderAtFirstRoundAfterContinueFromSave = orderAtFirstRoundAfterContinueFromSave,
        spawnPositionIndex = spawnPositionIndex,
        actionPoints = actionPoints,
    };

    /// <summary>
    /// On a new character. Its places in a running fight are left to the fight, and its health is as it was, not full.
    /// </summary>
    public void LoadData(CharacterData data)
    {
        characterNpcType = data.characterNpcType;
        characterPosition = InARow(data.characterPosition);
        name = data.name ?? "";
        avatarImage = data.avatarImage;
        sex = data.sex;
        xp = data.xp;
        level = data.level;
        strength = data.strength;
        dexterity = data.dexterity;
        intelligence = data.intelligence;
        constitution = data.constitution;
        luck = data.luck;
        health = data.health;
        abilities = new(data.abilities);
        learnedSkills = new(data.learnedSkills);
        learnedTalents = [.. data.learnedTalents];
        savedTalentPoints = data.savedTalentPoints;
        skillBar = new(data.skillBar);
        itemsOnCharacter = new(data.itemsOnCharacter);
        activeStatusEffects = [.. data.activeStatusEffects];
        skillCooldowns = new(data.skillCooldowns);
        additionalStatistics = data.characterStatistics;
        actionPoints = data.actionPoints;
    }

    static CharacterPosition InARow(CharacterPosition row) => row == CharacterPosition.None ? CharacterPosition.Front : row;

    /// <summary>All points back, to be spent anew. This character stays as it is until the player saves the new one.</summary>
    public Rebirth RebirthElixirUsed()
    {
        var reborn = new Character { learnedSkills = new(learnedSkills) };
        foreach (var (school, points) in abilities)
            reborn.abilities[school] = school == AbilityType.Support ? points : 0;
        return new(reborn,
            AttributePoints: strength + dexterity + intelligence + constitution + luck - 50,
            AbilityPoints: abilities.Where(entry => entry.Key != AbilityType.Support).Sum(entry => entry.Value),
            TalentPoints: learnedTalents.Sum(name => SkillManager.Catalogue.GetTalentByClassName(name)?.cost ?? 0));
    }
}

/// <summary>Somebody with new attributes and no talents, and the points that the rebirth screen gives back.</summary>
public record Rebirth(Character Reborn, int AttributePoints, int AbilityPoints, int TalentPoints);
