namespace Engine.Desktop;

/// <summary>The game's window. Passes time and player input to the game, and outputs picture and sound.</summary>
public sealed partial class Window : IDisposable
{
    const int UsualWidth = 1280, UsualHeight = 720;

    /// <summary>Half the width and height of a common screen, so that other windows fit beside it.</summary>
    const int SmallestWidth = 960, SmallestHeight = 540;

    const string FullScreen = "fullScreen";

    /// <summary>Frame rate while loading without a graphics card, because drawing takes time from the cores that load.</summary>
    const int FramesWhileWaiting = 20;

    /// <summary>In seconds. Longer gaps don't count as game time: the window was minimized, or the computer was asleep.</summary>
    const float LongestGap = Runtime.LongestFrame * Runtime.MostFramesAtOnce;

    readonly WorldView world;
    readonly InterfacePainter painter = new();
    RenderTexture2D framedPicture;
    SoundDevice? sound;
    float secondsLate;
    int hertz = 60;
    long nextLook;

    /// <summary>Number of triangles in the 3D view of the last frame.</summary>
    public int triangles => VertexBuffer.Triangles;

    /// <summary>Loading progress of the current scene, from 0 to 1.</summary>
    public float progress => world.Progress;

    /// <summary>Highest number of frames per second.</summary>
    public static int frameLimit { set => SetTargetFPS(value); }

    public Window(string title, int width = UsualWidth, int height = UsualHeight)
    {
        Memory.PreventFragmentation();
        Plates.WarmUp();
        SetConfigFlags(ConfigFlags.ResizableWindow);
        WindowCreation.Open(width, height, title);
        SetWindowMinSize(SmallestWidth, SmallestHeight);
        ShowIcon(title);
        SetExitKey(KeyboardKey.Null);
        Screen.density = 96 * GetWindowScaleDPI().X;
        FollowSize();
        world = new() { IsSmooth = WindowCreation.HasGraphicsCard };
        Device.Shell = new SystemShell();
        Pictures.Prepare = SpriteCache.Prepare;
    }

    /// <summary>
    /// Sets the icon for the title bar and the task bar. The file starts with its largest picture, whose offset is stored at byte 18.
    /// </summary>
    static void ShowIcon(string name)
    {
        const int WhereItBegins = 18, Size = 64;
        if (OperatingSystem.IsMacOS())   // on macOS, only bundles have an icon
            return;
        byte[] file = File.ReadAllBytes(Assets.Find(name + ".ico"));
        Image icon = LoadImageFromMemory(".png", file[BitConverter.ToInt32(file, WhereItBegins)..]);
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
        const float MostOfIt = 0.9f;
        SetWindowState(ConfigFlags.VSyncHint);
        int number = GetCurrentMonitor();
        Vector2 screen = new(GetMonitorWidth(number), GetMonitorHeight(number)), size = new(GetScreenWidth(), GetScreenHeight());
        float room = MostOfIt * Math.Min(screen.X / size.X, screen.Y / size.Y),
            scale = OperatingSystem.IsMacOS() ? 1 : Math.Min(GetWindowScaleDPI().X, room);
        if (scale > 1)
        {
            Vector2 corner = GetMonitorPosition(number) + (screen - size * scale) / 2;
            SetWindowSize((int)(size.X * scale), (int)(size.Y * scale));
            SetWindowPosition((int)corner.X, (int)corner.Y);
        }
        if (Preferences.Int(FullScreen, otherwise: room < 1 ? 1 : 0) == 1)
            ToggleBorderlessWindowed();
    }

    /// <summary>Also remembers the choice for the next start.</summary>
    public static void ToggleFullScreen()
    {
        ToggleBorderlessWindowed();
        Preferences.Set(FullScreen, IsWindowState(ConfigFlags.BorderlessWindowMode) ? 1 : 0);
    }

    /// <summary>Turns on the sound. Returns false if there is no sound device.</summary>
    public bool OpenSound()
    {
        sound = SoundDevice.Open();
        if (sound != null)
            Audio.Output = sound;
        return sound != null;
    }

    /// <summary>Advances the game by the time since the last frame, and draws it.</summary>
    public void Frame(Runtime game)
    {
        FollowSize();
        FollowScreen();
        frameLimit = progress == 1 || WindowCreation.HasGraphicsCard ? SteadyFrames(Screen.framesASecond, hertz) : FramesWhileWaiting;
        PlayerInput.Send(Screen.corner);
        float seconds = Math.Min(GetFrameTime(), LongestGap);
        SpareWeakCard(seconds);
        game.Advance(seconds);
        Draw(game, seconds);
        game.EndFrame();
        if ((WindowShouldClose() || ShutdownHandler.Take()) && game.mayClose())
            game.Quit();
    }

    /// <summary>Updates the refresh rate every few seconds, because the query takes time and the window seldom moves to another screen.</summary>
    void FollowScreen()
    {
        const int Interval = 3000;
        if (Environment.TickCount64 < nextLook)
            return;
        nextLook = Environment.TickCount64 + Interval;
        hertz = GetMonitorRefreshRate(GetCurrentMonitor()) is > 0 and var known ? known : 60;
    }

    /// <summary>
    /// Frame rate of at least <paramref name="wanted"/> at which each frame is visible for the same number of screen refreshes. A refresh rate of
    /// 59.94 is reported as 59.
    /// </summary>
    internal static int SteadyFrames(int wanted, int hertz)
    {
        int turns = Math.Max(1, (hertz + 1) / wanted);
        return Math.Max(wanted, (hertz + turns - 1) / turns);
    }

    /// <summary>Turns off supersampling, which needs up to four times as many pixels, if frames are late for several seconds.</summary>
    void SpareWeakCard(float seconds)
    {
        const float Late = 1.5f, Long = 3;
        secondsLate = progress == 1 && seconds * Math.Min(Screen.framesASecond, hertz) > Late ? secondsLate + seconds : 0;
        world.IsSmooth &= secondsLate < Long;
    }

    /// <summary>Draws the current state of the game.</summary>
    public void Draw(Runtime game, float seconds = 0)
    {
        VertexBuffer.Triangles = 0;
        FollowSize();
        sound?.Step(seconds);
        RenderGuard.Before(world, seconds * game.Time.scale, static (world, seconds) => world.Step(seconds));
        RenderGuard.Before(world, 0, static (world, _) => world.Prepare());
        if (Area.Position != Vector2.Zero)
            DrawFramed(game);
        else
        {
            BeginDrawing();
            DrawPicture(game);
            EndDrawing();
        }
    }

    void DrawPicture(Runtime game)
    {
        RenderGuard.Part(world, 0, static (world, _) => world.Draw());
        RenderGuard.Part(painter, game.Interface, static (painter, layer) => painter.Draw(layer));
    }

    void DrawFramed(Runtime game)
    {
        Rectangle area = Area;
        if (framedPicture.Texture.Width != (int)area.Width || framedPicture.Texture.Height != (int)area.Height)
        {
            UnloadRenderTexture(framedPicture);
            framedPicture = LoadRenderTexture((int)area.Width, (int)area.Height);
        }
        BeginTextureMode(framedPicture);
        DrawPicture(game);
        EndTextureMode();

        BeginDrawing();
        ClearBackground(Color.Black);
        Rlgl.DisableColorBlend();   // transparent widgets have reduced the alpha of the picture
        DrawTextureRec(framedPicture.Texture, new(0, 0, area.Width, -area.Height), area.Position, Color.White);   // render textures are upside down
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableColorBlend();
        EndDrawing();
    }

    /// <summary>The area in the middle of the window that the game draws into.</summary>
    static Rectangle Area
    {
        get
        {
            Vector2 window = new(GetScreenWidth(), GetScreenHeight()), size = Screen.AreaIn(window), corner = (window - size) / 2;
            return new(Floor(corner.X), Floor(corner.Y), size);
        }
    }

    static void FollowSize() => (Screen.size, Screen.corner) = (Area.Size, Area.Position);

    /// <summary>Saves a picture of the current state in the best quality, whatever the speed of the computer.</summary>
    public unsafe void SavePicture(Runtime game, string file)
    {
        bool wasSmooth = world.IsSmooth;
        world.WaitForLight();
        world.IsSmooth = true;
        Draw(game);
        world.IsSmooth = wasSmooth;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        int width = GetRenderWidth(), height = GetRenderHeight();
        Image image = new()   // raylib's own function uses a wrong size on high-DPI screens
        {
            Data = Rlgl.ReadScreenPixels(width, height), Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
        };
        image.Save(file);
        UnloadImage(image);
    }

    public void Dispose()
    {
        sound?.Dispose();
        CloseWindow();
    }
}
