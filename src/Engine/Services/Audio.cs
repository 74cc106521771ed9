namespace Engine;

/// <summary>Where sounds go: to a device, or to a list that a test reads.</summary>
public interface IAudioOutput
{
    void Play(string sound, Vector3? place);
    void PlayLoop(string channel, string sound);
    void StopLoop(string channel);
}

/// <summary>Without a window or a device: remembers what would have been heard.</summary>
public sealed class SilentAudio : IAudioOutput
{
    public readonly List<string> Heard = [];
    public readonly Dictionary<string, string> Loops = [];

    public void Play(string sound, Vector3? place) => Heard.Add(sound);
    public void PlayLoop(string channel, string sound) => Loops[channel] = sound;
    public void StopLoop(string channel) => Loops.Remove(channel);
}

public static class Audio
{
    public static IAudioOutput Output { get; set; } = new SilentAudio();
}
