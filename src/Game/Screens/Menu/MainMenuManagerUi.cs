namespace Pell2;

/// <summary>The title screen.</summary>
public class MainMenuManagerUi : Component
{
    public static MainMenuManagerUi? instance;

    public Text versionText;

    protected override void OnCreated() => SingleInstance.FirstWins(this, ref instance);

    protected override void OnFirstFrame()
    {
        AudioManager2.PlayMainMenuMusic();
        versionText.text = "v" + Device.Version;
    }

    public void QuitButtonClick() => Runtime.Current.Quit();
}
