using Newtonsoft.Json;

namespace Pell2;

/// <summary>
/// Where the game can lead or write to. It has no public places yet: what has no address here isn't offered. The file lies beside the
/// game's content, and one of the same name beside the saves holds over it.
/// </summary>
public sealed class OnlineSettings
{
    const string FileName = "online.json";

    /// <summary>Whoever writes null means nothing, so what was there before holds.</summary>
    internal static readonly JsonSerializerSettings Reading = new() { NullValueHandling = NullValueHandling.Ignore };

    static OnlineSettings? read;
    static DataFolder? readFor;

    public static OnlineSettings Current
    {
        get
        {
            if (read == null || readFor != DataFolder.Current)
                (read, readFor) = (Read(), DataFolder.Current);
            return read;
        }
    }

    /// <summary>Where reports of problems go.</summary>
    public string supportMail = "";

    /// <summary>The community's chat by language, such as "en".</summary>
    public Dictionary<string, string> chat = [];
    public string socialPage = "", privacyPolicy = "", termsOfUse = "";

    /// <summary>Where a friend finds the game.</summary>
    public string game = "";

    /// <summary>Two games understand each other's codes only if these are the same in both.</summary>
    public string invitePassPhrase = "", inviteSalt = "";

    /// <summary>A public list of who has found how much: where it is, and its words for readers and for writers. Without it, the profiles here compare.</summary>
    public string contestBoard = "", contestReadCode = "", contestWriteCode = "";

    /// <summary>Where heroes are announced whose players agreed, and the web site that has their pictures.</summary>
    public string webhookUrl = "", site = "";

    /// <summary>Shows the developer panel on the road of eighty places. Without one there is none.</summary>
    public string roadDeveloperCode = "";

    static OnlineSettings Read()
    {
        var settings = new OnlineSettings();
        JsonConvert.PopulateObject(File.ReadAllText(Content.Find(FileName)), settings);
        try
        {
            if (DataFolder.Current.ReadOwnText(FileName) is { } text)
                JsonConvert.PopulateObject(text, settings, Reading);
        }
        catch (JsonException error)
        {
            Log.Warning($"{FileName} can't be read: {error.Message}");
        }
        return settings;
    }

    /// <summary>Those who speak the player's language, or else the English ones. Empty if there are none.</summary>
    public string Chat => chat.GetValueOrDefault(Texts.code) ?? chat.GetValueOrDefault("en") ?? "";
}
