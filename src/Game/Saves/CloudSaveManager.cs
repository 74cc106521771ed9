namespace Pell2;

/// <summary>
/// Leaves a copy of all saves in a folder of the player's choice, after every save. What happens in that folder happens beside the game,
/// so that a slow or missing one never holds up anything.
/// </summary>
public class CloudSaveManager : Component
{
    const string FolderKey = "copiesFolder", KnownKey = "knownCopy";

    public static CloudSaveManager? instance;

    Task<(SavedCopy? newest, SavedCopy? setAside)> look = Task.FromResult<(SavedCopy?, SavedCopy?)>(default);
    bool isLooking;

    /// <summary>Whether the folder could be read since it was chosen.</summary>
    public bool isSynced { get; private set; }

    /// <summary>The last time, the folder couldn't be reached.</summary>
    public bool hasFailed { get; private set; }

    public SavedCopy? newest { get; private set; }

    /// <summary>A copy of another computer, or of a game before the present one.</summary>
    public SavedCopy? setAside { get; private set; }

    /// <summary>Empty as long as the player wants no copies.</summary>
    public static string ChosenFolder => Preferences.Text(FolderKey);

    protected override void OnCreated()
    {
        if (!SingleInstance.FirstWins(this, ref instance))
            return;
        gameObject.survivesSceneChange = true;
        Look();
    }

    public void Choose(string folder)
    {
        Preferences.Set(FolderKey, folder);
        Preferences.Delete(KnownKey);
        (isSynced, hasFailed, newest, setAside) = (false, false, null, null);
        Look();
    }

    /// <summary>What is played from now on didn't grow from the copy that lies there, so that one is kept.</summary>
    public static void KeepCopy() => Preferences.Delete(KnownKey);

    // ---- The folder, one errand after the other ----

    void Look() => Send(_ => { });

    void Send(Action<string> errand)
    {
        string folder = ChosenFolder;
        if (folder == "")
            return;
        isLooking = true;
        look = look.ContinueWith(_ =>
        {
            errand(folder);
            return CopiesFolder.Find(folder);
        }, TaskScheduler.Default);
    }

    protected override void OnFrame()
    {
        if (!isLooking || !look.IsCompleted)
            return;
        isLooking = false;
        hasFailed = look.IsFaulted;
        if (hasFailed)
            Log.Warning($"The folder of copies can't be used: {look.Exception!.InnerException!.GetType().Name}.");
        else
            (isSynced, newest, setAside) = (true, look.Result.newest, look.Result.setAside);
        MainMenuManagerUi.instance?.UpdateCloudSaveState();
    }

    // ---- Copies ----

    public void SaveToCloud()
    {
        if (ChosenFolder == "")
            return;
        string known = Preferences.Text(KnownKey), stamp = CopiesFolder.NewStamp;
        try
        {
            byte[] box = SaveArchive.Pack(note: stamp);
            Preferences.Set(KnownKey, stamp);
            Send(folder => CopiesFolder.Put(folder, box, known));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"There is no copy of this save: {error.GetType().Name}.");
        }
    }

    /// <summary>The copy takes the place of all saves here. If it can't, the reason is thrown and nothing has changed.</summary>
    public void DownloadAndOverwriteLocalSave(SavedCopy copy)
    {
        SaveArchive.Restore(File.ReadAllBytes(copy.path));
        if (copy == newest)
            Preferences.Set(KnownKey, copy.stamp);
    }
}
