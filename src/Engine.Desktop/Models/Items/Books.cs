/*
 * Builds single books, rows of them for shelves, and reading furniture. Rows are laid out by
 * walking along the board and drawing random values by index, so that a value can be asked for
 * again and come out the same; each volume is placed by a transform and drawn by the same method
 * that draws a lone book. An open book and its stand can be built together or apart, because both
 * go through one slanting transform and thus fit each other. Mesh state that shelf code changes
 * (transform, tint and gloss) is put back before returning.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Books and parchments, with their stands.</summary>
static class Books
{
    const int Paper = 0xD8C8A0, Gold = 0xB88C44;

    /// <summary>Colours of the bindings.</summary>
    static readonly int[] BindingColours = [0x7A2E28, 0x3C5A44, 0x34466C, 0x94703C, 0x5C4466, 0x6C4C34, 0x4A4442, 0x8C4A2C];

    /// <summary>Fills part of a board with books, from left to right. Some are volumes of a series, some lean, and there are a few gaps.</summary>
    /// <param name="start">Left end of the board, at the wall.</param>
    /// <param name="maxHeight">Space up to the next board, in metres.</param>
    /// <param name="colours">Colours of the bindings, if they differ from the usual ones.</param>
    public static void Fill(MeshBuilder mesh, ModelBuilder model, int board, Vector3 start, float width, float maxHeight, int[]? colours = null)
    {
        // A given array needs at least one entry, because each series picks one.
        colours ??= BindingColours;
        // Each book's transform is multiplied by this one, so the books follow the placement of
        // the shelf. It is restored after the loop.
        Matrix4x4 savedTransform = mesh.Transform;
        float x = 0, height = 0, halfWidth = 0, depth = 0;
        Vector3 colour = default;
        // Starts with remaining at 0, so the first pass sets up a series. The loop ends when a
        // book no longer fits; each pass advances by at least 0.055, so that point is reached.
        for (int book = 0, remaining = 0; ; book++, remaining--)
        {
            // Boards get separate ranges of 60 seeds. A board with more than 60 books would repeat
            // values of the next one.
            float Chance(int index) => model.RandomValue(board * 60 + book, index);
            if (remaining == 0)
            {
                // One to five volumes. Multiplying two random values favours short series: 0.5 and
                // 0.5 give 1 + (int)1.125 = 2. Size and colour are set here once, so all volumes
                // of a series match.
                remaining = 1 + (int)(4.5f * Chance(1) * Chance(2));
                (height, halfWidth, depth) = (maxHeight * (0.68f + 0.28f * Chance(3)), 0.026f + 0.03f * Chance(4), 0.21f + 0.05f * Chance(5));
                // The factor 0.999 keeps the index below the length even if the random value is 1.
                colour = Colours.Rgb(colours[(int)(colours.Length * 0.999f * Chance(6))]) * (0.75f + 0.4f * Chance(7));
                x += Chance(8) > 0.9f ? 0.13f : 0;
            }
            // A leaning book must be the last of its series, since the others stand tight against
            // the next volume.
            float tilt = remaining == 1 && Chance(9) > 0.72f ? 0.16f : 0;
            // Tested before anything is drawn, so no book passes the end of the board. The rest of
            // the width stays empty.
            if (x + 2 * halfWidth + tilt * height > width)
                break;
            // A positive tilt moves the top to the left. The foot is therefore shifted right by
            // tilt * height, about the same distance, so the top just meets the previous book: at
            // height 0.3 both are 0.048.
            mesh.Transform = Matrix4x4.CreateRotationZ(tilt)
                * Matrix4x4.CreateTranslation(start + new Vector3(x + halfWidth + tilt * height, 0, 0.02f * Chance(10))) * savedTransform;
            // While book counts up, remaining counts down, so their sum is constant within a
            // series and all its volumes get the same bands. Book 4 with 3 remaining and book 5
            // with 2 both use 7.
            Add(mesh, halfWidth, height, depth, colour, bands: (int)(3.99f * model.RandomValue(board * 60 + book + remaining, 11)));
            x += 2 * halfWidth + 0.003f + tilt * height;
        }
        mesh.Transform = savedTransform;
    }

    /// <summary>A single book, with its spine to the front.</summary>
    public static void Add(MeshBuilder mesh, float halfWidth, float height, float depth, Vector3 colour, int bands)
    {
        (Vector3 tint, float gloss) = (mesh.Tint, mesh.Gloss);
        (mesh.Tint, mesh.Gloss) = (colour, 0.5f);
        // Five strips match the five segments of CoverPoint, so the vertices fall exactly on its
        // corners.
        mesh.Sheet(5, 1, (u, v) => CoverPoint(u, v * height), (u, v) => new(u * 0.4f, v * height));
        (mesh.Tint, mesh.Gloss) = (Colours.Rgb(Paper), 0.05f);
        // Just the top of the pages is drawn, 12 mm below the edge of the cover.
        mesh.Quad(new(-halfWidth * 0.8f, height - 0.012f, depth - halfWidth * 0.5f), new(halfWidth * 0.8f, height - 0.012f, depth - halfWidth * 0.5f),
            new(halfWidth * 0.8f, height - 0.012f, 0), new(-halfWidth * 0.8f, height - 0.012f, 0), Vector2.Zero, new(0.1f, 0.3f));
        // The gilding is drawn at view distance 0 and left out at others.
        if (mesh.ViewDistance == 0)
        {
            (mesh.Tint, mesh.Gloss) = (Colours.Rgb(Gold), 0.7f);
            for (int band = 0; band < bands; band++)
            {
                // Band 0 is a thin line near the top, band 1 one near the bottom, and band 2 a
                // broad label at 62 percent of the height.
                float from = height * (band == 0 ? 0.8f : band == 1 ? 0.16f : 0.62f), width = band == 2 ? 0.045f : 0.009f;
                // The range 0.2 to 0.8 covers the spine with its rounded edges. The 1.5 mm in
                // front of the cover keep the gold from flickering with it.
                mesh.Sheet(3, 1, (u, v) => CoverPoint(0.2f + u * 0.6f, from + v * width) + new Vector3(0, 0, 0.0015f), (_, _) => new(0.3f));
            }
        }
        (mesh.Tint, mesh.Gloss) = (tint, gloss);

        // Point on the cover: along one side, around the spine, and along the other side.
        Vector3 CoverPoint(float u, float y)
        {
            Span<Vector2> corners = [new(-halfWidth, 0), new(-halfWidth, depth - halfWidth * 0.6f),
                new(-halfWidth * 0.55f, depth), new(halfWidth * 0.55f, depth), new(halfWidth, depth - halfWidth * 0.6f), new(halfWidth, 0)];
            // Without the limit, u = 1 would give segment 5 and read past the last corner. For u =
            // 0.3 the result is halfway along segment 1.
            int from = Math.Min((int)(u * 5), 4);
            Vector2 point = Vector2.Lerp(corners[from], corners[from + 1], u * 5 - from);
            return new(point.X, y, point.Y);
        }
    }

    /// <summary>An open book on its stand.</summary>
    public static void Book(ModelBuilder model)
    {
        BookStand(model);
        OpenBook(model);
    }

    public static void BookStand(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Loft(8, 0.6f, Circle(0, 0.26f), Circle(0.06f, 0.24f), Circle(0.1f, 0.07f),
            Circle(0.9f, 0.06f), Circle(0.95f, 0.12f), Circle(0.96f, 0.01f)), 0x8A6448)
        .Add(Surfaces.Wood, Slanted(mesh => mesh.Box(Vector3.Zero, new(0.36f, 0.025f, 0.27f))), 0x8A6448)
        .Shadow(0.5f);

    /// <summary>
    /// Wraps a build step so that it works in the plane of the stand's board, which falls towards
    /// the front by about 32 degrees. The board's top is at y = 0.025 there, exactly where the
    /// cover of the open book begins. It replaces the mesh's transform rather than adding to it.
    /// </summary>
    static Action<MeshBuilder> Slanted(Action<MeshBuilder> build) => mesh =>
    {
        mesh.Transform = Matrix4x4.CreateRotationX(0.55f) * Matrix4x4.CreateTranslation(0, 1.03f, 0);
        build(mesh);
    };

    /// <summary>Placed as it lies on the <see cref="BookStand"/>.</summary>
    public static void OpenBook(ModelBuilder model) => model
        .Add(Surfaces.Leather, Slanted(mesh => mesh.Box(new(0, 0.045f, 0), new(0.3f, 0.02f, 0.21f))), 0x7A2A26, gloss: 0.4f)
        .Add(Surfaces.Plain, Slanted(mesh =>
        {
            // For the second page both x and z change sign, which is a half turn and not a mirror
            // image, so both pages keep the same winding.
            foreach (int side in BothSides)
                mesh.Sheet(6, 2, (u, v) => new(side * u * 0.28f, 0.07f + 0.045f * Sin(u * PI * 0.9f + 0.2f),
                    (1 - 2 * v) * 0.19f * side), (u, v) => new(u, v));
        }), 0xE4D6B4, gloss: 0.1f, isTwoSided: true)
        .Highlight(1.5f);

    public static void ClosedBook(ModelBuilder model) => model
        .Add(Surfaces.Leather, mesh =>
        {
            // The covers fill 0 to 0.024 and 0.116 to 0.14. The pages reach from 0.02 to 0.12,
            // slightly into both, so no gap shows.
            foreach (float cover in (float[])[0.012f, 0.128f])
                mesh.Box(new(0, cover, 0), new(0.2f, 0.012f, 0.27f));
            mesh.Box(new(-0.195f, 0.07f, 0), new(0.014f, 0.07f, 0.27f));
        }, 0xA03434, gloss: 0.5f)
        .Add(Surfaces.Smooth, mesh => mesh.Box(new(0.005f, 0.07f, 0), new(0.18f, 0.05f, 0.25f)), 0xF0E4C4, gloss: 0.1f)
        .Add(Surfaces.Metal, mesh => mesh.Box(new(0, 0.142f, 0), new(0.1f, 0.004f, 0.06f)), 0xE8C060, gloss: 0.9f, glow: 0.3f)
        .Highlight(0.5f).Shadow(0.35f, 0.4f);

    public static void Parchment(ModelBuilder model) => model
        .Add(Surfaces.Plain, mesh => mesh.Sheet(8, 8, (u, v) =>
            new((2 * u - 1) * 0.24f, 0.03f + 0.05f * Abs(2 * v - 1) * Abs(2 * v - 1), (1 - 2 * v) * 0.3f),
            (u, v) => new(u, v)), 0xD8C294, gloss: 0.1f, isTwoSided: true)
        .Add(Surfaces.Plain, mesh =>
        {
            // The ink fills y 0.040 to 0.044. The curling sheet has risen to 0.0425 at the first
            // line, so lines further out would sink into it.
            for (int line = 0; line < 6; line++)
                mesh.Box(new(-0.02f * (line % 2), 0.042f, -0.15f + line * 0.055f), new(0.15f - 0.03f * (line % 3), 0.002f, 0.006f));
        }, 0x5A4430, gloss: 0)
        .Highlight(0.5f);

    /// <summary>Flat stones, each with a glowing rune.</summary>
    public static void RuneSlabs(ModelBuilder model)
    {
        for (int slab = 0; slab < 4; slab++)
        {
            // Computed once outside the lambdas, so that a stone and its rune share the same place
            // and turn. The lift of 0.04 is half the stone's thickness and sets it on the floor.
            Matrix4x4 transform = Matrix4x4.CreateRotationY(model.RandomValue(slab) * 3)
                * Matrix4x4.CreateTranslation((slab - 1.5f) * 0.27f, 0.04f, model.RandomValue(slab, 1) * 0.4f);
            model.Add(Surfaces.Rock, mesh =>
            {
                mesh.Transform = transform;
                mesh.Box(Vector3.Zero, new(0.13f, 0.04f, 0.17f), 1, taper: 0.85f);
            }, 0xA8A4A0);
            model.Add(Surfaces.Plain, mesh =>
            {
                mesh.Transform = transform;
                mesh.Box(new(0, 0.042f, 0), new(0.012f, 0.003f, 0.1f));
                mesh.Box(new(0.035f, 0.042f, 0.03f), new(0.035f, 0.003f, 0.012f));
            }, 0x60D8FF, gloss: 0.2f, glow: 2.2f);
        }
        model.Highlight(0.5f, 0x60C8FF).Shadow(0.6f);
    }

    /// <summary>A lectern with an open book.</summary>
    public static void Lectern(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0.08f, 0), new(0.5f, 0.08f, 0.4f));
            mesh.Box(new(0, 0.8f, 0), new(0.12f, 0.7f, 0.12f));
            // The desk slopes down towards positive z. The book added next is a second beam with
            // nearly the same slope, 7 to 9 cm higher, so both must be moved together.
            mesh.Beam(new(0, 1.45f, 0.35f), new(0, 1.75f, -0.3f), 0.6f, 0.04f);
        }, 0x7A5436, gloss: 0.4f)
        .Add(Surfaces.Plain, mesh => mesh.Beam(new(0, 1.54f, 0.3f), new(0, 1.82f, -0.26f), 0.48f, 0.03f), 0xF0E4C8, gloss: 0.1f, glow: 0.2f)
        .Shadow(0.8f);
}
