namespace Pell2;

/// <summary>Somebody who can fight: a hero, an enemy, a summoned creature.</summary>
public class Character;
