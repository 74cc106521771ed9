namespace Pell2;

// What makes a house a home: its name, its light and its music.
public partial class PlayerHousingManager
{
    public Fader houseSettingsGo, colorSelectionGo;
    public InputField houseNameInput;

    // ---- Name ----

    public void OpenSettingsButtonClick()
    {
        AudioManager2.UiCommonClick();
        houseNameInput.text = playerHousingSaveData.name;
        Open(houseSettingsGo);
    }

    public void SaveSettingsButtonClick()
    {
        AudioManager2.UiCommonClick();
        playerHousingSaveData.name = houseNameInput.text;
        ClosePanel();
    }

    // ---- Light ----

    public void ShowColorSelectionButtonClick() => Open(colorSelectionGo);

    /// <summary>By a lamp of the panel. No colour at all brings back the house's own light.</summary>
    public void ChooseLight(string colour) => OnColorChanged(colour == "own" ? Colour.Clear : Colour.Parse(colour));

    public void OnColorChanged(Colour colour)
    {
        playerHousingSaveData.lightColor = new(Channel(colour.r), Channel(colour.g), Channel(colour.b), Channel(colour.a));
        ShowLight();

        static byte Channel(float share) => (byte)MathF.Round(Math.Clamp(share, 0, 1) * 255, MidpointRounding.ToEven);
    }

    void ShowLight()
    {
        LightColour colour = playerHousingSaveData.lightColor;
        if (World.FindFirst<LevelMap>() is { } house)
            house.lightColour = colour == default || isHouseViewingInProgress ? Colour.White : new(colour.r / 255f, colour.g / 255f, colour.b / 255f);
    }

    // ---- Music ----

    /// <summary>What the music box knows by heart. -1 is the quiet of the house itself.</summary>
    static readonly string[] songs =
        ["places/music box lute", "places/music box soup", "places/music box market", "places/music box evening", "places/music box mountain"];

    public void ChangeMusicElementClick()
    {
        AudioManager2.UiCommonClick();
        int song = playerHousingSaveData.musicIndex + 1;
        playerHousingSaveData.musicIndex = song < songs.Length ? song : -1;
        FloatingTextManager.Say($"House/Song{playerHousingSaveData.musicIndex + 1}", 3);
        ChooseMusic();
        AudioManager2.PlayAmbientSound();
    }

    void ChooseMusic()
    {
        ownAmbience ??= Surroundings.Here.ambience;
        Surroundings.Here.ambience = songs.ElementAtOrDefault(playerHousingSaveData.musicIndex) ?? ownAmbience;
    }

    string? ownAmbience;
}

/// <summary>Something of the house that does what it does elsewhere, but never while somebody rearranges it.</summary>
public abstract class HouseClick : Component, ITapRange
{
    public float TapRange => WorldTap.NextCellToo;

    /// <summary>Chest and map are the party's own wherever it is. Nobody renames a friend's house.</summary>
    protected virtual bool IsForGuests => false;

    protected override void OnWorldTap()
    {
        PlayerHousingManager house = PlayerHousingManager.instance!;
        if (!house.isInEditorMode && (IsForGuests || !house.isHouseViewingInProgress) && WorldTap.ReachesOrSaysSo(this))
            Use(house);
    }

    protected abstract void Use(PlayerHousingManager house);
}

public class PlayerHousingChangeName : HouseClick
{
    protected override void Use(PlayerHousingManager house) => house.OpenSettingsButtonClick();
}

public class PlayerHousingMusicSelection : HouseClick
{
    protected override void Use(PlayerHousingManager house) => house.ChangeMusicElementClick();
}

public class PlayerHousingMagicForge : HouseClick
{
    protected override void Use(PlayerHousingManager house) => MagicForgeManager.instance!.OpenForgePanel();
}

public class PlayerHousingStorageChest : HouseClick
{
    protected override bool IsForGuests => true;
    protected override void Use(PlayerHousingManager house) => StorageChestManager.instance!.OpenStorageChestPanel();
}

public class PlayerHousingWorldMap : HouseClick
{
    protected override bool IsForGuests => true;
    protected override void Use(PlayerHousingManager house) => WorldMapManagerUi.instance!.OpenForTravelling();
}
