using Newtonsoft.Json;

namespace Pell2;

/// <summary>A place on the counter of the shop. Only what was taken from it is saved.</summary>
[JsonObject(MemberSerialization.OptIn)]
public class IAPElement
{
    public enum TYPE { GEM, INVENTORY_SPACE, STORAGE_SPACE, ITEM, CHANGE_NAME, GOLD, DIVINE_GEM, FORGE_ITEM, CONSUMABLE_ITEM }

    [JsonProperty] public int id;
    [JsonProperty] public int buyCount;
    [JsonProperty] public int buyCountPerInterval;
    [JsonProperty] public DateTime lastBoughtDateTime;

    public TYPE type;

    /// <summary>In gems; a jar of gems is bought as a product of the store.</summary>
    public int price;
    public string product = "";

    /// <summary>Gems, gold, places, or pieces of the item.</summary>
    public int amount;
    public int itemId;

    /// <summary>Ever, and before the counter has to be filled up again; 0 for as many as one likes.</summary>
    public int buyableCount, buyableCountPerInterval;
    public int buyableIntervalInSeconds;

    public string image = "", badge = "";
}
