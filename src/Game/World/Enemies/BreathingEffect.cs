namespace Pell2;

/// <summary>
/// Breathing of a sleeping enemy, audible in the whole level. The lights below this object pulse with it. Both end when the enemy dies.
/// </summary>
public class BreathingEffect : Component
{
    /// <summary>Length of one breath in the sound file.</summary>
    const float BreathSeconds = 8;

    public WalkingEnemy enemy;
    [SoundName] public string sound = "weather/red breath";

    readonly AudioSource source = new("AmbientVolume") { isLooping = true };
    (PointLight light, float brightness)[] lights = [];
    float elapsedSeconds;

    protected override void OnCreated() => lights = [.. gameObject.GetAllBelow<PointLight>().Select(light => (light, light.brightness))];

    protected override void OnFirstFrame() => source.Play(sound);

    protected override void OnFrame()
    {
        elapsedSeconds += GameTime.delta;
        if (enemy.isDead && source.isPlaying)
            source.Stop();
        float intensity = enemy.isDead ? 0 : 0.75f - 0.25f * MathF.Cos(elapsedSeconds / BreathSeconds * MathF.Tau);
        foreach (var (light, brightness) in lights)
            light.brightness = brightness * intensity;
    }

    protected override void OnDisabled() => source.Stop();
}
