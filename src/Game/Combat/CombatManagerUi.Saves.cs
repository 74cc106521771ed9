namespace Pell2;

// A fight that was running when the game ended goes on at the next start.
public partial class CombatManagerUi
{
    /// <summary>Once the party stands on its cell.</summary>
    static IEnumerator<Wait?> SaveAfterMoveCompleted()
    {
        yield return Wait.Until(() => !GridMovement.instance!.IsMoving);
        yield return Wait.EndOfFrame;
        SaveManager.SavePell2();
    }

    public CombatDataForSave GetCombatDataForSave()
    {
        if (fight == null || isLootHandedOut || currentCombatType == CombatType.Trials)
            return new();
        CombatDataForSave record = fight.GetCombatDataForSave();
        (record.combatState, record.walkingEnemyGoName, record.lootSeed) = (combatState, walkingEnemy!.name, lootSeed);
        record.numberOfDeadPlayersAtCombatStart = numberOfDeadPlayersAtCombatStart;
        return record;
    }

    /// <summary>An opponent who is not there any more has nobody to go on with: the party just stands in its level.</summary>
    public void ContinueCombatFromSave(CombatDataForSave record)
    {
        if (World.FindAll<WalkingEnemy>(includeInactive: true).Find(enemy => enemy.name == record.walkingEnemyGoName) is not { } opponent)
        {
            Log.Warning($"The saved fight against '{record.walkingEnemyGoName}' is over: there is no such enemy here.");
            return;
        }
        (currentCombatType, walkingEnemy, lootSeed) = (CombatType.NormalDungeon, opponent, record.lootSeed);
        (numberOfDeadPlayersAtCombatStart, hpPercentageAtCombatStart) = (record.numberOfDeadPlayersAtCombatStart, Party.GetHpPercentageForStat());
        EnterCombatArea(opponent.combatDataSo);
        fight!.Resume(record);
        SummonEnemies();
        SwitchToCombatCamera();

        if (Game.IsAllPlayerDead())
            EndAgain(ShowCombatLost);
        else if (fight.GetLiving(CharacterType.Enemy).Count == 0)
            EndAgain(ShowCombatWinPrePanel);
        else
        {
            ShowRoundTextPopup();
            GoOnWithTurn(hasBegun: record.combatState != CombatState.SummoningEnemies);
        }
    }

    void EndAgain(Action showPanel)
    {
        combatState = CombatState.End;
        showPanel();
    }

    /// <summary>A turn begins once: poison that has done its work before the save does not do it again.</summary>
    void GoOnWithTurn(bool hasBegun)
    {
        Character acting = fight!.GetCurrentActingCharacter();
        if (hasBegun && !acting.IsDead())
            BeginTurnOf(acting);
        else
            HandleNextParticipant();
    }
}
