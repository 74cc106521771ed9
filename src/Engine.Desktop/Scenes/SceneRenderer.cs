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

    readonly Shader shader = LoadShader(Assets.Find("scene.vert"), Assets.Find("scene.frag"));
    readonly Dictionary<string, int> locations = [];
    readonly Dictionary<Cell, (Vector4[] places, Vector3[] colours)> lightsByCell = [];
    Material material = LoadMaterialDefault();

    Scene scene = new();
    ViewFrame view;
    Vector3 lantern;
    float time;

    Vector3 Eye => scene.Camera.Position;

    public unsafe SceneRenderer()
    {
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
        DrawActors();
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
        foreach (SceneObject item in scene.Objects.Where(IsInView).OrderBy(DistanceTo))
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
        foreach (Actor actor in scene.Actors)
            GroundShadow.Draw(actor.Position, actor.ShadowRadius);
    }

    void DrawActors()
    {
        Atmosphere air = scene.Atmosphere;
        UseAmbient(air.FigureBoost * air.FigureBoost, air.Lantern * air.FigureBoost);
        foreach (Actor actor in scene.Actors)
        {
            UseLightsOf(actor.Cell);
            float moment = actor.FrozenAt ?? time + actor.Position.Z;   // neighbours don't breathe in step
            actor.Figure.Draw(this, actor.Position, actor.Yaw, actor.Clip, moment);
        }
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
        if (!lightsByCell.TryGetValue(cell, out var lights))
            lightsByCell[cell] = lights = CollectLights(cell);

        Set("lightCount", lights.places.Length);
        SetAll("lightPlaces", lights.places);
        SetAll("lightColours", lights.colours);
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

        Set("haloCount", nearest.Length);
        SetAll("haloPlaces", nearest.Select(light => new Vector4(light.Position, strength * light.Flicker(time))).ToArray());
        SetAll("haloColours", nearest.Select(light => light.Colour).ToArray());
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
