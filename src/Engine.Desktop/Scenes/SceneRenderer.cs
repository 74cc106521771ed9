namespace Engine.Desktop;

/// <summary>Draws scenes and figures with the one shader that lights everything.</summary>
sealed class SceneRenderer
{
    const float Nearest = 0.05f;
    const float Farthest = 120;

    readonly Shader shader = Assets.LoadShader("scene");
    readonly Dictionary<string, int> locations = [];
    readonly LampFinder lamps = new();
    readonly FigureView figures = new();
    readonly Func<Cell, (Vector4[], Vector3[])> lampsAt;
    readonly List<SceneObject> inView = [];
    readonly Comparison<SceneObject> nearestFirst;
    Material material = LoadMaterialDefault();

    Scene scene = new();
    ViewFrame view;
    (Vector4[] places, Vector3[] colours) halos;

    Vector3 Eye => scene.Camera.Position;

    public unsafe SceneRenderer()
    {
        lampsAt = lamps.At;   // made once, not anew for every picture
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
        DrawFigures(time);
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
        DrawFigures(0);
        scene.Particles.Draw(scene.Camera);
        EndMode3D();
    }

    void Begin(Scene scene, float time)
    {
        this.scene = scene;
        view = new(scene.Camera, Rlgl.GetMatrixProjection());
        Atmosphere air = scene.Atmosphere;
        Set("eye", Eye);
        Set("fog", air.Fog);
        Set("fogDensity", air.FogDensity);
        Set("sunDirection", air.SunDirection);
        Set("sunColour", air.SunColour);
        Set("sky", air.Sky);
        Set("ground", air.Ground);

        lamps.NextPicture();
        lamps.Begin(scene, time, air.Lantern);
        halos = lamps.Halos(air.HaloStrength);
        Set("haloCount", halos.places.Length);
        SetAll("haloPlaces", halos.places);
        SetAll("haloColours", halos.colours);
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
            UseLampsAt(item.Cell);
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

    void DrawFigures(float time)
    {
        Atmosphere air = scene.Atmosphere;
        lamps.Begin(scene, time, air.Lantern * air.FigureBoost);
        figures.Draw(scene.Figures, Eye, air, view, halos, lampsAt);
    }

    void UseLampsAt(Cell cell)
    {
        var (places, colours) = lamps.At(cell);
        Set("lightCount", places.Length);
        SetAll("lightPlaces", places);
        SetAll("lightColours", colours);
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
