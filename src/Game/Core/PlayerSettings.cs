namespace Pell2;

/// <summary>A number that the player has selected. It is stored in the preferences, not in a save.</summary>
public sealed class Setting(string key, Func<int> getDefault)
{
    public Setting(string key, int defaultValue = 0) : this(key, () => defaultValue) { }

    public bool isChosen => Preferences.Has(key);

    public int value
    {
        get => Preferences.Int(key, getDefault());
        set => Preferences.Set(key, value);
    }
}

/// <summary>The player's choices in the settings.</summary>
public static class PlayerSettings
{
    internal static readonly Setting
        language                  = new("language"),
        sound                     = new("audio"),
        equipmentNameType         = new("equipmentNameType", () => language.value == 0 ? 1 : 0),   // the names exist in English only
        directionButtonsLocation  = new("directionButtonsLocation"),
        directionButtonsPadding   = new("directionButtonsPadding", 1),
        directionButtonsStyle     = new("directionButtonsStyle"),
        isSwipeFunctionsTurnedOn  = new("isSwipeFunctionsTurnedOn", 1),
        isSwipeInverted           = new("isSwipeInverted"),
        quality                   = new("quality", 2),
        frameRateLimit            = new("fpsTarget"),
        frameRateDisplay          = new("fps", 1),
        isMinimapRotationTurnedOn = new("minimapRotation"),
        combatSpeed               = new("combatSpeed"),
        combatLogScale            = new("combatLogScale", 5),
        questTrackerScale         = new("questTrackerScale", 4),
        lootOverlayScale          = new("lootOverlayScale", 2),
        discordMessages           = new("discordMessages");

    public static bool IsSwipeFunctionsTurnedOn => isSwipeFunctionsTurnedOn.value == 1;
    public static bool IsSwipeInverted => isSwipeInverted.value == 1;

    /// <summary>True if random gear shows its own English name, false if it shows only its type.</summary>
    public static bool AreGearNamesShown => equipmentNameType.value == 1;
    public static bool IsMinimapRotationTurnedOn => isMinimapRotationTurnedOn.value != 0;

    /// <summary>From 0 (slow) to 2 (fastest).</summary>
    public static int CombatSpeed => Math.Clamp(combatSpeed.value, 0, 2);
}
