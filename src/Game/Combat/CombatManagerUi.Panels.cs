using Pell2.StatusEffect;

namespace Pell2;

// What the screen tells about a fight: whose turn it is, what has happened, and who somebody is.
public partial class CombatManagerUi
{
    const float SlideSeconds = 0.4f, SlideWay = 100;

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

    /// <summary>What happens to the party's members is seen at once.</summary>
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

    /// <summary>What belongs to walking about makes room, and comes back.</summary>
    void SetCombatUi()
    {
        foreach (TitleRow panel in World.FindAll<TitleRow>().AsEnumerable().Reverse())   // as a hand would: what lies on top first
            panel.close?.Invoke();
        NpcManagerUi.instance!.EndTalk();
        Screen.ShowWalkingUi(false);
        combatAvatarsContainerGo.SetActive(true);
        combatLogMessagesTransform.SetActive(true);
        AudioManager2.PlayCombatMusic(fight!.participants);
    }

    void SetOutOfCombatUi()
    {
        HideFightingUi();
        Game.ResetMovementButtons();
        Screen.ShowWalkingUi(true);
    }

    void HideFightingUi()
    {
        foreach (GameObject item in (GameObject[])[combatAvatarsContainerGo, combatLogMessagesTransform, skillBarContainerGo.gameObject,
            selectPlayerMessageGo.gameObject, enemyTurnMessageGo.gameObject, enemyInfoPopupGo])
            item.SetActive(false);
        Screen.HideSkillInfoPopup();
        Screen.HideStatusEffectInfoPopup();
        area.HideLineEffects();
    }

    static void SlideIn(Fader fader, Widget widget)
    {
        fader.Appear(SlideSeconds);
        Tween.StopAll(widget);
        widget.position = new(0, -SlideWay);
        widget.MoveYTo(0, SlideSeconds).Unscaled();
    }

    // ---- News ----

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
        skillBarContainerGo.gameObject.SetActive(false);
        if (manuallySelectedEnemyForAttack.Exists())
            manuallySelectedEnemyForAttack.HideSelectedParticle();
        GetSceneObjectForEnemyCharacter(enemy)?.ShowActiveInTurnParticle();
        enemyTurnMessageAvatarImage.sprite = "Portraits/" + enemy.avatarImage;
        enemyTurnMessageNameText.text = enemy.name;
        enemyTurnMessageActionText.text = Texts.Get("UI/ENEMY_TURN");
        SlideIn(enemyTurnMessageGo, enemyTurnMessage);
    }

    /// <summary>Whoever is too early with the next skill.</summary>
    public void NotYourTurn_Click() => FloatingTextManager.Say("UI/NOT_YOUR_TURN");

    void FillParticipansAvatars()
    {
        combatAvatarsTransform.RemoveChildren();
        foreach (Character character in fight!.GetParticipantsInOrder())
            CombatAvatar.Copy<CombatAvatarUi>(combatAvatarsTransform).SetCharacter(character);
    }

    // ---- What happened ----

    void ShowCombatLogMessage(string text)
    {
        if (IsInCombat())
            CombatMessage.Copy<CombatMessageUi>(combatLogMessagesTransform).Init(text);
    }

    void CloseAllCombatMessage() => combatLogMessagesTransform.RemoveChildren();

    /// <summary>A choice of the settings; the first one hides it.</summary>
    public void ChangeCombatLogScale(int choice) =>
        combatLogMessagesTransform.Get<Widget>()!.scale = new(choice == 0 ? 0 : 0.5f + 0.1f * choice);

    double lastEnemyDamageTextTime;

    /// <summary>Over a figure. Numbers that come together stand below each other.</summary>
    public void ShowEnemyDamageTextOnUi(Transform figure, float damage, BaseSkill.DamageType damageType, float criticalMultiplier)
    {
        const float Together = 0.5f;
        EnemyDamage.Copy<EnemyDamageText>(damageNumbers)
            .Spawn(damage, figure, damageType, criticalMultiplier, isCrowded: GameTime.now - lastEnemyDamageTextTime < Together);
        lastEnemyDamageTextTime = GameTime.now;
    }

    void ShowBloodOverlay(float damage)
    {
        const float Hard = 10;
        Tween.StopAll(bloodOverlayGo);
        bloodOverlayGo.alpha = 0;
        bloodOverlayGo.gameObject.SetActive(true);
        bloodOverlayGo.FadeTo(damage > Hard ? 1 : 0.5f, 0.2f).Unscaled().Then(() => bloodOverlayGo.Vanish(0.15f));
    }

    public Fader combatLogPanelGo;
    public Text combatLogFullText;

    /// <summary>Why somebody fell can be read afterwards, too.</summary>
    public void ShowFullLog()
    {
        combatLogFullText.text = CombatLog.lines.Count == 0 ? Texts.Get("UI/COMBAT_LOG_DESC") : string.Join('\n', CombatLog.lines);
        combatLogPanelGo.Appear();
    }

    /// <summary>For whoever wants to show somebody what happened.</summary>
    public void CopyCombatLogToCliboard()
    {
        AudioManager2.UiCommonClick();
        if (CombatLog.lines.Count == 0)
            FloatingTextManager.Say("UI/COMBAT_LOG_DESC", 3);
        else if (Device.ShareText(string.Join('\n', CombatLog.lines.Select(TextLayout.WithoutMarks))))
            FloatingTextManager.Say("UI/FIGHT_LOG_COPIED");
    }

    public void CombatLogClose_Click()
    {
        AudioManager2.UiCommonClick();
        combatLogPanelGo.Vanish();
    }

    // ---- Who is this? ----

    public GameObject enemyInfoPopupGo;
    public Picture enemyInfoPopupGoEnemyImage;
    public Text enemyInfoPopupGoEnemyNameText, enemyInfoPopupGoEnemyLevelText, enemyInfoPopupGoDescriptionText, enemyInfoPopupGoResistancesText;

    public void ShowEnemyInfoPopup(Character character)
    {
        AudioManager2.InfoPopupOpen();
        enemyInfoPopupGoEnemyImage.sprite = "Portraits/" + character.avatarImage;
        enemyInfoPopupGoEnemyNameText.text = Text.Escape(character.name);
        enemyInfoPopupGoEnemyLevelText.text = $"{Texts.Get("UI/Requires level x", character.level)}   {character.GetHp():0}/{character.GetMaxHp():0}";
        enemyInfoPopupGoDescriptionText.text = string.Join('\n', Immunities(character).Concat(character.activeStatusEffects.Select(Remaining)));
        enemyInfoPopupGoDescriptionText.gameObject.SetActive(enemyInfoPopupGoDescriptionText.text != "");
        enemyInfoPopupGoResistancesText.text = string.Join('\n', Enum.GetValues<BaseSkill.DamageType>()
            .Where(type => type != BaseSkill.DamageType.HEAL && (type != BaseSkill.DamageType.PHYSICAL || character.IsEnemy))
            .Select(type => $"{GlobalGameManager.GetDamageTypeString(type)}: {Texts.Percent(character.GetCalculatedResistance(type), "0")}"));
        enemyInfoPopupGo.SetActive(true);
    }

    static IEnumerable<string> Immunities(Character character) =>
        from ability in character.enemyCharacterData?.additionalAbilities ?? []
        select Texts.Get("UI/IMMUNE_TO_X", BaseStatusEffect.NameOf($"{ability.additionalAbilityType}".Replace("ImmuneTo", "")));

    static string Remaining(BaseStatusEffect effect) => effect.lengthType == BaseStatusEffect.LengthType.Combat
        ? $"{effect.GetStatusEffectName()}: {Texts.Get("UI/Combats(s)", effect.remainingCombat)}"
        : $"{effect.GetStatusEffectName()}: {Texts.Get("UI/Turn(s)", effect.remainingTurn)}";

    public void HideEnemyInfoPopup(bool isSoundNeeded)
    {
        if (isSoundNeeded && enemyInfoPopupGo.activeSelf)
            AudioManager2.InfoPopupClose();
        enemyInfoPopupGo.SetActive(false);
    }
}
