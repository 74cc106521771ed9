namespace Pell2;

/// <summary>For scenes outside the world, such as the card table: hides and mutes the running game until the party returns.</summary>
public sealed class SuspendedGame : Component
{
    GameObject[] hiddenObjects = [];

    protected override void OnCreated()
    {
        hiddenObjects = [.. new[] { GuiManager.instance?.gameObject, GridMovement.instance?.gameObject }.OfType<GameObject>()];
        foreach (GameObject hiddenObject in hiddenObjects)
            hiddenObject.SetActive(false);
        AudioManager2.StopAmbientSound();
        AudioManager2.StopAmbientTorch();
    }

    protected override void OnRemoved()
    {
        foreach (GameObject hiddenObject in hiddenObjects)
            hiddenObject.SetActive(true);
    }
}
