namespace Engine.Desktop;

enum GrainKind { Weave, Pores, Streaks, Blotches }

/// <summary>Surface of a piece: its detail texture, gloss, brightness of worn edges, and glow.</summary>
sealed record PieceMaterial(GrainKind Grain, float Strength, float Gloss, float WornEdges, float Glow = 0)
{
    /// <summary>How much of its own colour shines into the shadows of its folds, from 0 to 1: skin gets red there instead of grey.</summary>
    public float Translucency { get; init; }

    static readonly Dictionary<string, PieceMaterial> all = new()
    {
        //                grain            strength  gloss  edges  glow
        ["skin"]    = new(GrainKind.Pores,    0.16f, 0.09f, 0.10f) { Translucency = 0.75f },
        ["hide"]    = new(GrainKind.Pores,    0.55f, 0.16f, 0.35f),
        ["scales"]  = new(GrainKind.Weave,    1.00f, 0.20f, 0.45f),
        ["mail"]    = new(GrainKind.Weave,    0.80f, 0.45f, 0.35f),
        ["hair"]    = new(GrainKind.Streaks,  0.85f, 0.25f, 0.35f),
        ["fur"]     = new(GrainKind.Streaks,  0.60f, 0.08f, 0.30f),
        ["cloth"]   = new(GrainKind.Weave,    0.40f, 0.06f, 0.28f),
        ["leather"] = new(GrainKind.Pores,    0.40f, 0.30f, 0.45f),
        ["wood"]    = new(GrainKind.Streaks,  0.60f, 0.18f, 0.35f),
        ["bone"]    = new(GrainKind.Blotches, 0.35f, 0.22f, 0.40f),
        ["stone"]   = new(GrainKind.Blotches, 0.70f, 0.12f, 0.55f),
        ["metal"]   = new(GrainKind.Blotches, 0.35f, 0.85f, 0.70f),
        ["smooth"]  = new(GrainKind.Pores,    0.00f, 0.70f, 0.00f),
        ["void"]    = new(GrainKind.Pores,    0.00f, 0.00f, 0.00f),
        ["ember"]   = new(GrainKind.Blotches, 0.90f, 0.00f, 0.40f, 0.45f),
        ["light"]   = new(GrainKind.Pores,    0.00f, 0.00f, 0.00f, 1.00f),
    };

    public static PieceMaterial Find(ArtLine line, string name) =>
        all.GetValueOrDefault(name) ?? throw line.Error($"There is no material '{name}'. Materials: {string.Join(", ", all.Keys)}.");
}
