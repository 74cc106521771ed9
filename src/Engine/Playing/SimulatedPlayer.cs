namespace Engine;

/// <summary>
/// Plays the game like a person, with pointer and keys and by what is on the screen. Play scripts and tests use it.
/// Each call runs as many frames as the action takes. Any error that the game logs ends the play with an exception.
/// </summary>
public class SimulatedPlayer
{
    public const float FrameSeconds = 1 / 60f;

    /// <summary>Default time limit for waiting, in seconds of play.</summary>
    const float DefaultTimeout = 10;

    static SimulatedPlayer? current;

    readonly Runtime game;
    readonly Action runFrame;
    readonly List<string> errors = [];

    /// <summary>Date and time when the play began. The clock follows the frames from there; change this value to skip days.</summary>
    public DateTime start = new(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);

    static SimulatedPlayer() => Log.Written += line =>
    {
        if (line.Kind == LogKind.Error)
            current?.errors.Add(line.Text);
        else
            Console.Error.WriteLine(line);
    };

    /// <param name="game">The game to play.</param>
    /// <param name="runFrame">Runs one frame. If it is missing, nothing is drawn.</param>
    public SimulatedPlayer(Runtime game, Action? runFrame = null)
    {
        (this.game, current) = (game, this);
        this.runFrame = runFrame ?? (() =>
        {
            game.Step(FrameSeconds);
            game.EndFrame();
        });
        Clock.zone = TimeZoneInfo.Utc;
        Clock.utcNow = () => start.AddSeconds(game.Time.unscaledNow);
    }

    /// <summary>True after the player has quit the game.</summary>
    public bool isOver => game.isOver;

    // ---- Time ----

    public void Frames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            runFrame();
            ThrowLoggedErrors();
        }
    }

    /// <summary>
    /// Throws if the game has logged an error. Runs after each frame; call it after other steps that can fail, such as taking a picture.
    /// </summary>
    public void ThrowLoggedErrors()
    {
        Log.Step();
        if (errors.Count == 0)
            return;
        string first = errors[0];
        errors.Clear();
        throw new PlayException($"The game logged an error: {first}");
    }

    public void Wait(float seconds) => Frames((int)MathF.Ceiling(seconds / FrameSeconds));

    /// <summary>Returns false if the condition isn't true in time.</summary>
    public bool WaitUntil(Func<bool> condition, float seconds = DefaultTimeout)
    {
        for (int remainingFrames = (int)(seconds / FrameSeconds); !condition(); remainingFrames--)
        {
            if (remainingFrames <= 0)
                return false;
            Frames(1);
        }
        return true;
    }

    /// <summary>Waits until everything that moves has come to its end. Endless movements, such as flickering fire, don't count.</summary>
    public void Settle()
    {
        const int RequiredQuietFrames = 10;
        int quietFrames = 0;
        Matrix4x4 view = default;
        bool IsMoving()
        {
            Matrix4x4 previousView = view;
            view = Camera.Main?.transform.World ?? default;
            return game.isBusy || view != previousView;
        }
        if (!WaitUntil(() => (quietFrames = IsMoving() ? 0 : quietFrames + 1) > RequiredQuietFrames, 60))
            throw new PlayException("Something is still moving or loading after 60 seconds.");
    }

    // ---- Actions ----

    public void Tap(string target)
    {
        Press(target);
        Release();
    }

    public void Press(string target) => Send(InputEvent.Press(ScreenQuery.PointOn(target)));
    public void Release() => Send(InputEvent.Release(Pointer.position));

    /// <summary>Drags to one or more destinations. Each is looked up when the pointer gets there, because panels move aside during a drag.</summary>
    public void Drag(string target, params string[] destinations)
    {
        const int Steps = 8;
        Press(target);
        foreach (string destination in destinations)
        {
            Vector2 from = Pointer.position, to = ScreenQuery.PointOn(destination);
            for (int step = 1; step <= Steps; step++)
                Send(InputEvent.Move(Vector2.Lerp(from, to, step / (float)Steps)));
            if (destination != destinations[^1])
                Settle();
        }
        Release();
    }

    /// <summary>
    /// Taps the targets in turn, each as soon as it can be tapped, until the text is on the screen. For fights and other
    /// events that depend on chance. A target that stays out of reach is skipped, such as the skills of a stunned character.
    /// </summary>
    public void TapUntil(string text, params string[] targets)
    {
        const int MaxTaps = 500;
        const float SecondsPerTarget = 3;
        for (int tap = 0; tap < MaxTaps; tap++)
        {
            string target = targets[tap % targets.Length];
            if (!WaitUntil(() => Sees(text) || targets.Any(ScreenQuery.CanTouch), 60))
                throw new PlayException($"None of '{string.Join(", ", targets)}' could be tapped for 60 seconds.");
            if (!WaitUntil(() => Sees(text) || ScreenQuery.CanTouch(target), SecondsPerTarget))
                continue;
            if (Sees(text))
                return;
            Tap(target);
            Settle();
        }
        throw new PlayException($"'{text}' didn't appear within {MaxTaps} taps.");
    }

    public void Hover(string target) => Send(InputEvent.Move(ScreenQuery.PointOn(target)));

    /// <summary>Notches of the mouse wheel; positive is up.</summary>
    public void Scroll(string target, float notches)
    {
        Hover(target);
        Send(InputEvent.Scroll(notches));
    }

    public void Key(string key)
    {
        if (!Input.KeyNames.Contains(key))
            throw new PlayException($"There is no key '{key}'. Write one of: {string.Join(' ', Input.KeyNames)}.");
        Send(InputEvent.KeyDown(key));
        Send(InputEvent.KeyUp(key));
    }

    public void Type(string text)
    {
        foreach (char letter in text)
            Input.Send(InputEvent.Letter($"{letter}"));
        Frames(1);
    }

    void Send(InputEvent input)
    {
        Input.Send(input);
        Frames(1);
    }

    // ---- Checks ----

    /// <summary>True if the pointer can reach this object in the 3D world from the party's position.</summary>
    public bool CanTouch(GameObject item) => Camera.Main is { } camera && ScreenQuery.FreePoint(item, camera, out _) != null;

    public bool Sees(string text) =>
        ScriptTranslator.For(text) is var translations && ScreenQuery.Texts.Any(visibleText => translations.Any(visibleText.Contains));

    public void Expect(string text)
    {
        if (!WaitUntil(() => Sees(text)))
            throw new PlayException(
                $"'{text}' is not on the screen. Texts on the screen: {string.Join(" | ", ScreenQuery.Texts.Reverse().Take(20))}");
    }

    public void ExpectNot(string text)
    {
        if (!WaitUntil(() => !Sees(text)))
            throw new PlayException($"'{text}' is still on the screen after {DefaultTimeout} seconds.");
    }
}
