namespace Pell2;

/// <summary>
/// Shows the lessons of the tutorial one at a time. Their texts and conditions are in <see cref="Lessons"/>. The game is paused meanwhile.
/// Escape or a click beside the highlight always closes a lesson.
/// </summary>
public partial class TutorialManager : Component
{
    const float FadeSeconds = 0.3f, ShrinkSeconds = 0.6f;

    /// <summary>Margin of the highlight before it shrinks to its object, in pixels at a screen height of 1080.</summary>
    const float StartMargin = 700;

    public static TutorialManager? instance;

    /// <summary>Two pages: the candle page darkens everything except the highlight, the note page shows a text with a button.</summary>
    public Fader candleGo, noteGo;

    /// <summary>Invisible button for the Space key, which activates the object in front of the party.</summary>
    public GameObject spaceTapsAhead;
    public CutoutOverlay candleDarkness;
    public Widget candleHint, note;
    public GameObject candleTexts;
    public Text candleHeading, candleSentence, noteHeading, noteSentence;

    /// <summary>Lessons with their level. They are removed when the party leaves the level.</summary>
    readonly List<(Lesson lesson, string level)> queue = [];

    /// <summary>Names of lessons that the player closed. Otherwise they would come back until their condition is met.</summary>
    readonly HashSet<string> closedLessons = [];

    Lesson? shown;
    Button? highlightedButton;
    float marginFraction;
    double closedAt = double.NegativeInfinity;

    /// <summary>
    /// True for a second after a lesson was closed, so that the Space key does nothing else when a player skips several lessons quickly.
    /// </summary>
    public static bool HasJustClosedLesson => instance is { } manager && GameTime.unscaledNow < manager.closedAt + 1;

    /// <summary>True in the first level, where party members can't miss or die.</summary>
    public static bool IsTutorialScene() => World.sceneName == LevelManager.FirstLevel;

    public static Lesson? Shown => instance?.shown;

    /// <summary>The party can't move while a lesson is shown.</summary>
    public static bool IsMovingDisabled() => Shown != null;

    protected override void OnCreated()
    {
        if (!Singleton.KeepFirst(this, ref instance))
            return;
        GameEvents.Raised += OnGameEvent;
        Pointer.Pressed += OnPointerPressed;
    }

    void OnGameEvent(GameEvent gameEvent)
    {
        const float DelaySeconds = 1;
        if (gameEvent is Arrived("level2"))
            CallLater(() => QueueLesson("NiceWork"), DelaySeconds);
        else if (gameEvent is Opened(Lessons.FirstSecretDoor) && GridMovement.instance is { IsMoving: false })
            TurnTo(Lessons.FirstSecretDoor);   // it opens beside the party, out of view
    }

    protected override void OnRemoved()
    {
        GameTime.stoppedBy.Remove(this);
        Pointer.Pressed -= OnPointerPressed;
    }

    // ---- Waiting lessons ----

    public static bool QueueLesson(string name) => QueueLesson(Lessons.Find(name));

    /// <summary>Returns false if the lesson was completed or closed before.</summary>
    public static bool QueueLesson(Lesson lesson)
    {
        if (instance is not { } manager || IsCompleted(lesson))
            return false;
        if (manager.shown != lesson && !manager.queue.Exists(entry => entry.lesson == lesson))
            manager.queue.Add((lesson, World.sceneName));
        return true;
    }

    static bool IsCompleted(Lesson lesson) => Game.tutorialData[lesson.begun]
        || Game.tutorialData[lesson.learnt] || instance!.closedLessons.Contains(lesson.name);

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
                Gui.CloseFullMap();   // it would cover the switch
                TurnAndQueueLesson("Switch_First", "Secret");
                break;
            case 10: TurnAndQueueLesson("Enemy_Watcher", "Ambush"); break;
            case 11 when Bag.inventory.IsItemInInventory(SecondCharacter.ReviveElixir) && Lessons.HasFoundElixir():
                TurnAndQueueLesson("Aldern", "UseItem");
                break;
            case 12: Feature.Rest.Announce(); break;
            case 13: QueueLesson("Map"); break;
        }
    }

    /// <summary>Turns the party to the object of the lesson first.</summary>
    static void TurnAndQueueLesson(string objectName, string lessonName)
    {
        if (!IsCompleted(Lessons.Find(lessonName)))
            TurnTo(objectName);
        QueueLesson(lessonName);
    }

    static void TurnTo(string objectName)
    {
        if (World.Find(objectName) is { } levelObject)
            GridMovement.instance!.TurnTowards(levelObject.transform.position);
    }

    protected override void OnFrame()
    {
        queue.RemoveAll(entry => entry.level != World.sceneName || IsCompleted(entry.lesson));
        if (shown == null)
            ShowNext();
        else if (shown.isDone?.Invoke() == true)
            End(isDone: true);
        else if (!CanBeShown(shown))
            Postpone();
        else
        {
            if (GridMovement.instance is not { IsMoving: true })
                GameTime.stoppedBy.Add(this);   // the current step is completed first
            if (shown.highlight != "")
                UpdateHighlight();
            else
                PlaceNote(shown);   // its height depends on the text
        }
    }

    void ShowNext()
    {
        // A lesson for a page or a fight waits until the pointer is released, or it would take the click from the highlighted widget. Other
        // lessons interrupt walking with a held button.
        int next = queue.FindIndex(entry => CanBeShown(entry.lesson)
            && !(Pointer.isPressed && entry.lesson.when is Lesson.When.Anytime or Lesson.When.Fighting));
        if (next < 0)
            return;
        Lesson lesson = queue[next].lesson;
        queue.RemoveAt(next);
        shown = lesson;
        if ((lesson.isKnown ?? lesson.isDone)?.Invoke() == true)
            End(isDone: true);
        else
            Show(lesson);
    }

    /// <summary>True if the lesson fits the state of the game, nothing covers its object, and its darkness would cover no item card.</summary>
    bool CanBeShown(Lesson lesson)
    {
        if (GameManager.IsLevelChanging
            || lesson.when is Lesson.When.Walking or Lesson.When.Peace && CombatManagerUi.IsInCombat()
            || lesson.when == Lesson.When.Fighting
                && !(CombatManagerUi.IsInCombat() && CombatManagerUi.instance!.CanPlayerAct && World.FindFirst<StopsTime>() == null))
            return false;
        if (lesson.highlight != "")
            return !Gui.itemInfoPopupInventory.gameObject.activeSelf
                && GetHighlightArea(lesson) is { } area && IsReachable(lesson, (area.min + area.max) / 2);
        return shown == lesson || lesson.when != Lesson.When.Walking || Runtime.Current.Interface.HitAt(Screen.size / 2) == null;
    }

    static bool IsReachable(Lesson lesson, Vector2 point)
    {
        if (Vector2.Clamp(point, Vector2.Zero, Screen.size) != point)
            return false;   // the page has moved off the screen
        GameObject? hitObject = Runtime.Current.Interface.HitAt(point)?.gameObject;
        GameObject[] highlightedObjects = [.. lesson.highlight.Split(' ').Select(path => FindObject(path)!)];
        if (IsInLevel(lesson))
            return hitObject == null;
        while (hitObject != null && !highlightedObjects.Contains(hitObject))
            hitObject = hitObject.parent;
        return hitObject != null;
    }

    static bool IsInLevel(Lesson lesson) => FindObject(lesson.highlight) is { } target && target.Get<Widget>() == null;

    static GameObject? FindObject(string path)
    {
        string[] names = path.Split('/');
        GameObject? target = World.Find(names[0]);
        return names.Length == 1 ? target : target?.FindBelow(names[1]);
    }

    // ---- Showing ----

    void Show(Lesson lesson)
    {
        lesson.sound();
        Game.tutorialData[lesson.begun] = true;
        Game.ResetMovementButtons();
        candleTexts.SetActive(!lesson.hasNoText);
        string GetText(string ownText, string key) => ownText != "" || lesson.hasNoText ? ownText : Texts.Get(key);
        string heading = GetText(lesson.heading, $"Hint/{lesson.name}"), sentence = GetText(lesson.sentence, $"Hint/{lesson.name}Desc");
        if (lesson.highlight == "")
        {
            (noteHeading.text, noteSentence.text) = (heading, sentence);
            PlaceNote(lesson);
            noteGo.Appear(FadeSeconds);
            return;
        }
        (candleHeading.text, candleSentence.text) = (heading, sentence);
        highlightedButton = FindObject(lesson.highlight)?.Get<Button>();
        spaceTapsAhead.SetActive(IsInLevel(lesson));
        // The highlighted button keeps its own keys.
        candleDarkness.Get<Button>()!.key = highlightedButton is { } button && (button.HasKey("Enter") || button.HasKey("Space"))
            ? "Escape" : "Escape Enter Space";
        if (highlightedButton != null && lesson.isDone == null)
            highlightedButton.Pressed += OnHighlightPressed;
        marginFraction = 1;
        Tween.Value(candleHint, () => marginFraction, value => marginFraction = value, 0, ShrinkSeconds).Unscaled();
        UpdateHighlight();
        candleGo.blocksPointer = true;
        candleGo.Appear(ShrinkSeconds);
    }

    void OnHighlightPressed() => End(isDone: true);

    /// <summary>Ignores clicks on other things in the clear area, which is large at first.</summary>
    void OnPointerPressed(Vector2 point)
    {
        if (shown is { highlight: not "", isDone: null } && GetHighlightArea(shown) is var (min, max) && Vector2.Clamp(point, min, max) == point)
            OnHighlightPressed();
    }

    /// <summary>Called by Escape, by a click beside the highlight or note, and by the button of a note.</summary>
    public void CloseLesson_Click()
    {
        const float MinAlpha = 0.5f;
        if ((shown?.highlight == "" ? noteGo : candleGo).alpha < MinAlpha)
            return;   // the click was meant for something that was there before
        closedAt = GameTime.unscaledNow;
        AudioManager2.UiCommonClick();
        if (shown is { learnt: "", isDone: not null })
            closedLessons.Add(shown.name);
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
    void Postpone()
    {
        Lesson lesson = shown!;
        Hide();
        Game.tutorialData[lesson.begun] = false;
        queue.Insert(0, (lesson, World.sceneName));
    }

    void Hide()
    {
        shown = null;
        GameTime.stoppedBy.Remove(this);
        if (highlightedButton.Exists())
            highlightedButton.Pressed -= OnHighlightPressed;
        highlightedButton = null;
        candleGo.blocksPointer = false;   // the highlighted widget has to react at once
        foreach (Fader page in (Fader[])[candleGo, noteGo])
            if (page.gameObject.activeSelf)
                page.Vanish(FadeSeconds);
    }

    // ---- Highlight ----

    void UpdateHighlight()
    {
        if (GetHighlightArea(shown!) is not { } area)
            return;
        Vector2 margin = new(StartMargin * marginFraction * Screen.size.Y / 1080);
        (candleDarkness.min, candleDarkness.max) = (area.min - margin, area.max + margin);
        PlaceBeside(candleHint, area);
    }

    /// <summary>Corners of the highlighted area on the screen; null if a widget or object is not visible.</summary>
    static (Vector2 min, Vector2 max)? GetHighlightArea(Lesson lesson)
    {
        (Vector2 min, Vector2 max)? area = null;
        foreach (string name in lesson.highlight.Split(' '))
        {
            if (FindOnScreen(name) is not { } objectArea)
                return null;
            area = area is { } previous ? (Vector2.Min(previous.min, objectArea.min), Vector2.Max(previous.max, objectArea.max)) : objectArea;
        }
        return area;
    }

    static (Vector2 min, Vector2 max)? FindOnScreen(string path)
    {
        const float Radius = 0.9f;   // around an object in the level, in units
        if (FindObject(path) is not { } target)
            return null;
        if (target.Get<Widget>() is { } widget)
            return (widget.ToScreen(Vector2.Zero), widget.ToScreen(Vector2.One));
        if (Camera.Main is not { } camera)
            return null;   // the character sheet covers the level
        Vector3 centre = camera.WorldToScreen(target.GetAllBelow<Collider>().FirstOrDefault()?.WorldCentre ?? target.transform.position);
        Vector2 position = new(centre.X, centre.Y), radius = new(Radius * camera.PixelsPerUnitAt(centre.Z));
        return centre.Z > 0 ? (position - radius, position + radius) : null;
    }

    /// <summary>Left or right, where there is more room. Above or below if neither side has enough.</summary>
    static void PlaceBeside(Widget hint, (Vector2 min, Vector2 max) area)
    {
        float gap = 48 * Screen.size.Y / 1080;
        Vector2 size = hint.ToScreen(Vector2.One) - hint.ToScreen(Vector2.Zero), centre = (area.min + area.max - size) / 2;
        float spaceRight = Screen.size.X - area.max.X, spaceAbove = Screen.size.Y - area.max.Y;
        Vector2 position =
            Math.Max(spaceRight, area.min.X) >= size.X + 2 * gap
                ? new(spaceRight >= area.min.X ? area.max.X + gap : area.min.X - gap - size.X, centre.Y)
            : new(centre.X, spaceAbove >= area.min.Y ? area.max.Y + gap : area.min.Y - gap - size.Y);
        position = Vector2.Clamp(position, new(gap / 2), Vector2.Max(new(gap / 2), Screen.size - size - new Vector2(gap / 2)));
        hint.screenPosition = position + size * hint.pivot;
    }

    /// <summary>In the centre of the screen, or next to the object that it explains.</summary>
    void PlaceNote(Lesson lesson)
    {
        const float FlameHeight = 66;   // height of the candle flame on the upper edge
        if (lesson.anchor != "" && FindOnScreen(lesson.anchor) is var (min, max))
            PlaceBeside(note, (min - new Vector2(0, FlameHeight * Screen.size.Y / 1080), max));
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

    /// <summary>Called when the party enters the ranger's lodge.</summary>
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
