namespace Pell2;

/// <summary>
/// Copies all saves to a folder of the player's choice after every save. Runs in the background, so a slow folder never blocks the game.
/// </summary>
public class CloudSaveManager : Component
{
    const string FolderKey = "copiesFolder", KnownKey = "knownCopies";

    /// <summary>Maximum number of copies whose arrival isn't confirmed yet. The oldest are dropped.</summary>
    const int MaxUnconfirmed = 5;

    static readonly TimeSpan shutdownTimeout = TimeSpan.FromSeconds(10), readTimeout = TimeSpan.FromSeconds(5);

    public static CloudSaveManager? instance;

    /// <summary>
    /// The running file operation and the next one. Only the latest request is kept, so a folder that doesn't respond can't fill a queue.
    /// </summary>
    Task<List<SavedCopy>>? runningTask;
    Action<string>? nextOperation;

    /// <summary>True if the folder has been read since it was chosen.</summary>
    public bool isSynced { get; private set; }

    /// <summary>True if the last access to the folder failed.</summary>
    public bool hasFailed { get; private set; }

    /// <summary>The copy that is updated after each save, or null.</summary>
    public SavedCopy? newest { get; private set; }

    /// <summary>Copies by another computer or of earlier games, newest first.</summary>
    public List<SavedCopy> setAside { get; private set; } = [];

    /// <summary>Empty if the player wants no copies.</summary>
    public static string ChosenFolder => Preferences.Text(FolderKey);

    /// <summary>
    /// Stamps of copies that the current game may replace: the one last seen in the folder, then those whose arrival isn't confirmed yet.
    /// </summary>
    static string[] ReplaceableStamps
    {
        get => Preferences.Text(KnownKey).Split('\n', StringSplitOptions.RemoveEmptyEntries);
        set => Preferences.Set(KnownKey, string.Join('\n', value));
    }

    protected override void OnCreated()
    {
        if (!Singleton.KeepFirst(this, ref instance))
            return;
        gameObject.survivesSceneChange = true;
        Refresh();
    }

    public void Choose(string folder)
    {
        Preferences.Set(FolderKey, folder);
        ProtectExistingCopy();
        (isSynced, hasFailed, newest, setAside) = (false, false, null, []);
        (runningTask, nextOperation) = (null, null);   // the new folder doesn't wait for the old one
        Refresh();
    }

    /// <summary>Protects the copy in the folder from being replaced, because the next game doesn't continue it.</summary>
    public static void ProtectExistingCopy() => Preferences.Delete(KnownKey);

    // ---- Background access to the folder ----

    /// <summary>Reads the folder again, because another computer may have changed it.</summary>
    public void Refresh()
    {
        nextOperation ??= _ => { };
        StartNextOperation();
    }

    void StartNextOperation()
    {
        string folder = ChosenFolder;
        if (runningTask != null || nextOperation is not { } operation || folder == "")
            return;
        nextOperation = null;
        runningTask = Task.Run(() =>
        {
            operation(folder);
            return CopiesFolder.Find(folder);
        });
    }

    protected override void OnFrame()
    {
        if (runningTask is not { IsCompleted: true } completedTask)
            return;
        runningTask = null;
        hasFailed = completedTask.IsFaulted;
        if (hasFailed)
            Log.Warning($"The folder for copies of the saves can't be used: {completedTask.Exception!.InnerException!.GetType().Name}.");
        else
        {
            (isSynced, newest, setAside) =
                (true, completedTask.Result.Find(copy => copy.isNewest), completedTask.Result.FindAll(copy => !copy.isNewest));
            if (newest != null && Array.IndexOf(ReplaceableStamps, newest.stamp) is > 0 and var index)
                ReplaceableStamps = ReplaceableStamps[index..];
        }
        StartNextOperation();
        MainMenuManagerUi.instance?.UpdateCloudSaveState();
    }

    /// <summary>
    /// Called when the program ends. Waits for the last copy, even if the one before it has failed, but only for a limited time.
    /// </summary>
    public void Finish()
    {
        for (StartNextOperation(); runningTask != null && Task.WaitAny([runningTask], shutdownTimeout) >= 0; StartNextOperation())
            runningTask = null;
    }

    // ---- Copies ----

    public void SaveToCloud()
    {
        if (ChosenFolder == "")
            return;
        string stamp = CopiesFolder.NewStamp;
        string[] replaceableStamps = ReplaceableStamps;
        try
        {
            byte[] archive = SaveArchive.Pack(note: stamp);
            ReplaceableStamps = [.. replaceableStamps.Take(1), .. replaceableStamps.Skip(1).TakeLast(MaxUnconfirmed), stamp];
            nextOperation = folder => CopiesFolder.Put(folder, archive, replaceableStamps);
            StartNextOperation();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The save couldn't be copied: {error.GetType().Name}.");
        }
    }

    /// <summary>Replaces the local saves by those in the copy. Result and errors are those of <see cref="SaveArchive.Restore"/>.</summary>
    public List<string> DownloadAndOverwriteLocalSave(SavedCopy copy)
    {
        Task<byte[]> readTask = Task.Run(() => SaveArchive.Read(copy.path));
        if (Task.WaitAny([readTask], readTimeout) < 0)
            throw new IOException("The folder for copies of the saves didn't respond in time.");
        List<string> leftOut = SaveArchive.Restore(readTask.GetAwaiter().GetResult());
        if (copy == newest && leftOut.Count == 0)   // otherwise it contains saves that this computer doesn't have
            ReplaceableStamps = [copy.stamp];
        return leftOut;
    }
}
