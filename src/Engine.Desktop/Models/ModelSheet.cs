namespace Engine.Desktop;

/// <summary>Renders models side by side, each in front of a wall with a warm and a cold light. "barrel stack:2" selects variant 2.</summary>
public static class ModelSheet
{
    const int Columns = 6, Size = 320, Supersampling = 2;

    public static void Save(string file, IReadOnlyList<string> names, string lookName)
    {
        if (names.Count == 0)
            names = [.. ModelLibrary.Names];
        if (!LevelLooks.Names.Contains(lookName))
            throw new FormatException($"There is no look '{lookName}'.{SceneProblems.Suggest(lookName, LevelLooks.Names)}");
        DungeonLook look = LevelLooks.LookOf(lookName);
        var renderer = new SceneRenderer();
        RenderTexture2D canvas = LoadRenderTexture(Size * Supersampling, Size * Supersampling);
        int columns = Math.Min(Columns, names.Count);
        Image sheet = GenImageColor(columns * Size, (names.Count + columns - 1) / columns * Size, Color.Black);
        for (int i = 0; i < names.Count; i++)
        {
            string[] nameAndVariant = names[i].Split(':');
            ModelBuilder model = ModelLibrary.Find(nameAndVariant[0], look, nameAndVariant.Length > 1 ? int.Parse(nameAndVariant[1]) : 0)
                ?? throw new FormatException(
                    $"There is no model '{nameAndVariant[0]}'.{SceneProblems.Suggest(nameAndVariant[0], ModelLibrary.Names)}");
            Image picture = Render(model, look, renderer, canvas);
            ImageDraw(ref sheet, picture, new(0, 0, Size, Size), new(i % columns * Size, i / columns * Size, Size, Size), Color.White);
            ImageDrawText(ref sheet, names[i], i % columns * Size + 8, i / columns * Size + 6, 20, Color.RayWhite);
            UnloadImage(picture);
        }
        UnloadRenderTexture(canvas);
        sheet.Save(file);
        UnloadImage(sheet);
    }

    static Image Render(ModelBuilder model, DungeonLook look, SceneRenderer renderer, RenderTexture2D canvas)
    {
        if (model.Parts.Count == 0)
            return GenImageColor(Size, Size, Color.Black);   // models that only have particles, such as fireflies
        var (centre, radius) = MeshData.BoundingSphere([.. model.Parts.SelectMany(part => part.Mesh.Vertices)]);
        var scene = new Scene { Atmosphere = look.Atmosphere with { FogDensity = 0.001f, HaloStrength = 0.001f }, IsOpenAir = true };
        scene.AddStaticObject(model, Matrix4x4.Identity, Vector3.One);
        float lowest = model.Parts.Min(part => part.Mesh.Vertices.Min(vertex => vertex.Position.Y));
        AddStage(scene, look, lowest < -0.15f ? lowest - 0.3f : 0, model.HangsOnWall ? ModelBuilder.WallZ : Math.Min(-2, centre.Z - radius));

        float size = Math.Max(radius, 0.4f), brightness = 1.1f * (1 + 0.175f * size * size * 4);
        scene.Lights.Add(new(centre + new Vector3(-1.3f, 1.4f, 1.6f) * size, new Vector3(1, 0.72f, 0.46f) * brightness, size * 9) { IsStatic = true });
        scene.Lights.Add(
            new(centre + new Vector3(1.7f, 0.9f, 0.5f) * size, new Vector3(0.30f, 0.48f, 0.85f) * brightness * 0.5f, size * 9) { IsStatic = true });
        scene.BuildStaticBatches("");
        scene.StaticBatches.WaitForLight();
        scene.Camera = new(centre + new Vector3(0.75f, 0.75f, 2.2f) * size * 1.25f, centre, Vector3.UnitY, 42, CameraProjection.Perspective);
        scene.Particles.Step(0.1f, centre);

        BeginTextureMode(canvas);
        ClearBackground(Color.Black);
        renderer.Draw(scene, 0);
        EndTextureMode();
        scene.Unload();
        return canvas.ToImage(Size, Size);
    }

    static void AddStage(Scene scene, DungeonLook look, float floorY, float wallZ)
    {
        const float HalfWidth = 9;
        MeshBuilder floorMesh = new() { Gloss = 0.5f }, wallMesh = new() { Gloss = 0.25f };
        floorMesh.Quad(new(-HalfWidth, floorY, HalfWidth), new(HalfWidth, floorY, HalfWidth),
            new(HalfWidth, floorY, wallZ), new(-HalfWidth, floorY, wallZ), new(0, 1.5f), new(3, 0), 40, 30);
        wallMesh.Quad(new(-HalfWidth, floorY, wallZ), new(HalfWidth, floorY, wallZ),
            new(HalfWidth, floorY + 6, wallZ), new(-HalfWidth, floorY + 6, wallZ), new(0, 1), new(3, 0), 40, 14);
        scene.StaticParts.Add(new(floorMesh.Build(), look.Floor, Matrix4x4.Identity, default));
        scene.StaticParts.Add(new(wallMesh.Build(), look.Wall, Matrix4x4.Identity, default));
    }
}
