namespace Pell2;

/// <summary>Draws the discovered cells. The party is in the centre until the player moves the map, which only the full map allows.</summary>
public class MinimapPicture : Component, IDraggable, IScrollable
{
    const float MinHalfHeight = 30, MaxHalfHeight = 90, ZoomStep = 4.2f;

    static readonly Colour Floor = Colour.Parse("7A6850"), Door = Colour.Parse("A8743C"), PartyCell = Colour.Parse("F0C060"),
        Arrow = Colour.Parse("2A0F0A");

    public bool canBeMoved;

    MapView map;
    float defaultHalfHeight;

    string levelName = "";

    /// <summary>Where the player has moved the map. Null while it follows the party.</summary>
    Vector2? movedCentre;

    /// <summary>The dragged place, which stays under the pointer, even if the map turns or the window is resized.</summary>
    Vector2? draggedPlace;
    (int version, Vector3 position, float yaw) lastDrawn;

    protected override void OnCreated()
    {
        map = Get<MapView>()!;
        defaultHalfHeight = map.halfHeight;
    }

    /// <summary>The map is centred on the party again each time it opens.</summary>
    protected override void OnEnabled() => (movedCentre, draggedPlace, map.halfHeight) = (null, null, defaultHalfHeight);

    protected override void OnLateFrame()
    {
        if (MinimapManager.instance is not { } minimap || GameManager.instance?.playerObject is not { } party)
            return;
        if (levelName != World.sceneName)
            (levelName, movedCentre, draggedPlace) = (World.sceneName, null, null);
        Vector3 position = party.transform.position;
        map.yaw = PlayerSettings.IsMinimapRotationTurnedOn ? party.transform.yaw : 0;
        map.centre = movedCentre ?? new(position.X, position.Z);
        if (draggedPlace is { } place)
            MoveTo(place, Pointer.position);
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

    public bool DragBegin(Vector2 point) => canBeMoved;

    public void DragMove(Vector2 point, Vector2 step)
    {
        draggedPlace ??= PlaceAt(point - step);
        MoveTo(draggedPlace.Value, point);
    }

    public void DragEnd(Vector2 point) => draggedPlace = null;

    /// <summary>Moves the map until the place is at this point of the screen, or until the nearest known cell would leave the view.</summary>
    void MoveTo(Vector2 place, Vector2 point)
    {
        Vector2 centre = map.centre + place - PlaceAt(point);
        Vector2 nearest = MinimapManager.instance!.Discovered.Append(Cell.At(Game.playerObject.transform.position))
            .Select(cell => new Vector2(cell.Centre.X, cell.Centre.Z)).MinBy(cell => Vector2.DistanceSquared(cell, centre));
        float distance = Vector2.Distance(nearest, centre), maxDistance = map.halfHeight * 0.7f;
        movedCentre = map.centre = Vector2.Lerp(nearest, centre, Math.Min(maxDistance / distance, 1));
        if (draggedPlace != null)
            draggedPlace = PlaceAt(point);   // or the map would jump when another cell becomes the nearest one
    }

    Vector2 PlaceAt(Vector2 screenPoint)
    {
        Widget widget = Get<Widget>()!;
        var (sin, cos) = Angles.SinCos(map.yaw);
        Vector2 offset = (widget.ToRelative(screenPoint) - new Vector2(0.5f)) * widget.currentSize * 2 * map.halfHeight / widget.currentSize.Y;
        return map.centre + new Vector2(offset.X * cos + offset.Y * sin, offset.Y * cos - offset.X * sin);
    }

    /// <summary>Once the player has moved the map, the place under the pointer stays there. Until then, it is the party in the centre.</summary>
    public void Scroll(float notches)
    {
        Vector2 place = PlaceAt(Pointer.position);
        map.halfHeight = Math.Clamp(map.halfHeight - notches * ZoomStep, MinHalfHeight, MaxHalfHeight);
        if (movedCentre != null)
            MoveTo(place, Pointer.position);
    }
}
