/*
 * Builds an oak from two meshes, a bark trunk with branches and a leafy crown, and can hang
 * lanterns in it. Build takes one size from the model and the variant as seed, and hands both to
 * BuildTrunk and BuildCrown, so that the branches end among the balls. BuildWithLanterns calls
 * Build first and then adds its parts at fixed places that do not scale with that size. The trunk
 * and crown methods draw into the mesh they are given and change its Tint; BuildTrunk also sets
 * Transform and resets it.
 */
using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>An oak. Its crown consists of dark balls that are covered with leaves.</summary>
static class Oak
{
    public static void Build(ModelBuilder model)
    {
        float size = 1.05f + 0.3f * model.RandomValue(1);
        model.Add(Surfaces.Bark, mesh => BuildTrunk(mesh, size, model.Variant), gloss: 0.15f)
            .Add(Surfaces.Leaf, mesh => BuildCrown(mesh, size, model.Variant, balls: 27, leaves: 130,
                new(0.52f, 0.62f, 0.26f), new(0.90f, 0.60f, 0.24f)), gloss: 0.1f, isTwoSided: true);
    }

    /// <summary>An oak with a lantern for each of the dead. The lowest one is new and not lit.</summary>
    public static void BuildWithLanterns(ModelBuilder model)
    {
        Build(model);
        (float x, float y, float z)[] hooks = [(1.7f, 2.9f, 0.7f), (-1.5f, 3.2f, 1.2f), (0.5f, 3.3f, 1.9f), (-0.9f, 2.7f, -1.6f),
            (1.3f, 3.4f, -1.3f), (-2.2f, 2.8f, -0.2f), (2.3f, 3.5f, -0.3f), (-0.4f, 2.5f, 1.6f)];
        // The last hook counts as the new one, so the lowest place (height 2.5) has to stay at the
        // end of the list.
        for (int hook = 0; hook < hooks.Length; hook++)
        {
            Vector3 position = new(hooks[hook].x, hooks[hook].y, hooks[hook].z);
            bool isNew = hook == hooks.Length - 1;
            model.Add(Surfaces.Metal, mesh =>
                {
                    // Roof, base, hanging rod and four posts. With half sizes, the posts span
                    // -0.01 to 0.23, which is just the gap between base and roof.
                    mesh.Box(new(0, 0.26f, 0), new(0.1f, 0.03f, 0.1f), 1, taper: 0.4f);
                    mesh.Box(new(0, -0.03f, 0), new(0.09f, 0.02f, 0.09f));
                    mesh.Box(new(0, 0.75f, 0), new(0.006f, 0.48f, 0.006f));
                    foreach (int x in BothSides)
                        foreach (int z in BothSides)
                            mesh.Box(new(x * 0.08f, 0.11f, z * 0.08f), new(0.01f, 0.12f, 0.01f));
                }, isNew ? 0xA88A50 : 0x403A36, gloss: 0.7f, position: position)
                .Add(Surfaces.Plain, mesh => mesh.Box(new(0, 0.09f, 0), new(0.05f, 0.08f, 0.05f)),
                    isNew ? 0x2A2A30 : 0xFFC878, gloss: 0.3f, glow: isNew ? 0 : 3.5f, position: position);
            if (!isNew)
                model.Emit(ParticleRecipes.LampGlow with { Size = (0.7f, 0.8f) }, position + new Vector3(0, 0.1f, 0));
        }
        // These two lights serve the whole tree. They are not tied to the hooks, so they have to
        // be moved by hand if the lanterns move.
        model.Light(new(1, 2.4f, 1.6f), ModelColours.LanternLight * 5, 9).Light(new(-1.4f, 2.5f, -1), ModelColours.LanternLight * 4, 8);
    }

    public static void BuildTrunk(MeshBuilder mesh, float size, int seed)
    {
        mesh.Tint = Colours.Rgb(0x8C7A68);
        // Starts below the ground, so that no gap shows on uneven floor, and ends in a tiny ring
        // that closes the top. The x offsets make the trunk lean.
        mesh.Loft(10, 0.5f,
            Circle(-0.2f, 0.62f * size), Circle(0.12f, 0.40f * size), Circle(0.6f * size, 0.28f * size), Circle(1.7f * size, 0.23f * size, x: 0.08f),
            Circle(3.0f * size, 0.19f * size, x: 0.2f), Circle(3.1f * size, 0.01f, x: 0.2f));
        for (int branch = 0; branch < 5; branch++)
        {
            // Steps of 2.4 radians (about 137 degrees) keep branches apart: without the seed they
            // point to 0, 2.4, 4.8, 0.92 and 3.32.
            float angle = branch * 2.4f + seed, tilt = 0.65f + 0.4f * Noise.Hash(branch, 4, seed);
            // The order matters: tilt the upright branch, turn it around the trunk, then lift it
            // to its height. Moving it first would swing it around the origin.
            mesh.Transform = Matrix4x4.CreateRotationX(tilt) * Matrix4x4.CreateRotationY(angle)
                * Matrix4x4.CreateTranslation(0.1f, (1.9f + 0.2f * branch) * size, 0);
            mesh.Loft(6, 0.5f, Circle(-0.1f, 0.13f * size), Circle(0.9f * size, 0.09f * size), Circle(1.7f * size, 0.03f * size),
                Circle(1.72f * size, 0.005f));
        }
        mesh.Transform = Matrix4x4.Identity;
    }

    /// <param name="balls">Number of balls in the crown.</param>
    /// <param name="leaves">Number of leaves on each ball. Those inside a neighbouring ball are left out.</param>
    public static void BuildCrown(MeshBuilder mesh, float size, int seed, int balls, int leaves, Vector3 summer, Vector3 autumn)
    {
        var random = new Random(seed);
        float RandomOffset() => random.NextSingle() * 2 - 1;
        // All balls are placed before any is drawn, because the leaf test below compares each leaf
        // with the whole crown.
        var crown = new (Vector3 centre, Vector3 radius, Vector3 colour)[balls];
        for (int ball = 0; ball < balls; ball++)
        {
            float angle = ball * 2.4f, distance = ball == 0 ? 0 : 0.55f + 1.25f * Noise.Hash(ball, 6, seed);
            // The farther out a ball is, the less it can rise, which gives a dome. For a hash of
            // 1, the height is 5.9 at distance 0 but 4.2 at distance 1.8.
            float height = 3.0f + 2.3f * Noise.Hash(ball, 1, seed) * (1.25f - distance * 0.4f), radius = 0.62f + 0.36f * Noise.Hash(ball, 2, seed);
            if (ball == balls - 1)
                (distance, height, radius) = (0, 4.2f, 1.15f);   // fills the middle, where some crowns would have a hole
            Vector3 colour = Vector3.Lerp(summer, autumn, Noise.Hash(ball, 3, seed)) * (0.8f + 0.12f * (height - 3));
            crown[ball] = (new Vector3(Sin(angle) * distance, height, Cos(angle) * distance) * size,
                new Vector3(1, 0.78f, 1) * radius * size, colour);
        }

        foreach (var (centre, radius, colour) in crown)
        {
            // Radius factor for a direction. The sheet and the leaves both use it, so leaves
            // follow the bumps; adding the centre gives each ball its own pattern.
            float Bumps(Vector3 direction) => 0.66f + 0.3f * Noise.Solid(direction * 2.4f + centre + new Vector3(20));
            mesh.Tint = colour;
            mesh.Sheet(9, 6, (u, v) =>
            {
                // Stops just short of the poles, so that the first and last rows do not shrink to
                // a point.
                float latitude = (v - 0.5f) * PI * 0.998f;
                Vector3 direction = new(Cos(latitude) * Sin(u * Tau), Sin(latitude), Cos(latitude) * Cos(u * Tau));
                return centre + direction * radius * Bumps(direction);
            }, (u, v) => new(u * 2, v), brightness: (_, v) => 0.34f + 0.46f * v);   // darker at the bottom
            for (int leaf = 0; leaf < leaves; leaf++)
            {
                Vector3 direction = Vector3.Normalize(new(RandomOffset(), RandomOffset() * 0.9f + 0.15f, RandomOffset()));
                Vector3 leafStart = centre + direction * radius * (Bumps(direction) - 0.09f + 0.07f * random.NextSingle());
                // Leaves lie flat on the crown, because those that stick out look like thorns.
                Vector3 hangDirection = new(RandomOffset(), RandomOffset() - 0.8f, RandomOffset());
                float brightness = 0.7f + 0.25f * direction.Y + 0.35f * random.NextSingle();
                // Dividing by the radius turns the other ball into a unit sphere; 0.55 is a
                // squared distance, so about 0.74 of the radius. All random numbers of a leaf are
                // drawn before this, so a skipped leaf does not change the later ones.
                if (crown.Any(other => other.centre != centre && ((leafStart - other.centre) / other.radius).LengthSquared() < 0.55f))
                    continue;
                // Removes the part that points out of the ball, which leaves a direction along its
                // surface.
                Vector3 leafDirection = Vector3.Normalize(hangDirection - direction * Vector3.Dot(hangDirection, direction)) * size;
                Vector3 halfWidth = Vector3.Cross(direction, leafDirection) * 0.06f,
                    widestPoint = leafStart + leafDirection * 0.07f + direction * 0.03f * size;
                mesh.Tint = colour * brightness;
                // Two triangles share the widest line, one to the tip and one back to the start.
                // The second swaps the corners to keep the same winding.
                mesh.Blade(widestPoint - halfWidth, widestPoint + halfWidth, leafStart + leafDirection * 0.19f, direction);
                mesh.Blade(widestPoint + halfWidth, widestPoint - halfWidth, leafStart, direction);
            }
        }
    }
}
