namespace Pell2;

/// <summary>A number that the player has chosen. It outlives the program and belongs to no save.</summary>
public sealed class Setting(string key, Func<int> otherwise)
{
    public Setting(string key, int otherwise = 0) : this(key, () => otherwise) { }

    public bool isChosen => Preferences.Has(key);

    public int value
    {
        get => Preferences.Int(key, otherwise());
        set => Preferences.Set(key, value);
    }
}

/// <summary>What the player has chosen in the settings, for all who act on it.</summary>
public static class PlayerSettings
{
    internal static readonly Setting
        language                  = new("language"),
        sound                     = new("audio"),
        equipmentNameType         = new("equipmentNameType", () => language.value == 0 ? 1 : 0),   // those names are English
        directionButtonsLocation  = new("directionButtonsLocation"),
        directionButtonsPadding   = new("directionButtonsPadding", 1),
        directionButtonsStyle     = new("directionButtonsStyle"),
        isSwipeFunctionsTurnedOn  = new("isSwipeFunctionsTurnedOn", 1),
        isSwipeInverted           = new("isSwipeInverted"),
        quality                   = new("quality", 2),
        framesASecond             = new("fpsTarget"),
        frameRateDisplay          = new("fps", 1),
        isMinimapRotationTurnedOn = new("minimapRotation"),
        combatSpeed               = new("combatSpeed"),
        combatLogScale            = new("combatLogScale", 5),
        questTrackerScale         = new("questTrackerScale", 4),
        lootOverlayScale          = new("lootOverlayScale", 2),
        discordMessages           = new("discordMessages");

    public static bool IsSwipeFunctionsTurnedOn => isSwipeFunctionsTurnedOn.value == 1;
    public static bool IsSwipeInverted => isSwipeInverted.value == 1;

    /// <summary>Random gear shows its own English name, or else just its kind.</summary>
    public static bool AreGearNamesShown => equipmentNameType.value == 1;
    public static bool IsMinimapRotationTurnedOn => isMinimapRotationTurnedOn.value != 0;

    /// <summary>0 is calm, 2 the fastest.</summary>
    public static int CombatSpeed => Math.Clamp(combatSpeed.value, 0, 2);
}
