namespace Pell2;

/// <summary>
/// Controls the current fight, of which there is at most one. The rules are in <see cref="Fight"/>. This file contains turns and skills; the other
/// files of this class contain the beginning, the end and the display of a fight.
/// </summary>
public partial class CombatManagerUi : Component
{
    /// <summary>Saved as numbers, so the order must not change. MovingToCombatArea and SummonPlayerAction are unused.</summary>
    public enum CombatState
    {
        NotInCombat, MovingToCombatArea, SummoningEnemies, WaitingForPlayerAction, WaitingForPlayersPlayerSelection,
        EnemyAction, SummonPlayerAction, End,
    }

    public enum CombatStartType { PlayerAdvantage, EnemyAdvantage, NoAdvantage }
    public enum CombatType { NormalDungeon, Trials }

    public static CombatManagerUi? instance;

    /// <summary>Null outside a fight.</summary>
    [NotSerialized] public Fight? fight;

    /// <summary>Null before the first turn.</summary>
    Turn? turn;

    /// <summary>State that is discarded at the end of a turn.</summary>
    sealed class Turn(Character actingCharacter)
    {
        public readonly Character acting = actingCharacter;
        public readonly double beganAt = GameTime.unscaledNow;

        /// <summary>While false, the first press of Space only shows a hint, because players also use Space outside of fights.</summary>
        public bool canSpaceEndTurn = !actingCharacter.IsAbleToAttack();

        /// <summary>Starts when the player has selected an ally as its target. Only then, a scroll is used up.</summary>
        public BaseSkill? playerSkillWaitingForSelection;
        public Action? consumeScroll;

        /// <summary>The turn ends after this skill: the player can press Space before the skill has finished.</summary>
        public BaseSkill? lastSkill;
    }

    /// <summary>Calculated from the fight and the turn, never set directly.</summary>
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
    public bool IsSelectingAlly => combatState == CombatState.WaitingForPlayersPlayerSelection;

    /// <summary>True during the turn of a party member while no skill is running.</summary>
    public bool CanPlayerAct => combatState == CombatState.WaitingForPlayerAction && fight!.runningSkill == null;

    protected override void OnCreated()
    {
        if (!Singleton.KeepFirst(this, ref instance))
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
            fight.ParticipantTurnCompleted();   // skips the dead
        if (!fight.isOver)
            BeginTurnOf(fight.GetCurrentActingCharacter());
    }

    void BeginTurnOf(Character actingCharacter)
    {
        turn = new(actingCharacter);
        HideAllActiveEnemyPaticle();
        if (actingCharacter.IsEnemy)
        {
            ShowEnemyTurnPanel(actingCharacter);
            StartCoroutine(HandleEnemyAction());
        }
        else
        {
            FloatingTextManager.HideText();   // such as "It isn't your turn."
            ChooseTarget();
            ShowCurrentPlayerSkills(actingCharacter);
            SaveFight();
        }
        actingCharacter.ActionStart();
    }

    void ParticipantTurnCompleted()
    {
        turn!.acting.BeforeTurnEnds();
        fight!.ParticipantTurnCompleted();
        HandleNextParticipant();
    }

    /// <summary>Pauses of enemies in seconds, for each of the three combat speeds in the settings.</summary>
    static readonly float[] decisionPauses = [0.5f, 0.3f, 0.1f], skillPauses = [0.7f, 0.3f, 0.1f], turnEndPauses = [1.5f, 0.5f, 0.1f];

    static Wait PauseEnemy(float[] seconds) => Wait.Seconds(seconds[PlayerSettings.CombatSpeed]);

    /// <summary>Lets an enemy use one skill or end its turn.</summary>
    IEnumerator<Wait?> HandleEnemyAction()
    {
        Character enemy = turn!.acting;
        yield return PauseEnemy(decisionPauses);
        if (!enemy.IsAbleToAttack())
            enemy.ShowUnableToAttackMessage();
        BaseSkill? skill = enemy.IsAbleToAttack() ? EnemyDecisions.Choose(enemy) : null;
        enemyTurnMessageActionText.text = skill?.GetSkillName()
            ?? enemy.GetUnableToAttackReason()?.GetStatusEffectName() ?? Texts.Get(enemy.actionPoints > 0 ? "UI/ENEMY_SAVES" : "UI/ENEMY_WAITS");
        yield return PauseEnemy(skill == null ? turnEndPauses : skillPauses);
        if (skill == null)
            ParticipantTurnCompleted();
        else
            BeginSkill(skill);
    }

    double endTurnClickedAt = double.NegativeInfinity;

    /// <summary>
    /// Ignores the second click of a double click, and a click that comes too early to be meant for the new turn. Space has a protection of its own.
    /// </summary>
    public void EndTurn_Click()
    {
        const float ReactionSeconds = 0.25f;
        if (!Input.IsHeld("Space"))
        {
            if (GameTime.unscaledNow < endTurnClickedAt + Pointer.DoubleClickSeconds || GameTime.unscaledNow < turn?.beganAt + ReactionSeconds)
                return;
            endTurnClickedAt = GameTime.unscaledNow;
        }
        PlayerEndTurnButtonClick();
    }

    /// <summary>Ends the turn of a party member.</summary>
    public void PlayerEndTurnButtonClick()
    {
        if (TutorialManager.HasJustClosedLesson && Input.IsHeld("Space"))
            return;
        if (Input.IsHeld("Space") && CanPlayerAct && !turn!.canSpaceEndTurn && skillBarSlots.Any(slot => slot.isPayable))
        {
            turn.canSpaceEndTurn = true;
            FloatingTextManager.Say("UI/TURN_UNUSED", 2.5f);
            return;
        }
        DropSelection();
        turn?.lastSkill = fight!.runningSkill;
        if (!CanPlayerAct)
            return;
        AudioManager2.UiCommonClick();
        Game.tutorialData.isBattleEndTurnCompleted = true;   // skips the tutorial about this button
        CombatLog.Note("End turn button used.");
        ParticipantTurnCompleted();
    }

    // ---- Skills ----

    /// <summary>Uses a skill of the acting party member. A scroll is used up when its skill starts.</summary>
    public void UseSkill(BaseSkill skill, Action? consumeScroll = null)
    {
        if (CanPlayerAct)
            Use(WithTarget(skill, turn!.acting, fromScroll: consumeScroll != null), consumeScroll);
    }

    /// <summary>Shows why the skill can't be used, asks for its target, or starts it.</summary>
    void Use(BaseSkill skill, Action? consumeScroll)
    {
        if (skill.GetRefusal() is { } reason)
            FloatingTextManager.SayText(reason, Math.Max(1.5f, reason.Length / 25f));   // longer for long texts
        else if (skill is { requiresTargetSelection: true, targetCharacter: null })
            TargetPlayerSelectionRequired(skill, consumeScroll);
        else
        {
            DropSelection();
            consumeScroll?.Invoke();
            BeginSkill(skill);
        }
    }

    void BeginSkill(BaseSkill skill)
    {
        turn!.canSpaceEndTurn = true;
        skill.Preparing();
        UpdateActionPoints();
        if (skill.usingCharacter.IsInParty)
            skill.Strike();
        else
            skill.usingCharacter.Attack(skill);   // the figure plays an animation first
    }

    /// <summary>Called by the attack animation at the moment of the hit or cast.</summary>
    public void EnemyAnimationReachedTarget() => fight?.runningSkill?.Strike();

    /// <summary>Continues the turn of the character that has used the skill.</summary>
    void SkillRunFinished(BaseSkill skill)
    {
        if (combatState == CombatState.EnemyAction && turn!.acting.IsDead())   // killed by reflected damage
            CallLater(ParticipantTurnCompleted, turnEndPauses[PlayerSettings.CombatSpeed]);
        else if (combatState == CombatState.EnemyAction)
            StartCoroutine(HandleEnemyAction());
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
            SendAnalytics("CombatAnalyticsWin");
        CallLater(ShowCombatWinPrePanel, PanelDelay);
    }

    public void AllPlayersDead()
    {
        EndTurns();
        SaveFight();
        AnalyticsManager.CustomEvent("AllPlayersDead", ("levelName", World.sceneName), ("combatDataName", FightName));
        SendAnalytics("CombatAnalyticsLose");
        CallLater(ShowCombatLost, PanelDelay);
    }

    string FightName => walkingEnemy?.name ?? $"{currentCombatType}";

    void SendAnalytics(string eventName) => AnalyticsManager.CustomEvent(eventName, ("combatDataName", FightName),
        ("hpPercentageBeforeCombat", hpPercentageBeforeCombat), ("deadPlayersBeforeCombat", numberOfDeadPlayersAtCombatStart),
        ("hpPercentageAfterCombat", Party.GetHpPercentageForStat()), ("deadPlayersAfterCombat", Party.GetNumberOfDeadPlayers()));

    /// <summary>Cancels all pending actions and marks the fight as over. It continues if the party is revived.</summary>
    void EndTurns()
    {
        StopCoroutines();
        CancelCalls();
        fight!.EndTurns();
    }

    /// <summary>Returns to the level.</summary>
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
        CallLater(Gui.ShowQueuedAnnouncements, 0);   // delayed until it's known whether the party leaves the level
        if (currentCombatType == CombatType.Trials)
            onTrialEnded?.Invoke(isWon);
    }
}
