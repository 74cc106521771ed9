using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>Draws a scene: movable objects, static geometry, sky, shadows, figures and particles.</summary>
sealed class SceneRenderer
{
    const float Nearest = 0.05f;

    /// <summary>Fog density multiplied by the view distance, so that the fog hides where the view ends.</summary>
    const float DepthsToEnd = 1.9f;

    /// <summary>
    /// With more than this number of triangles of movable objects in view, coarser levels of detail start nearer, down to this share of their usual
    /// distance.
    /// </summary>
    const float UsualThings = 20_000, NearestCoarse = 0.35f;

    /// <summary>Radius in metres up to which trees can hide an object. Towers rise above them.</summary>
    const float HighestTree = 9;

    readonly ShaderProgram still = new("scene"), moving = new("moving"), sky = new("sky");
    readonly LightSelector lightSelector = new();
    readonly CellVisibility cellVisibility = new(), roomVisibility = new();
    readonly OutdoorOcclusion outdoorOcclusion = new();
    readonly FigureView figures = new();
    readonly Func<Cell, (Vector4[], Vector3[])> lampsAt;

    readonly List<(StaticBatches.Piece piece, float distance)> pieces = [];
    readonly List<(SceneObject item, float distance)> objects = [];

    Scene scene = new();
    float farthest, fogDensity;
    bool isIndoors;
    int layers;
    ViewFrustum view;
    Matrix4x4 toPicture;
    (Vector4[] positions, Vector3[] colours) halos, lampsInUse;
    ShaderProgram shader;   // one of the three above
    Surface? surfaceInUse;

    Vector3 Eye => scene.Camera.Position;

    public SceneRenderer()
    {
        lampsAt = lightSelector.At;   // once, instead of an allocation in every frame
        shader = still;
    }

    /// <param name="farthest">View distance in metres.</param>
    public void Draw(Scene scene, float time, float farthest = 120, bool hasFog = true, int layers = Layers.All, bool hasSky = false)
    {
        (this.scene, this.farthest, this.layers) = (scene, farthest, layers);
        fogDensity = !hasFog || !RenderToggles.haze ? 0
            : scene.IsOpenAir ? Math.Max(scene.Atmosphere.FogDensity, DepthsToEnd / farthest)
            : scene.Atmosphere.FogDensity;
        Rlgl.SetClipPlanes(Nearest, farthest * 1.5f);   // must come before BeginMode3D
        BeginMode3D(scene.Camera);
        Rlgl.DisableColorBlend();   // everything up to the sky is opaque
        RenderGuard.Part(this, time, static (self, time) =>
        {
            self.ChooseWhatIsSeen();
            self.DrawShapes(time);
        });
        if (hasSky && scene.Sky is { } skybox)
            RenderGuard.Part(skybox, this, static (skybox, self) => self.Draw(skybox));
        ShaderProgram.Disable();
        Rlgl.EnableColorBlend();
        if (RenderToggles.shadows)
            RenderGuard.Part(this, 0, static (self, _) => self.DrawShadows());
        if (RenderToggles.people)
            RenderGuard.Part(this, time, static (self, time) => self.DrawFigures(time));
        if (RenderToggles.particles)
            RenderGuard.Part(scene.Particles, scene.Camera, static (particles, camera) => particles.Draw(camera));
        EndMode3D();
    }

    void Draw(Skybox skybox)
    {
        Use(sky);
        skybox.Draw(scene.Camera, shader);
    }

    /// <summary>Number of visible triangles, without figures and particles. Nothing is drawn.</summary>
    public int CountTriangles(Scene scene, float farthest)
    {
        (this.scene, this.farthest, layers) = (scene, farthest, Layers.All);
        BeginMode3D(scene.Camera);
        ChooseWhatIsSeen();
        EndMode3D();
        return (pieces.Sum(seen => seen.piece.CornerCount) + objects.Sum(seen => seen.item.Part.ShapeFor(seen.distance).Indices.Length)) / 3;
    }

    readonly Lazy<ShaderProgram> bareShader = new(() => new("bare"));

    /// <summary>Draws the triangles of the last frame with a minimal shader, with textures but without light, to compare the drawing time.</summary>
    public void DrawBare()
    {
        ShaderProgram bare = bareShader.Value;
        BeginMode3D(scene.Camera);
        bare.Use();
        foreach (var (item, distance) in objects)
        {
            bare.Set("view", toPicture * Matrix4x4.Transpose(item.Place));
            ShowBacks(item.Part.IsTwoSided);
            Rlgl.EnableTexture(item.Part.Surface.SurfaceTexture.Texture.Id);
            item.Part.BufferFor(distance).Draw();
        }
        bare.Set("view", toPicture);
        foreach (var (piece, _) in pieces)
        {
            ShowBacks(piece.Example.IsTwoSided);
            Rlgl.EnableTexture(piece.Surface.SurfaceTexture.Texture.Id);
            piece.Buffer.Draw(piece.FirstCorner, piece.CornerCount);
        }
        ShowBacks(false);
        ShaderProgram.Disable();
        DrawFigures(0);   // with their own shader, because they need skinning in any case
        EndMode3D();
    }

    void ChooseWhatIsSeen()
    {
        Matrix4x4 projection = Rlgl.GetMatrixProjection();
        toPicture = ShaderProgram.View;
        view = new(scene.Camera, projection) { Layers = layers };
        outdoorOcclusion.Look(scene.Camera.Projection == CameraProjection.Perspective ? scene.Map : null, Eye, scene.Obstacles);
        Look(cellVisibility, scene.Walls);
        Look(roomVisibility, scene.IsOpenAir ? scene.Map : null, scene.Obstacles);
        isIndoors = scene.IsOpenAir && scene.Map.IsIndoors(Cell.Under(Eye));

        pieces.Clear();
        foreach (StaticBatches.Piece piece in scene.StaticBatches.Pieces)
        {
            float distance = Vector3.Distance(piece.Centre, Eye);
            float seemingDistance = Vector3.Distance(piece.Cell.Centre, Eye) / Math.Min(1, Screen.viewScale);   // a small picture needs less detail
            if (seemingDistance >= piece.Example.VisibleFrom && seemingDistance < piece.Example.VisibleTo && distance - piece.Radius < farthest
                && IsVisible(piece.Cell, piece.Centre, piece.Radius) && (piece.Example.IsOutside || !IsInAnotherRoom(piece.Cell)))
                pieces.Add((piece, distance));
        }
        pieces.Sort(static (a, b) => a.distance.CompareTo(b.distance));   // from front to back, because hidden pixels cost little

        objects.Clear();
        foreach (SceneObject item in scene.Objects)
            if (Layers.Has(layers, item.Layer) && IsVisible(item.Cell, item.Centre, item.Radius) && !IsInAnotherRoom(item.Cell))
                objects.Add((item, Vector3.Distance(item.Centre, Eye)));
        objects.Sort(static (a, b) => a.distance.CompareTo(b.distance));
        float triangles = 0;
        foreach (var (item, distance) in objects)
            triangles += item.Part.ShapeFor(distance).Indices.Length / 3;
        float nearer = Math.Clamp(UsualThings / triangles, NearestCoarse, 1);
        foreach (ref var seen in CollectionsMarshal.AsSpan(objects))
            seen.distance /= nearer;

        void Look(CellVisibility visibility, DungeonMap? map, ObstacleType? obstacleType = null) => visibility.Look(
            scene.Camera.Projection == CameraProjection.Perspective ? map : null, Eye, Vector3.Normalize(scene.Camera.Target - Eye), 1 / projection.M11, 1 / projection.M22, farthest, obstacleType);

        bool IsVisible(Cell cell, Vector3 centre, float radius) =>
            cellVisibility.Sees(cell) && view.Shows(centre, radius) && !(radius < HighestTree && outdoorOcclusion.Hides(cell));
    }

    /// <summary>Outdoors, trees and fences hide little, but the walls of a house hide its inside from outside, and the outside from inside.</summary>
    bool IsInAnotherRoom(Cell cell) => scene.IsOpenAir && (isIndoors || scene.Map.IsIndoors(cell)) && !roomVisibility.Sees(cell);

    void DrawShapes(float time)
    {
        Atmosphere air = scene.Atmosphere;
        lightSelector.NextFrame();
        lightSelector.Begin(scene, time, air.Lantern, onlyMoving: true);
        halos = lightSelector.Halos(air.HaloStrength);

        Use(moving);
        foreach (var (item, distance) in objects)
            RenderGuard.Part(item, (self: this, distance), static (item, args) => args.self.Draw(item, args.distance));

        Use(still);
        shader.Set("flickers", Flickers(time));
        foreach (var (piece, _) in pieces)
        {
            Use(piece.Surface, piece.Example.IsTwoSided);
            UseLampsAt(piece.Cell);
            piece.Buffer.Draw(piece.FirstCorner, piece.CornerCount);
        }
        ShowBacks(false);
    }

    void Draw(SceneObject item, float distance)
    {
        Use(item.Part.Surface, item.Part.IsTwoSided);
        UseLampsAt(item.Cell);
        shader.Set("place", Matrix4x4.Transpose(item.Place));
        shader.Set("sides", item.Light);
        shader.Set("tint", item.Tint);
        item.Part.BufferFor(distance).Draw();
    }

    void Use(ShaderProgram next)
    {
        (shader, surfaceInUse, lampsInUse) = (next, null, default);
        shader.Use();
        shader.Set("view", toPicture);
        shader.Set("tone", scene.LightTone);
        shader.Set("eye", Eye);
        shader.Set("fog", scene.Atmosphere.Fog);
        shader.Set("fogAbove", scene.Atmosphere.FogAbove ?? scene.Atmosphere.Fog);
        shader.Set("fogDensity", fogDensity);
        shader.Set("haloCount", RenderToggles.glow ? halos.positions.Length : 0);
        shader.Set("haloPlaces", halos.positions);
        shader.Set("haloColours", halos.colours);
    }

    /// <summary>Phases of the three waves that make fires flicker, from 0 to 1.</summary>
    static Vector3 Flickers(float time)
    {
        Vector3 turns = new Vector3(9.1f, 23.7f, 3.3f) * (time / Tau);
        return new(turns.X % 1, turns.Y % 1, turns.Z % 1);
    }

    static void ShowBacks(bool areShown)
    {
        if (areShown)
            Rlgl.DisableBackfaceCulling();
        else
            Rlgl.EnableBackfaceCulling();
    }

    void Use(Surface surface, bool isTwoSided)
    {
        ShowBacks(isTwoSided);
        if (surface == surfaceInUse)
            return;
        surfaceInUse = surface;
        Rlgl.EnableTexture(surface.SurfaceTexture.Texture.Id);
        shader.Set("first", new Vector4(surface.LinearColour, surface.Gloss));
        shader.Set("second", new Vector4(surface.SecondLinearColour, surface.SecondGloss));
        shader.Set("trodden", surface.SecondFlatness);
    }

    void UseLampsAt(Cell cell)
    {
        var here = lightSelector.At(cell);
        if (here == lampsInUse)
            return;
        lampsInUse = here;
        shader.Set("lightCount", RenderToggles.lamps ? here.positions.Length : 0);
        shader.Set("lightPlaces", here.positions);
        shader.Set("lightColours", here.colours);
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
        lightSelector.Begin(scene, time, air.Lantern * air.FigureBoost, onlyMoving: false);
        figures.Draw(scene.Figures, Eye, air, view, outdoorOcclusion, halos, lampsAt);
    }
}
