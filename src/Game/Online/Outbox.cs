namespace Pell2;

/// <summary>
/// Files that the player can send: each one is saved in a folder, which then opens. For some of them, a prepared mail opens as well.
/// </summary>
public static class Outbox
{
    const string FolderName = "to send/";

    /// <summary>For bug reports. The file is also created if there is no mail address.</summary>
    public static void ReportProblem()
    {
        AnalyticsManager.CustomEvent("ReportProblem");
        string address = OnlineSettings.Current.supportMail;
        if (address != "")
            Device.Mail(address, $"Bugreport ({Device.Version}{GetEmailSubjectPostfix()} {Device.Platform})", "Explain the problem here...");
        Show("reportInfo.zip", () => SaveArchive.Pack(withHashes: false));
    }

    /// <summary>For sharing saves with other people.</summary>
    public static void ShareSaves() => Show("saveFiles.zip", () => SaveArchive.Pack(withHashes: false, withClicker: false));

    public static void MailBackup(Func<byte[]> backup)
    {
        const string Subject = "Varnholt Save Backup";
        Device.Mail("", Subject, Subject);
        Show("alphaBackup.zip", backup);
    }

    static void Show(string name, Func<byte[]> pack)
    {
        string path = DataFolder.Current.PathOf(FolderName + name);
        try
        {
            DataFolder.Current.WriteBytes(FolderName + name, pack());
            SettingsManagerUi.instance!.StartCoroutine(OpenFolderOf(path));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{name} can't be written: {error.GetType().Name}.");
            SettingsManagerUi.instance!.ShowNotice(Texts.Get("UI/BOX_FAILED"));
        }
    }

    /// <summary>If the folder can't be opened, the player sees the path of the file.</summary>
    public static IEnumerator<Wait?> OpenFolderOf(string path)
    {
        Task<bool> opening = Device.ShareFile(path);
        yield return Wait.Until(() => opening.IsCompleted);
        if (!opening.Result)
            SettingsManagerUi.instance!.ShowNotice(Texts.Get("UI/BOX_LIES_HERE", Text.Escape(path)));
    }

    /// <summary>Shows how many gems the player has bought, and part of the device id, to tell reports apart.</summary>
    public static string GetEmailSubjectPostfix()
    {
        int gems = GameManager.instance?.allTimeGemAmount ?? SaveManager.GetCurrentPermanentSaveFile().allTimeGemAmount;
        string tier = gems switch { > 7000 => ".i4", > 2999 => ".i3", > 1299 => ".i2", < 600 => ".n", _ => ".i1" };
        return $"{tier}-{Device.Id[..5]}";
    }
}
