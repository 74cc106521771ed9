/*
 * Builds a framed oil painting out of geometry: wooden boxes for the frame and flat tinted quads
 * for the picture. Painting looks up an entry of Pictures by the model's variant, sizes the frame
 * from it and runs the entry's Paint delegate with a new Brush. The motif methods of Brush combine
 * a few primitives or emit quads themselves. They share one depth counter and the mesh's current
 * tint, so the order of calls in an entry is the order of layers: background first, details last.
 */
namespace Engine.Desktop;

/// <summary>Oil paintings for the player's house. The variant selects one of them.</summary>
static class HomePaintings
{
    /// <summary>
    /// The sizes are half extents in metres and serve both the frame and the limits of the Brush.
    /// Motifs are placed with fixed coordinates, so changing a size here crops them or leaves room
    /// around them, while strokes tied to the canvas edges, such as Sky and Fill, follow along.
    /// </summary>
    sealed record Picture(float HalfWidth, float HalfHeight, int FrameColour, Action<Brush> Paint);

    /// <summary>
    /// Gold is more than a colour: Painting compares the frame colour with it to choose the finish,
    /// so a frame gets the gilded look by using exactly this value.
    /// </summary>
    const int Gold = 0xD8A848, Dark = 0x5A3A28, Pale = 0xC8B498, Black = 0x2A2422;

    /// <summary>
    /// The position in this array is the variant number, so a new picture belongs at the end;
    /// inserting or reordering entries would change what an existing variant shows.
    /// </summary>
    static readonly Picture[] Pictures =
    [
        new(0.50f, 0.36f, Gold, brush =>
        {
            brush.Sky(0x2A3468, 0xC87850);
            brush.Disc(0.25f, 0.2f, 0.07f, 0xF0E0B0);
            brush.Hills(-0.05f, 0x4A4A68);
            brush.Hills(-0.18f, 0x2E3A40, 3);
        }),
        new(0.50f, 0.36f, Dark, brush => { brush.Sky(0x7098B0, 0xD8D0B0); brush.Sea(-0.08f, 0x2E5A68); brush.Ship(0.02f, -0.08f, 0.2f); }),
        new(0.36f, 0.30f, Gold, brush => { brush.Fill(0x3A2A24); brush.Table(-0.12f); brush.Fruit(-0.12f, -0.06f, 0xB83828);
            brush.Fruit(0.02f, -0.05f, 0xD8A038); brush.Fruit(0.13f, -0.07f, 0x6A8A38); }),
        new(0.32f, 0.44f, Gold, brush => brush.Portrait(0xD8B090, 0x6A6460, 0x2A2A38, hasHat: false)),
        new(0.32f, 0.36f, Pale, brush => { brush.Fill(0x7A8A70); brush.Cat(0, -0.1f, 0.24f, 0x2A2624); }),
        new(0.50f, 0.36f, Dark, brush => { brush.Sky(0x9AB0A8, 0xE0D8B8); brush.Hills(-0.14f, 0x4A6038);
            // The remainders vary the row without random numbers, so the picture is the same on
            // each build. Heights cycle through 0.2, 0.27, 0.34 and 0.41, and the feet through
            // three levels 0.02 apart.
            for (int fir = 0; fir < 9; fir++) brush.Fir((fir - 4) * 0.11f, -0.2f + 0.02f * (fir % 3), 0.2f + 0.07f * (fir * 5 % 4), 0x2A4A34); }),
        new(0.50f, 0.40f, Gold, brush => { brush.Sky(0x38507A, 0xE09860); brush.Hills(-0.08f, 0x5A6A48);
            brush.House(0.1f, -0.06f, 0.13f, 0xE0D8C8, 0x8A4030); brush.House(0.2f, -0.06f, 0.08f, 0xE0D8C8, 0x8A4030); }),
        new(0.56f, 0.36f, Dark, brush =>
        {
            brush.Sky(0x6A98C0, 0xF0E8D0);
            brush.Peak(-0.15f, 0.3f, 0x78889A);
            brush.Peak(0.2f, 0.2f, 0x66788C);
            brush.Hills(-0.16f, 0x5A7040);
        }),
        new(0.52f, 0.22f, Pale, brush => { brush.Fill(0xC8D0C0); brush.Fish(0, 0, 0.38f, 0x6A8A98); }),
        new(0.34f, 0.44f, Gold, brush => { brush.Fill(0x4A3A3A); brush.Table(-0.26f); brush.Vase(-0.1f, 0x3A5A80);
            // A step of 2.4 radians is close to the golden angle (about 137.5 degrees), so the
            // nine flowers spread around an oval without lining up. The oval is centred 0.12 above
            // the middle, over the neck of the vase.
            for (int flower = 0; flower < 9; flower++) brush.Disc(0.15f * MathF.Sin(flower * 2.4f), 0.12f + 0.1f * MathF.Cos(flower * 2.4f), 0.055f,
            flower % 3 == 0 ? 0xE8C058 : flower % 3 == 1 ? 0xD87878 : 0xF0E8E0); }),
        new(0.50f, 0.32f, Black, brush => { brush.Sky(0x101C38, 0x30507A); brush.Disc(-0.2f, 0.16f, 0.06f, 0xF0F0E0); brush.Hills(0, 0x182430);
            // The pale strip is centred on x = -0.2, straight below the disc in the sky, and comes
            // after the sea so that the water doesn't cover it.
            brush.Sea(-0.06f, 0x1E3A58); brush.Rect(-0.23f, -0.28f, -0.17f, -0.08f, 0x90B0C8); }),
        new(0.30f, 0.36f, Black, brush => { brush.Fill(0xE8E0D0); brush.Disc(0, 0, 0.13f, 0xF8F4E8, 1.35f); }),
        new(0.50f, 0.32f, Dark, brush => { brush.Sky(0x88A8B8, 0xE8E0C8); brush.Hills(-0.02f, 0x688048);
            // Multiplying and taking the remainder scatters the flock in a repeatable way: sheep
            // 0, 1 and 2 land at x = -0.4, -0.03 and 0.34, and y stays between -0.1 and -0.22.
            for (int sheep = 0; sheep < 8; sheep++) brush.Sheep((sheep * 37 % 80 - 40) * 0.01f, -0.1f - sheep * 21 % 15 * 0.01f); }),
        new(0.32f, 0.44f, Dark, brush => brush.Portrait(0x7A9A58, 0x2A2A20, 0x6A3A2A, hasHat: true)),
        new(0.50f, 0.36f, Pale, brush => { brush.Sky(0xA8B8B8, 0xF0E0C0); brush.Hills(0, 0x7A8A50); brush.Road(0xD8C8A0);
            brush.Fir(-0.3f, -0.1f, 0.3f, 0x3A5A38); brush.Fir(0.34f, -0.04f, 0.22f, 0x3A5A38); }),
        new(0.50f, 0.32f, Gold, brush => { brush.Sky(0x90B8D0, 0xF0F0E0);
            // Seven bands, each 0.05 high, whose tops meet the next band's bottom. They end at
            // 0.03, so the mill, which stands at 0.02 and is painted later, overlaps the last
            // band.
            for (int row = 0; row < 7; row++) brush.Rect(-0.5f, -0.32f + row * 0.05f, 0.5f, -0.27f + row * 0.05f,
            ((int[])[0xC83830, 0xE8B840, 0xD87898, 0xF0E8D8])[row % 4]); brush.Mill(0.2f, 0.02f); }),
        new(0.95f, 0.55f, Gold, brush => { brush.Sky(0x382A40, 0xD06838); brush.Peak(0, 0.42f, 0x3A3040); brush.Hills(-0.24f, 0x2A2428);
            // The rectangle and the disc share one dark colour, so they merge into a single domed
            // silhouette. The small bright disc has to come last, or they would hide it.
            brush.Rect(-0.1f, -0.24f, 0.1f, 0.02f, 0x181418); brush.Disc(0, 0.02f, 0.1f, 0x181418); brush.Disc(0, -0.06f, 0.03f, 0xF0C060); }),
        new(0.34f, 0.34f, Black, brush => { brush.Fill(0x2E2624); brush.Table(-0.16f); brush.Skull(-0.05f, -0.03f, 0.12f);
            brush.Rect(0.14f, -0.16f, 0.18f, 0.06f, 0xE8E0C8); brush.Disc(0.16f, 0.1f, 0.025f, 0xF8C860, 1.8f); }),
        new(0.52f, 0.26f, Pale, brush => { brush.Fill(0xB8A888); brush.Hat(-0.3f, 0x3A3A50); brush.Hat(0, 0x7A3430); brush.Hat(0.3f, 0x4A5A38); }),
        new(0.34f, 0.34f, Pale, brush => { brush.Fill(0xF0E8D8); brush.Square(0.02f, 0, 0.2f, 0.08f, 0x1A1818); }),
        new(0.36f, 0.40f, Gold, brush => { brush.Fill(0x88A0A8); brush.Hills(-0.2f, 0x6A8048); brush.Goose(0, -0.08f, 0.26f); }),
        new(0.95f, 0.50f, Dark, brush => { brush.Sky(0x141C38, 0x4A4468);
            // The heights step through 0.2, 0.27, 0.34, 0.235 and 0.305 before they repeat. The
            // index also goes in as the seed that sets wall shade and windows.
            for (int house = 0; house < 13; house++) brush.TownHouse((house - 6) * 0.145f, -0.32f, 0.2f + 0.14f * (house * 7 % 5) / 4, house);
            brush.Sea(-0.32f, 0x28304A); }),
        new(1.15f, 0.46f, Gold, brush => { brush.Fill(0x5A4438);
            for (int guest = 0; guest < 9; guest++) brush.Guest((guest - 4) * 0.24f, 0.02f, guest);
            // The cloth goes on after the guests and before the dishes: it covers the lower part
            // of the coats, which reach down to about -0.25, so the guests appear to sit behind
            // the table.
            brush.Rect(-1.15f, -0.3f, 1.15f, -0.1f, 0xE8E0D0);
            for (int dish = 0; dish < 12; dish++) brush.Disc((dish - 5.5f) * 0.18f, -0.15f, 0.04f, dish % 3 == 0 ? 0xB85030 : 0xD8A850); }),
    ];

    /// <summary>
    /// Variant must be a valid index into Pictures; nothing here limits it, and a value outside the
    /// array throws.
    /// </summary>
    public static void Painting(ModelBuilder model)
    {
        Picture picture = Pictures[model.Variant];
        // Larger pictures get slightly wider frames: a half height of 0.36 gives about 0.061, one
        // of 0.55 about 0.067.
        float border = 0.05f + 0.03f * picture.HalfHeight;
        model.Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
            {
                // With a centre 0.7 borders outside the canvas and a half width of one border,
                // each bar covers the outer 0.3 border of the picture, which hides the canvas
                // edge. The upright bars extend 1.7 borders past the canvas height, exactly to the
                // outer edge of the horizontal bars, so the corners are filled.
                mesh.Box(new(side * (picture.HalfWidth + border * 0.7f), 0, 0.035f), new(border, picture.HalfHeight + border * 1.7f, 0.032f));
                mesh.Box(new(0, side * (picture.HalfHeight + border * 0.7f), 0.035f), new(picture.HalfWidth, border, 0.032f));
                // A second, narrower set of bars sits further forward and near the outer edge,
                // which gives the frame a raised rim.
                mesh.Box(new(side * (picture.HalfWidth + border * 1.3f), 0, 0.06f), new(border * 0.35f, picture.HalfHeight + border * 1.7f, 0.02f));
                mesh.Box(new(0, side * (picture.HalfHeight + border * 1.3f), 0.06f), new(picture.HalfWidth + border, border * 0.35f, 0.02f));
            }
        }, picture.FrameColour, picture.FrameColour == Gold ? 0.8f : 0.35f);
        // The Brush is created inside the callback, so its depth counter starts afresh whenever
        // the mesh is built. The model colour is white because the strokes bring their own colours
        // through the mesh tint.
        model.Add(Surfaces.Plain, mesh => picture.Paint(new(mesh, picture.HalfWidth, picture.HalfHeight)), 0xFFFFFF, gloss: 0.25f);
    }

    /// <summary>
    /// Paints flat shapes on top of each other. Coordinates are metres from the centre of the canvas; shapes are clipped at its edges.
    /// </summary>
    sealed class Brush(MeshBuilder mesh, float halfWidth, float halfHeight)
    {
        /// <summary>
        /// Distance of the current stroke in front of the wall plane. It only grows, so its final
        /// value depends on how many strokes a picture uses.
        /// </summary>
        float depth = 0.03f;

        /// <summary>
        /// Limits each corner separately instead of cutting the shape. A slanted edge that crosses
        /// the border therefore changes its slope, and a shape wholly beyond one side collapses to
        /// a line with no area. Depth is read here, so SelectColour must run before the corners are
        /// computed.
        /// </summary>
        Vector3 Point(float x, float y) => new(Math.Clamp(x, -halfWidth, halfWidth), Math.Clamp(y, -halfHeight, halfHeight), depth);

        /// <summary>
        /// Starts a new layer. The small step forward keeps overlapping strokes from lying in the
        /// same plane, where they would flicker against each other. Quads emitted until the next
        /// call share this tint and depth, so they should not overlap in different colours. A
        /// brightness above 1 lightens the colour, as for the waves and lit windows.
        /// </summary>
        void SelectColour(int colour, float brightness = 1)
        {
            depth += 0.0012f;
            mesh.Tint = Colours.Rgb(colour) * brightness;
        }

        public void Rect(float left, float bottom, float right, float top, int colour, float brightness = 1)
        {
            SelectColour(colour, brightness);
            mesh.Quad(Point(left, bottom), Point(right, bottom), Point(right, top), Point(left, top), Vector2.Zero, Vector2.One);
        }

        /// <summary>
        /// Repeats the third corner to make a triangle out of a quad. Corners go anticlockwise as
        /// seen from the front, the same direction as in Rect; keep to this in new motifs so that
        /// all strokes face the same way.
        /// </summary>
        void Triangle(Vector2 a, Vector2 b, Vector2 c, int colour)
        {
            SelectColour(colour);
            mesh.Quad(Point(a.X, a.Y), Point(b.X, b.Y), Point(c.X, c.Y), Point(c.X, c.Y), Vector2.Zero, Vector2.One);
        }

        public void Fill(int colour) => Rect(-halfWidth, -halfHeight, halfWidth, halfHeight, colour);

        /// <summary>
        /// Paints nine equal bands from the bottom up. Dividing by Strokes - 1 makes the first band
        /// exactly bottomColour and the last exactly topColour; band 4 is the even mix. Each band
        /// is a Rect and so uses up a layer of its own.
        /// </summary>
        public void Sky(int topColour, int bottomColour)
        {
            const int Strokes = 9;
            for (int stroke = 0; stroke < Strokes; stroke++)
            {
                float bottom = -halfHeight + stroke * halfHeight * 2 / Strokes;
                Rect(-halfWidth, bottom, halfWidth, bottom + halfHeight * 2 / Strokes,
                    Colours.Hex(Vector3.Lerp(Colours.Rgb(bottomColour), Colours.Rgb(topColour), stroke / (Strokes - 1f))));
            }
        }

        /// <summary>
        /// Makes a polygon with 14 corners out of seven quads, each joining the centre to three
        /// neighbouring rim points, hence the step of 2. The rim runs clockwise with the index, so
        /// the points are passed in reverse to face forward. Note that the last argument stretches
        /// the height here, whereas in Rect the last argument is brightness.
        /// </summary>
        public void Disc(float x, float y, float radius, int colour, float heightScale = 1)
        {
            SelectColour(colour);
            const int Corners = 14;
            for (int corner = 0; corner < Corners; corner += 2)
            {
                Vector3 RimPoint(int index) => Point(x + Sin(index * Tau / Corners) * radius, y + Cos(index * Tau / Corners) * radius * heightScale);
                mesh.Quad(Point(x, y), RimPoint(corner + 2), RimPoint(corner + 1), RimPoint(corner), Vector2.Zero, Vector2.One);
            }
        }

        /// <summary>
        /// Fills everything from a wavy line down to the bottom edge, so it covers whatever was
        /// painted there before. The two sine waves move the line by at most 0.09 from height, and
        /// seed shifts their phases to give another outline.
        /// </summary>
        public void Hills(float height, int colour, int seed = 1)
        {
            SelectColour(colour);
            const int Steps = 16;
            float HillTop(int step) => height + 0.06f * Sin(step * 0.8f + seed * 2) + 0.03f * Sin(step * 1.9f + seed);
            for (int step = 0; step < Steps; step++)
            {
                float left = (step / (float)Steps * 2 - 1) * halfWidth, right = ((step + 1) / (float)Steps * 2 - 1) * halfWidth;
                // The right edge uses HillTop(step + 1), which is also the left edge of the next
                // strip, so the strips join without gaps. They don't overlap and can share one
                // layer.
                mesh.Quad(Point(left, -halfHeight), Point(right, -halfHeight), Point(right, HillTop(step + 1)), Point(left, HillTop(step)),
                    Vector2.Zero, Vector2.One);
            }
        }

        public void Sea(float height, int colour)
        {
            Rect(-halfWidth, -halfHeight, halfWidth, height, colour);
            // Adds short glints in a lighter tone of the water colour, each 0.014 below the last.
            // The remainder spreads their left ends over the width: the first starts at the left
            // edge, the second at -0.26 of the half width, the third at 0.48.
            for (int wave = 0; wave < 14; wave++)
                Rect((wave * 37 % 100 / 50f - 1) * halfWidth, height - 0.02f - wave * 0.014f,
                    (wave * 37 % 100 / 50f - 1) * halfWidth + 0.11f, height - 0.014f - wave * 0.014f, colour, 1.5f);
        }

        /// <summary>
        /// The apex lies 0.05 below the given height, and the snow cap shares it. The foot always
        /// reaches the bottom edge, so hills painted afterwards are needed to hide it.
        /// </summary>
        public void Peak(float x, float height, int colour)
        {
            Triangle(new(x - height * 1.3f, -halfHeight), new(x + height * 1.2f, -halfHeight), new(x, height - 0.05f), colour);
            Triangle(new(x - 0.055f, height - 0.11f), new(x + 0.05f, height - 0.11f), new(x, height - 0.05f), 0xF4F0EC);
        }

        public void Fir(float x, float bottom, float height, int colour)
        {
            Rect(x - height * 0.04f, bottom - height * 0.1f, x + height * 0.04f, bottom + 0.02f, 0x4A3424);
            // Each tier is narrower and higher than the one before: half widths are 0.28, 0.22 and
            // 0.16 of the height, and tips reach 0.48, 0.75 and 1.02 of it. The next base starts
            // below the previous tip, so the tiers overlap.
            for (int tier = 0; tier < 3; tier++)
                Triangle(new(x - height * (0.28f - tier * 0.06f), bottom + tier * height * 0.27f),
                    new(x + height * (0.28f - tier * 0.06f), bottom + tier * height * 0.27f),
                    new(x, bottom + height * (0.48f + tier * 0.27f)), colour);
        }

        public void House(float x, float bottom, float size, int wall, int roof)
        {
            Rect(x - size / 2, bottom, x + size / 2, bottom + size * 0.7f, wall);
            Triangle(new(x - size * 0.62f, bottom + size * 0.7f), new(x + size * 0.62f, bottom + size * 0.7f), new(x, bottom + size * 1.3f), roof);
            Rect(x - size * 0.12f, bottom, x + size * 0.12f, bottom + size * 0.4f, 0x4A3020);
        }

        public void TownHouse(float x, float bottom, float height, int seed)
        {
            // Adding 0x080808 raises red, green and blue by 8 each, which gives three wall shades;
            // with these values no channel carries into its neighbour.
            Rect(x - 0.07f, bottom, x + 0.07f, bottom + height, 0x2A2838 + seed % 3 * 0x080808);
            Triangle(new(x - 0.08f, bottom + height), new(x + 0.08f, bottom + height), new(x, bottom + height + 0.1f), 0x3A2830);
            // The remainder of window by 2 is the column and the quotient is the row. In each
            // house exactly one of the four windows stays dark: window 0 for seed 0, window 1 for
            // seed 1.
            for (int window = 0; window < 4; window++)
                if ((seed * 5 + window * 3) % 4 != 0)
                    Rect(x - 0.045f + window % 2 * 0.055f, bottom + 0.07f + window / 2 * 0.1f,
                        x - 0.015f + window % 2 * 0.055f, bottom + 0.12f + window / 2 * 0.1f, 0xF8C058, 1.3f);
        }

        public void Mill(float x, float bottom)
        {
            Rect(x - 0.05f, bottom, x + 0.05f, bottom + 0.15f, 0xE8E0D0);
            Triangle(new(x - 0.06f, bottom + 0.15f), new(x + 0.06f, bottom + 0.15f), new(x, bottom + 0.21f), 0x7A4A38);
            // The four sails are thin triangles that meet at the hub, 0.15 above the bottom. Their
            // corners are listed in different orders to keep them all anticlockwise.
            Triangle(new(x - 0.12f, bottom + 0.04f), new(x - 0.09f, bottom + 0.02f), new(x, bottom + 0.15f), 0x5A4030);
            Triangle(new(x + 0.09f, bottom + 0.28f), new(x, bottom + 0.15f), new(x + 0.12f, bottom + 0.26f), 0x5A4030);
            Triangle(new(x + 0.12f, bottom + 0.04f), new(x, bottom + 0.15f), new(x + 0.09f, bottom + 0.02f), 0x5A4030);
            Triangle(new(x - 0.12f, bottom + 0.26f), new(x, bottom + 0.15f), new(x - 0.09f, bottom + 0.28f), 0x5A4030);
        }

        /// <summary>
        /// Two quads share the edge at y = -0.1 and narrow from 0.36 to 0.08 to 0.02, which
        /// suggests distance. Positions are fixed, so the hills behind should reach about y = 0.
        /// </summary>
        public void Road(int colour)
        {
            SelectColour(colour);
            mesh.Quad(Point(-0.2f, -halfHeight), Point(0.16f, -halfHeight), Point(0.06f, -0.1f), Point(-0.02f, -0.1f), Vector2.Zero, Vector2.One);
            mesh.Quad(Point(-0.02f, -0.1f), Point(0.06f, -0.1f), Point(0.02f, 0.01f), Point(0, 0.01f), Vector2.Zero, Vector2.One);
        }

        public void Ship(float x, float y, float size)
        {
            // The hull is a single quad, wider at the deck (1.6 sizes) than at the keel (1.2). It
            // needs its own SelectColour because it bypasses Rect and Triangle.
            SelectColour(0x5A3424);
            mesh.Quad(Point(x - size * 0.6f, y - size * 0.25f), Point(x + size * 0.6f, y - size * 0.25f), Point(x + size * 0.8f, y + size * 0.1f),
                Point(x - size * 0.8f, y + size * 0.1f), Vector2.Zero, Vector2.One);
            Rect(x - 0.006f, y, x + 0.006f, y + size * 1.5f, 0x4A3020);
            Triangle(new(x + 0.01f, y + size * 0.2f), new(x + size * 0.7f, y + size * 0.25f), new(x + 0.01f, y + size * 1.4f), 0xF0E8D8);
            Triangle(new(x - size * 0.6f, y + size * 0.25f), new(x - 0.01f, y + size * 0.2f), new(x - 0.01f, y + size * 1.2f), 0xD8C8B0);
        }

        public void Table(float top)
        {
            Rect(-halfWidth, -halfHeight, halfWidth, top, 0x7A5438);
            Rect(-halfWidth, top - 0.02f, halfWidth, top, 0x9A7048);
        }

        public void Fruit(float x, float y, int colour)
        {
            Disc(x, y, 0.085f, colour);
            Disc(x - 0.025f, y + 0.03f, 0.02f, 0xF0E0C8);
            Rect(x - 0.004f, y + 0.075f, x + 0.004f, y + 0.115f, 0x3A2A1C);
        }

        public void Vase(float y, int colour)
        {
            Disc(0, y, 0.09f, colour, 1.3f);
            Rect(-0.04f, y + 0.08f, 0.04f, y + 0.17f, colour);
            Disc(-0.03f, y + 0.03f, 0.018f, 0xC8D8E0, 2);
        }

        /// <summary>
        /// Works from back to front: backdrop, coat, neck, hair, face, features. The hair disc is
        /// larger than the face and sits higher, so the face leaves only a fringe of it visible.
        /// </summary>
        public void Portrait(int skin, int hair, int coat, bool hasHat)
        {
            Fill(0x4A4438);
            Disc(0, 0.02f, 0.3f, 0x6A6048, 1.2f);
            // Centred on the bottom edge, so only the upper half shows, as shoulders.
            Disc(0, -halfHeight, 0.28f, coat, 0.95f);
            Rect(-0.045f, -0.2f, 0.045f, -0.08f, skin, 0.85f);
            Disc(0, 0.06f, 0.13f, hair, 1.15f);
            Disc(0, 0.02f, 0.1f, skin, 1.3f);
            foreach (int side in BothSides)
            {
                Disc(side * 0.038f, 0.045f, 0.014f, 0x201810);
                Rect(side * 0.038f - 0.02f, 0.068f, side * 0.038f + 0.02f, 0.076f, hair, 0.7f);
            }
            Rect(-0.008f, -0.01f, 0.01f, 0.035f, skin, 0.75f);
            Rect(-0.03f, -0.05f, 0.03f, -0.04f, 0x8A3830);
            // The flag adds more than the hat: two small pale tusks rise from the mouth as well.
            if (hasHat)
            {
                Rect(-0.2f, 0.1f, 0.2f, 0.125f, 0x3A2A2A);
                Rect(-0.1f, 0.12f, 0.1f, 0.25f, 0x3A2A2A);
                foreach (int side in BothSides)
                    Triangle(new(side * 0.03f - 0.01f, -0.05f), new(side * 0.03f + 0.01f, -0.05f), new(side * 0.03f, -0.015f), 0xF0E8D0);
            }
        }

        public void Guest(float x, float y, int seed)
        {
            // Coats repeat after five guests and hairs after four, so the same pair returns only
            // after twenty. Hair and face use the same height offset and therefore move together,
            // while the face shifts 0.008 left or right for even and odd seeds.
            int[] coats = [0x7A3430, 0x35507A, 0x4A6A3C, 0x8A6A38, 0x5A3A68], hairs = [0x3A2820, 0xB88848, 0x8A8880, 0x6A3420];
            Disc(x, y - 0.14f, 0.11f, coats[seed * 3 % 5], 1.2f);
            Disc(x, y + 0.06f + seed * 3 % 4 * 0.012f, 0.062f, hairs[seed % 4], 1.15f);
            Disc(x + (seed % 2 - 0.5f) * 0.016f, y + 0.05f + seed * 3 % 4 * 0.012f, 0.048f, 0xE0B898, 1.2f);
        }

        public void Cat(float x, float y, float size, int colour)
        {
            Disc(x, y - size * 0.2f, size * 0.55f, colour, 1.25f);
            Disc(x, y + size * 0.65f, size * 0.36f, colour);
            foreach (int side in BothSides)
            {
                Triangle(new(x + side * size * 0.2f - size * 0.12f, y + size * 0.88f), new(x + side * size * 0.2f + size * 0.12f, y + size * 0.88f),
                    new(x + side * size * 0.27f, y + size * 1.22f), colour);
                Disc(x + side * size * 0.14f, y + size * 0.7f, size * 0.07f, 0xE8D048);
                Disc(x + side * size * 0.14f, y + size * 0.7f, size * 0.022f, 0x101010, 2.2f);
            }
        }

        public void Fish(float x, float y, float size, int colour)
        {
            Disc(x, y, size, colour, 0.3f);
            // The tail begins at 0.85 of the body's half length, inside the body, so no gap shows
            // between them.
            Triangle(new(x + size * 0.85f, y), new(x + size * 1.2f, y - size * 0.26f), new(x + size * 1.2f, y + size * 0.26f), colour);
            Disc(x - size * 0.7f, y + size * 0.05f, size * 0.045f, 0x101820);
            Disc(x, y - size * 0.12f, size * 0.7f, 0xB8C8C8, 0.14f);
        }

        public void Sheep(float x, float y)
        {
            Disc(x, y, 0.03f, 0xF4F0E8, 0.75f);
            Disc(x - 0.028f, y + 0.01f, 0.012f, 0x2A2420);
        }

        public void Goose(float x, float y, float size)
        {
            Disc(x, y - size * 0.1f, size * 0.55f, 0xF0ECE4, 0.68f);
            Rect(x - size * 0.48f, y, x - size * 0.34f, y + size * 0.75f, 0xF0ECE4);
            Disc(x - size * 0.42f, y + size * 0.78f, size * 0.13f, 0xF0ECE4);
            Triangle(new(x - size * 0.78f, y + size * 0.72f), new(x - size * 0.5f, y + size * 0.7f),
                new(x - size * 0.5f, y + size * 0.84f), 0xE09038);
            Disc(x - size * 0.44f, y + size * 0.82f, size * 0.025f, 0x101010);
            foreach (int side in BothSides)
                Rect(x + side * size * 0.1f - 0.006f, y - size * 0.7f, x + side * size * 0.1f + 0.006f, y - size * 0.4f, 0xE09038);
        }

        public void Skull(float x, float y, float size)
        {
            Disc(x, y, size, 0xD8CCB0, 0.95f);
            Rect(x - size * 0.55f, y - size * 1.1f, x + size * 0.55f, y - size * 0.6f, 0xC8BCA0);
            foreach (int side in BothSides)
                Disc(x + side * size * 0.4f, y - size * 0.15f, size * 0.24f, 0x201814);
        }

        public void Hat(float x, int colour)
        {
            Disc(x, -0.06f, 0.12f, colour, 0.25f);
            Rect(x - 0.065f, -0.05f, x + 0.065f, 0.08f, colour);
            Rect(x - 0.065f, -0.04f, x + 0.065f, -0.02f, 0xD8B060);
        }

        public void Square(float x, float y, float halfSize, float rotation, int colour)
        {
            SelectColour(colour);
            // The corners lie on a circle of 1.4 half sizes, roughly the square root of 2, so a
            // half size of 0.2 gives sides about 0.4 long. Going down from 1.25 PI in quarter
            // turns yields bottom left, bottom right, top right, top left before the rotation.
            Vector3 Corner(float angle) => Point(x + Sin(angle + rotation) * halfSize * 1.4f, y + Cos(angle + rotation) * halfSize * 1.4f);
            mesh.Quad(Corner(PI * 1.25f), Corner(PI * 0.75f), Corner(PI * 0.25f), Corner(PI * -0.25f), Vector2.Zero, Vector2.One);
        }
    }
}
