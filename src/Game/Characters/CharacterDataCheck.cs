namespace Pell2;

/// <summary>Validates a character from a save file.</summary>
public static class CharacterDataCheck
{
    // Far above all values of normal play, and far below an integer overflow.
    const int MaxValue = 1_000_000, MaxXp = 100_000_000, MaxEffects = 100;

    /// <summary>Describes the first problem for the player. Null if the data is valid.</summary>
    public static string? FindProblem(CharacterData data)
    {
        string displayName = data.name is { Length: > 0 } name ? name : "Somebody";
        if (data.avatarImage == null || data.abilities == null || data.learnedSkills == null || data.learnedTalents == null
            || data.skillBar == null || data.itemsOnCharacter == null || data.activeStatusEffects == null
            || data.skillCooldowns == null || data.characterStatistics?.killsV2 == null)
            return $"{displayName}: a part of the record is missing.";
        if (!float.IsFinite(data.health) || data.health is < 0 or > MaxValue)
            return $"{displayName}: the health is {data.health}.";
        if (data.level is < 0 or > 60 || data.xp is < 0 or > MaxXp)
            return $"{displayName}: level {data.level} with {data.xp} experience cannot be.";

        int[] counts =
        [
            data.strength, data.dexterity, data.intelligence, data.constitution, data.luck, data.savedTalentPoints,
            .. data.abilities.Values, .. data.learnedSkills.Values, .. data.skillCooldowns.Values,
        ];
        if (counts.Any(count => count is < 0 or > MaxValue) || Math.Abs((long)data.actionPoints) > MaxValue)
            return $"{displayName}: one of the values is out of range.";

        SkillManager catalogue = SkillManager.Catalogue;
        IEnumerable<string> skills = data.learnedSkills.Keys.Concat(data.skillBar.Values);
        if (skills.FirstOrDefault(name => catalogue.GetSkillByClassName(name) == null) is { } skill)
            return $"{displayName}: there is no skill called '{skill}'.";
        if (data.learnedTalents.Find(name => catalogue.GetTalentByClassName(name) == null) is { } talent)
            return $"{displayName}: there is no talent called '{talent}'.";
        if (data.activeStatusEffects.Count > MaxEffects)
            return $"{displayName} has too many status effects: {data.activeStatusEffects.Count}.";
        if (!data.itemsOnCharacter.Values.All(IsValid) || data.activeStatusEffects.Contains(null!))
            return $"{displayName}: an item or an effect is broken.";
        return null;
    }

    /// <summary>True if nothing is missing and all values are finite numbers.</summary>
    public static bool IsValid(Item? item) =>
        item is { name: not null, image: not null, itemDamages: not null, additionalAbilities: not null, resistances: not null, socketIds: not null }
        && !item.itemDamages.Contains(null!) && !item.additionalAbilities.Contains(null!)
        && item.additionalAbilities.SelectMany(ability => (float[])[ability.value1, ability.value2, ability.value3])
            .Concat(item.resistances.Values).Append(item.specialAbilityValue).All(float.IsFinite);
}
