namespace Pell2;

/// <summary>
/// The opening of a new game: black bars, a flight through the chapel, a reaper that leaves, a hero who wakes up, and four sentences.
/// It can be skipped at every moment, and ends by itself at the latest with its last sentence.
/// </summary>
public class IntroManager : Component
{
    const float BarsOpen = 150, BarsGone = 140;
    const float FirstTextAfter = 1.5f;

    // When the reaper leaves, when the hero wakes up, and when the flight ends.
    const float ReaperLeavesAt = 20.5f, HeroWakesAt = 26, FlightEndsAt = 31.5f;

    static readonly (string term, float seconds)[] Sentences =
        [("UI/INTRO_1", 8), ("UI/INTRO_2", 8), ("UI/INTRO_3", 5), ("UI/INTRO_4", 5)];

    public static IntroManager? instance;

    public Widget topBg, bottomBg;
    public Text introText;
    public Fader textCG;
    public GameObject skipButton;

    /// <summary>Places in the level along which the camera flies, looking where they look.</summary>
    public GameObject? introPath;
    public GameObject? playerOnTheFloorMaleGo, playerOnTheFloorFemaleGo, reaperGo;

    Camera camera;

    protected override void OnCreated()
    {
        if (!SingleInstance.FirstWins(this, ref instance))
            return;
        introText.text = "";
        skipButton.SetActive(false);
        SetBars(BarsGone);
    }

    GameObject? SleepingHero => GameManager.instance?.playerManager.player1?.sex == 0 ? playerOnTheFloorMaleGo : playerOnTheFloorFemaleGo;

    // ---- With the opening ----

    public void ComesFromNewGame()
    {
        GameManager game = GameManager.instance!;
        game.isLevelChangingInProgress = true;
        GuiManager.instance?.IntroStart();
        AudioManager2.PlayIntroMusic();
        AudioManager2.IntroTeleportStatic();
        playerOnTheFloorMaleGo?.SetActive(SleepingHero == playerOnTheFloorMaleGo);
        playerOnTheFloorFemaleGo?.SetActive(SleepingHero == playerOnTheFloorFemaleGo);
        reaperGo?.SetActive(true);
        skipButton.SetActive(true);
        MoveBars(0, 1.5f);

        camera = game.mainCamera;
        StartRoutine(Fly());
        StartRoutine(Speak());
        CallLater(ReaperLeaves, ReaperLeavesAt);
        CallLater(HeroWakes, HeroWakesAt);
        CallLater(EndOfCameraAnim, FlightEndsAt);
    }

    IEnumerator<Wait?> Fly()
    {
        List<Transform> path = introPath?.Children.Select(point => point.transform).ToList() ?? [];
        float seconds = FlightEndsAt / Math.Max(1, path.Count - 1);
        for (int i = 0; i + 1 < path.Count; i++)
            for (float time = 0; time < seconds; time += GameTime.delta)
            {
                float share = time / seconds;
                share = share * share * (3 - 2 * share);
                camera.transform.position = Vector3.Lerp(path[i].position, path[i + 1].position, share);
                camera.transform.yaw = path[i].yaw + Angles.Difference(path[i].yaw, path[i + 1].yaw) * share;
                yield return null;
            }
    }

    IEnumerator<Wait?> Speak()
    {
        yield return Wait.Seconds(FirstTextAfter);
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

    void ReaperLeaves()
    {
        AudioManager2.StopIntroTeleportStatic();
        AudioManager2.IntroTeleport();
        reaperGo?.Get<Animator>()?.Trigger("Teleport");
        reaperGo?.Get<Figure>()?.Dissolve(1.5f).Then(() => reaperGo.SetActive(false));
    }

    void HeroWakes() => SleepingHero?.Get<Animator>()?.Trigger("WakeUp");

    public void SkipButton_Click()
    {
        AudioManager2.StopIntroVoices();
        AudioManager2.UiCommonClick();
        EndOfCameraAnim();
    }

    void EndOfCameraAnim()
    {
        SetNoIntroState();
        MoveBars(BarsOpen, 1);
        GameManager game = GameManager.instance!;
        GuiManager.instance?.IntroEnd();
        game.isLevelChangingInProgress = false;
        MinimapManager.instance?.PlayerMovementCompleted(game.playerObject.transform.position, scanAgain: true);
    }

    // ---- Without it ----

    public void ComesFromContinueGame()
    {
        SetNoIntroState();
        SetBars(BarsGone);
    }

    void SetNoIntroState()
    {
        StopRoutines();
        CancelCalls();
        Tween.StopAll(textCG);
        textCG.alpha = 0;
        skipButton.SetActive(false);
        Transform eyes = GameManager.instance!.mainCamera.transform;
        (eyes.localPosition, eyes.localAngles) = (GridMovement.EyePlace, Vector3.Zero);
        foreach (GameObject? figure in new[] { playerOnTheFloorMaleGo, playerOnTheFloorFemaleGo, reaperGo })
            figure?.SetActive(false);
        AudioManager2.StopIntroMusic();
        AudioManager2.StopIntroTeleportStatic();
        AudioManager2.PlayAmbientSound();
    }

    // ---- Bars ----

    void SetBars(float place)
    {
        Tween.StopAll(topBg);
        Tween.StopAll(bottomBg);
        (topBg.position, bottomBg.position) = (new(0, place), new(0, -place));
    }

    void MoveBars(float place, float seconds)
    {
        topBg.MoveTo(new(0, place), seconds);
        bottomBg.MoveTo(new(0, -place), seconds);
    }
}
