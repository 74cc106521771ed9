namespace Pell2;

/// <summary>Conversion to and from the data of a save file.</summary>
public partial class Character
{
    public CharacterData GetCharacterData()
    {
        CharacterData data = this.CopyTo(new CharacterData(), copyLists: true);
        (data.characterPosition, data.characterStatistics) = (ValidRow(characterPosition), additionalStatistics);
        return data;
    }

    /// <summary>
    /// Must be called on a new character. Doesn't change its position and turn order in a fight, which <see cref="Fight.Resume"/> restores.
    /// </summary>
    public void LoadData(CharacterData data)
    {
        var (order, point) = (orderAtFirstRoundAfterContinueFromSave, spawnPositionIndex);
        data.CopyTo(this, copyLists: true);
        (orderAtFirstRoundAfterContinueFromSave, spawnPositionIndex) = (order, point);
        (characterPosition, name, additionalStatistics) = (ValidRow(characterPosition), data.name ?? "", data.characterStatistics);
    }

    /// <summary>A copy, used to preview changes.</summary>
    public Character CreateCopy()
    {
        var copy = new Character();
        copy.LoadData(GetCharacterData());
        return copy;
    }

    static CharacterPosition ValidRow(CharacterPosition row) => row == CharacterPosition.None ? CharacterPosition.Front : row;

    /// <summary>Refunds all points on a copy. This character doesn't change until the player saves the result.</summary>
    public Rebirth RebirthElixirUsed()
    {
        var reborn = new Character { learnedSkills = new(learnedSkills) };
        foreach (var (school, points) in abilities)
            reborn.abilities[school] = school == AbilityType.Support ? points : 0;
        return new(reborn,
            AttributePoints: strength + dexterity + intelligence + constitution + luck - 50,   // the new character has 10 in each
            AbilityPoints: abilities.Where(entry => entry.Key != AbilityType.Support).Sum(entry => entry.Value),
            TalentPoints: learnedTalents.Sum(name => SkillManager.Catalogue.GetTalentByClassName(name)?.cost ?? 0));
    }
}

/// <summary>A character with default attributes and no talents, and the refunded points for the rebirth screen.</summary>
public record Rebirth(Character Reborn, int AttributePoints, int AbilityPoints, int TalentPoints);
