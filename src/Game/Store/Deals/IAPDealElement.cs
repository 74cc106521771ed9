using Newtonsoft.Json;

namespace Pell2;

public enum DealFamily { Starter, SecondStarter, Adventure, Storage, Healing, Other }

/// <summary>Newcomers have never bought anything.</summary>
public enum DealAudience { Everybody, Newcomers, Regulars }

/// <summary>The separator stands before what comes on top.</summary>
public enum DealContent { InventorySpace, StorageSpace, Gem, Gold, COMMON_ITEM, FREE_SEPARATOR }

/// <summary>What a deal holds, in the order in which it lies there.</summary>
public sealed record DealElementItem(DealContent Type, int Amount, int ItemId = 0);

/// <summary>A bundle that lies on the counter for a while, and perhaps comes back. Only when and how often is saved.</summary>
[JsonObject(MemberSerialization.OptIn)]
public class IAPDealElement
{
    public const string Free = "free";

    [JsonProperty] public int id;
    [JsonProperty] public DateTime lastPopupTime;
    [JsonProperty] public int buyCount;
    [JsonProperty] public int buyCountPerInterval;
    [JsonProperty] public DateTime lastBoughtDateTime;
    [JsonProperty] public bool isStarted;
    [JsonProperty] public DateTime startTime;
    [JsonProperty] public bool isEnded;
    [JsonProperty] public DateTime endTime;
    [JsonProperty] public int cooldownSeconds;

    /// <summary>Its name is followed by a number.</summary>
    public string term = "";
    public int number;
    public DealFamily family;
    public DealAudience audience;

    /// <summary>A product of the store, or <see cref="Free"/>.</summary>
    public string priceKey = Free;
    public int favours, discount;

    /// <summary>Until it ends, and then until it may come back. What never comes back has no second one.</summary>
    public int collectibleSeconds, cooldownSecondsMin, cooldownSecondsMax;

    /// <summary>Ever, with 0 for no limit, and while it lies there.</summary>
    public int buyableCount, buyableCountPerInterval;

    /// <summary>Who or what stands behind the counter.</summary>
    public string bgImage = "";
    public List<DealElementItem> items = [];

    public string Name => $"{Texts.Get(term)} {number}";

    /// <summary>Jars are blue, medicine is red, and gifts are yellow.</summary>
    static readonly Dictionary<string, string> nameColours = new() { ["IAP_chest1"] = "3EB3FF", ["IAP_chest3"] = "E30914", ["IAP_fruit_chest"] = "FFFE40" };

    public string ColouredName => $"<color=#{nameColours.GetValueOrDefault(bgImage, "FFB700")}>{Name}</color>";

    public bool IsFree => priceKey == Free;
    public bool IsActive => isStarted && !isEnded;
    public int Left => buyableCountPerInterval - buyCountPerInterval;

    /// <summary>Only where one can have several.</summary>
    public string LeftText => buyableCountPerInterval > 1 ? $"{Left}/{buyableCountPerInterval}" : "";
    public DateTime Over => startTime.AddSeconds(collectibleSeconds);

    /// <summary>It brings places, and makes no sense once bag or chest can't grow.</summary>
    public bool NeedsRoomToGrow => family is DealFamily.Adventure or DealFamily.Storage;

    /// <summary>The others wait until nobody has a starter pack to think about.</summary>
    public bool ComesEarly => IsFree || family == DealFamily.Healing && audience == DealAudience.Newcomers;

    public int AmountOf(DealContent type) => items.Find(item => item.Type == type)?.Amount ?? 0;
}
