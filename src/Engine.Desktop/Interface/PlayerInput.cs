namespace Engine.Desktop;

/// <summary>Converts mouse and keyboard input to the same events that scripts and tests send.</summary>
static class PlayerInput
{
    static readonly (KeyboardKey key, string name)[] Keys = [.. Input.KeyNames.Select(name => (Find(name), name)), (KeyboardKey.KpEnter, "Enter")];

    /// <summary>Keys that repeat while they are held.</summary>
    static readonly string[] Repeating = ["Backspace", "Delete", "Left", "Right", "Up", "Down"];

    static readonly ClickTracker clicks = new();
    static Vector2 previousCorner;

    /// <summary>Letters and digits have their character code, all others the same name.</summary>
    static KeyboardKey Find(string name) => name.Length == 1 ? (KeyboardKey)name[0] : Enum.Parse<KeyboardKey>(name);

    /// <param name="corner">Upper left corner of the game's picture within the window.</param>
    public static void Send(Vector2 corner)
    {
        SendMouse(corner);
        SendKeys();
        SendText();
    }

    static void SendMouse(Vector2 corner)
    {
        Vector2 mouse = GetMousePosition();
        Vector2 ToPoint(Vector2 position) => new(position.X - corner.X, Screen.size.Y - (position.Y - corner.Y));
        bool hasMoved = GetMouseDelta() != Vector2.Zero || corner != previousCorner;   // the picture can also move within the window
        int newPresses = MousePresses.CountNew();
        if (!IsWindowFocused() || !IsCursorOnScreen())
            newPresses = 0;   // clicks on other windows
        bool isDown = IsMouseButtonDown(MouseButton.Left);
        foreach (InputEvent input in clicks.Update(ToPoint(mouse), hasMoved, isDown, newPresses, ToPoint(FindPressPosition(mouse))))
            Input.Send(input);
        previousCorner = corner;
        if (GetMouseWheelMove() is var notches && notches != 0)
            Input.Send(InputEvent.Scroll(notches));
    }

    static void SendKeys()
    {
        for (int pressed = GetKeyPressed(); pressed != 0; pressed = GetKeyPressed())
            if (Array.Find(Keys, entry => (int)entry.key == pressed) is { name: { } name })
            {
                if (Input.IsHeld(name))   // released and pressed again between two frames
                    Input.Send(InputEvent.KeyUp(name));
                Input.Send(InputEvent.KeyDown(name));
                if (!IsKeyDown((KeyboardKey)pressed))   // pressed and released within one frame
                    Input.Send(InputEvent.KeyUp(name));
                if (name == "F11")
                    Window.ToggleFullScreen();
            }
        foreach (var (key, name) in Keys)
        {
            if (IsKeyPressedRepeat(key) && Repeating.Contains(name))
                Input.Send(InputEvent.KeyDown(name));
            if (IsKeyReleased(key))
                Input.Send(InputEvent.KeyUp(name));
        }
    }

    /// <summary>Sends typed letters, and the clipboard for Ctrl+V, or Cmd+V on a Mac.</summary>
    static void SendText()
    {
        for (int letter = GetCharPressed(); letter != 0; letter = GetCharPressed())
            Input.Send(InputEvent.Letter(char.ConvertFromUtf32(letter)));
        var (left, right) = OperatingSystem.IsMacOS() ? (KeyboardKey.LeftSuper, KeyboardKey.RightSuper)
            : (KeyboardKey.LeftControl, KeyboardKey.RightControl);
        if (IsKeyPressed(KeyboardKey.V) && (IsKeyDown(left) || IsKeyDown(right)))
            Input.Send(InputEvent.Letter(Device.Clipboard));
    }

    /// <summary>
    /// Where the mouse button went down last. At a low frame rate, a drag has often moved on by then. Raylib returns the distance from that position,
    /// but after a release the distance from the corner of the window. Then the position is unknown, and the current one is the best guess.
    /// </summary>
    static Vector2 FindPressPosition(Vector2 mouse)
    {
        Vector2 position = mouse - GetGestureDragVector() * new Vector2(GetScreenWidth(), GetScreenHeight());
        return position.Length() < 1 || Vector2.Distance(position, mouse) < 1 ? mouse : position;
    }
}
