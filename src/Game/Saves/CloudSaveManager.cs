namespace Pell2;

/// <summary>
/// Leaves a copy of all saves in a folder of the player's choice, after every save. What happens in that folder happens beside the game,
/// so that a slow or missing one never holds up anything.
/// </summary>
public class CloudSaveManager : Component
{
    const string FolderKey = "copiesFolder", KnownKey = "knownCopies";

    /// <summary>Saves that may be on their way at once. Of more, the oldest are forgotten.</summary>
    const int MostOnTheirWay = 5;

    static readonly TimeSpan patienceAtTheEnd = TimeSpan.FromSeconds(10), patienceWithACopy = TimeSpan.FromSeconds(5);

    public static CloudSaveManager? instance;

    /// <summary>One errand is under way at most. Of those behind it only the latest counts, so a folder that never answers costs nothing.</summary>
    Task<List<SavedCopy>>? underWay;
    Action<string>? next;

    /// <summary>Whether the folder could be read since it was chosen.</summary>
    public bool isSynced { get; private set; }

    /// <summary>The last time, the folder couldn't be reached.</summary>
    public bool hasFailed { get; private set; }

    /// <summary>The one that follows each save, if there is one.</summary>
    public SavedCopy? newest { get; private set; }

    /// <summary>Copies of another computer, or of games before the present one; the latest first.</summary>
    public List<SavedCopy> setAside { get; private set; } = [];

    /// <summary>Empty as long as the player wants no copies.</summary>
    public static string ChosenFolder => Preferences.Text(FolderKey);

    /// <summary>
    /// The present game grew from these, so it may replace them: the one that was last seen in the folder, and those of which nobody knows
    /// yet whether they arrived.
    /// </summary>
    static string[] Known
    {
        get => Preferences.Text(KnownKey).Split('\n', StringSplitOptions.RemoveEmptyEntries);
        set => Preferences.Set(KnownKey, string.Join('\n', value));
    }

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
        KeepCopy();
        (isSynced, hasFailed, newest, setAside) = (false, false, null, []);
        (underWay, next) = (null, null);   // the new folder doesn't wait for the old one
        Look();
    }

    /// <summary>What is played from now on didn't grow from the copy that lies there, so that one is kept.</summary>
    public static void KeepCopy() => Preferences.Delete(KnownKey);

    // ---- The folder, one errand after the other ----

    /// <summary>Another computer may have been there.</summary>
    public void Look()
    {
        next ??= _ => { };
        SetOut();
    }

    void SetOut()
    {
        string folder = ChosenFolder;
        if (underWay != null || next is not { } errand || folder == "")
            return;
        next = null;
        underWay = Task.Run(() =>
        {
            errand(folder);
            return CopiesFolder.Find(folder);
        });
    }

    protected override void OnFrame()
    {
        if (underWay is not { IsCompleted: true } done)
            return;
        underWay = null;
        hasFailed = done.IsFaulted;
        if (hasFailed)
            Log.Warning($"The folder of copies can't be used: {done.Exception!.InnerException!.GetType().Name}.");
        else
        {
            (isSynced, newest, setAside) = (true, done.Result.Find(copy => copy.isNewest), done.Result.FindAll(copy => !copy.isNewest));
            if (newest != null && Array.IndexOf(Known, newest.stamp) is > 0 and var arrived)
                Known = Known[arrived..];
        }
        SetOut();
        MainMenuManagerUi.instance?.UpdateCloudSaveState();
    }

    /// <summary>The game is over, but its last save should still arrive. A folder that doesn't answer isn't waited for any longer.</summary>
    public void Finish()
    {
        try
        {
            for (SetOut(); underWay != null && underWay.Wait(patienceAtTheEnd); SetOut())
                underWay = null;
        }
        catch (AggregateException)
        {
            // It can't be reached. The saves themselves are safe, and the next one leaves a copy again.
        }
    }

    // ---- Copies ----

    public void SaveToCloud()
    {
        if (ChosenFolder == "")
            return;
        string stamp = CopiesFolder.NewStamp;
        string[] known = Known;
        try
        {
            byte[] box = SaveArchive.Pack(note: stamp);
            Known = [.. known.Take(1), .. known.Skip(1).TakeLast(MostOnTheirWay), stamp];
            next = folder => CopiesFolder.Put(folder, box, known);
            SetOut();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"There is no copy of this save: {error.GetType().Name}.");
        }
    }

    /// <summary>The copy takes the place of all saves here. If it can't, the reason is thrown and nothing has changed.</summary>
    public void DownloadAndOverwriteLocalSave(SavedCopy copy)
    {
        Task<byte[]> read = Task.Run(() => SaveArchive.Read(copy.path));
        if (Task.WaitAny([read], patienceWithACopy) < 0)
            throw new IOException("The folder doesn't answer.");
        SaveArchive.Restore(read.GetAwaiter().GetResult());
        if (copy == newest)
            Known = [copy.stamp];
    }
}
