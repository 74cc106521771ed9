using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Skeletons and gravestones for the player's house. Each skeleton has a pose and may hold an object.</summary>
static class HomeBones
{
    enum Prop { Nothing, Book, Mug, Flower, Sword, Rod, Cards, Hat, Chains, Chest, Pillow }

    /// <param name="Hips">Centre of the hips. The body looks along z.</param>
    /// <param name="BackTilt">Angles of the back from upright, in radians: x to the side, y forwards.</param>
    /// <param name="HeadTilt">Angles of the head, relative to the back.</param>
    /// <param name="LeftHand">
    /// Position relative to the shoulder, as a fraction of the length of the arm. Left is +x. It tilts with the back only if the skeleton lies.
    /// </param>
    /// <param name="LeftFoot">Position relative to the hips.</param>
    sealed record SkeletonPose(Vector3 Hips, Vector2 BackTilt, Vector2 HeadTilt,
        Vector3 LeftHand, Vector3 RightHand, Vector3 LeftFoot, Vector3 RightFoot, Prop Prop = Prop.Nothing);

    const float ArmBoneLength = 0.29f, LegBoneLength = 0.42f, BackLength = 0.52f;

    static readonly Vector3 HandDown = new(0.1f, -0.9f, 0.2f), HandOnLap = new(-0.3f, -0.65f, 0.6f), HandUp = new(0.45f, 0.85f, 0.1f);

    static readonly SkeletonPose[] Poses =
    [
        new(new(0, 0.12f, 0),     new(0, -0.15f),     new(0.2f, 0.3f),   HandOnLap,                  HandOnLap,                  new(0.15f, -0.08f, 0.78f),  new(-0.12f, -0.08f, 0.7f)),
        new(new(0, 0.12f, 0),     new(0, -0.1f),      new(0, 0.55f),     new(-0.4f, -0.45f, 0.75f),  new(-0.4f, -0.45f, 0.75f),  new(0.22f, -0.08f, 0.55f),  new(-0.22f, -0.08f, 0.55f),  Prop.Book),
        new(new(0, 0.12f, 0),     new(0.1f, -0.25f),  new(-0.2f, -0.2f), HandOnLap,                  new(0, -0.1f, 0.8f),        new(0.2f, -0.08f, 0.75f),   new(-0.2f, -0.08f, 0.5f),    Prop.Mug),
        new(new(0, 0.1f, 0.1f),   new(0, -1.5f),      new(0, 0.05f),     new(-0.55f, 0.05f, 0.45f),  new(-0.55f, 0.05f, 0.45f),  new(0.1f, -0.06f, 0.82f),   new(-0.1f, -0.06f, 0.82f),   Prop.Flower),
        new(new(0, 0.12f, 0),     new(0, 0.05f),      new(0, 0.1f),      HandUp,                     HandUp,                     new(0.25f, -0.08f, 0.7f),   new(-0.25f, -0.08f, 0.7f),   Prop.Chains),
        new(new(0, 0.12f, 0),     new(0.05f, 0),      new(0.15f, 0.1f),  new(-0.1f, -0.4f, 0.8f),    new(0.1f, -0.35f, 0.85f),   new(0.1f, -0.08f, 0.6f),    new(-0.3f, -0.08f, 0.75f),   Prop.Rod),
        new(new(0, 0.12f, 0),     new(0, 0.05f),      new(0.1f, 0.35f),  new(-0.25f, -0.35f, 0.7f),  new(-0.2f, -0.5f, 0.7f),    new(-0.2f, -0.08f, 0.45f),  new(0.2f, -0.08f, 0.5f),     Prop.Cards),
        new(new(0, 0.85f, 0),     new(0, 0.05f),      new(0.1f, 0),      HandDown,                   new(0.5f, 0.8f, 0.2f),      new(0.1f, -0.82f, 0.05f),   new(-0.12f, -0.82f, 0),      Prop.Hat),
        new(new(0, 0.85f, 0),     new(0, 0.1f),       new(0, 0.1f),      new(-0.25f, -0.65f, 0.55f), new(-0.25f, -0.65f, 0.55f), new(0.12f, -0.82f, 0),      new(-0.12f, -0.82f, 0),      Prop.Sword),
        new(new(0, 0.12f, -0.2f), new(0, 0.55f),      new(0, 0.2f),      new(0.05f, -0.4f, 0.8f),    new(0.05f, -0.4f, 0.8f),    new(0.3f, -0.08f, 0.5f),    new(-0.3f, -0.08f, 0.5f),    Prop.Chest),
        new(new(0, 0.1f, 0),      new(1.45f, 0),      new(0.1f, 0.3f),   new(0.2f, -0.5f, 0.6f),     new(0.3f, -0.2f, 0.6f),     new(-0.4f, -0.05f, 0.45f),  new(-0.45f, -0.02f, 0.3f),   Prop.Pillow),
        new(new(0, 0.85f, 0),     new(0.2f, 0),       new(-0.3f, 0),     new(0.9f, 0.1f, 0.1f),      new(0.75f, 0.55f, 0),       new(0.35f, -0.78f, 0),      new(-0.1f, -0.82f, 0)),
        new(new(0, 0.5f, 0),      new(0, 0.25f),      new(0, 0.35f),     new(-0.45f, 0.1f, 0.65f),   new(-0.45f, 0.1f, 0.65f),   new(0.12f, -0.45f, -0.35f), new(-0.12f, -0.45f, -0.35f)),
        new(new(0, 0.12f, 0),     new(0, 0.15f),      new(0.25f, 0.2f),  new(-0.35f, -0.1f, 0.5f),   HandOnLap,                  new(0.2f, -0.08f, 0.4f),    new(-0.2f, -0.08f, 0.7f)),
        new(new(0, -0.3f, 0),     new(0, -0.15f),     new(0, -0.25f),    new(0.85f, -0.1f, 0.4f),    new(0.3f, 0.9f, 0.1f),      new(0.1f, -0.6f, 0.1f),     new(-0.1f, -0.6f, 0.1f)),
        new(new(0, 0.1f, 0.1f),   new(0, -1.5f),      new(0.3f, 0),      new(0.9f, 0, 0.2f),         new(0.9f, 0.1f, -0.2f),     new(0.4f, -0.06f, 0.7f),    new(-0.4f, -0.06f, 0.7f)),
        new(new(0, 0.85f, 0),     new(0, 0),          new(0, 0),         new(0.95f, 0, 0),           new(0.95f, 0, 0),           new(0.12f, -0.82f, 0),      new(-0.12f, -0.82f, 0),      Prop.Hat),
        new(new(0, 0.12f, 0),     new(-0.15f, -0.1f), new(-0.35f, 0.1f), HandOnLap,                  new(0.7f, -0.2f, 0.5f),     new(0.1f, -0.08f, 0.8f),    new(-0.1f, -0.08f, 0.8f),    Prop.Mug),
        new(new(0, 0.12f, 0),     new(0.15f, -0.1f),  new(0.35f, 0.1f),  new(0.7f, -0.2f, 0.5f),     HandOnLap,                  new(0.1f, -0.08f, 0.8f),    new(-0.1f, -0.08f, 0.8f),    Prop.Flower),
    ];

    public static void PosedSkeleton(ModelBuilder model)
    {
        SkeletonPose pose = Poses[model.Variant];
        Matrix4x4 backTransform = Matrix4x4.CreateRotationX(pose.BackTilt.Y) * Matrix4x4.CreateRotationZ(-pose.BackTilt.X)
            * Matrix4x4.CreateTranslation(pose.Hips);
        Vector3 BackPoint(float x, float y, float z) => Vector3.Transform(new(x, y, z), backTransform);
        Vector3 HandPosition(int side, Vector3 direction) => BackPoint(side * 0.19f, BackLength - 0.05f, 0)
            + Vector3.TransformNormal(new Vector3(side * direction.X, direction.Y, direction.Z),
                pose.BackTilt.Y < -1 ? backTransform : Matrix4x4.Identity) * ArmBoneLength * 2 * 0.98f;
        Vector3 leftHand = HandPosition(1, pose.LeftHand), rightHand = HandPosition(-1, pose.RightHand);

        model.Add(Surfaces.Smooth, mesh =>
        {
            for (int vertebra = 0; vertebra < 10; vertebra++)
                mesh.Ball(BackPoint(0, vertebra * BackLength / 9, -0.02f - 0.03f * Sin(vertebra * 0.35f)), new(0.028f), 6);
            mesh.Ball(BackPoint(0, 0, 0), new(0.13f, 0.06f, 0.08f), 8);
            for (int rib = 0; rib < 6; rib++)
            {
                float width = 0.1f + 0.05f * Sin(rib * 0.45f + 0.5f);
                Vector3 RibPoint(float angle) =>
                    BackPoint(Sin(angle) * width, 0.2f + rib * 0.055f - 0.03f * (1 - Cos(angle)), 0.04f - Cos(angle) * width * 0.8f);
                for (int segment = 0; segment < 10; segment++)
                    if (segment is not (4 or 5))
                        mesh.Beam(RibPoint((segment + 0.1f) * Tau / 10), RibPoint((segment + 1.1f) * Tau / 10), 0.009f, 0.011f);
            }
            foreach (var (side, hand, foot) in ((int, Vector3, Vector3)[])[(1, leftHand, pose.LeftFoot), (-1, rightHand, pose.RightFoot)])
            {
                Vector3 shoulder = BackPoint(side * 0.19f, BackLength - 0.05f, 0), hip = BackPoint(side * 0.09f, -0.01f, 0), ankle = pose.Hips + foot;
                mesh.Beam(BackPoint(0, BackLength - 0.03f, 0.02f), shoulder, 0.014f, 0.012f);
                AddLimb(mesh, shoulder, hand, ArmBoneLength, new(side * 0.6f, -0.5f, -0.5f), 0.018f);
                AddLimb(mesh, hip, ankle, LegBoneLength, new(side * 0.25f, 1, 0.5f), 0.024f);
                for (int finger = -1; finger <= 1; finger++)
                    mesh.Beam(hand, hand + Vector3.Normalize(hand - shoulder + new Vector3(finger * 0.12f, -0.05f, 0.05f)) * 0.09f, 0.007f, 0.007f);
                mesh.Beam(ankle, ankle + new Vector3(0, 0.02f, 0.14f), 0.03f, 0.014f);
            }
            Bones.AddSkull(mesh, Matrix4x4.CreateRotationX(pose.HeadTilt.Y) * Matrix4x4.CreateRotationZ(-pose.HeadTilt.X)
                * Matrix4x4.CreateTranslation(0, BackLength + 0.14f, 0.02f) * backTransform);
        }, 0xD8CCB0, gloss: 0.3f).Shadow(0.55f, 0.4f);
        AddHeldObject(model, pose.Prop, leftHand, rightHand, BackPoint(0, BackLength + 0.24f, 0), pose);
    }

    /// <summary>Two bones with a joint between them, which bends in this direction.</summary>
    static void AddLimb(MeshBuilder mesh, Vector3 from, Vector3 to, float length, Vector3 bendDirection, float thickness)
    {
        Vector3 direction = to - from;
        float distance = Math.Min(direction.Length(), length * 1.99f);
        to = from + Vector3.Normalize(direction) * distance;
        Vector3 outwards = bendDirection - direction * (Vector3.Dot(bendDirection, direction) / direction.LengthSquared());
        Vector3 joint = (from + to) / 2 + Vector3.Normalize(outwards) * Sqrt(length * length - distance * distance / 4);
        mesh.Beam(from, joint, thickness, thickness);
        mesh.Beam(joint, to, thickness * 0.8f, thickness * 0.8f);
        foreach (Vector3 end in (Vector3[])[from, joint, to])
            mesh.Ball(end, new(thickness * 1.6f), 6);
    }

    static void AddHeldObject(ModelBuilder model, Prop heldObject, Vector3 leftHand, Vector3 rightHand, Vector3 headTop, SkeletonPose pose)
    {
        Vector3 grip = (leftHand + rightHand) / 2;
        switch (heldObject)
        {
            case Prop.Book:
                model.Add(Surfaces.Leather, mesh =>
                {
                    foreach (int side in BothSides)
                        mesh.Beam(grip + new Vector3(0, 0, 0.05f), grip + new Vector3(side * 0.16f, 0.05f, 0.03f), 0.1f, 0.008f);
                }, 0x7A3028, gloss: 0.3f)
                    .Add(Surfaces.Plain, mesh =>
                    {
                        foreach (int side in BothSides)
                            mesh.Beam(grip + new Vector3(0, 0.015f, 0.04f), grip + new Vector3(side * 0.14f, 0.065f, 0.02f), 0.09f, 0.006f);
                    }, 0xE8E0C8);
                break;
            case Prop.Mug:
                model.Add(Surfaces.Wood, mesh => mesh.Loft(10, 1, Circle(-0.02f, 0.055f), Circle(0.14f, 0.06f), Circle(0.14f, 0.045f),
                    Circle(0.03f, 0.01f)), 0xB08050, gloss: 0.3f, position: rightHand + new Vector3(0, -0.03f, 0.05f));
                break;
            case Prop.Flower:
                model.Add(Surfaces.Leaf, mesh => mesh.Beam(grip, grip + new Vector3(0.02f, 0.26f, 0.08f), 0.007f, 0.007f), 0x4A7A38)
                    .Add(Surfaces.Plain, mesh =>
                    {
                        for (int petal = 0; petal < 7; petal++)
                            mesh.Ball(grip + new Vector3(0.02f + Sin(petal * 0.9f) * 0.045f, 0.28f, 0.08f + Cos(petal * 0.9f) * 0.045f),
                                new(0.03f, 0.012f, 0.03f), 5);
                    }, 0xE05848);
                break;
            case Prop.Sword:
                model.Add(Surfaces.Metal, mesh =>
                {
                    mesh.Beam(grip + new Vector3(0, 0.12f, 0.05f), new(grip.X, 0, grip.Z + 0.08f), 0.03f, 0.008f);
                    mesh.Box(grip + new Vector3(0, 0, 0.05f), new(0.12f, 0.016f, 0.02f));
                }, 0xB8B4B0, gloss: 0.9f);
                break;
            case Prop.Rod:
                model.Add(Surfaces.Wood,
                    mesh => mesh.Beam(grip - new Vector3(0, 0.1f, 0.2f), grip + new Vector3(0, 0.75f, 0.9f), 0.011f, 0.011f), 0xA87848)
                    .Add(Surfaces.Plain,
                        mesh => mesh.Beam(grip + new Vector3(0, 0.75f, 0.9f), new(grip.X, 0.02f, grip.Z + 0.95f), 0.003f, 0.003f), 0xD0D0D0);
                break;
            case Prop.Cards:
                model.Add(Surfaces.Plain, mesh =>
                {
                    for (int card = -2; card <= 2; card++)
                    {
                        mesh.Transform = Matrix4x4.CreateTranslation(0, 0.09f, card * 0.002f)
                            * Matrix4x4.CreateRotationZ(card * 0.22f) * Matrix4x4.CreateTranslation(leftHand);
                        mesh.Box(Vector3.Zero, new(0.035f, 0.055f, 0.002f));
                    }
                }, 0xE8D8B0);
                break;
            case Prop.Hat:
                model.Add(Surfaces.Cloth,
                    mesh => mesh.Loft(16, 1, Circle(0, 0.21f), Circle(0.02f, 0.21f), Circle(0.03f, 0.115f), Circle(0.16f, 0.1f), Circle(0.17f, 0.01f)),
                    0x6A3430, gloss: 0.1f, position: headTop);
                break;
            case Prop.Chains:
                model.Add(Surfaces.Metal, mesh =>
                {
                    foreach (Vector3 hand in (Vector3[])[leftHand, rightHand])
                        for (int link = 0; link < 8; link++)
                            mesh.Box(hand + new Vector3(0, 0.05f + link * 0.07f, 0),
                                link % 2 == 0 ? new(0.022f, 0.042f, 0.007f) : new(0.007f, 0.042f, 0.022f));
                }, 0x7A706A, gloss: 0.8f);
                break;
            case Prop.Chest:
                model.Add(Surfaces.Wood, mesh =>
                {
                    mesh.Box(new(0, 0.17f, 0.32f), new(0.25f, 0.15f, 0.17f));
                    mesh.Ball(new(0, 0.32f, 0.32f), new(0.25f, 0.09f, 0.17f), 10);
                }, 0x8A5838, gloss: 0.3f)
                    .Add(Surfaces.Metal, mesh =>
                    {
                        foreach (int side in BothSides)
                            mesh.Box(new(side * 0.15f, 0.22f, 0.32f), new(0.02f, 0.2f, 0.18f));
                        mesh.Box(new(0, 0.29f, 0.5f), new(0.04f, 0.05f, 0.012f));
                    }, 0xC89848, gloss: 0.9f);
                break;
            case Prop.Pillow:
                model.Add(Surfaces.Cloth, mesh => mesh.Ball(new(headTop.X - 0.06f, 0.06f, 0), new(0.2f, 0.07f, 0.16f), 10), 0x6A7A98, gloss: 0.05f);
                break;
        }
        if (pose.Hips.Y < 0)   // half buried
            model.Add(Surfaces.Dirt, mesh => mesh.Ball(new(0, -0.06f, 0), new(0.5f, 0.16f, 0.42f), 14), 0xD0C0B0, gloss: 0.1f);
    }

    // ---- Gravestones ----

    /// <summary>Variants 0 to 4 have different shapes. From 5 on, the shapes repeat as old, crooked stones with ivy.</summary>
    public static void Gravestone(ModelBuilder model)
    {
        int shape = model.Variant % 5;
        bool isOld = model.Variant > 4;
        float tilt = isOld ? 0.12f * (model.Variant % 2 == 0 ? 1 : -1) : 0;
        model.Add(Surfaces.Rock, mesh =>
        {
            mesh.Box(new(0, 0.06f, 0), new(0.42f, 0.07f, 0.2f), 0.5f);
            mesh.Transform = Matrix4x4.CreateRotationZ(tilt) * Matrix4x4.CreateRotationX(tilt * 0.7f);
            if (shape == 3)
            {
                mesh.Box(new(0, 0.7f, 0), new(0.1f, 0.62f, 0.08f), 0.5f);
                mesh.Box(new(0, 0.92f, 0), new(0.33f, 0.1f, 0.08f), 0.5f);
                return;
            }
            mesh.Box(new(0, 0.5f, 0), new(0.32f, 0.4f, 0.09f), 0.5f);
            if (shape == 0 || shape == 4)
                AddRoundTop(mesh, 0.9f, 0.32f, 0.09f);
            if (shape == 1)
                mesh.Box(new(0, 1.04f, 0), new(0.32f, 0.15f, 0.09f), 0.5f, taper: 0.05f);
            if (shape == 2)
                mesh.Box(new(0, 0.95f, 0), new(0.37f, 0.06f, 0.13f), 0.5f);
        }, isOld ? 0x8A8C80 : 0xB8B4AC, gloss: 0.3f);
        model.Add(Surfaces.Plain, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationZ(tilt) * Matrix4x4.CreateRotationX(tilt * 0.7f);
            for (int line = 0; line < (shape == 3 ? 1 : 4); line++)
                mesh.Box(new(0, (shape == 3 ? 0.92f : 0.74f) - line * 0.1f, 0.093f), new(0.2f - 0.05f * model.RandomValue(line), 0.013f, 0.003f));
            if (shape == 4)
                mesh.Ball(new(0, 0.95f, 0.09f), new(0.07f, 0.07f, 0.012f), 9);
        }, 0x4A4640, gloss: 0);
        if (isOld)
            model.Add(Surfaces.Leaf, mesh =>
            {
                for (int leaf = 0; leaf < 34; leaf++)
                    mesh.Ball(new((model.RandomValue(leaf) - 0.5f) * 0.8f, 0.08f + 0.5f * model.RandomValue(leaf, 1) * model.RandomValue(leaf, 2),
                        0.13f + 0.07f * model.RandomValue(leaf, 3)), new(0.05f, 0.035f, 0.03f), 5);
            }, 0x4A6A34, gloss: 0.2f);
        else
            HomeLights.AddCandles(model, (0.28f, 0.13f, 0.14f, 0.12f));
        model.Shadow(0.5f);
    }

    /// <summary>Half a disc on top of a slab.</summary>
    static void AddRoundTop(MeshBuilder mesh, float height, float radius, float halfDepth)
    {
        const float TextureScale = 0.5f;
        Vector2 slabTexture = new(0, 0.185f);   // where the texture of the slab ends
        foreach (int side in BothSides)
            mesh.Sheet(14, 1, (u, v) => new(-Cos(u * PI) * radius * v, height + Sin(u * PI) * radius * v, side * halfDepth),
                (u, v) => slabTexture + new Vector2(1 - side * Cos(u * PI) * v, -Sin(u * PI) * v) * radius * TextureScale,
                flipped: side < 0, textureDirection: new(side, 0, 0));
        mesh.Sheet(14, 1, (u, v) => new(-Cos(u * PI) * radius, height + Sin(u * PI) * radius, halfDepth * (1 - 2 * v)),
            (u, v) => new Vector2(u * PI * radius, v * 2 * halfDepth) * TextureScale);
    }
}
