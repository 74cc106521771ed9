namespace Engine.Desktop;

/// <summary>The native window: real time and real hands go in, pictures and sounds come out.</summary>
public sealed class Window : IDisposable
{
    const int SmallestWidth = 1280, SmallestHeight = 720;

    static readonly (KeyboardKey key, string name)[] Keys =
    [
        (KeyboardKey.Escape, "Escape"), (KeyboardKey.Enter, "Enter"), (KeyboardKey.KpEnter, "Enter"), (KeyboardKey.Space, "Space"),
        (KeyboardKey.Backspace, "Backspace"), (KeyboardKey.Tab, "Tab"), (KeyboardKey.Left, "Left"), (KeyboardKey.Right, "Right"),
        (KeyboardKey.Up, "Up"), (KeyboardKey.Down, "Down"),
        .. Enumerable.Range('A', 26).Select(letter => ((KeyboardKey)letter, $"{(char)letter}")),
        .. Enumerable.Range('0', 10).Select(digit => ((KeyboardKey)digit, $"{(char)digit}")),
    ];

    readonly WorldView world;
    readonly InterfacePainter painter = new();

    /// <summary>Frames a second at the most.</summary>
    public static int frameLimit { set => SetTargetFPS(value); }

    public Window(string title)
    {
        SetConfigFlags(ConfigFlags.ResizableWindow);
        WindowOpening.Open(SmallestWidth, SmallestHeight, title);
        SetWindowMinSize(SmallestWidth, SmallestHeight);
        SetExitKey(KeyboardKey.Null);
        frameLimit = 60;
        FollowSize();
        world = new();
    }

    /// <summary>One picture, and as much game time as has passed since the last one.</summary>
    public void Frame(Runtime game)
    {
        FollowSize();
        SendInput();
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
        world.Step(seconds * game.Time.scale);
        BeginDrawing();
        world.Draw(GetScreenWidth(), GetScreenHeight());
        painter.Draw(game.Interface);
        EndDrawing();
    }

    static void FollowSize() => Screen.size = new(GetScreenWidth(), GetScreenHeight());

    static void SendInput()
    {
        Vector2 mouse = GetMousePosition();
        Vector2 point = mouse with { Y = Screen.size.Y - mouse.Y };
        if (GetMouseDelta() != Vector2.Zero)
            Input.Send(InputEvent.Move(point));
        if (IsMouseButtonPressed(MouseButton.Left))
            Input.Send(InputEvent.Press(point));
        if (IsMouseButtonReleased(MouseButton.Left))
            Input.Send(InputEvent.Release(point));
        if (GetMouseWheelMove() is var notches && notches != 0)
            Input.Send(InputEvent.Scroll(notches));

        if (IsKeyPressed(KeyboardKey.F11))
            ToggleBorderlessWindowed();
        foreach (var (key, name) in Keys)
        {
            if (IsKeyPressed(key) || key == KeyboardKey.Backspace && IsKeyPressedRepeat(key))
                Input.Send(InputEvent.KeyDown(name));
            if (IsKeyReleased(key))
                Input.Send(InputEvent.KeyUp(name));
        }
        for (int letter = GetCharPressed(); letter != 0; letter = GetCharPressed())
            Input.Send(InputEvent.Letter(char.ConvertFromUtf32(letter)));
    }

    /// <summary>Saves what the window shows.</summary>
    public void SavePicture(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        Image image = LoadImageFromScreen();
        ExportImage(image, file);
        UnloadImage(image);
    }

    public void Dispose() => CloseWindow();
}
