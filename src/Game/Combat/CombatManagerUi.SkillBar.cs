namespace Pell2;

// What a member of the party has to choose from: skills, and whom they are for.
public partial class CombatManagerUi
{
    public Fader skillBarContainerGo;
    public Widget skillBar;
    public Picture skillBarAvatarImage;
    public Text skillBarNameText, skillBarHpText, unableToAttackText;
    public GameObject unableToAttackContGo;
    public List<SkillUi> skillBarSlots = [];
    public List<ActionPointUi> actionPointsContainerTransform = [];

    void ShowCurrentPlayerSkills(Character acting)
    {
        enemyTurnMessageGo.gameObject.SetActive(false);
        skillBarAvatarImage.sprite = "Portraits/" + acting.avatarImage;
        skillBarNameText.text = Text.Escape(acting.name);
        unableToAttackContGo.SetActive(!acting.IsAbleToAttack());
        unableToAttackText.text = acting.GetUnableToAttackReason()?.GetStatusEffectName() ?? "";
        FillSkillBar();
        SlideIn(skillBarContainerGo, skillBar);
    }

    /// <summary>With all that it tells about the skill under the pointer.</summary>
    void HideSkillBar()
    {
        skillBarContainerGo.gameObject.SetActive(false);
        Screen.HideSkillInfoPopup();
        area.HideLineEffects();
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

    /// <summary>Whoever sits there with too few points for anything is told what to do next.</summary>
    void EndTurnTutorialDelay()
    {
        if (CanPlayerAct && skillBarSlots.All(slot => !slot.isPayable)
            && !RestPanelManagerUi.instance!.restPanelGo.gameObject.activeSelf && Screen.openedCharacterSheet == null)
            TutorialManager.Teach("BattleEndTurn");
    }

    // ---- An opponent as the target ----

    /// <summary>Whom the party's skills are aimed at.</summary>
    [FilledByCode] public Enemy? manuallySelectedEnemyForAttack;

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

    /// <summary>As this member would use it now. Without companions, skills for a friend are for the hero himself.</summary>
    public BaseSkill Aimed(BaseSkill skill, Character user, bool fromScroll = false) => skill.For(user, skill switch
    {
        { skillTarget: BaseSkill.SkillTarget.SingleOpponent or BaseSkill.SkillTarget.AoeOpponent } => manuallySelectedEnemyForAttack?.character,
        { requiresTargetSelection: true } when Party.GetCharacters().Count() == 1 => user,
        _ => null,
    }, fromScroll);

    // ---- A friend as the target ----

    public Fader selectPlayerMessageGo;

    void TargetPlayerSelectionRequired(BaseSkill skill, Action? payForScroll)
    {
        (turn!.playerSkillWaitingForSelection, turn.payForScroll) = (skill, payForScroll);
        AudioManager2.UiCommonClick();
        selectPlayerMessageGo.Appear(0.2f);
        Screen.AskForMember(true);
    }

    public void PlayerSelectedForSkillTarget(Character character)
    {
        if (IsWaitingForFriend && turn!.playerSkillWaitingForSelection is { } skill)
            Use(skill.For(skill.usingCharacter, character, skill.isUsedFromScroll), turn.payForScroll);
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
        turn!.playerSkillWaitingForSelection = null;
        selectPlayerMessageGo.Vanish(0.12f);
        Screen.AskForMember(false);
    }
}
