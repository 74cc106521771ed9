namespace Pell2;

// Displays of a fight: turn order, messages, damage and information about enemies.
public partial class CombatManagerUi
{
    const float SlideSeconds = 0.4f, SlideDistance = 100;

    public GameObject combatAvatarsContainerGo, combatAvatarsTransform;
    public Text roundText;
    public Template CombatAvatar, CombatMessage, EnemyDamage;

    public Fader combatStartPanelGo;
    public GameObject combatStartPanelEnemyAdvantageGo, combatStartPanelPlayerAdvantageGo, combatStartPanelNoAdvantageGo;

    public Fader enemyTurnMessageGo;
    public Widget enemyTurnMessage;
    public Picture enemyTurnMessageAvatarImage;
    public Text enemyTurnMessageNameText, enemyTurnMessageActionText;

    public Fader roundPopupGo;
    public Text roundPopupText;

    public GameObject combatLogMessagesTransform, damageNumbers;
    public Fader bloodOverlayGo;

    /// <summary>Subscribes to the events of the party members, or unsubscribes from them.</summary>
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

    /// <summary>Replaces the interface for walking with the one for fights.</summary>
    void SetCombatUi()
    {
        foreach (TitleBar panel in World.FindAll<TitleBar>().AsEnumerable().Reverse())   // topmost panel first
            panel.close?.Invoke();
        foreach (Fader panel in (Fader[])[TrialsManager.instance!.panelGo, GetMoreItemManagerUi.instance!.panelGo])   // they have no title bar
            panel.Vanish();
        ConfirmDialog.Close();
        NpcManagerUi.instance!.EndTalk();
        Gui.ShowWalkingUi(false);
        combatAvatarsContainerGo.SetActive(true);
        combatLogMessagesTransform.SetActive(true);
        AudioManager2.StopAmbientSound();
        AudioManager2.StopAmbientTorch();
        AudioManager2.MuteEnemyStepSounds();
        AudioManager2.PlayCombatMusic(fight!.participants);
    }

    void SetOutOfCombatUi()
    {
        HideFightingUi();
        Game.ResetMovementButtons();
        Gui.ShowWalkingUi(true);
    }

    void HideFightingUi()
    {
        foreach (GameObject panel in (GameObject[])[combatStartPanelGo.gameObject, combatAvatarsContainerGo, combatLogMessagesTransform,
            selectPlayerMessageGo.gameObject, enemyTurnMessageGo.gameObject, enemyInfoPopupGo.gameObject])
            panel.SetActive(false);
        Gui.HideStatusEffectInfoPopup();
        HideSkillBar();
    }

    static void SlideIn(Fader fader, Widget widget)
    {
        fader.Appear(SlideSeconds);
        Tween.StopAll(widget);
        widget.position = new(0, -SlideDistance);
        widget.MoveYTo(0, SlideSeconds).Unscaled();
    }

    // ---- Start, rounds and turns ----

    void ShowCombatStartPanel()
    {
        combatStartPanelEnemyAdvantageGo.SetActive(combatStartType == CombatStartType.EnemyAdvantage);
        combatStartPanelPlayerAdvantageGo.SetActive(combatStartType == CombatStartType.PlayerAdvantage);
        combatStartPanelNoAdvantageGo.SetActive(combatStartType == CombatStartType.NoAdvantage);
        combatStartPanelGo.Appear();
    }

    void ShowRoundTextPopup()
    {
        const float StaySeconds = 0.9f;
        AudioManager2.NewRound();
        roundText.text = roundPopupText.text = Texts.Get("UI/ROUND_X", fight!.currentRound);
        roundPopupGo.Appear(0.1f).Then(() => roundPopupGo.Vanish().After(StaySeconds));
    }

    void RoundBegins()
    {
        ShowRoundTextPopup();
        FillParticipansAvatars();
    }

    void ShowEnemyTurnPanel(Character enemy)
    {
        HideSkillBar();
        if (manuallySelectedEnemyForAttack.Exists())
            manuallySelectedEnemyForAttack.HideSelectedParticle();
        GetSceneObjectForEnemyCharacter(enemy)?.ShowActiveInTurnParticle();
        enemyTurnMessageAvatarImage.sprite = "Portraits/" + enemy.avatarImage;
        enemyTurnMessageNameText.text = enemy.name;
        enemyTurnMessageActionText.text = Texts.Get("UI/ENEMY_TURN");
        UpdateActionPoints();
        SlideIn(enemyTurnMessageGo, enemyTurnMessage);
    }

    /// <summary>Called for a click on a skill during the turn of another character.</summary>
    public void NotYourTurn_Click() => FloatingTextManager.Say("UI/NOT_YOUR_TURN");

    void FillParticipansAvatars()
    {
        combatAvatarsTransform.RemoveChildren();
        foreach (Character character in fight!.GetParticipantsInOrder())
            CombatAvatar.Copy<CombatAvatarUi>(combatAvatarsTransform).SetCharacter(character);
    }

    // ---- Messages and damage ----

    void ShowCombatLogMessage(string text)
    {
        if (IsInCombat())
            CombatMessage.Copy<CombatMessageUi>(combatLogMessagesTransform).Init(text);
    }

    void CloseAllCombatMessage() => combatLogMessagesTransform.RemoveChildren();

    /// <summary>Called by the settings. Choice 0 hides the messages.</summary>
    public void ChangeCombatLogScale(int choice) =>
        combatLogMessagesTransform.Get<Widget>()!.scale = new(choice == 0 ? 0 : 0.5f + 0.1f * choice);

    double lastEnemyDamageTextTime;

    /// <summary>Shows damage above a figure. Numbers in quick succession are placed below each other.</summary>
    public void ShowEnemyDamageTextOnUi(Transform figure, float damage, BaseSkill.DamageType damageType, float criticalMultiplier)
    {
        const float CrowdedSeconds = 0.5f;
        EnemyDamage.Copy<EnemyDamageText>(damageNumbers)
            .Spawn(damage, figure, damageType, criticalMultiplier, isCrowded: GameTime.now - lastEnemyDamageTextTime < CrowdedSeconds);
        lastEnemyDamageTextTime = GameTime.now;
    }

    void ShowBloodOverlay(float damage)
    {
        const float HeavyDamage = 10;
        Tween.StopAll(bloodOverlayGo);
        bloodOverlayGo.alpha = 0;
        bloodOverlayGo.gameObject.SetActive(true);
        bloodOverlayGo.FadeTo(damage > HeavyDamage ? 1 : 0.5f, 0.2f).Unscaled().Then(() => bloodOverlayGo.Vanish(0.15f));
    }

    // ---- Information about a character ----

    public EnemyInfoPopupUi enemyInfoPopupGo;

    public void ShowEnemyInfoPopup(Character character)
    {
        AudioManager2.InfoPopupOpen();
        enemyInfoPopupGo.Init(character);
    }

    public void HideEnemyInfoPopup(bool isSoundNeeded)
    {
        if (isSoundNeeded && enemyInfoPopupGo.gameObject.activeSelf)
            AudioManager2.InfoPopupClose();
        enemyInfoPopupGo.gameObject.SetActive(false);
    }
}
