using Pell2;

namespace MinigameClicker;

/// <summary>An offer of the gem shop, with its current price and effect.</summary>
/// <param name="Gems">The price.</param>
/// <param name="Got">Text shown after the purchase.</param>
/// <param name="IsOffered">False if it would currently give nothing.</param>
public sealed record GemShopElement(double Gems, string Picture, string Name, string Description, Action Give, string Got, bool IsOffered = true);

/// <summary>The offers of the gem shop, and the permanent bonuses bought there.</summary>
public class GemShopManager
{
    /// <summary>In percent, without a limit. Rebirths don't reset them.</summary>
    [Saved] public double gemShopGlobalDpsModifier, gemShopTapDamageModifier;

    public List<GemShopElement> CreateElements() =>
    [
        Gold(30, days: 1), Gold(50, days: 2), Gold(70, days: 3), Gold(150, days: 7),
        Gear(750, 3000), Gear(600, 3001), Gear(90, 3002),
        Keys(50, 5), Keys(90, 10), Keys(160, 20),
        Bonus(60, "shopDps", "Minigame/SHOP_DPS", "Minigame/SHOP_DPS_DESC", percent => gemShopGlobalDpsModifier += percent),
        Bonus(50, "shopTap", "Minigame/SHOP_TAP", "Minigame/SHOP_TAP_DESC", percent => gemShopTapDamageModifier += percent),
    ];

    /// <summary>The gold that companions would earn in this time at the current level.</summary>
    static GemShopElement Gold(double gems, int days)
    {
        double gold = OfflineReward.GetGoldForOfflineSeconds(TimeSpan.FromDays(days).TotalSeconds);
        string amount = Texts.Get("Minigame/X_GOLD", GameManager.ToScientificString(gold));
        return new(gems, "Skills/goldGift", days == 1 ? Texts.Get("Minigame/SHOP_DAY") : Texts.Get("Minigame/SHOP_DAYS", days),
            gold > 0 ? Texts.Get("Minigame/SHOP_GET", amount) : Texts.Get("Minigame/SHOP_NO_GOLD"),
            () => Clicker.EarnGold(gold), amount, IsOffered: gold > 0);
    }

    static GemShopElement Gear(double gems, int id)
    {
        Item item = Clicker.itemManager.GetItemById(id)!;
        return new(gems, item.GetImagePath(), item.GetColoredName(), item.GetDescription(),
            () => Clicker.itemManager.AddItemToOwned(Clicker.itemManager.GetItemWithGeneratedIdById(id)), item.name);
    }

    static GemShopElement Keys(double gems, int amount)
    {
        string keys = Texts.Get("Minigame/SHOP_KEYS", amount);
        return new(gems, "Skills/keysGift", keys, Texts.Get("Minigame/SHOP_GET", keys), () => Clicker.EarnKeys(amount), keys);
    }

    static GemShopElement Bonus(double gems, string picture, string name, string description, Action<double> add)
    {
        const int Percent = 20;
        return new(gems, "Skills/" + picture, Texts.Get(name, Percent), Texts.Get(description, Percent),
            () => add(Percent), Texts.Get(name, Percent));
    }
}
