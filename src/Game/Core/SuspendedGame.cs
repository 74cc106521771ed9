namespace Pell2;

/// <summary>For scenes outside the world, such as the card table: hides and mutes the running game until the party returns.</summary>
public sealed class SuspendedGame : Component
{
    GameObject[] hidden = [];

    protected override void OnCreated()
    {
        hidden = [.. new[] { GuiManager.instance?.gameObject, GridMovement.instance?.gameObject }.OfType<GameObject>()];
        foreach (GameObject part in hidden)
            part.SetActive(false);
        AudioManager2.StopAmbientSound();
        AudioManager2.StopAmbientTorch();
    }

    protected override void OnRemoved()
    {
        foreach (GameObject part in hidden)
            part.SetActive(true);
    }
}
