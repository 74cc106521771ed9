namespace Engine.Desktop;

/// <summary>A timber house: stone foot, plastered walls, beams, lit windows and a smoking chimney.</summary>
sealed class House(float halfWidth, float halfDepth, float wallHeight, int wallTint)
{
    const float FootHeight = 0.8f;
    const float RoofOverhang = 0.45f;
    const float LampReach = 7;

    static readonly int[] BothSides = [-1, 1];
    static readonly float[] Posts = [-1, -0.33f, 0.33f, 1];
    static readonly Vector3 LampColour = new Vector3(1, 0.55f, 0.2f) * 4;

    readonly float eaves = FootHeight + wallHeight;
    readonly float gable = halfWidth * 0.62f;
    readonly float windowHeight = FootHeight + wallHeight * 0.28f;

    public void AddTo(Scene scene, float x, float z, float yaw)
    {
        Vector3 place = Meadow.Foot(x, z);
        scene.Add(Surfaces.FieldStone, place, yaw, BuildFootAndChimney, gloss: 0.15f);
        scene.Add(Surfaces.Plaster, place, yaw, BuildWalls, wallTint, 0.15f);
        scene.Add(Surfaces.Roof, place, yaw, BuildRoof, gloss: 0.15f);
        scene.Add(Surfaces.Wood, place, yaw, BuildBeams, 0x8A6A50, 0.15f);
        scene.Add(Surfaces.Plain, place, yaw, BuildWindows, 0xFFB040, 0.1f, glow: 2.2f);
        scene.Add(Surfaces.Wood, place, yaw, BuildWindowFrames, 0x6A4A34, 0.15f);

        Vector3 OnHouse(float right, float up, float forward) =>
            place + Vector3.Transform(new(right, up, forward), Matrix4x4.CreateRotationY(yaw));
        scene.Particles.Emitters.Add(new(ParticleRecipes.ChimneySmoke, OnHouse(halfWidth * 0.45f, eaves + gable * 1.45f, halfDepth * -0.4f)));
        scene.Lights.Add(new(OnHouse(halfWidth * -0.5f, 1.7f, halfDepth + 1), LampColour, LampReach, default, x) { IsFixed = true });
    }

    /// <summary>The same house as a thing in a level.</summary>
    public void Build(ModelBuilder model) => model
        .Add(Surfaces.FieldStone, BuildFootAndChimney, gloss: 0.15f)
        .Add(Surfaces.Plaster, BuildWalls, wallTint, 0.15f)
        .Add(Surfaces.Roof, BuildRoof, gloss: 0.15f)
        .Add(Surfaces.Wood, BuildBeams, 0x8A6A50, 0.15f)
        .Add(Surfaces.Plain, BuildWindows, 0x1A1410, 0.1f)
        .Add(Surfaces.Wood, BuildWindowFrames, 0x6A4A34, 0.15f);

    /// <summary>Fire came in through the roof. The beams still stand, out of habit.</summary>
    public void BuildBurnt(ModelBuilder model) => model
        .Add(Surfaces.FieldStone, BuildFootAndChimney, 0x9A9088, 0.15f)
        .Add(Surfaces.Wood, BuildBeams, 0x3A2E28, 0.15f)
        .Add(Surfaces.Wood, BuildRafters, 0x2E2622, 0.1f)
        .Add(Surfaces.Plaster, mesh => mesh.Box(new(-halfWidth * 0.5f, FootHeight + wallHeight * 0.3f, halfDepth - 0.05f), new(halfWidth * 0.45f, wallHeight * 0.3f, 0.05f), 0.2f), 0x7A6E62, 0.1f)
        .Add(Surfaces.Ember, mesh => mesh.Ball(new(0.6f, 0.9f, 0.2f), new(0.9f, 0.2f, 0.7f), 9), 0xC05020, 0.1f, glow: 0.6f)
        .Emit(ParticleRecipes.ChimneySmoke, new(0.6f, 1.2f, 0))
        .Light(new(0.6f, 1.5f, 0.6f), new Vector3(1, 0.35f, 0.12f) * 3, 8);

    void BuildRafters(MeshBuilder mesh)
    {
        for (int rafter = 0; rafter < 5; rafter++)
            foreach (int side in BothSides)
            {
                if ((rafter * 3 + side) % 4 == 0)
                    continue;   // this one has fallen
                mesh.Transform = Matrix4x4.CreateRotationZ(side * 0.55f) * Matrix4x4.CreateTranslation(side * halfWidth * 0.5f, eaves + gable * 0.5f, (rafter / 2f - 1) * halfDepth);
                mesh.Box(Vector3.Zero, new(halfWidth * 0.62f, 0.07f, 0.06f));
            }
    }

    void BuildFootAndChimney(MeshBuilder mesh)
    {
        mesh.Box(new(0, 0.4f, 0), new(halfWidth + 0.08f, 0.5f, halfDepth + 0.08f), 0.25f);
        mesh.Box(new(halfWidth * 0.45f, eaves + gable * 0.8f, halfDepth * -0.4f), new(0.32f, gable * 0.62f, 0.32f), 0.25f);
    }

    void BuildWalls(MeshBuilder mesh)
    {
        mesh.Box(new(0, FootHeight + wallHeight / 2, 0), new(halfWidth, wallHeight / 2, halfDepth), 0.2f);
        foreach (int side in BothSides)
            mesh.Sheet(6, 6, (u, v) =>
            {
                float x = (2 * u - 1) * halfWidth;
                return new(x * side, eaves + v * gable * (1 - Math.Abs(x) / halfWidth), side * halfDepth);
            }, (u, v) => new(u, v));
    }

    void BuildRoof(MeshBuilder mesh)
    {
        float reach = halfWidth + RoofOverhang, lowest = eaves - 0.35f, rise = gable + 0.38f, halfLength = halfDepth + 0.5f;
        foreach (int side in BothSides)
        {
            mesh.Sheet(12, 8,
                (u, v) => new(side * reach * (1 - v), lowest + rise * v + 0.05f * Sin(u * 5 + halfWidth * 3), side * (1 - 2 * u) * halfLength),
                (u, v) => new(u * 1.6f, 1 - v));
            mesh.Sheet(4, 2,
                (u, v) => new(side * reach * (1 - u), lowest + rise * u - 0.16f * (1 - v), halfLength),
                (u, v) => new(u, v * 0.1f), flipped: side > 0);
        }
    }

    void BuildBeams(MeshBuilder mesh)
    {
        float middle = FootHeight + wallHeight / 2;
        foreach (int side in BothSides)
        {
            foreach (float post in Posts)
            {
                mesh.Box(new(post * (halfWidth - 0.09f), middle, side * (halfDepth + 0.02f)), new(0.10f, wallHeight / 2, 0.05f));
                mesh.Box(new(side * (halfWidth + 0.02f), middle, post * (halfDepth - 0.09f)), new(0.05f, wallHeight / 2, 0.10f));
            }
            foreach (float height in (float[])[0.9f, FootHeight + wallHeight * 0.52f, eaves])
            {
                mesh.Box(new(0, height, side * (halfDepth + 0.03f)), new(halfWidth + 0.03f, 0.10f, 0.05f));
                mesh.Box(new(side * (halfWidth + 0.02f), height, 0), new(0.05f, 0.10f, halfDepth + 0.03f));
            }
        }

        mesh.Box(new(0, 1.55f, halfDepth + 0.04f), new(0.5f, 1.0f, 0.06f));   // the door
        foreach (int side in BothSides)
        {
            mesh.Transform = Matrix4x4.CreateRotationZ(side * -0.75f)
                * Matrix4x4.CreateTranslation(side * halfWidth * 0.66f, FootHeight + wallHeight * 0.76f, halfDepth + 0.02f);
            mesh.Box(Vector3.Zero, new(0.07f, wallHeight * 0.32f, 0.04f));
        }
    }

    void BuildWindows(MeshBuilder mesh)
    {
        foreach (int side in BothSides)
        {
            mesh.Box(new(side * halfWidth * 0.66f, windowHeight, halfDepth + 0.03f), new(halfWidth * 0.17f, wallHeight * 0.15f, 0.03f));
            mesh.Box(new(side * (halfWidth + 0.02f), windowHeight, 0.1f), new(0.03f, wallHeight * 0.15f, halfDepth * 0.22f));
        }
    }

    void BuildWindowFrames(MeshBuilder mesh)
    {
        foreach (int side in BothSides)
        {
            Vector3 middle = new(side * halfWidth * 0.66f, windowHeight, halfDepth + 0.07f);
            mesh.Box(middle, new(0.03f, wallHeight * 0.16f, 0.03f));
            mesh.Box(middle, new(halfWidth * 0.18f, 0.03f, 0.03f));
            mesh.Box(middle + new Vector3(0, wallHeight * -0.16f, 0.02f), new(halfWidth * 0.21f, 0.05f, 0.08f));
        }
    }
}
