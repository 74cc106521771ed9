using Engine.Desktop;

namespace Play.Tests;

/// <summary>Scenes, models and sounds are created on several threads, and errors there must not stop the game.</summary>
public class ThreadingTests
{
    static List<LogLine> ErrorsIn(Action work)
    {
        var errors = new List<LogLine>();
        Log.Written += errors.Add;
        work();
        Log.Written -= errors.Add;
        return errors;
    }

    /// <summary>A second copy would be a waste of time and of graphics memory.</summary>
    [Test]
    public void ModelNeededBySeveralThreadsIsBuiltOnce()
    {
        const int ThreadCount = 6;
        using var start = new Barrier(ThreadCount);
        var found = new ModelBuilder?[ThreadCount];
        Thread[] threads = [.. Enumerable.Range(0, ThreadCount).Select(i => new Thread(() =>
        {
            start.SignalAndWait();
            found[i] = ModelLibrary.Find("oak", DungeonLooks.Crypt, variant: 77);
        }))];
        foreach (Thread thread in threads)
            thread.Start();
        foreach (Thread thread in threads)
            thread.Join();
        Assert.That(found[0], Is.Not.Null);
        Assert.That(found, Is.All.SameAs(found[0]));
    }

    [TestCase(0)]
    [TestCase(2)]
    public void ModelThatFailsToBuildIsStillVisible(int partsBefore)
    {
        ModelBuilder? model = null;
        List<LogLine> errors = ErrorsIn(() => model = ModelLibrary.Build("odd thing", model =>
        {
            for (int i = 0; i < partsBefore; i++)
                model.Add(Surfaces.Wood, mesh => mesh.Box(default, Vector3.One));
            throw new InvalidOperationException("oops");
        }, DungeonLooks.Crypt, 0));
        Assert.That(errors.Single().Text, Does.Contain("odd thing").And.Contain("oops"));
        Assert.That(model!.Parts, Has.Count.EqualTo(Math.Max(1, partsBefore)));
    }

    /// <summary>The cache of all levels takes hundreds of megabytes, and can be created again.</summary>
    [TestCase(0, true)]
    [TestCase(long.MaxValue, false)]
    public void CacheLeavesTheLastDiskSpaceForSaveFiles(long reservedBytes, bool isCached)
    {
        DataFolder previousFolder = DataFolder.Current;
        DataFolder.Current = new(previousFolder.Root) { ReservedBytes = reservedBytes };
        DiskCache.Store("test of room", path => File.WriteAllText(path, ""));
        DataFolder.Current = previousFolder;
        string? cachedFile = DiskCache.Find("test of room");
        Assert.That(cachedFile != null, Is.EqualTo(isCached));
        if (cachedFile != null)
            File.Delete(cachedFile);
    }

    /// <summary>A level needs new light whenever something at a wall is taken or broken, so its files would fill the disk after some hundred hours.</summary>
    [Test]
    public void CacheForgetsItsOldestFiles()
    {
        for (int day = 1; day <= 3; day++)
        {
            DiskCache.Store($"test of day {day}", path => File.WriteAllText(path, ""));
            File.SetLastWriteTimeUtc(DiskCache.Find($"test of day {day}")!, new(2026, 1, day));
        }
        DiskCache.KeepNewest(2, "test of day ");
        Assert.That(Enumerable.Range(1, 3).Where(day => DiskCache.Find($"test of day {day}") != null), Is.EqualTo(new[] { 2, 3 }));
    }

    /// <summary>A panel may open and activate its stage while another thread is still building it.</summary>
    [Test]
    public void SceneIsBuiltWithThePositionsFromItsStart()
    {
        GameObject stage = new("stage"), group = new("group"), barrelObject = new("thing");
        Stage map = stage.Add(new Stage { look = "crypt", rows = ["###", "#.#", "###"] });
        Model barrel = barrelObject.Add(new Model { model = "barrel" });
        group.SetParent(stage);
        barrelObject.SetParent(group);
        group.transform.position = new Cell(1, 1).Centre;

        var builder = new LevelBuilder(map, [map, barrel]);
        group.transform.position += new Vector3(1, 0, 0);
        var thread = new Thread(() => builder.Build());
        thread.Start();
        for (float x = 0; thread.IsAlive; x++)
        {
            group.transform.position = new(x, 0, 0);
            Assert.That(barrelObject.transform.World.M41, Is.EqualTo(x));
        }
        Vector3 originalPosition = WorldView.ToDrawingSpace(new Cell(1, 1).Centre);
        Assert.That(builder.StaticModels, Is.EquivalentTo(new[] { barrel }));
        Assert.That(builder.Scene.StaticParts.Where(part => part.Transform.Translation == originalPosition), Is.Not.Empty);
    }

    /// <summary>Otherwise the caller could release data to which other threads are still writing.</summary>
    [Test]
    public void ParallelLoopWaitsForAllThreadsEvenAfterAnException()
    {
        int workingThreads = 0, caller = Environment.CurrentManagedThreadId;
        Assert.That(() => DedicatedThreads.For(64, _ =>
        {
            if (Environment.CurrentManagedThreadId == caller)
            {
                SpinWait.SpinUntil(() => Volatile.Read(ref workingThreads) > 0 || Environment.ProcessorCount == 1);   // one core: no other thread
                throw new InvalidOperationException("oops");
            }
            Interlocked.Increment(ref workingThreads);
            Thread.Sleep(20);
            Interlocked.Decrement(ref workingThreads);
        }), Throws.Exception);
        Assert.That(workingThreads, Is.Zero);
    }

    static SoundLibrary LibraryOf(params string[] lines)
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("varnholt-sounds-");
        File.WriteAllLines(Path.Combine(folder.FullName, "test.txt"), lines);
        var library = new SoundLibrary(folder.FullName);
        folder.Delete(recursive: true);
        return library;
    }

    /// <summary>Sounds are mixed on a thread of the operating system, where any exception would end the program.</summary>
    [Test]
    public void EmptySoundEndsWithoutAffectingOthers()
    {
        SoundRecipe recipe = LibraryOf("hum", "    lute 0 .1 220 1 .001 9000").Find("test/hum")!;
        var source = new AudioSource { isLooping = true };
        var (empty, full) = (new PlayingSound(source, new(recipe, 0) { Samples = [] }, 1, 1, isOwnClip: true),
            new PlayingSound(source, new(recipe, 0) { Samples = [.. Enumerable.Repeat((short)9000, 200)] }, 1, 1, isOwnClip: true)
                { TargetGain = Vector2.One });
        var mixer = new SoundMixer();
        mixer.Add(full);
        mixer.Add(empty);
        var output = new float[100];
        Assert.That(ErrorsIn(() => mixer.Fill(output)).Single().Text, Does.StartWith("test/hum: "));
        Assert.That((empty.IsOver, full.IsOver), Is.EqualTo((true, false)));
        Assert.That(output, Has.Some.GreaterThan(0.1f));
    }

    /// <summary>Otherwise every sound ever played would be mixed forever.</summary>
    [Test]
    public void ASoundIsOverWhenItHasEndedOrFadedOut()
    {
        SoundRecipe recipe = LibraryOf("hum", "    lute 0 .1 220 1 .001 9000").Find("test/hum")!;
        PlayingSound Playing(bool isLooping) =>
            new(new() { isLooping = isLooping }, new(recipe, 0) { Samples = [.. Enumerable.Repeat((short)9000, 200)] },
                1, 1, isOwnClip: true) { TargetGain = Vector2.One };
        PlayingSound blow = Playing(isLooping: false), music = Playing(isLooping: true);
        var mixer = new SoundMixer();
        mixer.Add(blow);
        mixer.Add(music);
        mixer.Fill(new float[1000]);
        Assert.That((blow.IsOver, music.IsOver), Is.EqualTo((true, false)));
        music.IsEnding = true;
        mixer.Fill(new float[10000]);
        Assert.That(music.IsOver);
    }

    /// <summary>It is skipped, and the next sound is created.</summary>
    [Test]
    public void SoundThatCannotBeCreatedStaysSilent()
    {
        SoundLibrary library = LibraryOf("endless", "    lute 0 9000000 220 1 .001 9000", "short", "    lute 0 .1 220 1 .001 9000");
        var cache = new SoundCache();
        List<LogLine> errors = ErrorsIn(() =>
        {
            FinishedSound endless = cache.Get(library.Find("test/endless")!, 0), next = cache.Get(library.Find("test/short")!, 0);
            Assert.That(SpinWait.SpinUntil(() => next.Samples != null, 20_000));
            Assert.That(endless.Samples, Is.Null);
            new Runtime().Step(0);
        });
        Assert.That(errors.Single().Text, Does.Contain("test/endless"));
    }
}
