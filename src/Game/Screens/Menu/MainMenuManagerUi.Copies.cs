namespace Pell2;

// Copies of the saves: an automatic one in another folder, and a manual backup.
public partial class MainMenuManagerUi
{
    const string BackupName = "alphaBackup.zip";
    const float HeightWithoutFolder = 340, CopiesHeight = 510, HeightForSetAside = 96, HeightOfCopy = 72;

    // ---- Automatic copies ----

    public Fader cloudSavePanelGo;
    public Widget copiesFrame;
    public Text copiesFolderText, cloudSavePanelHasCloudSaveText;
    public Button chooseCopiesFolderButton, stopCopiesButton, cloudSavePanelDownloadButtonGo;
    public GameObject newestCopyGo, copiesSetAsideGo;
    public List<CopySetAside> copiesSetAside = [];
    public FolderChooser folderChooser;

    static CloudSaveManager Copies => CloudSaveManager.instance!;

    public static string Shown(DateTime date) => Texts.DayAndTime(date);

    public void OpenCloudSavePanel_Click()
    {
        AudioManager2.UiCommonClick();
        Copies.Refresh();
        UpdateCloudSaveState();
        cloudSavePanelGo.Appear();
    }

    public void CloseCloudSave_Panel()
    {
        AudioManager2.UiCommonClick();
        cloudSavePanelGo.Vanish();
    }

    /// <summary>Also called when the folder has been read.</summary>
    public void UpdateCloudSaveState()
    {
        string folder = CloudSaveManager.ChosenFolder;
        copiesFolderText.text = Text.Escape(folder);
        foreach (GameObject element in (GameObject[])[copiesFolderText.gameObject, stopCopiesButton.gameObject, newestCopyGo])
            element.SetActive(folder != "");
        cloudSavePanelHasCloudSaveText.text = Copies switch
        {
            { hasFailed: true } => Texts.Get("UI/COPY_FAILED"),
            { isSynced: false } => Texts.Get("UI/Loading"),
            { newest: { } copy } => $"{Texts.Get("UI/CLOUD_SAVE_EXISTS")} {Shown(copy.when)}",
            _ => Texts.Get("UI/CLOUD_NO_SAVE"),
        };
        cloudSavePanelDownloadButtonGo.gameObject.SetActive(Copies is { hasFailed: false, newest: not null });

        List<SavedCopy> setAside = Copies.hasFailed ? [] : Copies.setAside;
        copiesSetAsideGo.SetActive(setAside.Count > 0);
        for (int i = 0; i < copiesSetAside.Count; i++)
            copiesSetAside[i].Show(setAside.ElementAtOrDefault(i), Fetch);
        copiesFrame.size = copiesFrame.size with
            { Y = folder == "" ? HeightWithoutFolder : CopiesHeight + (setAside.Count > 0 ? HeightForSetAside + setAside.Count * HeightOfCopy : 0) };
    }

    public void ChooseCopiesFolder_Click() => folderChooser.Open(folder =>
    {
        Copies.Choose(folder);
        UpdateCloudSaveState();
    });

    public void StopCopies_Click()
    {
        AudioManager2.UiCommonClick();
        Copies.Choose("");
        UpdateCloudSaveState();
    }

    public void DownloadCloudSave_Click() => Fetch(Copies.newest!);

    void Fetch(SavedCopy copy) => ConfirmDialog.Ask("UI/COPY_FETCH_ASK", "UI/COPY_FETCH", () =>
    {
        if (TryToRestore(() => Copies.DownloadAndOverwriteLocalSave(copy)))
            cloudSavePanelGo.Vanish();
    });

    /// <summary>Tells the player the result. Returns true if saves were restored.</summary>
    bool TryToRestore(Func<List<string>> restore)
    {
        try
        {
            List<string> leftOut = restore();
            UpdateMainButtons();
            ShowInfoPopup(leftOut.Count == 0 ? Texts.Get("UI/BACKUP_RESTORED") : Texts.Get("UI/RESTORED_WITHOUT", string.Join(", ", leftOut)));
            return true;
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The saves in the archive can't be restored: {error.GetType().Name}.");
            ShowInfoPopup(Texts.Get(error is InvalidDataException ? "UI/BACKUP_DAMAGED" : "UI/COPY_FAILED"));
            return false;
        }
    }

    // ---- Manual backup ----

    public Fader alphaBackupContGo;
    public Text alphaBackupContText;
    public Button makeBackupButton, restoreBackupButton, mailBackupButton;

    public void AlphaOpenBackupScreen_Click()
    {
        AudioManager2.UiCommonClick();
        UpdateBackup();
        alphaBackupContGo.Appear();
    }

    public void AlphaCloseBackupScreen_Click()
    {
        AudioManager2.UiCommonClick();
        alphaBackupContGo.Vanish();
    }

    void UpdateBackup()
    {
        DataFolder folder = DataFolder.Current;
        bool hasBackup = folder.Exists(BackupName);
        alphaBackupContText.text = hasBackup
            ? Texts.Get("UI/BACKUP_MADE_AT", Shown(folder.LastWriteUtc(BackupName).ToLocalTime())) : Texts.Get("UI/BACKUP_NONE");
        makeBackupButton.isPressable = SaveArchive.IsAnythingSaved;
        (restoreBackupButton.isPressable, mailBackupButton.isPressable) = (hasBackup, hasBackup);
    }

    public void AlphaBackupSave_Click()
    {
        AudioManager2.UiCommonClick();
        MakeBackup(mayReplaceGames: false);
    }

    /// <summary>Replaces the previous backup. Asks first if that is the last place that contains a game.</summary>
    void MakeBackup(bool mayReplaceGames)
    {
        DataFolder folder = DataFolder.Current;
        try
        {
            byte[] previous = folder.Exists(BackupName) ? folder.ReadBytes(BackupName) : [];
            byte[] backup = SaveArchive.KeepNewestCopies(SaveArchive.Pack(withClicker: false), previous);
            if (!mayReplaceGames && SaveArchive.FindReplacedGames(backup, previous) is { Count: > 0 } replacedGames)
            {
                ConfirmDialog.Ask("UI/BACKUP_REPLACES", "UI/BACKUP_MAKE", () => MakeBackup(mayReplaceGames: true),
                    string.Join("; ", replacedGames.Select(game => game == null ? Texts.Get("UI/UNREADABLE_GAME") : Describe(game))));
                return;
            }
            folder.WriteBytes(BackupName, backup);
            string damagedProfiles = string.Join(", ",
                Enumerable.Range(1, profileRows.Count).Where(SaveManager.IsDamaged).Select(profile => Texts.Get("UI/PROFILE_X", profile)));
            ShowInfoPopup(damagedProfiles == "" ? Texts.Get("UI/BACKUP_DONE") : Texts.Get("UI/BACKUP_SOME_DAMAGED", damagedProfiles));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The backup could not be written: {error.GetType().Name}.");
            ShowInfoPopup(Texts.Get("UI/BACKUP_FAILED"));
        }
        UpdateBackup();
    }

    public void AlphaRestoreSave_Click() => ConfirmDialog.Ask("UI/BACKUP_RESTORE_ASK", "UI/BACKUP_RESTORE",
        () => TryToRestore(() => SaveArchive.Restore(DataFolder.Current.ReadBytes(BackupName))));

    public void AlphaShareBackup_Click()
    {
        AudioManager2.UiCommonClick();
        Outbox.MailBackup(() => DataFolder.Current.ReadBytes(BackupName));
    }
}

/// <summary>Row for an older copy that was kept.</summary>
public class CopySetAside : Component
{
    public Text dateText;

    Action fetch = () => { };

    public void Show(SavedCopy? copy, Action<SavedCopy> whenFetched)
    {
        gameObject.SetActive(copy != null);
        if (copy != null)
            (dateText.text, fetch) = (MainMenuManagerUi.Shown(copy.when), () => whenFetched(copy));
    }

    public void Fetch_Click() => fetch();
}
