using System.Text;

namespace Engine.Desktop;

/// <summary>
/// Builds the static part of a level: its architecture and its furniture. The constructor must run on the game's thread, where it copies all that
/// it needs from the objects. The other methods can run on any thread.
/// </summary>
sealed class LevelBuilder
{
    /// <summary>
    /// In metres. Models above this height, such as the flying dragon, don't hang on a wall: they move, and the baked light must not depend on them.
    /// </summary>
    const float MaxHangingHeight = 10;

    readonly record struct PlacedModel(Model Model, string Name, int Variant, Colour Tint, Matrix4x4 Transform, bool IsStatic);

    readonly TileMap map;
    readonly Chamber[] chambers;
    readonly PlacedModel[] placedModels;
    readonly Light[] lamps;
    readonly StringBuilder cacheKey = new();
    List<(PlacedModel placedModel, ModelBuilder model)> builtModels = [];
    DungeonMap dungeonMap = new();

    public Scene Scene { get; private set; } = new();
    public DungeonLook Look { get; }

    /// <summary>The models that became part of the static geometry.</summary>
    public readonly HashSet<Model> StaticModels = [];

    /// <param name="components">All components of the level.</param>
    public LevelBuilder(TileMap map, IReadOnlyCollection<Component> components)
    {
        this.map = map;
        Look = LevelLooks.LookOf(map.look);
        chambers = [.. components.OfType<Chamber>()];
        placedModels = [.. components.OfType<Model>().Where(model => model.gameObject.GetInParents<PlayerPlacedObjects>() == null)
            .Select(model => new PlacedModel(model, model.model, model.variant, model.tint,
                WorldView.ToDrawingSpace(model.transform.World), IsStatic(model)))];
        lamps = [.. components.OfType<PointLight>().Where(lamp => IsStatic(lamp)).Select(lamp => ObjectView.ToLight(lamp, isStatic: true))];
    }

    /// <summary>Call it only once.</summary>
    public LevelBuilder Build()
    {
        ModelLibrary.Prepare(placedModels.Select(placedModel => (placedModel.Name, placedModel.Variant)), Look);
        builtModels = [.. from placedModel in placedModels
                          let model = ModelLibrary.Find(placedModel.Name, Look, placedModel.Variant)
                          where model != null
                          select (placedModel, model)];
        cacheKey.Append(map.look).AppendJoin('\n', map.rows);
        dungeonMap = BuildDungeonMap();
        Scene = LevelLooks.Build(map, dungeonMap);
        foreach (var (placedModel, model) in builtModels)
            if (placedModel.IsStatic)
                Add(placedModel, model);
            else if (model.IsLightBlocker)
                AddLightBlocker(Cell.AtDrawingPosition(placedModel.Transform.Translation));
        foreach (Light lamp in lamps)
            Add(lamp);
        foreach (Light lamp in Scene.Lights)
            MoveOutOfRock(lamp);
        return this;
    }

    /// <summary>Name of the baked light in the disk cache. It changes with the content of the level.</summary>
    public string LightName => $"light {(uint)TextHash.Of(cacheKey.ToString()):x8}";

    /// <summary>Makes the level ready to be drawn.</summary>
    public LevelBuilder PrepareToDraw()
    {
        Scene.BuildStaticBatches(LightName);
        return this;
    }

    /// <summary>Bakes the light before the player enters the level.</summary>
    public void BakeLight() => Scene.BakeLight(LightName);

    /// <summary>The map, with all changes that objects make to walls, floor and roof.</summary>
    DungeonMap BuildDungeonMap()
    {
        var newMap = new DungeonMap(map.rows);
        foreach (Chamber chamber in chambers)
        {
            cacheKey.Append(chamber.from).Append(chamber.to).Append(chamber.look).Append(chamber.rise).Append(chamber.hasColumns);
            for (int column = chamber.from.column; column <= chamber.to.column; column++)
                for (int row = chamber.from.row; row <= chamber.to.row; row++)
                    newMap.AddToChamber(new(column, row), chamber);
        }
        var usedWalls = new HashSet<(Cell, Cell)>();
        foreach (var (placedModel, model) in builtModels)
        {
            Vector3 position = placedModel.Transform.Translation;
            if (model.HangsOnWall && position.Y < MaxHangingHeight && newMap.ReserveWall(position) is { } wall)
            {
                if (usedWalls.Add(wall))   // once for each wall: if one of two objects on it is hidden, the key must stay the same
                    cacheKey.Append(wall);
                if (model.OpensWall)
                    newMap.OpenWall(wall);
                foreach (var (_, flame) in model.Emitters.Where(emitter => emitter.recipe == ParticleRecipes.Flame))
                    newMap.AddSoot(Vector3.Transform(flame, placedModel.Transform));
            }
            if (model.OpensRoof)
                newMap.BreakRoof(Cell.AtDrawingPosition(position));
            if (model.HasRoof)
                newMap.KeepDry(Cell.AtDrawingPosition(position));
            if (model.FloorHoleHalfWidth > 0)
                newMap.OpenFloor(Cell.AtDrawingPosition(position), model.FloorHoleHalfWidth);
        }
        return newMap;
    }

    /// <summary>True if no component of the object or its parents can move or remove it, as with doors, chests and items.</summary>
    /// <param name="isStatic">Returns true for other components that don't move it.</param>
    public static bool IsStatic(Component target, Func<Component, bool>? isStatic = null)
    {
        // The root of the level never moves.
        for (GameObject? ancestor = target.gameObject; ancestor != null && ancestor.Get<TileMap>() == null; ancestor = ancestor.parent)
            foreach (Component component in ancestor.Components)
                if (component is not (Model or PointLight or Collider or IStaticObject) && isStatic?.Invoke(component) != true)
                    return false;
        return true;
    }

    void Add(PlacedModel placedModel, ModelBuilder model)
    {
        Matrix4x4 transform = Scene.PlaceOnGround(placedModel.Transform);
        StaticModels.Add(placedModel.Model);
        cacheKey.Append(placedModel.Name).Append(placedModel.Variant).Append(placedModel.Tint).Append(transform);
        Scene.AddStaticObject(model, transform, new(placedModel.Tint.r, placedModel.Tint.g, placedModel.Tint.b));
    }

    void Add(Light light)
    {
        cacheKey.Append(light.Position).Append(light.Colour).Append(light.Range);
        Scene.Lights.Add(light);
    }

    /// <summary>
    /// Moves the light of stairs, which is close to the wall behind them, in front of the thick rock of caves. Inside, it would only light the corners.
    /// </summary>
    void MoveOutOfRock(Light lamp)
    {
        const float NearWall = 0.3f, MaxRockThickness = 1.2f;
        Cell cell = lamp.Cell;
        DungeonLook look = dungeonMap.ChamberOf(cell) is { look: not "" } chamber ? LevelLooks.LookOf(chamber.look) : Look;
        foreach (Cell direction in Cell.Directions)
        {
            var outwards = new Vector3(direction.column, 0, direction.row);
            float wallDistance = Vault.HalfCell - Vector3.Dot(lamp.Position - cell.DrawingCentre, outwards);
            if (look.IsCave && wallDistance < NearWall && !dungeonMap.IsOpen(cell + direction) && dungeonMap.IsBare(cell, direction))
                lamp.Position -= outwards * (MaxRockThickness - wallDistance);
        }
    }

    /// <summary>Adds an invisible wall to a door or gate, so that baked light doesn't pass it.</summary>
    void AddLightBlocker(Cell cell)
    {
        const float HalfSize = Cell.Size / 2;
        var mesh = new MeshBuilder();
        mesh.Quad(new(-HalfSize, 0, 0), new(HalfSize, 0, 0), new(HalfSize, HalfSize * 2, 0), new(-HalfSize, HalfSize * 2, 0),
            Vector2.Zero, Vector2.One);
        Matrix4x4 transform = Matrix4x4.CreateRotationY(dungeonMap.RunsNorthSouth(cell) ? 0 : PI / 2)
            * Matrix4x4.CreateTranslation(cell.DrawingCentre);
        cacheKey.Append(cell);
        Scene.StaticParts.Add(new(mesh.Build(), Surfaces.Plain, transform, cell) { IsShadowOnly = true });
    }
}
