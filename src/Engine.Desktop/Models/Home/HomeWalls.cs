/*
 * Builds timber, stone and stained-glass models by handing a ModelBuilder one mesh lambda per
 * surface. Boxes are given by centre and half size, so a box at y 1.6 with half height 1.6 stands
 * on y = 0. Arches and rings set mesh.Transform anew for each stone; the leftmost matrix acts
 * first, so a stone moves out to its radius, turns, and is then lifted to the centre of the curve.
 * The model's variant selects the pillar, the content of the niche, or a row of the window table,
 * from which panes, frame, griffin and light are all derived.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Walls, pillars, arches and windows for the player's house. Those on a wall have their origin at the back.</summary>
static class HomeWalls
{
    const int PaleStone = 0xD0C8BC;

    /// <summary>A piece of wall: plaster between beams.</summary>
    public static void Wall(ModelBuilder model) => model
        .Add(Surfaces.Plaster, mesh => mesh.Box(new(0, 1.5f, 0), new(1.44f, 1.46f, 0.07f)), 0xFFFFFF, gloss: 0.15f)
        .Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
            {
                // The half depths of posts (0.11), rails (0.1) and middle rail (0.095) differ, so
                // that overlapping timbers have no front faces in the same plane, which would
                // flicker. They also exceed the plaster's 0.07.
                mesh.Box(new(side * 1.42f, 1.5f, 0), new(0.09f, 1.5f, 0.11f));
                mesh.Box(new(0, 1.5f + side * 1.42f, 0), new(1.34f, 0.09f, 0.1f));
                mesh.Beam(new(side * 1.32f, 0.2f, 0), new(side * 0.5f, 1.45f, 0), 0.095f, 0.07f);
            }
            mesh.Box(new(0, 1.5f, 0), new(1.34f, 0.07f, 0.095f));
        }, 0x8A6448, gloss: 0.25f);

    /// <summary>Variants: 0 a wooden post, 1 a round column, 2 a thick column.</summary>
    public static void Pillar(ModelBuilder model)
    {
        if (model.Variant == 0)
            model.Add(Surfaces.Wood, mesh =>
            {
                mesh.Box(new(0, 1.6f, 0), new(0.12f, 1.6f, 0.12f));
                mesh.Box(new(0, 0.08f, 0), new(0.19f, 0.08f, 0.19f));
                foreach (int side in BothSides)
                    mesh.Beam(new(side * 0.08f, 2.45f, 0), new(side * 0.62f, 3.1f, 0), 0.06f, 0.07f);
                mesh.Box(new(0, 3.18f, 0), new(0.75f, 0.08f, 0.13f));
            }, 0x8A6448, gloss: 0.25f).Shadow(0.35f);
        else
            model.Add(Surfaces.Rock, mesh =>
            {
                float radius = model.Variant == 1 ? 0.2f : 0.32f;
                // The blocks fill 0 to 0.2 and 3.0 to 3.2. The shaft below runs from 0.2 to 3.0,
                // so these heights must change together.
                foreach (float height in (float[])[0.1f, 3.1f])
                    mesh.Box(new(0, height, 0), new(radius + 0.12f, 0.1f, radius + 0.12f), 0.5f);
                mesh.Loft(18, 0.5f, Circle(0.2f, radius + 0.08f), Circle(0.3f, radius + 0.06f), Circle(0.38f, radius), Circle(1.6f, radius * 1.04f),
                    Circle(2.75f, radius * 0.9f), Circle(2.86f, radius + 0.05f), Circle(3f, radius + 0.09f));
                if (model.Variant == 2)
                    for (int leaf = 0; leaf < 8; leaf++)
                    {
                        // Tilts a leaf, moves it 0.03 beyond the shaft's radius, then turns it
                        // around the column in steps of 45 degrees. The leaves come after the
                        // blocks and shaft because this transform would move those too.
                        mesh.Transform = Matrix4x4.CreateRotationX(0.35f)
                            * Matrix4x4.CreateTranslation(0, 2.84f, radius + 0.03f) * Matrix4x4.CreateRotationY(leaf * Tau / 8);
                        mesh.Ball(Vector3.Zero, new(0.09f, 0.17f, 0.035f), 8);
                    }
            }, PaleStone, gloss: 0.4f).Shadow(0.5f);
    }

    /// <summary>Wide enough for an entrance.</summary>
    public static void Archway(ModelBuilder model) => model.Add(Surfaces.Rock, mesh =>
    {
        // An odd count puts one stone exactly at the top. With 11 stones, Stones / 2 is 5, so the
        // turns run from -5 to 5 times 16.4 degrees, and the outer stones end level with the tops
        // of the posts at y = 2.
        const int Stones = 11;
        // Stones are 0.4 apart but 0.386 high, which leaves a thin joint. Their half width
        // alternates between 0.23 and 0.25, so the opening is 1.9 wide at its narrowest.
        foreach (int side in BothSides)
            for (int stone = 0; stone < 5; stone++)
                mesh.Box(new(side * 1.2f, 0.2f + stone * 0.4f, 0), new(0.23f + 0.02f * (stone % 2), 0.193f, 0.26f), 0.5f);
        for (int stone = 0; stone < Stones; stone++)
        {
            bool isKeystone = stone == Stones / 2;
            mesh.Transform = Matrix4x4.CreateTranslation(0, isKeystone ? 1.25f : 1.2f, 0)
                * Matrix4x4.CreateRotationZ((stone - Stones / 2) * PI / Stones) * Matrix4x4.CreateTranslation(0, 2, 0);
            mesh.Box(Vector3.Zero, new(0.155f, isKeystone ? 0.3f : 0.24f, isKeystone ? 0.3f : 0.26f), 0.5f, taper: 1.22f);
        }
    }, PaleStone, gloss: 0.35f);

    /// <summary>A niche with a statue as variant 0, and with candles as variant 1.</summary>
    public static void Alcove(ModelBuilder model)
    {
        model.Add(Surfaces.Rock, mesh =>
        {
            // The plinth's top at 0.4 is where the columns, the statue and the candles start.
            mesh.Box(new(0, 0.2f, 0.24f), new(0.62f, 0.2f, 0.24f), 0.5f);
            mesh.Box(new(0, 1.3f, 0.02f), new(0.5f, 1, 0.02f), 0.5f);
            foreach (int side in BothSides)
                mesh.Loft(10, 0.6f, Circle(0.4f, 0.1f, 0.28f, side * 0.5f), Circle(0.5f, 0.07f, 0.28f, side * 0.5f),
                    Circle(1.8f, 0.07f, 0.28f, side * 0.5f), Circle(1.92f, 0.11f, 0.28f, side * 0.5f));
            // Seven stones of 180 / 7 degrees each close a half circle of radius 0.56 around y =
            // 1.95, just above the columns.
            for (int stone = -3; stone <= 3; stone++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0, 0.56f, 0.2f)
                    * Matrix4x4.CreateRotationZ(stone * PI / 7) * Matrix4x4.CreateTranslation(0, 1.95f, 0);
                mesh.Box(Vector3.Zero, new(0.115f, 0.09f, 0.2f), 0.5f, taper: 1.3f);
            }
        }, PaleStone, gloss: 0.35f);
        if (model.Variant == 0)
            model.Add(Surfaces.Rock, mesh =>
            {
                // Scaling comes first, so the 0.4 that lifts the statue onto the plinth is not
                // shrunk with it.
                mesh.Transform = Matrix4x4.CreateScale(0.58f) * Matrix4x4.CreateTranslation(0, 0.4f, 0.24f);
                Statues.BuildHooded(mesh);
            }, 0xECE6DC, gloss: 0.4f);
        else
            HomeLights.AddCandles(model, (-0.2f, 0.4f, 0.25f, 0.3f), (0, 0.4f, 0.3f, 0.46f), (0.19f, 0.4f, 0.22f, 0.22f));
        // Lights both variants from z 0.6, in front of the plinth, which ends at 0.48.
        model.Light(new(0, 1.3f, 0.6f), ModelColours.Candlelight * 2, 5);
    }

    // ---- Windows ----

    const float PaneSize = 0.6f;

    /// <summary>
    /// Straight ends the glass at the window's height, Round adds a half circle above it, and Rose
    /// replaces the rectangle with a full circle.
    /// </summary>
    enum Top { Straight, Round, Rose }

    /// <summary>
    /// Indexed by the variant, so the order matters and a variant beyond the last row throws. The
    /// circle of a Rose takes its size from the columns alone, while the light uses the rows, so
    /// the two counts should be equal.
    /// </summary>
    static readonly (int columns, int rows, Top top)[] Windows =
    [
        (1, 1, Top.Straight), (1, 2, Top.Straight), (1, 3, Top.Round), (1, 4, Top.Round), (2, 1, Top.Straight),
        (2, 2, Top.Straight), (2, 4, Top.Round), (3, 3, Top.Round), (2, 3, Top.Round), (3, 3, Top.Rose),
    ];

    /// <summary>
    /// The number of entries is tied to the picks in Window: seed % 2 for the border, and a factor
    /// of 3.99 for the four inner colours, which gives index 3 even for a random value of 1.
    /// </summary>
    static readonly int[] BorderColours = [0x2848A0, 0xA02820], InnerColours = [0xE8B048, 0xF0CC78, 0xD89030, 0xF0DCA8];

    /// <summary>Stained glass that is lit from behind, with a griffin in the middle.</summary>
    public static void Window(ModelBuilder model)
    {
        var (columns, rows, top) = Windows[model.Variant];
        float halfWidth = columns * PaneSize / 2, height = rows * PaneSize;
        model.Add(Surfaces.Glass, mesh => ForEachPane((centre, halfSize, seed) =>
        {
            // A pane is border if it is in the bottom row, in an outer column, or has no glass
            // above it. With two columns, halfWidth is 0.6 and panes beyond 0.4 count, which are
            // those at 0.5 and -0.5.
            bool isBorder = centre.Y < halfSize * 2 || Abs(centre.X) > halfWidth - halfSize * 2
                || IsOutside(centre + new Vector3(0, halfSize * 2, 0));
            mesh.Tint = Colours.Rgb(isBorder ? BorderColours[seed % 2] : InnerColours[(int)(model.RandomValue(seed) * 3.99f)])
                * (0.8f + 0.3f * model.RandomValue(seed, 1));
            mesh.Box(centre with { Z = 0.05f }, new(halfSize * 0.93f, halfSize * 0.93f, 0.012f));
        }), 0xFFFFFF, gloss: 1, glow: 0.4f);
        model.Add(Surfaces.Rock, mesh =>
        {
            if (top == Top.Rose)
            {
                // Eighteen stones, 20 degrees apart, are the whole frame of a round window.
                for (int stone = 0; stone < 18; stone++)
                {
                    mesh.Transform = Matrix4x4.CreateTranslation(0, halfWidth + 0.07f, 0.07f)
                        * Matrix4x4.CreateRotationZ(stone * Tau / 18) * Matrix4x4.CreateTranslation(0, halfWidth, 0);
                    mesh.Box(Vector3.Zero, new(0.17f, 0.09f, 0.09f), 0.5f, taper: 1.15f);
                }
                // Leaves just this lambda, skipping the jambs, sill and lintel. The light below is
                // still added.
                return;
            }
            foreach (int side in BothSides)
                mesh.Box(new(side * (halfWidth + 0.07f), height / 2, 0.07f), new(0.08f, height / 2 + 0.05f, 0.09f), 0.5f);
            mesh.Box(new(0, -0.06f, 0.1f), new(halfWidth + 0.2f, 0.07f, 0.14f), 0.5f);
            if (top == Top.Straight)
                mesh.Box(new(0, height + 0.07f, 0.08f), new(halfWidth + 0.18f, 0.08f, 0.11f), 0.5f);
            else
                foreach (int side in BothSides)
                    for (int stone = 0; stone < 5; stone++)
                    {
                        // Each beam overshoots its end by 6 percent, which closes the wedge that
                        // would open where two straight pieces meet at an angle.
                        Vector3 from = ArchPoint(side, stone / 5f), to = ArchPoint(side, (stone + 1) / 5f);
                        mesh.Beam(from, to + (to - from) * 0.06f, 0.08f, 0.09f);
                    }
        }, PaleStone, gloss: 0.35f);
        // A single pane and the Rose get no griffin. Its size follows the width up to a limit:
        // 0.63 for one column, 1.26 for two, 1.3 for three.
        if (columns * rows > 1 && top != Top.Rose)
            model.Add(Surfaces.Metal, mesh => BuildGriffin(mesh, new(0, height * 0.5f, 0.075f), Math.Min(1.3f, halfWidth * 2.1f)), 0x5A3018, gloss: 0.9f);
        // Larger windows shine brighter: the factor is 0.95 for one pane and 2.95 for nine.
        model.Light(new(0, height / 2, 0.7f), new Vector3(1, 0.62f, 0.34f) * (0.7f + 0.25f * columns * rows), 6);

        // Runs from the top of a jamb at t = 0 to the crown of the arch at t = 1.
        Vector3 ArchPoint(int side, float t) =>
            new(side * (halfWidth + 0.07f) * Cos(t * PI / 2), height + (halfWidth + 0.12f) * Sin(t * PI / 2), 0.07f);

        // Splits each PaneSize square into 3 by 3 small panes and calls draw for those whose
        // centre lies in the glass. The seed is unique while a row has at most 21 panes. As 21 is
        // odd, its parity is that of row + column, which makes the border a chequerboard.
        void ForEachPane(Action<Vector3, float, int> draw)
        {
            const float HalfSize = PaneSize / 6;
            // The half circle is columns * 1.5 small panes high, so columns * 2 extra rows cover
            // it. Three columns need 4.5 rows and get 6; the surplus is rejected by IsOutside.
            for (int row = 0; row < rows * 3 + (top == Top.Straight ? 0 : columns * 2); row++)
                for (int column = 0; column < columns * 3; column++)
                {
                    Vector3 centre = new((column + 0.5f - columns * 1.5f) * HalfSize * 2, (row + 0.5f) * HalfSize * 2, 0);
                    if (!IsOutside(centre))
                        draw(centre, HalfSize, row * 21 + column);
                }
        }

        // Below the arch the sides are not tested, because ForEachPane makes no columns beyond
        // them.
        bool IsOutside(Vector3 point)
        {
            // At half the half-width the arch is 0.87 * halfWidth high. The Max keeps the root
            // real; a NaN would make the comparison false and count the point as inside.
            float heightInArch = point.Y - height, distance = Abs(point.X) / halfWidth;
            return top == Top.Rose ? Vector3.Distance(point, new(0, halfWidth, 0)) > halfWidth * 0.98f
                : heightInArch > 0 && heightInArch > (top == Top.Straight ? 0 : halfWidth * Sqrt(Math.Max(0, 1 - distance * distance)));
        }
    }

    /// <summary>A griffin made of strips of lead. It looks to the left.</summary>
    static void BuildGriffin(MeshBuilder mesh, Vector3 centre, float size)
    {
        // Maps the drawing's coordinates, with the body near the origin and negative x to the
        // left, to the window. Strip widths scale with size too, but the depth of the beams stays
        // fixed.
        Vector3 Point(float x, float y) => centre + new Vector3(x, y, 0) * 0.5f * size;
        mesh.Ball(Point(0.05f, 0), new Vector3(0.26f, 0.14f, 0.025f) * 0.6f * size, 9);
        mesh.Ball(Point(-0.3f, 0.34f), new Vector3(0.11f, 0.1f, 0.025f) * 0.6f * size, 8);
        mesh.Beam(Point(-0.2f, 0.08f), Point(-0.28f, 0.3f), 0.045f * size, 0.012f);
        mesh.Beam(Point(-0.38f, 0.33f), Point(-0.5f, 0.25f), 0.018f * size, 0.012f);
        // The feathers start 0.05 apart and end 0.14 apart, each tip 0.08 lower than the last, so
        // they fan out.
        for (int feather = 0; feather < 4; feather++)
            mesh.Beam(Point(-0.02f + feather * 0.05f, 0.1f), Point(0.06f + feather * 0.14f, 0.62f - feather * 0.08f), 0.026f * size, 0.01f);
        foreach (float leg in (float[])[-0.16f, -0.04f, 0.2f, 0.3f])
            mesh.Beam(Point(leg, -0.08f), Point(leg - 0.08f, -0.4f), 0.02f * size, 0.012f);
        mesh.Beam(Point(0.3f, 0.02f), Point(0.52f, 0.22f), 0.014f * size, 0.01f);
        mesh.Ball(Point(0.54f, 0.26f), new Vector3(0.06f, 0.07f, 0.02f) * 0.6f * size, 6);
    }
}
