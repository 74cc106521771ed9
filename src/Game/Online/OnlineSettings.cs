using Newtonsoft.Json;

namespace Pell2;

/// <summary>
/// Addresses that the game can open or send data to. Features without an address are hidden. The file is part of the game's content, and a file of
/// the same name beside the saves overrides its values.
/// </summary>
public sealed class OnlineSettings
{
    const string FileName = "online.json";

    /// <summary>Null values are ignored, so the previous value stays.</summary>
    internal static readonly JsonSerializerSettings Reading = new() { NullValueHandling = NullValueHandling.Ignore };

    static OnlineSettings? loaded;
    static DataFolder? loadedFrom;

    public static OnlineSettings Current
    {
        get
        {
            if (loaded == null || loadedFrom != DataFolder.Current)
                (loaded, loadedFrom) = (Read(), DataFolder.Current);
            return loaded;
        }
    }

    /// <summary>Mail address for bug reports.</summary>
    public string supportMail = "";

    /// <summary>Addresses of the community's chat by language code, such as "en".</summary>
    public Dictionary<string, string> chat = [];
    public string socialPage = "", privacyPolicy = "", termsOfUse = "";

    /// <summary>Address where friends can get the game.</summary>
    public string game = "";

    /// <summary>Key for invitation codes. It must be the same for both players.</summary>
    public string invitePassPhrase = "", inviteSalt = "";

    /// <summary>
    /// Address of a public leaderboard for the contest, and its codes for reading and writing. Without it, local profiles are compared.
    /// </summary>
    public string contestBoard = "", contestReadCode = "", contestWriteCode = "";

    /// <summary>Address for announcements about heroes whose players agreed, and the web site with their pictures.</summary>
    public string webhookUrl = "", site = "";

    /// <summary>Code that shows the developer panel of the clicker. If it is empty, there is no panel.</summary>
    public string roadDeveloperCode = "";

    static OnlineSettings Read()
    {
        var settings = new OnlineSettings();
        JsonConvert.PopulateObject(File.ReadAllText(Content.Find(FileName)), settings);
        try
        {
            if (DataFolder.Current.TryReadText(FileName) is { } text)
                JsonConvert.PopulateObject(text, settings, Reading);
        }
        catch (JsonException error)
        {
            Log.Warning($"{FileName} can't be read: {error.Message}");
        }
        return settings;
    }

    /// <summary>The chat in the player's language, else the English one. Empty if there is none.</summary>
    public string Chat => chat.GetValueOrDefault(Texts.code) ?? chat.GetValueOrDefault("en") ?? "";
}
