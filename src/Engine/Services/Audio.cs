namespace Engine;

/// <summary>What is heard, and how loud.</summary>
public static class Audio
{
    /// <summary>The mixer value that holds back every sound.</summary>
    public const string Master = "MasterVolume";

    const float SilentFrom = -80;

    static readonly Dictionary<string, float> decibels = [];

    public static IAudioOutput Output { get; set; } = new SilentAudio();

    /// <summary>Every sound stands still, and goes on later where it was.</summary>
    public static bool isPaused;

    /// <summary>How loud a group of sounds is, in decibels: 0 is full, -80 silent.</summary>
    public static void SetVolume(string group, float value) => decibels[group] = value;
    public static float GetVolume(string group) => decibels.GetValueOrDefault(group);

    /// <summary>The same from 0 to 1, with the master volume in it.</summary>
    public static float LoudnessOf(string group) => Share(GetVolume(Master)) * (group == Master ? 1 : Share(GetVolume(group)));

    static float Share(float decibels) => decibels <= SilentFrom ? 0 : MathF.Pow(10, decibels / 20);
}

/// <summary>Where sounds go: to a device, or to a list that a test reads.</summary>
public interface IAudioOutput
{
    /// <summary>Starts a source's own clip from its beginning, in place of what the source played before.</summary>
    void Play(AudioSource source);

    /// <summary>Plays another clip on top.</summary>
    void PlayOnce(AudioSource source, string clip, float volume, float pitch);

    /// <summary>Ends all that a source plays.</summary>
    void Stop(AudioSource source);

    /// <summary>Whether a source's own clip has not come to its end.</summary>
    bool IsPlaying(AudioSource source);
}

/// <summary>Without a device: remembers what would have been heard.</summary>
public sealed class SilentAudio : IAudioOutput
{
    readonly HashSet<AudioSource> playing = [];

    /// <summary>All clips in the order in which they began.</summary>
    public readonly List<string> Heard = [];

    public void Play(AudioSource source)
    {
        Heard.Add(source.clip);
        if (source.isLooping)
            playing.Add(source);
    }

    public void PlayOnce(AudioSource source, string clip, float volume, float pitch) => Heard.Add(clip);
    public void Stop(AudioSource source) => playing.Remove(source);
    public bool IsPlaying(AudioSource source) => playing.Contains(source);
}
