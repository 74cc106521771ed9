/*
 * Builds mirrors as flat layers in front of the wall, with painted pictures in place of real
 * reflections. Standing makes the tall one: pane, frame, shrinking copies of the frame and the
 * floor ring come with any variant, and variants 1 to 4 add a picture on the glass. AddFrame draws
 * both the real frame and its copies, under the transform its caller has set. ChestMirror lays a
 * picture of a chest over the result of IceMirror.Build, and Small makes a tilted oval one. Small
 * steps in z decide which layer is seen, so keep their order when moving a part.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Mirrors on walls and on feet.</summary>
static class Mirrors
{
    const int Ice = 0x58B8C8;

    /// <summary>
    /// A mirror as tall as a door, with a ring in the floor where the party steps in. The variant is what the glass shows: 0 other mirrors, 1 a
    /// distant lantern, 2 a lamp that isn't in the room, 3 a figure with a tail, 4 cracks.
    /// </summary>
    public static void Standing(ModelBuilder model)
    {
        // PaneZ is the depth the other layers are measured from: the frame copies lie 0.012 in
        // front of it and the pictures 0.03.
        const float HalfWidth = 1.3f, Height = 3.2f, PaneZ = ModelBuilder.WallZ + 0.14f;
        // The larger of the two distances from the middle gives square rings of brightness, from
        // 0.35 in the centre to 1.1 at the rim.
        model.Add(Surfaces.Smooth, mesh => mesh.Sheet(12, 12, (u, v) => new((2 * u - 1) * HalfWidth, v * Height, PaneZ), (u, v) => new(u, v),
                brightness: (u, v) => 0.35f + 0.75f * Math.Max(Math.Abs(2 * u - 1), Math.Abs(2 * v - 1))), Ice, gloss: 0.9f, glow: 0.16f)
            .Add(Surfaces.Metal, mesh => AddFrame(mesh, HalfWidth, Height, 0.12f, PaneZ), ModelColours.Silver, gloss: 0.9f)
            .Add(Surfaces.Metal, mesh =>
            {
                for (int step = 1; step < 5; step++)   // reflections of the mirror in itself
                {
                    // The four copies have scales of about 0.66, 0.44, 0.29 and 0.19, and their
                    // tint darkens with them, from 0.69 to 0.27 of the ice colour.
                    float scale = Pow(0.66f, step);
                    mesh.Tint = Colours.Rgb(Ice) * (0.9f * scale + 0.1f);
                    // AddFrame builds upwards from the floor, so a smaller copy has to be lifted
                    // to stay centred. At 0.66 it is 2.112 high and raised by 0.544, which puts
                    // its middle at 1.6, half of Height.
                    mesh.Transform = Matrix4x4.CreateTranslation(0, Height / 2 * (1 - scale), 0);
                    AddFrame(mesh, HalfWidth * scale, Height * scale, 0.1f * scale, PaneZ + 0.012f);
                }
            }, ModelColours.Silver, gloss: 0.9f, glow: 0.3f)
            .Add(Surfaces.Metal, mesh =>
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0, 0, 2.5f);
                mesh.Loft(40, 1, Circle(0.01f, 1.5f), Circle(0.045f, 1.48f), Circle(0.045f, 1.36f), Circle(0.01f, 1.34f));
            }, ModelColours.Silver, gloss: 0.9f, glow: 0.12f);

        if (model.Variant is 1 or 2)
        {
            // The two lamps share their shape and differ in size and height. The other measures
            // are multiples of size, so that cap and flame both end at y + 1.3 * size.
            float size = model.Variant == 1 ? 0.1f : 0.3f, y = model.Variant == 1 ? 1.55f : 1.75f;
            model.Add(Surfaces.Plain, mesh =>
                {
                    mesh.Box(new(0, y / 2, PaneZ + 0.03f), new(size * 0.1f, y / 2, 0.005f));
                    mesh.Box(new(0, y + size * 1.15f, PaneZ + 0.03f), new(size * 0.6f, size * 0.15f, 0.005f));
                }, ModelColours.DarkIron, gloss: 0.3f)
                .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, y + size * 0.3f, PaneZ + 0.03f), new(size * 0.7f, size, 0.02f), 14),
                    ModelColours.Flame, gloss: 0.1f, glow: 3)
                .Emit(ParticleRecipes.LampGlow, new(0, y + size * 0.3f, PaneZ + 0.1f));   // no light, because the lamp is only a reflection
        }
        if (model.Variant == 3)
            model.Add(Surfaces.Plain, mesh =>
            {
                // Flattens the figure into a silhouette, then moves it to the glass. The scaling
                // must come first, or it would shrink the distance to the wall too. The widest
                // ring, 0.46, becomes 0.014 deep and so stays in front of the pane.
                mesh.Transform = Matrix4x4.CreateScale(1, 1, 0.03f) * Matrix4x4.CreateTranslation(0.1f, 0, PaneZ + 0.03f);
                mesh.Loft(14, 1, Circle(0, 0.3f), Circle(0.7f, 0.34f), Circle(1.3f, 0.46f), Circle(1.7f, 0.3f), Circle(1.8f, 0.14f));
                mesh.Ball(new(0.08f, 1.98f, 0), new(0.32f, 0.18f, 0.2f), 12);
                for (int spike = 0; spike < 6; spike++)
                    mesh.Beam(new(-0.3f + spike * 0.02f, 0.8f + spike * 0.2f, 0), new(-0.62f + spike * 0.05f, 1 + spike * 0.2f, 0), 0.05f, 0.05f);
                mesh.Beam(new(-0.2f, 0.4f, 0), new(-0.9f, 0.12f, 0), 0.1f, 0.1f);
            }, 0x1E4A48, gloss: 0.3f);
        if (model.Variant == 4)
            model.Add(Surfaces.Plain, mesh =>
            {
                Vector3 impact = new(0.25f, 2, PaneZ + 0.03f);
                for (int crack = 0; crack < 9; crack++)
                {
                    // Nine directions 40 degrees apart, shifted by a random value per crack. The
                    // length uses a second random value.
                    float angle = crack * Tau / 9 + model.RandomValue(crack), length = 0.5f + 0.9f * model.RandomValue(crack, 1);
                    // The crack has two pieces: the first goes half the length, the second ends
                    // 0.25 radians (about 14 degrees) further round, which gives the kink.
                    Vector3 bend = impact + new Vector3(Cos(angle), Sin(angle), 0) * length * 0.5f,
                        end = impact + new Vector3(Cos(angle + 0.25f), Sin(angle + 0.25f), 0) * length;
                    mesh.Beam(impact, bend, 0.012f, 0.004f);
                    // Keeps the end on the pane. The impact is at height 2, so a crack of 1.4
                    // straight up would reach 3.4 and is cut to 3.2.
                    mesh.Beam(bend, new(Math.Clamp(end.X, -HalfWidth, HalfWidth), Math.Clamp(end.Y, 0, Height), end.Z), 0.008f, 0.004f);
                }
            }, 0x0A2026, gloss: 0.1f);
    }

    /// <summary>
    /// Takes the size of the opening and puts the frame outside it. With 1.3 and 0.12 the posts
    /// fill 1.3 to 1.42, and the top bar reaches 1.42 to cover the corners. There is no bar at the
    /// bottom.
    /// </summary>
    static void AddFrame(MeshBuilder mesh, float halfWidth, float height, float frameWidth, float z)
    {
        foreach (int side in BothSides)
            mesh.Box(new(side * (halfWidth + frameWidth / 2), height / 2, z), new(frameWidth / 2, height / 2, frameWidth * 0.4f));
        mesh.Box(new(0, height + frameWidth / 2, z), new(halfWidth + frameWidth, frameWidth / 2, frameWidth * 0.5f));
    }

    /// <summary>Hangs above a chest and shows it. Some chests have a plain ice mirror in its place, which only shows the wall.</summary>
    public static void ChestMirror(ModelBuilder model)
    {
        IceMirror.Build(model);
        const float Z = ModelBuilder.WallZ + 0.15f;
        model.Add(Surfaces.Wood, mesh =>
            {
                // Body and lid meet at 1.4. The bands and the lock lie slightly further forward,
                // or the wood would hide them.
                mesh.Box(new(0, 1.2f, Z), new(0.42f, 0.2f, 0.015f), 0.8f);
                mesh.Box(new(0, 1.5f, Z), new(0.42f, 0.1f, 0.015f), 0.8f, taper: 0.8f);
            }, 0xB8C8A0, gloss: 0.4f, glow: 0.35f)
            .Add(Surfaces.Metal, mesh =>
            {
                foreach (int side in BothSides)
                    mesh.Box(new(side * 0.3f, 1.3f, Z + 0.01f), new(0.035f, 0.3f, 0.015f));
                mesh.Box(new(0, 1.36f, Z + 0.015f), new(0.06f, 0.08f, 0.015f));
            }, 0xD8D090, gloss: 0.9f, glow: 0.25f);
    }

    /// <summary>A small crooked mirror, which rotates around its origin.</summary>
    public static void Small(ModelBuilder model) => model
        .Add(Surfaces.Smooth, mesh =>
        {
            // Stretch, tilt, then move: tilting before the stretch would skew the oval.
            mesh.Transform = Matrix4x4.CreateScale(0.8f, 1.1f, 1) * Matrix4x4.CreateRotationZ(0.3f)
                * Matrix4x4.CreateTranslation(0, 0, ModelBuilder.WallZ + 0.1f);
            mesh.Sheet(16, 12, (u, v) =>
                {
                    float x = 2 * u - 1;
                    // Bends the square grid into a disc by shortening each column to the circle's
                    // height there: at x = 0.8 the factor is 0.6. Max guards the root against a
                    // tiny negative value from rounding, which would give NaN.
                    return new Vector3(x, (2 * v - 1) * Sqrt(Math.Max(0, 1 - x * x)), 0) * 0.33f;
                }, (u, v) => new(u, v), brightness: (u, v) =>
                {
                    float gleamDistance = u * 0.7f + v - 1.05f;   // a bright streak across dark glass, as on the large mirrors
                    return 0.25f + 0.3f * v + 0.4f * Exp(-40 * gleamDistance * gleamDistance);
                });
        }, Ice, gloss: 0.8f, glow: 0.12f)
        .Add(Surfaces.Metal, mesh =>
        {
            // Loft builds along y, so the ring is first turned to face the room. Scale and tilt
            // must match the pane's. The pane's rim, at radius 0.33, lies behind the lip at 0.32.
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateScale(0.8f, 1.1f, 1)
                * Matrix4x4.CreateRotationZ(0.3f) * Matrix4x4.CreateTranslation(0, 0, ModelBuilder.WallZ + 0.06f);
            mesh.Loft(24, 1, Circle(0, 0.4f), Circle(0.06f, 0.38f), Circle(0.07f, 0.32f), Circle(0.03f, 0.3f));
        }, ModelColours.Silver, gloss: 0.9f);
}
