namespace Engine;

/// <summary>
/// Plays as a person would, by what the screen shows, with pointer and keys. Play scripts and tests move it; each call lasts as many
/// frames as the act takes. An error in the game ends the play, even one that a player would not notice.
/// </summary>
public class Hand
{
    public const float FrameSeconds = 1 / 60f;

    /// <summary>How long an awaited thing may take, in seconds of play.</summary>
    const float Patience = 10;

    static Hand? playing;

    readonly Runtime game;
    readonly Action frame;
    readonly List<string> errors = [];

    /// <summary>The date on which play began; from there the clock follows the frames. Move it to let days pass.</summary>
    public DateTime start = new(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);

    static Hand() => Log.Written += line =>
    {
        if (line.Kind == LogKind.Error)
            playing?.errors.Add(line.Text);
        else
            Console.Error.WriteLine(line);
    };

    /// <param name="game">The game to play.</param>
    /// <param name="frame">Lets one frame pass. Without it, nothing is drawn.</param>
    public Hand(Runtime game, Action? frame = null)
    {
        (this.game, playing) = (game, this);
        this.frame = frame ?? (() =>
        {
            game.Step(FrameSeconds);
            game.EndFrame();
        });
        Clock.zone = TimeZoneInfo.Utc;
        Clock.utcNow = () => start.AddSeconds(game.Time.unscaledNow);
    }

    /// <summary>The player has left the game.</summary>
    public bool isOver => game.isOver;

    // ---- Time ----

    public void Frames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            frame();
            HearErrors();
        }
    }

    /// <summary>Each frame ends like that. Call it after anything else in which the game may go wrong, such as a picture.</summary>
    public void HearErrors()
    {
        Log.Step();
        if (errors.Count == 0)
            return;
        string first = errors[0];
        errors.Clear();
        throw new PlayException($"The game reports: {first}");
    }

    public void Wait(float seconds) => Frames((int)MathF.Ceiling(seconds / FrameSeconds));

    /// <summary>Answers whether it came true in time.</summary>
    public bool WaitUntil(Func<bool> condition, float seconds = Patience)
    {
        for (int left = (int)(seconds / FrameSeconds); !condition(); left--)
        {
            if (left <= 0)
                return false;
            Frames(1);
        }
        return true;
    }

    /// <summary>Until nothing moves any more that will come to an end. What breathes or flickers for ever doesn't count.</summary>
    public void Settle()
    {
        const int QuietFrames = 10;
        int quiet = 0;
        Matrix4x4 view = default;
        bool IsMoving()
        {
            Matrix4x4 before = view;
            view = Camera.Main?.transform.World ?? default;
            return game.isBusy || view != before;
        }
        if (!WaitUntil(() => (quiet = IsMoving() ? 0 : quiet + 1) > QuietFrames, 60))
            throw new PlayException("Things are still moving after a minute.");
    }

    // ---- Acts ----

    public void Tap(string target)
    {
        Press(target);
        Release();
    }

    public void Press(string target) => Send(InputEvent.Press(Sight.PointOn(target)));
    public void Release() => Send(InputEvent.Release(Pointer.position));

    /// <summary>Over one place or several: each is looked for when the finger gets there, as panels move aside for what it carries.</summary>
    public void Drag(string target, params string[] places)
    {
        const int Steps = 8;
        Press(target);
        foreach (string place in places)
        {
            Vector2 from = Pointer.position, to = Sight.PointOn(place);
            for (int step = 1; step <= Steps; step++)
                Send(InputEvent.Move(Vector2.Lerp(from, to, step / (float)Steps)));
            if (place != places[^1])
                Settle();
        }
        Release();
    }

    /// <summary>
    /// Taps these in turn, each as soon as a finger can get at it, until a text is on the screen. For what depends on chance, as fights do:
    /// what stays out of reach while others don't is passed over, such as the skills of somebody who is stunned.
    /// </summary>
    public void TapUntil(string text, params string[] targets)
    {
        const int MostTaps = 500;
        const float UntilNext = 3;
        for (int tap = 0; tap < MostTaps; tap++)
        {
            string target = targets[tap % targets.Length];
            if (!WaitUntil(() => Sees(text) || targets.Any(Sight.CanTouch), 60))
                throw new PlayException($"Nothing of '{string.Join(", ", targets)}' could be tapped for a minute.");
            if (!WaitUntil(() => Sees(text) || Sight.CanTouch(target), UntilNext))
                continue;
            if (Sees(text))
                return;
            Tap(target);
            Settle();
        }
        throw new PlayException($"After {MostTaps} taps there still is no '{text}'.");
    }

    public void Hover(string target) => Send(InputEvent.Move(Sight.PointOn(target)));

    /// <summary>Notches of the wheel, upwards.</summary>
    public void Scroll(string target, float notches)
    {
        Hover(target);
        Send(InputEvent.Scroll(notches));
    }

    public void Key(string key)
    {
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

    // ---- Looking ----

    /// <summary>Whether a finger could get at this thing in the world from where the party stands.</summary>
    public bool CanTouch(GameObject thing) => Camera.Main is { } camera && Sight.FreePoint(thing, camera, out _) != null;

    public bool Sees(string text) => PlayersWords.For(text) is var words && Sight.Texts.Any(shown => words.Any(shown.Contains));

    public void Expect(string text)
    {
        if (!WaitUntil(() => Sees(text)))
            throw new PlayException($"'{text}' is not on the screen. There is: {string.Join(" | ", Sight.Texts.Reverse().Take(20))}");
    }

    public void ExpectNot(string text)
    {
        if (!WaitUntil(() => !Sees(text)))
            throw new PlayException($"'{text}' is on the screen and stays there.");
    }
}
