using Newtonsoft.Json;

namespace Pell2;

public enum DealFamily { Starter, SecondStarter, Adventure, Storage, Healing, Other }

/// <summary>Newcomers have never bought anything.</summary>
public enum DealAudience { Everybody, Newcomers, Regulars }

/// <summary>FREE_SEPARATOR marks the beginning of the bonus items.</summary>
public enum DealContent { InventorySpace, StorageSpace, Gem, Gold, COMMON_ITEM, FREE_SEPARATOR }

/// <summary>A part of a deal.</summary>
public sealed record DealElementItem(DealContent Type, int Amount, int ItemId = 0);

/// <summary>A bundle that the shop offers for a limited time and may offer again. Only the state is saved, not the definition.</summary>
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

    /// <summary>The name consists of this term and <see cref="number"/>.</summary>
    public string term = "";
    public int number;
    public DealFamily family;
    public DealAudience audience;

    /// <summary>A product of the store, or <see cref="Free"/>.</summary>
    public string priceKey = Free;

    /// <summary>Price in favours, see <see cref="FavourStore"/>, and the discount shown, in percent.</summary>
    public int favours, discount;

    /// <summary>Seconds until the deal ends, and the range for the seconds until it can return. Deals that never return have no cooldown.</summary>
    public int collectibleSeconds, cooldownSecondsMin, cooldownSecondsMax;

    /// <summary>Purchase limits: in total (0 for none), and each time the deal is offered.</summary>
    public int buyableCount, buyableCountPerInterval;

    /// <summary>Name of the scenery behind the counter.</summary>
    public string bgImage = "";
    public List<DealElementItem> items = [];

    public string Name => $"{Texts.Get(term)} {number}";

    /// <summary>Colours of names by scenery: gem packs are blue, healing packs red and gifts yellow.</summary>
    static readonly Dictionary<string, string> nameColours = new()
        { ["IAP_chest1"] = "3EB3FF", ["IAP_chest3"] = "E30914", ["IAP_fruit_chest"] = "FFFE40" };

    public string ColouredName => $"<color=#{nameColours.GetValueOrDefault(bgImage, "FFB700")}>{Name}</color>";

    public bool IsFree => priceKey == Free;
    public bool IsActive => isStarted && !isEnded;
    public int Remaining => buyableCountPerInterval - buyCountPerInterval;

    /// <summary>Empty if only one can be bought.</summary>
    public string RemainingText => buyableCountPerInterval > 1 ? $"{Remaining}/{buyableCountPerInterval}" : "";
    public DateTime EndsAt => startTime.AddSeconds(collectibleSeconds);

    /// <summary>True if the deal contains slots, so it is useless when bag or chest can't grow any more.</summary>
    public bool NeedsRoomToGrow => family is DealFamily.Adventure or DealFamily.Storage;

    /// <summary>True if the deal can start while starter packs are still offered.</summary>
    public bool ComesEarly => IsFree || family == DealFamily.Healing && audience == DealAudience.Newcomers;

    public int AmountOf(DealContent type) => items.Find(item => item.Type == type)?.Amount ?? 0;

    /// <summary>Free slots that the items need in the bag, not counting those that the deal adds.</summary>
    public int SlotsNeeded => items.Count(item => item.Type == DealContent.COMMON_ITEM) - AmountOf(DealContent.InventorySpace);
}
