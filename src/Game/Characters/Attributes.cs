namespace Pell2;

// Saves hold the numbers of these values, and items name them as text: never rename or reorder one.

/// <summary>The school that a skill belongs to.</summary>
public enum AbilityType { Fire, Water, Air, Earth, Occultism, Warfare, Support }

public enum CharacterAttribute { None, Strength, Dexterity, Intelligence, Constitution, Luck }
