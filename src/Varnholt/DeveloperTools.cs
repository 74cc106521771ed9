using Pell2;

namespace Varnholt;

/// <summary>Tools for level designers. They exist only with <c>./play --developer</c>.</summary>
public sealed class DeveloperTools : Component
{
    /// <summary>Reads all content files again.</summary>
    public static Action reload = () => { };

    public LayoutGroup toolRow;
    public GameObject underPointerNews;
    public Text underPointer;
    public Fader deleteSavesGo;

    protected override void OnCreated() => gameObject.survivesSceneChange = true;

    protected override void OnFrame()
    {
        bool isInClicker = MinigameClicker.GameManager.instance != null;   // its menu is at the bottom, and the sides are free
        toolRow.arrangement = isInClicker ? LayoutGroup.Arrangement.Column : LayoutGroup.Arrangement.Row;
        underPointerNews.SetActive(!isInClicker);
        GameObject? item = Pointer.ObjectBelow;
        underPointer.text = $"{World.sceneName}  {Party}  {item?.name}  {item?.source}";
    }

    static string Party => GridMovement.instance is { } party ? $"{Cell.At(party.transform.position)}, yaw {party.transform.yaw:0}" : "";

    /// <summary>Loads the scene again from its changed file (F5). The party stays where it is.</summary>
    public void LoadAgain_Click()
    {
        reload();
        Vector3? position = GridMovement.instance?.transform.position;
        float yaw = GridMovement.instance?.transform.yaw ?? 0;
        SceneLoad load = World.LoadScene(World.sceneName);
        StartCoroutine(GoBack());

        IEnumerator<Wait?> GoBack()
        {
            yield return Wait.Until(() => load.isDone);
            if (position is { } previousPosition)
                GridMovement.instance?.Place(previousPosition, yaw);
        }
    }

    public void WalkThroughWalls_Click() => GameManager.isGodModeSwitchedOn = !GameManager.isGodModeSwitchedOn;

    /// <summary>Starts the clicker, whatever level the hero has.</summary>
    public void SetOut_Click() => MinigameRewardManager.instance?.StartMinigameClickerButton_Click();

    public void DeleteSaves_Click() => deleteSavesGo.Appear();
    public void DeleteSavesNo_Click() => deleteSavesGo.Vanish();

    public void DeleteSavesYes_Click()
    {
        deleteSavesGo.Vanish();
        SaveManager.DeleteAllFiles();
        if (GameManager.instance is { } game)
            game.ExitToMainMenu();
        else
            SceneLoadManager.Load("mainMenu");
    }

    public void GoThere_Click()
    {
        if (Pointer.ObjectBelow is { } item)
            GridMovement.instance?.Place(Cell.At(item.transform.position).Centre, GridMovement.instance.transform.yaw);
    }
}
