namespace Engine.Desktop;

/// <summary>Draws scenes and figures with the one shader that lights everything.</summary>
sealed class SceneRenderer
{
    const int LightsPerCell = 4;
    const int HaloCount = 4;
    const float LanternReach = 15;
    const float CellRadius = 5.2f;   // from its middle to the farthest corner
    const float Nearest = 0.05f;
    const float Farthest = 120;

    readonly Shader shader = Assets.LoadShader("scene");
    readonly Dictionary<string, int> locations = [];
    readonly Dictionary<Cell, (Vector4[] places, Vector3[] colours)> lightsByCell = [];
    readonly FigureView figures = new();
    readonly Func<Cell, (Vector4[], Vector3[])> lightsOf;
    readonly List<SceneObject> inView = [];
    readonly Comparison<SceneObject> nearestFirst;
    Material material = LoadMaterialDefault();

    Scene scene = new();
    ViewFrame view;
    Vector3 lantern;
    (Vector4[] places, Vector3[] colours) halos;
    float time;

    Vector3 Eye => scene.Camera.Position;

    public unsafe SceneRenderer()
    {
        lightsOf = LightsOf;   // made once, not anew for every picture
        nearestFirst = (a, b) => DistanceTo(a).CompareTo(DistanceTo(b));
        shader.Locs[(int)ShaderLocationIndex.MatrixModel] = GetShaderLocation(shader, "matModel");
        shader.Locs[(int)ShaderLocationIndex.MapNormal] = GetShaderLocation(shader, "bumps");
        material.Shader = shader;
    }

    public void Draw(Scene scene, float time)
    {
        Rlgl.SetClipPlanes(Nearest, Farthest);   // only counts for what begins after it
        BeginMode3D(scene.Camera);
        Begin(scene, time);
        DrawObjects();
        DrawShadows();
        DrawFigures();
        scene.Particles.Draw(scene.Camera);
        EndMode3D();
    }

    /// <summary>The shapes of the last picture once more, as a bare window would draw them: nothing is chosen, ordered or lit anew.</summary>
    public void DrawBare()
    {
        BeginMode3D(scene.Camera);
        foreach (SceneObject item in inView)
            Draw(item.Mesh, item.Surface, item.Transform, item.Glow);
        DrawShadows();
        DrawFigures();
        scene.Particles.Draw(scene.Camera);
        EndMode3D();
    }

    void Begin(Scene scene, float time)
    {
        (this.scene, this.time) = (scene, time);
        view = new(scene.Camera, Rlgl.GetMatrixProjection());
        Atmosphere air = scene.Atmosphere;
        Set("eye", Eye);
        Set("fog", air.Fog);
        Set("fogDensity", air.FogDensity);
        Set("sunDirection", air.SunDirection);
        Set("sunColour", air.SunColour);
        SetHalos(air.HaloStrength);
        UseAmbient(1, air.Lantern);
    }

    void DrawObjects()
    {
        inView.Clear();
        foreach (SceneObject item in scene.Objects)
            if (IsInView(item))
                inView.Add(item);
        inView.Sort(nearestFirst);

        foreach (SceneObject item in inView)
        {
            UseLightsOf(item.Cell);
            if (item.IsTwoSided)
                Rlgl.DisableBackfaceCulling();
            Draw(item.Mesh, item.Surface, item.Transform, item.Glow);
            Rlgl.EnableBackfaceCulling();
        }
    }

    void DrawShadows()
    {
        foreach (SoftShadow shadow in scene.Shadows)
            GroundShadow.Draw(shadow.Position, shadow.Radius, shadow.Strength);
        figures.DrawShadows(scene.Figures);
    }

    void DrawFigures()
    {
        Atmosphere air = scene.Atmosphere;
        lantern = air.Lantern * air.FigureBoost;
        lightsByCell.Clear();
        figures.Draw(scene.Figures, Eye, air, view, halos, lightsOf);
    }

    void UseAmbient(float strength, Vector3 lantern)
    {
        this.lantern = lantern;
        lightsByCell.Clear();
        Set("sky", scene.Atmosphere.Sky * strength);
        Set("ground", scene.Atmosphere.Ground * strength);
    }

    void UseLightsOf(Cell cell)
    {
        var (places, colours) = LightsOf(cell);
        Set("lightCount", places.Length);
        SetAll("lightPlaces", places);
        SetAll("lightColours", colours);
    }

    (Vector4[] places, Vector3[] colours) LightsOf(Cell cell)
    {
        if (!lightsByCell.TryGetValue(cell, out var lights))
            lightsByCell[cell] = lights = CollectLights(cell);
        return lights;
    }

    (Vector4[], Vector3[]) CollectLights(Cell cell)
    {
        Vector3 middle = cell.Centre + new Vector3(0, 2, 0);
        bool Reaches(Vector3 place, float reach) => scene.Map == null || Vector3.Distance(place, middle) < reach + CellRadius;

        var lights = scene.LightsNear(cell, openSteps: 2)
            .Where(light => Reaches(light.Position, light.Reach))
            .OrderBy(light => Vector3.Distance(light.Position, middle) / light.Reach)
            .Take(LightsPerCell)
            .Select(light => (place: new Vector4(light.Position, light.Reach), colour: light.Colour * light.Flicker(time)))
            .ToList();

        Vector3 lanternPlace = Eye + new Vector3(0, 0.3f, 0);
        if (Reaches(lanternPlace, LanternReach))
            lights.Add((new(lanternPlace, LanternReach), lantern));
        return (lights.Select(light => light.place).ToArray(), lights.Select(light => light.colour).ToArray());
    }

    void SetHalos(float strength)
    {
        var nearest = scene.LightsNear(Cell.At(Eye), openSteps: 4)
            .OrderBy(light => Vector3.Distance(light.Position, Eye))
            .Take(HaloCount).ToArray();

        halos = ([.. nearest.Select(light => new Vector4(light.Position, strength * light.Flicker(time)))], [.. nearest.Select(light => light.Colour)]);
        Set("haloCount", nearest.Length);
        SetAll("haloPlaces", halos.places);
        SetAll("haloColours", halos.colours);
    }

    public unsafe void Draw(Mesh mesh, Surface surface, Matrix4x4 transform, float glow = 0)
    {
        material.Maps[(int)MaterialMapIndex.Albedo].Texture = surface.Colours;
        material.Maps[(int)MaterialMapIndex.Normal].Texture = surface.Normals;
        Set("glow", glow);
        Set("bumpiness", surface.Bumpiness);
        DrawMesh(mesh, material, Matrix4x4.Transpose(transform));
    }

    float DistanceTo(SceneObject item) => Vector3.Distance(item.Centre, Eye);

    bool IsInView(SceneObject item)
    {
        float distance = DistanceTo(item);
        return distance >= item.VisibleFrom && distance < item.VisibleTo && view.Shows(item.Centre, item.Radius);
    }

    void Set(string name, int value) => SetShaderValue(shader, Location(name), value, ShaderUniformDataType.Int);
    void Set(string name, float value) => SetShaderValue(shader, Location(name), value, ShaderUniformDataType.Float);
    void Set(string name, Vector3 value) => SetShaderValue(shader, Location(name), value, ShaderUniformDataType.Vec3);

    void SetAll(string name, Vector3[] values) =>
        SetShaderValueV(shader, Location(name), values, ShaderUniformDataType.Vec3, values.Length);

    void SetAll(string name, Vector4[] values) =>
        SetShaderValueV(shader, Location(name), values, ShaderUniformDataType.Vec4, values.Length);

    int Location(string name)
    {
        if (!locations.TryGetValue(name, out int location))
            locations[name] = location = GetShaderLocation(shader, name);
        return location;
    }
}
