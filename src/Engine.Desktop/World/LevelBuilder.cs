using System.Text;

namespace Engine.Desktop;

/// <summary>
/// Builds the static part of a level: its architecture and its furniture. The constructor must run on the game's thread, where it copies all that
/// it needs from the objects. The other methods can run on any thread.
/// </summary>
sealed class LevelBuilder
{
    /// <summary>
    /// In metres. Higher objects fly instead of hanging on a wall. They must not change the walls, because the baked light would be different each
    /// time.
    /// </summary>
    const float HighestHook = 10;

    readonly record struct Thing(Model Model, string Name, int Variant, Colour Tint, Matrix4x4 Place, bool IsFurniture);

    readonly TileMap map;
    readonly Chamber[] chambers;
    readonly Thing[] things;
    readonly Light[] lamps;
    readonly StringBuilder name = new();
    List<(Thing thing, ModelBuilder built)> built = [];
    DungeonMap plan = new();

    public Scene Scene { get; private set; } = new();
    public DungeonLook Look { get; }

    /// <summary>The models that became part of the static geometry.</summary>
    public readonly HashSet<Model> Furniture = [];

    /// <param name="all">All components of the level.</param>
    public LevelBuilder(TileMap map, IReadOnlyCollection<Component> all)
    {
        this.map = map;
        Look = LevelLooks.LookOf(map.look);
        chambers = [.. all.OfType<Chamber>()];
        things = [.. all.OfType<Model>().Where(model => model.gameObject.GetInParents<PlayerPlacedObjects>() == null)
            .Select(model => new Thing(model, model.model, model.variant, model.tint, WorldView.ToDrawing(model.transform.World), IsFurniture(model)))];
        lamps = [.. all.OfType<PointLight>().Where(lamp => IsFurniture(lamp)).Select(lamp => ObjectView.ToLight(lamp, isFixed: true))];
    }

    /// <summary>Call it only once.</summary>
    public LevelBuilder Build()
    {
        ModelLibrary.Prepare(things.Select(thing => (thing.Name, thing.Variant)), Look);
        built = [.. from thing in things let model = ModelLibrary.Find(thing.Name, Look, thing.Variant) where model != null select (thing, model)];
        name.Append(map.look).AppendJoin('\n', map.rows);
        plan = Plan();
        Scene = LevelLooks.Build(map, plan);
        foreach (var (thing, model) in built)
            if (thing.IsFurniture)
                Add(thing, model);
            else if (model.IsLightBlocker)
                AddShutter(Cell.Under(thing.Place.Translation));
        foreach (Light lamp in lamps)
            Add(lamp);
        return this;
    }

    string LightName => $"light {(uint)TextHash.Of(name.ToString()):x8}";

    /// <summary>Makes the level ready to be drawn.</summary>
    public LevelBuilder Settle()
    {
        Scene.Settle(LightName);
        return this;
    }

    /// <summary>Bakes the light before the player enters the level.</summary>
    public void BakeLight() => Scene.BakeLight(LightName);

    /// <summary>The map, with all changes that objects make to walls, floor and roof.</summary>
    DungeonMap Plan()
    {
        var cells = new DungeonMap(map.rows);
        foreach (Chamber chamber in chambers)
        {
            name.Append(chamber.from).Append(chamber.to).Append(chamber.look).Append(chamber.rise).Append(chamber.hasColumns);
            for (int column = chamber.from.column; column <= chamber.to.column; column++)
                for (int row = chamber.from.row; row <= chamber.to.row; row++)
                    cells.AddToChamber(new(column, row), chamber);
        }
        var inUse = new HashSet<(Cell, Cell)>();
        foreach (var (thing, model) in built)
        {
            Vector3 position = thing.Place.Translation;
            if (model.HangsOnWall && position.Y < HighestHook && cells.ReserveWall(position) is { } wall)
            {
                if (inUse.Add(wall))   // once for each wall: if two objects share one, either can be hidden when the player arrives
                    name.Append(wall);
                if (model.OpensWall)
                    cells.Pierce(wall);
                foreach (var (_, flame) in model.Emitters.Where(emitter => emitter.recipe == ParticleRecipes.Flame))
                    cells.AddSoot(Vector3.Transform(flame, thing.Place));
            }
            if (model.OpensRoof)
                cells.OpenRoof(Cell.Under(position));
            if (model.HasRoof)
                cells.KeepDry(Cell.Under(position));
            if (model.FloorHole > 0)
                cells.OpenFloor(Cell.Under(position), model.FloorHole);
        }
        return cells;
    }

    /// <summary>True if no component of the object or its parents can move or remove it, as with doors, chests and items.</summary>
    /// <param name="stays">Returns true for other components that don't move it.</param>
    public static bool IsFurniture(Component thing, Func<Component, bool>? stays = null)
    {
        for (GameObject? at = thing.gameObject; at != null && at.Get<TileMap>() == null; at = at.parent)   // the root of the level never moves
            foreach (Component component in at.Components)
                if (component is not (Model or PointLight or Collider or IStaticObject) && stays?.Invoke(component) != true)
                    return false;
        return true;
    }

    void Add(Thing thing, ModelBuilder model)
    {
        Matrix4x4 transform = Scene.OnGround(thing.Place);
        Furniture.Add(thing.Model);
        name.Append(thing.Name).Append(thing.Variant).Append(thing.Tint).Append(transform);
        Scene.AddFixed(model, transform, new(thing.Tint.r, thing.Tint.g, thing.Tint.b));
    }

    void Add(Light light)
    {
        name.Append(light.Position).Append(light.Colour).Append(light.Reach);
        Scene.Lights.Add(light);
    }

    /// <summary>Adds an invisible wall to a door or gate, so that baked light doesn't pass it.</summary>
    void AddShutter(Cell cell)
    {
        const float Half = Cell.Size / 2;
        var screen = new MeshBuilder();
        screen.Quad(new(-Half, 0, 0), new(Half, 0, 0), new(Half, Half * 2, 0), new(-Half, Half * 2, 0), Vector2.Zero, Vector2.One);
        Matrix4x4 transform = Matrix4x4.CreateRotationY(plan.IsPassedNorthwards(cell) ? 0 : PI / 2) * Matrix4x4.CreateTranslation(cell.Centre);
        name.Append(cell);
        Scene.StaticParts.Add(new(screen.Build(), Surfaces.Plain, transform, cell) { IsShadowOnly = true });
    }
}
