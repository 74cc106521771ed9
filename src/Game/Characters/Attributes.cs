namespace Pell2;

// These values are saved as numbers, and items refer to them by name: never rename or reorder them.

/// <summary>The school that a skill belongs to.</summary>
public enum AbilityType { Fire, Water, Air, Earth, Occultism, Warfare, Support }

public enum CharacterAttribute { None, Strength, Dexterity, Intelligence, Constitution, Luck }
