namespace MinigameClicker;

/// <summary>A spell that is active for a while after casting, and then has a cooldown. Both continue while the game is closed.</summary>
public class Spell
{
    public int id;

    /// <summary>Not translated.</summary>
    public string name = "";
    public string image = "";

    /// <summary>Seconds from one cast to the next, and seconds for which the spell is active.</summary>
    public float cooldownTime, activeTime;

    public float dpsModifierInPercentage, clickDamageModifierPercentage, goldDropModifierPercentage;
    public float criticalClickModifierPercentage, chestDropModifierPercentage, keyDropModifierPercentage;

    /// <summary>Taps automatically, ten times per second.</summary>
    public bool tapsByItself;

    /// <summary>Only blessings can cast it.</summary>
    public bool isHidden;

    public bool isOnCooldown, isActive;
    public DateTime lastActivatedDateTime;
}
