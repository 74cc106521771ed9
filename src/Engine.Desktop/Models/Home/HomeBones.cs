using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Skeletons and gravestones for the player's house. Each skeleton has a pose and may hold an object.</summary>
static class HomeBones
{
    enum Holds { Nothing, Book, Mug, Flower, Sword, Rod, Cards, Hat, Chains, Chest, Pillow }

    /// <param name="Hips">Middle of the hips. The body looks along z.</param>
    /// <param name="Lean">Angles of the back from upright, in radians: x to the side, y forwards.</param>
    /// <param name="Nod">Angles of the head, relative to the back.</param>
    /// <param name="LeftHand">Position relative to the shoulder, as a share of the length of the arm. Left is +x.</param>
    /// <param name="LeftFoot">Position relative to the hips.</param>
    sealed record Rest(Vector3 Hips, Vector2 Lean, Vector2 Nod,
        Vector3 LeftHand, Vector3 RightHand, Vector3 LeftFoot, Vector3 RightFoot, Holds Holds = Holds.Nothing);

    const float Arm = 0.29f, Leg = 0.42f, Back = 0.52f;

    static readonly Vector3 Down = new(0.1f, -0.9f, 0.2f), Lap = new(-0.3f, -0.65f, 0.6f), Up = new(0.45f, 0.85f, 0.1f);

    static readonly Rest[] Friends =
    [
        new(new(0, 0.12f, 0), new(0, -0.15f),      new(0.2f, 0.3f),   Lap, Lap,                                   new(0.15f, -0.08f, 0.78f), new(-0.12f, -0.08f, 0.7f)),
        new(new(0, 0.12f, 0), new(0, -0.1f),       new(0, 0.55f),     new(-0.4f, -0.45f, 0.75f), new(-0.4f, -0.45f, 0.75f), new(0.22f, -0.08f, 0.55f), new(-0.22f, -0.08f, 0.55f), Holds.Book),
        new(new(0, 0.12f, 0), new(0.1f, -0.25f),   new(-0.2f, -0.2f), Lap, new(0, -0.1f, 0.8f),                   new(0.2f, -0.08f, 0.75f),  new(-0.2f, -0.08f, 0.5f), Holds.Mug),
        new(new(0, 0.1f, 0.1f), new(0, -1.5f),     new(0, 0.05f),     new(-0.55f, 0.05f, 0.45f), new(-0.55f, 0.05f, 0.45f), new(0.1f, -0.06f, 0.82f),  new(-0.1f, -0.06f, 0.82f), Holds.Flower),
        new(new(0, 0.12f, 0), new(0, 0.05f),       new(0, 0.1f),      Up, Up,                                     new(0.25f, -0.08f, 0.7f),  new(-0.25f, -0.08f, 0.7f), Holds.Chains),
        new(new(0, 0.12f, 0), new(0.05f, 0),       new(0.15f, 0.1f),  new(-0.1f, -0.4f, 0.8f), new(0.1f, -0.35f, 0.85f),  new(0.1f, -0.08f, 0.6f),   new(-0.3f, -0.08f, 0.75f), Holds.Rod),
        new(new(0, 0.12f, 0), new(0, 0.05f),       new(0.1f, 0.35f),  new(-0.25f, -0.35f, 0.7f), new(-0.2f, -0.5f, 0.7f), new(-0.2f, -0.08f, 0.45f), new(0.2f, -0.08f, 0.5f), Holds.Cards),
        new(new(0, 0.85f, 0), new(0, 0.05f),       new(0.1f, 0),      Down, new(0.5f, 0.8f, 0.2f),                new(0.1f, -0.82f, 0.05f),  new(-0.12f, -0.82f, 0), Holds.Hat),
        new(new(0, 0.85f, 0), new(0, 0.1f),        new(0, 0.1f),      new(-0.25f, -0.65f, 0.55f), new(-0.25f, -0.65f, 0.55f), new(0.12f, -0.82f, 0),  new(-0.12f, -0.82f, 0), Holds.Sword),
        new(new(0, 0.12f, -0.2f), new(0, 0.55f),   new(0, 0.2f),      new(0.05f, -0.4f, 0.8f), new(0.05f, -0.4f, 0.8f),   new(0.3f, -0.08f, 0.5f),   new(-0.3f, -0.08f, 0.5f), Holds.Chest),
        new(new(0, 0.1f, 0),  new(1.45f, 0),       new(0.1f, 0.3f),   new(0.2f, -0.5f, 0.6f), new(0.3f, -0.2f, 0.6f),     new(-0.4f, -0.05f, 0.45f), new(-0.45f, -0.02f, 0.3f), Holds.Pillow),
        new(new(0, 0.85f, 0), new(0.2f, 0),        new(-0.3f, 0),     new(0.9f, 0.1f, 0.1f), new(0.75f, 0.55f, 0),       new(0.35f, -0.78f, 0),     new(-0.1f, -0.82f, 0)),
        new(new(0, 0.5f, 0),  new(0, 0.25f),       new(0, 0.35f),     new(-0.45f, 0.1f, 0.65f), new(-0.45f, 0.1f, 0.65f), new(0.12f, -0.45f, -0.35f), new(-0.12f, -0.45f, -0.35f)),
        new(new(0, 0.12f, 0), new(0, 0.15f),       new(0.25f, 0.2f),  new(-0.35f, -0.1f, 0.5f), Lap,                     new(0.2f, -0.08f, 0.4f),   new(-0.2f, -0.08f, 0.7f)),
        new(new(0, -0.3f, 0), new(0, -0.15f),      new(0, -0.25f),    new(0.85f, -0.1f, 0.4f), new(0.3f, 0.9f, 0.1f),    new(0.1f, -0.6f, 0.1f),    new(-0.1f, -0.6f, 0.1f)),
        new(new(0, 0.1f, 0.1f), new(0, -1.5f),     new(0.3f, 0),      new(0.9f, 0, 0.2f), new(0.9f, 0.1f, -0.2f),        new(0.4f, -0.06f, 0.7f),   new(-0.4f, -0.06f, 0.7f)),
        new(new(0, 0.85f, 0), new(0, 0),           new(0, 0),         new(0.95f, 0, 0), new(0.95f, 0, 0),                new(0.12f, -0.82f, 0),     new(-0.12f, -0.82f, 0), Holds.Hat),
        new(new(0, 0.12f, 0), new(-0.15f, -0.1f),  new(-0.35f, 0.1f), Lap, new(0.7f, -0.2f, 0.5f),                  new(0.1f, -0.08f, 0.8f),   new(-0.1f, -0.08f, 0.8f), Holds.Mug),
        new(new(0, 0.12f, 0), new(0.15f, -0.1f),   new(0.35f, 0.1f),  new(0.7f, -0.2f, 0.5f), Lap,                  new(0.1f, -0.08f, 0.8f),   new(-0.1f, -0.08f, 0.8f), Holds.Flower),
    ];

    public static void Friend(ModelBuilder model)
    {
        Rest rest = Friends[model.Variant];
        Matrix4x4 back = Matrix4x4.CreateRotationX(rest.Lean.Y) * Matrix4x4.CreateRotationZ(-rest.Lean.X) * Matrix4x4.CreateTranslation(rest.Hips);
        Vector3 OnBack(float x, float y, float z) => Vector3.Transform(new(x, y, z), back);
        Vector3 Hand(int side, Vector3 direction) => OnBack(side * 0.19f, Back - 0.05f, 0)
            + Vector3.TransformNormal(new Vector3(side * direction.X, direction.Y, direction.Z), rest.Lean.Y < -1 ? back : Matrix4x4.Identity) * Arm * 2 * 0.98f;
        Vector3 left = Hand(1, rest.LeftHand), right = Hand(-1, rest.RightHand);

        model.Add(Surfaces.Skin, mesh =>
        {
            for (int joint = 0; joint < 10; joint++)
                mesh.Ball(OnBack(0, joint * Back / 9, -0.02f - 0.03f * Sin(joint * 0.35f)), new(0.028f), 6);
            mesh.Ball(OnBack(0, 0, 0), new(0.13f, 0.06f, 0.08f), 8);
            for (int rib = 0; rib < 6; rib++)
            {
                float width = 0.1f + 0.05f * Sin(rib * 0.45f + 0.5f);
                Vector3 Ring(float around) =>
                    OnBack(Sin(around) * width, 0.2f + rib * 0.055f - 0.03f * (1 - Cos(around)), 0.04f - Cos(around) * width * 0.8f);
                for (int piece = 0; piece < 10; piece++)
                    if (piece is not (4 or 5))
                        mesh.Beam(Ring((piece + 0.1f) * Tau / 10), Ring((piece + 1.1f) * Tau / 10), 0.009f, 0.011f);
            }
            foreach (var (side, hand, foot) in ((int, Vector3, Vector3)[])[(1, left, rest.LeftFoot), (-1, right, rest.RightFoot)])
            {
                Vector3 shoulder = OnBack(side * 0.19f, Back - 0.05f, 0), hip = OnBack(side * 0.09f, -0.01f, 0), toes = rest.Hips + foot;
                mesh.Beam(OnBack(0, Back - 0.03f, 0.02f), shoulder, 0.014f, 0.012f);
                Bone(mesh, shoulder, hand, Arm, new(side * 0.6f, -0.5f, -0.5f), 0.018f);
                Bone(mesh, hip, toes, Leg, new(side * 0.25f, 1, 0.5f), 0.024f);
                for (int finger = -1; finger <= 1; finger++)
                    mesh.Beam(hand, hand + Vector3.Normalize(hand - shoulder + new Vector3(finger * 0.12f, -0.05f, 0.05f)) * 0.09f, 0.007f, 0.007f);
                mesh.Beam(toes, toes + new Vector3(0, 0.02f, 0.14f), 0.03f, 0.014f);
            }
            Bones.AddSkull(mesh, Matrix4x4.CreateRotationX(rest.Nod.Y) * Matrix4x4.CreateRotationZ(-rest.Nod.X)
                * Matrix4x4.CreateTranslation(0, Back + 0.14f, 0.02f) * back);
        }, 0xD8CCB0, 0.3f).Shadow(0.55f, 0.4f);
        Add(model, rest.Holds, left, right, OnBack(0, Back + 0.24f, 0), rest);
    }

    /// <summary>Two bones with a joint between them, which bends in this direction.</summary>
    static void Bone(MeshBuilder mesh, Vector3 from, Vector3 to, float length, Vector3 towards, float thick)
    {
        Vector3 direction = to - from;
        float reach = Math.Min(direction.Length(), length * 1.99f);
        to = from + Vector3.Normalize(direction) * reach;
        Vector3 aside = towards - direction * (Vector3.Dot(towards, direction) / direction.LengthSquared());
        Vector3 joint = (from + to) / 2 + Vector3.Normalize(aside) * Sqrt(length * length - reach * reach / 4);
        mesh.Beam(from, joint, thick, thick);
        mesh.Beam(joint, to, thick * 0.8f, thick * 0.8f);
        foreach (Vector3 end in (Vector3[])[from, joint, to])
            mesh.Ball(end, new(thick * 1.6f), 6);
    }

    static void Add(ModelBuilder model, Holds thing, Vector3 left, Vector3 right, Vector3 crown, Rest rest)
    {
        Vector3 between = (left + right) / 2;
        switch (thing)
        {
            case Holds.Book:
                model.Add(Surfaces.Leather, mesh =>
                {
                    foreach (int side in BothSides)
                        mesh.Beam(between + new Vector3(0, 0, 0.05f), between + new Vector3(side * 0.16f, 0.05f, 0.03f), 0.1f, 0.008f);
                }, 0x7A3028, 0.3f)
                    .Add(Surfaces.Plain, mesh =>
                    {
                        foreach (int side in BothSides)
                            mesh.Beam(between + new Vector3(0, 0.015f, 0.04f), between + new Vector3(side * 0.14f, 0.065f, 0.02f), 0.09f, 0.006f);
                    }, 0xE8E0C8);
                break;
            case Holds.Mug:
                model.Add(Surfaces.Wood, mesh => mesh.Loft(10, 1, Round(-0.02f, 0.055f), Round(0.14f, 0.06f), Round(0.14f, 0.045f),
                    Round(0.03f, 0.01f)), 0xB08050, 0.3f, position: right + new Vector3(0, -0.03f, 0.05f));
                break;
            case Holds.Flower:
                model.Add(Surfaces.Leaf, mesh => mesh.Beam(between, between + new Vector3(0.02f, 0.26f, 0.08f), 0.007f, 0.007f), 0x4A7A38)
                    .Add(Surfaces.Plain, mesh =>
                    {
                        for (int petal = 0; petal < 7; petal++)
                            mesh.Ball(between + new Vector3(0.02f + Sin(petal * 0.9f) * 0.045f, 0.28f, 0.08f + Cos(petal * 0.9f) * 0.045f),
                                new(0.03f, 0.012f, 0.03f), 5);
                    }, 0xE05848);
                break;
            case Holds.Sword:
                model.Add(Surfaces.Metal, mesh =>
                {
                    mesh.Beam(between + new Vector3(0, 0.12f, 0.05f), new(between.X, 0, between.Z + 0.08f), 0.03f, 0.008f);
                    mesh.Box(between + new Vector3(0, 0, 0.05f), new(0.12f, 0.016f, 0.02f));
                }, 0xB8B4B0, 0.9f);
                break;
            case Holds.Rod:
                model.Add(Surfaces.Wood,
                    mesh => mesh.Beam(between - new Vector3(0, 0.1f, 0.2f), between + new Vector3(0, 0.75f, 0.9f), 0.011f, 0.011f), 0xA87848)
                    .Add(Surfaces.Plain,
                        mesh => mesh.Beam(between + new Vector3(0, 0.75f, 0.9f), new(between.X, 0.02f, between.Z + 0.95f), 0.003f, 0.003f), 0xD0D0D0);
                break;
            case Holds.Cards:
                model.Add(Surfaces.Plain, mesh =>
                {
                    for (int card = -2; card <= 2; card++)
                    {
                        mesh.Transform = Matrix4x4.CreateTranslation(0, 0.09f, card * 0.002f)
                            * Matrix4x4.CreateRotationZ(card * 0.22f) * Matrix4x4.CreateTranslation(left);
                        mesh.Box(Vector3.Zero, new(0.035f, 0.055f, 0.002f));
                    }
                }, 0xE8D8B0);
                break;
            case Holds.Hat:
                model.Add(Surfaces.Cloth,
                    mesh => mesh.Loft(16, 1, Round(0, 0.21f), Round(0.02f, 0.21f), Round(0.03f, 0.115f), Round(0.16f, 0.1f), Round(0.17f, 0.01f)),
                    0x6A3430, 0.1f, position: crown);
                break;
            case Holds.Chains:
                model.Add(Surfaces.Metal, mesh =>
                {
                    foreach (Vector3 hand in (Vector3[])[left, right])
                        for (int link = 0; link < 8; link++)
                            mesh.Box(hand + new Vector3(0, 0.05f + link * 0.07f, 0),
                                link % 2 == 0 ? new(0.022f, 0.042f, 0.007f) : new(0.007f, 0.042f, 0.022f));
                }, 0x7A706A, 0.8f);
                break;
            case Holds.Chest:
                model.Add(Surfaces.Wood, mesh =>
                {
                    mesh.Box(new(0, 0.17f, 0.32f), new(0.25f, 0.15f, 0.17f));
                    mesh.Ball(new(0, 0.32f, 0.32f), new(0.25f, 0.09f, 0.17f), 10);
                }, 0x8A5838, 0.3f)
                    .Add(Surfaces.Metal, mesh =>
                    {
                        foreach (int side in BothSides)
                            mesh.Box(new(side * 0.15f, 0.22f, 0.32f), new(0.02f, 0.2f, 0.18f));
                        mesh.Box(new(0, 0.29f, 0.5f), new(0.04f, 0.05f, 0.012f));
                    }, 0xC89848, 0.9f);
                break;
            case Holds.Pillow:
                model.Add(Surfaces.Cloth, mesh => mesh.Ball(new(crown.X - 0.06f, 0.06f, 0), new(0.2f, 0.07f, 0.16f), 10), 0x6A7A98, 0.05f);
                break;
        }
        if (rest.Hips.Y < 0)   // half buried
            model.Add(Surfaces.Dirt, mesh => mesh.Ball(new(0, -0.06f, 0), new(0.5f, 0.16f, 0.42f), 14), 0xD0C0B0, 0.1f);
    }

    // ---- Gravestones ----

    /// <summary>Variants 0 to 4 have different shapes. From 5 on, the shapes repeat as old, crooked stones with ivy.</summary>
    public static void Gravestone(ModelBuilder model)
    {
        int kind = model.Variant % 5;
        bool isOld = model.Variant > 4;
        float lean = isOld ? 0.12f * (model.Variant % 2 == 0 ? 1 : -1) : 0;
        model.Add(Surfaces.Rock, mesh =>
        {
            mesh.Box(new(0, 0.06f, 0), new(0.42f, 0.07f, 0.2f), 0.5f);
            mesh.Transform = Matrix4x4.CreateRotationZ(lean) * Matrix4x4.CreateRotationX(lean * 0.7f);
            if (kind == 3)
            {
                mesh.Box(new(0, 0.7f, 0), new(0.1f, 0.62f, 0.08f), 0.5f);
                mesh.Box(new(0, 0.92f, 0), new(0.33f, 0.1f, 0.08f), 0.5f);
                return;
            }
            mesh.Box(new(0, 0.5f, 0), new(0.32f, 0.4f, 0.09f), 0.5f);
            if (kind == 0 || kind == 4)
                for (int stone = 0; stone < 8; stone++)
                    mesh.Beam(new(-Cos(stone * PI / 8) * 0.24f, 0.88f, 0),
                        new(-Cos(stone * PI / 8 + 0.2f) * 0.31f, 0.88f + Sin(stone * PI / 8 + 0.2f) * 0.31f, 0), 0.075f, 0.09f);
            if (kind == 0 || kind == 4)
                mesh.Box(new(0, 0.98f, 0), new(0.24f, 0.12f, 0.085f), 0.5f, 0.7f);
            if (kind == 1)
                mesh.Box(new(0, 1.04f, 0), new(0.32f, 0.15f, 0.09f), 0.5f, 0.05f);
            if (kind == 2)
                mesh.Box(new(0, 0.95f, 0), new(0.37f, 0.06f, 0.13f), 0.5f);
        }, isOld ? 0x8A8C80 : 0xB8B4AC, 0.3f);
        model.Add(Surfaces.Plain, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationZ(lean) * Matrix4x4.CreateRotationX(lean * 0.7f);
            for (int line = 0; line < (kind == 3 ? 1 : 4); line++)
                mesh.Box(new(0, (kind == 3 ? 0.92f : 0.74f) - line * 0.1f, 0.093f), new(0.2f - 0.05f * model.Chance(line), 0.013f, 0.003f));
            if (kind == 4)
                mesh.Ball(new(0, 0.95f, 0.09f), new(0.07f, 0.07f, 0.012f), 9);
        }, 0x4A4640, 0);
        if (isOld)
            model.Add(Surfaces.Leaf, mesh =>
            {
                for (int leaf = 0; leaf < 34; leaf++)
                    mesh.Ball(new((model.Chance(leaf) - 0.5f) * 0.8f, 0.08f + 0.5f * model.Chance(leaf, 1) * model.Chance(leaf, 2),
                        0.13f + 0.07f * model.Chance(leaf, 3)), new(0.05f, 0.035f, 0.03f), 5);
            }, 0x4A6A34, 0.2f);
        else
            HomeLights.AddCandles(model, (0.28f, 0.13f, 0.14f, 0.12f));
        model.Shadow(0.5f);
    }
}
