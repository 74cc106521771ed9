using static Engine.Desktop.Ring;

namespace Engine.Desktop;

sealed class SpiderBuilder(Body body) : LimbBuilder(body)
{
    const float KneeHeight = 0.51f;

    public Limb Build()
    {
        Limb root = Joint("root", null, 0, 0, 0);
        Limb trunk = Joint("body", root, 0, 0.42f, 0);
        Shape(trunk, Surfaces.Leather, body.Skin, 0.45f, mesh =>
        {
            mesh.Ball(new(0, 0.10f, -0.42f), new(0.30f, 0.27f, 0.38f), 20, 2);
            mesh.Ball(new(0, 0, 0.05f), new(0.19f, 0.14f, 0.22f), 16, 2);
            mesh.Ball(new(0, 0.01f, 0.27f), new(0.12f, 0.10f, 0.10f), 12, 2);
        });
        Shape(trunk, Surfaces.Plain, body.Cloth, 0.4f, BuildBackMarks, glow: 0.6f);
        Shape(trunk, Surfaces.Plain, 0xFF3018, 0.9f, BuildEyes, glow: 2.5f);
        Shape(trunk, Surfaces.Leather, 0x181012, 0.6f, BuildFangs);

        for (int leg = 0; leg < 8; leg++)
            AddLeg(trunk, leg);
        return root;
    }

    static void BuildBackMarks(MeshBuilder mesh)
    {
        for (int mark = 0; mark < 4; mark++)
            mesh.Ball(new(0, 0.365f - mark * mark * 0.018f, -0.34f - mark * 0.10f), new(0.055f - mark * 0.009f, 0.012f, 0.035f), 8);
    }

    static void BuildEyes(MeshBuilder mesh)
    {
        for (int row = 0; row < 3; row++)
            foreach (int side in BothSides)
                mesh.Ball(new(side * (0.028f + row * 0.026f), 0.045f + row * 0.020f, 0.355f - row * 0.018f), new(0.017f - row * 0.003f), 8);
    }

    static void BuildFangs(MeshBuilder mesh)
    {
        foreach (int side in BothSides)
            mesh.Loft(8, 3,
                Round(-0.15f, 0.001f, 0.33f, side * 0.035f),
                Round(-0.08f, 0.018f, 0.37f, side * 0.045f),
                Round(-0.01f, 0.03f, 0.35f, side * 0.04f),
                Round(0.01f, 0.01f, 0.33f, side * 0.04f));
    }

    void AddLeg(Limb trunk, int leg)
    {
        int side = leg < 4 ? Right : Left;
        float fromMiddle = leg % 4 - 1.5f;
        Limb joint = Joint("leg" + leg, trunk, side * 0.12f, 0.02f, 0.05f - fromMiddle * 0.075f);

        Shape(joint, Surfaces.Leather, body.Skin, 0.4f, mesh =>
        {
            Matrix4x4 outwards = Matrix4x4.CreateRotationY(side * fromMiddle * 0.52f) * mesh.Transform;
            Matrix4x4 upwards = Matrix4x4.CreateRotationZ(side * -0.75f);
            Vector3 knee = Vector3.Transform(new(0, KneeHeight, 0), upwards);

            mesh.Transform = upwards * outwards;
            mesh.Loft(8, 3, Round(0, 0.03f), Round(0.08f, 0.038f), Round(0.50f, 0.024f), Round(0.53f, 0.004f));
            mesh.Transform = Matrix4x4.CreateRotationZ(side * 0.30f + PI) * Matrix4x4.CreateTranslation(knee) * outwards;
            mesh.Loft(8, 3, Round(-0.02f, 0.004f), Round(0, 0.027f), Round(0.45f, 0.016f), Round(0.84f, 0.002f));
        });
    }
}
