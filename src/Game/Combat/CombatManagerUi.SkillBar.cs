namespace Pell2;

// The skill bar of the acting party member, and the targets of skills.
public partial class CombatManagerUi
{
    public Fader skillBarContainerGo;
    public Widget skillBar;
    public Picture skillBarAvatarImage;
    public Text skillBarNameText, skillBarHpText, unableToAttackText;
    public GameObject unableToAttackContGo;
    public List<SkillUi> skillBarSlots = [];
    public List<ActionPointUi> actionPointsContainerTransform = [], enemyActionPoints = [];

    void ShowCurrentPlayerSkills(Character actingCharacter)
    {
        enemyTurnMessageGo.gameObject.SetActive(false);
        skillBarAvatarImage.sprite = "Portraits/" + actingCharacter.avatarImage;
        skillBarNameText.text = Text.Escape(actingCharacter.name);
        unableToAttackContGo.SetActive(!actingCharacter.IsAbleToAttack());
        unableToAttackText.text = actingCharacter.GetUnableToAttackReason()?.GetStatusEffectName() ?? "";
        FillSkillBar();
        SlideIn(skillBarContainerGo, skillBar);
    }

    /// <summary>Also hides the information about the skill under the pointer.</summary>
    void HideSkillBar()
    {
        skillBarContainerGo.gameObject.SetActive(false);
        Gui.HideSkillInfoPopup();
        area.HideLineEffects();
    }

    /// <summary>Also called after a change of equipment, since some skills need a weapon.</summary>
    public void FillSkillBar()
    {
        for (int i = 0; i < skillBarSlots.Count; i++)
            skillBarSlots[i].SetSkill(fight!.GetCurrentActingCharacter().GetSkillAtBarPosition(i + 1));
        UpdateActionPoints();
    }

    /// <summary>Updates the action points, also those of enemies. For the party, also which skills are affordable, and the health.</summary>
    public void UpdateActionPoints()
    {
        if (fight?.GetCurrentActingCharacter() is not { } actingCharacter)
            return;
        List<ActionPointUi> points = actingCharacter.IsEnemy ? enemyActionPoints : actionPointsContainerTransform;
        for (int i = 0; i < points.Count; i++)
            points[i].UpdateUi(i + 1, actingCharacter.actionPoints, actingCharacter.GetMaxActionPoints());
        if (actingCharacter.IsEnemy)
            return;
        foreach (SkillUi slot in skillBarSlots)
            slot.UpdateUi();
        skillBarHpText.text = $"{actingCharacter.GetHp():0}/{actingCharacter.GetMaxHp():0}";
    }

    /// <summary>Explains how to end a turn if the player has too few action points for any skill.</summary>
    void EndTurnTutorialDelay()
    {
        if (CanPlayerAct && skillBarSlots.All(slot => !slot.isPayable)
            && !RestPanelManagerUi.instance!.restPanelGo.gameObject.activeSelf && Gui.openedCharacterSheet == null)
            TutorialManager.QueueLesson("BattleEndTurn");
    }

    // ---- Enemy as the target ----

    /// <summary>The current target of the party's skills.</summary>
    [NotSerialized] public Enemy? manuallySelectedEnemyForAttack;

    /// <summary>Also possible while a skill is running, for the next one. The running skill keeps its target.</summary>
    public void SelectEnemyForAttack(Enemy enemy)
    {
        if (combatState != CombatState.WaitingForPlayerAction)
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

    /// <summary>Keeps the current target while it's alive, otherwise selects the first living enemy.</summary>
    void ChooseTarget()
    {
        Enemy? target = manuallySelectedEnemyForAttack.Exists() && !manuallySelectedEnemyForAttack.character.IsDead()
            ? manuallySelectedEnemyForAttack : spawnedEnemies.Find(enemy => !enemy.character.IsDead());
        if (target != null)
            Aim(target);
    }

    /// <summary>The skill with its user and target. If the party has only one member, skills for allies target this member.</summary>
    public BaseSkill WithTarget(BaseSkill skill, Character user, bool fromScroll = false) => skill.For(user, skill switch
    {
        { skillTarget: BaseSkill.SkillTarget.SingleOpponent or BaseSkill.SkillTarget.AoeOpponent } => manuallySelectedEnemyForAttack?.character,
        { requiresTargetSelection: true } when Party.GetCharacters().Count() == 1 => user,
        _ => null,
    }, fromScroll);

    // ---- Ally as the target ----

    public Fader selectPlayerMessageGo;

    void TargetPlayerSelectionRequired(BaseSkill skill, Action? consumeScroll)
    {
        (turn!.playerSkillWaitingForSelection, turn.consumeScroll) = (skill, consumeScroll);
        AudioManager2.UiCommonClick();
        selectPlayerMessageGo.Appear(0.2f);
        Gui.HighlightMembers(true);
    }

    public void PlayerSelectedForSkillTarget(Character character)
    {
        if (IsSelectingAlly && turn!.playerSkillWaitingForSelection is { } skill)
            Use(skill.For(skill.usingCharacter, character, skill.isUsedFromScroll), turn.consumeScroll);
    }

    public void CancelPlayerSelectionClick()
    {
        if (!IsSelectingAlly)
            return;
        AudioManager2.UiCommonClick();
        DropSelection();
    }

    void DropSelection()
    {
        if (!IsSelectingAlly)
            return;
        turn!.playerSkillWaitingForSelection = null;
        selectPlayerMessageGo.Vanish(0.12f);
        Gui.HighlightMembers(false);
    }
}
