namespace Pell2;

/// <summary>
/// The one fight that can run at a time, as the player goes through it. Who strikes whom, and how hard, are the rules of <see cref="Fight"/>.
/// Here are its turns, skill by skill. How it begins, and what the player does once it is decided, have files of their own; the rest shows it.
/// </summary>
public partial class CombatManagerUi : Component
{
    /// <summary>Saves hold the numbers of these values. That's why two are still here to which no fight comes: see <see cref="combatState"/>.</summary>
    public enum CombatState
    {
        NotInCombat, MovingToCombatArea, SummoningEnemies, WaitingForPlayerAction, WaitingForPlayersPlayerSelection,
        EnemyAction, SummonPlayerAction, End,
    }

    public enum CombatStartType { PlayerAdvantage, EnemyAdvantage, NoAdvantage }
    public enum CombatType { NormalDungeon, Trials }

    public static CombatManagerUi? instance;

    /// <summary>None outside a fight.</summary>
    [FilledByCode] public Fight? fight;

    /// <summary>None before the first.</summary>
    Turn? turn;

    /// <summary>What somebody's turn has come to. All of it is forgotten with the turn.</summary>
    sealed class Turn(Character acting)
    {
        public readonly Character acting = acting;

        /// <summary>Elsewhere Space taps what is ahead, so a whole turn isn't given away at the first press.</summary>
        public bool isUsed = !acting.IsAbleToAttack();

        /// <summary>It begins as soon as the player has chosen a friend for it, and then its scroll is paid for.</summary>
        public BaseSkill? playerSkillWaitingForSelection;
        public Action? payForScroll;

        /// <summary>The turn ends after it: nobody waits for a blow to land before he presses Space.</summary>
        public BaseSkill? lastSkill;
    }

    /// <summary>How far the fight has come. Nobody sets this: it follows from the fight and the turn.</summary>
    public CombatState combatState => this switch
    {
        { fight: null }               => CombatState.NotInCombat,
        { fight.isOver: true }        => CombatState.End,
        { turn: null }                => CombatState.SummoningEnemies,
        { turn.acting.IsEnemy: true } => CombatState.EnemyAction,
        { turn.playerSkillWaitingForSelection: not null } => CombatState.WaitingForPlayersPlayerSelection,
        _                             => CombatState.WaitingForPlayerAction,
    };

    public static bool IsInCombat() => instance is { fight: not null };
    public bool IsWaitingForFriend => combatState == CombatState.WaitingForPlayersPlayerSelection;

    /// <summary>One skill at a time, and only in one's own turn.</summary>
    public bool CanPlayerAct => combatState == CombatState.WaitingForPlayerAction && fight!.runningSkill == null;

    static GuiManager Screen => GuiManager.instance!;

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

    // ---- Turns ----

    void HandleNextParticipant()
    {
        while (!fight!.isOver && !fight.BeginTurn())
            fight.ParticipantTurnCompleted();   // the dead pass
        if (!fight.isOver)
            BeginTurnOf(fight.GetCurrentActingCharacter());
    }

    void BeginTurnOf(Character acting)
    {
        turn = new(acting);
        HideAllActiveEnemyPaticle();
        if (acting.IsEnemy)
        {
            ShowEnemyTurnPanel(acting);
            StartRoutine(HandleEnemyAction());
        }
        else
        {
            ChooseTarget();
            ShowCurrentPlayerSkills(acting);
            SaveFight();
        }
        acting.ActionStart();
    }

    void ParticipantTurnCompleted()
    {
        turn!.acting.BeforeTurnEnds();
        fight!.ParticipantTurnCompleted();
        HandleNextParticipant();
    }

    /// <summary>How long opponents think, in seconds, for each of the three speeds that a player can choose.</summary>
    static readonly float[] beforeDecision = [0.5f, 0.3f, 0.1f], beforeSkill = [0.7f, 0.3f, 0.1f], beforeTurnEnds = [1.5f, 0.5f, 0.1f];

    static Wait Think(float[] seconds) => Wait.Seconds(seconds[PlayerSettings.CombatSpeed]);

    /// <summary>An opponent decides on one skill, or to leave it at that.</summary>
    IEnumerator<Wait?> HandleEnemyAction()
    {
        Character enemy = turn!.acting;
        yield return Think(beforeDecision);
        if (!enemy.IsAbleToAttack())
            enemy.ShowUnableToAttackMessage();
        BaseSkill? skill = enemy.IsAbleToAttack() ? EnemyDecisions.Choose(enemy) : null;
        enemyTurnMessageActionText.text = skill?.GetSkillName()
            ?? enemy.GetUnableToAttackReason()?.GetStatusEffectName() ?? Texts.Get("UI/ENEMY_WAITS");
        yield return Think(skill == null ? beforeTurnEnds : beforeSkill);
        if (skill == null)
            ParticipantTurnCompleted();
        else
            BeginSkill(skill);
    }

    /// <summary>The player ends the turn of a member.</summary>
    public void PlayerEndTurnButtonClick()
    {
        if (TutorialManager.HasJustSpoken && Input.IsHeld("Space"))
            return;
        if (Input.IsHeld("Space") && CanPlayerAct && !turn!.isUsed && skillBarSlots.Any(slot => slot.isPayable))
        {
            turn.isUsed = true;
            FloatingTextManager.Say("UI/TURN_UNUSED", 2.5f);
            return;
        }
        DropSelection();
        turn?.lastSkill = fight!.runningSkill;
        if (!CanPlayerAct)
            return;
        AudioManager2.UiCommonClick();
        Game.tutorialData.isBattleEndTurnCompleted = true;   // whoever has found it alone isn't told
        CombatLog.Note("End turn button used.");
        ParticipantTurnCompleted();
    }

    // ---- Skills ----

    /// <summary>A member of the party uses it. A scroll is paid for when its skill begins.</summary>
    public void UseSkill(BaseSkill chosen, Action? payForScroll = null)
    {
        if (CanPlayerAct)
            Use(Aimed(chosen, turn!.acting, fromScroll: payForScroll != null), payForScroll);
    }

    /// <summary>Says why not, asks for a friend first, or begins.</summary>
    void Use(BaseSkill skill, Action? payForScroll)
    {
        if (skill.GetRefusal() is { } reason)
            FloatingTextManager.SayText(reason, Math.Max(1.5f, reason.Length / 25f));   // some are two words, others two sentences
        else if (skill is { requiresTargetSelection: true, targetCharacter: null })
            TargetPlayerSelectionRequired(skill, payForScroll);
        else
        {
            DropSelection();
            payForScroll?.Invoke();
            BeginSkill(skill);
        }
    }

    void BeginSkill(BaseSkill skill)
    {
        turn!.isUsed = true;
        skill.Preparing();
        UpdateActionPoints();
        if (skill.usingCharacter.IsInParty)
            skill.Strike();
        else
            skill.usingCharacter.Attack(skill);   // with a figure that strikes
    }

    /// <summary>The figure's blow lands, or the spell leaves its hand.</summary>
    public void EnemyAnimationReachedTarget() => fight?.runningSkill?.Strike();

    /// <summary>Whoever has used it goes on with his turn.</summary>
    void SkillRunFinished(BaseSkill skill)
    {
        if (combatState == CombatState.EnemyAction)
            StartRoutine(HandleEnemyAction());
        else if (combatState != CombatState.End)
        {
            UpdateActionPoints();
            CancelCalls(nameof(EndTurnTutorialDelay));
            CallLater(EndTurnTutorialDelay, 3);
            if (skill == turn!.lastSkill)
                PlayerEndTurnButtonClick();
        }
    }

    // ---- The end ----

    public void AllEnemiesDead()
    {
        EndTurns();
        SaveFight();
        if (currentCombatType == CombatType.NormalDungeon)
            TellDiary("CombatAnalyticsWin");
        CallLater(ShowCombatWinPrePanel, UntilPanel);
    }

    public void AllPlayersDead()
    {
        EndTurns();
        SaveFight();
        AnalyticsManager.CustomEvent("AllPlayersDead", ("levelName", World.sceneName), ("combatDataName", FightName));
        TellDiary("CombatAnalyticsLose");
        CallLater(ShowCombatLost, UntilPanel);
    }

    string FightName => walkingEnemy?.name ?? $"{currentCombatType}";

    void TellDiary(string ending) => AnalyticsManager.CustomEvent(ending, ("combatDataName", FightName),
        ("hpPercentageBeforeCombat", hpPercentageBeforeCombat), ("deadPlayersBeforeCombat", numberOfDeadPlayersAtCombatStart),
        ("hpPercentageAfterCombat", Party.GetHpPercentageForStat()), ("deadPlayersAfterCombat", Party.GetNumberOfDeadPlayers()));

    /// <summary>Whatever somebody was about to do doesn't happen any more.</summary>
    void EndTurns()
    {
        StopRoutines();
        CancelCalls();
        fight!.EndTurns();
    }

    /// <summary>The party stands in its level again.</summary>
    void LeaveFight(bool isWon)
    {
        WatchParty(false);
        EndTurns();
        fight!.End();
        area.ClearEnemiesFromWorld();
        spawnedEnemies.Clear();
        SetOutOfCombatUi();
        SwitchToPlayerCamera();
        AudioManager2.StopCombatMusic();
        (fight, turn) = (null, null);
        CallLater(Screen.ShowWaitingNews, 0);   // a moment later it's known whether the party leaves this place
        if (currentCombatType == CombatType.Trials)
            onTrialEnded?.Invoke(isWon);
    }
}
