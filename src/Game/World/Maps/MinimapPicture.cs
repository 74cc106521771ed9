namespace Pell2;

/// <summary>Draws the discovered cells, with the party in the centre. The full map can be moved and zoomed.</summary>
public class MinimapPicture : Component
{
    const float SlowerThanFinger = 3, NearestZoom = 30, FarthestZoom = 90, ZoomStep = 4.2f;

    static readonly Colour Floor = Colour.Parse("7A6850"), Door = Colour.Parse("A8743C"), Here = Colour.Parse("F0C060"),
        Arrow = Colour.Parse("2A0F0A");

    public bool canBeMoved;

    MapView map;
    float usualHalfHeight;
    Vector2 moved;
    (int version, Vector3 position, float yaw) drawn;

    protected override void OnCreated()
    {
        map = Get<MapView>()!;
        usualHalfHeight = map.halfHeight;
    }

    /// <summary>The map is centred on the party again each time it opens.</summary>
    protected override void OnEnabled() => (moved, map.halfHeight) = (Vector2.Zero, usualHalfHeight);

    protected override void OnLateFrame()
    {
        if (MinimapManager.instance is not { } seen || GameManager.instance?.playerObject is not { } party)
            return;
        if (canBeMoved)
            FollowHand();
        Vector3 position = party.transform.position;
        map.yaw = PlayerSettings.IsMinimapRotationTurnedOn ? party.transform.yaw : 0;
        map.centre = new Vector2(position.X, position.Z) + moved;
        if (drawn == (seen.version, position, party.transform.yaw))
            return;

        drawn = (seen.version, position, party.transform.yaw);
        LevelMap? level = World.FindFirst<LevelMap>();
        map.marks.Clear();
        foreach (Cell cell in seen.Discovered)
            if (level?.IsOpen(cell) == true)
            {
                Vector2 centre = new(cell.Centre.X, cell.Centre.Z);
                map.marks.Add(new(centre, Cell.Size, Floor));
                if (level.TileAt(cell) is '|' or '-')
                    map.marks.Add(new(centre, Cell.Size, Door, "Signs/doorway", level.IsOpen(cell + Cell.South) ? 0 : 90));
            }
        Cell here = Cell.At(position);
        map.marks.Add(new(new(here.Centre.X, here.Centre.Z), Cell.Size, Here));
        map.marks.Add(new(new(position.X, position.Z), Cell.Size * 0.8f, Arrow, "Signs/party", party.transform.yaw));
        foreach (PoiSpriteHandler point in World.FindAll<PoiSpriteHandler>())
            if (point.IsShown && (point.isKnownBefore || seen.Discovered.Contains(Cell.At(point.transform.position))))
                map.marks.Add(new(new(point.transform.position.X, point.transform.position.Z), Cell.Size * 1.4f, point.mapTint, point.mapSign));
        foreach (MinimapManager.MinimapPoi mark in seen.Marks)
            map.marks.Add(new(new(mark.x, mark.z), Cell.Size * 1.4f, Colour.White, mark.i));
    }

    /// <summary>Moves the map with the pointer, also if the map is rotated.</summary>
    void FollowHand()
    {
        var (sin, cos) = Angles.SinCos(map.yaw);
        Vector2 pan = Pointer.pan / SlowerThanFinger;
        moved -= new Vector2(pan.X * cos + pan.Y * sin, pan.Y * cos - pan.X * sin);
        if (Pointer.wheel > 0 && map.halfHeight > NearestZoom)
            map.halfHeight -= ZoomStep;
        else if (Pointer.wheel < 0 && map.halfHeight < FarthestZoom)
            map.halfHeight += ZoomStep;
    }
}
