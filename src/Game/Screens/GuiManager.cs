namespace Pell2;

/// <summary>The user interface of a running game. It is created with the first level and stays until the player leaves for the main menu.</summary>
public partial class GuiManager : Component
{
    public static GuiManager? instance;

    /// <summary>Announcement at the top of the screen, such as the name of a level.</summary>
    public GameObject newsGo;
    public Text newsText;

    protected override void OnCreated()
    {
        if (!Singleton.KeepFirst(this, ref instance))
            return;
        gameObject.survivesSceneChange = true;
        newsGo.SetActive(false);
        Pointer.Pressed += CloseNewsAt;
    }

    protected override void OnRemoved() => Pointer.Pressed -= CloseNewsAt;

    // ---- Announcements ----

    /// <summary>Announces the level, except the first one, where lessons already show enough text.</summary>
    public void ShowLevelTitleV2()
    {
        MinimapShowLevelName();   // the large map stays open when the party changes the level
        if (!TutorialManager.IsTutorialScene())
            ShowAnnouncement(Texts.Get("Level/" + World.sceneName), isBelowPages: true);
    }

    public void ShowTeleportActivatedPopup(string text) => ShowAnnouncement(text, AudioManager2.JoinedParty);

    /// <summary>Highlights the name of a character or object in an announcement.</summary>
    public static string HighlightName(string name) => $"<color=#FF7F37>{Text.Escape(name)}</color>";

    readonly Queue<(string text, Action? sound, bool isBelowPages)> newsQueue = [];

    /// <summary>True while the loading screen would hide announcements, or while they would cover the text of a victory.</summary>
    static bool IsNewsDelayed => SceneLoadManager.isLoading || CombatManagerUi.instance?.combatState == CombatManagerUi.CombatState.End;

    /// <summary>Queues an announcement with its sound. It is shown in a later frame, when it is known whether the fight has just ended.</summary>
    /// <param name="isBelowPages">If true, open pages cover it.</param>
    public void ShowAnnouncement(string text, Action? sound = null, bool isBelowPages = false)
    {
        newsQueue.Enqueue((text, sound, isBelowPages));
        CallLater(ShowQueuedAnnouncements, 0);
    }

    public void ShowQueuedAnnouncements()
    {
        if (!newsGo.activeSelf)
            ShowNextAnnouncement();
    }

    public void ShowNextAnnouncement()
    {
        const float FadeSeconds = 0.3f, StaySeconds = 2.5f, FromTop = 93, FromTopInFight = 744;   // low enough to cover only the opponents' feet
        Fader fader = newsGo.Get<Fader>()!;
        Tween.StopAll(fader);
        newsGo.SetActive(false);
        if (IsNewsDelayed || !newsQueue.TryDequeue(out var news))
            return;
        news.sound?.Invoke();
        newsText.text = news.text;
        Widget widget = newsGo.Get<Widget>()!;
        widget.position = new(0, CombatManagerUi.IsInCombat() ? -FromTopInFight : -FromTop);
        widget.drawOrder = news.isBelowPages ? -1 : 0;
        fader.Appear(FadeSeconds).Then(() => fader.FadeTo(0, FadeSeconds).After(StaySeconds).Unscaled().Then(ShowNextAnnouncement));
    }

    /// <summary>A press closes the announcement and still reaches what lies behind.</summary>
    void CloseNewsAt(Vector2 point)
    {
        if (newsGo.isActive && newsGo.Get<Widget>()!.Contains(point))
            ShowNextAnnouncement();
    }

    public void TapAhead_Click() => Game.AfterStep(WorldTap.TapAhead);   // while the party turns, the target ahead changes every frame

    // ---- Intro ----

    /// <summary>HUD for exploration.</summary>
    public GameObject hudGo;
    public Widget inGameMenuButtonsGo;

    public void IntroStart() => ShowHud(false);
    public void IntroEnd() => ShowHud(true);

    public void ShowHud(bool isShown)
    {
        hudGo.SetActive(isShown);
        SideQuestManagerUi.instance?.ShowQuestTracker(isShown);
    }
}
