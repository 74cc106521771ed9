/*
 * Assembles a house from a few random measures that are drawn once per instance and shared by the
 * part builders, so walls, timber, roof and windows fit together at different sizes. The static
 * methods create an instance and choose its parts: BuildLit and BuildDark go through Build with
 * different panes, while BuildBurnt combines the base and bare timber with parts of its own. The
 * door faces +z, and heights are stacked from BaseHeight over Eaves to Ridge.
 */
namespace Engine.Desktop;

/// <summary>A timber-framed house with a stone base and a steep roof. The variant decides its size and colour.</summary>
sealed class House(ModelBuilder model)
{
    public const int DarkPane = 0x1C2430;
    const float BaseHeight = 0.55f, Overhang = 0.5f, Beam = 0.085f;

    static readonly int[] Plasters = [0xFFFFFF, 0xF0DCBC, 0xE4E0D8, 0xFFE8CC];

    /// <summary>
    /// The different arguments keep the three measures independent. Values of 0.5 give 2.6, 2.85
    /// and 2.7, hence eaves at 3.25 and a ridge at 6.24.
    /// </summary>
    readonly float halfWidth = 2.3f + 0.6f * model.RandomValue(1), halfDepth = 2.5f + 0.7f * model.RandomValue(2), wallHeight = 2.5f + 0.4f * model.RandomValue(3);
    /// <summary>
    /// A value of 0.7 gives index 2. The remainder maps a value of exactly 1 to index 0 instead of
    /// running past the array.
    /// </summary>
    readonly int plaster = Plasters[(int)(model.RandomValue(4) * 4) % 4];

    float Eaves => BaseHeight + wallHeight;
    /// <summary>
    /// Tying the rise to the width keeps the slope at 1.15 for all houses, and a wider house
    /// becomes taller. The timber below the roof has its numbers matched to this slope.
    /// </summary>
    float Ridge => Eaves + halfWidth * 1.15f;

    /// <summary>A house with light in the windows and smoke above the chimney.</summary>
    public static void BuildLit(ModelBuilder model)
    {
        // The instance is kept because lights and smoke are placed with the same measures as the
        // walls.
        var house = new House(model);
        house.Build(windowColour: 0xFF9C3A, windowGlow: 1.1f);
        // The lights hang 0.9 outside the front and right walls near the windows. Smoke starts 1
        // above the Chimney point, which is 0.5 above the top of the chimney cap.
        model.Light(new(-house.halfWidth * 0.5f, 1.8f, house.halfDepth + 0.9f), new Vector3(1, 0.50f, 0.17f) * 2.4f, 7)
            .Light(new(house.halfWidth + 0.9f, 1.8f, 0), new Vector3(1, 0.50f, 0.17f) * 1.5f, 6)
            .Emit(ParticleRecipes.ChimneySmoke, house.Chimney + new Vector3(0, 1, 0));
    }

    /// <summary>A house without light and smoke.</summary>
    public static void BuildDark(ModelBuilder model) => new House(model).Build(windowColour: DarkPane, windowGlow: 0);

    void Build(int windowColour, float windowGlow) => model
        .Add(Surfaces.FieldStone, BuildBaseAndChimney, gloss: 0.15f)
        .Add(Surfaces.Plaster, BuildWalls, plaster, gloss: 0.15f)
        .Add(Surfaces.Roof, BuildRoof, gloss: 0.3f)
        .Add(Surfaces.Wood, mesh => BuildTimber(mesh, hasWalls: true), 0x9A8672, gloss: 0.15f)
        .Add(Surfaces.Wood, BuildDoorAndShutters, 0xB08A68, gloss: 0.2f)
        .Add(Surfaces.Window, BuildPanes, windowColour, gloss: 0.6f, windowGlow)
        .Add(Surfaces.Wood, BuildWindowBars, 0x8A7460, gloss: 0.15f);

    /// <summary>A burnt house, of which beams and some walls remain.</summary>
    public static void BuildBurnt(ModelBuilder model)
    {
        // Takes the same measures as an intact house but leaves out roof, door and windows. Timber
        // is built without walls, so the backs of its beams are kept.
        var house = new House(model);
        model.Add(Surfaces.FieldStone, house.BuildBaseAndChimney, 0xA49C94, gloss: 0.15f)
            .Add(Surfaces.Wood, mesh => house.BuildTimber(mesh, hasWalls: false), 0x4A443E, gloss: 0.2f)
            .Add(Surfaces.Wood, house.BuildCharredRafters, 0x3A3632, gloss: 0.2f)
            .Add(Surfaces.Plaster, house.BuildRemainingWalls, 0x8A7E70, gloss: 0.1f)
            .Add(Surfaces.Rock, house.BuildAshes, 0x3C3A3A, gloss: 0.1f)
            .Add(Surfaces.Ember, mesh => mesh.Ball(new(0.6f, 0.45f, 0.2f), new(0.9f, 0.25f, 0.7f), 9), 0xC05020, gloss: 0.1f, glow: 0.6f)
            .Emit(ParticleRecipes.ChimneySmoke, new(0.6f, 1, 0))
            .Emit(ParticleRecipes.Ember, new(0.5f, 0.8f, 0.2f))
            .Light(new(0.6f, 1.3f, 0.4f), new Vector3(1, 0.32f, 0.10f) * 4, 8);
    }

    /// <summary>
    /// Reference point just above the ridge, to the right and behind the middle. The shaft, its cap
    /// and the smoke are all placed from here.
    /// </summary>
    Vector3 Chimney => new(halfWidth * 0.48f, Ridge + 0.15f, halfDepth * -0.35f);

    void BuildBaseAndChimney(MeshBuilder mesh)
    {
        // Centre and half height are chosen so that the top stays at BaseHeight while the bottom
        // reaches 0.8 below the ground.
        mesh.Box(new(0, BaseHeight / 2 - 0.4f, 0), new(halfWidth + 0.1f, BaseHeight / 2 + 0.4f, halfDepth + 0.1f), 0.25f);
        // The shaft runs from the ground through the house to 0.4 above the Chimney point. The cap
        // starts at 0.34, so the two overlap.
        mesh.Box(Chimney with { Y = Chimney.Y / 2 + 0.2f }, new(0.36f, Chimney.Y / 2 + 0.2f, 0.36f), 0.25f);
        mesh.Box(Chimney + new Vector3(0, 0.42f, 0), new(0.45f, 0.08f, 0.45f), 0.25f);
        mesh.Box(new(0, -0.27f, halfDepth + 0.45f), new(0.75f, 0.53f, 0.4f), 0.25f);   // the doorstep
    }

    void BuildWalls(MeshBuilder mesh)
    {
        // Used for the box and the gables alike, so the plaster keeps one scale across the eaves.
        const float TextureScale = 0.2f;
        mesh.Box(new(0, BaseHeight + wallHeight / 2, 0), new(halfWidth, wallHeight / 2, halfDepth), TextureScale);
        // The gables are grids squeezed into triangles. Multiplying x by the side reverses the
        // back one, so that it faces outwards too.
        foreach (int side in BothSides)
            mesh.Sheet(8, 6, (u, v) =>
            {
                // Runs from -halfWidth to halfWidth. The height shrinks linearly towards the
                // edges: u = 0.75 gives half of halfWidth and therefore half of the gable height.
                float x = (2 * u - 1) * halfWidth;
                return new(x * side, Eaves + v * (Ridge - Eaves) * (1 - Math.Abs(x) / halfWidth), side * halfDepth);
            }, (u, v) => new Vector2((2 * u - 1) * halfWidth, -v * (Ridge - Eaves) * (1 - Math.Abs(2 * u - 1))) * TextureScale);
    }

    void BuildRoof(MeshBuilder mesh)
    {
        // Continues the slope past the wall: 1.15 * 0.5 = 0.575. Lowering the eaves by this amount
        // makes the line of the roof pass through the top of the wall. GabledRoof raises it by
        // 0.12 and lets it sag by up to 0.10, so it stays just above the gable.
        float length = halfDepth + Overhang, belowWall = (Ridge - Eaves) / halfWidth * Overhang;
        GabledRoof.Build(mesh, halfWidth + Overhang, Eaves - belowWall, Ridge, -length, length);
    }

    void BuildTimber(MeshBuilder mesh, bool hasWalls)
    {
        // Equals the thickness of the tiles in GabledRoof, so the sloping beams end up under the
        // roof instead of inside it.
        const float BelowRoof = 0.16f;
        float overhang = hasWalls ? Overhang : 0;   // without a roof, nothing holds beams outside of the walls
        float sideHeight = wallHeight - 0.1f;       // the roof slopes down above the beams on the sides
        foreach (int side in BothSides)
        {
            float frontZ = side * (halfDepth + 0.04f), sideX = side * (halfWidth + 0.04f), behindPanesZ = side * (halfDepth + 0.02f);
            // With walls, the inner faces of the timber cannot be seen and are marked as hidden. A
            // burnt house passes a zero vector, because its beams are visible from behind.
            Vector3 toFrontWall = hasWalls ? new(0, 0, -side) : default, toSideWall = hasWalls ? new(-side, 0, 0) : default;
            // Posts -2 and 2 end flush with the corners, since Beam is subtracted first. The
            // others divide the wall into four equal bays.
            for (int post = -2; post <= 2; post++)
            {
                mesh.Box(new(post * (halfWidth - Beam) / 2, BaseHeight + wallHeight / 2, frontZ),
                    new(Beam, wallHeight / 2, 0.04f), hiddenSide: toFrontWall);
                mesh.Box(new(sideX, BaseHeight + sideHeight / 2, post * (halfDepth - Beam) / 2),
                    new(0.04f, sideHeight / 2, Beam), hiddenSide: toSideWall);
            }
            foreach (float height in (float[])[BaseHeight + 0.06f, BaseHeight + wallHeight * 0.56f, Eaves - 0.08f])
            {
                mesh.Box(new(0, height, frontZ), new(halfWidth + 0.06f, Beam, 0.05f), hiddenSide: toFrontWall);
                // The top rail at Eaves - 0.08 would rise above the shortened side posts. The
                // minimum lowers it to Eaves - 0.15 and leaves the two lower rails where they are.
                mesh.Box(new(sideX, Math.Min(height, BaseHeight + sideHeight - 0.05f), 0),
                    new(0.05f, Beam, halfDepth + 0.06f), hiddenSide: toSideWall);
            }
            foreach (int half in BothSides)
            {
                mesh.Beam(new(half * halfWidth * 0.98f, BaseHeight + 0.1f, behindPanesZ),
                    new(half * halfWidth * 0.52f, BaseHeight + wallHeight * 0.54f, behindPanesZ), 0.05f, 0.07f);
                mesh.Beam(new(half * halfWidth * 0.5f, Eaves, behindPanesZ),
                    new(half * halfWidth * 0.30f, Eaves + (Ridge - Eaves) * 0.4f, behindPanesZ), 0.05f, 0.07f);
                // Beams along the edges of the gable. Going outwards by 0.65 of the overhang and
                // down by 0.76 of it follows the slope closely, as 0.65 * 1.15 is about 0.75.
                mesh.Beam(
                    new(half * (halfWidth + overhang * 0.65f), Eaves - overhang * 0.76f - BelowRoof, side * (halfDepth + overhang - 0.08f)),
                    new(0, Ridge - BelowRoof, side * (halfDepth + overhang - 0.08f)), 0.05f, 0.11f);
            }
            // At 0.4 of its height the gable has a half width of 0.6 * halfWidth, so 0.56 just
            // fits. The upright post below starts at this height, 0.66 - 0.26.
            mesh.Box(new(0, Eaves + (Ridge - Eaves) * 0.4f, frontZ), new(halfWidth * 0.56f, Beam, 0.04f), hiddenSide: toFrontWall);
            mesh.Box(new(0, Eaves + (Ridge - Eaves) * 0.66f, frontZ), new(Beam, (Ridge - Eaves) * 0.26f, 0.03f), hiddenSide: toFrontWall);
        }
    }

    void BuildDoorAndShutters(MeshBuilder mesh)
    {
        float front = halfDepth + 0.07f;
        mesh.Box(new(0, BaseHeight + 0.98f, front), new(0.5f, 0.98f, 0.05f), 0.6f);
        mesh.Box(new(0, BaseHeight + 2.06f, front + 0.25f), new(0.75f, 0.05f, 0.32f));
        foreach (int side in BothSides)
        {
            mesh.Beam(new(side * 0.62f, BaseHeight + 1.6f, front), new(side * 0.62f, BaseHeight + 2.02f, front + 0.42f), 0.04f, 0.04f);
            // The shutters begin 0.58 - 0.20 = 0.38 from the centre of the window, which leaves
            // 0.02 beside a pane of half width 0.36.
            foreach (int edge in BothSides)
                mesh.Box(new(side * halfWidth * 0.70f + edge * 0.58f, WindowHeight, front), new(0.20f, 0.46f, 0.03f), 0.6f);
            mesh.Box(new(side * halfWidth * 0.70f, WindowHeight - 0.56f, front + 0.1f), new(0.46f, 0.09f, 0.12f));
        }
    }

    /// <summary>
    /// Shared by shutters, panes and bars, which would drift apart if one of them used its own
    /// height.
    /// </summary>
    float WindowHeight => BaseHeight + wallHeight * 0.52f;
    Vector3 GableWindow => new(0, Eaves + (Ridge - Eaves) * 0.20f, halfDepth + 0.05f);

    /// <summary>The panes lie in front of the beam that runs around the house.</summary>
    void BuildPanes(MeshBuilder mesh)
    {
        foreach (int side in BothSides)
        {
            // The front of the pane is at halfDepth + 0.11, and the rail behind it ends at
            // halfDepth + 0.09. Moving either by more than 0.02 would let the rail cut through the
            // glass.
            mesh.Box(new(side * halfWidth * 0.70f, WindowHeight, halfDepth + 0.08f), new(0.36f, 0.42f, 0.03f));
            mesh.Box(new(side * (halfWidth + 0.08f), WindowHeight, halfDepth * 0.25f), new(0.03f, 0.40f, 0.40f));
        }
        mesh.Box(GableWindow, new(0.24f, 0.26f, 0.03f));
    }

    void BuildWindowBars(MeshBuilder mesh)
    {
        foreach (int side in BothSides)
        {
            // The bars are centred 0.12 outside the wall, so their backs dip 0.01 into the panes
            // and can be hidden.
            Vector3 frontWindow = new(side * halfWidth * 0.70f, WindowHeight, halfDepth + 0.12f),
                sideWindow = new(side * (halfWidth + 0.12f), WindowHeight, halfDepth * 0.25f),
                toFrontWall = new(0, 0, -1), toSideWall = new(-side, 0, 0);
            mesh.Box(frontWindow, new(0.022f, 0.42f, 0.02f), hiddenSide: toFrontWall);
            mesh.Box(frontWindow, new(0.36f, 0.022f, 0.02f), hiddenSide: toFrontWall);
            mesh.Box(sideWindow, new(0.02f, 0.40f, 0.022f), hiddenSide: toSideWall);
            mesh.Box(sideWindow, new(0.02f, 0.022f, 0.40f), hiddenSide: toSideWall);
            // One pass of the loop adds an upright and a horizontal piece of the frame, at the
            // left and bottom or at the right and top.
            mesh.Box(GableWindow + new Vector3(side * 0.27f, 0, 0.02f), new(0.045f, 0.34f, 0.04f));
            mesh.Box(GableWindow + new Vector3(0, side * 0.29f, 0.02f), new(0.31f, 0.045f, 0.045f));
        }
        mesh.Box(GableWindow + new Vector3(0, 0, 0.04f), new(0.022f, 0.26f, 0.02f));
        mesh.Box(GableWindow + new Vector3(0, 0, 0.04f), new(0.24f, 0.022f, 0.02f));
    }

    // ---- Burnt house ----

    void BuildCharredRafters(MeshBuilder mesh)
    {
        for (int rafter = 0; rafter < 6; rafter++)
            foreach (int side in BothSides)
            {
                // Rafters are spread evenly from the back to the front: number 1 has z = -0.6 *
                // halfDepth.
                float chance = model.RandomValue(rafter, side + 5), z = (rafter / 2.5f - 1) * halfDepth;
                Vector3 bottom = new(side * halfWidth, Eaves, z), top = new(0, Ridge, z);
                // Above 0.72 the rafter has fallen. Otherwise the value sets how much is left: 0
                // leaves 0.45 of the length, 0.2 leaves 0.67, and from 0.5 on it reaches the
                // ridge.
                if (chance > 0.72f)
                    mesh.Beam(new(side * 0.2f, 0.2f, z * 0.7f), bottom, 0.07f, 0.07f);   // a fallen rafter, which leans on the wall
                else
                    mesh.Beam(bottom, Vector3.Lerp(bottom, top, 0.45f + 0.55f * Math.Min(1, chance * 2)), 0.07f, 0.08f);
            }
    }

    void BuildRemainingWalls(MeshBuilder mesh)
    {
        // Centre and half height use the same fraction, so the remains stand on the base. They
        // reach 0.6, 0.44 and 0.8 of the wall height.
        mesh.Box(new(-halfWidth * 0.5f, BaseHeight + wallHeight * 0.3f, halfDepth - 0.03f), new(halfWidth * 0.46f, wallHeight * 0.3f, 0.05f), 0.2f);
        mesh.Box(new(halfWidth - 0.03f, BaseHeight + wallHeight * 0.22f, -halfDepth * 0.4f), new(0.05f, wallHeight * 0.22f, halfDepth * 0.5f), 0.2f);
        mesh.Box(new(halfWidth * 0.2f, BaseHeight + wallHeight * 0.4f, -halfDepth + 0.03f), new(halfWidth * 0.7f, wallHeight * 0.4f, 0.05f), 0.2f);
    }

    void BuildAshes(MeshBuilder mesh)
    {
        // Most of this flat mound is inside the base, and about 0.2 of it shows above the edge.
        mesh.Ball(new(0.2f, BaseHeight - 0.15f, 0), new(halfWidth * 0.85f, 0.35f, halfDepth * 0.85f), 12, 2);
        for (int lump = 0; lump < 12; lump++)
            mesh.Ball(new((model.RandomValue(lump) - 0.5f) * 2 * halfWidth, BaseHeight + 0.05f,
                (model.RandomValue(lump, 1) - 0.5f) * 2 * halfDepth), new(0.3f, 0.18f, 0.25f), 6);
    }
}
