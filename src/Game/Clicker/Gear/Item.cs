namespace MinigameClicker;

/// <summary>An item for companions. Save files contain the fields by name, in this order.</summary>
public class Item
{
    public enum ItemType { SWORD, HAMMER, AXE, HELMET, RING, GLOVE, PANT, BOOT }
    public enum Rarity { COMMON, RARE, EPIC, LEGENDARY }

    public Dictionary<Rarity, string> rarityColors = new()
    {
        [Rarity.COMMON] = "ffffff", [Rarity.RARE] = "0070dd", [Rarity.EPIC] = "a335ee", [Rarity.LEGENDARY] = "ff8000",
    };
    public int id;
    public bool isGenerated;

    /// <summary>Unique id. Save files contain worn items twice, and this id matches them.</summary>
    public string generatedId = "";
    public int index;
    public string name = "", description = "";
    public ItemType itemType;
    public Rarity rarity;
    public string image = "";

    /// <summary>All in percent. dpsModifier applies to the wearer, globalDpsModifier to all companions.</summary>
    public float dpsModifier, globalDpsModifier, goldDropModifier, clickDamageModifier, criticalClickDamageModifier, criticalClickChanceModifier;
    public int maxLevel = 10;
    public bool isHidden;

    public Item Clone() => (Item)MemberwiseClone();

    // ---- Display ----

    public string GetImagePath() => "Items/" + image;
    public Colour GetColor() => Colour.Parse(rarityColors[rarity]);
    public string GetColoredName() => Coloured(name);
    public string GetColoredRarity() => Coloured(Texts.Get($"Minigame/{rarity}"));
    string Coloured(string text) => $"<color=#{rarityColors[rarity]}ff>{text}</color>";

    /// <summary>All bonuses, for example "+14% a second, +6% gold".</summary>
    public string GetDescription()
    {
        (string term, float percent)[] bonuses =
        [
            ("DPS",                  dpsModifier),
            ("global DPS",           globalDpsModifier),
            ("gold drop",            goldDropModifier),
            ("tap damage",           clickDamageModifier),
            ("critical tap damage",  criticalClickDamageModifier),
            ("critical tap chance",  criticalClickChanceModifier),
        ];
        return string.Join(", ", from bonus in bonuses
                                 where bonus.percent != 0
                                 select Texts.Get("Minigame/INCREASES_X_BY_Y",
                                     Texts.Get("Minigame/" + bonus.term), Texts.Percent((int)bonus.percent)));
    }
}
