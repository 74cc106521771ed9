/*
 * Builds dishes, drinks and bottles, mostly as lofts of rings listed from bottom to top and as
 * sheets whose points are functions of u and v. Many models bring their own table or shelf, so the
 * heights of what stands on it repeat the height of its top. The ham and the loaf are shaped by
 * formulas instead; the ham's rind, cut face and strings all take their points from one shared
 * skin function, so that a change of shape carries over to them.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Food and drink.</summary>
static class Food
{
    /// <summary>
    /// For the mesh from AddLoaf, which uses the same u and v for its shape and its texture.
    /// </summary>
    public static readonly Surface Bread = new(new(512, 3, SurfaceRecipes.Bread), 0x7E5430, 0xB4A288) { Gloss = 0.5f, SecondGloss = 0.1f };
    static readonly Surface HamRind = new(new(256, 3, SurfaceRecipes.HamRind), 0x6E3822, 0xA88A6A) { Gloss = 1.4f, SecondGloss = 1 };
    static readonly Surface HamSlice = new(new(256, 1, SurfaceRecipes.HamSlice), 0x8C423A, 0xB8A084) { SecondGloss = 1 };

    /// <summary>A cheese with one very large bite.</summary>
    public static void Cheese(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Loft(10, 1, Circle(0, 0.34f), Circle(0.5f, 0.3f), Circle(0.52f, 0.02f)), 0xB89068, gloss: 0.2f)
        .Add(Surfaces.Smooth, mesh => mesh.Sheet(28, 5, (u, v) =>
        {
            // The bite opens towards positive z, where the cosine exceeds 0.55, about 57 degrees
            // to each side. At its deepest it takes 0.2 from the radius of 0.27. The first and
            // last rows of the sheet shrink to nearly a point and so close the bottom and the top.
            float angle = u * Tau, bite = Max(0, Cos(angle * 1.0f) - 0.55f) * 0.45f, radius = v is < 0.15f or > 0.85f ? 0.002f : 0.27f - bite;
            return new(Sin(angle) * radius, v < 0.5f ? 0 : 0.2f, Cos(angle) * radius);
        }, (u, v) => new(u * 2, v)), 0xF0C050, gloss: 0.3f, position: new(0, 0.52f, 0))
        .Light(new(0, 0.9f, 0.3f), ModelColours.Candlelight * 0.9f, 3);

    /// <summary>Three layers and a candle. In variant 1 a slice is missing.</summary>
    public static void Cake(ModelBuilder model)
    {
        // The share of the full circle that is left; 0.84 leaves a gap of about 58 degrees.
        float fraction = model.Variant == 1 ? 0.84f : 1;
        model.Add(Surfaces.Wood,
            mesh => mesh.Loft(16, 1, Circle(0, 0.6f), Circle(0.5f, 0.5f), Circle(0.55f, 0.95f), Circle(0.6f, 0.95f), Circle(0.6f, 0.01f)), 0x9A7048);
        // Each layer is 0.4 high and starts where the last one ends, from the table's top at 0.6
        // up to 1.8, where the candle stands.
        foreach (var (height, radius, colour) in ((float, float, int)[])[(0.6f, 0.8f, 0xF0DCC0), (1.0f, 0.56f, 0xD88A90), (1.4f, 0.33f, 0xF0DCC0)])
            model.Add(Surfaces.Smooth, mesh =>
            {
                mesh.Sheet(20, 1, (u, v) => new(Sin(u * Tau * fraction) * radius, height + v * 0.4f, Cos(u * Tau * fraction) * radius),
                    (u, v) => new(u, v), flipped: true);
                mesh.Sheet(20, 1, (u, v) => new(Sin(u * Tau * fraction) * radius * v, height + 0.4f, Cos(u * Tau * fraction) * radius * v),
                    (u, v) => new(u, v), flipped: true);
                // Closes the two sides of the gap, which would otherwise show a hollow cake. Both
                // sheets are wound alike but are seen from opposite sides, so the layer has to be
                // two-sided.
                if (fraction < 1)
                    foreach (float cut in (float[])[0, fraction])
                        mesh.Sheet(1, 1, (u, v) => new(Sin(cut * Tau) * radius * u, height + v * 0.4f, Cos(cut * Tau) * radius * u),
                            (u, v) => new(u, v));
            }, colour, gloss: 0.2f, isTwoSided: true);
        Candles.AddThickCandle(model, new(0, 1.8f, 0), 0.3f);
        model.Light(new(0, 2.5f, 0.4f), ModelColours.Candlelight * 3, 8).Shadow(1);
    }

    /// <summary>A steaming sausage on a tin plate.</summary>
    public static void Sausage(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Loft(8, 1, Circle(0, 0.3f), Circle(0.5f, 0.28f), Circle(0.52f, 0.02f)), 0x9A7A58, gloss: 0.2f)
        .Add(Surfaces.Metal,
            mesh => mesh.Loft(16, 1, Circle(0.53f, 0.17f), Circle(0.56f, 0.25f), Circle(0.565f, 0.23f), Circle(0.545f, 0.02f)), 0xB8B0A8, gloss: 0.9f)
        .Add(Surfaces.Smooth, mesh =>
        {
            // Nine overlapping balls form one bent sausage. The middle one is at z -0.03 and the
            // ends at 0.036, so the ends point forwards. The centres are less than 0.05 apart, the
            // radius of a ball, so no gaps appear.
            for (int slice = 0; slice < 9; slice++)
                mesh.Ball(new(Sin((slice - 4) * 0.22f) * 0.2f, 0.62f, 0.05f - 0.08f * Cos((slice - 4) * 0.35f)), new(0.05f, 0.048f, 0.05f), 8);
        }, 0xB8582C, gloss: 0.9f)
        .Emit(ParticleRecipes.Smoke, new(0, 0.7f, 0))
        .Light(new(0, 1, 0.3f), Colours.Linear(model.Look.FireColour), 3);

    public static void HamOnPlate(ModelBuilder model)
    {
        model.Add(Surfaces.Rock,
            mesh => mesh.Loft(18, 1, Circle(0, 0.12f), Circle(0.03f, 0.27f), Circle(0.045f, 0.27f), Circle(0.02f, 0.01f)), 0xD8D0C0, gloss: 0.6f);
        // The position is that of the cut face, so it is off centre to bring the middle of the ham
        // over the plate.
        AddHam(model, new(-0.14f, 0.025f, 0.1f), 0.7f);
    }

    /// <summary>A ham tied with string. It lies along x, with the cut face at <paramref name="position"/> and the bone at the other end.</summary>
    public static void AddHam(ModelBuilder model, Vector3 position, float yaw)
    {
        const float Length = 0.4f;
        // All parts use the same position and yaw, and so share one set of local coordinates. The
        // rind and the cut face both have 18 steps around, so their edges meet vertex by vertex.
        model.Add(HamRind, mesh => mesh.Sheet(18, 9, (u, v) => Skin(u, v), (u, v) => new(u, v)), 0xFFFFFF, gloss: 0.5f, position: position, yaw: yaw)
            .Add(HamSlice, mesh => mesh.Sheet(18, 1, (u, v) => Vector3.Lerp(new(0, Thickness(0), 0), Skin(u, 0), v), (u, v) => new(u, v)),
                0xFFFFFF, gloss: 0.5f, position: position, yaw: yaw)
            .Add(Surfaces.Smooth, mesh =>
            {
                // The bone starts 2 cm inside the ham, so its end is hidden.
                mesh.Beam(new(Length - 0.02f, 0.05f, 0), new(Length + 0.07f, 0.055f, 0), 0.016f, 0.016f);
                foreach (int side in BothSides)
                    mesh.Ball(new(Length + 0.075f, 0.055f, side * 0.014f), new(0.02f), 8);
            }, 0xB8AA90, gloss: 0.3f, position: position, yaw: yaw)
            .Add(Surfaces.Cloth, mesh =>
            {
                // Strings at 20, 45 and 70 percent of the length, each 12 mm wide. The sine lifts
                // their middle 6 mm off the rind and brings their edges down to it.
                foreach (float loop in (float[])[0.2f, 0.45f, 0.7f])
                    mesh.Sheet(18, 2, (u, v) => Skin(u, loop + (v - 0.5f) * 0.03f, 0.006f * Sin(v * PI)), (u, v) => new(u * 4, v * 0.1f));
                // One more string along the top, where u is 0.5. It stops at 95 percent, before
                // the bone end.
                mesh.Sheet(2, 9, (u, v) => Skin(0.5f + (u - 0.5f) * 0.02f, v * 0.95f, 0.006f * Sin(u * PI)), (u, v) => new(u * 0.1f, v * 2));
            }, 0xA89468, gloss: 0.1f, position: position, yaw: yaw);

        // Half the height of the ham at v: 0.112 at the cut, about 0.128 in the middle, 0.034 at
        // the bone. At v = 1 the cosine can come out slightly below zero, and Pow would turn that
        // into NaN, hence the Max.
        static float Thickness(float v) => 0.034f + 0.078f * Pow(Max(0, Cos(v * PI / 2)), 0.8f) + 0.035f * Sin(v * PI);

        // A ring around the ham at v, with u = 0 at the bottom and 0.5 at the top. Its centre is
        // raised by half the thickness, so the rind rests on y = 0 along its whole length.
        static Vector3 Skin(float u, float v, float outwards = 0)
        {
            float halfThickness = Thickness(v);
            return new(v * Length, halfThickness - Cos(u * Tau) * (halfThickness + outwards), -Sin(u * Tau) * (halfThickness * 0.9f + outwards));
        }
    }

    /// <summary>For meshes with the surface <see cref="Bread"/>.</summary>
    public static void AddLoaf(MeshBuilder mesh) => mesh.Sheet(10, 12, (u, v) =>
    {
        // Cuts the round underside flat. The loaf is built around its middle, so it has to be
        // raised by 0.05 to lie on a surface.
        const float Bottom = -0.05f;
        // The factor 0.998 keeps the angle just short of a right angle, so the cosine stays
        // positive and Pow gives a number at both tips. Cuts take away at most 0.4 * 0.3 = 12
        // percent of the thickness.
        float angle = (v - 0.5f) * PI * 0.998f, thickness = Pow(Cos(angle), 0.7f) * (1 - 0.4f * Math.Clamp(SurfaceRecipes.CutDepth(u, v), 0, 0.3f));
        return new(Sin(angle) * 0.17f, Max(Bottom, -Cos(u * Tau) * thickness * 0.085f), -Sin(u * Tau) * thickness * 0.1f);
    }, (u, v) => new(u, v));

    /// <summary>A bowl of soup with two spoons, on a small table.</summary>
    public static void SoupBowl(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            // The table's top at 0.58 is where the bowl begins. The soup is a disc at 0.68,
            // slightly wider than the opening inside the bowl, so it hides that the bowl has no
            // inner floor.
            mesh.Loft(14, 0.7f, Circle(0, 0.22f), Circle(0.5f, 0.26f), Circle(0.55f, 0.34f), Circle(0.58f, 0.34f), Circle(0.58f, 0.01f));
            // At 0.26 from the middle the spoons lie between the bowl, with radius 0.2, and the
            // table's edge at 0.34.
            foreach (int side in BothSides)
                mesh.Beam(new(side * 0.26f, 0.595f, -0.12f), new(side * 0.26f, 0.595f, 0.16f), 0.018f, 0.008f);
        }, 0xB08860, gloss: 0.3f)
        .Add(Surfaces.Rock,
            mesh => mesh.Loft(16, 1, Circle(0.58f, 0.09f), Circle(0.64f, 0.18f), Circle(0.7f, 0.2f), Circle(0.68f, 0.17f)), 0xD8C0A0, gloss: 0.6f)
        .Add(Surfaces.Smooth, mesh => mesh.Loft(14, 1, Circle(0.675f, 0.175f), Circle(0.68f, 0.01f)), 0xC07A34, gloss: 0.8f)
        .Emit(ParticleRecipes.Steam with { Size = (0.1f, 0.4f), PerSecond = 2, StartSpread = 0.05f }, new(0, 0.7f, 0))
        .Shadow(0.4f);

    /// <summary>Three glasses on a shelf.</summary>
    public static void Glasses(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Box(new(0, 1.3f, ModelBuilder.WallZ + 0.18f), new(0.6f, 0.03f, 0.18f)), 0xC8A07C, gloss: 0.3f)
        .Add(Surfaces.Glass, mesh =>
        {
            for (int glass = -1; glass <= 1; glass++)
            {
                // The height 1.33 is the top of the shelf: 1.3 plus its half thickness.
                mesh.Transform = Matrix4x4.CreateTranslation(glass * 0.34f, 1.33f, ModelBuilder.WallZ + 0.2f);
                mesh.Loft(12, 1, Circle(0, 0.08f), Circle(0.02f, 0.015f), Circle(0.15f, 0.015f), Circle(0.2f, 0.085f), Circle(0.34f, 0.07f));
            }
        }, 0xD8E8E8, gloss: 1, glow: 0.2f)
        .Light(new(0, 1.7f, 0.1f), ModelColours.Candlelight * 1.2f, 3);

    /// <summary>A bottle with a straw cover.</summary>
    public static void StrawBottle(ModelBuilder model) => model
        .Add(Surfaces.Glass, mesh => mesh.Loft(12, 1, Circle(0.3f, 0.12f), Circle(0.42f, 0.06f), Circle(0.62f, 0.04f), Circle(0.63f, 0.01f)),
            0x4A6A34, gloss: 1, glow: 0.2f)
        .Add(Surfaces.Cloth, mesh =>
        {
            // Two rings at height 0 form the flat bottom. The straw ends at 0.34 and the glass
            // begins at 0.3, so they overlap and no glass is needed further down.
            mesh.Loft(14, 2, Circle(0, 0.02f), Circle(0, 0.15f), Circle(0.16f, 0.19f), Circle(0.33f, 0.13f), Circle(0.34f, 0.1f));
            mesh.Beam(new(0.13f, 0.3f, 0), new(0.2f, 0.42f, 0), 0.015f, 0.015f);
        }, 0xD8B060, gloss: 0.1f)
        .Light(new(0, 0.6f, 0.2f), ModelColours.Candlelight * 1.2f, 3);

    public static void Bottles(ModelBuilder model)
    {
        int[] colours = [0x3A6A4A, 0x6A8AA0, 0x8A6A3A];
        for (int bottle = 0; bottle < 5; bottle++)
        {
            // Places are random within 0.45 and 0.25 of the middle. Nothing checks the distance,
            // so bottles may touch.
            Vector3 position = new((model.RandomValue(bottle) - 0.5f) * 0.9f, 0, (model.RandomValue(bottle, 1) - 0.5f) * 0.5f);
            // Shoulder and neck are fractions of the height, so even the shortest bottle, at 0.3,
            // keeps its rings in rising order.
            float height = 0.3f + 0.2f * model.RandomValue(bottle, 2);
            model.Add(Surfaces.Smooth, mesh => mesh.Loft(9, 1, Circle(0, 0.07f), Circle(0.02f, 0.09f), Circle(height * 0.6f, 0.09f),
                Circle(height * 0.75f, 0.03f), Circle(height, 0.035f), Circle(height + 0.005f, 0.005f)),
                colours[bottle % 3], gloss: 0.9f, glow: 0.12f, position: position);
        }
        model.Highlight(0.6f).Shadow(0.6f);
    }

    /// <summary>
    /// The cork starts at 0.45, inside the neck, and stands out above the glass, which ends at
    /// 0.46.
    /// </summary>
    public static void Elixir(ModelBuilder model) => model
        .Add(Surfaces.Smooth, mesh => mesh.Loft(12, 1, Circle(0, 0.1f), Circle(0.02f, 0.15f), Circle(0.2f, 0.17f), Circle(0.3f, 0.08f),
            Circle(0.42f, 0.05f), Circle(0.45f, 0.065f), Circle(0.46f, 0.01f)), 0x3AC05A, gloss: 0.9f, glow: 0.5f)   // green, like its icon in the bag
        .Add(Surfaces.Wood, mesh => mesh.Loft(8, 1, Circle(0.45f, 0.045f), Circle(0.53f, 0.05f), Circle(0.535f, 0.01f)), 0xC09868)
        .Light(new(0, 0.5f, 0.2f), new Vector3(0.3f, 1, 0.4f) * 1.6f, 4).Shadow(0.25f);

    /// <summary>A mug on a small shelf.</summary>
    public static void Mug(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Box(new(0, 1.15f, ModelBuilder.WallZ + 0.2f), new(0.5f, 0.03f, 0.2f), 0.5f), 0x9A7A58, gloss: 0.25f)
        .Add(Surfaces.Smooth, mesh =>
        {
            // Stands the mug on the shelf, whose top is 1.15 + 0.03.
            mesh.Transform = Matrix4x4.CreateTranslation(0, 1.18f, ModelBuilder.WallZ + 0.22f);
            mesh.Loft(14, 1, Circle(0, 0.02f), Circle(0, 0.13f), Circle(0.3f, 0.13f), Circle(0.3f, 0.11f), Circle(0.05f, 0.1f));
            // Multiplying by the current transform keeps the handle relative to the mug, so this
            // has to follow the line that places it. The quarter turn sets the hoop upright, with
            // its centre 1 cm outside the mug's side, so that part of it disappears into the mug.
            mesh.Transform = Matrix4x4.CreateRotationX(PI / 2) * Matrix4x4.CreateTranslation(-0.14f, 0.15f, 0) * mesh.Transform;
            mesh.Hoop(14, Vector3.Zero, 0.08f, 0.018f);
        }, 0xD8E0E4, gloss: 0.8f, glow: 0.1f);
}
