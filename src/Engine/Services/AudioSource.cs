namespace Engine;

/// <summary>
/// Plays one clip of its own, which can loop, fade and pause, and any number of others on top. Volume and pitch are set for each sound.
/// </summary>
public sealed class AudioSource(string group = Audio.Master)
{
    float currentVolume = 1;

    /// <summary>Mixer group that sets its volume, together with the master volume.</summary>
    public string group { get; } = group;

    /// <summary>The object that makes the sound, which gets quieter with distance. If null, the volume is the same everywhere.</summary>
    public Transform? emitter;
    public bool isLooping, isMuted;

    public string clip { get; private set; } = "";
    public float pitch { get; private set; } = 1;
    public bool isPaused { get; private set; }
    public bool isPlaying => !isPaused && Audio.Output.IsPlaying(this);

    /// <summary>Volume of its own clip. Setting it ends a fade.</summary>
    public float volume
    {
        get => currentVolume;
        set
        {
            Tween.StopAll(this);
            currentVolume = value;
        }
    }

    /// <summary>Plays a clip from the beginning, in place of the one before.</summary>
    public void Play(string newClip, float newVolume = 1, float newPitch = 1)
    {
        (volume, pitch, clip, isPaused) = (newVolume, newPitch, newClip, false);
        Audio.Output.Play(this);
    }

    /// <summary>Plays another clip at the same time.</summary>
    public void PlayOnce(string otherClip, float clipVolume = 1, float clipPitch = 1) =>
        Audio.Output.PlayOnce(this, otherClip, clipVolume, clipPitch);

    public void Pause() => isPaused = true;
    public void Resume() => isPaused = false;

    /// <summary>Stops its own clip and all others that it plays.</summary>
    public void Stop()
    {
        Tween.StopAll(this);
        isPaused = false;
        Audio.Output.Stop(this);
    }

    public Tween FadeTo(float newVolume, float seconds)
    {
        Tween.StopAll(this);
        return Tween.Value(this, () => currentVolume, value => currentVolume = value, newVolume, seconds);
    }
}
