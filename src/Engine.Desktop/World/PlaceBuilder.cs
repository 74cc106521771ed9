using System.Text;

namespace Engine.Desktop;

/// <summary>Builds what never moves in a level: the place itself, and its furniture.</summary>
sealed class PlaceBuilder
{
    /// <summary>What is farther up doesn't hang, but fly: it must not shape the place, whose light would be another one each time.</summary>
    const float HighestHook = 10;

    readonly PlaceMap map;
    readonly IReadOnlyCollection<Component> all;
    readonly List<(Model model, ModelBuilder built)> things;
    readonly DungeonMap plan;
    readonly StringBuilder name;

    public Scene Scene { get; }
    public DungeonLook Look { get; }

    /// <summary>Those that became part of the place.</summary>
    public readonly HashSet<Model> Furniture = [];

    /// <param name="all">Whatever takes part in the level.</param>
    public PlaceBuilder(PlaceMap map, IReadOnlyCollection<Component> all)
    {
        (this.map, this.all) = (map, all);
        Model[] models = [.. all.OfType<Model>().Where(model => model.gameObject.GetInParents<PlayersThings>() == null)];
        Look = Places.LookOf(map.look);
        ModelShelf.Prepare(models.Select(model => (model.model, model.variant)), Look);
        things = [.. from model in models let built = ModelShelf.Find(model, Look) where built != null select (model, built)];
        name = new StringBuilder(map.look).AppendJoin('\n', map.rows);
        plan = Plan();
        Scene = Places.Build(map, plan);
        foreach (var (model, built) in things)
            if (IsFurniture(model))
                Add(model, built);
            else if (built.IsShutter)
                AddShutter(Cell.Under(WorldView.ToDrawing(model.transform.position)));
        foreach (PointLight lamp in all.OfType<PointLight>())
            if (IsFurniture(lamp))
                Add(lamp);
    }

    string LightName => $"light {(uint)TextHash.Of(name.ToString()):x8}";

    /// <summary>Ready to be drawn.</summary>
    public PlaceBuilder Settle()
    {
        Scene.Settle(LightName);
        return this;
    }

    /// <summary>Reckons its light, so that it is known when somebody comes. Any thread may do that.</summary>
    public void LightAhead() => Scene.LightAhead(LightName);

    /// <summary>The map with all that its things ask of walls and roof.</summary>
    DungeonMap Plan()
    {
        var cells = new DungeonMap(map.rows);
        foreach (Chamber chamber in all.OfType<Chamber>())
        {
            name.Append(chamber.from).Append(chamber.to).Append(chamber.look).Append(chamber.rise).Append(chamber.hasColumns);
            for (int column = chamber.from.column; column <= chamber.to.column; column++)
                for (int row = chamber.from.row; row <= chamber.to.row; row++)
                    cells.AddToChamber(new(column, row), chamber);
        }
        var inUse = new HashSet<(Cell, Cell)>();
        foreach (var (model, built) in things)
        {
            Vector3 place = WorldView.ToDrawing(model.transform.position);
            if (built.HangsOnWall && place.Y < HighestHook && cells.Use(place) is { } wall)
            {
                if (inUse.Add(wall))   // of two things in one spot, one may hide as soon as somebody comes
                    name.Append(wall);
                if (built.OpensWall)
                    cells.Pierce(wall);
                foreach (var (_, flame) in built.Emitters.Where(emitter => emitter.recipe == ParticleRecipes.Flame))
                    cells.Scorch(Vector3.Transform(flame, WorldView.ToDrawing(model.transform.World)));
            }
            if (built.OpensRoof)
                cells.OpenRoof(Cell.Under(place));
            if (built.IsDryBelow)
                cells.KeepDry(Cell.Under(place));
            if (built.FloorHole > 0)
                cells.OpenFloor(Cell.Under(place), built.FloorHole);
        }
        return cells;
    }

    /// <summary>Furniture stands for itself or in a group that does nothing; what a door, a chest or a find is made of may move or go.</summary>
    /// <param name="stays">Other components that leave it where it is.</param>
    public static bool IsFurniture(Component thing, Func<Component, bool>? stays = null)
    {
        for (GameObject? at = thing.gameObject; at != null && at.Get<PlaceMap>() == null; at = at.parent)   // the place itself stays, whatever it does
            foreach (Component component in at.Components)
                if (component is not (Model or PointLight or Volume or IStandsStill) && stays?.Invoke(component) != true)
                    return false;
        return true;
    }

    void Add(Model model, ModelBuilder built)
    {
        Matrix4x4 place = Scene.OnGround(WorldView.ToDrawing(model.transform.World));
        Furniture.Add(model);
        name.Append(model.model).Append(model.variant).Append(model.tint).Append(place);
        Scene.AddFixed(built, place, new(model.tint.r, model.tint.g, model.tint.b));
    }

    void Add(PointLight lamp)
    {
        Light light = ThingView.ToLight(lamp, isFixed: true);
        name.Append(light.Position).Append(light.Colour).Append(light.Reach);
        Scene.Lights.Add(light);
    }

    /// <summary>Whatever shuts a passage: light that is reckoned once must not pass it.</summary>
    void AddShutter(Cell cell)
    {
        const float Half = Cell.Size / 2;
        var screen = new MeshBuilder();
        screen.Quad(new(-Half, 0, 0), new(Half, 0, 0), new(Half, Half * 2, 0), new(-Half, Half * 2, 0), Vector2.Zero, Vector2.One);
        Matrix4x4 place = Matrix4x4.CreateRotationY(plan.IsPassedNorthwards(cell) ? 0 : PI / 2) * Matrix4x4.CreateTranslation(cell.Middle);
        name.Append(cell);
        Scene.Still.Add(new(screen.Build(), Surfaces.Plain, place, cell) { IsUnseen = true });
    }
}
