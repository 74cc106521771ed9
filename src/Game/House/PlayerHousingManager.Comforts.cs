namespace Pell2;

// Name, light and music of the house.
public partial class PlayerHousingManager
{
    public Fader houseSettingsGo, colorSelectionGo;
    public GameObject lamps;
    public InputField houseNameInput;

    // ---- Name ----

    public void OpenSettingsButtonClick()
    {
        AudioManager2.UiCommonClick();
        houseNameInput.text = playerHousingSaveData.name;
        Open(houseSettingsGo);
        houseNameInput.FocusProposal();
    }

    public void SaveSettingsButtonClick()
    {
        AudioManager2.UiCommonClick();
        playerHousingSaveData.name = houseNameInput.text;
        ClosePanel();
    }

    // ---- Light ----

    public void ShowColorSelectionButtonClick() => Open(colorSelectionGo);

    /// <summary>Called by the lamps of the colour panel. "own" restores the default light of the house.</summary>
    public void ChooseLight(string colour) => OnColorChanged(colour == "own" ? Colour.Clear : Colour.Parse(colour));

    public void OnColorChanged(Colour colour)
    {
        playerHousingSaveData.lightColor = LightOf(colour);
        ShowLight();
    }

    static LightColour LightOf(Colour colour)
    {
        return new(Channel(colour.r), Channel(colour.g), Channel(colour.b), Channel(colour.a));

        static byte Channel(float value) => (byte)MathF.Round(Math.Clamp(value, 0, 1) * 255, MidpointRounding.ToEven);
    }

    void ShowLight()
    {
        LightColour colour = playerHousingSaveData.lightColor;
        if (World.FindFirst<LevelMap>() is { } house)
            house.lightColour = colour == default || isHouseViewingInProgress ? Colour.White : new(colour.r / 255f, colour.g / 255f, colour.b / 255f);
        foreach (GameObject lamp in lamps.Children)
            lamp.Get<Button>()!.isChosen = LightOf(lamp.GetAllBelow<Picture>().First().tint) == colour;
    }

    // ---- Music ----

    /// <summary>Songs of the music box. Index -1 plays the default ambience of the house.</summary>
    static readonly string[] songs =
        ["places/music box lute", "places/music box soup", "places/music box market", "places/music box evening", "places/music box mountain"];

    public void ChangeMusicElementClick()
    {
        AudioManager2.UiCommonClick();
        int song = playerHousingSaveData.musicIndex + 1;
        playerHousingSaveData.musicIndex = song < songs.Length ? song : -1;
        FloatingTextManager.Say($"House/Song{playerHousingSaveData.musicIndex + 1}", 3);
        ApplyMusic();
        AudioManager2.PlayAmbientSound();
    }

    void ApplyMusic()
    {
        defaultAmbience ??= LevelEnvironment.Current.ambience;
        LevelEnvironment.Current.ambience = songs.ElementAtOrDefault(playerHousingSaveData.musicIndex) ?? defaultAmbience;
    }

    string? defaultAmbience;
}
