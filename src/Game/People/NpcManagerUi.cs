namespace Pell2;

/// <summary>Panels for talking and trading, shown one at a time. When the last one closes, the speaker returns to the previous activity.</summary>
public partial class NpcManagerUi : Component
{
    const float SlideDistance = 250, SlideSeconds = 0.3f, FadeSeconds = 0.2f;

    public static NpcManagerUi? instance;

    [NotSerialized] public BaseNpc openedNpc;
    TalkingNpc? talkingNpc;

    public GameObject npcTalkPanelGo, npcTalkCloseButton, npcTalkPanelTapToContinueGo, buttonsContGo;
    public Widget npcTalkPanelInnerGo;
    public Fader npcTalkMainText;
    public GameObject npcTalkSideQuestsButtonGo, npcTalkQuestNewsGo, npcTalkTradeButtonGo,
        npcTalkServicesButtonGo, npcTalkSalvageButtonGo, npcTalkLeaveButtonGo;

    protected override void OnCreated()
    {
        if (Singleton.KeepFirst(this, ref instance))
            buyMultipleSlider.Changed += BuyMultipleSliderChanged;
    }

    protected override void OnFirstFrame() => Bag.Changed += UpdateCurrenciesText;

    // ---- Talk ----

    public void OpenNpcTalkPanel(BaseNpc npc, TalkingNpc newSpeaker)
    {
        if (npcTalkPanelGo.activeSelf)
            return;
        (openedNpc, talkingNpc) = (npc, newSpeaker);
        talkingNpc.TurnToParty();
        Game.AfterStep(() =>
        {
            if (talkingNpc == newSpeaker)
                MoveCameraToSpeaker(newSpeaker.Get<Figure>()!);
        });
        AudioManager2.UiCommonClick2();
        FloatingTextManager.HideText();
        Game.ResetMovementButtons();

        npcTalkSideQuestsButtonGo.SetActive(npc.sideQuests.Count > 0);
        npcTalkQuestNewsGo.SetActive(npc.sideQuests.Exists(quest =>
            quest.GetState() == SideQuestState.GoalsReached || quest.GetState() == SideQuestState.Offered && !quest.IsWaitingForRepeat()));
        npcTalkTradeButtonGo.SetActive(npc.canTrade);
        if (npc.canTrade)
            Pictures.Prepare([PortraitOf(newSpeaker)]);
        npcTalkServicesButtonGo.SetActive(npc.canHeal || npc.canResurrect);
        npcTalkSalvageButtonGo.SetActive(npc.canSalvage);
        npcTalkCloseButton.SetActive(npc != People.Lyra);   // her introduction can't be interrupted
        npcTalkLeaveButtonGo.SetActive(false);   // not counted in the next line
        npcTalkLeaveButtonGo.SetActive(npc != People.Lyra && !buttonsContGo.Children.Any(button => button.activeSelf));

        npc.npcData.talkCount++;
        npcTalkPanelGo.SetActive(true);
        npcTalkPanelInnerGo.position = new(0, -SlideDistance);
        npcTalkPanelInnerGo.MoveYTo(0, SlideSeconds).Unscaled();
        npcTalkMainText.alpha = 1;
        ShowRow();
    }

    void ShowRow()
    {
        talkingNpc!.Gesture();
        npcTalkMainText.Get<Text>()!.text = $"<color=#F2C27A><i>{openedNpc.fancyName}:</i></color> {openedNpc.GetCurrentTalkRow()}";
        npcTalkPanelTapToContinueGo.SetActive(openedNpc.HasNextRow());
        buttonsContGo.SetActive(!openedNpc.HasNextRow());
    }

    /// <summary>Clicks during the text animation only play the sound.</summary>
    public void NextRow_Click()
    {
        if (!openedNpc.HasNextRow())
            return;
        AudioManager2.SwitchPage();
        if (Tween.IsMoving(npcTalkMainText))
            return;
        npcTalkMainText.FadeTo(0, FadeSeconds).Unscaled().Then(() =>
        {
            npcTalkMainText.FadeTo(1, FadeSeconds).Unscaled();
            ShowRow();
        });
    }

    public void CloseTalkPanelButton_Click()
    {
        AudioManager2.UiCommonClick();
        EndTalk();
    }

    /// <summary>Cancels a row that is not shown yet, together with its action.</summary>
    public void CloseNpcTalkPanel()
    {
        Tween.StopAll(npcTalkMainText);
        npcTalkPanelGo.SetActive(false);
    }

    /// <summary>Also called when a fight begins.</summary>
    public void EndTalk()
    {
        CloseNpcTalkPanel();
        if (npcServicesPanelGo.gameObject.activeSelf)
            npcServicesPanelGo.Vanish();
        if (talkingNpc.Exists())
            talkingNpc.TalkPanelClosed();
        talkingNpc = null;
        ResetCamera();
    }

    public void OpenSalvagePanel_Click()
    {
        EndTalk();
        MagicForgeManager.instance!.OpenSalvageTabAtNpc(openedNpc.fancyName);
    }

    public void QuestsButton_Click()
    {
        EndTalk();
        SideQuestManagerUi.instance!.OpenNpcSideQuestsPanel(openedNpc.fancyName, openedNpc.sideQuests);
    }
}
