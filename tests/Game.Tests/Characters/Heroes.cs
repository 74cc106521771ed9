namespace Game.Tests;

/// <summary>Characters, items and skills for tests.</summary>
static class Heroes
{
    /// <summary>Level 1, all attributes 10, no gear.</summary>
    public static Character Level1Hero(CharacterType type = CharacterType.Player)
    {
        var character = new Character { name = "Mira", characterType = type, characterPosition = CharacterPosition.Front };
        character.Init();
        return character;
    }

    /// <summary>Attributes of 50 and no ability points, so skills have exactly the values of their tables.</summary>
    public static Character AverageHero(CharacterType type = CharacterType.Player, int health = 1000)
    {
        Character character = Level1Hero(type);
        character.strength = character.dexterity = character.intelligence = 50;
        character.luck = 0;
        character.itemsOnCharacter[SlotId.BELT] = Belt(health);
        character.Init();
        return character;
    }

    static Item Belt(int health) => Gear(Gives(Item.AdditionalAbilityType.AdditionalHealth, health));

    public static AdditionalAbility Gives(Item.AdditionalAbilityType type, float value = 0, string? target = null) =>
        new() { additionalAbilityType = type, value1 = value, valueString1 = target };

    public static Item Gear(params AdditionalAbility[] abilities) => new() { isGenerated = true, additionalAbilities = [.. abilities] };

    public static Item Weapon(Item.ItemType type, int min, int max, CharacterAttribute scale = CharacterAttribute.None) => new()
    {
        isGenerated = true,
        itemType = type,
        itemAttributeScale = scale,
        itemDamages = [new() { damageMin = min, damageMax = max }],
    };

    public static Character With(this Character character, params StatusEffect.BaseStatusEffect[] effects)
    {
        character.activeStatusEffects.AddRange(effects);
        return character;
    }

    public static Character With(this Character character, SlotId slot, Item item)
    {
        character.itemsOnCharacter[slot] = item;
        return character;
    }

    public static BaseSkill Skill(string name) => SkillManager.Catalogue.GetSkillByClassName(name)!;
}
