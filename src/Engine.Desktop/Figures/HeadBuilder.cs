using static Engine.Desktop.Ring;

namespace Engine.Desktop;

sealed class HeadBuilder(Body body) : LimbBuilder(body)
{
    readonly bool isOrc = body.Kind == BodyKind.Orc;
    readonly bool isLizard = body.Kind == BodyKind.Lizard;
    readonly bool isSkeleton = body.Kind == BodyKind.Skeleton;

    bool IsHuman => !isOrc && !isLizard && !isSkeleton;

    public void AddTo(Limb spine)
    {
        Limb head = Joint("head", spine, 0, 0.315f, isOrc ? 0.045f : 0.005f);

        HeadShape(head, Surfaces.Skin, body.Skin, 0.25f, BuildFace);
        if (IsHuman)
            AddHumanEyes(head);
        else
            AddGlowingEyes(head);

        if (isSkeleton)
            HeadShape(head, Surfaces.Plain, 0x060506, 0, BuildSkullHoles);
        if (isOrc)
            AddTusksAndCrest(head);
        if (IsHuman)
            AddHair(head);
        AddHat(head);
    }

    void HeadShape(Limb head, Surface surface, int colour, float gloss, Action<MeshBuilder> build, float glow = 0) =>
        Shape(head, surface, colour, gloss, build, glow, scale: body.Head);

    void BuildFace(MeshBuilder mesh)
    {
        BuildSkull(mesh);
        foreach (int side in BothSides)
        {
            mesh.Ball(new(side * 0.0225f, isOrc ? 0.094f : 0.0955f, 0.0565f), new(0.0165f, isOrc ? 0.0105f : 0.0060f, 0.0105f), 10, 2);   // brow
            mesh.Ball(new(side * 0.033f, 0.056f, 0.044f), new(0.014f, 0.011f, 0.014f), 10, 2);   // cheekbone
        }

        if (isLizard)
            BuildSnout(mesh);
        else if (!isSkeleton)
            BuildNose(mesh);

        if (isOrc)
            BuildPointedEars(mesh);
        else if (IsHuman)
            foreach (int side in BothSides)
                mesh.Ball(new(side * 0.0565f, 0.068f, 0), new(0.008f, 0.017f, 0.011f), 8, 2);
    }

    void BuildSkull(MeshBuilder mesh)
    {
        float jaw = isOrc ? 1.25f : isSkeleton ? 0.88f : 1;
        mesh.Loft(20, 2,
            Oval(-0.012f, 0.004f, 0.004f, 0.036f),
            Oval(-0.008f, 0.020f * jaw, 0.020f, 0.034f),
            Oval(0.018f, 0.040f * jaw, 0.042f, 0.018f),
            Oval(0.050f, 0.051f * (jaw + 1) / 2, 0.055f, 0.009f),
            Oval(0.082f, 0.0555f, 0.0615f, 0.003f),
            Oval(0.115f, 0.0555f, 0.0630f, -0.002f),
            Oval(0.142f, 0.044f, 0.050f, -0.006f),
            Oval(0.157f, 0.022f, 0.026f, -0.007f),
            Oval(0.161f, 0.002f, 0.002f, -0.007f));
    }

    void BuildNose(MeshBuilder mesh) => mesh.Loft(8, 3,
        Oval(0.040f, 0.003f, 0.003f, 0.066f),
        Oval(0.045f, isOrc ? 0.017f : 0.0115f, 0.012f, 0.0665f),
        Oval(0.062f, 0.0085f, 0.011f, 0.0655f),
        Oval(0.088f, 0.0055f, 0.007f, 0.0600f),
        Oval(0.092f, 0.001f, 0.001f, 0.058f));

    static void BuildSnout(MeshBuilder mesh) => mesh.Loft(14, 3,
        Oval(0.015f, 0.010f, 0.010f, 0.060f),
        Oval(0.020f, 0.034f, 0.070f, 0.062f),
        Oval(0.046f, 0.034f, 0.074f, 0.058f),
        Oval(0.068f, 0.028f, 0.050f, 0.045f),
        Oval(0.085f, 0.010f, 0.010f, 0.030f));

    static void BuildPointedEars(MeshBuilder mesh)
    {
        foreach (int side in BothSides)
            mesh.Loft(8, 3,
                Oval(0.050f, 0.001f, 0.001f, -0.010f, side * 0.055f),
                Oval(0.075f, 0.013f, 0.010f, -0.014f, side * 0.078f),
                Oval(0.100f, 0.007f, 0.006f, -0.022f, side * 0.108f),
                Oval(0.118f, 0.001f, 0.001f, -0.030f, side * 0.128f));
    }

    void AddHumanEyes(Limb head)
    {
        // The whites are grey: pure white stares.
        HeadShape(head, Surfaces.Plain, 0x8F857A, 0.2f, mesh =>
            BuildPair(mesh, new(0.0215f, 0.0795f, 0.0565f), new(0.0098f, 0.0052f, 0.0075f), 10));
        HeadShape(head, Surfaces.Plain, body.HasBeard ? 0x1C1512 : 0x1A2418, 0.9f, mesh =>
            BuildPair(mesh, new(0.0210f, 0.0795f, 0.0612f), new(0.0056f, 0.0054f, 0.0040f), 8));
    }

    void AddGlowingEyes(Limb head)
    {
        int colour = isSkeleton ? 0x60C8FF : isLizard ? 0xFFD020 : 0xFFA030;
        Vector3 place = isLizard ? new(0.040f, 0.0795f, 0.046f) : new(0.0215f, 0.0795f, 0.0610f);
        HeadShape(head, Surfaces.Plain, colour, 0.5f, mesh => BuildPair(mesh, place, new(0.0075f, 0.0055f, 0.0050f), 8), glow: 2.5f);
    }

    static void BuildPair(MeshBuilder mesh, Vector3 place, Vector3 radius, int sides)
    {
        foreach (int side in BothSides)
            mesh.Ball(place with { X = side * place.X }, radius, sides);
    }

    static void BuildSkullHoles(MeshBuilder mesh)
    {
        BuildPair(mesh, new(0.0225f, 0.078f, 0.055f), new(0.0150f, 0.0140f, 0.0100f), 10);
        mesh.Ball(new(0, 0.052f, 0.063f), new(0.007f, 0.009f, 0.006f), 8);
        for (int tooth = -3; tooth <= 3; tooth++)
            mesh.Box(new(tooth * 0.0075f, 0.012f, 0.060f - tooth * tooth * 0.0011f), new(0.0012f, 0.011f, 0.004f));
    }

    void AddTusksAndCrest(Limb head)
    {
        HeadShape(head, Surfaces.Skin, 0xE9DCB4, 0.5f, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Loft(7, 3,
                    Round(0.018f, 0.009f, 0.062f, side * 0.026f),
                    Round(0.040f, 0.008f, 0.074f, side * 0.031f),
                    Round(0.068f, 0.001f, 0.076f, side * 0.034f));
        });
        HeadShape(head, Surfaces.Cloth, 0x17110F, 0.2f, mesh => mesh.Loft(8, 3,
            Oval(0.115f, 0.012f, 0.045f),
            Oval(0.150f, 0.014f, 0.060f, -0.012f),
            Oval(0.185f, 0.006f, 0.045f, -0.030f),
            Oval(0.200f, 0.001f, 0.020f, -0.050f)));
    }

    void AddHair(Limb head)
    {
        HeadShape(head, Surfaces.Cloth, body.Hair, 0.2f, mesh =>
        {
            mesh.Ball(new(0, 0.100f, -0.016f), new(0.0640f, 0.068f, 0.0665f), 16, 2);
            if (body.HasBeard)
                BuildBeard(mesh);
            else
                BuildLongHair(mesh);
        });
        if (!body.HasBeard)
            HeadShape(head, Surfaces.Skin, 0xA04840, 0.4f, BuildLips);
    }

    static void BuildLips(MeshBuilder mesh) => mesh.Ball(new(0, 0.0275f, 0.0560f), new(0.0135f, 0.0046f, 0.0075f), 10);

    static void BuildBeard(MeshBuilder mesh)
    {
        mesh.Loft(14, 3,
            Oval(-0.045f, 0.004f, 0.004f, 0.046f),
            Oval(-0.020f, 0.024f, 0.020f, 0.044f),
            Oval(0.012f, 0.042f, 0.036f, 0.030f),
            Oval(0.034f, 0.0505f, 0.040f, 0.016f),
            Oval(0.060f, 0.0535f, 0.022f, 0.004f),
            Oval(0.062f, 0.040f, 0.010f));
        foreach (int side in BothSides)
            mesh.Loft(8, 3,
                Oval(0.022f, 0.002f, 0.002f, 0.060f, side * 0.024f),
                Oval(0.030f, 0.010f, 0.007f, 0.062f, side * 0.016f),
                Oval(0.037f, 0.010f, 0.007f, 0.064f, side * 0.009f),
                Oval(0.040f, 0.002f, 0.002f, 0.064f, side * 0.006f));
    }

    static void BuildLongHair(MeshBuilder mesh)
    {
        mesh.Loft(14, 3,
            Oval(-0.055f, 0.034f, 0.012f, -0.050f),
            Oval(-0.030f, 0.056f, 0.022f, -0.046f),
            Oval(0.030f, 0.066f, 0.036f, -0.034f),
            Oval(0.100f, 0.058f, 0.040f, -0.026f),
            Oval(0.130f, 0.020f, 0.020f, -0.020f));
        foreach (int side in BothSides)
            mesh.Loft(8, 3,
                Oval(-0.020f, 0.004f, 0.006f, 0.018f, side * 0.056f),
                Oval(0.020f, 0.013f, 0.020f, 0.016f, side * 0.060f),
                Oval(0.085f, 0.014f, 0.024f, 0.016f, side * 0.055f),
                Oval(0.125f, 0.012f, 0.020f, 0.010f, side * 0.040f));
    }

    void AddHat(Limb head)
    {
        if (body.Hat == Hat.Brim)
            HeadShape(head, Surfaces.Leather, body.Trim, 0.25f, mesh => mesh.Loft(20, 3,
                Oval(0.108f, 0.060f, 0.060f),
                Oval(0.106f, 0.125f, 0.115f),
                Oval(0.113f, 0.128f, 0.118f),
                Oval(0.122f, 0.072f, 0.072f),
                Oval(0.165f, 0.062f, 0.064f),
                Oval(0.178f, 0.040f, 0.046f),
                Oval(0.172f, 0.002f, 0.002f)));

        if (body.Hat == Hat.Hood)
            foreach (bool isLining in (bool[])[false, true])
                HeadShape(head, Surfaces.Cloth, body.Cloth, 0.1f, mesh => BuildHood(mesh, isLining));
    }

    static void BuildHood(MeshBuilder mesh, bool isLining) => mesh.Sheet(20, 10, (u, v) =>
    {
        float opening = float.Lerp(0.55f, 0.95f, Sin(v * PI));
        float around = opening + u * (Tau - 2 * opening), up = 2.68f * v - 1.15f, radius = isLining ? 0.086f : 0.092f;
        float overhang = Math.Max(0, v - 0.7f) * 0.05f * Cos(around);
        return new(
            Sin(around) * radius * Cos(up) * 0.95f,
            0.062f + radius * 1.22f * Sin(up),
            Cos(around) * radius * Cos(up) * 1.1f + 0.012f + overhang);
    }, (u, v) => new(u * 2, v), flipped: isLining);
}
