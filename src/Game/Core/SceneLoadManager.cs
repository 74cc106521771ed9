namespace Pell2;

/// <summary>Loads every scene behind a panel with a bar, and keeps game time still meanwhile. It lives as long as the program.</summary>
public class SceneLoadManager : Component
{
    public static SceneLoadManager? instance;

    public GameObject? loadingPanelGo;
    public Bar? progressBarImage;
    public Fader? canvasGroup;

    protected override void OnCreated()
    {
        if (SingleInstance.FirstWins(this, ref instance))
            gameObject.survivesSceneChange = true;
    }

    /// <summary>With the panel where there is one; without it, just the same.</summary>
    public static void Load(string levelName)
    {
        if (instance.Exists())
            instance.LoadScene(levelName);
        else
            World.LoadScene(Mapped(levelName));
    }

    public void LoadScene(string levelName)
    {
        GameTime.scale = 0;
        progressBarImage?.Jump(0);
        if (canvasGroup != null)
        {
            Tween.StopAll(canvasGroup);
            canvasGroup.alpha = 1;
        }
        loadingPanelGo?.SetActive(true);
        StartRoutine(LoadSceneAsync(Mapped(levelName)));
    }

    /// <summary>Names of places that older saves may hold.</summary>
    static string Mapped(string levelName) => levelName switch
    {
        "" or "eerieLevelHalloween" or "eerieLevelChristmas" => "level1",
        "levelPVP" => "level2",
        _ => levelName,
    };

    IEnumerator<Wait?> LoadSceneAsync(string levelName)
    {
        yield return null;
        SceneLoad load = World.LoadScene(levelName);
        while (!load.isDone)
        {
            progressBarImage?.Jump(load.progress + 0.1f);
            yield return null;
        }
        HideLoadingAnimated();
        GameTime.scale = 1;
    }

    public void HideLoadingAnimated() =>
        canvasGroup?.FadeTo(0, 0.2f).With(Ease.Linear).Unscaled().Then(() => loadingPanelGo?.SetActive(false));
}
