namespace Engine.Desktop;

/// <summary>Figures side by side on a bare floor, to judge shapes and motions.</summary>
static class FigureRow
{
    static readonly Atmosphere Studio = new()
    {
        Sky = new(0.10f, 0.12f, 0.16f), Ground = new(0.06f, 0.045f, 0.035f), FogDensity = 0.001f,
        HaloStrength = 0, Lantern = new(0.5f, 0.45f, 0.4f), FigureBoost = 1,
    };

    public static Scene Creatures() => Build(2.3f,
        (Bestiary.Skeleton,      "idle",   0.30f, 0.3f),
        (Bestiary.Lizard,        "idle",   0.30f, 0.3f),
        (Bestiary.Wolf,          "walk",   0.30f, 0.9f),
        (Bestiary.Spider,        "idle",   0.30f, 0.3f),
        (Bestiary.FireElemental, "idle",   0.30f, 0.3f));

    public static Scene People() => Build(1.62f,
        (Bestiary.Orc,           "idle",   0.30f, 0.2f),
        (Bestiary.Orc,           "attack", 0.27f, 1.0f),
        (Bestiary.Orc,           "attack", 0.49f, 1.0f),
        (Bestiary.Orc,           "die",    1.30f, 0.2f),
        (Bestiary.Townsman,      "walk",   0.05f, 0.9f),
        (Bestiary.Guard,         "hit",    0.09f, 0.2f),
        (Bestiary.Cultist,       "idle",   0.20f, 0.2f));

    public static Scene Motions() => Build(1.62f,
        (Bestiary.Cultist,       "cast",      0.55f, 0.6f),
        (Bestiary.Cultist,       "cast",      0.80f, 0.6f),
        (Bestiary.Orc,           "slash",     0.33f, 0.5f),
        (Bestiary.Orc,           "slash",     0.50f, 0.5f),
        (Bestiary.Guard,         "knockdown", 0.75f, 0.5f),
        (Bestiary.Guard,         "knockdown", 2.07f, 0.6f),
        (Bestiary.Guard,         "knockdown", 2.45f, 0.6f));

    /// <summary>Three patient people for <see cref="SpellScreen"/>.</summary>
    public static Scene Targets() => Build(3.2f,
        (Bestiary.Orc,           "hit",       0.12f, 0.2f),
        (Bestiary.Guard,         "hit",       0.09f, 0.0f),
        (Bestiary.Townsman,      "idle",      0.20f, -0.2f));

    static Scene Build(float distance, params (Body body, string clip, float moment, float yaw)[] row)
    {
        var scene = new Scene { Atmosphere = Studio, Background = new(24, 22, 27, 255) };
        scene.LookFrom(new(0, 2.2f, 10.6f), new(0, 1.25f, 0), 36);
        scene.Lights.Add(new(new(-3, 4.5f, 4), new Vector3(1, 0.72f, 0.45f) * 16, 20, default, 1));
        scene.Lights.Add(new(new(5, 3.5f, -2.5f), new Vector3(0.3f, 0.5f, 0.9f) * 12, 20, default, 1));
        scene.Add(Surfaces.Skin, default, 0, BuildFloor, 0x4C4745, 0.2f);

        for (int i = 0; i < row.Length; i++)
        {
            var (body, clip, moment, yaw) = row[i];
            float forward = clip == "die" ? 1.3f : 0;
            Vector3 place = new((i - (row.Length - 1) / 2f) * distance, 0, forward);
            scene.Actors.Add(new(new(body), place, yaw) { Clip = clip, FrozenAt = moment });
        }
        return scene;
    }

    static void BuildFloor(MeshBuilder mesh) =>
        mesh.Quad(new(-9, 0, 9), new(9, 0, 9), new(9, 0, -9), new(-9, 0, -9), new(0, 6), new(6, 0));
}
