using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>One recording of a recipe: 16-bit samples, left and right alternating. They are null until it is ready.</summary>
sealed class FinishedSound(SoundRecipe recipe, int take)
{
    public readonly SoundRecipe Recipe = recipe;
    public readonly int Take = take;
    public volatile short[]? Samples;
}

/// <summary>Sound cache. Sounds are made in the background when they are first requested, and stored on disk.</summary>
sealed class SoundCache
{
    readonly Dictionary<(SoundRecipe, int), WeakReference<FinishedSound>> sounds = [];

    /// <summary>Sound effects stay in memory. Music can be freed when it isn't playing.</summary>
    readonly List<FinishedSound> effects = [];

    // Separate queues: music takes seconds, and no footstep must wait for it.
    readonly BlockingCollection<FinishedSound> effectQueue = [], musicQueue = [];

    public SoundCache()
    {
        foreach (var queue in new[] { effectQueue, musicQueue })
            new Thread(() => Work(queue)) { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "Sounds" }.Start();
    }

    public FinishedSound Get(SoundRecipe recipe, int take)
    {
        if (sounds.TryGetValue((recipe, take), out var reference) && reference.TryGetTarget(out FinishedSound? sound))
            return sound;
        sound = new(recipe, take);
        sounds[(recipe, take)] = new(sound);
        if (!recipe.IsLoop)
            effects.Add(sound);
        (recipe.IsLoop ? musicQueue : effectQueue).Add(sound);
        return sound;
    }

    static void Work(BlockingCollection<FinishedSound> queue)
    {
        foreach (FinishedSound sound in queue.GetConsumingEnumerable())
            ErrorGuard.Run($"The sound '{sound.Recipe.Name}'", () => sound.Samples = LoadOrMake(sound));
    }

    static short[] LoadOrMake(FinishedSound sound)
    {
        string file = $"{sound.Recipe.Name.Replace('/', ' ')} {sound.Take + 1} {(uint)TextHash.Of(sound.Recipe.Text):x8}.wav";
        if (DiskCache.Find(file) is { } path && WaveFile.Load(path) is { } cached)
            return cached;
        short[] samples = WaveFile.ToSamples(sound.Recipe.Make(sound.Take));
        DiskCache.Store(file, temporaryPath => WaveFile.Save(temporaryPath, samples));
        return samples;
    }
}
