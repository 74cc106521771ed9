namespace Engine.Tests;

/// <summary>The order of callbacks within a frame, on which the game rules rely.</summary>
public class FrameTests
{
    const float Frame = 0.05f;
    Runtime game;
    List<string> events;

    [SetUp]
    public void NewGame()
    {
        game = new Runtime();
        events = [];
    }

    sealed class CallbackRecorder(List<string> events, Action? whenCreated = null) : Component
    {
        void Record(string callback) => events.Add($"{name} {callback}");
        protected internal override void OnCreated() { Record("created"); whenCreated?.Invoke(); }
        protected internal override void OnFirstFrame() => Record("first");
        protected internal override void OnFrame() => Record("frame");
        protected internal override void OnLateFrame() => Record("late");
        protected internal override void OnDisabled() => Record("disabled");
        protected internal override void OnRemoved() => Record("removed");
    }

    GameObject CreateObject(string name, GameObject? parent = null, int order = 0, Action? whenCreated = null)
    {
        var gameObject = new GameObject(name);
        gameObject.Add(new CallbackRecorder(events, whenCreated) { order = order });
        gameObject.SetParent(parent, keepWorldPosition: false);
        return gameObject;
    }

    string TakeEvents()
    {
        string text = string.Join(", ", events);
        events.Clear();
        return text;
    }

    void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            game.Step(Frame);
            game.EndFrame();
        }
    }

    [Test]
    public void SceneObjectsAreCreatedInAFixedOrder()
    {
        game.Scenes.build = name =>
        {
            GameObject parent = CreateObject(name);
            CreateObject("child", parent);
            return [parent, CreateObject("manager", order: -1)];
        };
        game.Scenes.Loaded += _ => events.Add("loaded");
        game.Scenes.Unloaded += _ => events.Add(game.Tree.Find("one") == null ? "unloaded" : "too early");
        SceneLoad load = game.Scenes.Load("one");
        Assert.That(load.isDone, Is.False);

        Step();
        Assert.That(load.isDone);
        Assert.That(TakeEvents(), Is.EqualTo("unloaded, manager created, one created, child created, loaded, "
            + "manager first, one first, child first, manager frame, one frame, child frame, manager late, one late, child late"));

        game.Scenes.Load("two");
        Step();
        Assert.That(TakeEvents(),
            Does.StartWith("child disabled, child removed, one disabled, one removed, manager disabled, manager removed, unloaded, manager created"));
    }

    [Test]
    public void SurvivingObjectLeavesTheLevelThatCreatedIt()
    {
        game.Scenes.build = name =>
        {
            GameObject level = CreateObject(name), party = null!;
            party = CreateObject("party of " + name, level, whenCreated: () => party.survivesSceneChange = true);
            CreateObject("eyes", party);
            return [level];
        };
        game.Scenes.Load("one");
        Step();
        game.Scenes.Load("two");
        Step();
        Assert.That(game.Tree.All().Select(gameObject => gameObject.name),
            Is.EqualTo(new[] { "party of one", "eyes", "two", "party of two", "eyes" }));
    }

    [Test]
    public void ObjectThatDeactivatesItselfGetsNoFurtherFrames()
    {
        var gameObject = new GameObject("one");
        var component = new SwitchesItselfOff();
        gameObject.Add(component);
        game.Tree.Add(gameObject);
        Step();
        Assert.That(component.frames, Is.EqualTo(1));

        gameObject.SetActive(false);
        component.isOff = true;
        gameObject.SetActive(true);
        Step();
        Assert.That(component.frames, Is.EqualTo(1));
    }

    sealed class SwitchesItselfOff : Component
    {
        public bool isOff;
        public int frames;

        protected internal override void OnEnabled() => gameObject.SetActive(!isOff);
        protected internal override void OnFrame() => frames++;
    }

    [Test]
    public void InactiveObjectsGetNoCallbacksAndRemovedOnesAreGoneAtOnce()
    {
        GameObject parent = CreateObject("parent"), child = CreateObject("child", parent);
        child.SetActive(false);
        game.Tree.Add(parent);
        Step();
        Assert.That(TakeEvents(), Does.Not.Contain("child"));
        Assert.That(World.Find("child"), Is.Null);

        child.SetActive(true);
        Assert.That(TakeEvents(), Is.EqualTo("child created"), "OnCreated must run inside SetActive.");
        Step();
        Assert.That(TakeEvents(), Is.EqualTo("child first, parent frame, child frame, parent late, child late"));

        child.Remove();
        Assert.That(child.Exists(), Is.False);
        Assert.That(parent.Children, Is.Empty);
        Assert.That(TakeEvents(), Is.EqualTo("child disabled, child removed"));
        child.Remove();
        Assert.That(events, Is.Empty);
    }

    sealed class Manager : Component
    {
        public static Manager? instance;
        protected internal override void OnCreated() => Singleton.KeepFirst(this, ref instance);
    }

    [Test]
    public void TheFirstManagerStaysAndNothingBelowTheSecondIsCreated()
    {
        GameObject first = new("first"), second = new("second");
        Manager manager = first.Add(new Manager());
        second.Add(new Manager());
        CreateObject("below", second);
        game.Tree.Add([first, second]);
        Assert.That(Manager.instance, Is.SameAs(manager));
        Assert.That(second.Exists(), Is.False);
        Assert.That(events, Is.Empty);
        first.Remove();
        Assert.That(Manager.instance, Is.Null);
    }

    sealed class Runner : Component
    {
        public int frames;
        protected internal override void OnFrame() => frames++;
    }

    Runner NewRunner()
    {
        var gameObject = new GameObject("runner");
        game.Tree.Add(gameObject);
        return gameObject.Add(new Runner());
    }

    IEnumerator<Wait?> WaitSeveralTimes()
    {
        events.Add("start");
        yield return null;
        events.Add("next frame");
        yield return Wait.Seconds(0.1f);
        events.Add("game time");
        yield return Wait.UnscaledSeconds(0.1f);
        events.Add("unscaled");
    }

    [Test]
    public void CoroutineStartsAtOnceAndWaitsInGameTimeOrUnscaledTime()
    {
        Runner runner = NewRunner();
        Coroutine coroutine = runner.StartCoroutine(WaitSeveralTimes());
        Assert.That(TakeEvents(), Is.EqualTo("start"));
        Step();
        Assert.That(TakeEvents(), Is.EqualTo("next frame"));
        game.Time.scale = 0;
        Step(10);
        Assert.That(events, Is.Empty);
        Assert.That(runner.frames, Is.EqualTo(11), "OnFrame must also run while the game is paused.");
        game.Time.scale = 1;
        Step(2);
        Assert.That(TakeEvents(), Is.EqualTo("game time"));
        game.Time.scale = 0;
        Step(2);
        Assert.That(TakeEvents(), Is.EqualTo("unscaled"));
        Assert.That(coroutine.isDone);
    }

    [Test]
    public void CoroutineEndsWithItsObject()
    {
        Runner runner = NewRunner();
        runner.StartCoroutine(WaitSeveralTimes());
        runner.gameObject.Remove();
        Step(5);
        Assert.That(TakeEvents(), Is.EqualTo("start"));
    }

    [Test]
    public void FrameMakesAllRepeatedCallsThatAreDue()
    {
        Runner runner = NewRunner();
        int calls = 0;
        void Tick() => calls++;
        runner.CallRepeatedly(Tick, 0, 0.01f);
        Step();
        Assert.That(calls, Is.EqualTo(6));
        Step();
        Assert.That(calls, Is.EqualTo(11));
        runner.CancelCalls();
        Step();
        Assert.That(calls, Is.EqualTo(11));
    }

    [Test]
    public void TweensReachTheirExactEndUnlessStopped()
    {
        Runner runner = NewRunner();
        float value = 0;
        Tween TweenTo(float to, float seconds) => Tween.Value(runner, () => value, x => value = x, to, seconds);

        TweenTo(1, 0).Then(() => events.Add("done"));
        Assert.That(value, Is.EqualTo(0), "A tween must not change its value before the next frame.");
        Step();
        Assert.That((value, TakeEvents()), Is.EqualTo((1f, "done")));

        TweenTo(5, 1).Then(() => events.Add("never"));
        Step();
        Tween.StopAll(runner);
        float stoppedValue = value;
        Step(30);
        Assert.That(value, Is.EqualTo(stoppedValue));

        TweenTo(7, 1).Then(() => events.Add("completed"));
        Tween.CompleteAll(runner);
        Assert.That((value, TakeEvents()), Is.EqualTo((7f, "completed")));

        TweenTo(9, 0.1f).BackAndForth(passes: 2);
        Step(3);
        Tween.CompleteAll(runner);
        Assert.That(value, Is.EqualTo(7), "A tween back and forth must end at its start value.");

        // The tween of 0.12 s ends during the third frame. The next one starts at that moment, not at the end of the frame.
        TweenTo(10, 0.12f).With(Ease.Linear).Then(() => TweenTo(20, 0.1f).With(Ease.Linear));
        Step(4);
        Assert.That(value, Is.EqualTo(18).Within(0.01f));
    }

    [Test]
    public void ExceptionInOneObjectDoesNotStopOthers()
    {
        var errors = new List<string>();
        void Record(LogLine line) => errors.Add(line.Text);
        Log.Written += Record;
        game.Tree.Add([CreateObject("broken", whenCreated: () => throw new InvalidOperationException("oops")), CreateObject("sound")]);
        Step();
        Log.Written -= Record;
        Assert.That(errors.Single(), Does.StartWith("broken: ").And.Contain("oops"));
        Assert.That(events, Does.Contain("sound frame"));
    }

    sealed class FailingComponent : Component
    {
        protected internal override void OnFrame() => throw new InvalidOperationException("oops");
    }

    /// <summary>Otherwise it would fill the log.</summary>
    [Test]
    public void ErrorRepeatedEveryFrameIsLoggedOnce()
    {
        var errors = new List<LogLine>();
        Log.Written += errors.Add;
        GameObject one = CreateObject("one"), other = CreateObject("other");
        one.Add(new FailingComponent());
        other.Add(new FailingComponent());
        game.Tree.Add([one, other]);
        Step(5);
        Log.Written -= errors.Add;
        Assert.That(errors.Select(error => error.Text.Split(':')[0]), Is.EqualTo(new[] { "one", "other" }));
    }

    /// <summary>Listeners may read the game state, which is allowed only on the main thread.</summary>
    [Test]
    public void LogLinesOfOtherThreadsArriveInTheNextFrame()
    {
        var threads = new List<int>();
        void Record(LogLine line) => threads.Add(Environment.CurrentManagedThreadId);
        Step();
        Log.Written += Record;
        var thread = new Thread(() => Log.Error("oops"));
        thread.Start();
        thread.Join();
        Assert.That(threads, Is.Empty);
        Step();
        Log.Written -= Record;
        Assert.That(threads, Is.EqualTo(new[] { Environment.CurrentManagedThreadId }));
    }

    [Test]
    public void LongPauseCausesOnlyAFewFrames()
    {
        Runner runner = NewRunner();
        game.Advance(3);
        Assert.That(runner.frames, Is.EqualTo(Runtime.MaxFramesAtOnce));
        Assert.That(game.Time.unscaledNow, Is.EqualTo(5 * Runtime.LongestFrame).Within(1e-5));
    }

    /// <summary>Otherwise the loading screen would appear only when loading is almost finished.</summary>
    [Test]
    public void PictureIsDrawnBeforeASceneLoadsEvenAtALowFrameRate()
    {
        game.Scenes.build = name => [new GameObject(name)];
        NewRunner().CallLater(() => game.Scenes.Load("level"), 0.01f);
        game.Advance(0.25f);
        Assert.That(game.Scenes.current, Is.Empty);
        game.Advance(0.25f);
        Assert.That(game.Scenes.current, Is.EqualTo("level"));
    }

    /// <summary>Frame times are measured by <c>./play --bench</c>.</summary>
    [Test]
    public void IdleFrameAllocatesAlmostNothing()
    {
        for (int i = 0; i < 2000; i++)
            NewRunner();
        Step(10);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Step(100);
        Assert.That((GC.GetAllocatedBytesForCurrentThread() - before) / 100, Is.LessThan(200));
    }
}
