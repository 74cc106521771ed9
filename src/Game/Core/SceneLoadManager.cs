namespace Pell2;

/// <summary>Loads scenes behind a loading screen, while game time is paused. Exists until the program ends.</summary>
public class SceneLoadManager : Component
{
    /// <summary>Delay before the loading screen fades out, because the first frame of a level takes longest to draw.</summary>
    const float FirstFrameSeconds = 0.25f;

    public static SceneLoadManager? instance;

    /// <summary>True until the new level is loaded and visible.</summary>
    public static bool isLoading => GameTime.scale == 0;

    /// <summary>True until the loading screen has faded out, a moment after the game continues.</summary>
    public static bool IsScreenVisible => instance!.loadingPanelGo.activeSelf;

    public GameObject loadingPanelGo;
    public Bar progressBarImage;
    public Fader canvasGroup;
    public Picture placeImage;
    public Text placeNameText;

    protected override void OnCreated()
    {
        if (Singleton.KeepFirst(this, ref instance))
            gameObject.survivesSceneChange = true;
    }

    /// <param name="levelName">Name of the scene.</param>
    /// <param name="whenLoaded">Called when the new objects exist, before their first frame.</param>
    /// <param name="whenUnloaded">Called when the objects of the old scene are removed.</param>
    public static void Load(string levelName, Action? whenLoaded = null, Action? whenUnloaded = null) =>
        instance!.LoadScene(levelName, whenLoaded, whenUnloaded);

    void LoadScene(string levelName, Action? whenLoaded, Action? whenUnloaded)
    {
        string scene = ReplaceOldName(levelName);
        GameTime.scale = 0;
        placeImage.sprite = "Places/" + scene;
        placeNameText.text = Texts.Exists("Level/" + scene) ? Texts.Get("Level/" + scene) : "";
        progressBarImage.SetImmediately(0);
        Tween.StopAll(canvasGroup);
        (canvasGroup.alpha, canvasGroup.blocksPointer) = (1, true);
        loadingPanelGo.SetActive(true);
        StartCoroutine(LoadSceneAsync(scene, whenLoaded, whenUnloaded));
    }

    /// <summary>Replaces level names that only older saves contain.</summary>
    public static string ReplaceOldName(string levelName) => levelName switch
    {
        "" or "eerieLevelHalloween" or "eerieLevelChristmas" => "level1",
        "levelPVP" => "level2",
        _ => levelName,
    };

    IEnumerator<Wait?> LoadSceneAsync(string levelName, Action? whenLoaded, Action? whenUnloaded)
    {
        yield return null;
        SceneLoad load = World.LoadScene(levelName);
        load.whenLoaded += whenLoaded;
        load.whenUnloaded += whenUnloaded;
        // When the objects exist, the renderer still prepares textures and meshes.
        for (float readyFraction = 0; readyFraction < 1; readyFraction = load.isDone ? Runtime.Current.Scenes.readyFraction() : 0)
        {
            progressBarImage.SetImmediately(Math.Max(progressBarImage.value, 0.1f + 0.9f * readyFraction));
            yield return null;
        }
        progressBarImage.SetImmediately(1);
        HideLoadingAnimated();
        GameTime.scale = 1;
        GuiManager.instance?.ShowNextAnnouncement();
        if (load.hasFailed)
            CancelLevelChange();
    }

    /// <summary>Called if the scene file is broken; the log contains the reason.</summary>
    static void CancelLevelChange()
    {
        if (GameManager.instance is { } game)
            game.isLevelChangingInProgress = false;
        FloatingTextManager.Say("UI/WAY_BLOCKED", 3);
    }

    public void HideLoadingAnimated()
    {
        canvasGroup.blocksPointer = false;
        canvasGroup.FadeTo(0, 0.2f).With(Ease.Linear).Unscaled().After(FirstFrameSeconds).Then(() => loadingPanelGo.SetActive(false));
    }
}
