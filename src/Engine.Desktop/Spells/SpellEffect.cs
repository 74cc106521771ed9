namespace Engine.Desktop;

/// <summary>A spell that has just struck. Step it until it is over.</summary>
sealed class SpellEffect(Scene scene, SpellLook look, Vector3 feet, Cell cell = default)
{
    const float Brightness = 14;
    const float Reach = 7;

    readonly Emitter[] emitters = look.Stages.Select(stage => new Emitter(stage.Recipe, feet + new Vector3(0, stage.Height, 0))).ToArray();
    Light? light;
    float age;

    public bool IsOver => age > look.LightSeconds && look.Stages.All(stage => age > stage.To);

    public void Step(float seconds)
    {
        age += seconds;
        foreach (var (stage, emitter) in look.Stages.Zip(emitters))
            if (age >= stage.From && age <= stage.To)
                scene.Particles.Emit(stage.Recipe, emitter.Position, emitter.Count(seconds));
        UpdateLight();
    }

    /// <summary>Flares up at once and dies away.</summary>
    void UpdateLight()
    {
        if (light != null)
            scene.Lights.Remove(light);
        light = null;

        float strength = SmoothStep(0, 0.05f, age) * (1 - SmoothStep(0.05f, look.LightSeconds, age));
        if (strength <= 0)
            return;
        light = new(feet + new Vector3(0, 1.2f, 0.8f), Colours.Linear(look.LightColour) * strength * Brightness, Reach, cell);
        scene.Lights.Add(light);
    }
}
