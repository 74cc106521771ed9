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
        Show("reportInfo.zip", SaveArchive.Pack(withSeals: false));
    }

    /// <summary>To anybody who wants to look at them.</summary>
    public static void ShareSaves() => Show("saveFiles.zip", SaveArchive.Pack(withSeals: false, withClicker: false));

    public static void MailBackup(byte[] backup)
    {
        const string Subject = "Varnholt Save Backup";
        Device.Mail("", Subject, Subject);
        Show("alphaBackup.zip", backup);
    }

    static void Show(string name, byte[] box)
    {
        DataFolder.Current.WriteBytes(FolderName + name, box);
        Device.ShareFile(DataFolder.Current.PathOf(FolderName + name));
    }

    /// <summary>Tells us how much of the shop somebody has used, and two reports of one computer apart.</summary>
    public static string GetEmailSubjectPostfix()
    {
        int gems = GameManager.instance?.allTimeGemAmount ?? SaveManager.GetCurrentPermanentSaveFile().allTimeGemAmount;
        string tier = gems switch { > 7000 => ".i4", > 2999 => ".i3", > 1299 => ".i2", < 600 => ".n", _ => ".i1" };
        return $"{tier}-{Device.Id[..5]}";
    }
}
