namespace Pell2;

/// <summary>Dialog for selecting a folder.</summary>
public class FolderChooser : Component
{
    static readonly EnumerationOptions visibleOnes = new()
        { AttributesToSkip = FileAttributes.Hidden | FileAttributes.System, IgnoreInaccessible = true };

    /// <summary>Timeout for reading a folder, which may be on a slow network drive.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(3);

    public Fader folderChooserGo;
    public Text folderChooserText;
    public RecyclingList folderChooserList;
    public Button folderChooserUpButton, folderChooserHereButton;

    Action<string> whenChosen = _ => { };
    string at = "";
    string[] below = [];

    /// <summary>The parent folder. On Windows, the list of drives ("") is above the root folders.</summary>
    string? Above => at == "" ? null : Path.GetDirectoryName(at) ?? (OperatingSystem.IsWindows() ? "" : null);

    public void Open(Action<string> then)
    {
        AudioManager2.UiCommonClick();
        whenChosen = then;
        Enter(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile));
        folderChooserGo.Appear();
    }

    void Enter(string folder)
    {
        at = folder;
        try
        {
            Task<string[]> reading = Task.Run(() => at == "" ? Directory.GetLogicalDrives() : Directory.GetDirectories(at, "*", visibleOnes));
            below = Task.WaitAny([reading], patience) < 0 ? [] : reading.GetAwaiter().GetResult();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            below = [];
        }
        Array.Sort(below, StringComparer.CurrentCultureIgnoreCase);
        folderChooserText.text = Text.Escape(at);
        folderChooserHereButton.isPressable = at != "";
        folderChooserUpButton.isPressable = Above != null;
        folderChooserList.Load(below.Length, (row, index) => row.Get<FolderRow>()!.Show(below[index], Enter));
    }

    public void FolderChooserUp_Click()
    {
        AudioManager2.UiCommonClick2();
        Enter(Above!);
    }

    public void FolderChooserHere_Click()
    {
        Close_Click();
        whenChosen(at);
    }

    public void Close_Click()
    {
        AudioManager2.UiCommonClick();
        folderChooserGo.Vanish();
    }
}

public class FolderRow : Component
{
    public Text folderText;

    string folder = "";
    Action<string> enter = _ => { };

    public void Show(string shown, Action<string> whenTapped)
    {
        (folder, enter) = (shown, whenTapped);
        string name = Path.GetFileName(shown);
        folderText.text = Text.Escape(name == "" ? shown : name);
    }

    public void Enter_Click() => enter(folder);
}
