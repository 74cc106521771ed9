using Newtonsoft.Json;

namespace Pell2;

/// <summary>A product of the shop. Only its purchases are saved.</summary>
[JsonObject(MemberSerialization.OptIn)]
public class IAPElement
{
    public enum TYPE { GEM, INVENTORY_SPACE, STORAGE_SPACE, ITEM, CHANGE_NAME, GOLD, DIVINE_GEM, FORGE_ITEM, CONSUMABLE_ITEM }

    [JsonProperty] public int id;
    [JsonProperty] public int buyCount;
    [JsonProperty] public int buyCountPerInterval;
    [JsonProperty] public DateTime lastBoughtDateTime;

    public TYPE type;

    /// <summary>In gems. Jars of gems are bought by their <see cref="product"/> instead.</summary>
    public int price;
    public string product = "";

    /// <summary>Number of gems, gold coins, slots or items.</summary>
    public int amount;
    public int itemId;

    /// <summary>Purchase limits: in total, and until the product has to be restocked; 0 for none.</summary>
    public int buyableCount, buyableCountPerInterval;
    public int buyableIntervalInSeconds;

    public string image = "", badge = "";
}
