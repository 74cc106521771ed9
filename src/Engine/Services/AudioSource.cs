namespace Engine;

/// <summary>
/// Something that sounds. It has one clip of its own, which can loop, fade and pause, and plays any number of others on top.
/// Each sound has its own volume and pitch: none changes those that follow.
/// </summary>
public sealed class AudioSource(string group = Audio.Master)
{
    float ownVolume = 1;

    /// <summary>The mixer value that holds it back, together with the master volume.</summary>
    public string group { get; } = group;

    /// <summary>Where it stands: it grows quieter with distance. Without a place it is heard everywhere alike.</summary>
    public Transform? place;
    public bool isLooping, isMuted;

    public string clip { get; private set; } = "";
    public float pitch { get; private set; } = 1;
    public bool isPaused { get; private set; }
    public bool isPlaying => !isPaused && Audio.Output.IsPlaying(this);

    /// <summary>How loud its own clip is. Setting it ends a fade.</summary>
    public float volume
    {
        get => ownVolume;
        set
        {
            Tween.StopAll(this);
            ownVolume = value;
        }
    }

    /// <summary>From the beginning, in place of what it played before.</summary>
    public void Play(string newClip, float newVolume = 1, float newPitch = 1)
    {
        (volume, pitch, clip, isPaused) = (newVolume, newPitch, newClip, false);
        Audio.Output.Play(this);
    }

    /// <summary>On top of whatever it plays.</summary>
    public void PlayOnce(string otherClip, float itsVolume = 1, float itsPitch = 1) =>
        Audio.Output.PlayOnce(this, otherClip, itsVolume, itsPitch);

    public void Pause() => isPaused = true;
    public void Resume() => isPaused = false;

    /// <summary>Ends its own clip and all that it plays on top.</summary>
    public void Stop()
    {
        Tween.StopAll(this);
        isPaused = false;
        Audio.Output.Stop(this);
    }

    public Tween FadeTo(float newVolume, float seconds)
    {
        Tween.StopAll(this);
        return Tween.Value(this, () => ownVolume, value => ownVolume = value, newVolume, seconds);
    }
}
