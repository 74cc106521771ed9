namespace Varnholt;

/// <summary>Controls the scene that is shown if the game is already running. Two games with the same saves would overwrite each other.</summary>
public sealed class AlreadyRunning : Component
{
    const float SecondsToRead = 15;

    protected override void OnFirstFrame() => CallLater(Close_Click, SecondsToRead);

    public void Close_Click() => Runtime.Current.Quit();
}
