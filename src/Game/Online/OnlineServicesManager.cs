using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Pell2;

/// <summary>
/// Configuration that can change without a new version of the game. Values come from a file beside the saves, or from an address in that file. The
/// defaults are defined here. Seasons follow the calendar, so they need no server.
/// </summary>
public class OnlineServicesManager
{
    const string FileName = "configuration.json";

    static OnlineServicesManager? loaded;
    static DataFolder? loadedFrom;
    static Task<string?>? download;

    /// <summary>Loaded at the first access.</summary>
    public static OnlineServicesManager instance
    {
        get
        {
            if (loaded == null || loadedFrom != DataFolder.Current)
                (loaded, loadedFrom) = (Load(), DataFolder.Current);
            if (download is { IsCompleted: true })
            {
                loaded.isCloudConfigLoaded = loaded.ApplyRemoteSettings(download.Result);
                download = null;
            }
            return loaded;
        }
    }

    /// <summary>
    /// False until the values from the address have arrived. Events that happen only once, such as the start of a season, wait for them.
    /// </summary>
    [JsonIgnore] public bool isCloudConfigLoaded { get; private set; }

    // ---- Values; their names are the file format ----

    public bool isIosInAppRatingUsed, isAndroidInAppRatingUsed, isGemGivenForRating, isInGameRatingEnabled;
    public bool isAdViewingEnabled = true;
    public bool isCloudSaveEnabled = true;

    /// <summary>Donations aren't possible. If set, buying the largest jar of gems only shows an additional text.</summary>
    public bool isDonationStatueEnabled;
    public int contestId;

    /// <summary>In the format "2026-12-31 18:00:00". Without dates, season and contest follow the calendar.</summary>
    [JsonProperty] string contestEndDate = "", seasonEndsAt = "";
    [JsonProperty("seasonId")] int chosenSeasonId;
    public int seasonRequiredGameVersion = 1;
    public int contestAvailableSecondsToPlay;
    public JToken? contestRewardsForUi;   // any JSON value
    public bool isPromo6Enabled;
    public string promo6GAFWP = "ewds";
    public int invitePlayerGemAmount;
    public int adAvailableType;
    public int adChestWatchType;

    /// <summary>Deals that open by themselves: 2 starter packs, 3 starter and adventure packs, 4 adventure packs, otherwise none.</summary>
    public int dealsPopupAtStart;
    public int starterPackCollectibleSeconds = 259200;
    public int starterPackSecondDelay = 172800;
    public int firstBuyOfferPercentage = 50;
    public int gearPacksType = 1;
    public int dealVariantsType, starterPackForGemsType, adsPopupAtStart, equipmentChestType, elixirsType;
    public bool isArenaEnabled = true;
    public bool isPublicArenaAlwaysOpen;
    public string bannedPlayersFromMinigame = "";

    /// <summary>Address of newer values. It is only used if it comes from the player's own file.</summary>
    [JsonProperty] string address = "";

    // ---- Season and contest ----

    static readonly DateTime firstSeason = new(2026, 1, 5, 6, 0, 0, DateTimeKind.Utc);
    static readonly TimeSpan seasonLength = TimeSpan.FromDays(28);

    static int SeasonByCalendar => Math.Max(1, (int)Math.Floor((Clock.UtcNow - firstSeason) / seasonLength) + 1);

    [JsonIgnore] public int seasonId => chosenSeasonId > 0 ? chosenSeasonId : SeasonByCalendar;
    [JsonIgnore] public DateTime SeasonEndsAt =>
        chosenSeasonId > 0 ? ParseDateTimeFromString(seasonEndsAt) : firstSeason + SeasonByCalendar * seasonLength;

    /// <summary>The contest ends with the season, unless it has its own date.</summary>
    [JsonIgnore] public DateTime ContestEndDateTime => contestEndDate != "" ? ParseDateTimeFromString(contestEndDate) : SeasonEndsAt;

    public static DateTime ParseDateTimeFromString(string text) =>
        DateTime.TryParseExact(text, "yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture, DateTimeStyles.None, out DateTime date)
            ? DateTime.SpecifyKind(date, DateTimeKind.Utc) : DateTime.MinValue;

    // ---- Loading ----

    static OnlineServicesManager Load()
    {
        var values = new OnlineServicesManager();
        download = null;
        values.ApplyRemoteSettings(DataFolder.Current.TryReadText(FileName));
        values.isCloudConfigLoaded = values.address == "";
        if (values.address != "")
            download = Web.Get(values.address);
        return values;
    }

    /// <summary>Applies all values or none, and returns whether it has. Missing ones keep their current value.</summary>
    bool ApplyRemoteSettings(string? text)
    {
        if (text == null)
            return false;
        try
        {
            // Test first, so that an invalid value changes nothing.
            JsonConvert.PopulateObject(text, new OnlineServicesManager(), OnlineSettings.Reading);
            JsonConvert.PopulateObject(text, this, OnlineSettings.Reading);
            return true;
        }
        catch (JsonException error)
        {
            Log.Warning($"The new configuration can't be read, and the old one stays in use: {error.Message}");
            return false;
        }
    }

    /// <summary>True if scenes can be watched for a reward.</summary>
    public bool IsAdWatchAvailable() => adAvailableType is 0 or 1 || adAvailableType == 2 && IsKnownPlayer;

    static bool IsKnownPlayer => Game.adsManager.NextScene > 0 || Game.dealsManager.IsBoughtAnythingEver || Game.allTimeGemAmount > 0
        || Game.firstGameStart.AddDays(2) < Clock.LocalNow;
}
