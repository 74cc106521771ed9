namespace Pell2;

// What the player does in the turn of a party member, until End turn.
public partial class CombatManagerUi
{
    public Fader skillBarContainerGo;
    public Widget skillBar;
    public Picture skillBarAvatarImage;
    public Text skillBarNameText, skillBarHpText, unableToAttackText;
    public GameObject unableToAttackContGo;
    public List<SkillUi> skillBarSlots = [];
    public List<ActionPointUi> actionPointsContainerTransform = [];

    public Fader selectPlayerMessageGo;

    /// <summary>Whom the party's skills are aimed at.</summary>
    [FilledByCode] public Enemy? manuallySelectedEnemyForAttack;
    [FilledByCode] public BaseSkill? playerSkillWaitingForSelection;

    readonly List<Enemy> spawnedEnemies = [];

    /// <summary>One skill at a time, and only in one's own turn.</summary>
    public bool CanPlayerAct => combatState == CombatState.WaitingForPlayerAction && fight!.runningSkill == null;

    void BeginPlayerTurn()
    {
        isTurnUsed = !fight!.GetCurrentActingCharacter().IsAbleToAttack();
        combatState = CombatState.WaitingForPlayerAction;
        HideAllActiveEnemyPaticle();
        enemyTurnMessageGo.gameObject.SetActive(false);
        ChooseTarget();
        ShowCurrentPlayerSkills();
        if (currentCombatType == CombatType.NormalDungeon)
            StartRoutine(SaveAfterMoveCompleted());
    }

    // ---- The skill bar ----

    void ShowCurrentPlayerSkills()
    {
        Character acting = fight!.GetCurrentActingCharacter();
        skillBarAvatarImage.sprite = "Portraits/" + acting.avatarImage;
        skillBarNameText.text = Text.Escape(acting.name);
        unableToAttackContGo.SetActive(!acting.IsAbleToAttack());
        unableToAttackText.text = acting.GetUnableToAttackReason()?.GetStatusEffectName() ?? "";
        FillSkillBar();
        SlideIn(skillBarContainerGo, skillBar);
    }

    /// <summary>Also after a change of clothes, since some skills ask for a weapon.</summary>
    public void FillSkillBar()
    {
        for (int i = 0; i < skillBarSlots.Count; i++)
            skillBarSlots[i].SetSkill(fight!.GetCurrentActingCharacter().GetSkillAtBarPosition(i + 1));
        UpdateActionPoints();
    }

    /// <summary>Points, and with them what can be paid; health, too.</summary>
    public void UpdateActionPoints()
    {
        if (fight?.GetCurrentActingCharacter() is not { IsEnemy: false } acting)
            return;
        for (int i = 0; i < actionPointsContainerTransform.Count; i++)
            actionPointsContainerTransform[i].UpdateUi(i + 1, acting.actionPoints, acting.GetMaxActionPoints());
        foreach (SkillUi slot in skillBarSlots)
            slot.UpdateUi();
        skillBarHpText.text = $"{acting.GetHp():0}/{acting.GetMaxHp():0}";
    }

    // ---- The target ----

    public void SelectEnemyForAttack(Enemy enemy)
    {
        if (!CanPlayerAct)
            return;
        AudioManager2.UiCommonClick();
        Aim(enemy);
    }

    void Aim(Enemy enemy)
    {
        if (manuallySelectedEnemyForAttack.Exists())
            manuallySelectedEnemyForAttack.HideSelectedParticle();
        manuallySelectedEnemyForAttack = enemy;
        enemy.ShowSelectedParticle();
    }

    /// <summary>The old one as long as it lives, else the first who does.</summary>
    void ChooseTarget()
    {
        Enemy? target = manuallySelectedEnemyForAttack.Exists() && !manuallySelectedEnemyForAttack.character.IsDead()
            ? manuallySelectedEnemyForAttack : spawnedEnemies.Find(enemy => !enemy.character.IsDead());
        if (target != null)
            Aim(target);
    }

    // ---- Using a skill ----

    /// <summary>Begins, asks for a friend first, or says why not. A scroll is paid for when its skill begins.</summary>
    public void UseSkill(BaseSkill chosen, Action? payForScroll = null)
    {
        if (!CanPlayerAct)
            return;
        BaseSkill skill = Aimed(chosen, fight!.GetCurrentActingCharacter(), fromScroll: payForScroll != null);
        if (skill.GetRefusal() is { } reason)
            SayWhyNot(reason);
        else if (skill is { requiresTargetSelection: true, targetCharacter: null })
            TargetPlayerSelectionRequired(skill, payForScroll);
        else
            Run(skill, payForScroll);
    }

    /// <summary>Some reasons are two words, others two sentences.</summary>
    static void SayWhyNot(string reason) => FloatingTextManager.SayText(reason, Math.Max(1.5f, reason.Length / 25f));

    /// <summary>As this member would use it now. Whoever is alone is his own best friend.</summary>
    public BaseSkill Aimed(BaseSkill skill, Character user, bool fromScroll = false) => skill.For(user, skill switch
    {
        { skillTarget: BaseSkill.SkillTarget.SingleOpponent or BaseSkill.SkillTarget.AoeOpponent } => manuallySelectedEnemyForAttack?.character,
        { requiresTargetSelection: true } when Party.GetCharacters().Count() == 1 => user,
        _ => null,
    }, fromScroll);

    void Run(BaseSkill skill, Action? payForScroll)
    {
        isTurnUsed = true;
        payForScroll?.Invoke();
        skill.Preparing();
        UpdateActionPoints();
        if (skill.usingCharacter.IsInParty)
            skill.Strike();
        else
        {
            skillOfFigure = skill;
            skill.usingCharacter.Attack(skill);
        }
    }

    void SkillRunFinished(BaseSkill skill)
    {
        bool endsTurn = endsTurnAfterSkill;
        endsTurnAfterSkill = false;
        if (combatState == CombatState.End)
            return;
        if (combatState == CombatState.EnemyAction)
            StartRoutine(HandleEnemyAction());
        else
        {
            UpdateActionPoints();
            CancelCalls(nameof(ShowEndOfTurn));
            CallLater(ShowEndOfTurn, 3);
            if (endsTurn)
                PlayerEndTurnButtonClick();
        }
    }

    /// <summary>Whoever sits there with too few points for anything is told what to do next.</summary>
    void ShowEndOfTurn()
    {
        if (CanPlayerAct && fight!.GetCurrentActingCharacter() is { } acting && skillBarSlots.All(slot => !slot.isPayable)
            && !RestPanelManagerUi.instance!.restPanelGo.gameObject.activeSelf && Screen.openedCharacterSheet == null)
            TutorialManager.Teach("BattleEndTurn");
    }

    // ---- A friend as the target ----

    Action? payForWaitingScroll;

    void TargetPlayerSelectionRequired(BaseSkill skill, Action? payForScroll)
    {
        (playerSkillWaitingForSelection, payForWaitingScroll) = (skill, payForScroll);
        combatState = CombatState.WaitingForPlayersPlayerSelection;
        AudioManager2.UiCommonClick();
        selectPlayerMessageGo.Appear(0.2f);
        Screen.AskForMember(true);
    }

    public bool IsWaitingForFriend => combatState == CombatState.WaitingForPlayersPlayerSelection;

    public void PlayerSelectedForSkillTarget(Character character)
    {
        if (playerSkillWaitingForSelection is not { } skill || !IsWaitingForFriend)
            return;
        BaseSkill aimed = skill.For(skill.usingCharacter, character, skill.isUsedFromScroll);
        if (aimed.GetRefusal() is { } reason)
        {
            SayWhyNot(reason);
            return;
        }
        Action? payForScroll = payForWaitingScroll;
        DropSelection();
        Run(aimed, payForScroll);
    }

    public void CancelPlayerSelectionClick()
    {
        if (!IsWaitingForFriend)
            return;
        AudioManager2.UiCommonClick();
        DropSelection();
    }

    void DropSelection()
    {
        if (!IsWaitingForFriend)
            return;
        (playerSkillWaitingForSelection, payForWaitingScroll) = (null, null);
        combatState = CombatState.WaitingForPlayerAction;
        selectPlayerMessageGo.Vanish(0.12f);
        Screen.AskForMember(false);
    }

    // ---- End turn ----

    /// <summary>Nobody waits for the last blow to land before he presses Space.</summary>
    bool endsTurnAfterSkill;

    /// <summary>Elsewhere Space taps what is ahead, so a whole turn isn't given away at the first press.</summary>
    bool isTurnUsed;

    public void PlayerEndTurnButtonClick()
    {
        if (TutorialManager.HasJustSpoken && Input.IsHeld("Space"))
            return;
        if (Input.IsHeld("Space") && CanPlayerAct && !isTurnUsed && skillBarSlots.Any(slot => slot.isPayable))
        {
            isTurnUsed = true;
            FloatingTextManager.Say("UI/TURN_UNUSED", 2.5f);
            return;
        }
        DropSelection();
        endsTurnAfterSkill = combatState == CombatState.WaitingForPlayerAction && !CanPlayerAct;
        if (!CanPlayerAct)
            return;
        AudioManager2.UiCommonClick();
        Game.tutorialData.isBattleEndTurnCompleted = true;   // whoever has found it alone isn't told
        CombatLog.Note("End turn button used.");
        fight!.GetCurrentActingCharacter().BeforeTurnEnds();
        ParticipantTurnCompleted();
    }
}
