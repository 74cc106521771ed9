/*
 * Builds the solid ornaments of the house: a choice of stone statues and a mounted one-eyed
 * monster. Statue takes colour, plinth height and a build method from Variants, makes the plinth,
 * then moves the mesh origin to its top and lets the build method add the figure. The build
 * methods therefore work from y = 0 upwards with z pointing to the front, and know nothing of the
 * plinth. Watcher stands apart and assembles its own surfaces, stand and light around one centre.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Statues and a stuffed monster for the player's house.</summary>
static class HomeStatues
{
    /// <summary>
    /// The variant number is the position in this array, so existing entries must keep their
    /// places. The same figure can appear several times with another colour or height, and a height
    /// of 0 means no plinth.
    /// </summary>
    static readonly (int colour, float plinthHeight, Action<MeshBuilder> build)[] Variants =
    [
        (0xE4DED4, 0, Statues.BuildHooded), (0xD8D0C0, 0.5f, Owl), (0xC8C4BC, 0.35f, Knight), (0x8A8078, 0.35f, Knight),
        (0xE0D8CC, 0.7f, Cat), (0x6A645C, 0.7f, Cat), (0xD8D4CC, 0.6f, Hand), (0xC8B890, 0.9f, Bust),
    ];

    public static void Statue(ModelBuilder model)
    {
        var (colour, plinthHeight, build) = Variants[model.Variant];
        model.Add(Surfaces.Rock, mesh =>
        {
            if (plinthHeight > 0)
            {
                mesh.Box(new(0, 0.06f, 0), new(0.4f, 0.06f, 0.4f), 0.5f);
                mesh.Box(new(0, plinthHeight / 2, 0), new(0.32f, plinthHeight / 2, 0.32f), 0.5f, taper: 0.94f);
                // The cap is centred on plinthHeight and reaches 0.05 above it, which is where the
                // extra 0.05 in the translation below comes from: a plinth of 0.5 puts the
                // figure's feet at 0.55.
                mesh.Box(new(0, plinthHeight, 0), new(0.37f, 0.05f, 0.37f), 0.5f);
            }
            // Must come after the plinth boxes, which are given in floor coordinates, and before
            // build.
            mesh.Transform = Matrix4x4.CreateTranslation(0, plinthHeight > 0 ? plinthHeight + 0.05f : 0, 0);
            build(mesh);
        }, colour, gloss: 0.45f).Shadow(0.6f);
    }

    static void Owl(MeshBuilder mesh)
    {
        mesh.Loft(16, 0.8f, Circle(0, 0.12f), Circle(0.1f, 0.22f), Circle(0.4f, 0.27f),
            Circle(0.66f, 0.2f), Circle(0.8f, 0.22f), Circle(0.95f, 0.18f), Circle(1, 0.01f));
        foreach (int side in BothSides)
        {
            mesh.Ball(new(side * 0.085f, 0.82f, 0.17f), new(0.08f, 0.08f, 0.05f), 10);
            // The statue has one colour, so the pupil has to show as relief: it ends at z = 0.23,
            // just in front of the eyeball at 0.22.
            mesh.Ball(new(side * 0.085f, 0.82f, 0.215f), new(0.03f, 0.03f, 0.015f), 7);
            mesh.Beam(new(side * 0.1f, 0.94f, 0.04f), new(side * 0.18f, 1.1f, 0.04f), 0.03f, 0.03f);
            mesh.Ball(new(side * 0.23f, 0.38f, 0), new(0.07f, 0.28f, 0.18f), 9);
        }
        mesh.Box(new(0, 0.75f, 0.22f), new(0.022f, 0.05f, 0.03f), 1, taper: 2);
    }

    static void Knight(MeshBuilder mesh)
    {
        foreach (int side in BothSides)
        {
            mesh.Loft(9, 0.8f, Oval(0, 0.09f, 0.14f, 0.03f, side * 0.13f),
                Circle(0.12f, 0.075f, 0, side * 0.13f), Circle(0.45f, 0.1f, 0, side * 0.12f), Circle(0.85f, 0.12f, 0, side * 0.1f));
            mesh.Ball(new(side * 0.3f, 1.38f, 0), new(0.14f, 0.12f, 0.13f), 9);
            mesh.Beam(new(side * 0.32f, 1.35f, 0), new(side * 0.28f, 1.02f, 0.14f), 0.06f, 0.06f);
            // Starts at the elbow where the upper arm ends and brings both hands to the middle at
            // z = 0.3, where they hold the sword. Moving the sword means moving these ends too.
            mesh.Beam(new(side * 0.28f, 1.02f, 0.14f), new(side * 0.03f, 0.98f, 0.3f), 0.05f, 0.05f);
        }
        mesh.Loft(14, 0.8f, Oval(0.75f, 0.22f, 0.16f), Oval(1, 0.19f, 0.14f), Oval(1.35f, 0.28f, 0.18f), Oval(1.48f, 0.12f, 0.1f));
        mesh.Loft(12, 0.8f, Circle(1.46f, 0.1f), Circle(1.55f, 0.13f), Circle(1.7f, 0.14f), Circle(1.82f, 0.09f), Circle(1.86f, 0.01f));
        mesh.Box(new(0, 1.66f, 0.13f), new(0.1f, 0.012f, 0.02f));
        // The blade runs down to y = 0, so the point rests on the plinth.
        mesh.Beam(new(0, 1.12f, 0.31f), new(0, 0, 0.34f), 0.035f, 0.012f);
        mesh.Box(new(0, 1.0f, 0.31f), new(0.15f, 0.022f, 0.025f));
    }

    static void Cat(MeshBuilder mesh)
    {
        mesh.Loft(14, 0.8f, Oval(0, 0.2f, 0.24f), Oval(0.15f, 0.22f, 0.25f), Oval(0.45f, 0.15f, 0.17f, 0.04f), Oval(0.62f, 0.11f, 0.11f, 0.08f));
        mesh.Ball(new(0, 0.72f, 0.1f), new(0.14f, 0.12f, 0.13f), 12);
        foreach (int side in BothSides)
        {
            mesh.Box(new(side * 0.085f, 0.85f, 0.08f), new(0.04f, 0.06f, 0.025f), 1, taper: 0.1f);
            mesh.Beam(new(side * 0.07f, 0.4f, 0.14f), new(side * 0.075f, 0, 0.24f), 0.04f, 0.04f);
            mesh.Ball(new(side * 0.05f, 0.745f, 0.215f), new(0.02f, 0.014f, 0.01f), 6);
        }
        // The tail is a chain of balls less than two radii apart, so they merge into one curve
        // around the side of the body.
        for (int joint = 0; joint < 7; joint++)
            mesh.Ball(new(0.2f + 0.07f * Sin(joint * 0.5f), 0.04f, -0.12f + joint * 0.055f), new(0.038f), 6);
    }

    static void Hand(MeshBuilder mesh)
    {
        mesh.Loft(12, 0.8f, Oval(0, 0.15f, 0.12f), Oval(0.25f, 0.11f, 0.09f),
            Oval(0.45f, 0.18f, 0.08f), Oval(0.66f, 0.19f, 0.07f), Oval(0.68f, 0.01f, 0.01f));
        for (int finger = 0; finger < 4; finger++)
        {
            // The sine gives each finger its own length, from about 0.235 to 0.29, with the second
            // one longest.
            float x = (finger - 1.5f) * 0.095f, length = 0.24f + 0.05f * Sin((finger + 0.6f) * 0.9f);
            mesh.Beam(new(x, 0.6f, 0), new(x * 1.15f, 0.62f + length * 0.55f, 0.03f), 0.04f, 0.04f);
            // Starts 0.02 below the end of the lower segment so that the joint closes although the
            // finger bends forward.
            mesh.Beam(new(x * 1.15f, 0.6f + length * 0.55f, 0.03f), new(x * 1.2f, 0.6f + length, 0.09f), 0.035f, 0.035f);
        }
        mesh.Beam(new(0.14f, 0.42f, 0.03f), new(0.28f, 0.6f, 0.1f), 0.045f, 0.045f);
    }

    static void Bust(MeshBuilder mesh)
    {
        mesh.Loft(14, 0.8f,
            Oval(0, 0.12f, 0.1f), Oval(0.08f, 0.3f, 0.17f), Oval(0.25f, 0.27f, 0.15f), Oval(0.33f, 0.08f, 0.08f), Oval(0.42f, 0.075f, 0.08f));
        mesh.Ball(new(0, 0.58f, 0.02f), new(0.13f, 0.18f, 0.16f), 14);
        mesh.Box(new(0, 0.57f, 0.18f), new(0.02f, 0.045f, 0.025f), 1, taper: 0.5f);
        // Angle and height advance by unrelated steps, 2.4 and 1.3, which scatters the curls over
        // the head without visible rows.
        for (int curl = 0; curl < 18; curl++)
            mesh.Ball(new(Sin(curl * 2.4f) * 0.12f, 0.64f + 0.1f * Cos(curl * 1.3f), -0.04f + Cos(curl * 2.4f) * 0.1f), new(0.05f), 6);
        // The angles run from -2.4 to 2.1 with 0 at the front, so the wreath stays open at the
        // back.
        for (int leaf = 0; leaf < 10; leaf++)
            mesh.Ball(new(Sin(leaf * 0.5f - 2.4f) * 0.15f, 0.7f, Cos(leaf * 0.5f - 2.4f) * 0.17f + 0.03f), new(0.04f, 0.022f, 0.03f), 5);
    }

    /// <summary>A stuffed monster that consists of one large eye.</summary>
    public static void Watcher(ModelBuilder model)
    {
        Vector3 centre = new(0, 1.35f, 0);
        model.Add(Surfaces.Leather, mesh =>
        {
            mesh.Ball(centre, new(0.42f), 20);
            for (int stalk = 0; stalk < 7; stalk++)
            {
                // Subtracting 2.7 centres the seven stalks: number 3 stands in the middle and the
                // others mirror each other. The tip continues in the root's sideways direction, so
                // the stalks fan out.
                Vector3 root = centre + new Vector3(Sin(stalk * 0.9f - 2.7f) * 0.3f, 0.3f, -0.05f),
                    tip = root + new Vector3(Sin(stalk * 0.9f - 2.7f) * 0.2f, 0.24f + 0.06f * (stalk % 3), 0.06f);
                mesh.Beam(root, tip, 0.022f, 0.022f);
                mesh.Ball(tip, new(0.055f), 8);
            }
            for (int tail = 0; tail < 5; tail++)
                mesh.Beam(centre + new Vector3((tail - 2) * 0.12f, -0.36f, 0),
                    centre + new Vector3((tail - 2) * 0.17f, -0.62f - 0.08f * (tail % 2), 0.03f), 0.025f, 0.025f);
        }, 0x6A3A58, gloss: 0.5f);
        model.Add(Surfaces.Smooth, mesh =>
        {
            // White, iris and pupil are nested balls whose fronts lie at z = 0.47, 0.48 and 0.49
            // from the centre, so each shows through the one before. Each tint has to be set
            // before its ball.
            mesh.Ball(centre + new Vector3(0, 0.03f, 0.2f), new(0.27f), 18);
            mesh.Tint = Colours.Rgb(0xE0A030);
            mesh.Ball(centre + new Vector3(0, 0.03f, 0.41f), new(0.12f, 0.12f, 0.07f), 14);
            mesh.Tint = Colours.Rgb(0x100810);
            mesh.Ball(centre + new Vector3(0, 0.03f, 0.47f), new(0.03f, 0.085f, 0.02f), 9);
        }, 0xE8E0D0, gloss: 1, glow: 0.15f);
        // The rod ends at 0.95, slightly inside the body, whose underside is at 0.93.
        model.Add(Surfaces.Metal,
            mesh => mesh.Loft(14, 1, Circle(0, 0.28f), Circle(0.05f, 0.26f), Circle(0.1f, 0.05f), Circle(0.95f, 0.025f)), 0xB08848, gloss: 0.85f);
        // The light sits 0.9 in front of the centre, outside the body, so it falls on the eye.
        model.Light(centre + new Vector3(0, 0, 0.9f), new Vector3(1, 0.6f, 0.25f), 4).Shadow(0.4f);
    }
}
