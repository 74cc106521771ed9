namespace Engine.Tests;

/// <summary>The order of callbacks within a frame, on which the game rules rely.</summary>
public class FrameTests
{
    const float Frame = 0.05f;
    Runtime game;
    List<string> heard;

    [SetUp]
    public void NewGame()
    {
        game = new Runtime();
        heard = [];
    }

    sealed class Teller(List<string> heard, Action? whenCreated = null) : Component
    {
        void Say(string what) => heard.Add($"{name} {what}");
        protected internal override void OnCreated() { Say("created"); whenCreated?.Invoke(); }
        protected internal override void OnFirstFrame() => Say("first");
        protected internal override void OnFrame() => Say("frame");
        protected internal override void OnLateFrame() => Say("late");
        protected internal override void OnDisabled() => Say("disabled");
        protected internal override void OnRemoved() => Say("removed");
    }

    GameObject Item(string name, GameObject? parent = null, int order = 0, Action? whenCreated = null)
    {
        var item = new GameObject(name);
        item.Add(new Teller(heard, whenCreated) { order = order });
        item.SetParent(parent, keepWorldPosition: false);
        return item;
    }

    string Heard()
    {
        string all = string.Join(", ", heard);
        heard.Clear();
        return all;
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
            GameObject parent = Item(name);
            Item("child", parent);
            return [parent, Item("manager", order: -1)];
        };
        game.Scenes.Loaded += _ => heard.Add("loaded");
        game.Scenes.Unloaded += _ => heard.Add(game.Tree.Find("one") == null ? "unloaded" : "too early");
        SceneLoad load = game.Scenes.Load("one");
        Assert.That(load.isDone, Is.False);

        Step();
        Assert.That(load.isDone);
        Assert.That(Heard(), Is.EqualTo("unloaded, manager created, one created, child created, loaded, "
            + "manager first, one first, child first, manager frame, one frame, child frame, manager late, one late, child late"));

        game.Scenes.Load("two");
        Step();
        Assert.That(Heard(),
            Does.StartWith("child disabled, child removed, one disabled, one removed, manager disabled, manager removed, unloaded, manager created"));
    }

    [Test]
    public void SurvivingObjectLeavesTheLevelThatCreatedIt()
    {
        game.Scenes.build = name =>
        {
            GameObject level = Item(name), party = null!;
            party = Item("party of " + name, level, whenCreated: () => party.survivesSceneChange = true);
            Item("eyes", party);
            return [level];
        };
        game.Scenes.Load("one");
        Step();
        game.Scenes.Load("two");
        Step();
        Assert.That(game.Tree.All().Select(item => item.name), Is.EqualTo(new[] { "party of one", "eyes", "two", "party of two", "eyes" }));
    }

    [Test]
    public void InactiveObjectsGetNoCallbacksAndRemovedOnesAreGoneAtOnce()
    {
        GameObject parent = Item("parent"), child = Item("child", parent);
        child.SetActive(false);
        game.Tree.Add(parent);
        Step();
        Assert.That(Heard(), Does.Not.Contain("child"));
        Assert.That(World.Find("child"), Is.Null);

        child.SetActive(true);
        Assert.That(Heard(), Is.EqualTo("child created"), "OnCreated must run inside SetActive.");
        Step();
        Assert.That(Heard(), Is.EqualTo("child first, parent frame, child frame, parent late, child late"));

        child.Remove();
        Assert.That(child.Exists(), Is.False);
        Assert.That(parent.Children, Is.Empty);
        Assert.That(Heard(), Is.EqualTo("child disabled, child removed"));
        child.Remove();
        Assert.That(heard, Is.Empty);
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
        Item("below", second);
        game.Tree.Add([first, second]);
        Assert.That(Manager.instance, Is.SameAs(manager));
        Assert.That(second.Exists(), Is.False);
        Assert.That(heard, Is.Empty);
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
        var item = new GameObject("runner");
        game.Tree.Add(item);
        return item.Add(new Runner());
    }

    IEnumerator<Wait?> Steps()
    {
        heard.Add("start");
        yield return null;
        heard.Add("next frame");
        yield return Wait.Seconds(0.1f);
        heard.Add("game time");
        yield return Wait.UnscaledSeconds(0.1f);
        heard.Add("unscaled");
    }

    [Test]
    public void CoroutineStartsAtOnceAndWaitsInGameTimeOrUnscaledTime()
    {
        Runner runner = NewRunner();
        Coroutine coroutine = runner.StartCoroutine(Steps());
        Assert.That(Heard(), Is.EqualTo("start"));
        Step();
        Assert.That(Heard(), Is.EqualTo("next frame"));
        game.Time.scale = 0;
        Step(10);
        Assert.That(heard, Is.Empty);
        Assert.That(runner.frames, Is.EqualTo(11), "OnFrame must also run while the game is paused.");
        game.Time.scale = 1;
        Step(2);
        Assert.That(Heard(), Is.EqualTo("game time"));
        game.Time.scale = 0;
        Step(2);
        Assert.That(Heard(), Is.EqualTo("unscaled"));
        Assert.That(coroutine.isDone);
    }

    [Test]
    public void CoroutineEndsWithItsObject()
    {
        Runner runner = NewRunner();
        runner.StartCoroutine(Steps());
        runner.gameObject.Remove();
        Step(5);
        Assert.That(Heard(), Is.EqualTo("start"));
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
        Tween Go(float to, float seconds) => Tween.Value(runner, () => value, x => value = x, to, seconds);

        Go(1, 0).Then(() => heard.Add("done"));
        Assert.That(value, Is.EqualTo(0), "A tween must not change its value before the next frame.");
        Step();
        Assert.That((value, Heard()), Is.EqualTo((1f, "done")));

        Go(5, 1).Then(() => heard.Add("never"));
        Step();
        Tween.StopAll(runner);
        float stopped = value;
        Step(30);
        Assert.That(value, Is.EqualTo(stopped));

        Go(7, 1).Then(() => heard.Add("completed"));
        Tween.CompleteAll(runner);
        Assert.That((value, Heard()), Is.EqualTo((7f, "completed")));

        Go(9, 0.1f).BackAndForth(passes: 2);
        Step(3);
        Tween.CompleteAll(runner);
        Assert.That(value, Is.EqualTo(7), "A tween back and forth must end at its start value.");

        // The tween of 0.12 s ends during the third frame. The next one starts at that moment, not at the end of the frame.
        Go(10, 0.12f).With(Ease.Linear).Then(() => Go(20, 0.1f).With(Ease.Linear));
        Step(4);
        Assert.That(value, Is.EqualTo(18).Within(0.01f));
    }

    [Test]
    public void ExceptionInOneObjectDoesNotStopOthers()
    {
        var errors = new List<string>();
        void Note(LogLine line) => errors.Add(line.Text);
        Log.Written += Note;
        game.Tree.Add([Item("broken", whenCreated: () => throw new InvalidOperationException("oops")), Item("sound")]);
        Step();
        Log.Written -= Note;
        Assert.That(errors.Single(), Does.StartWith("broken: ").And.Contain("oops"));
        Assert.That(heard, Does.Contain("sound frame"));
    }

    sealed class Stumbler : Component
    {
        protected internal override void OnFrame() => throw new InvalidOperationException("oops");
    }

    /// <summary>Otherwise it would fill the log.</summary>
    [Test]
    public void ErrorRepeatedEveryFrameIsLoggedOnce()
    {
        var errors = new List<LogLine>();
        Log.Written += errors.Add;
        GameObject one = Item("one"), other = Item("other");
        one.Add(new Stumbler());
        other.Add(new Stumbler());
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
        void Note(LogLine line) => threads.Add(Environment.CurrentManagedThreadId);
        Step();
        Log.Written += Note;
        var work = new Thread(() => Log.Error("oops"));
        work.Start();
        work.Join();
        Assert.That(threads, Is.Empty);
        Step();
        Log.Written -= Note;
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
