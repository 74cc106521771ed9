namespace Pell2;

// The opponents: their figures on the stage, and what they do in their turns.
public partial class CombatManagerUi
{
    /// <summary>How long they think, in seconds, for each of the three speeds that a player can choose.</summary>
    static readonly float[] beforeDecision = [0.5f, 0.3f, 0.1f], beforeSkill = [0.7f, 0.3f, 0.1f], beforeTurnEnds = [1.5f, 0.5f, 0.1f];

    static Wait Think(float[] seconds) => Wait.Seconds(seconds[PlayerSettings.CombatSpeed]);

    /// <summary>Of whoever has a figure that strikes: enemies, and those who were called to help the party.</summary>
    BaseSkill? skillOfFigure;

    /// <summary>Whoever is too early with the next skill.</summary>
    public void NotYourTurn_Click() => FloatingTextManager.Say("UI/NOT_YOUR_TURN");

    void BeginEnemyTurn(Character acting)
    {
        combatState = CombatState.EnemyAction;
        skillBarContainerGo.gameObject.SetActive(false);
        if (manuallySelectedEnemyForAttack.Exists())
            manuallySelectedEnemyForAttack.HideSelectedParticle();
        HideAllActiveEnemyPaticle();
        GetSceneObjectForEnemyCharacter(acting)?.ShowActiveInTurnParticle();
        ShowEnemyTurnPanel(acting);
        StartRoutine(HandleEnemyAction());
    }

    /// <summary>One decision. It comes again after every skill, until the enemy leaves it at that.</summary>
    IEnumerator<Wait?> HandleEnemyAction()
    {
        Character enemy = fight!.GetCurrentActingCharacter();
        yield return Think(beforeDecision);
        skillOfFigure = null;
        if (!enemy.IsAbleToAttack())
            enemy.ShowUnableToAttackMessage();
        else
            skillOfFigure = EnemyDecisions.Choose(enemy);
        enemyTurnMessageActionText.text = skillOfFigure?.GetSkillName()
            ?? enemy.GetUnableToAttackReason()?.GetStatusEffectName() ?? Texts.Get("UI/ENEMY_WAITS");

        if (skillOfFigure == null)
        {
            yield return Think(beforeTurnEnds);
            enemy.BeforeTurnEnds();
            ParticipantTurnCompleted();
            yield break;
        }
        yield return Think(beforeSkill);
        skillOfFigure.Preparing();
        enemy.Attack(skillOfFigure);
    }

    /// <summary>The blow lands, or the spell leaves the hand.</summary>
    public void EnemyAnimationReachedTarget() => skillOfFigure?.Strike();

    // ---- Figures ----

    public Enemy? GetSceneObjectForEnemyCharacter(Character character) => spawnedEnemies.Find(enemy => enemy.character == character);

    void Spawn(Character character)
    {
        if (character.IsEnemy)
        {
            Enemy enemy = area.SpawnEnemy(character);
            enemy.ShowBar(isOnStage);
            spawnedEnemies.Add(enemy);
        }
        else
            area.SpawnSummon(character);
        if (combatState != CombatState.SummoningEnemies)
            FillParticipansAvatars();
    }

    public void EnemyMoved(Enemy enemy) => area.MoveToItsPoint(enemy);

    void HideAllActiveEnemyPaticle()
    {
        foreach (Enemy enemy in spawnedEnemies)
            enemy.HideActiveInTurnParticle();
    }

    /// <summary>The settings call it.</summary>
    public void CombatSpeedChanged()
    {
        foreach (Enemy enemy in spawnedEnemies)
            enemy.CombatSpeedChanged();
    }

    void CharacterDead(Character character)
    {
        if (character.IsEnemy)
            Deeds.Tell(new EnemyKilled(character.enemyRace, character.enemyClass));
        if (!character.IsEnemy || fight!.GetLiving(CharacterType.Enemy).Count == 0 || GetSceneObjectForEnemyCharacter(character) is not { } fallen)
            return;
        if (FightLoot.GetCombatDrop(Party, combatDrops) is { Count: > 0 } drop)
        {
            area.AddDrop(fallen, drop);
            combatDrops++;
        }
        if (combatState != CombatState.EnemyAction)
            ChooseTarget();
    }

    int combatDrops;
}
