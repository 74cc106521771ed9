namespace Pell2;

/// <summary>A fight that was running when the game was saved. The field names are part of the file format.</summary>
public class CombatDataForSave
{
    /// <summary>"NotInCombat" if no fight was running.</summary>
    public CombatManagerUi.CombatState combatState;
    public int currentRound = 1;
    public int currentParticipantInActionIndex;
    public List<CharacterData> participantsCharacterData = [];

    /// <summary>Name of the enemy in the level whose encounter this is.</summary>
    public string? walkingEnemyGoName;
    public int participantsInOrderRoundIndex;
    public int lootSeed;

    /// <summary>Missing in older saves. The default of 4 means that no member has died during the fight.</summary>
    public int numberOfDeadPlayersAtCombatStart = 4;

    /// <summary>
    /// True if effects that last for a number of fights have already counted this one. The fight can continue if the party is revived after a defeat.
    /// </summary>
    public bool haveEffectsEnded;
}
