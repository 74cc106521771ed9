namespace Pell2;

/// <summary>
/// Shows the one fight that can run at a time, and lets the player take part in it. The rules are those of <see cref="Fight"/>; here
/// is when things happen, and what is seen of them.
/// </summary>
public partial class CombatManagerUi : Component
{
    public enum CombatState
    {
        NotInCombat, MovingToCombatArea, SummoningEnemies, WaitingForPlayerAction, WaitingForPlayersPlayerSelection,
        EnemyAction, SummonPlayerAction, End,
    }

    public enum CombatStartType { PlayerAdvantage, EnemyAdvantage, NoAdvantage }
    public enum CombatType { NormalDungeon, Trials }

    public static CombatManagerUi? instance;

    [FilledByCode] public CombatState combatState;
    [FilledByCode] public CombatType currentCombatType;
    [FilledByCode] public CombatStartType combatStartType;

    /// <summary>None outside a fight.</summary>
    [FilledByCode] public Fight? fight;

    /// <summary>Whose fight it is; none in a trial.</summary>
    [FilledByCode] public WalkingEnemy? walkingEnemy;
    [FilledByCode] public CombatDataSo combatDataSo = new();
    [FilledByCode] public CombatArea area;
    [FilledByCode] public int lootSeed;

    int numberOfDeadPlayersAtCombatStart, hpPercentageAtCombatStart;

    static GuiManager Screen => GuiManager.instance!;

    public static bool IsInCombat() => instance is { combatState: not CombatState.NotInCombat };

    /// <summary>The eye through which the player sees the world just now.</summary>
    public static Camera GetMainCamera() => instance is { isOnStage: true } combat ? combat.area.combatCamera : Game.mainCamera;

    bool isOnStage;

    protected override void OnCreated()
    {
        if (!SingleInstance.FirstWins(this, ref instance))
            return;
        SkillEffectManager effects = Get<SkillEffectManager>()!;
        effects.getSceneObject = character => GetSceneObjectForEnemyCharacter(character)?.gameObject ?? area.FindSummon(character)?.gameObject;
        CombatLog.onShown += ShowCombatLogMessage;
    }

    protected override void OnFirstFrame() => Bag.Changed += UpdateResurrectGemAmountText;

    protected override void OnRemoved()
    {
        CombatLog.onShown -= ShowCombatLogMessage;
        WatchParty(false);
    }

    /// <summary>What happens to its members is seen at once.</summary>
    void WatchParty(bool isWatching)
    {
        foreach (Character member in fight?.participants.FindAll(character => character.IsInParty) ?? [])
        {
            member.onHurt -= MemberHurt;
            member.onHealed -= MemberHealed;
            member.onItemsChanged -= FillSkillBar;
            if (!isWatching)
                continue;
            member.onHurt += MemberHurt;
            member.onHealed += MemberHealed;
            member.onItemsChanged += FillSkillBar;
        }
    }

    void MemberHurt(float damage, BaseSkill.DamageType type, float criticalMultiplier) => ShowBloodOverlay(damage);
    void MemberHealed(float amount) => UpdateActionPoints();

    // ---- Beginning ----

    public void CombatTriggerFromEnemyDistance(WalkingEnemy enemy, CombatStartType startType)
    {
        if (Game.IsAllPlayerDead())
            return;
        (currentCombatType, walkingEnemy) = (CombatType.NormalDungeon, enemy);
        SetupAndStartCombat(enemy.combatDataSo, startType);
        StartRoutine(SaveAfterMoveCompleted());
    }

    public void CombatStartFromDailyBossLevel(CombatDataSo encounter)
    {
        (currentCombatType, walkingEnemy) = (CombatType.Trials, null);
        SetupAndStartCombat(encounter, CombatStartType.NoAdvantage);
    }

    void SetupAndStartCombat(CombatDataSo encounter, CombatStartType startType)
    {
        combatStartType = startType;
        (numberOfDeadPlayersAtCombatStart, hpPercentageAtCombatStart) = (Party.GetNumberOfDeadPlayers(), Party.GetHpPercentageForStat());
        lootSeed = GameRandom.Range(1000, 50_000_000);
        EnterCombatArea(encounter);
        fight!.Begin(ambushedBy: startType switch
        {
            CombatStartType.PlayerAdvantage => CharacterType.Player,
            CombatStartType.EnemyAdvantage => CharacterType.Enemy,
            _ => null,
        });
        SummonEnemies();
        StartRoutine(BeginFirstRound());
    }

    /// <summary>What a new fight and one from a save have in common.</summary>
    void EnterCombatArea(CombatDataSo encounter)
    {
        combatState = CombatState.MovingToCombatArea;
        combatDataSo = encounter;
        (isLootHandedOut, combatDrops) = (false, 0);
        area = World.Find(CombatArea.NameOf(encounter))!.Get<CombatArea>()!;
        SkillEffectManager effects = Get<SkillEffectManager>()!;
        effects.partyView = area.combatCamera.transform;
        effects.partyPlace = area.enemyAttackParticlePosition;

        fight = new Fight(Party, encounter.enemyData, Game.currentEliteModeLevel)
        {
            showSkill = effects.Show,
            bestiaryBonus = Bestiary.GetAdditionalDamageForEnemyType,
        };
        fight.onJoined += Spawn;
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
        roundText.text = "";   // or it would still count the rounds of the last fight
        SetCombatUi();
        AudioManager2.PlayCombatMusic(fight.participants);
        AudioManager2.StopAmbientSound();
        AudioManager2.StopAmbientTorch();
        AudioManager2.MuteEnemyStepSounds();
    }

    void SummonEnemies()
    {
        combatState = CombatState.SummoningEnemies;
        foreach (Character character in fight!.GetParticipantsInOrder())
            if (!character.IsInParty)
                Spawn(character);
        FillParticipansAvatars();
        loot = FightLoot.Generate(lootSeed, fight, combatDataSo.enemyData, combatDataSo.lootElements, wasKilledBefore: HasWonBefore,
            soulOf: Bestiary.isFound ? Bestiary.GetSoulItemForRace : null, alsoOneOf: TheContestManager.IsRunning ? TheContestManager.Things : null);
    }

    bool HasWonBefore => walkingEnemy != null && Game.levelManager.GetCurrentLevel()?.levelData.killedEnemiesV2.ContainsKey(walkingEnemy.name) == true;

    IEnumerator<Wait?> BeginFirstRound()
    {
        const float UntilLook = 0.1f, UntilStage = 0.9f, UntilPanelGoes = 0.5f, UntilFirstTurn = 0.3f;
        Transform eyes = Game.mainCamera.transform;
        Vector3 ahead = eyes.localAngles;
        ShowCombatStartPanel();
        yield return Wait.Seconds(UntilLook);   // the last step has ended by then
        if (walkingEnemy != null)
            eyes.LookTowards(walkingEnemy.transform.position, 0.25f);   // also behind them; the feet stay as they are
        yield return Wait.Seconds(UntilStage);
        SwitchToCombatCamera();
        eyes.localAngles = ahead;
        yield return Wait.Seconds(UntilPanelGoes);
        combatStartPanelGo.Vanish();
        Lessons.FightBegins();
        yield return Wait.Seconds(UntilFirstTurn);
        ShowRoundTextPopup();
        CombatLog.Note(Texts.Get("UI/ROUND_X", fight!.currentRound));
        HandleNextParticipant();
    }

    void SwitchToCombatCamera() => SwitchCamera(toStage: true);
    void SwitchToPlayerCamera() => SwitchCamera(toStage: false);

    void SwitchCamera(bool toStage)
    {
        isOnStage = toStage;
        area.combatCamera.gameObject.SetActive(toStage);
        Game.mainCamera.gameObject.SetActive(!toStage);
        foreach (Enemy enemy in spawnedEnemies)
            enemy.ShowBar(toStage);
    }

    // ---- Turns ----

    void HandleNextParticipant()
    {
        while (!fight!.isOver && !fight.BeginTurn())
            fight.ParticipantTurnCompleted();   // the dead pass
        if (fight.isOver)
            return;
        BeginTurnOf(fight.GetCurrentActingCharacter());
    }

    void BeginTurnOf(Character acting)
    {
        if (acting.IsEnemy)
            BeginEnemyTurn(acting);
        else
            BeginPlayerTurn();
        acting.ActionStart();
    }

    void ParticipantTurnCompleted()
    {
        fight!.ParticipantTurnCompleted();
        HandleNextParticipant();
    }

    void RoundBegins()
    {
        ShowRoundTextPopup();
        FillParticipansAvatars();
    }

    /// <summary>Everything that is still to come in this fight will not come any more.</summary>
    void StopTimedSteps()
    {
        StopRoutines();
        CancelCalls();
    }
}
