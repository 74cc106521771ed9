using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>A stone with a glowing rune in the accent colour of the level.</summary>
static class Runestone
{
    const float Brightness = 5.5f;
    const float LightRange = 10;

    public static void Build(ModelBuilder model) => model
        .Add(model.Look.Trim, BuildStone, 0x9AA8B8, gloss: 0.4f)
        .Add(Surfaces.Plain, BuildRune, model.Look.AccentColour, gloss: 0.2f, glow: 3)
        .Light(new(0, 1.1f, 1.1f), Colours.Linear(model.Look.AccentColour) * Brightness, LightRange)
        .Shadow(0.7f);

    static void BuildStone(MeshBuilder mesh) =>
        mesh.Loft(6, 0.5f, Circle(0, 0.42f), Circle(0.1f, 0.44f), Circle(1.3f, 0.33f), Circle(1.7f, 0.16f), Circle(1.75f, 0.01f));

    static void BuildRune(MeshBuilder mesh)
    {
        foreach (float y in (float[])[0.55f, 0.85f, 1.15f])
            mesh.Box(new(0, y, 0.36f), new(0.10f, 0.028f, 0.05f));
        mesh.Box(new(0, 0.85f, 0.36f), new(0.022f, 0.34f, 0.05f));
    }
}
