namespace Pell2;

// Starts a fight: against an enemy in a level, in the arena, or from a save.
public partial class CombatManagerUi
{
    /// <summary>The enemy in the level that is being fought; null in a trial.</summary>
    [NotSerialized] public WalkingEnemy? walkingEnemy;
    [NotSerialized] public CombatStartType combatStartType;
    [NotSerialized] public CombatDataSo combatDataSo = new();
    [NotSerialized] public CombatArea area;
    [NotSerialized] public int lootSeed;

    int numberOfDeadPlayersAtCombatStart, hpPercentageBeforeCombat;

    public CombatType currentCombatType => walkingEnemy == null ? CombatType.Trials : CombatType.NormalDungeon;

    public void CombatTriggerFromEnemyDistance(WalkingEnemy enemy, CombatStartType startType)
    {
        if (Game.IsAllPlayerDead())
            return;
        walkingEnemy = enemy;
        SetupAndStartCombat(enemy.combatDataSo, startType);
        SaveFight();
    }

    public void CombatStartFromDailyBossLevel(CombatDataSo encounter)
    {
        walkingEnemy = null;
        SetupAndStartCombat(encounter, CombatStartType.NoAdvantage);
    }

    void SetupAndStartCombat(CombatDataSo encounter, CombatStartType startType)
    {
        combatStartType = startType;
        (numberOfDeadPlayersAtCombatStart, hpPercentageBeforeCombat) = (Party.GetNumberOfDeadPlayers(), Party.GetHpPercentageForStat());
        lootSeed = GameRandom.Range(1000, 50_000_000);
        EnterCombatArea(encounter);
        fight!.Begin(ambushedBy: startType switch
        {
            CombatStartType.PlayerAdvantage => CharacterType.Player,
            CombatStartType.EnemyAdvantage => CharacterType.Enemy,
            _ => null,
        });
        SummonEnemies();
        StartCoroutine(BeginFirstRound());
    }

    /// <summary>Setup shared by new fights and fights from a save.</summary>
    void EnterCombatArea(CombatDataSo encounter)
    {
        (combatDataSo, combatDrops) = (encounter, 0);
        area = World.Find(CombatArea.NameOf(encounter))!.Get<CombatArea>()!;
        SkillEffectManager effects = Get<SkillEffectManager>()!;
        effects.combatCamera = area.combatCamera.transform;
        effects.partyEffectPosition = area.enemyAttackParticlePosition;

        fight = new Fight(Party, combatDataSo.enemyData, Game.currentEliteModeLevel)
        {
            showSkill = effects.Show,
            bestiaryBonus = Bestiary.GetBonus,
        };
        fight.onJoined += CharacterJoined;
        fight.onAnySkillUsed += SkillRunFinished;
        fight.onRoundEnds += RoundBegins;
        fight.onCharacterDead += CharacterDead;
        fight.onOver += hasWon =>
        {
            if (hasWon)
                AllEnemiesDead();
            else
                AllPlayersDead();
        };

        WatchParty(true);
        CloseAllCombatMessage();
        roundText.text = "";   // removes the round number of the previous fight
        SetCombatUi();
    }

    void SummonEnemies()
    {
        foreach (Character character in fight!.GetParticipantsInOrder())
            if (!character.IsInParty)
                Spawn(character);
        FillParticipansAvatars();
        bool wasKilledBefore = walkingEnemy != null
            && Game.levelManager.GetCurrentLevel()?.levelData.killedEnemiesV2.ContainsKey(walkingEnemy.name) == true;
        loot = FightLoot.GenerateLoot(lootSeed, fight, combatDataSo.enemyData, combatDataSo.lootElements, wasKilledBefore,
            getSoul: Bestiary.isFound ? Bestiary.GetSoulItemForRace : null, extraItemIds: TheContestManager.IsRunning ? TheContestManager.ItemIds : null);
    }

    IEnumerator<Wait?> BeginFirstRound()
    {
        const float LookDelay = 0.1f, StageDelay = 0.9f, PanelDelay = 0.5f, FirstTurnDelay = 0.3f;
        ShowCombatStartPanel();
        if (walkingEnemy == null)
            WatchArena();
        yield return Wait.Seconds(LookDelay);   // the party finishes its last step
        if (walkingEnemy != null)
            WatchEnemy(walkingEnemy.transform);
        yield return Wait.Seconds(StageDelay);
        SwitchToCombatCamera();
        yield return Wait.Seconds(PanelDelay);
        combatStartPanelGo.Vanish();
        Lessons.FightBegins();
        yield return Wait.Seconds(FirstTurnDelay);
        ShowRoundTextPopup();
        CombatLog.Note(Texts.Get("UI/ROUND_X", fight!.currentRound));
        HandleNextParticipant();
    }

    // ---- Saves ----

    /// <summary>Trials aren't saved: after loading, the party is back where it was before the arena.</summary>
    void SaveFight()
    {
        if (currentCombatType == CombatType.NormalDungeon)
            StartCoroutine(SaveAfterMoveCompleted());
    }

    /// <summary>Waits until the party has arrived on its cell. A bump into a wall may go on, so the save places the party in the centre.</summary>
    static IEnumerator<Wait?> SaveAfterMoveCompleted()
    {
        yield return Wait.Until(() => !GridMovement.instance!.IsMoving);
        yield return Wait.EndOfFrame;
        Transform party = Game.playerObject.transform;
        Vector3 position = party.position;
        party.position = Cell.At(position).Centre with { Y = position.Y };
        SaveManager.SavePell2();
        party.position = position;
    }

    /// <summary>Empty after the loot was handed out: the fight is over then, and the enemy counts as dead in the level.</summary>
    public CombatDataForSave GetCombatDataForSave()
    {
        if (fight == null || loot == null || walkingEnemy == null)
            return new();
        CombatDataForSave record = fight.GetCombatDataForSave();
        (record.combatState, record.walkingEnemyGoName, record.lootSeed) = (combatState, walkingEnemy.name, lootSeed);
        record.numberOfDeadPlayersAtCombatStart = numberOfDeadPlayersAtCombatStart;
        return record;
    }

    /// <summary>If the level doesn't contain the enemy any more, no fight starts and the party stays in the level.</summary>
    public void ContinueCombatFromSave(CombatDataForSave record)
    {
        if (World.FindAll<WalkingEnemy>(includeInactive: true).Find(enemy => enemy.name == record.walkingEnemyGoName) is not { } opponent)
        {
            Log.Warning($"The saved fight can't be continued: there is no enemy '{record.walkingEnemyGoName}' in {World.sceneName}.");
            return;
        }
        (walkingEnemy, lootSeed) = (opponent, record.lootSeed);
        (numberOfDeadPlayersAtCombatStart, hpPercentageBeforeCombat) = (record.numberOfDeadPlayersAtCombatStart, Party.GetHpPercentageForStat());
        EnterCombatArea(opponent.combatDataSo);
        fight!.Resume(record);
        SummonEnemies();
        SwitchToCombatCamera();

        Character actingCharacter = fight.GetCurrentActingCharacter();
        if (Game.IsAllPlayerDead())
            ShowCombatLost();
        else if (fight.isOver)
            ShowCombatWinPrePanel();
        else
        {
            ShowRoundTextPopup();
            if (record.combatState == CombatState.SummoningEnemies || actingCharacter.IsDead())
                HandleNextParticipant();
            else
                BeginTurnOf(actingCharacter);   // doesn't apply poison and other effects of this turn a second time
        }
    }
}
