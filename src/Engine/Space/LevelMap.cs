namespace Engine;

/// <summary>The map of the level in which the party walks.</summary>
public sealed class LevelMap : TileMap
{
    /// <summary>Tints the level's own light. Lamps that are carried or placed by players keep their colour.</summary>
    public Colour lightColour = Colour.White;

    protected internal override void OnEnabled() => Runtime.Current.Space.Ground.Level = this;

    protected internal override void OnDisabled()
    {
        if (Runtime.Current.Space.Ground.Level == this)
            Runtime.Current.Space.Ground.Level = null;
    }

    protected internal override void OnCreated()
    {
        foreach (Cell wall in OpenCells().SelectMany(cell => Cell.Directions.Select(direction => cell + direction)).Where(cell => !IsOpen(cell)).Distinct())
            AddBox("Wall", "wall", Layers.Default, wall.Centre + new Vector3(0, Cell.Size / 2, 0), new(Cell.Size));

        const float Thickness = 1;
        Vector3 corner = new Cell(width - 1, height - 1).Centre;
        AddBox("Floor", "", Layers.Ground, corner / 2 - new Vector3(0, Thickness / 2, 0), new(width * Cell.Size, Thickness, height * Cell.Size));
    }

    void AddBox(string name, string tag, int layer, Vector3 position, Vector3 size)
    {
        var item = new GameObject(name) { tag = tag, layer = layer };
        item.transform.localPosition = position;
        item.Add(new BoxCollider { size = size });
        Runtime.Current.Tree.Add(item, gameObject);
    }
}
