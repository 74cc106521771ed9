namespace Engine.Desktop;

/// <summary>A new dungeon starts here. Change one value at a time and watch it.</summary>
static class DungeonLooks
{
    public static readonly DungeonLook OldKeep = new(
        Stone: new(0.47f, 0.43f, 0.39f), Mortar: new(0.27f, 0.245f, 0.22f), WallRows: 9, WallColumns: 6, Moss: 0.28f);

    /// <summary>Deep and quiet, with mirrors of ice.</summary>
    public static readonly DungeonLook IceLabyrinth = new(
        Stone: new(0.40f, 0.49f, 0.54f), Mortar: new(0.44f, 0.54f, 0.60f), WallRows: 6, WallColumns: 3, Moss: 0)
    {
        AccentColour = 0x50F0B0,
        Atmosphere = new() { Sky = new(0.030f, 0.050f, 0.060f), Ground = new(0.012f, 0.022f, 0.024f), Fog = new(0.016f, 0.034f, 0.040f) },
    };

    /// <summary>A mine that was left in a hurry. Red light, as if something slept behind the walls.</summary>
    public static readonly DungeonLook StoneheartCavern = new(
        Stone: new(0.38f, 0.33f, 0.31f), Mortar: new(0.13f, 0.10f, 0.09f), WallRows: 4, WallColumns: 3, Moss: 0.05f)
    {
        FireColour = 0xFFA870,
        AccentColour = 0xC070FF,
        Atmosphere = new() { Sky = new(0.034f, 0.016f, 0.018f), Fog = new(0.030f, 0.009f, 0.007f) },
    };

    /// <summary>Family graves: clean pale stone, cold light from crystals, and somebody still lights the torches.</summary>
    public static readonly DungeonLook Graves = new(
        Stone: new(0.43f, 0.45f, 0.50f), Mortar: new(0.20f, 0.21f, 0.25f), WallRows: 5, WallColumns: 3, Moss: 0.12f)
    {
        FireColour = 0xFFC898,
        AccentColour = 0x58B8FF,
        Atmosphere = new() { Sky = new(0.026f, 0.036f, 0.060f), Ground = new(0.014f, 0.016f, 0.024f), Fog = new(0.012f, 0.018f, 0.032f) },
    };
}
