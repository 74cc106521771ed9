namespace Engine;

/// <summary>Something that can be heard all the time by whoever is near: a fire, a brook, a well.</summary>
public sealed class SoundSpot : Component
{
    [SoundName] public string sound = "";
    public float volume = 1;

    readonly AudioSource source = new() { isLooping = true };

    protected internal override void OnEnabled()
    {
        source.place = transform;
        source.Play(sound, volume);
    }

    protected internal override void OnDisabled() => source.Stop();
}
