namespace Pell2;

/// <summary>
/// Shows the lessons of the tutorial one at a time. Their texts and conditions are in <see cref="Lessons"/>. The game is paused meanwhile.
/// Escape or a click beside the highlight always closes a lesson.
/// </summary>
public partial class TutorialManager : Component
{
    const float FadeSeconds = 0.3f, GatherSeconds = 0.6f;

    /// <summary>Margin of the highlight before it shrinks to its object, in pixels at a screen height of 1080.</summary>
    const float WideLight = 700;

    public static TutorialManager? instance;

    public Fader candleGo, noteGo;
    public GameObject spaceTapsAhead;
    public CutoutOverlay candleDarkness;
    public Widget candleHint, note;
    public Text candleHeading, candleSentence, noteHeading, noteSentence;

    /// <summary>Lessons with their level. They are removed when the party leaves the level.</summary>
    readonly List<(Lesson lesson, string place)> waiting = [];

    /// <summary>Names of lessons that the player closed. Otherwise they would come back until their condition is met.</summary>
    readonly HashSet<string> closed = [];

    Lesson? shown;
    Button? litButton;
    float gathering;
    double closedAt = double.NegativeInfinity;

    /// <summary>
    /// True for a second after a lesson was closed, so that the Space key does nothing else when a player skips several lessons quickly.
    /// </summary>
    public static bool HasJustClosedLesson => instance is { } manager && GameTime.unscaledNow < manager.closedAt + 1;

    /// <summary>True in the first level, where party members can't miss or die.</summary>
    public static bool IsTutorialScene() => World.sceneName == "level1";

    /// <summary>The party can't move while a lesson is shown.</summary>
    public static bool IsMovingDisabled() => instance is { shown: not null };

    protected override void OnCreated()
    {
        if (!Singleton.KeepFirst(this, ref instance))
            return;
        GameEvents.Raised += Hear;
        Pointer.Pressed += PressedAt;
    }

    void Hear(GameEvent gameEvent)
    {
        const float FirstLook = 1;
        if (gameEvent is Arrived("level2"))
            CallLater(() => QueueLesson("NiceWork"), FirstLook);
    }

    protected override void OnRemoved()
    {
        GameTime.stoppedBy.Remove(this);
        Pointer.Pressed -= PressedAt;
    }

    // ---- Waiting lessons ----

    public static void QueueLesson(string name) => QueueLesson(Lessons.Find(name));

    public static void QueueLesson(Lesson lesson)
    {
        if (instance is { } manager && !IsBehind(lesson) && manager.shown != lesson && !manager.waiting.Exists(entry => entry.lesson == lesson))
            manager.waiting.Add((lesson, World.sceneName));
    }

    static bool IsBehind(Lesson lesson) => Game.tutorialData[lesson.begun]
        || Game.tutorialData[lesson.learnt] || instance!.closed.Contains(lesson.name);

    /// <summary>Called after each step in the first level.</summary>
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
                GuiManager.instance!.FoldMap();   // it would cover the switch
                TeachAbout("Switch_First", "Secret");
                break;
            case 10: TeachAbout("Enemy_Watcher", "Ambush"); break;
            case 11 when Bag.inventory.IsItemInInventory(SecondCharacter.ReviveElixir) && Game.sideQuestManager.IsGoalReached(questId: 2, goalId: 3):
                TeachAbout("Aldern", "UseItem");
                break;
            case 12: Feature.Rest.Announce(); break;
            case 13: QueueLesson("Map"); break;
        }
    }

    /// <summary>Turns the party to the object of the lesson first.</summary>
    static void TeachAbout(string thing, string name)
    {
        if (!IsBehind(Lessons.Find(name)) && World.Find(thing) is { } there)
            GridMovement.instance!.TurnTowards(there.transform.position);
        QueueLesson(name);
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
                GameTime.stoppedBy.Add(this);   // the current step is completed first
            if (shown.highlight != "")
                HoldCandle();
            else
                PlaceNote(shown);   // its height depends on the text
        }
    }

    void ShowNext()
    {
        // A lesson for a page waits until the pointer is released, or it would take the click from the highlighted widget. Other lessons
        // interrupt walking with a held button.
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

    /// <summary>True if the lesson fits the state of the game and nothing covers its object.</summary>
    bool IsItsMoment(Lesson lesson)
    {
        if (GameManager.IsLevelChanging
            || lesson.when is Lesson.When.Walking or Lesson.When.Peace && CombatManagerUi.IsInCombat()
            || lesson.when == Lesson.When.Fighting && !(CombatManagerUi.IsInCombat() && CombatManagerUi.instance!.CanPlayerAct))
            return false;
        if (lesson.highlight != "")
            return FindLight(lesson) is { } light && CanBeTouched(lesson, (light.low + light.high) / 2);
        return shown == lesson || lesson.when != Lesson.When.Walking || Runtime.Current.Interface.HitAt(Screen.size / 2) == null;
    }

    static bool CanBeTouched(Lesson lesson, Vector2 point)
    {
        if (Vector2.Clamp(point, Vector2.Zero, Screen.size) != point)
            return false;   // the page has moved off the screen
        GameObject? touched = Runtime.Current.Interface.HitAt(point)?.gameObject;
        GameObject[] lit = [.. lesson.highlight.Split(' ').Select(path => FindThing(path)!)];
        if (IsInLevel(lesson))
            return touched == null;
        while (touched != null && !lit.Contains(touched))
            touched = touched.parent;
        return touched != null;
    }

    static bool IsInLevel(Lesson lesson) => FindThing(lesson.highlight) is { } thing && thing.Get<Widget>() == null;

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
        if (lesson.highlight == "")
        {
            (noteHeading.text, noteSentence.text) = (heading, sentence);
            PlaceNote(lesson);
            noteGo.Appear(FadeSeconds);
            return;
        }
        (candleHeading.text, candleSentence.text) = (heading, sentence);
        litButton = FindThing(lesson.highlight)?.Get<Button>();
        spaceTapsAhead.SetActive(IsInLevel(lesson));
        // The highlighted button keeps its own keys.
        candleDarkness.Get<Button>()!.key = litButton is { } lit && (lit.HasKey("Enter") || lit.HasKey("Space")) ? "Escape" : "Escape Enter Space";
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
        if (shown is { highlight: not "", isDone: null } && !candleDarkness.Covers(point))
            LitThingPressed();
    }

    /// <summary>Called by Escape, by a click beside the highlight or note, and by the button of a note.</summary>
    public void CloseLesson_Click()
    {
        const float Seen = 0.5f;
        if ((shown?.highlight == "" ? noteGo : candleGo).alpha < Seen)
            return;   // the click was meant for something that was there before
        closedAt = GameTime.unscaledNow;
        AudioManager2.UiCommonClick();
        if (shown is { learnt: "", isDone: not null })
            closed.Add(shown.name);
        End(isDone: shown?.highlight == "");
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

    /// <summary>Hides the lesson and shows it again later.</summary>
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
        candleGo.blocksPointer = false;   // the highlighted widget has to react at once
        foreach (Fader page in (Fader[])[candleGo, noteGo])
            if (page.gameObject.activeSelf)
                page.Vanish(FadeSeconds);
    }

    // ---- Highlight ----

    void HoldCandle()
    {
        if (FindLight(shown!) is not { } light)
            return;
        Vector2 wide = new(WideLight * gathering * Screen.size.Y / 1080);
        (candleDarkness.min, candleDarkness.max) = (light.low - wide, light.high + wide);
        PlaceBeside(candleHint, light);
    }

    /// <summary>Corners of the highlighted area on the screen; null if a widget or object is not visible.</summary>
    static (Vector2 low, Vector2 high)? FindLight(Lesson lesson)
    {
        (Vector2 low, Vector2 high)? light = null;
        foreach (string name in lesson.highlight.Split(' '))
        {
            if (FindOnScreen(name) is not { } thing)
                return null;
            light = light is { } before ? (Vector2.Min(before.low, thing.low), Vector2.Max(before.high, thing.high)) : thing;
        }
        return light;
    }

    static (Vector2 low, Vector2 high)? FindOnScreen(string path)
    {
        const float Reach = 0.9f;   // around an object in the level, in units
        if (FindThing(path) is not { } thing)
            return null;
        if (thing.Get<Widget>() is { } widget)
            return (widget.ToScreen(Vector2.Zero), widget.ToScreen(Vector2.One));
        Vector3 centre = Camera.Main!.WorldToScreen(thing.GetAllBelow<Collider>().FirstOrDefault()?.WorldCentre ?? thing.transform.position);
        Vector2 position = new(centre.X, centre.Y), reach = new(Reach * Camera.Main.PixelsPerUnitAt(centre.Z));
        return centre.Z > 0 ? (position - reach, position + reach) : null;
    }

    /// <summary>Left or right, where there is more room. Above or below if neither side has enough.</summary>
    static void PlaceBeside(Widget hint, (Vector2 low, Vector2 high) light)
    {
        float gap = 48 * Screen.size.Y / 1080;
        Vector2 size = hint.ToScreen(Vector2.One) - hint.ToScreen(Vector2.Zero), centre = (light.low + light.high - size) / 2;
        float right = Screen.size.X - light.high.X, above = Screen.size.Y - light.high.Y;
        Vector2 position =
            Math.Max(right, light.low.X) >= size.X + 2 * gap ? new(right >= light.low.X ? light.high.X + gap : light.low.X - gap - size.X, centre.Y)
            : new(centre.X, above >= light.low.Y ? light.high.Y + gap : light.low.Y - gap - size.Y);
        position = Vector2.Clamp(position, new(gap / 2), Vector2.Max(new(gap / 2), Screen.size - size - new Vector2(gap / 2)));
        hint.screenPosition = position + size * hint.pivot;
    }

    /// <summary>In the centre of the screen, or next to the object that it explains.</summary>
    void PlaceNote(Lesson lesson)
    {
        const float Flame = 66;   // height of the candle flame on the upper edge
        if (lesson.anchor != "" && FindOnScreen(lesson.anchor) is var (low, high))
            PlaceBeside(note, (low - new Vector2(0, Flame * Screen.size.Y / 1080), high));
        else
            note.position = Vector2.Zero;
    }

    // ---- Unlocked features ----

    // In elite worlds all lessons count as completed. A feature that was never found before is still announced there.

    /// <summary>The first gems unlock the shop for all profiles. Each party gets the announcement with its own first gems.</summary>
    public static void ShowShopUnlocked(int gemsFound)
    {
        Game.tutorialData.isShopCompleted &= Game.isShopUnlocked;
        Game.isShopUnlocked = true;
        Feature.Shop.Announce(Texts.Get("UI/You found x gems!", gemsFound));
    }

    /// <summary>Called at the ranger's board.</summary>
    public static void ShowSeasonsUnlocked()
    {
        Game.tutorialData.isSeasonCompleted &= Game.isSeasonUnlocked;
        Game.isSeasonUnlocked = true;
        SeasonsManagerUi.instance!.CheckForNewSeason(isPopupNeeded: false);
        Feature.Seasons.Announce();
    }

    /// <summary>Called at the stone that leads to the arena.</summary>
    public static void ShowTrialUnlocked()
    {
        if (Feature.Trial.isKnown)
            TrialsManager.instance!.OpenPanel();
        else
            Feature.Trial.Announce();
    }

    /// <summary>Called at the statue next to the last gate.</summary>
    public static void ShowEliteModeUnlocked()
    {
        Game.EliteModeUnlockedPlaceReached();
        if (Feature.EliteMode.isKnown)
            EliteModeManagerUi.instance!.Open_Click();
        else
            Feature.EliteMode.Announce();
    }
}
