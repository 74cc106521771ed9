namespace Pell2;

/// <summary>What the player has chosen in the settings. Not part of any save.</summary>
public static class PlayerSettings
{
    public static bool IsSwipeOn => Preferences.Int("isSwipeFunctionsTurnedOn", 1) == 1;
    public static bool IsSwipeInverted => Preferences.Int("isSwipeInverted") == 1;

    /// <summary>Random gear shows its own English name, or else just its kind.</summary>
    public static bool AreGearNamesShown => Preferences.Int("equipmentNameType", Texts.language == Texts.Fallback ? 1 : 0) == 1;
    public static bool IsMinimapTurning => Preferences.Int("minimapRotation") != 0;
}
