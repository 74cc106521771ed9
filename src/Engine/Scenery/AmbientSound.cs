namespace Engine;

/// <summary>A looping sound at a place in the world, such as a fire, a brook or a well.</summary>
public sealed class AmbientSound : Component
{
    [SoundName] public string sound = "";
    public float volume = 1;

    readonly AudioSource source = new() { isLooping = true };

    protected internal override void OnEnabled()
    {
        source.emitter = transform;
        source.Play(sound, volume);
    }

    protected internal override void OnDisabled() => source.Stop();
}
