using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Floating drops that glow, with stones in them and no legs.</summary>
sealed class ElementalBuilder(Body body) : LimbBuilder(body)
{
    public Limb Build()
    {
        Limb root = Joint("root", null, 0, 0, 0);
        Limb trunk = Joint("body", root, 0, 0.45f, 0);
        Shape(trunk, Surfaces.Ember, body.Skin, 0, BuildTrunk, glow: 0.9f);
        Shape(trunk, Surfaces.Leather, 0x2A1C18, 0.2f, BuildStones);

        Limb head = Joint("head", trunk, 0, 0.36f, 0.01f);
        Shape(head, Surfaces.Ember, body.Skin, 0, BuildHead, glow: 1.2f);
        Shape(head, Surfaces.Plain, 0xFFF8D0, 0, BuildEyes, glow: 5);

        foreach (int side in BothSides)
        {
            Limb arm = Joint(side == Right ? "armR" : "armL", trunk, side * 0.17f, 0.25f, 0);
            Shape(arm, Surfaces.Ember, body.Skin, 0, BuildArm, glow: 0.9f);
        }
        return root;
    }

    static void BuildTrunk(MeshBuilder mesh) => mesh.Loft(18, 3,
        Oval(-0.36f, 0.002f, 0.002f, -0.10f),
        Oval(-0.24f, 0.045f, 0.045f, -0.06f),
        Oval(-0.06f, 0.100f, 0.090f),
        Oval(0.14f, 0.160f, 0.120f),
        Oval(0.27f, 0.150f, 0.100f),
        Oval(0.33f, 0.060f, 0.060f),
        Oval(0.36f, 0.040f, 0.040f));

    static void BuildHead(MeshBuilder mesh) => mesh.Loft(14, 3,
        Oval(-0.02f, 0.010f, 0.010f),
        Oval(0.00f, 0.050f, 0.050f),
        Oval(0.07f, 0.075f, 0.080f),
        Oval(0.13f, 0.060f, 0.065f),
        Oval(0.20f, 0.030f, 0.030f, -0.03f),
        Oval(0.30f, 0.002f, 0.002f, -0.07f));

    static void BuildEyes(MeshBuilder mesh)
    {
        foreach (int side in BothSides)
            mesh.Ball(new(side * 0.03f, 0.07f, 0.072f), new(0.014f, 0.009f, 0.01f), 8);
    }

    static void BuildArm(MeshBuilder mesh) => mesh.Loft(10, 3,
        Round(-0.44f, 0.002f, 0.12f),
        Round(-0.34f, 0.055f, 0.10f),
        Round(-0.25f, 0.045f, 0.06f),
        Round(-0.10f, 0.040f),
        Round(0.03f, 0.060f),
        Round(0.06f, 0.010f));

    static void BuildStones(MeshBuilder mesh)
    {
        for (int stone = 0; stone < 9; stone++)
        {
            float around = stone * 2.4f, radius = 0.10f + 0.006f * stone;
            mesh.Ball(new(Sin(around) * radius, stone * 0.04f - 0.05f, Cos(around) * radius * 0.85f), new(0.035f, 0.028f, 0.025f), 6);
        }
    }
}
