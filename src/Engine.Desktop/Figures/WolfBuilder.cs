using static Engine.Desktop.Ring;

namespace Engine.Desktop;

sealed class WolfBuilder(Body body) : LimbBuilder(body)
{
    // Lofts rise along y. Lying down, they follow the spine instead.
    static readonly Matrix4x4 Lying = Matrix4x4.CreateRotationX(PI / 2);

    public Limb Build()
    {
        Limb root = Joint("root", null, 0, 0, 0);
        Limb trunk = Joint("body", root, 0, 0.62f, 0);
        Shape(trunk, Surfaces.Cloth, body.Skin, 0.1f, BuildTrunk);
        Shape(trunk, Surfaces.Cloth, body.Hair, 0.1f, BuildMane);

        Limb neck = Joint("neck", trunk, 0, 0.10f, 0.46f);
        Shape(neck, Surfaces.Cloth, body.Skin, 0.1f, BuildNeck);
        AddHead(neck);

        Limb tail = Joint("tail", trunk, 0, 0.05f, -0.48f);
        Shape(tail, Surfaces.Cloth, body.Hair, 0.1f, BuildTail);

        foreach (int side in BothSides)
        {
            AddLeg(trunk, side, isFront: true);
            AddLeg(trunk, side, isFront: false);
        }
        return root;
    }

    static void BuildTrunk(MeshBuilder mesh)
    {
        mesh.Transform = Lying * mesh.Transform;
        mesh.Loft(16, 4,
            Oval(-0.52f, 0.010f, 0.010f),
            Oval(-0.46f, 0.130f, 0.130f),
            Oval(-0.25f, 0.145f, 0.155f),
            Oval(0.00f, 0.135f, 0.150f),
            Oval(0.24f, 0.170f, 0.210f, 0.02f),
            Oval(0.42f, 0.150f, 0.180f, -0.02f),
            Oval(0.54f, 0.080f, 0.090f, -0.06f),
            Oval(0.56f, 0.010f, 0.010f, -0.06f));
    }

    static void BuildMane(MeshBuilder mesh)
    {
        mesh.Transform = Lying * mesh.Transform;
        mesh.Loft(12, 4,
            Oval(-0.44f, 0.02f, 0.02f, -0.090f),
            Oval(-0.30f, 0.09f, 0.05f, -0.125f),
            Oval(0.15f, 0.12f, 0.07f, -0.155f),
            Oval(0.40f, 0.12f, 0.08f, -0.150f),
            Oval(0.50f, 0.02f, 0.02f, -0.120f));
    }

    static void BuildNeck(MeshBuilder mesh)
    {
        mesh.Transform = Matrix4x4.CreateRotationX(0.75f) * mesh.Transform;
        mesh.Loft(14, 4,
            Round(-0.12f, 0.02f),
            Oval(-0.06f, 0.13f, 0.14f),
            Oval(0.12f, 0.115f, 0.125f),
            Oval(0.24f, 0.09f, 0.095f),
            Round(0.28f, 0.02f));
    }

    static void BuildTail(MeshBuilder mesh)
    {
        mesh.Transform = Matrix4x4.CreateRotationX(-2.35f) * mesh.Transform;
        mesh.Loft(10, 3, Round(0, 0.03f), Round(0.12f, 0.055f), Round(0.28f, 0.065f), Round(0.44f, 0.02f), Round(0.46f, 0.001f));
    }

    void AddHead(Limb neck)
    {
        Limb head = Joint("head", neck, 0, 0.17f, 0.18f);
        Shape(head, Surfaces.Cloth, body.Skin, 0.1f, BuildSkull);
        Shape(head, Surfaces.Cloth, body.Hair, 0.1f, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Loft(8, 3,
                    Oval(0.05f, 0.03f, 0.016f, -0.03f, side * 0.06f),
                    Oval(0.09f, 0.032f, 0.016f, -0.035f, side * 0.066f),
                    Round(0.19f, 0.001f, -0.05f, side * 0.078f));
        });
        Shape(head, Surfaces.Plain, 0x0A0808, 0.9f, mesh => mesh.Ball(new(0, -0.02f, 0.335f), new(0.02f, 0.016f, 0.014f), 8));
        Shape(head, Surfaces.Plain, 0xFFB020, 0.9f, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Ball(new(side * 0.058f, 0.036f, 0.098f), new(0.013f, 0.010f, 0.012f), 8);
        }, glow: 2);
        Shape(head, Surfaces.Plain, 0xE9DCB4, 0.4f, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Loft(6, 2,
                    Round(-0.095f, 0.001f, 0.29f, side * 0.026f),
                    Round(-0.05f, 0.008f, 0.285f, side * 0.026f),
                    Round(-0.04f, 0.002f, 0.285f, side * 0.026f));
        });
    }

    static void BuildSkull(MeshBuilder mesh)
    {
        mesh.Transform = Lying * mesh.Transform;
        mesh.Loft(16, 3,
            Oval(-0.12f, 0.020f, 0.020f),
            Oval(-0.08f, 0.090f, 0.085f),
            Oval(0.02f, 0.105f, 0.095f),
            Oval(0.11f, 0.075f, 0.070f, 0.015f),
            Oval(0.17f, 0.048f, 0.048f, 0.030f),
            Oval(0.28f, 0.038f, 0.036f, 0.035f),
            Oval(0.33f, 0.028f, 0.026f, 0.032f),
            Oval(0.34f, 0.002f, 0.002f, 0.032f));
    }

    void AddLeg(Limb trunk, int side, bool isFront)
    {
        string name = (isFront ? "Front" : "Back") + (side == Right ? "R" : "L");
        float back = isFront ? 0 : -0.05f;

        Limb upper = Joint("upper" + name, trunk, side * 0.10f, -0.02f, isFront ? 0.30f : -0.34f);
        Shape(upper, Surfaces.Cloth, body.Skin, 0.1f, mesh => mesh.Loft(10, 4,
            Oval(-0.34f, 0.010f, 0.010f, back),
            Oval(-0.32f, 0.036f, 0.042f, back),
            Oval(-0.12f, 0.055f, isFront ? 0.07f : 0.10f),
            Oval(0.06f, 0.050f, 0.090f),
            Oval(0.10f, 0.010f, 0.010f)));

        Limb lower = Joint("lower" + name, upper, 0, -0.31f, back);
        Shape(lower, Surfaces.Cloth, body.Hair, 0.1f, mesh =>
        {
            mesh.Loft(10, 4,
                Round(-0.28f, 0.03f, 0.01f),
                Oval(-0.26f, 0.034f, 0.036f),
                Oval(-0.05f, 0.030f, 0.032f),
                Oval(0.03f, 0.034f, 0.036f),
                Round(0.04f, 0.01f));
            mesh.Ball(new(0, -0.265f, 0.03f), new(0.042f, 0.028f, 0.062f), 10);
        });
    }
}
