namespace MinigameClicker;

/// <summary>Works for a while once it is cast, and then has to rest. The clock runs on while nobody is on the road.</summary>
public class Spell
{
    public int id;

    /// <summary>As it is shown, in every language.</summary>
    public string name = "";
    public string image = "";

    /// <summary>Seconds from one cast to the next, and seconds for which it works.</summary>
    public float cooldownTime, activeTime;

    public float dpsModifierInPercentage, clickDamageModifierPercentage, goldDropModifierPercentage;
    public float criticalClickModifierPercentage, chestDropModifierPercentage, keyDropModifierPercentage;

    /// <summary>Taps ten times a second by itself.</summary>
    public bool tapsByItself;

    /// <summary>Only a blessing can cast it.</summary>
    public bool isHidden;

    public bool isOnCooldown, isActive;
    public DateTime lastActivatedDateTime;
}
