using Pell2;

namespace MinigameClicker;

/// <summary>Tutorial hints. Each opens once, when it is needed.</summary>
public class TutorialManager : Component
{
    public Fader tutorialPanelGO;
    public Text tutorialTitleText, tutorialText;

    [Saved] public bool isPanel9Showed;

    int shownPanel;
    double shownSince;
    readonly Queue<int> waitingPanels = [];

    /// <summary>Waits until the first enemy has appeared.</summary>
    public void GameStarted() => CallLater(ShowPanel1, 1.6f);

    void ShowPanel1() => Show(1);
    void ShowPanel2() => Show(2);
    public void ShowPanel3() => Show(3);

    public void ShowPanel9()
    {
        if (isPanel9Showed)
            return;
        isPanel9Showed = true;
        Show(9);
    }

    /// <summary>Only one hint is shown at a time; the others wait in a queue.</summary>
    public void Show(int panel)
    {
        if (shownPanel != 0)
        {
            waitingPanels.Enqueue(panel);
            return;
        }
        (shownPanel, shownSince) = (panel, GameTime.unscaledNow);
        AudioManager.WindowAppear();
        (tutorialTitleText.term, tutorialText.term) = ($"Minigame/TUTORIAL_{panel}", $"Minigame/TUTORIAL_{panel}_DESC");
        tutorialPanelGO.Appear();
    }

    /// <summary>
    /// Bound to the space key, which also attacks. Ignored right after the hint has opened, so that the player doesn't close it unread.
    /// </summary>
    public void CloseOnceSeen()
    {
        const float MinReadingSeconds = 1.5f;
        if (GameTime.unscaledNow - shownSince > MinReadingSeconds)
            ClosePanel();
    }

    /// <summary>Clicks that follow each other within this time belong to one series.</summary>
    const float SecondsBetweenClicks = 0.4f;
    double lastClick, seriesBegan;

    protected override void OnCreated() => Pointer.Pressed += OnPointerPressed;
    protected override void OnRemoved() => Pointer.Pressed -= OnPointerPressed;

    void OnPointerPressed(Vector2 point)
    {
        if (GameTime.unscaledNow - lastClick > SecondsBetweenClicks)
            seriesBegan = GameTime.unscaledNow;
        lastClick = GameTime.unscaledNow;
    }

    /// <summary>At first, ignores a series of quick clicks that began before the hint opened, as they were meant for what it covers.</summary>
    public void Ok_Click()
    {
        const float MaxIgnoredSeconds = 2.5f;
        double now = GameTime.unscaledNow;
        if (seriesBegan >= shownSince || now > lastClick + SecondsBetweenClicks || now > shownSince + MaxIgnoredSeconds)
            ClosePanel();
    }

    public void ClosePanel()
    {
        const float SecondsUntilSecondPanel = 4;
        AudioManager.Click();
        tutorialPanelGO.Vanish();
        if (shownPanel == 1)
            CallLater(ShowPanel2, SecondsUntilSecondPanel);
        shownPanel = 0;
        if (waitingPanels.TryDequeue(out int next))
            Show(next);
    }
}
