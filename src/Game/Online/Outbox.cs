namespace Pell2;

/// <summary>
/// Boxes that leave the computer in the player's own hands: they lie alone in a folder that opens, and a mail waits beside it.
/// </summary>
public static class Outbox
{
    const string FolderName = "to send/";

    /// <summary>To us. Without an address of ours the box is there all the same.</summary>
    public static void ReportProblem()
    {
        AnalyticsManager.CustomEvent("ReportProblem");
        string address = OnlineSettings.Current.supportMail;
        if (address != "")
            Device.Mail(address, $"Bugreport ({Device.Version}{GetEmailSubjectPostfix()} {Device.Platform})", "Explain the problem here...");
        Show("reportInfo.zip", () => SaveArchive.Pack(withSeals: false));
    }

    /// <summary>To anybody who wants to look at them.</summary>
    public static void ShareSaves() => Show("saveFiles.zip", () => SaveArchive.Pack(withSeals: false, withClicker: false));

    public static void MailBackup(Func<byte[]> backup)
    {
        const string Subject = "Varnholt Save Backup";
        Device.Mail("", Subject, Subject);
        Show("alphaBackup.zip", backup);
    }

    /// <summary>Where no window can open, the player is told where the box lies.</summary>
    static void Show(string name, Func<byte[]> pack)
    {
        string path = DataFolder.Current.PathOf(FolderName + name);
        try
        {
            DataFolder.Current.WriteBytes(FolderName + name, pack());
            if (!Device.ShareFile(path))
                SettingsManagerUi.instance!.ShowNotice(Texts.Get("UI/BOX_LIES_HERE", Text.Escape(path)));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The box can't be packed: {error.GetType().Name}.");
            SettingsManagerUi.instance!.ShowNotice(Texts.Get("UI/BOX_FAILED"));
        }
    }

    /// <summary>Tells us how much of the shop somebody has used, and two reports of one computer apart.</summary>
    public static string GetEmailSubjectPostfix()
    {
        int gems = GameManager.instance?.allTimeGemAmount ?? SaveManager.GetCurrentPermanentSaveFile().allTimeGemAmount;
        string tier = gems switch { > 7000 => ".i4", > 2999 => ".i3", > 1299 => ".i2", < 600 => ".n", _ => ".i1" };
        return $"{tier}-{Device.Id[..5]}";
    }
}
