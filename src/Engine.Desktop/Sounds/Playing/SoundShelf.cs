using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Engine.Desktop;

/// <summary>One recording of a recipe: 16-bit samples, left and right in turn. They are null until it is ready.</summary>
sealed class FinishedSound(Recipe recipe, int take)
{
    public readonly Recipe Recipe = recipe;
    public readonly int Take = take;
    public volatile short[]? Samples;
}

/// <summary>Makes sounds in the background when they are first wanted, and keeps them in a folder: the next start only reads them.</summary>
sealed class SoundShelf
{
    readonly string folder;
    readonly Dictionary<(Recipe, int), WeakReference<FinishedSound>> known = [];

    /// <summary>Effects stay in memory; music may go once nobody plays it.</summary>
    readonly List<FinishedSound> effects = [];

    // Music takes seconds. No step may wait for it.
    readonly BlockingCollection<FinishedSound> wantedEffects = [], wantedMusic = [];

    public SoundShelf(string folder)
    {
        this.folder = folder;
        foreach (var wanted in new[] { wantedEffects, wantedMusic })
            new Thread(() => Work(wanted)) { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "Sounds" }.Start();
    }

    public FinishedSound Get(Recipe recipe, int take)
    {
        if (known.TryGetValue((recipe, take), out var reference) && reference.TryGetTarget(out FinishedSound? sound))
            return sound;
        sound = new(recipe, take);
        known[(recipe, take)] = new(sound);
        if (!recipe.IsLoop)
            effects.Add(sound);
        (recipe.IsLoop ? wantedMusic : wantedEffects).Add(sound);
        return sound;
    }

    void Work(BlockingCollection<FinishedSound> wanted)
    {
        foreach (FinishedSound sound in wanted.GetConsumingEnumerable())
            try
            {
                sound.Samples = Load(sound) ?? Make(sound);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                sound.Samples = WaveFile.ToSamples(sound.Recipe.Make(sound.Take));
                Log.Warning($"Sounds can't be kept: {error.Message}");
            }
    }

    short[]? Load(FinishedSound sound) => File.Exists(PathOf(sound)) ? WaveFile.Load(PathOf(sound)) : null;

    short[] Make(FinishedSound sound)
    {
        short[] samples = WaveFile.ToSamples(sound.Recipe.Make(sound.Take));
        string path = PathOf(sound), place = Path.GetDirectoryName(path)!;
        Directory.CreateDirectory(place);
        foreach (string old in Directory.GetFiles(place, NameOf(sound) + " *.wav"))
            File.Delete(old);
        WaveFile.Save(path + ".new", samples);
        File.Move(path + ".new", path, overwrite: true);
        return samples;
    }

    static string NameOf(FinishedSound sound) => $"{Path.GetFileName(sound.Recipe.Name)} {sound.Take + 1}";

    /// <summary>The name tells how the sound was made: a changed recipe, or a changed synthesis, is another file.</summary>
    string PathOf(FinishedSound sound)
    {
        byte[] seal = SHA256.HashData(Encoding.UTF8.GetBytes(sound.Recipe.Text + typeof(Recipe).Module.ModuleVersionId));
        return Path.Combine(folder, Path.GetDirectoryName(sound.Recipe.Name)!, $"{NameOf(sound)} {Convert.ToHexStringLower(seal)[..12]}.wav");
    }
}
