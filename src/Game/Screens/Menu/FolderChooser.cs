namespace Pell2;

/// <summary>Dialog for selecting a folder.</summary>
public class FolderChooser : Component
{
    static readonly EnumerationOptions visibleFolders = new()
        { AttributesToSkip = FileAttributes.Hidden | FileAttributes.System, IgnoreInaccessible = true };

    /// <summary>Timeout for reading a folder, which may be on a slow network drive.</summary>
    static readonly TimeSpan readTimeout = TimeSpan.FromSeconds(3);

    public Fader folderChooserGo;
    public Text folderChooserText;
    public RecyclingList folderChooserList;
    public Button folderChooserUpButton, folderChooserHereButton;

    Action<string> whenChosen = _ => { };
    string currentFolder = "";
    string[] subfolders = [];

    /// <summary>The parent folder. On Windows, the list of drives ("") is above the root folders.</summary>
    string? ParentFolder => currentFolder == "" ? null : Path.GetDirectoryName(currentFolder) ?? (OperatingSystem.IsWindows() ? "" : null);

    public void Open(Action<string> callback)
    {
        AudioManager2.UiCommonClick();
        whenChosen = callback;
        OpenFolder(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile));
        folderChooserGo.Appear();
    }

    void OpenFolder(string folder)
    {
        currentFolder = folder;
        try
        {
            Task<string[]> readTask = Task.Run(() => currentFolder == ""
                ? Directory.GetLogicalDrives() : Directory.GetDirectories(currentFolder, "*", visibleFolders));
            subfolders = Task.WaitAny([readTask], readTimeout) < 0 ? [] : readTask.GetAwaiter().GetResult();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            subfolders = [];
        }
        Array.Sort(subfolders, StringComparer.CurrentCultureIgnoreCase);
        folderChooserText.text = Text.Escape(currentFolder);
        folderChooserHereButton.isPressable = currentFolder != "";
        folderChooserUpButton.isPressable = ParentFolder != null;
        folderChooserList.Load(subfolders.Length, (row, index) => row.Get<FolderRow>()!.Show(subfolders[index], OpenFolder));
    }

    public void FolderChooserUp_Click()
    {
        AudioManager2.UiCommonClick2();
        OpenFolder(ParentFolder!);
    }

    public void FolderChooserHere_Click()
    {
        Close_Click();
        whenChosen(currentFolder);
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

    public void Show(string newFolder, Action<string> whenTapped)
    {
        (folder, enter) = (newFolder, whenTapped);
        string name = Path.GetFileName(newFolder);
        folderText.text = Text.Escape(name == "" ? newFolder : name);
    }

    public void Enter_Click() => enter(folder);
}
