namespace Pell2;

/// <summary>
/// The page of the gift chest with its small stage, also used by other features that reward watching a scene. A scene fills the window, takes 30
/// seconds and can be left.
/// </summary>
public class Theatre : Component
{
    const float SceneSeconds = 30, StepSeconds = 0.6f;

    static readonly Vector3 closeCameraPosition = new(24, 3.02f, -18.75f);

    public static Theatre? instance;

    public Fader theatreGo, playGo;
    public Camera theatreCamera;
    public Text sceneSecondsText, sceneNameText;
    public List<GameObject> scenes = [], flames = [];

    /// <summary>The rest of the page, hidden during a scene.</summary>
    public Fader drawersGo;

    Action? whenWatched;
    Vector3 farCameraPosition;
    double startedAt;
    bool closesAfterScene;

    bool IsPlaying => whenWatched != null;

    protected override void OnCreated()
    {
        if (Singleton.KeepFirst(this, ref instance))
            farCameraPosition = theatreCamera.transform.position;
    }

    /// <summary>Selects a scene by number. After the last one, they repeat.</summary>
    public void SelectScene(int number)
    {
        for (int i = 0; i < scenes.Count; i++)
            scenes[i].SetActive(i == number % scenes.Count);
        sceneNameText.text = Texts.Get($"UI/SCENE_{number % scenes.Count + 1}");
    }

    /// <summary>Opens the page with the drawers.</summary>
    public void Open(int scene)
    {
        SelectScene(scene);
        drawersGo.Appear();
        playGo.gameObject.SetActive(false);
        theatreGo.Appear();
    }

    public void Close() => theatreGo.Vanish();

    public bool IsChestShown => drawersGo.gameObject.isActive;

    /// <summary>Starts a scene. The callback is only called if the player watches it to the end.</summary>
    public void Show(Action whenWatched)
    {
        closesAfterScene = !theatreGo.gameObject.isActive;
        (this.whenWatched, startedAt) = (whenWatched, GameTime.unscaledNow);
        LootOverlayManager.instance?.CloseAll();
        if (closesAfterScene)
            Open(Game.adsManager.NextScene);
        drawersGo.gameObject.SetActive(false);
        playGo.Appear();
        GameObject scene = scenes.Find(scene => scene.activeSelf)!;
        scene.SetActive(false);
        scene.SetActive(true);   // restarts the scene
        theatreCamera.transform.MoveTo(closeCameraPosition, StepSeconds).With(Ease.SineInOut).Unscaled();
        ShowTime();
    }

    protected override void OnFrame()
    {
        if (IsPlaying)
            ShowTime();
    }

    void ShowTime()
    {
        float remaining = SceneSeconds - (float)(GameTime.unscaledNow - startedAt);
        sceneSecondsText.text = $"{MathF.Ceiling(remaining)}";
        for (int i = 0; i < flames.Count; i++)
            flames[i].SetActive(remaining > SceneSeconds * (flames.Count - 1 - i) / flames.Count);
        if (remaining <= 0)
            End(whenWatched);
    }

    public void Leave_Click()
    {
        AudioManager2.UiCommonClick();
        End(() => FloatingTextManager.Say("UI/Advertisement was skipped, no reward given.", 3));
    }

    void End(Action? then)
    {
        whenWatched = null;
        playGo.Vanish();
        theatreCamera.transform.MoveTo(farCameraPosition, StepSeconds).With(Ease.SineInOut).Unscaled();
        flames.ForEach(flame => flame.SetActive(true));
        if (closesAfterScene)
            Close();
        else
            drawersGo.Appear();
        then?.Invoke();
    }
}
