namespace Engine.Desktop;

/// <summary>Draws what stands in the running scene. The engine counts z to the north, drawing to the south: here they meet.</summary>
sealed class WorldView
{
    readonly SceneRenderer renderer = new();
    readonly ThingView things = new();
    readonly EffectView effects = new();

    Scene scene = new();
    PlaceBuilder? place;
    GameObject? level;
    int treeVersion = -1;
    RenderTexture2D otherSize;

    /// <summary>
    /// Draws twice as large and shrinks the picture, so that all edges are smooth. That is nothing for a graphics card and too much
    /// for a computer without one.
    /// </summary>
    public bool IsSmooth { get; set; }

    public void Step(float seconds)
    {
        FigurePictures.Work();
        if (Runtime.Current.Tree.version != treeVersion)
            FollowTree();
        scene.Setting.Step();
        if (scene.Setting.IsLit)
            PlacesAhead.Step();
        things.Step(scene);
        effects.Step(scene);
        if (Camera.Main is { } camera)
            scene.Particles.Step(seconds, ToDrawing(camera.transform.position));
    }

    /// <summary>For pictures that must not depend on how fast the machine is.</summary>
    public void WaitForLight()
    {
        scene.Setting.WaitForLight();
        scene.Setting.Step();
    }

    public static Vector3 ToDrawing(Vector3 place) => place with { Z = -place.Z };

    /// <summary>Models look along +z with x to their left; the engine's objects have x to their right.</summary>
    public static Matrix4x4 ToDrawing(Matrix4x4 place) =>
        Matrix4x4.CreateScale(-1, 1, 1) * place * Matrix4x4.CreateScale(1, 1, -1);

    void FollowTree()
    {
        treeVersion = Runtime.Current.Tree.version;
        List<Model> models = World.FindAll<Model>();
        LevelMap? map = World.FindFirst<LevelMap>();
        if (map?.gameObject != level || place?.Furniture.Any(model => !model.gameObject.isActive) == true)
            BuildPlace(map);
        if (place != null)
            models.RemoveAll(place.Furniture.Contains);

        things.Follow(models, scene, place?.Look ?? DungeonLooks.OldKeep);
        effects.Follow();
        scene.Figures.Clear();
        foreach (Figure figure in World.FindAll<Figure>(includeInactive: true))
        {
            if (figure.body != "")   // who is hidden may not know yet who he will be
                FigureShelf.Prepare(figure.Body, figure.weapon, Closeness.World);
            if (figure.gameObject.isActive)
                scene.Figures.Add(figure);
        }
    }

    void BuildPlace(LevelMap? map)
    {
        bool isOtherLevel = level != null && level != map?.gameObject;
        level = map?.gameObject;
        scene.Unload();
        things.Clear();
        place = map == null ? null : new PlaceBuilder(map, World.FindAll<Component>()).Settle();
        scene = place?.Scene ?? new();
        if (isOtherLevel)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive);   // the old place was large, and the loading picture hides the pause
    }

    // ---- The picture ----

    /// <summary>More dots than this are too many for most graphics cards, and hardly an eye sees a difference.</summary>
    const float MostDots = 3840 * 2160;

    float Scale => Screen.viewScale * (IsSmooth ? Math.Clamp(Sqrt(MostDots / (Screen.size.X * Screen.size.Y)), 1, 2) : 1);

    /// <summary>Draws what is to be shown in another size or place. It comes before the picture itself is begun.</summary>
    public void Prepare()
    {
        for (int i = 0; i < Camera.All.Count; i++)
            if (Camera.All[i] is { target.isActive: true } spy)
            {
                Texture2D picture = CameraPictures.Begin(spy.target);
                DrawScene(spy, picture.Width, picture.Height);
                EndTextureMode();
            }
        if (Scale == 1 || Camera.Main is not { } camera)
            return;
        int width = (int)(Screen.size.X * Scale), height = (int)(Screen.size.Y * Scale);
        if (otherSize.Texture.Width != width || otherSize.Texture.Height != height)
        {
            UnloadRenderTexture(otherSize);
            otherSize = LoadRenderTexture(width, height);
            SetTextureFilter(otherSize.Texture, TextureFilter.Bilinear);
        }
        BeginTextureMode(otherSize);
        DrawScene(camera, width, height);
        EndTextureMode();
    }

    public void Draw()
    {
        if (Camera.Main is not { } camera)
            ClearBackground(Color.Black);
        else if (Scale == 1)
            DrawScene(camera, (int)Screen.size.X, (int)Screen.size.Y);
        else
            DrawTexturePro(otherSize.Texture, new(0, 0, otherSize.Texture.Width, -otherSize.Texture.Height), new(Vector2.Zero, Screen.size),
                default, 0, Color.White);   // what is drawn into a texture stands on its head
    }

    /// <summary>For comparison: see <see cref="SceneRenderer.DrawBare"/>.</summary>
    public bool IsBare { get; set; }

    void DrawScene(Camera camera, int width, int height)
    {
        Vector3 eye = ToDrawing(camera.transform.position);
        scene.Camera = new(eye, eye + ToDrawing(camera.transform.forward), ToDrawing(camera.transform.up),
            camera.isTopDown ? camera.halfHeight * 2 : camera.fieldOfView, camera.isTopDown ? CameraProjection.Orthographic : CameraProjection.Perspective);
        ClearBackground(Colours.Solid(new Vector3(camera.clearColour.r, camera.clearColour.g, camera.clearColour.b)));
        if (IsBare)
        {
            renderer.DrawBare();
            return;
        }
        if (camera.showsSky && !camera.isTopDown)
            scene.Sky?.Draw(camera, width, height, scene.Atmosphere.Fog);
        renderer.Draw(scene, (float)GameTime.now, camera.farClip, camera.hasFog, camera.layers);
    }
}
