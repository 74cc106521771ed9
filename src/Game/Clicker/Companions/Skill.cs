namespace MinigameClicker;

/// <summary>A skill that companions buy with gold. Each has exactly one effect.</summary>
public class Skill
{
    /// <summary>Required companion level, and price as a multiple of the companion's base cost.</summary>
    public static readonly (int level, int factor)[] prices =
    [
        (1, 1), (6, 8), (8, 12), (15, 20), (17, 25), (20, 28), (23, 40), (27, 61),
        (30, 72), (40, 122), (70, 755), (80, 2500), (100, 6900), (130, 43600), (140, 245500), (160, 445500),
    ];

    public int id, requiredLevel = 1;
    public string name = "", image = "";

    public float goldAmountDropModifierPercentage, criticalClickModifierPercentage, clickDamageModifierPercentage, dpsModifierInPercentage;
    public bool unlockGearSlot;
    public int unlockSpellId;

    public double GetPrice(Companion companion) => companion.baseCost * Array.Find(prices, price => price.level == requiredLevel).factor;

    public string GetDescription()
    {
        if (unlockSpellId > 0)
            return $"{Texts.Get("Minigame/Unlock a new spell.")} {Texts.Get($"Minigame/SPELL_{unlockSpellId}")}";
        if (unlockGearSlot)
            return Texts.Get("Minigame/Unlocks a gear slot");
        var (term, percent) = this switch
        {
            { dpsModifierInPercentage: not 0 }       => ("Minigame/INC_DPS_BY", dpsModifierInPercentage),
            { clickDamageModifierPercentage: not 0 } => ("Minigame/INC_TAP_BY", clickDamageModifierPercentage),
            { criticalClickModifierPercentage: not 0 } => ("Minigame/INC_CRIT_TAP_BY", criticalClickModifierPercentage),
            _                                        => ("Minigame/INC_GOLD_BY", goldAmountDropModifierPercentage),
        };
        return Texts.Get(term, Texts.Percent(percent));
    }
}
