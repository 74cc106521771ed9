using Pell2;

namespace Varnholt;

/// <summary>Tools for whoever builds levels. They exist only with <c>./play --developer</c>.</summary>
public sealed class DeveloperTools : Component
{
    /// <summary>Reads all content files anew.</summary>
    public static Action readAgain = () => { };

    public Text underPointer;

    protected override void OnCreated() => gameObject.survivesSceneChange = true;

    protected override void OnFrame()
    {
        GameObject? thing = Pointer.ThingBelow;
        underPointer.text = $"{World.sceneName}  {Party}  {thing?.name}  {thing?.source}";
    }

    static string Party => GridMovement.instance is { } party ? $"{Cell.At(party.transform.position)}, yaw {party.transform.yaw:0}" : "";

    /// <summary>Change a level's drawing, press F5, and see the change from where you stand.</summary>
    public void LoadAgain_Click()
    {
        readAgain();
        Vector3? place = GridMovement.instance?.transform.position;
        float yaw = GridMovement.instance?.transform.yaw ?? 0;
        SceneLoad load = World.LoadScene(World.sceneName);
        StartRoutine(GoBack());

        IEnumerator<Wait?> GoBack()
        {
            yield return Wait.Until(() => load.isDone);
            if (place is { } known)
                GridMovement.instance?.Place(known, yaw);
        }
    }

    public void WalkThroughWalls_Click() => GameManager.IsGodModeActive = !GameManager.IsGodModeActive;

    public void GoThere_Click()
    {
        if (Pointer.ThingBelow is { } thing)
            GridMovement.instance?.Place(Cell.At(thing.transform.position).Centre, GridMovement.instance.transform.yaw);
    }
}
