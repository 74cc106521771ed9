namespace Engine.Desktop;

/// <summary>Books on a shelf, with round spines, gold bands, and paper that is visible from above.</summary>
static class Books
{
    const int Paper = 0xD8C8A0, Gold = 0xB88C44;

    /// <summary>Colours of the bindings.</summary>
    static readonly int[] Leather = [0x7A2E28, 0x3C5A44, 0x34466C, 0x94703C, 0x5C4466, 0x6C4C34, 0x4A4442, 0x8C4A2C];

    /// <summary>Fills part of a board with books, from left to right. Some are volumes of a series, some lean, and there are a few gaps.</summary>
    /// <param name="at">Left end of the board, at the wall.</param>
    /// <param name="highest">Space up to the next board, in metres.</param>
    /// <param name="colours">Colours of the bindings, if they differ from the usual ones.</param>
    public static void Fill(MeshBuilder mesh, ModelBuilder model, int board, Vector3 at, float width, float highest, int[]? colours = null)
    {
        colours ??= Leather;
        Matrix4x4 outer = mesh.Transform;
        float x = 0, height = 0, half = 0, deep = 0;
        Vector3 colour = default;
        for (int book = 0, left = 0; ; book++, left--)
        {
            float Roll(int roll) => model.Chance(board * 60 + book, roll);
            if (left == 0)
            {
                left = 1 + (int)(4.5f * Roll(1) * Roll(2));
                (height, half, deep) = (highest * (0.68f + 0.28f * Roll(3)), 0.026f + 0.03f * Roll(4), 0.21f + 0.05f * Roll(5));
                colour = Colours.Rgb(colours[(int)(colours.Length * 0.999f * Roll(6))]) * (0.75f + 0.4f * Roll(7));
                x += Roll(8) > 0.9f ? 0.13f : 0;
            }
            float lean = left == 1 && Roll(9) > 0.72f ? 0.16f : 0;
            if (x + 2 * half + lean * height > width)
                break;
            mesh.Transform = Matrix4x4.CreateRotationZ(lean) * Matrix4x4.CreateTranslation(at + new Vector3(x + half + lean * height, 0, 0.02f * Roll(10))) * outer;
            Add(mesh, half, height, deep, colour, bands: (int)(3.99f * model.Chance(board * 60 + book + left, 11)));
            x += 2 * half + 0.003f + lean * height;
        }
        mesh.Transform = outer;
    }

    /// <summary>A single book, with its spine to the front.</summary>
    public static void Add(MeshBuilder mesh, float half, float height, float deep, Vector3 colour, int bands)
    {
        (Vector3 tint, float gloss) = (mesh.Tint, mesh.Gloss);
        (mesh.Tint, mesh.Gloss) = (colour, 0.5f);
        mesh.Sheet(5, 1, (u, v) => Cover(u, v * height), (u, v) => new(u * 0.4f, v * height));
        (mesh.Tint, mesh.Gloss) = (Colours.Rgb(Paper), 0.05f);
        mesh.Quad(new(-half * 0.8f, height - 0.012f, deep - half * 0.5f), new(half * 0.8f, height - 0.012f, deep - half * 0.5f),
            new(half * 0.8f, height - 0.012f, 0), new(-half * 0.8f, height - 0.012f, 0), Vector2.Zero, new(0.1f, 0.3f));
        if (mesh.SeenFrom == 0)
        {
            (mesh.Tint, mesh.Gloss) = (Colours.Rgb(Gold), 0.7f);
            for (int band = 0; band < bands; band++)
            {
                float from = height * (band == 0 ? 0.8f : band == 1 ? 0.16f : 0.62f), wide = band == 2 ? 0.045f : 0.009f;
                mesh.Sheet(3, 1, (u, v) => Cover(0.2f + u * 0.6f, from + v * wide) + new Vector3(0, 0, 0.0015f), (_, _) => new(0.3f));
            }
        }
        (mesh.Tint, mesh.Gloss) = (tint, gloss);

        // Point on the cover: along one side, around the spine, and along the other side.
        Vector3 Cover(float u, float y)
        {
            Span<Vector2> corners = [new(-half, 0), new(-half, deep - half * 0.6f), new(-half * 0.55f, deep), new(half * 0.55f, deep), new(half, deep - half * 0.6f), new(half, 0)];
            int from = Math.Min((int)(u * 5), 4);
            Vector2 spot = Vector2.Lerp(corners[from], corners[from + 1], u * 5 - from);
            return new(spot.X, y, spot.Y);
        }
    }
}
