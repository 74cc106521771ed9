using System.Globalization;
using Newtonsoft.Json;

namespace Pell2;

/// <summary>
/// What can be changed without a new version of the game. The values come from a file beside the saves, or from an address that the player
/// has written into it; without either they are these. The season follows the calendar, so it turns for ever, without a server.
/// </summary>
public class OnlineServicesManager
{
    const string FileName = "configuration.json";

    static OnlineServicesManager? loaded;
    static DataFolder? loadedFrom;
    static Task<string?>? answer;

    /// <summary>Read once, when somebody asks for the first time.</summary>
    public static OnlineServicesManager instance
    {
        get
        {
            if (loaded == null || loadedFrom != DataFolder.Current)
                (loaded, loadedFrom) = (Load(), DataFolder.Current);
            if (answer is { IsCompleted: true })
            {
                loaded.ApplyRemoteSettings(answer.Result);
                answer = null;
            }
            return loaded;
        }
    }

    /// <summary>Not while an answer is on its way. What begins once, such as a season, waits for it.</summary>
    [JsonIgnore] public bool isCloudConfigLoaded => answer == null;

    // ---- The values; names are those of the file ----

    public bool isIosInAppRatingUsed, isAndroidInAppRatingUsed, isGemGivenForRating, isInGameRatingEnabled;
    public bool isAdViewingEnabled = true;
    public bool isCloudSaveEnabled = true;

    /// <summary>Nobody can donate anything here. All it could do is a word more for the largest jar.</summary>
    public bool isDonationStatueEnabled;
    public int contestId;

    /// <summary>"2026-12-31 18:00:00". Without dates, season and contest follow the calendar.</summary>
    [JsonProperty] string contestEndDate = "", seasonEndsAt = "";
    [JsonProperty("seasonId")] int chosenSeasonId;
    public int seasonRequiredGameVersion = 1;
    public int contestAvailableSecondsToPlay;
    public string contestRewardsForUi = "";
    public bool isPromo6Enabled;
    public string promo6GAFWP = "ewds";
    public int invitePlayerGemAmount;
    public int adAvailableType;
    public int adChestWatchType;
    public int dealsPopupAtStart;
    public int starterPackCollectibleSeconds = 259200;
    public int starterPackSecondDelay = 172800;
    public int firstBuyOfferPercentage = 50;
    public int gearPacksType = 1;
    public int dealVariantsType, starterPackForGemsType, adsPopupAtStart, equipmentChestType, elixirsType;
    public bool isArenaEnabled = true;
    public bool isPublicArenaAlwaysOpen;
    public string bannedPlayersFromMinigame = "";

    /// <summary>Where to ask for newer values. Only the player's own file may name it.</summary>
    [JsonProperty] string address = "";

    // ---- Season and contest ----

    static readonly DateTime firstSeason = new(2026, 1, 5, 6, 0, 0, DateTimeKind.Utc);
    static readonly TimeSpan seasonLength = TimeSpan.FromDays(28);

    static int SeasonByCalendar => Math.Max(1, (int)Math.Floor((Clock.UtcNow - firstSeason) / seasonLength) + 1);

    [JsonIgnore] public int seasonId => chosenSeasonId > 0 ? chosenSeasonId : SeasonByCalendar;
    [JsonIgnore] public DateTime SeasonEndsAt => chosenSeasonId > 0 ? ParseDateTimeFromString(seasonEndsAt) : firstSeason + SeasonByCalendar * seasonLength;

    /// <summary>The contest ends with the season.</summary>
    [JsonIgnore] public DateTime ContestEndDateTime => contestEndDate != "" ? ParseDateTimeFromString(contestEndDate) : SeasonEndsAt;

    public static DateTime ParseDateTimeFromString(string text) =>
        DateTime.TryParseExact(text, "yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture, DateTimeStyles.None, out DateTime date)
            ? DateTime.SpecifyKind(date, DateTimeKind.Utc) : DateTime.MinValue;

    // ---- Where the values come from ----

    static OnlineServicesManager Load()
    {
        var values = new OnlineServicesManager();
        answer = null;
        values.ApplyRemoteSettings(DataFolder.Current.ReadOwnText(FileName));
        if (values.address != "")
            answer = Web.Get(values.address);
        return values;
    }

    /// <summary>All of it or nothing. What a text lacks keeps its value.</summary>
    void ApplyRemoteSettings(string? text)
    {
        if (text == null)
            return;
        try
        {
            JsonConvert.PopulateObject(text, new OnlineServicesManager(), OnlineSettings.Reading);   // a wrong value spoils nothing
            JsonConvert.PopulateObject(text, this, OnlineSettings.Reading);
        }
        catch (JsonException error)
        {
            Log.Warning($"The configuration can't be read, so it stays as it is: {error.Message}");
        }
    }

    /// <summary>Whether there are scenes to watch for a reward.</summary>
    public bool IsAdWatchAvailable() => adAvailableType is 0 or 1 || adAvailableType == 2 && IsKnownPlayer;

    static bool IsKnownPlayer => Game.adsManager.NextScene > 0 || Game.dealsManager.IsBoughtAnythingEver || Game.allTimeGemAmount > 0
        || Game.firstGameStart.AddDays(2) < Clock.LocalNow;
}
