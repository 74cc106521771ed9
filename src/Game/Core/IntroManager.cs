namespace Pell2;

/// <summary>
/// The intro of a new game: letterbox bars, a camera flight through the chapel, and four spoken sentences. It can be skipped at any time.
/// </summary>
public class IntroManager : Component
{
    const float OpenBarY = 150, HiddenBarY = 140;
    const float FirstTextDelay = 1.5f;

    /// <summary>The intro ends after this many seconds, even if the camera flight fails.</summary>
    const float MaxSeconds = 40;

    static readonly (string term, float seconds)[] Sentences =
        [("UI/INTRO_1", 8), ("UI/INTRO_2", 8), ("UI/INTRO_3", 5), ("UI/INTRO_4", 5)];

    public static IntroManager? instance;

    public Widget topBg, bottomBg;
    public Text introText;
    public Fader textCG;
    public GameObject skipButton;

    /// <summary>Black overlay between two camera shots.</summary>
    public Fader introDark;

    // Only set in the first level.
    public StartGameCamera? introCamera;
    public GameObject? introFigures;
    public Figure? playerInCircleGo, playerOnTheFloorGo, reaperGo;
    public Effect? reaperTeleportParticle;

    protected override void OnCreated()
    {
        if (!Singleton.KeepFirst(this, ref instance))
            return;
        introText.text = "";
        introDark.alpha = 0;
        skipButton.SetActive(false);
        SetBars(HiddenBarY);
    }

    // ---- New game, with intro ----

    public void ComesFromNewGame()
    {
        GameManager game = GameManager.instance!;
        game.isLevelChangingInProgress = true;
        GuiManager.instance?.IntroStart();
        AudioManager2.PlayIntroMusic();
        AudioManager2.IntroTeleportStatic();
        skipButton.SetActive(true);
        MoveBars(0, 1.5f);
        ShowFigures(game.playerManager.player1);
        StartCoroutine(ShowSentences());
        if (introCamera.Exists())
            StartCoroutine(introCamera.Fly(game.mainCamera, introDark, this));
        CallLater(EndOfCameraAnim, MaxSeconds);
    }

    /// <summary>Gives the lying figures the look of the selected hero.</summary>
    void ShowFigures(Character hero)
    {
        introFigures?.SetActive(true);
        foreach (Figure figure in new[] { playerInCircleGo, playerOnTheFloorGo }.OfType<Figure>())
        {
            if (FigureDefinition.Find(hero.avatarImage) != null)
                figure.body = hero.avatarImage;
            figure.Get<Animator>()!.Play("beforeWakeUp");
        }
    }

    IEnumerator<Wait?> ShowSentences()
    {
        yield return Wait.Seconds(FirstTextDelay);
        for (int i = 0; i < Sentences.Length; i++)
        {
            var (term, seconds) = Sentences[i];
            AudioManager2.PlayIntroVoiceOver(i);
            textCG.alpha = 0;
            introText.term = term;
            textCG.FadeTo(1, 1);
            yield return Wait.Seconds(seconds);
            textCG.FadeTo(0, 0.5f);
            yield return Wait.Seconds(1);
        }
    }

    /// <summary>The reaper plays its teleport animation and disappears.</summary>
    public void StartTeleport()
    {
        reaperGo?.Get<Animator>()!.Trigger("Teleport");
        CallLater(EndTeleport, 1);
    }

    void EndTeleport()
    {
        AudioManager2.IntroTeleport();
        AudioManager2.StopIntroTeleportStatic();
        reaperTeleportParticle?.Play();
        reaperGo?.Dissolve(0.5f).Then(() => reaperGo.gameObject.SetActive(false));
    }

    public void StartAwakingPlyer() => playerOnTheFloorGo?.Get<Animator>()!.Play("awake");

    double firstPress = double.NegativeInfinity;

    /// <summary>Skips at the second press within two seconds, because Space also continues dialogs.</summary>
    public void SkipAtSecondPress_Click()
    {
        const double DoublePressSeconds = 2;
        if (GameTime.unscaledNow < firstPress + DoublePressSeconds)
            SkipButton_Click();
        else
            FloatingTextManager.Say("UI/SKIP_AGAIN", (float)DoublePressSeconds);
        firstPress = GameTime.unscaledNow;
    }

    public void SkipButton_Click()
    {
        AnalyticsManager.CustomEvent("IntroCutsceneSkip");
        FloatingTextManager.HideText();
        AudioManager2.StopIntroVoices();
        AudioManager2.UiCommonClick();
        EndOfCameraAnim();
    }

    /// <summary>Ends the intro: fades in the hero's view and returns control to the player.</summary>
    public void EndOfCameraAnim()
    {
        SetNoIntroState();
        introDark.alpha = 1;
        introDark.FadeTo(0, 1).Unscaled().Then(() => TutorialManager.QueueLesson("Move"));
        MoveBars(OpenBarY, 1);
        GameManager game = GameManager.instance!;
        GuiManager.instance?.IntroEnd();
        game.isLevelChangingInProgress = false;
        MinimapManager.instance?.PlayerMovementCompleted(game.playerObject.transform.position, scanAgain: true);
    }

    // ---- Loaded game, without intro ----

    public void ComesFromContinueGame()
    {
        SetNoIntroState();
        SetBars(HiddenBarY);
    }

    void SetNoIntroState()
    {
        StopCoroutines();
        CancelCalls();
        foreach (Component animated in (Component[])[textCG, introDark, topBg, bottomBg])
            Tween.StopAll(animated);
        textCG.alpha = introDark.alpha = 0;
        skipButton.SetActive(false);
        Transform cameraTransform = Game.mainCamera.transform;
        (cameraTransform.localPosition, cameraTransform.localAngles) = (GridMovement.CameraOffset, new(GridMovement.LookUpPitch, 0, 0));
        GridMovement.instance!.isLookingDown = false;
        if (introFigures.Exists())
            introFigures.SetActive(false);
        AudioManager2.StopIntroMusic();
        AudioManager2.StopIntroTeleportStatic();
        AudioManager2.PlayAmbientSound();
    }

    // ---- Bars ----

    void SetBars(float y) => (topBg.position, bottomBg.position) = (new(0, y), new(0, -y));

    /// <summary>Unscaled, because a lesson may pause the game meanwhile.</summary>
    void MoveBars(float y, float seconds)
    {
        topBg.MoveTo(new(0, y), seconds).Unscaled();
        bottomBg.MoveTo(new(0, -y), seconds).Unscaled();
    }
}
