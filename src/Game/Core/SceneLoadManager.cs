namespace Pell2;

/// <summary>Loads every scene behind a picture with a bar, and keeps game time still meanwhile. It lives as long as the program.</summary>
public class SceneLoadManager : Component
{
    /// <summary>The first picture of a place takes longer than the others. It is drawn behind the panel, and only then comes the fade.</summary>
    const float FirstPictureSeconds = 0.25f;

    public static SceneLoadManager? instance;

    /// <summary>Until the next place is there and can be seen.</summary>
    public static bool isLoading => GameTime.scale == 0;

    public GameObject loadingPanelGo;
    public Bar progressBarImage;
    public Fader canvasGroup;
    public Picture placeImage;
    public Text placeNameText;

    protected override void OnCreated()
    {
        if (SingleInstance.FirstWins(this, ref instance))
            gameObject.survivesSceneChange = true;
    }

    /// <param name="levelName">The scene.</param>
    /// <param name="whenLoaded">Once its objects are there, before their first frame.</param>
    /// <param name="whenUnloaded">Once those of the old scene are gone.</param>
    public static void Load(string levelName, Action? whenLoaded = null, Action? whenUnloaded = null) =>
        instance!.LoadScene(levelName, whenLoaded, whenUnloaded);

    void LoadScene(string levelName, Action? whenLoaded, Action? whenUnloaded)
    {
        string scene = Mapped(levelName);
        GameTime.scale = 0;
        placeImage.sprite = "Places/" + scene;
        placeNameText.text = Texts.Exists("Level/" + scene) ? Texts.Get("Level/" + scene) : "";
        progressBarImage.Jump(0);
        Tween.StopAll(canvasGroup);
        (canvasGroup.alpha, canvasGroup.blocksPointer) = (1, true);
        loadingPanelGo.SetActive(true);
        StartRoutine(LoadSceneAsync(scene, whenLoaded, whenUnloaded));
    }

    /// <summary>Names of places that older saves may hold.</summary>
    static string Mapped(string levelName) => levelName switch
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
        for (float visible = 0; visible < 1; visible = load.isDone ? Runtime.Current.Scenes.visible() : 0)
        {
            progressBarImage.Jump(Math.Max(progressBarImage.value, 0.1f + 0.9f * visible));
            yield return null;
        }
        progressBarImage.Jump(1);
        HideLoadingAnimated();
        GameTime.scale = 1;
        GuiManager.instance?.ShowNextNews();
        if (load.hasFailed)
            StayHere();
    }

    /// <summary>The scene's file is broken: the log says why.</summary>
    static void StayHere()
    {
        if (GameManager.instance is { } game)
            game.isLevelChangingInProgress = false;
        FloatingTextManager.Say("UI/WAY_BLOCKED", 3);
    }

    public void HideLoadingAnimated()
    {
        canvasGroup.blocksPointer = false;
        canvasGroup.FadeTo(0, 0.2f).With(Ease.Linear).Unscaled().After(FirstPictureSeconds).Then(() => loadingPanelGo.SetActive(false));
    }
}
