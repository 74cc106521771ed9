namespace Engine.Desktop;

/// <summary>The game's window. Passes time and player input to the game, and outputs picture and sound.</summary>
public sealed partial class Window : IDisposable
{
    const int DefaultWidth = 1280, DefaultHeight = 720;

    /// <summary>Half the width and height of a common screen, so that other windows fit beside it.</summary>
    const int MinWidth = 960, MinHeight = 540;

    const string FullScreen = "fullScreen";

    /// <summary>Frame rate while loading without a graphics card, because drawing takes time from the cores that load.</summary>
    const int LoadingFrameRate = 20;

    /// <summary>In seconds. Longer gaps don't count as game time: the window was minimized, or the computer was asleep.</summary>
    const float MaxFrameSeconds = Runtime.LongestFrame * Runtime.MaxFramesAtOnce;

    readonly WorldView world;
    readonly InterfacePainter painter = new();
    RenderTexture2D letterboxTexture;
    SoundDevice? sound;
    float lateSeconds;
    int refreshRate = 60;
    (Vector2 corner, Vector2 size) monitorArea;
    long nextMonitorCheck;

    /// <summary>Number of triangles in the 3D view of the last frame.</summary>
    public int triangles => VertexBuffer.Triangles;

    /// <summary>Loading progress of the current scene, from 0 to 1.</summary>
    public float progress => world.Progress;

    /// <summary>Highest number of frames per second.</summary>
    public static int frameLimit { set => SetTargetFPS(value); }

    public Window(string title, int width = DefaultWidth, int height = DefaultHeight)
    {
        Memory.PreventFragmentation();
        // Generating figures keeps four threads of the pool busy for seconds. With few cores, pictures and folders would wait for them.
        int minThreads = Math.Max(Environment.ProcessorCount, 8);
        ThreadPool.SetMinThreads(minThreads, minThreads);
        Plates.WarmUp();
        // Without the second flag, raylib waits for window events while minimized, and the game can't save when the system asks it to end.
        SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow);
        WindowCreation.Open(width, height, title);
        SetWindowMinSize(MinWidth, MinHeight);
        ShowIcon(title);
        SetExitKey(KeyboardKey.Null);
        Screen.density = 96 * GetWindowScaleDPI().X;
        UpdateSize();
        world = new() { IsSupersampled = WindowCreation.HasGraphicsCard };
        Device.Shell = new SystemShell();
        Pictures.Prepare = SpriteCache.Prepare;
        ParchmentMap.Prepare = ParchmentMapDrawing.Prepare;
    }

    /// <summary>
    /// Sets the icon for the title bar and the task bar. The file starts with its largest picture, whose offset is stored at byte 18.
    /// </summary>
    static void ShowIcon(string name)
    {
        const int OffsetPosition = 18, Size = 64;
        if (OperatingSystem.IsMacOS())   // on macOS, only bundles have an icon
            return;
        byte[] file = File.ReadAllBytes(Assets.Find(name + ".ico"));
        Image icon = LoadImageFromMemory(".png", file[BitConverter.ToInt32(file, OffsetPosition)..]);
        ImageResize(ref icon, Size, Size);
        SetWindowIcon(icon);
        UnloadImage(icon);
    }

    /// <summary>
    /// Enlarges the window on high-DPI screens, except on macOS, which does so by itself. Switches to full screen if the player used it last time,
    /// or by default if the window is too large for the screen. Also turns on vertical synchronization.
    /// </summary>
    public void FitScreen()
    {
        const float MaxScreenFraction = 0.9f;
        SetWindowState(ConfigFlags.VSyncHint);
        int monitor = GetCurrentMonitor();
        Vector2 screen = new(GetMonitorWidth(monitor), GetMonitorHeight(monitor)), size = new(GetScreenWidth(), GetScreenHeight());
        float maxScale = MaxScreenFraction * Math.Min(screen.X / size.X, screen.Y / size.Y),
            scale = OperatingSystem.IsMacOS() ? 1 : Math.Min(GetWindowScaleDPI().X, maxScale);
        if (scale > 1)
        {
            Vector2 corner = GetMonitorPosition(monitor) + (screen - size * scale) / 2;
            SetWindowSize((int)(size.X * scale), (int)(size.Y * scale));
            SetWindowPosition((int)corner.X, (int)corner.Y);
        }
        if (Preferences.Int(FullScreen, defaultValue: maxScale < 1 ? 1 : 0) == 1)
            SwitchFullScreen();
    }

    /// <summary>Also remembers the choice for the next start.</summary>
    public static void ToggleFullScreen()
    {
        SwitchFullScreen();
        Preferences.Set(FullScreen, IsWindowState(ConfigFlags.BorderlessWindowMode) ? 1 : 0);
    }

    static void SwitchFullScreen()
    {
        bool isFullScreen = IsWindowState(ConfigFlags.BorderlessWindowMode);
        if (isFullScreen)
            WindowManager.SetFullScreen(false);   // first: the window manager restores its own size and position
        ToggleBorderlessWindowed();
        if (!isFullScreen)
            WindowManager.SetFullScreen(true);
    }

    /// <summary>Turns on the sound. Returns false if there is no sound device.</summary>
    public bool OpenSound()
    {
        sound = SoundDevice.Open();
        if (sound != null)
            Audio.Output = sound;
        return sound != null;
    }

    /// <summary>Advances the game by the time since the last frame, and draws it. While the window is minimized, the game is paused.</summary>
    public void Frame(Runtime game)
    {
        if (IsWindowMinimized())
        {
            WaitMinimized(game);
            return;
        }
        UpdateSize();
        CheckMonitor();
        frameLimit = progress == 1 || WindowCreation.HasGraphicsCard ? SteadyFrameRate(Screen.framesPerSecond, refreshRate) : LoadingFrameRate;
        PlayerInput.Send(Screen.corner);
        float seconds = Math.Min(GetFrameTime(), MaxFrameSeconds);
        DisableSupersamplingIfSlow(seconds);
        game.Advance(seconds);
        Draw(game, seconds);
        game.EndFrame();
        CloseIfAsked(game);
    }

    static void WaitMinimized(Runtime game)
    {
        const int IntervalMilliseconds = 50;
        PlayerInput.Send(Screen.corner);   // keys are released when the window loses the focus
        Thread.Sleep(IntervalMilliseconds);
        PollInputEvents();
        CloseIfAsked(game);
    }

    /// <summary>Closes the game if the player or the system asks for it. A minimized game is paused, and has to finish its step and save at once.</summary>
    static void CloseIfAsked(Runtime game)
    {
        if (!WindowShouldClose() && !ShutdownHandler.TakeRequest())
            return;
        if (IsWindowMinimized() ? ShutdownHandler.Finish(game) : game.mayClose())
            game.Quit();
        else if (IsWindowMinimized())
            RestoreWindow();   // to show the message that saving has failed
    }

    /// <summary>
    /// Updates the refresh rate, and fits full screen to another screen or resolution. Only every few seconds, because the queries take time and this
    /// seldom changes.
    /// </summary>
    void CheckMonitor()
    {
        const int IntervalMilliseconds = 3000;
        if (Environment.TickCount64 < nextMonitorCheck)
            return;
        nextMonitorCheck = Environment.TickCount64 + IntervalMilliseconds;
        int monitor = GetCurrentMonitor();
        refreshRate = GetMonitorRefreshRate(monitor) is > 0 and var rate ? rate : 60;
        (Vector2 corner, Vector2 size) area = (GetMonitorPosition(monitor), new(GetMonitorWidth(monitor), GetMonitorHeight(monitor)));
        if (area == monitorArea || area.size == Vector2.Zero)   // no size: all screens are off
            return;
        if (monitorArea != default && IsWindowState(ConfigFlags.BorderlessWindowMode))
        {
            SetWindowPosition((int)area.corner.X, (int)area.corner.Y);
            SetWindowSize((int)area.size.X, (int)area.size.Y);
        }
        monitorArea = area;
    }

    /// <summary>
    /// Frame rate of at least <paramref name="wanted"/> at which each frame is visible for the same number of screen refreshes. A refresh rate of
    /// 59.94 is reported as 59.
    /// </summary>
    internal static int SteadyFrameRate(int wanted, int refreshRate)
    {
        int refreshesPerFrame = Math.Max(1, (refreshRate + 1) / wanted);
        return Math.Max(wanted, (refreshRate + refreshesPerFrame - 1) / refreshesPerFrame);
    }

    /// <summary>Turns off supersampling, which needs up to four times as many pixels, if frames are late for several seconds.</summary>
    void DisableSupersamplingIfSlow(float seconds)
    {
        const float LateFactor = 1.5f, MaxLateSeconds = 3;
        bool isLate = seconds * Math.Min(Screen.framesPerSecond, refreshRate) > LateFactor;
        // Without the focus, another window may cover this one. Some desktops then show only one frame per second.
        lateSeconds = isLate && progress == 1 && IsWindowFocused() ? lateSeconds + seconds : 0;
        world.IsSupersampled &= lateSeconds < MaxLateSeconds;
    }

    /// <summary>Draws the current state of the game.</summary>
    public void Draw(Runtime game, float seconds = 0)
    {
        DrawBackBuffer(game, seconds);
        EndDrawing();
    }

    /// <summary>Draws into the back buffer, which isn't visible yet.</summary>
    void DrawBackBuffer(Runtime game, float seconds)
    {
        VertexBuffer.Triangles = 0;
        UpdateSize();
        sound?.Step(seconds);
        RenderGuard.Prepare(world, seconds * game.Time.scale, static (world, seconds) => world.Step(seconds));
        RenderGuard.Prepare(world, 0, static (world, _) => world.Prepare());
        if (Area.Size != new Vector2(GetScreenWidth(), GetScreenHeight()))   // its position is also 0 if it is one pixel too small
            DrawLetterboxed(game);
        else
        {
            BeginDrawing();
            DrawPicture(game);
        }
    }

    void DrawPicture(Runtime game)
    {
        RenderGuard.Draw(world, 0, static (world, _) => world.Draw());
        RenderGuard.Draw(painter, game.Interface, static (painter, layer) => painter.Draw(layer));
    }

    void DrawLetterboxed(Runtime game)
    {
        Rectangle area = Area;
        if (letterboxTexture.Texture.Width != (int)area.Width || letterboxTexture.Texture.Height != (int)area.Height)
        {
            UnloadRenderTexture(letterboxTexture);
            letterboxTexture = LoadRenderTexture((int)area.Width, (int)area.Height);
        }
        BeginTextureMode(letterboxTexture);
        DrawPicture(game);
        EndTextureMode();

        BeginDrawing();
        ClearBackground(Color.Black);
        Rlgl.DisableColorBlend();   // transparent widgets have reduced the alpha of the picture
        // Render textures are upside down.
        DrawTextureRec(letterboxTexture.Texture, new(0, 0, area.Width, -area.Height), area.Position, Color.White);
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableColorBlend();
    }

    /// <summary>The area in the centre of the window that the game draws into.</summary>
    static Rectangle Area
    {
        get
        {
            Vector2 window = new(GetScreenWidth(), GetScreenHeight()), size = Screen.AreaIn(window), corner = (window - size) / 2;
            return new(Floor(corner.X), Floor(corner.Y), size);
        }
    }

    static void UpdateSize() => (Screen.size, Screen.corner) = (Area.Size, Area.Position);

    /// <summary>Saves a picture of the current state in the best quality, whatever the speed of the computer.</summary>
    public unsafe void SavePicture(Runtime game, string file)
    {
        bool wasSupersampled = world.IsSupersampled;
        world.WaitForLight();
        world.IsSupersampled = true;
        DrawBackBuffer(game, seconds: 0);
        Rlgl.DrawRenderBatchActive();
        world.IsSupersampled = wasSupersampled;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        int width = GetRenderWidth(), height = GetRenderHeight();
        Image image = new()   // raylib's own function uses a wrong size on high-DPI screens
        {
            Data = Rlgl.ReadScreenPixels(width, height), Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
        };
        EndDrawing();   // after reading: the back buffer is undefined once it has been shown
        image.Save(file);
        UnloadImage(image);
    }

    public void Dispose()
    {
        sound?.Dispose();
        CloseWindow();
    }
}
