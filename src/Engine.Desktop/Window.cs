namespace Engine.Desktop;

/// <summary>The native window: real time and real hands go in, pictures and sounds come out.</summary>
public sealed partial class Window : IDisposable
{
    const int SmallestWidth = 1280, SmallestHeight = 720;

    /// <summary>Without a graphics card, every picture takes time from the cores that work on the next place.</summary>
    const int FramesWhileWaiting = 20;

    readonly WorldView world;
    readonly InterfacePainter painter = new();
    RenderTexture2D uprightPicture;
    SoundDevice? sound;

    /// <summary>In the last picture's 3D view.</summary>
    public int triangles => VertexBuffer.Triangles;

    /// <summary>How much of the present scene is ready to be seen, from 0 to 1.</summary>
    public float progress => world.Progress;

    /// <summary>Frames a second at the most.</summary>
    public static int frameLimit { set => SetTargetFPS(value); }

    public Window(string title, int width = SmallestWidth, int height = SmallestHeight)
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
        frameLimit = progress == 1 || WindowOpening.HasGraphicsCard ? Screen.framesASecond : FramesWhileWaiting;
        if (IsKeyPressed(KeyboardKey.F11))
            ToggleBorderlessWindowed();
        Hands.Send(Area.Position);
        float seconds = GetFrameTime();
        game.Advance(seconds);
        Draw(game, seconds);
        game.EndFrame();
        if (WindowShouldClose() && game.mayClose())
            game.Quit();
    }

    /// <summary>Draws the game as it stands.</summary>
    public void Draw(Runtime game, float seconds = 0)
    {
        VertexBuffer.Triangles = 0;
        FollowSize();
        sound?.Step(seconds);
        world.Step(seconds * game.Time.scale);
        world.Prepare();
        if (Screen.isUpright)
            DrawUpright(game);
        else
        {
            BeginDrawing();
            DrawPicture(game);
            EndDrawing();
        }
    }

    void DrawPicture(Runtime game)
    {
        world.Draw();
        painter.Draw(game.Interface);
    }

    void DrawUpright(Runtime game)
    {
        Rectangle area = Area;
        if (uprightPicture.Texture.Width != (int)area.Width || uprightPicture.Texture.Height != (int)area.Height)
        {
            UnloadRenderTexture(uprightPicture);
            uprightPicture = LoadRenderTexture((int)area.Width, (int)area.Height);
        }
        BeginTextureMode(uprightPicture);
        DrawPicture(game);
        EndTextureMode();

        BeginDrawing();
        ClearBackground(Color.Black);
        DrawTextureRec(uprightPicture.Texture, new(0, 0, area.Width, -area.Height), area.Position, Color.White);   // what is drawn into a texture stands on its head
        EndDrawing();
    }

    /// <summary>The part of the window that the game draws into.</summary>
    static Rectangle Area
    {
        get
        {
            int width = GetScreenWidth(), height = GetScreenHeight(), narrow = Math.Min(width, height * 9 / 16);
            return Screen.isUpright ? new((width - narrow) / 2, 0, narrow, height) : new(0, 0, width, height);
        }
    }

    static void FollowSize() => Screen.size = Area.Size;

    /// <summary>Draws the game as it stands, as well as any machine could, and saves the picture.</summary>
    public void SavePicture(Runtime game, string file)
    {
        world.WaitForLight();
        world.IsSmooth = true;
        Draw(game);
        world.IsSmooth = WindowOpening.HasGraphicsCard;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        Image image = LoadImageFromScreen();
        image.Save(file);
        UnloadImage(image);
    }

    public void Dispose()
    {
        sound?.Dispose();
        CloseWindow();
    }
}
