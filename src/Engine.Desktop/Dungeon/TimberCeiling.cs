namespace Engine.Desktop;

/// <summary>Boards on heavy beams, for living quarters.</summary>
static class TimberCeiling
{
    public const float Height = 4.98f;
    const float Half = Vault.HalfCell;

    public static void Add(MeshBuilder boards, MeshBuilder timber, float extraHeight, DetailLevel detailLevel)
    {
        float height = Height + extraHeight;
        boards.Tint = Colours.Rgb(0x8E7A66);
        boards.Quad(new(-Half, height, -Half), new(Half, height, -Half), new(Half, height, Half), new(-Half, height, Half),
            new(0, 0), new(2, 1.5f), detailLevel.Steps(6), detailLevel.Steps(6));
        for (int joist = 0; joist < 5; joist++)
            timber.Box(new((joist - 2) * 1.2f, height - 0.11f, 0), new(0.09f, 0.11f, Half));
        foreach (int side in BothSides)
            timber.Box(new(0, height - 0.36f, side * (Half - 0.08f)), new(Half, 0.15f, 0.08f));
    }

    /// <summary>A quarter of a post in the corner, with a brace.</summary>
    public static void AddPost(MeshBuilder timber, int x, int z, float extraHeight)
    {
        float height = Height + extraHeight - 0.5f;
        timber.Box(new(-x * 0.11f, height / 2, -z * 0.11f), new(0.11f, height / 2, 0.11f));
        timber.Beam(new(-x * 0.12f, height - 1, -z * 0.10f), new(-x * 1.0f, height + 0.05f, -z * 0.10f), 0.07f, 0.06f);
    }
}
