using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Everything that walks on two legs: townsmen, guards, orcs, lizards and skeletons.</summary>
sealed class PersonBuilder(Body body) : LimbBuilder(body)
{
    const int Steel = 0x70767E;
    const int Brass = 0xD0A040;

    readonly float breadth = body.Breadth, belly = body.Belly, arms = body.Arms, legs = body.Legs;
    readonly bool isOrc = body.Kind == BodyKind.Orc;
    readonly bool isGuard = body.Kind == BodyKind.Guard;
    readonly bool isLizard = body.Kind == BodyKind.Lizard;
    readonly bool isSkeleton = body.Kind == BodyKind.Skeleton;

    bool HasBareChest => isOrc || isLizard;

    public Limb Build()
    {
        Limb root = Joint("root", null, 0, 0, 0);
        Limb hips = Joint("hips", root, 0, 0.49f, 0);
        Limb spine = Joint("spine", hips, 0, 0.04f, 0);

        BuildChest(spine);
        BuildSkirtAndBelt(hips);
        new HeadBuilder(body).AddTo(spine);
        foreach (int side in BothSides)
        {
            BuildArm(spine, side);
            BuildLeg(hips, side);
        }
        if (isLizard)
            BuildTailAndSpikes(hips, spine);
        return root;
    }

    void BuildChest(Limb spine)
    {
        if (isSkeleton)
            Shape(spine, Surfaces.Skin, body.Skin, 0.2f, BuildRibcage);
        else
            Shape(spine, HasBareChest ? Surfaces.Skin : Surfaces.Cloth, HasBareChest ? body.Skin : body.Cloth, 0.25f, BuildTorso);

        if (isOrc)
        {
            Shape(spine, Surfaces.Skin, body.Skin, 0.25f, BuildChestMuscles);
            Shape(spine, Surfaces.Leather, body.Trim, 0.3f, BuildStrap);
        }
        if (isGuard)
            Shape(spine, Surfaces.Metal, Steel, 0.85f, BuildBreastplate);
        if (!HasBareChest && !isSkeleton)
            Shape(spine, Surfaces.Cloth, body.Trim, 0.1f, BuildCollar);
    }

    void BuildTorso(MeshBuilder mesh) => mesh.Loft(18, 4,
        Oval(-0.070f, 0.01f, 0.01f),
        Oval(-0.060f, 0.095f * breadth, 0.075f * belly),
        Oval(0.000f, 0.100f * breadth, 0.085f * belly, 0.006f * belly),
        Oval(0.080f, 0.104f * breadth, 0.084f * belly, 0.006f),
        Oval(0.170f, 0.128f * breadth, 0.088f),
        Oval(0.235f, 0.136f * breadth, 0.075f, -0.006f),
        Oval(0.275f, 0.085f * breadth, 0.056f, -0.004f),
        Oval(0.310f, 0.046f, 0.044f),
        Oval(0.340f, 0.040f, 0.040f));

    void BuildRibcage(MeshBuilder mesh)
    {
        mesh.Loft(8, 5,
            Round(-0.05f, 0.02f, -0.03f),
            Round(0.1f, 0.018f, -0.035f),
            Round(0.25f, 0.018f, -0.03f),
            Round(0.33f, 0.016f));
        for (int rib = 0; rib < 6; rib++)
        {
            float height = 0.085f + rib * 0.030f, width = 0.074f + 0.022f * Sin((rib + 1) * 0.52f);
            mesh.Sheet(18, 5, (u, v) =>
            {
                float around = (u - 0.5f) * 5.6f + PI, radius = width + 0.0075f * Cos(v * Tau);
                return new(
                    Sin(around) * radius * 1.12f,
                    height + 0.015f * Cos(around) + 0.0085f * Sin(v * Tau),
                    Cos(around) * radius * 0.82f - 0.004f);
            }, (u, v) => new(u * 2, v), flipped: true);
        }
        BuildBreastbone(mesh);
    }

    void BuildBreastbone(MeshBuilder mesh)
    {
        mesh.Loft(8, 4,
            Oval(0.10f, 0.002f, 0.002f, 0.070f),
            Oval(0.11f, 0.010f, 0.006f, 0.074f),
            Oval(0.24f, 0.012f, 0.006f, 0.066f),
            Oval(0.25f, 0.002f, 0.002f, 0.064f));
        mesh.Loft(8, 4,
            Oval(0.238f, 0.13f * breadth, 0.010f),
            Oval(0.244f, 0.135f * breadth, 0.014f),
            Oval(0.256f, 0.12f * breadth, 0.010f));
    }

    void BuildChestMuscles(MeshBuilder mesh)
    {
        foreach (int side in BothSides)
            mesh.Ball(new(side * 0.052f * breadth, 0.196f, 0.050f), new(0.062f * breadth, 0.036f, 0.034f), 12, 2);
    }

    void BuildStrap(MeshBuilder mesh) => mesh.Sheet(28, 2, (u, v) =>
    {
        float around = u * Tau, height = 0.135f + 0.085f * Sin(around + 0.35f) + (v - 0.5f) * 0.034f;
        float up = Math.Clamp((height - 0.05f) / 0.17f, 0, 1);
        return new(
            Sin(around) * (float.Lerp(0.108f, 0.146f, up) * breadth + 0.004f),
            height,
            Cos(around) * (float.Lerp(0.094f * belly, 0.097f, up) + 0.012f));
    }, (u, v) => new(u * 5, v * 0.4f));

    void BuildBreastplate(MeshBuilder mesh) => mesh.Loft(18, 3,
        Oval(0.050f, 0.108f, 0.088f),
        Oval(0.055f, 0.116f * breadth, 0.098f),
        Oval(0.130f, 0.130f * breadth, 0.106f, 0.004f),
        Oval(0.210f, 0.140f * breadth, 0.094f),
        Oval(0.250f, 0.110f * breadth, 0.070f),
        Oval(0.252f, 0.050f, 0.050f));

    void BuildCollar(MeshBuilder mesh) => mesh.Loft(16, 4,
        Oval(0.262f, 0.085f * breadth, 0.060f),
        Oval(0.264f, 0.092f * breadth, 0.068f),
        Oval(0.285f, 0.072f, 0.062f),
        Oval(0.312f, 0.056f, 0.054f),
        Oval(0.313f, 0.044f, 0.044f));

    void BuildSkirtAndBelt(Limb hips)
    {
        Shape(hips, Surfaces.Cloth, isOrc ? body.Trim : body.Cloth, 0.1f, mesh => mesh.Loft(18, 4,
            Oval(-0.15f, 0.135f * breadth, 0.118f * belly),
            Oval(-0.14f, 0.140f * breadth, 0.122f * belly),
            Oval(-0.05f, 0.115f * breadth, 0.096f * belly),
            Oval(0.04f, 0.104f * breadth, 0.089f * belly),
            Oval(0.05f, 0.090f, 0.070f)));
        Shape(hips, Surfaces.Leather, body.Trim, 0.3f, mesh => mesh.Loft(18, 5,
            Oval(0.022f, 0.100f * breadth, 0.085f * belly),
            Oval(0.024f, 0.113f * breadth, 0.099f * belly),
            Oval(0.058f, 0.113f * breadth, 0.099f * belly),
            Oval(0.060f, 0.100f * breadth, 0.085f * belly)));
        Shape(hips, Surfaces.Metal, Brass, 0.9f, mesh => mesh.Box(new(0, 0.041f, 0.099f * belly), new(0.020f, 0.019f, 0.010f)));
    }

    void BuildArm(Limb spine, int side)
    {
        string suffix = side == Right ? "R" : "L";
        Limb upper = Joint("arm" + suffix, spine, side * 0.138f * breadth, 0.235f, -0.004f);
        Limb fore = Joint("fore" + suffix, upper, side * 0.012f, -0.165f, 0);

        bool isBare = HasBareChest || isSkeleton;
        Shape(upper, isBare ? Surfaces.Skin : Surfaces.Cloth, isBare ? body.Skin : body.Cloth, 0.25f, mesh => mesh.Loft(12, 4,
            Oval(0.048f, 0.004f, 0.004f),
            Oval(0.040f, 0.030f * arms, 0.034f * arms),
            Oval(0.004f, 0.047f * arms, 0.050f * arms),
            Oval(-0.070f, 0.036f * arms, 0.038f * arms),
            Oval(-0.165f, 0.030f * arms, 0.031f * arms),
            Oval(-0.190f, 0.006f, 0.006f)));
        Shape(fore, isOrc ? Surfaces.Leather : Surfaces.Skin, isOrc ? body.Trim : body.Skin, 0.3f, mesh => mesh.Loft(12, 4,
            Oval(0.022f, 0.004f, 0.004f),
            Oval(0.016f, 0.026f * arms, 0.026f * arms),
            Oval(-0.030f, 0.036f * arms, 0.036f * arms),
            Oval(-0.125f, 0.024f * arms, 0.025f * arms),
            Oval(-0.135f, 0.020f * arms, 0.020f * arms)));
        Shape(fore, Surfaces.Skin, body.Skin, 0.3f, mesh =>
        {
            mesh.Ball(new(0, -0.163f, 0.004f), new Vector3(0.024f, 0.034f, 0.030f) * arms, 10, 2);
            mesh.Ball(new(side * -0.014f, -0.150f, 0.022f), new Vector3(0.009f, 0.016f, 0.010f) * arms, 7, 2);
        });

        if (isGuard || isOrc && side == Right)
            Shape(upper, Surfaces.Metal, Steel, 0.85f, mesh => BuildShoulderPlate(mesh, side));
        if (side == Right)
            new WeaponBuilder(body).AddTo(fore);
    }

    void BuildShoulderPlate(MeshBuilder mesh, int side)
    {
        mesh.Loft(14, 3,
            Oval(-0.025f, 0.062f * arms, 0.060f * arms),
            Oval(-0.018f, 0.066f * arms, 0.064f * arms),
            Oval(0.030f, 0.054f * arms, 0.054f * arms),
            Oval(0.058f, 0.022f, 0.022f),
            Oval(0.060f, 0.002f, 0.002f));
        if (isOrc)
            for (int spike = -1; spike <= 1; spike++)
                mesh.Loft(7, 3,
                    Round(0.03f, 0.010f, spike * 0.034f, side * 0.02f),
                    Round(0.088f, 0.001f, spike * 0.046f, side * 0.042f));
    }

    void BuildLeg(Limb hips, int side)
    {
        string suffix = side == Right ? "R" : "L";
        Limb thigh = Joint("thigh" + suffix, hips, side * 0.052f * breadth, -0.02f, 0);
        Limb shin = Joint("shin" + suffix, thigh, 0, -0.225f, 0);

        bool isBare = isSkeleton || isLizard;
        Shape(thigh, isBare ? Surfaces.Skin : Surfaces.Cloth, isBare ? body.Skin : body.Trim, 0.1f, mesh => mesh.Loft(12, 4,
            Oval(0.030f, 0.01f, 0.01f),
            Oval(0.010f, 0.050f * legs, 0.055f * legs),
            Oval(-0.100f, 0.046f * legs, 0.050f * legs),
            Oval(-0.225f, 0.034f * legs, 0.036f * legs),
            Oval(-0.250f, 0.01f, 0.01f)));
        Shape(shin, isBare ? Surfaces.Skin : Surfaces.Leather, isBare ? body.Skin : body.Boots, 0.3f, mesh =>
        {
            mesh.Loft(12, 4,
                Oval(0.035f, 0.01f, 0.01f),
                Oval(0.030f, 0.040f * legs, 0.041f * legs),
                Oval(-0.050f, 0.042f * legs, 0.044f * legs, -0.006f),
                Oval(-0.180f, 0.027f * legs, 0.030f * legs),
                Oval(-0.235f, 0.030f * legs, 0.034f * legs));
            mesh.Ball(new(0, -0.222f, 0.034f), new(0.034f * legs, 0.026f, 0.066f * legs), 12, 2);
        });
    }

    void BuildTailAndSpikes(Limb hips, Limb spine)
    {
        Limb tail = Joint("tail", hips, 0, 0, -0.06f);
        Shape(tail, Surfaces.Skin, body.Skin, 0.3f, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationX(-2.15f) * mesh.Transform;
            mesh.Loft(12, 4,
                Round(-0.05f, 0.06f),
                Oval(0.05f, 0.065f, 0.06f),
                Round(0.25f, 0.04f),
                Round(0.48f, 0.015f, -0.06f),
                Round(0.56f, 0.001f, -0.10f));
        });
        Shape(spine, Surfaces.Skin, body.Hair, 0.3f, mesh =>
        {
            for (int spike = 0; spike < 7; spike++)
            {
                float forward = spike > 4 ? 0.02f : 0;
                mesh.Loft(5, 3,
                    Oval(0.02f + spike * 0.045f, 0.006f, 0.02f, forward - 0.085f),
                    Round(0.065f + spike * 0.045f, 0.001f, forward - 0.125f));
            }
        });
    }
}
