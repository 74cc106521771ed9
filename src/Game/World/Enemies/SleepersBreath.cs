namespace Pell2;

/// <summary>Somebody's breath that is heard all over a place, and in which the lights inside this object swell. Both end with him.</summary>
public class SleepersBreath : Component
{
    /// <summary>Of one breath in the sound.</summary>
    const float Seconds = 8;

    public WalkingEnemy enemy;
    [SoundName] public string sound = "weather/red breath";

    readonly AudioSource source = new("AmbientVolume") { isLooping = true };
    (PointLight light, float brightness)[] lights = [];
    float since;

    protected override void OnCreated() => lights = [.. gameObject.GetAllBelow<PointLight>().Select(light => (light, light.brightness))];

    protected override void OnFirstFrame() => source.Play(sound);

    protected override void OnFrame()
    {
        since += GameTime.delta;
        if (enemy.isDead && source.isPlaying)
            source.Stop();
        float share = enemy.isDead ? 0 : 0.75f - 0.25f * MathF.Cos(since / Seconds * MathF.Tau);
        foreach (var (light, brightness) in lights)
            light.brightness = brightness * share;
    }

    protected override void OnDisabled() => source.Stop();
}
