namespace Pell2;

/// <summary>A fight that was running when the game was saved. The names of the fields are those in the files.</summary>
public class CombatDataForSave
{
    /// <summary>"NotInCombat" stands for no fight at all.</summary>
    public CombatManagerUi.CombatState combatState;
    public int currentRound = 1;
    public int currentParticipantInActionIndex;
    public List<CharacterData> participantsCharacterData = [];

    /// <summary>Who leads to the encounter when the level is there again.</summary>
    public string? walkingEnemyGoName;
    public int participantsInOrderRoundIndex;
    public int lootSeed;

    /// <summary>Older saves don't say, so nobody counts as fallen since.</summary>
    public int numberOfDeadPlayersAtCombatStart = 4;

    /// <summary>Meals have counted this fight. It may go on all the same, when the party stands up after a defeat.</summary>
    public bool haveEffectsEnded;
}
