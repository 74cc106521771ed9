namespace Engine;

/// <summary>Sound output and volumes.</summary>
public static class Audio
{
    /// <summary>The mixer group that affects all sounds.</summary>
    public const string Master = "MasterVolume";

    const float SilentDecibels = -80;

    static readonly Dictionary<string, float> groupDecibels = [];

    public static IAudioOutput Output { get; set; } = new SilentAudio();

    /// <summary>Pauses all sounds. They continue later from where they were.</summary>
    public static bool isPaused;

    /// <summary>Volume of a mixer group in decibels: 0 is full, -80 silent.</summary>
    public static void SetVolume(string group, float value) => groupDecibels[group] = value;
    public static float GetVolume(string group) => groupDecibels.GetValueOrDefault(group);

    /// <summary>Volume of a group from 0 to 1, including the master volume.</summary>
    public static float LoudnessOf(string group) => LinearVolume(GetVolume(Master)) * (group == Master ? 1 : LinearVolume(GetVolume(group)));

    static float LinearVolume(float decibels) => decibels <= SilentDecibels ? 0 : MathF.Pow(10, decibels / 20);
}

/// <summary>Plays sounds on a device, or records them for a test.</summary>
public interface IAudioOutput
{
    /// <summary>Starts a source's own clip from its beginning, in place of what the source played before.</summary>
    void Play(AudioSource source);

    /// <summary>Plays another clip at the same time.</summary>
    void PlayOnce(AudioSource source, string clip, float volume, float pitch);

    /// <summary>Ends all that a source plays.</summary>
    void Stop(AudioSource source);

    /// <summary>True until a source's own clip has ended.</summary>
    bool IsPlaying(AudioSource source);
}

/// <summary>Replaces a sound device: records what would have been played.</summary>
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
