/*
 * Builds the models of wells and fountains: their meshes, lights, shadows and particles. A public
 * method takes a ModelBuilder and chains calls on it, and each Add gets a surface and a lambda
 * that draws the shapes made of it. Basins are lofts whose rings, given as height and radius,
 * climb the outside, cross the rim and go down inside. mesh.Transform acts on the shapes drawn
 * after it is set, so the order within a lambda counts. Fountain and StoneFish share AddFish.
 * Sizes that must fit together are written out separately, so change them together.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Wells and fountains.</summary>
static class Wells
{
    /// <summary>
    /// The stone profile ends at radius 0.01 to close the floor at about 0.2. The water disc at
    /// 0.35 has radius 0.69, just less than the inner wall, which narrows from 0.72 at the rim to
    /// 0.7 at the floor.
    /// </summary>
    public static void Well(ModelBuilder model) => model
        .Add(Surfaces.FieldStone, mesh => mesh.Loft(18, 0.5f, Circle(0, 0.95f), Circle(0.85f, 0.92f), Circle(0.9f, 0.98f), Circle(1.0f, 0.98f),
            Circle(1.0f, 0.72f), Circle(0.2f, 0.7f), Circle(0.19f, 0.01f)), 0xB8B0A8, gloss: 0.2f)
        .Add(Surfaces.Wood, mesh =>
        {
            // Box takes a centre and half sizes, so equal values of 1.665 put the foot at 0 and
            // the top at 3.33, just under the roof ridge at 3.4.
            foreach (int side in BothSides)
                mesh.Box(new(side * 0.95f, 1.665f, 0), new(0.08f, 1.665f, 0.08f));
            mesh.Box(new(0, 2.1f, 0), new(0.95f, 0.07f, 0.07f));
        }, 0x7A5E48)
        .Add(Surfaces.Roof, mesh =>
        {
            // Each pass makes one slope, from the eaves at 2.65 to the ridge at 3.4. The side
            // turns x as well as z, which is a half turn and not a mirror image, so both slopes
            // keep the same winding and need the same flipped value.
            foreach (int side in BothSides)
                mesh.Sheet(4, 4, (u, v) => new(side * (2 * u - 1) * 1.3f, 2.65f + v * 0.75f, side * (1 - v) * 0.95f),
                    (u, v) => new(u, 1 - v), flipped: false);
        }, 0xFFFFFF, gloss: 0.15f, isTwoSided: true)
        .Add(Surfaces.Plain, mesh => mesh.Loft(16, 1, Circle(0.35f, 0.69f), Circle(0.36f, 0.01f)), 0x2A4A6A, gloss: 0.9f, glow: 0.3f)
        .Shadow(1.4f);

    /// <summary>Light above a well. Variant 0 is blue, for wells to drink from; the other colours are for wells that trade.</summary>
    public static void WellLight(ModelBuilder model)
    {
        // The hex colour is for the disc and the glow, the vector for the light that falls on the
        // surroundings; a new variant needs both. Every variant other than 0 to 3 becomes red.
        var (colour, light) = model.Variant switch
        {
            0 => (0x70D8FF, new Vector3(0.2f, 0.7f, 1)),
            1 => (0xB070FF, new Vector3(0.6f, 0.25f, 1)),
            2 => (0xFFC040, new Vector3(1, 0.6f, 0.1f)),
            3 => (0x50F080, new Vector3(0.15f, 1, 0.35f)),
            _ => (0xFF4838, new Vector3(1, 0.15f, 0.1f)),
        };
        // At the origin of Well, this disc lies above the water at 0.36, and its radius of 0.75
        // puts the edge inside the stone, so no gap shows at the wall.
        model.Add(Surfaces.Plain, mesh => mesh.Loft(20, 1, Circle(0.55f, 0.75f), Circle(0.56f, 0.01f)), colour, gloss: 0.2f, glow: 1.6f)
            .Emit(ParticleRecipes.CrystalGlow(colour, 1.6f), new(0, 0.7f, 0))
            .Emit(ParticleRecipes.Glitter, new(0, 1.1f, 0))
            .Light(new(0, 1.4f, 0), light * 3, 8);
    }

    /// <summary>Two walls and a mossy roof over a well with blue light. It is open to the south.</summary>
    public static void WellHouse(ModelBuilder model)
    {
        model.Add(Surfaces.FieldStone, mesh =>
            {
                foreach (int side in BothSides)
                {
                    mesh.Box(new(side * 2.75f, 1.7f, 0), new(0.25f, 1.8f, 2.7f), 0.25f);
                    // A triangle: the width shrinks with 1 - v, from 6 m at height 3.45 to a point
                    // at 5.25. It starts 0.05 below the wall top at 3.5 to leave no slit. The
                    // planes at 2.5 and 3 continue the two faces of the wall, and the inner one is
                    // flipped because it is seen from the other direction.
                    foreach (bool isInside in (bool[])[false, true])   // the gable
                        mesh.Sheet(4, 3, (u, v) => new(side * (isInside ? 2.5f : 3), 3.45f + 1.8f * v, (1 - 2 * u) * side * 3 * (1 - v)),
                            (u, v) => new((1 - 2 * u) * 3 * (1 - v) * -0.25f, (3.45f + 1.8f * v) * -0.25f), flipped: isInside);
                }
                // The basin has no floor. The glowing disc further down closes it at 0.93, with
                // radius 1.1 against an inner wall of 1.08, so a smaller disc would open a gap.
                mesh.Loft(28, 0.5f, Circle(0, 1.35f), Circle(0.8f, 1.3f), Circle(0.86f, 1.42f),
                    Circle(1.0f, 1.42f), Circle(1.0f, 1.08f), Circle(0.5f, 1.07f));
                // Two steps on the open side: tops at 0.16 and 0.09, overlapping between z 2.1 and
                // 2.35.
                mesh.Box(new(0, 0.07f, 1.9f), new(1.7f, 0.09f, 0.45f), 0.3f);
                mesh.Box(new(0, 0.03f, 2.5f), new(2.1f, 0.06f, 0.4f), 0.3f);
            }, 0xA8A8A6, gloss: 0.8f)
            .Add(Surfaces.Wood, mesh =>
            {
                foreach (int end in BothSides)
                    mesh.Box(new(0, 3.5f, end * 2.5f), new(2.98f, 0.13f, 0.13f));
                // The axle is 2.7 long to each side and the walls begin at 2.5, so its ends are
                // buried in the stone.
                mesh.Box(new(0, 2.7f, 0), new(2.7f, 0.11f, 0.11f));
                // Turns the upright loft so that the drum lies along x, then lifts it to the axle.
                // With the factors swapped, the drum would swing round the origin. The boxes above
                // come first because they must not be turned.
                mesh.Transform = Matrix4x4.CreateRotationZ(PI / 2) * Matrix4x4.CreateTranslation(0, 2.7f, 0);
                mesh.Loft(12, 1, Circle(-0.5f, 0.05f), Circle(-0.5f, 0.24f), Circle(0.5f, 0.24f), Circle(0.5f, 0.05f));
            }, 0x8A7058, gloss: 0.3f)
            .Add(Surfaces.Cloth, mesh => mesh.Box(new(0.1f, 1.85f, 0.2f), new(0.02f, 0.85f, 0.02f)), 0xB8A888)
            .Add(Surfaces.Roof, mesh =>
            {
                // The quarter turn lays the z axis of the roof builder along x, the direction in
                // which the gables face.
                mesh.Transform = Matrix4x4.CreateRotationY(PI / 2);
                GabledRoof.Build(mesh, 3.3f, 3.35f, 5.3f, -3.02f, 3.02f);   // not wider, because there are houses on both sides
            }, 0x8CA078, gloss: 0.25f)
            .Add(Surfaces.Plain, mesh => mesh.Loft(28, 1, Circle(0.93f, 1.1f), Circle(0.95f, 0.6f), Circle(0.96f, 0.01f)), 0x58A8FF, gloss: 0.9f, glow: 1.9f)
            .Add(Surfaces.Glass, mesh =>
            {
                for (int stream = 0; stream < 9; stream++)   // water that flows over the edge
                {
                    // The random values depend on the stream number, and the second argument gives
                    // the angle a value of its own, separate from the width.
                    float width = 0.05f + 0.07f * model.RandomValue(stream);
                    // Fans the streams out round the +z side, the open one: stream 0 starts from
                    // -1.08 radians, stream 8 from 1.08.
                    mesh.Transform = Matrix4x4.CreateRotationY((stream - 4) * 0.27f + 0.2f * model.RandomValue(stream, 1));
                    // Starts at 1.03, just above the rim at 1.0, and falls with v squared to 0.03.
                    // Meanwhile it moves outwards from 1.4 to 1.52, to clear the rim's radius of
                    // 1.42, and narrows from 1.6 to 0.6 times its width. Adding the stream number
                    // to the sine keeps neighbours from waving in step.
                    mesh.Sheet(2, 8, (u, v) => new((u - 0.5f) * width * (1.6f - v) + 0.02f * Sin(v * 8 + stream), 1.03f - v * v, 1.4f + 0.12f * v),
                        (u, v) => new(u * 0.3f, v), flipped: true);
                }
            }, 0xA8CCE8, gloss: 1, glow: 0.25f, isTwoSided: true)
            .Emit(ParticleRecipes.Glitter with { StartSpread = 0.9f, Colour = (0x80C0FF, 0x2A78FF),
                Velocity = new(0, 0.9f, 0), Life = 1.6f, PerSecond = 16 }, new(0, 1, 0))
            .Emit(ParticleRecipes.CrystalGlow(0x2A78FF, 1.4f), new(0, 1.5f, 0))
            .Light(new(0, 1.9f, 0), ModelColours.WellLight * 2.8f, 13)
            .Light(new(0, 1.5f, 2.6f), ModelColours.WellLight * 1.4f, 15);
    }

    /// <summary>
    /// Used at the top of the fountain's column. Without the spread, an upward speed of 1.7 against
    /// a gravity of 6.4 is used up after about 0.27 s of the 0.85 s of life, so a drop mostly
    /// falls.
    /// </summary>
    static readonly ParticleRecipe Spray = new(Sprites.Dot)
    {
        PerSecond = 90, Life = 0.85f, Size = (0.045f, 0.03f), Colour = (0xD8ECFF, 0x90B8E0), Alpha = 0.5f,
        RingRadius = 0.06f, SpeedOutwards = 1.15f, Velocity = new(0, 1.7f, 0), SpeedSpread = 0.22f, Gravity = 6.4f,
    };

    /// <summary>Five metres wide, with a thin column that doesn't block the view. The water is a separate model.</summary>
    public static void Fountain(ModelBuilder model)
    {
        model.Add(Surfaces.Rock, mesh =>
        {
            // The rim between radius 2.28 and 2.5 carries the fish, and the floor at 0.1 to 0.12
            // carries the coins.
            mesh.Loft(40, 0.5f,
                Circle(-0.1f, 2.62f), Circle(0.1f, 2.62f), Circle(0.16f, 2.46f), Circle(0.5f, 2.4f), Circle(0.6f, 2.56f), Circle(0.72f, 2.58f),
                Circle(0.74f, 2.5f), Circle(0.74f, 2.28f), Circle(0.7f, 2.22f), Circle(0.12f, 2.16f), Circle(0.1f, 0.02f));
            // The column stays at least 0.2 thick up to height 1.1, which hides the hole of that
            // radius in the middle of FountainWater. Its tip at 2.16 is where the spray starts.
            mesh.Loft(16, 0.5f, Circle(0.1f, 0.5f), Circle(0.3f, 0.46f), Circle(0.42f, 0.28f),
                Circle(1.1f, 0.2f), Circle(1.7f, 0.17f), Circle(1.78f, 0.26f), Circle(1.9f, 0.52f),
                Circle(1.96f, 0.56f), Circle(1.97f, 0.5f), Circle(1.88f, 0.12f), Circle(2.14f, 0.07f), Circle(2.16f, 0.01f));
            mesh.Box(new(0, 0.25f, 1.7f), new(0.95f, 0.2f, 0.35f), 0.5f, taper: 0.95f);   // a block to stand on while repairing the fourth fish
        }, 0xD8D2C6, gloss: 0.55f);
        // Each fish is moved out to the rim first and then turned round the centre by -90, 0 or 90
        // degrees, which leaves the +z side free. At 0.72 its foot sinks slightly into the rim at
        // 0.74.
        for (int fish = 0; fish < 3; fish++)   // the fourth fish is a separate model
            AddFish(model, new(0, 0.72f, 0), Matrix4x4.CreateTranslation(0, 0, -2.38f) * Matrix4x4.CreateRotationY((fish - 1) * PI / 2), 1);
        model.Add(Surfaces.Metal, mesh =>
            {
                for (int coin = 0; coin < 60; coin++)
                {
                    // Steps of 2.4 radians, close to the golden angle, scatter the coins without
                    // visible spokes.
                    float angle = coin * 2.4f, distance = 0.7f + 1.35f * model.RandomValue(coin);
                    // The tilt comes before the move, so a coin tips about its own centre. Tilted
                    // by 0.15 radians, its edge drops only 0.009, which keeps a coin at 0.13 above
                    // the floor.
                    mesh.Transform = Matrix4x4.CreateRotationX((model.RandomValue(coin, 1) - 0.5f) * 0.3f)
                        * Matrix4x4.CreateTranslation(Cos(angle) * distance, 0.13f, Sin(angle) * distance);
                    mesh.Sheet(8, 1, (u, v) => new(Sin(u * Tau) * 0.06f * (1 - v), 0, Cos(u * Tau) * 0.06f * (1 - v)), (u, v) => new(u, v));
                }
            }, 0xD8A850, gloss: 0.9f, glow: 0.12f)
            .Emit(Spray, new(0, 2.15f, 0))
            .Light(new(0, 1.2f, 0), new Vector3(0.45f, 0.62f, 0.85f) * 1.4f, 6)
            .Shadow(2.9f, 0.4f);
    }

    /// <param name="heightAboveWater">Height of the fish above the water that it spits into, in metres. 0 for the basin of the fountain.</param>
    static void AddFish(ModelBuilder model, Vector3 position, Matrix4x4 transform, float size, float heightAboveWater = 0)
    {
        // Puts the body's own coordinates on top of the wave: scale, nose up by 0.18 radians,
        // lift, then the caller's placement. The wave and the jet use the plain transform and
        // multiply by size themselves.
        Matrix4x4 fishTransform = Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationX(-0.18f)
            * Matrix4x4.CreateTranslation(0, 0.42f * size, 0) * transform;
        model.Add(Surfaces.Rock, mesh =>
            {
                mesh.Transform = transform;
                mesh.Loft(10, 0.5f,
                    Circle(-0.02f, 0.2f * size), Circle(0.1f * size, 0.13f * size), Circle(0.3f * size, 0.11f * size), Circle(0.4f * size, 0.02f));
                // The extra quarter turn lays the loft along z, from the tail at -0.42 to the lips
                // at 0.38. The last two rings go back inside to hollow out the mouth.
                mesh.Transform = Matrix4x4.CreateRotationX(PI / 2) * fishTransform;
                mesh.Loft(14, 0.6f, Oval(-0.42f, 0.03f, 0.06f), Oval(-0.3f, 0.07f, 0.11f), Oval(-0.05f, 0.14f, 0.2f), Oval(0.16f, 0.15f, 0.2f),
                    Oval(0.32f, 0.1f, 0.12f), Oval(0.38f, 0.11f, 0.12f), Oval(0.37f, 0.05f, 0.05f), Oval(0.2f, 0.01f, 0.01f));
                mesh.Transform = fishTransform;
                foreach (int side in BothSides)
                {
                    mesh.Beam(new(0, 0, -0.36f), new(0, side * 0.24f, -0.58f), 0.025f, 0.07f);
                    mesh.Beam(new(side * 0.12f, -0.02f, 0.06f), new(side * 0.3f, -0.12f, -0.08f), 0.02f, 0.06f);
                    mesh.Ball(new(side * 0.12f, 0.08f, 0.2f), new(0.035f), 8);
                }
                mesh.Beam(new(0, 0.16f, 0.1f), new(0, 0.28f, -0.14f), 0.02f, 0.07f);
            }, 0xC8C6BE, gloss: 0.55f, position: position)
            .Add(Surfaces.Glass, mesh =>
            {
                mesh.Transform = transform;
                const int Segments = 9;
                // The time until the jet meets the water, from solving 0.47 * size + 0.55d -
                // 1.25d² = -heightAboveWater; 0.22 is half of 0.55 / 1.25 and 0.05 is about its
                // square. Size 1.25 and height 0.72 give about 1.27. In the fountain the time is
                // fixed at 1.
                float distance = heightAboveWater > 0 ? 0.22f + Sqrt(0.05f + (0.47f * size + heightAboveWater) / 1.25f) : 1,
                    forwardSpeed = heightAboveWater > 0 ? 0.55f : 1.05f;
                // Starts at the mouth, 0.47 up and 0.42 forward times size. These numbers don't
                // follow fishTransform, so a change of tilt or lift there must be repeated here.
                Vector3 JetPoint(float t) =>
                    new(0, 0.47f * size + 0.55f * t * distance - 1.25f * t * t * distance * distance, (0.42f + forwardSpeed * t * distance) * size);
                // Each piece runs 15% into the next, which closes the joints where the curve
                // bends.
                for (int segment = 0; segment < Segments; segment++)
                    mesh.Beam(JetPoint(segment / (float)Segments), JetPoint((segment + 1.15f) / Segments), 0.028f + 0.004f * segment, 0.022f);
            }, 0xA8CCE8, gloss: 1, glow: 0.25f, position: position);
    }

    /// <summary>A separate model, so that it can sink.</summary>
    public static void FountainWater(ModelBuilder model) => model
        .Add(Surfaces.Water, mesh => mesh.Sheet(24, 8, (u, v) =>
        {
            // The factors 6 and 4 on the turn are whole numbers, so ripples and texture meet where
            // u = 1 returns to u = 0.
            float angle = u * Tau, distance = 0.2f + 1.98f * v;
            return new(Cos(angle) * distance, 0.012f * Sin(angle * 6 + v * 20), Sin(angle) * distance);
        }, (u, v) => new(u * 4, v * 1.5f)), 0xFFFFFF, gloss: 1, isTwoSided: true)
        .Emit(ParticleRecipes.Glitter with { StartSpread = 1.5f }, new(0, 0.06f, 0));

    /// <summary>A stone fish on a stone wave. It spits water forwards.</summary>
    public static void StoneFish(ModelBuilder model)
    {
        float heightAboveWater = model.Variant == 1 ? 1.2f : 0.72f;   // on a wall, or on the edge of a basin
        AddFish(model, default, Matrix4x4.Identity, 1.25f, heightAboveWater);
        model.Add(Surfaces.Water, mesh =>
        {
            // The origin is at the foot of the fish, so the water lies below it. The jet lands
            // about 1.40 forward from 0.72 m and 1.51 from 1.2 m, so one place at 1.45 suits both
            // heights.
            mesh.Transform = Matrix4x4.CreateTranslation(0, 0.02f - heightAboveWater, 1.45f);
            mesh.Loft(20, 1, Oval(0, 0.55f, 0.42f), Oval(0.02f, 0.5f, 0.38f),
                Oval(0.015f, 0.3f, 0.22f), Oval(0.05f, 0.16f, 0.12f), Oval(0.02f, 0.02f, 0.02f));
        }, 0x9CA4A4, gloss: 1);
        model.Light(new(0, 0.5f, 0.9f), new Vector3(0.5f, 0.7f, 0.95f) * 0.9f, 3.5f);
    }

    public static void FrozenFountain(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh => mesh.Loft(32, 0.5f, Circle(-0.1f, 2f), Circle(0.1f, 2f), Circle(0.5f, 1.85f), Circle(0.62f, 1.95f),
            Circle(0.64f, 1.7f), Circle(0.5f, 1.6f), Circle(0.5f, 0.02f)), 0x9AB0B8, gloss: 0.6f)
        .Add(Surfaces.Glass, mesh =>
        {
            mesh.Loft(10, 1, Circle(0.4f, 0.4f), Circle(1.2f, 0.22f), Circle(2.2f, 0.14f), Circle(2.7f, 0.03f));
            for (int jet = 0; jet < 14; jet++)
            {
                // Not the height that a jet reaches: the slope in the formula below takes 0.525
                // off halfway, so 2.1 passes there at 1.575.
                float angle = jet * Tau / 14, radius = 1 + 0.4f * model.RandomValue(jet), top = 2.1f + 0.7f * model.RandomValue(jet, 1);
                Vector3 previous = new(0, 1.6f, 0);
                for (int segment = 1; segment <= 6; segment++)
                {
                    // The arch term is zero at t = 1, so every jet ends at 1.6 - 1.05 = 0.55, just
                    // above the basin floor at 0.5, whatever its top.
                    float t = segment / 6f;
                    Vector3 next =
                        new(Sin(angle) * radius * t, 1.6f + (top - 1.6f) * 4 * t * (1 - t) - 1.05f * t, Cos(angle) * radius * t);
                    mesh.Beam(previous, next, 0.06f - 0.03f * t, 0.05f);
                    previous = next;
                }
            }
        }, 0x9AE4EC, gloss: 1, glow: 0.35f)
        .Light(new(0, 2.4f, 1.6f), Colours.Linear(0x50F0B0) * 4, 10)
        .Shadow(2.2f);
}
