namespace Pell2;

/// <summary>To and from the records of a save.</summary>
public partial class Character
{
    public CharacterData GetCharacterData()
    {
        CharacterData data = this.CopyTo(new CharacterData(), ownLists: true);
        (data.characterPosition, data.characterStatistics) = (InARow(characterPosition), additionalStatistics);
        return data;
    }

    /// <summary>
    /// On a new character. Its places in a running fight are left to the fight, and its health is as it was, not full.
    /// </summary>
    public void LoadData(CharacterData data)
    {
        var (order, point) = (orderAtFirstRoundAfterContinueFromSave, spawnPositionIndex);
        data.CopyTo(this, ownLists: true);
        (orderAtFirstRoundAfterContinueFromSave, spawnPositionIndex) = (order, point);
        (characterPosition, name, additionalStatistics) = (InARow(characterPosition), data.name ?? "", data.characterStatistics);
    }

    /// <summary>Somebody just like this one, to see beforehand what a thing would do.</summary>
    public Character GetDouble()
    {
        var other = new Character();
        other.LoadData(GetCharacterData());
        return other;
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
