using System.Text;

namespace Engine.Desktop;

/// <summary>Draws what stands in the running scene. The engine counts z to the north, drawing to the south: here they meet.</summary>
sealed class WorldView
{
    readonly SceneRenderer renderer = new();
    readonly Dictionary<Model, List<SceneObject>> shown = [];
    readonly List<Model> models = [];
    readonly HashSet<Model> fixtures = [];
    readonly EffectView effects = new();

    Scene scene = new();
    DungeonLook look = DungeonLooks.OldKeep;
    GameObject? level;
    int treeVersion = -1;
    RenderTexture2D smallView;

    public void Step(float seconds)
    {
        FigurePictures.Work();
        if (Runtime.Current.Tree.version != treeVersion)
            FollowTree();
        scene.Setting?.Step();
        foreach (Model model in models)
            Place(model);
        effects.Step(scene);
        if (Camera.Main is { } camera)
            scene.Particles.Step(seconds, ToDrawing(camera.transform.position));
    }

    /// <summary>For pictures that must not depend on how fast the machine is.</summary>
    public void WaitForLight()
    {
        scene.Setting?.WaitForLight();
        scene.Setting?.Step();
    }

    public static Vector3 ToDrawing(Vector3 place) => place with { Z = -place.Z };

    /// <summary>Models look along +z with x to their left; the engine's objects have x to their right.</summary>
    public static Matrix4x4 ToDrawing(Matrix4x4 place) =>
        Matrix4x4.CreateScale(-1, 1, 1) * place * Matrix4x4.CreateScale(1, 1, -1);

    void FollowTree()
    {
        treeVersion = Runtime.Current.Tree.version;
        LevelMap? map = World.FindFirst<LevelMap>();
        models.Clear();
        models.AddRange(World.FindAll<Model>());
        if (map?.gameObject != level || fixtures.Any(fixture => !fixture.gameObject.isActive))
            BuildLevel(map);
        models.RemoveAll(fixtures.Contains);

        FollowFigures();
        effects.Follow();
        var now = models.ToHashSet();
        foreach (Model gone in shown.Keys.Where(model => !now.Contains(model)).ToArray())
            Hide(gone);
        foreach (Model model in models)
            if (!shown.ContainsKey(model))
                Show(model);
    }

    void FollowFigures()
    {
        scene.Figures.Clear();
        foreach (Figure figure in World.FindAll<Figure>(includeInactive: true))
        {
            if (figure.body != "")   // who is hidden may not know yet who he will be
                FigureShelf.Prepare(figure.Body, figure.weapon, Closeness.World);
            if (figure.gameObject.isActive)
                scene.Figures.Add(figure);
        }
    }

    void BuildLevel(LevelMap? map)
    {
        foreach (Model model in shown.Keys.ToArray())
            Hide(model);
        fixtures.Clear();
        scene.Unload();
        level = map?.gameObject;
        if (map == null)
        {
            (scene, look) = (new Scene(), DungeonLooks.OldKeep);
            return;
        }
        (scene, look) = Places.Build(map, Plan(map));
        var name = new StringBuilder(map.look).AppendJoin('\n', map.rows);
        foreach (Hall hall in World.FindAll<Hall>())
            name.Append(hall.from).Append(hall.to).Append(hall.rise);
        foreach (Model model in models)
            if (Find(model) is { } built)
            {
                Matrix4x4 place = ToDrawing(model.transform.World);
                place.M42 += scene.Land?.HeightAt(place.M41, place.M43) ?? 0;
                if (built.IsShutter)
                    AddShutter(Cell.At(place.Translation));
                if (!IsFixture(model))
                    continue;
                fixtures.Add(model);
                name.Append(model.model).Append(model.variant).Append(place);
                foreach (ModelPart part in built.Parts)
                    scene.Still.Add(new(part.Mesh, part.Surface, place, Cell.At(place.Translation)) { IsTwoSided = part.IsTwoSided, Clearance = part.IsTwoSided ? 0.3f : 0 });
                AddGlow(model, built, place, isFixed: true);
            }
        scene.Settle($"light {(uint)TextHash.Of(name.ToString()):x8}");
    }

    /// <summary>The map with all that its things ask of walls and roof.</summary>
    DungeonMap Plan(LevelMap map)
    {
        var plan = new DungeonMap(map.rows);
        foreach (Hall hall in World.FindAll<Hall>())
            for (int column = hall.from.column; column <= hall.to.column; column++)
                for (int row = hall.from.row; row <= hall.to.row; row++)
                    plan.Lift(new(column, row), hall.rise);
        foreach (Model model in models)
        {
            Vector3 place = ToDrawing(model.transform.position);
            plan.Use(place);
            if (model.model == "hole in roof")
                plan.OpenRoof(Cell.At(place));
        }
        return plan;
    }

    /// <summary>Furniture is a thing of its own or stands in a group that does nothing; what a door, a chest or a find is made of may move or go.</summary>
    static bool IsFixture(Model model)
    {
        for (GameObject? at = model.gameObject; at != null; at = at.parent)
            foreach (Component component in at.Components)
                if (component is not (Model or Volume or LevelMap))
                    return false;
        return true;
    }

    /// <summary>Whatever shuts a passage, light that is painted once must not pass it.</summary>
    void AddShutter(Cell cell)
    {
        const float Half = Cell.Size / 2;
        var screen = new MeshBuilder();
        screen.Quad(new(-Half, 0, 0), new(Half, 0, 0), new(Half, Half * 2, 0), new(-Half, Half * 2, 0), Vector2.Zero, Vector2.One);
        Matrix4x4 place = Matrix4x4.CreateRotationY(scene.Map.IsPassedNorthwards(cell) ? 0 : PI / 2) * Matrix4x4.CreateTranslation(cell.Centre);
        scene.Still.Add(new(screen.Build(), Surfaces.Plain, place, cell) { IsUnseen = true });
    }

    ModelBuilder? Find(Model model)
    {
        ModelBuilder? built = ModelShelf.Find(model.model, look, model.variant);
        if (built == null)
            Log.Error($"{model.gameObject.source}: '{model.name}' should look like '{model.model}', but there is no such model.");
        return built;
    }

    void Show(Model model)
    {
        var objects = new List<SceneObject>();
        shown[model] = objects;
        if (Find(model) is not { } built)
            return;
        foreach (ModelPart part in built.Parts)
            objects.Add(new(part));
        scene.Objects.AddRange(objects);

        Matrix4x4 place = ToDrawing(model.transform.World);
        AddGlow(model, built, place, isFixed: false);
        foreach (var (radius, strength) in built.Shadows)
            scene.Shadows.Add(new(place.Translation, radius, strength) { Owner = model });
        Place(model);
    }

    void AddGlow(Model model, ModelBuilder built, Matrix4x4 place, bool isFixed)
    {
        Cell cell = Cell.At(place.Translation);
        foreach (var (at, colour, reach) in built.Lights)
            scene.Lights.Add(new(Vector3.Transform(at, place), colour, reach, cell, place.M41 + place.M43) { Owner = model, IsFixed = isFixed });
        foreach (var (recipe, at) in built.Emitters)
            scene.Particles.Emitters.Add(new(recipe, Vector3.Transform(at, place)) { Owner = model });
    }

    void Hide(Model model)
    {
        foreach (SceneObject item in shown[model])
            scene.Objects.Remove(item);
        shown.Remove(model);
        scene.Lights.RemoveAll(light => light.Owner == model);
        scene.Particles.Emitters.RemoveAll(emitter => emitter.Owner == model);
        scene.Shadows.RemoveAll(shadow => shadow.Owner == model);
    }

    void Place(Model model)
    {
        List<SceneObject> objects = shown[model];
        if (scene.Setting is not { Light: var light } || objects.Count == 0 || objects[0].IsPlacedFor(model.transform.version, light))
            return;
        Matrix4x4 place = ToDrawing(model.transform.World);
        foreach (SceneObject item in objects)
            item.MoveTo(place, model.transform.version, light);
    }

    /// <summary>Draws what is to be shown smaller or elsewhere. It comes before the picture itself is begun.</summary>
    public void Prepare()
    {
        if (Screen.viewScale >= 1 || Camera.Main is not { } camera)
            return;
        int width = (int)(Screen.size.X * Screen.viewScale), height = (int)(Screen.size.Y * Screen.viewScale);
        PrepareSmallView(width, height);
        BeginTextureMode(smallView);
        DrawScene(camera, width, height);
        EndTextureMode();
    }

    public void Draw()
    {
        if (Camera.Main is not { } camera)
            ClearBackground(Color.Black);
        else if (Screen.viewScale >= 1)
            DrawScene(camera, (int)Screen.size.X, (int)Screen.size.Y);
        else
            DrawTexturePro(smallView.Texture, new(0, 0, smallView.Texture.Width, -smallView.Texture.Height), new(Vector2.Zero, Screen.size),
                default, 0, Color.White);   // what is drawn into a texture stands on its head
    }

    /// <summary>For comparison: see <see cref="SceneRenderer.DrawBare"/>.</summary>
    public void DrawBare()
    {
        ClearBackground(scene.Background);
        if (Camera.Main != null)
            renderer.DrawBare();
    }

    void PrepareSmallView(int width, int height)
    {
        if (smallView.Texture.Width == width && smallView.Texture.Height == height)
            return;
        UnloadRenderTexture(smallView);
        smallView = LoadRenderTexture(width, height);
        SetTextureFilter(smallView.Texture, TextureFilter.Bilinear);
    }

    void DrawScene(Camera camera, int width, int height)
    {
        Vector3 eye = ToDrawing(camera.transform.position);
        scene.LookFrom(eye, eye + ToDrawing(camera.transform.forward), camera.fieldOfView);
        ClearBackground(scene.Background);
        if (scene.Sky is { } sky)
            DrawTexturePro(sky, PartInView(sky, camera), new(0, 0, width, height), default, 0, Color.White);
        renderer.Draw(scene, (float)GameTime.now);
    }

    Rectangle PartInView(Texture2D sky, Camera camera)
    {
        if (!scene.HasPanorama)
            return new(0, 0, sky.Width, sky.Height);
        float across = 2 * Atan(Tan(camera.fieldOfView * PI / 360) * Screen.size.X / Screen.size.Y) / Tau * sky.Width;
        return new(camera.transform.yaw / 360 * sky.Width - across / 2, 0, across, sky.Height);
    }
}
