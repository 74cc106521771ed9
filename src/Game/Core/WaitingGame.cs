namespace Pell2;

/// <summary>
/// Stands in scenes beside the world, such as the card table: the running game waits behind them, unseen and unheard, until its party
/// comes back.
/// </summary>
public sealed class WaitingGame : Component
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
