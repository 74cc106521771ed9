namespace Engine.Desktop;

/// <summary>The native window: real time and real hands go in, pictures and sounds come out.</summary>
public sealed partial class Window : IDisposable
{
    const int UsualWidth = 1280, UsualHeight = 720;

    /// <summary>Half of a usual screen, so that the window can share it.</summary>
    const int SmallestWidth = 960, SmallestHeight = 540;

    const string FullScreen = "fullScreen";

    /// <summary>Without a graphics card, every picture takes time from the cores that work on the next place.</summary>
    const int FramesWhileWaiting = 20;

    /// <summary>Whoever minimises the window, or lets the computer sleep, doesn't play meanwhile.</summary>
    const float LongestGap = Runtime.LongestFrame * Runtime.MostFramesAtOnce;

    readonly WorldView world;
    readonly InterfacePainter painter = new();
    RenderTexture2D framedPicture;
    SoundDevice? sound;
    float secondsLate;
    int hertz = 60;
    long nextLook;

    /// <summary>In the last picture's 3D view.</summary>
    public int triangles => VertexBuffer.Triangles;

    /// <summary>How much of the present scene is ready to be seen, from 0 to 1.</summary>
    public float progress => world.Progress;

    /// <summary>Frames a second at the most.</summary>
    public static int frameLimit { set => SetTargetFPS(value); }

    public Window(string title, int width = UsualWidth, int height = UsualHeight)
    {
        Memory.KeepNoHoles();
        Plates.WarmUp();
        SetConfigFlags(ConfigFlags.ResizableWindow);
        WindowOpening.Open(width, height, title);
        SetWindowMinSize(SmallestWidth, SmallestHeight);
        ShowIcon(title);
        SetExitKey(KeyboardKey.Null);
        Screen.density = 96 * GetWindowScaleDPI().X;
        FollowSize();
        world = new() { IsSmooth = WindowOpening.HasGraphicsCard };
        Device.Desktop = new PlayersDesktop();
        Pictures.Prepare = SpriteBook.Prepare;
    }

    /// <summary>For the title and the task bar. An icon file begins with its largest picture, and says in its nineteenth byte where.</summary>
    static void ShowIcon(string name)
    {
        const int WhereItBegins = 18, Size = 64;
        if (OperatingSystem.IsMacOS())   // there only bundles have one
            return;
        byte[] file = File.ReadAllBytes(Assets.Find(name + ".ico"));
        Image icon = LoadImageFromMemory(".png", file[BitConverter.ToInt32(file, WhereItBegins)..]);
        ImageResize(ref icon, Size, Size);
        SetWindowIcon(icon);
        UnloadImage(icon);
    }

    /// <summary>
    /// On a dense screen the window takes more dots, and so is as large as on any other; only Macs see to that themselves. The game fills the
    /// screen if it did so last time, or, until the player has chosen, where window and frame are too large. Each picture waits for its turn.
    /// </summary>
    public void FitScreen()
    {
        const float MostOfIt = 0.9f;
        SetWindowState(ConfigFlags.VSyncHint);
        int number = GetCurrentMonitor();
        Vector2 screen = new(GetMonitorWidth(number), GetMonitorHeight(number)), size = new(GetScreenWidth(), GetScreenHeight());
        float room = MostOfIt * Math.Min(screen.X / size.X, screen.Y / size.Y), scale = OperatingSystem.IsMacOS() ? 1 : Math.Min(GetWindowScaleDPI().X, room);
        if (scale > 1)
        {
            Vector2 corner = GetMonitorPosition(number) + (screen - size * scale) / 2;
            SetWindowSize((int)(size.X * scale), (int)(size.Y * scale));
            SetWindowPosition((int)corner.X, (int)corner.Y);
        }
        if (Preferences.Int(FullScreen, otherwise: room < 1 ? 1 : 0) == 1)
            ToggleBorderlessWindowed();
    }

    /// <summary>And the next start begins like that.</summary>
    public static void ToggleFullScreen()
    {
        ToggleBorderlessWindowed();
        Preferences.Set(FullScreen, IsWindowState(ConfigFlags.BorderlessWindowMode) ? 1 : 0);
    }

    /// <summary>From now on the game can be heard; false where there is no sound device.</summary>
    public bool OpenSound()
    {
        sound = SoundDevice.Open();
        if (sound != null)
            Audio.Output = sound;
        return sound != null;
    }

    /// <summary>One picture, and as much game time as has passed since the last one.</summary>
    public void Frame(Runtime game)
    {
        FollowSize();
        FollowScreen();
        frameLimit = progress == 1 || WindowOpening.HasGraphicsCard ? SteadyFrames(Screen.framesASecond, hertz) : FramesWhileWaiting;
        Hands.Send(Screen.corner);
        float seconds = Math.Min(GetFrameTime(), LongestGap);
        SpareWeakCard(seconds);
        game.Advance(seconds);
        Draw(game, seconds);
        game.EndFrame();
        if ((WindowShouldClose() || SessionEnd.Take()) && game.mayClose())
            game.Quit();
    }

    /// <summary>The window seldom moves to another screen, and asking takes time.</summary>
    void FollowScreen()
    {
        const int Interval = 3000;
        if (Environment.TickCount64 < nextLook)
            return;
        nextLook = Environment.TickCount64 + Interval;
        hertz = GetMonitorRefreshRate(GetCurrentMonitor()) is > 0 and var known ? known : 60;
    }

    /// <summary>
    /// At least as many pictures as wanted, and each is seen for as many turns of the screen as the one before. A rate of 59.94 is called 59.
    /// </summary>
    internal static int SteadyFrames(int wanted, int hertz)
    {
        int turns = Math.Max(1, (hertz + 1) / wanted);
        return Math.Max(wanted, (hertz + turns - 1) / turns);
    }

    /// <summary>Smooth edges take up to four times as many dots. If pictures come late for long, they were too much for this card.</summary>
    void SpareWeakCard(float seconds)
    {
        const float Late = 1.5f, Long = 3;
        secondsLate = progress == 1 && seconds * Math.Min(Screen.framesASecond, hertz) > Late ? secondsLate + seconds : 0;
        world.IsSmooth &= secondsLate < Long;
    }

    /// <summary>Draws the game as it stands.</summary>
    public void Draw(Runtime game, float seconds = 0)
    {
        VertexBuffer.Triangles = 0;
        FollowSize();
        sound?.Step(seconds);
        DrawingGuard.Before(world, seconds * game.Time.scale, static (world, seconds) => world.Step(seconds));
        DrawingGuard.Before(world, 0, static (world, _) => world.Prepare());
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
        DrawingGuard.Part(world, 0, static (world, _) => world.Draw());
        DrawingGuard.Part(painter, game.Interface, static (painter, layer) => painter.Draw(layer));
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
        Rlgl.DisableColorBlend();   // faded widgets have left holes in it
        DrawTextureRec(framedPicture.Texture, new(0, 0, area.Width, -area.Height), area.Position, Color.White);   // what is drawn into a texture stands on its head
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableColorBlend();
        EndDrawing();
    }

    /// <summary>The part of the window that the game draws into, in its middle.</summary>
    static Rectangle Area
    {
        get
        {
            Vector2 window = new(GetScreenWidth(), GetScreenHeight()), size = Screen.AreaIn(window), corner = (window - size) / 2;
            return new(Floor(corner.X), Floor(corner.Y), size);
        }
    }

    static void FollowSize() => (Screen.size, Screen.corner) = (Area.Size, Area.Position);

    /// <summary>Draws the game as it stands, as well as any machine could, and saves the picture.</summary>
    public unsafe void SavePicture(Runtime game, string file)
    {
        bool wasSmooth = world.IsSmooth;
        world.WaitForLight();
        world.IsSmooth = true;
        Draw(game);
        world.IsSmooth = wasSmooth;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        int width = GetRenderWidth(), height = GetRenderHeight();
        Image image = new()   // raylib's own way takes the window for larger than it is, where the screen is dense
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
