using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Draws a scene: movable objects, static geometry, sky, shadows, figures and particles.</summary>
sealed class SceneRenderer
{
    /// <summary>The far plane cuts off large objects whose nearest part is within the view distance, so it is further away.</summary>
    const float NearPlane = 0.05f, FarPlaneFactor = 1.5f;

    /// <summary>Fog density multiplied by the view distance, so that the fog hides where the view ends.</summary>
    const float FogDepthAtViewDistance = 1.9f;

    /// <summary>
    /// With more than this number of triangles of movable objects in view, coarser levels of detail start nearer, down to this fraction of their
    /// usual distance.
    /// </summary>
    const float MaxFineTriangles = 20_000, MinDetailDistanceFactor = 0.35f;

    /// <summary>Radius in metres up to which trees can hide an object. Towers rise above them.</summary>
    const float MaxHiddenRadius = 9;

    readonly ShaderProgram staticShader = new("scene"), movableShader = new("moving"), skyShader = new("sky");
    readonly LightSelector lightSelector = new();
    readonly CellVisibility cellVisibility = new(), roomVisibility = new();
    readonly OutdoorOcclusion outdoorOcclusion = new();
    readonly FigureView figures = new();
    readonly Func<Cell, (Vector4[], Vector3[])> lampsAt;
    readonly Func<Vector3, float> transmittanceTo;

    readonly List<(StaticBatches.Batch batch, float distance)> visibleBatches = [];
    readonly List<(SceneObject sceneObject, float distance)> visibleObjects = [];

    Scene scene = new();
    float viewDistance, fogDensity;
    bool isIndoors;
    int layers;
    ViewFrustum frustum;
    Matrix4x4 viewProjection;
    (Vector4[] positions, Vector3[] colours) halos, lampsInUse;
    ShaderProgram shader;   // one of the three above
    Surface? surfaceInUse;

    Vector3 Eye => scene.Camera.Position;

    public SceneRenderer()
    {
        (lampsAt, transmittanceTo) = (lightSelector.LampsAt, TransmittanceTo);   // once, instead of an allocation in every frame
        shader = staticShader;
    }

    /// <param name="viewDistance">View distance in metres.</param>
    public void Draw(Scene scene, float time, float viewDistance = 120, bool hasFog = true, int layers = Layers.All, bool hasSky = false)
    {
        (this.scene, this.viewDistance, this.layers) = (scene, DrawingDistance(scene, viewDistance), layers);
        fogDensity = !hasFog || !RenderToggles.haze ? 0
            : scene.IsOpenAir ? Math.Max(scene.Atmosphere.FogDensity, FogDepthAtViewDistance / viewDistance)
            : scene.Atmosphere.FogDensity;
        Rlgl.SetClipPlanes(NearPlane, viewDistance * FarPlaneFactor);   // must come before BeginMode3D
        BeginMode3D(scene.Camera);
        Rlgl.DisableColorBlend();   // everything up to the sky is opaque
        RenderGuard.Draw(this, time, static (self, time) =>
        {
            self.FindVisibleObjects();
            self.DrawObjects(time);
        });
        if (hasSky && scene.Sky is { } skybox)
            RenderGuard.Draw(skybox, this, static (skybox, self) => self.Draw(skybox));
        ShaderProgram.Disable();
        Rlgl.EnableColorBlend();
        if (RenderToggles.shadows)
            RenderGuard.Draw(this, 0, static (self, _) => self.DrawShadows());
        if (RenderToggles.people)
            RenderGuard.Draw(this, time, static (self, time) => self.DrawFigures(time));
        if (RenderToggles.particles)
            RenderGuard.Draw(scene.Particles, this, static (particles, self) => particles.Draw(self.scene.Camera, self.frustum, self.viewDistance));
        EndMode3D();
    }

    /// <summary>Indoors, long corridors are drawn beyond the view distance. There is no sky behind them, so they would end in a black hole.</summary>
    static float DrawingDistance(Scene scene, float viewDistance) => scene.IsOpenAir ? viewDistance : viewDistance * FarPlaneFactor;

    void Draw(Skybox skybox)
    {
        Use(skyShader);
        skybox.Draw(scene.Camera, shader);
    }

    /// <summary>Number of visible triangles, without figures and particles. Nothing is drawn.</summary>
    public int CountTriangles(Scene scene, float viewDistance)
    {
        (this.scene, this.viewDistance, layers) = (scene, DrawingDistance(scene, viewDistance), Layers.All);
        BeginMode3D(scene.Camera);
        FindVisibleObjects();
        EndMode3D();
        return (visibleBatches.Sum(visible => visible.batch.IndexCount)
            + visibleObjects.Sum(visible => visible.sceneObject.Part.MeshFor(visible.distance).Indices.Length)) / 3;
    }

    readonly Lazy<ShaderProgram> bareShader = new(() => new("bare"));

    /// <summary>Draws the triangles of the last frame with a minimal shader, with textures but without light, to compare the drawing time.</summary>
    public void DrawBare()
    {
        ShaderProgram bare = bareShader.Value;
        BeginMode3D(scene.Camera);
        bare.Use();
        foreach (var (sceneObject, distance) in visibleObjects)
        {
            bare.Set("view", viewProjection * Matrix4x4.Transpose(sceneObject.Transform));
            SetTwoSided(sceneObject.Part.IsTwoSided);
            Rlgl.EnableTexture(sceneObject.Part.Surface.SurfaceTexture.Texture.Id);
            sceneObject.Part.BufferFor(distance).Draw();
        }
        bare.Set("view", viewProjection);
        foreach (var (batch, _) in visibleBatches)
        {
            SetTwoSided(batch.Settings.IsTwoSided);
            Rlgl.EnableTexture(batch.Surface.SurfaceTexture.Texture.Id);
            batch.Buffer.Draw(batch.FirstIndex, batch.IndexCount);
        }
        SetTwoSided(false);
        ShaderProgram.Disable();
        DrawFigures(0);   // with their own shader, because they need skinning in any case
        EndMode3D();
    }

    void FindVisibleObjects()
    {
        Matrix4x4 projection = Rlgl.GetMatrixProjection();
        viewProjection = ShaderProgram.ViewProjection;
        frustum = new(scene.Camera, projection) { Layers = layers };
        bool hasOcclusion = RenderToggles.occlusion && scene.Camera.Projection == CameraProjection.Perspective;
        outdoorOcclusion.Update(hasOcclusion ? scene.Map : null, Eye, scene.Obstacles);
        UpdateVisibility(cellVisibility, scene.Walls);
        UpdateVisibility(roomVisibility, scene.IsOpenAir ? scene.Map : null, scene.Obstacles);
        isIndoors = scene.IsOpenAir && scene.Map.IsIndoors(Cell.AtDrawingPosition(Eye));

        visibleBatches.Clear();
        foreach (StaticBatches.Batch batch in scene.StaticBatches.Batches)
        {
            float distance = Vector3.Distance(batch.Centre, Eye);
            // A small picture needs less detail.
            float detailDistance = Vector3.Distance(batch.Cell.DrawingCentre, Eye) / Math.Min(1, Screen.viewScale);
            if (detailDistance >= batch.Settings.VisibleFrom && detailDistance < batch.Settings.VisibleTo && distance - batch.Radius < viewDistance
                && IsVisible(batch.Cell, batch.Centre, batch.Radius) && (batch.Settings.IsOutside || !IsInAnotherRoom(batch.Cell)))
                visibleBatches.Add((batch, distance));
        }
        visibleBatches.Sort(static (a, b) => a.distance.CompareTo(b.distance));   // from front to back, because hidden pixels cost little

        visibleObjects.Clear();
        foreach (SceneObject sceneObject in scene.Objects)
            if (Layers.Has(layers, sceneObject.Layer) && IsVisible(sceneObject.Cell, sceneObject.Centre, sceneObject.Radius)
                && !IsInAnotherRoom(sceneObject.Cell))
                visibleObjects.Add((sceneObject, Vector3.Distance(sceneObject.Centre, Eye)));
        visibleObjects.Sort(static (a, b) => a.distance.CompareTo(b.distance));
        float triangles = 0;
        foreach (var (sceneObject, distance) in visibleObjects)
            triangles += sceneObject.Part.MeshFor(distance).Indices.Length / 3;
        float distanceFactor = Math.Clamp(MaxFineTriangles / triangles, MinDetailDistanceFactor, 1);
        foreach (ref var visible in CollectionsMarshal.AsSpan(visibleObjects))
            visible.distance /= distanceFactor;

        void UpdateVisibility(CellVisibility visibility, DungeonMap? map, ObstacleType? obstacleType = null) => visibility.Update(
            hasOcclusion ? map : null, Eye, Vector3.Normalize(scene.Camera.Target - Eye),
            1 / projection.M11, 1 / projection.M22, viewDistance, obstacleType);

        bool IsVisible(Cell cell, Vector3 centre, float radius) =>
            cellVisibility.Sees(cell) && frustum.Shows(centre, radius) && !(radius < MaxHiddenRadius && outdoorOcclusion.Hides(cell));
    }

    /// <summary>Outdoors, trees and fences hide little, but the walls of a house hide its inside from outside, and the outside from inside.</summary>
    bool IsInAnotherRoom(Cell cell) => scene.IsOpenAir && (isIndoors || scene.Map.IsIndoors(cell)) && !roomVisibility.Sees(cell);

    void DrawObjects(float time)
    {
        Atmosphere atmosphere = scene.Atmosphere;
        lightSelector.NextFrame();
        lightSelector.Begin(scene, time, atmosphere.LanternColour, onlyMoving: true);
        halos = lightSelector.Halos(atmosphere.HaloStrength);

        Use(movableShader);
        foreach (var (sceneObject, distance) in visibleObjects)
            RenderGuard.Draw(sceneObject, (self: this, distance), static (sceneObject, args) => args.self.Draw(sceneObject, args.distance));

        Use(staticShader);
        shader.Set("flickers", Flickers(time));
        foreach (var (batch, _) in visibleBatches)
        {
            Use(batch.Surface, batch.Settings.IsTwoSided);
            UseLampsAt(batch.Cell);
            batch.Buffer.Draw(batch.FirstIndex, batch.IndexCount);
        }
        SetTwoSided(false);
    }

    void Draw(SceneObject sceneObject, float distance)
    {
        Use(sceneObject.Part.Surface, sceneObject.Part.IsTwoSided);
        UseLampsAt(sceneObject.Cell);
        shader.Set("transform", Matrix4x4.Transpose(sceneObject.Transform));
        shader.Set("sides", sceneObject.Light);
        shader.Set("tint", sceneObject.Tint);
        sceneObject.Part.BufferFor(distance).Draw();
    }

    void Use(ShaderProgram newShader)
    {
        (shader, surfaceInUse, lampsInUse) = (newShader, null, default);
        shader.Use();
        shader.Set("view", viewProjection);
        shader.Set("lightTint", scene.LightTone);
        shader.Set("eye", Eye);
        shader.Set("fog", scene.Atmosphere.Fog);
        shader.Set("fogAbove", scene.Atmosphere.FogAbove ?? scene.Atmosphere.Fog);
        shader.Set("fogDensity", fogDensity);
        shader.Set("haloCount", RenderToggles.glow ? halos.positions.Length : 0);
        shader.Set("haloPositions", halos.positions);
        shader.Set("haloColours", halos.colours);
    }

    /// <summary>Phases of the three waves that make fires flicker, from 0 to 1.</summary>
    static Vector3 Flickers(float time)
    {
        Vector3 phases = new Vector3(9.1f, 23.7f, 3.3f) * (time / Tau);
        return new(phases.X % 1, phases.Y % 1, phases.Z % 1);
    }

    static void SetTwoSided(bool isTwoSided)
    {
        if (isTwoSided)
            Rlgl.DisableBackfaceCulling();
        else
            Rlgl.EnableBackfaceCulling();
    }

    void Use(Surface surface, bool isTwoSided)
    {
        SetTwoSided(isTwoSided);
        if (surface == surfaceInUse)
            return;
        surfaceInUse = surface;
        Rlgl.EnableTexture(surface.SurfaceTexture.Texture.Id);
        shader.Set("first", new Vector4(surface.LinearColour, surface.Gloss));
        shader.Set("second", new Vector4(surface.SecondLinearColour, surface.SecondGloss));
        shader.Set("secondFlatness", surface.SecondFlatness);
        shader.Set("triangleSize", surface.TriangleSize);
    }

    void UseLampsAt(Cell cell)
    {
        var lamps = lightSelector.LampsAt(cell);
        if (lamps == lampsInUse)
            return;
        lampsInUse = lamps;
        shader.Set("lightCount", RenderToggles.lamps ? lamps.positions.Length : 0);
        shader.Set("lightPositions", lamps.positions);
        shader.Set("lightColours", lamps.colours);
    }

    void DrawShadows()
    {
        foreach (SoftShadow shadow in scene.Shadows)
            GroundShadow.Draw(shadow.Position, shadow.Radius, shadow.Strength * TransmittanceTo(shadow.Position));
        figures.DrawShadows(scene.Figures, transmittanceTo);
    }

    /// <summary>
    /// Fraction of light that passes through the fog between the camera and this point, as in light.glsl. The fog of dungeons is as dark as shadows.
    /// </summary>
    float TransmittanceTo(Vector3 position) => scene.IsOpenAir ? Exp(-Pow(Vector3.Distance(position, Eye) * fogDensity, 1.375f)) : 1;

    void DrawFigures(float time)
    {
        Atmosphere atmosphere = scene.Atmosphere;
        lightSelector.Begin(scene, time, atmosphere.LanternColour * atmosphere.FigureBoost, onlyMoving: false);
        figures.Draw(scene.Figures, Eye, atmosphere, frustum, outdoorOcclusion, halos, lampsAt);
    }
}
