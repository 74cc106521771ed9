namespace Engine.Desktop;

/// <summary>Skeletons and skulls.</summary>
static class Bones
{
    const int Ivory = 0xD2C6A8;

    /// <summary>A skeleton that sits on the floor and leans against the wall behind it.</summary>
    public static void Corpse(ModelBuilder model) => model
        .Add(Surfaces.Smooth, BuildTorso, Ivory, gloss: 0.3f)
        .Add(Surfaces.Smooth, BuildLimbs, Ivory, gloss: 0.3f)
        .Add(Surfaces.Smooth, mesh => AddSkull(mesh,
            Matrix4x4.CreateRotationZ(0.28f) * Matrix4x4.CreateRotationX(0.45f) * Matrix4x4.CreateTranslation(0.06f, 1.02f, -0.18f)), Ivory, gloss: 0.35f)
        .Add(Surfaces.Cloth, BuildRags, 0x5C4A40, gloss: 0.05f, isTwoSided: true)
        .Light(new(0, 1.1f, 0.5f), new Vector3(1, 0.72f, 0.42f) * 0.8f, 3)
        .Shadow(0.9f, 0.6f);

    /// <summary>The origin is the centre of the skull, which looks along z.</summary>
    public static void AddSkull(MeshBuilder mesh, Matrix4x4 transform)
    {
        Vector3 baseTint = mesh.Tint;
        mesh.Transform = transform;
        mesh.Ball(new(0, 0.02f, -0.02f), new(0.105f, 0.11f, 0.13f), 12);
        mesh.Box(new(0, -0.055f, 0.065f), new(0.062f, 0.05f, 0.045f), 1, taper: 1.15f);
        mesh.Box(new(0, -0.125f, 0.055f), new(0.055f, 0.022f, 0.045f), 1, taper: 1.1f);
        mesh.Tint = new(0.05f, 0.04f, 0.04f);
        foreach (int side in BothSides)
            mesh.Ball(new(side * 0.043f, -0.005f, 0.092f), new(0.030f, 0.032f, 0.026f), 7);
        mesh.Box(new(0, -0.047f, 0.108f), new(0.012f, 0.018f, 0.006f));
        for (int tooth = -2; tooth <= 2; tooth++)
            mesh.Box(new(tooth * 0.022f, -0.10f, 0.107f), new(0.003f, 0.022f, 0.006f));
        mesh.Tint = baseTint;
        mesh.Transform = Matrix4x4.Identity;
    }

    static readonly Vector3 Hips = new(0, 0.14f, -0.18f), Neck = new(0.04f, 0.90f, -0.26f);

    static void BuildTorso(MeshBuilder mesh)
    {
        for (int joint = 0; joint < 11; joint++)
            mesh.Ball(Vector3.Lerp(Hips, Neck, joint / 10f) - new Vector3(0, 0, 0.03f), new(0.032f, 0.030f, 0.04f), 6);
        mesh.Ball(Hips, new(0.17f, 0.08f, 0.10f), 9);
        for (int rib = 0; rib < 7; rib++)
        {
            float t = 0.42f + rib * 0.072f, width = 0.11f + 0.075f * Sin(rib * 0.38f + 0.5f);
            Vector3 centre = Vector3.Lerp(Hips, Neck, t);
            mesh.Sheet(14, 4, (u, v) =>
            {
                float angle = (u * 1.72f + 0.14f) * PI, tubeAngle = v * Tau;
                Vector3 direction = new(Sin(angle), -0.18f * (1 - Cos(angle)), Cos(angle));
                return centre + direction * new Vector3(width, width, width * 0.85f)
                    + new Vector3(0, 0, width * 0.55f) + (direction * Cos(tubeAngle) + new Vector3(0, Sin(tubeAngle), 0)) * 0.014f;
            }, (u, v) => new(u, v));
        }
        mesh.Beam(new(0.03f, 0.62f, 0.03f), new(0.04f, 0.86f, -0.07f), 0.025f, 0.012f);
    }

    static void BuildLimbs(MeshBuilder mesh)
    {
        foreach (int side in BothSides)
        {
            Vector3 hip = Hips + new Vector3(side * 0.12f, -0.02f, 0.04f), knee = side > 0 ? new(0.34f, 0.44f, 0.34f) : new(-0.30f, 0.08f, 0.42f);
            Vector3 ankle = side > 0 ? new(0.30f, 0.05f, 0.62f) : new(-0.42f, 0.06f, 0.92f);
            AddBone(mesh, hip, knee, 0.034f);
            AddBone(mesh, knee, ankle, 0.028f);
            AddBone(mesh, ankle, ankle + new Vector3(side * 0.03f, 0.01f, 0.16f), 0.022f);
            Vector3 shoulder = Neck + new Vector3(side * 0.19f, -0.06f, 0.04f), elbow = new(side * 0.36f, 0.46f, -0.05f),
                hand = side > 0 ? new(0.32f, 0.40f, 0.28f) : new(-0.50f, 0.05f, 0.15f);
            AddBone(mesh, Neck + new Vector3(side * 0.02f, -0.05f, 0.03f), shoulder, 0.016f);
            AddBone(mesh, shoulder, elbow, 0.025f);
            AddBone(mesh, elbow, hand, 0.020f);
            for (int finger = 0; finger < 4; finger++)
                AddBone(mesh, hand, hand + new Vector3((finger - 1.5f) * 0.025f, -0.025f, 0.11f), 0.008f);
        }
    }

    /// <summary>Thin in the middle, with a knob at each end.</summary>
    static void AddBone(MeshBuilder mesh, Vector3 from, Vector3 to, float thickness)
    {
        mesh.Beam(from, to, thickness * 0.62f, thickness * 0.62f);
        mesh.Ball(from, new(thickness), 6);
        mesh.Ball(to, new(thickness), 6);
    }

    static void BuildRags(MeshBuilder mesh)
    {
        mesh.Sheet(14, 6, (u, v) =>
        {
            float angle = (u * 1.3f + 0.35f) * PI, edgeOffset = v < 0.1f ? 0.07f * Sin(u * 40) : 0;
            Vector3 centre = Vector3.Lerp(Hips, Neck, 0.10f + v * 0.62f);
            return centre + new Vector3(Sin(angle) * (0.25f - 0.04f * v), edgeOffset, Cos(angle) * 0.17f + 0.02f);
        }, (u, v) => new(u * 2, v));
        mesh.Sheet(10, 5, (u, v) => new((2 * u - 1) * 0.33f + 0.04f * Sin(v * 9),
            0.03f + 0.05f * Sin(u * 7 + v * 3) * Sin(u * 7 + v * 3) + 0.09f * (1 - v), -0.15f + v * 0.62f), (u, v) => new(u * 2, v), flipped: true);
    }
}
