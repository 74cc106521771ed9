namespace Pell2;

/// <summary>
/// Holds a candle to one thing at a time, so that newcomers learn the game by playing it. What is said, when, and what it waits for stands in
/// <see cref="Lessons"/>. The world stands still meanwhile, and Escape or a click beside the light is always a good answer.
/// </summary>
public partial class TutorialManager : Component
{
    const float FadeSeconds = 0.3f, GatherSeconds = 0.6f;

    /// <summary>How far the light reaches at first, before it gathers about its thing, in pixels of a screen 1080 high.</summary>
    const float WideLight = 700;

    public static TutorialManager? instance;

    public Fader candleGo, noteGo;
    public GameObject spaceTapsAhead;
    public Darkness candleDarkness;
    public Widget candleHint, note;
    public Text candleHeading, candleSentence, noteHeading, noteSentence;

    /// <summary>Whoever has left the place of a lesson needs it no more.</summary>
    readonly List<(Lesson lesson, string place)> waiting = [];

    /// <summary>What comes back until its deed is done, but not to whoever has blown the candle out.</summary>
    readonly HashSet<string> closed = [];

    Lesson? shown;
    Button? litButton;
    float gathering;
    double closedAt = double.NegativeInfinity;

    /// <summary>Somebody who hurries through hints with Space doesn't mean what lies behind the last one.</summary>
    public static bool HasJustSpoken => instance is { } manager && GameTime.unscaledNow < manager.closedAt + 1;

    /// <summary>Here nobody in the party can miss or die, and the first steps are explained.</summary>
    public static bool IsTutorialScene() => World.sceneName == "level1";

    /// <summary>The party stands still and looks.</summary>
    public static bool IsMovingDisabled() => instance is { shown: not null };

    protected override void OnCreated()
    {
        if (!SingleInstance.FirstWins(this, ref instance))
            return;
        Deeds.Done += Hear;
        Pointer.Pressed += PressedAt;
    }

    void Hear(Deed deed)
    {
        const float FirstLook = 1;
        if (deed is Arrived("level2"))
            CallLater(() => Teach("NiceWork"), FirstLook);
    }

    protected override void OnRemoved()
    {
        GameTime.stoppedBy.Remove(this);
        Pointer.Pressed -= PressedAt;
    }

    // ---- What is due ----

    public static void Teach(string name) => Teach(Lessons.Find(name));

    public static void Teach(Lesson lesson)
    {
        if (instance is { } manager && !IsBehind(lesson) && manager.shown != lesson && !manager.waiting.Exists(entry => entry.lesson == lesson))
            manager.waiting.Add((lesson, World.sceneName));
    }

    static bool IsBehind(Lesson lesson) => Game.tutorialData[lesson.begun] || Game.tutorialData[lesson.learnt] || instance!.closed.Contains(lesson.name);

    /// <summary>In the first level.</summary>
    public static void StepCompleted(TutorialTrigger? trigger)
    {
        Game.tutorialData.isMoveCompleted = true;
        if (trigger != null)
            MoveTriggerEvent(trigger.tutorialId);
    }

    static void MoveTriggerEvent(int tutorialId)
    {
        switch (tutorialId)
        {
            case 3 when !Game.tutorialData.isSecretCompleted:
                GuiManager.instance!.FoldMap();   // it would cover what is meant
                TeachAbout("Switch_First", "Secret");
                break;
            case 10: TeachAbout("Enemy_Watcher", "Ambush"); break;
            case 11 when Bag.inventory.IsItemInInventory(SecondCharacter.ReviveElixir) && Game.sideQuestManager.IsGoalReached(questId: 2, goalId: 3):
                TeachAbout("Aldern", "UseItem");
                break;
            case 12: Feature.Rest.Announce(); break;
            case 13: Teach("Map"); break;
        }
    }

    /// <summary>The party may have come sideways, so it turns to what is meant.</summary>
    static void TeachAbout(string thing, string name)
    {
        if (!IsBehind(Lessons.Find(name)) && World.Find(thing) is { } there)
            GridMovement.instance!.TurnTowards(there.transform.position);
        Teach(name);
    }

    protected override void OnFrame()
    {
        waiting.RemoveAll(entry => entry.place != World.sceneName || IsBehind(entry.lesson));
        if (shown == null)
            ShowNext();
        else if (shown.isDone?.Invoke() == true)
            End(isDone: true);
        else if (!IsItsMoment(shown))
            PutAside();
        else
        {
            if (GridMovement.instance is not { IsMoving: true })
                GameTime.stoppedBy.Add(this);   // a step comes to its end first
            if (shown.lights != "")
                HoldCandle();
            else
                PlaceNote(shown);   // its height follows its words
        }
    }

    void ShowNext()
    {
        // Between a press and its release, a page's lesson would take the click from what was lit. Others stop whoever walks with a held button.
        int next = waiting.FindIndex(entry => IsItsMoment(entry.lesson) && !(Pointer.isPressed && entry.lesson.when == Lesson.When.Anytime));
        if (next < 0)
            return;
        Lesson lesson = waiting[next].lesson;
        waiting.RemoveAt(next);
        shown = lesson;
        if ((lesson.isKnown ?? lesson.isDone)?.Invoke() == true)
            End(isDone: true);
        else
            Show(lesson);
    }

    /// <summary>Nothing comes between the party and its fights, or lies over the thing that is meant.</summary>
    bool IsItsMoment(Lesson lesson)
    {
        if (GameManager.IsLevelChanging
            || lesson.when is Lesson.When.Walking or Lesson.When.Peace && CombatManagerUi.IsInCombat()
            || lesson.when == Lesson.When.Fighting && !(CombatManagerUi.IsInCombat() && CombatManagerUi.instance!.CanPlayerAct))
            return false;
        if (lesson.lights != "")
            return FindLight(lesson) is { } light && CanBeTouched(lesson, (light.low + light.high) / 2);
        return shown == lesson || lesson.when != Lesson.When.Walking || Runtime.Current.Interface.HitAt(Screen.size / 2) == null;
    }

    static bool CanBeTouched(Lesson lesson, Vector2 point)
    {
        if (Vector2.Clamp(point, Vector2.Zero, Screen.size) != point)
            return false;   // the page has moved aside
        GameObject? touched = Runtime.Current.Interface.HitAt(point)?.gameObject;
        GameObject[] lit = [.. lesson.lights.Split(' ').Select(path => FindThing(path)!)];
        if (IsInLevel(lesson))
            return touched == null;
        while (touched != null && !lit.Contains(touched))
            touched = touched.parent;
        return touched != null;
    }

    static bool IsInLevel(Lesson lesson) => FindThing(lesson.lights) is { } thing && thing.Get<Widget>() == null;

    static GameObject? FindThing(string path)
    {
        string[] names = path.Split('/');
        GameObject? thing = World.Find(names[0]);
        return names.Length == 1 ? thing : thing?.FindBelow(names[1]);
    }

    // ---- Showing ----

    void Show(Lesson lesson)
    {
        lesson.sound();
        Game.tutorialData[lesson.begun] = true;
        Game.ResetMovementButtons();
        string heading = lesson.heading != "" ? lesson.heading : Texts.Get($"Hint/{lesson.name}");
        string sentence = lesson.sentence != "" ? lesson.sentence : Texts.Get($"Hint/{lesson.name}Desc");
        if (lesson.lights == "")
        {
            (noteHeading.text, noteSentence.text) = (heading, sentence);
            PlaceNote(lesson);
            noteGo.Appear(FadeSeconds);
            return;
        }
        (candleHeading.text, candleSentence.text) = (heading, sentence);
        litButton = FindThing(lesson.lights)?.Get<Button>();
        spaceTapsAhead.SetActive(IsInLevel(lesson));
        candleDarkness.Get<Button>()!.key = litButton is { } lit && (lit.HasKey("Enter") || lit.HasKey("Space")) ? "Escape" : "Escape Enter Space";   // what is lit keeps its own
        if (litButton != null && lesson.isDone == null)
            litButton.Pressed += LitThingPressed;
        gathering = 1;
        Tween.Value(candleHint, () => gathering, value => gathering = value, 0, GatherSeconds).Unscaled();
        HoldCandle();
        candleGo.blocksPointer = true;
        candleGo.Appear(GatherSeconds);
    }

    void LitThingPressed() => End(isDone: true);

    void PressedAt(Vector2 point)
    {
        if (shown is { lights: not "", isDone: null } && !candleDarkness.Covers(point))
            LitThingPressed();
    }

    /// <summary>A click beside the light or the note, Escape, or the button of a note.</summary>
    public void CloseLesson_Click()
    {
        const float Seen = 0.5f;
        if ((shown?.lights == "" ? noteGo : candleGo).alpha < Seen)
            return;   // that was meant for what was there before
        closedAt = GameTime.unscaledNow;
        AudioManager2.UiCommonClick();
        if (shown is { learnt: "", isDone: not null })
            closed.Add(shown.name);
        End(isDone: shown?.lights == "");
    }

    void End(bool isDone)
    {
        if (shown is not { } lesson)
            return;
        Game.tutorialData[lesson.learnt] = true;
        Hide();
        if (isDone)
            lesson.after();
    }

    /// <summary>It comes back at a better moment.</summary>
    void PutAside()
    {
        Lesson lesson = shown!;
        Hide();
        Game.tutorialData[lesson.begun] = false;
        waiting.Insert(0, (lesson, World.sceneName));
    }

    void Hide()
    {
        shown = null;
        GameTime.stoppedBy.Remove(this);
        if (litButton.Exists())
            litButton.Pressed -= LitThingPressed;
        litButton = null;
        candleGo.blocksPointer = false;   // what was lit has to answer at once
        foreach (Fader page in (Fader[])[candleGo, noteGo])
            if (page.gameObject.activeSelf)
                page.Vanish(FadeSeconds);
    }

    // ---- The candle ----

    void HoldCandle()
    {
        if (FindLight(shown!) is not { } light)
            return;
        Vector2 wide = new(WideLight * gathering * Screen.size.Y / 1080);
        (candleDarkness.low, candleDarkness.high) = (light.low - wide, light.high + wide);
        PlaceBeside(candleHint, light);
    }

    /// <summary>Its corners on the screen.</summary>
    static (Vector2 low, Vector2 high)? FindLight(Lesson lesson)
    {
        (Vector2 low, Vector2 high)? light = null;
        foreach (string name in lesson.lights.Split(' '))
        {
            if (FindOnScreen(name) is not { } thing)
                return null;
            light = light is { } before ? (Vector2.Min(before.low, thing.low), Vector2.Max(before.high, thing.high)) : thing;
        }
        return light;
    }

    static (Vector2 low, Vector2 high)? FindOnScreen(string path)
    {
        const float Reach = 0.9f;   // about a thing of the world, in metres
        if (FindThing(path) is not { } thing)
            return null;
        if (thing.Get<Widget>() is { } widget)
            return (widget.ToScreen(Vector2.Zero), widget.ToScreen(Vector2.One));
        Vector3 middle = Camera.Main!.WorldToScreen(thing.GetAllBelow<Volume>().FirstOrDefault()?.WorldCentre ?? thing.transform.position);
        Vector2 place = new(middle.X, middle.Y), reach = new(Reach * Camera.Main.PixelsAUnitAt(middle.Z));
        return middle.Z > 0 ? (place - reach, place + reach) : null;
    }

    /// <summary>On the side that has more room; above or below where neither has enough.</summary>
    static void PlaceBeside(Widget hint, (Vector2 low, Vector2 high) light)
    {
        float gap = 48 * Screen.size.Y / 1080;
        Vector2 size = hint.ToScreen(Vector2.One) - hint.ToScreen(Vector2.Zero), middle = (light.low + light.high - size) / 2;
        float right = Screen.size.X - light.high.X, above = Screen.size.Y - light.high.Y;
        Vector2 place =
            Math.Max(right, light.low.X) >= size.X + 2 * gap ? new(right >= light.low.X ? light.high.X + gap : light.low.X - gap - size.X, middle.Y)
            : new(middle.X, above >= light.low.Y ? light.high.Y + gap : light.low.Y - gap - size.Y);
        place = Vector2.Clamp(place, new(gap / 2), Vector2.Max(new(gap / 2), Screen.size - size - new Vector2(gap / 2)));
        hint.screenPosition = place + size * hint.pivot;
    }

    /// <summary>In the middle of the screen, or next to what it speaks of.</summary>
    void PlaceNote(Lesson lesson)
    {
        const float Flame = 66;   // of the candle on its upper edge
        if (lesson.beside != "" && FindOnScreen(lesson.beside) is var (low, high))
            PlaceBeside(note, (low - new Vector2(0, Flame * Screen.size.Y / 1080), high));
        else
            note.position = Vector2.Zero;
    }

    // ---- Finds that open something ----

    // Whoever missed something in one world finds it in the next, where all lessons count as learnt.

    /// <summary>The first gems open the shop for all profiles. Each hero hears of it with the first ones of his own.</summary>
    public static void ShowShopUnlocked(int gemsFound)
    {
        Game.tutorialData.isShopCompleted &= Game.isShopUnlocked;
        Game.isShopUnlocked = true;
        Feature.Shop.Announce(Texts.Get("UI/You found x gems!", gemsFound));
    }

    /// <summary>At the ranger's board.</summary>
    public static void ShowSeasonsUnlocked()
    {
        Game.tutorialData.isSeasonCompleted &= Game.isSeasonUnlocked;
        Game.isSeasonUnlocked = true;
        SeasonsManagerUi.instance!.CheckForNewSeason(isPopupNeeded: false);
        Feature.Seasons.Announce();
    }

    /// <summary>At the stone that leads to the arena.</summary>
    public static void ShowTrialUnlocked()
    {
        if (Feature.Trial.isKnown)
            TrialsManager.instance!.OpenPanel();
        else
            Feature.Trial.Announce();
    }

    /// <summary>At the statue on the saddle.</summary>
    public static void ShowEliteModeUnlocked()
    {
        Game.EliteModeUnlockedPlaceReached();
        if (Feature.EliteMode.isKnown)
            EliteModeManagerUi.instance!.Open_Click();
        else
            Feature.EliteMode.Announce();
    }
}
