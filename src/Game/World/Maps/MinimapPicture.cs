namespace Pell2;

/// <summary>Draws the discovered cells, with the party in the centre. The full map can be moved and zoomed.</summary>
public class MinimapPicture : Component
{
    const float PanDivisor = 3, MinHalfHeight = 30, MaxHalfHeight = 90, ZoomStep = 4.2f;

    static readonly Colour Floor = Colour.Parse("7A6850"), Door = Colour.Parse("A8743C"), PartyCell = Colour.Parse("F0C060"),
        Arrow = Colour.Parse("2A0F0A");

    public bool canBeMoved;

    MapView map;
    float defaultHalfHeight;
    Vector2 panOffset;
    (int version, Vector3 position, float yaw) lastDrawn;

    protected override void OnCreated()
    {
        map = Get<MapView>()!;
        defaultHalfHeight = map.halfHeight;
    }

    /// <summary>The map is centred on the party again each time it opens.</summary>
    protected override void OnEnabled() => (panOffset, map.halfHeight) = (Vector2.Zero, defaultHalfHeight);

    protected override void OnLateFrame()
    {
        if (MinimapManager.instance is not { } minimap || GameManager.instance?.playerObject is not { } party)
            return;
        if (canBeMoved)
            PanAndZoom();
        Vector3 position = party.transform.position;
        map.yaw = PlayerSettings.IsMinimapRotationTurnedOn ? party.transform.yaw : 0;
        map.centre = new Vector2(position.X, position.Z) + panOffset;
        if (lastDrawn == (minimap.version, position, party.transform.yaw))
            return;

        lastDrawn = (minimap.version, position, party.transform.yaw);
        LevelMap? level = World.FindFirst<LevelMap>();
        map.marks.Clear();
        foreach (Cell cell in minimap.Discovered)
            if (level?.IsOpen(cell) == true)
            {
                Vector2 centre = new(cell.Centre.X, cell.Centre.Z);
                map.marks.Add(new(centre, Cell.Size, Floor));
                if (level.TileAt(cell) is '|' or '-')
                    map.marks.Add(new(centre, Cell.Size, Door, "Signs/doorway", level.IsOpen(cell + Cell.South) ? 0 : 90));
            }
        Cell partyCell = Cell.At(position);
        map.marks.Add(new(new(partyCell.Centre.X, partyCell.Centre.Z), Cell.Size, PartyCell));
        map.marks.Add(new(new(position.X, position.Z), Cell.Size * 0.8f, Arrow, "Signs/party", party.transform.yaw));
        foreach (PoiSpriteHandler poi in World.FindAll<PoiSpriteHandler>())
            if (poi.IsShown && (poi.isKnownBefore || minimap.Discovered.Contains(Cell.At(poi.transform.position))))
                map.marks.Add(new(new(poi.transform.position.X, poi.transform.position.Z), Cell.Size * 1.4f, poi.mapTint, poi.mapSign));
        foreach (MinimapManager.MinimapPoi mark in minimap.Markers)
            map.marks.Add(new(new(mark.x, mark.z), Cell.Size * 1.4f, Colour.White, mark.i));
    }

    /// <summary>Moves the map with the pointer, also if the map is rotated.</summary>
    void PanAndZoom()
    {
        var (sin, cos) = Angles.SinCos(map.yaw);
        Vector2 pan = Pointer.pan / PanDivisor;
        panOffset -= new Vector2(pan.X * cos + pan.Y * sin, pan.Y * cos - pan.X * sin);
        if (Pointer.wheel > 0 && map.halfHeight > MinHalfHeight)
            map.halfHeight -= ZoomStep;
        else if (Pointer.wheel < 0 && map.halfHeight < MaxHalfHeight)
            map.halfHeight += ZoomStep;
    }
}
