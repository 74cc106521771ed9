using static Engine.Desktop.Ring;

namespace Engine.Desktop;

sealed class WeaponBuilder(Body body) : LimbBuilder(body)
{
    static readonly Matrix4x4 AcrossThePalm = Matrix4x4.CreateRotationX(PI / 2 - 0.1f);

    public void AddTo(Limb forearm)
    {
        if (body.Weapon == Weapon.None)
            return;

        Limb grip = Joint("weapon", forearm, 0, -0.165f, 0.015f);
        if (body.Weapon == Weapon.Staff)
        {
            Shape(grip, Surfaces.Wood, 0xFFFFFF, 0.2f, mesh =>
                mesh.Loft(8, 3, Round(-0.30f, 0.001f), Round(-0.298f, 0.011f), Round(0.42f, 0.012f), Round(0.43f, 0.001f)));
            return;
        }

        Shape(grip, Surfaces.Wood, 0xFFFFFF, 0.2f, mesh =>
        {
            mesh.Transform = AcrossThePalm * mesh.Transform;
            mesh.Loft(8, 3, Round(-0.16f, 0.001f), Round(-0.158f, 0.013f), Round(0.36f, 0.011f), Round(0.365f, 0.001f));
        });
        Shape(grip, Surfaces.Metal, 0x868E98, 0.9f, BuildAxeHead);
    }

    static void BuildAxeHead(MeshBuilder mesh)
    {
        mesh.Transform = AcrossThePalm * mesh.Transform;
        foreach (int side in BothSides)
            mesh.Sheet(10, 8, (u, v) =>
            {
                float along = Cos(u * Tau);
                float halfWidth = float.Lerp(0.034f, 0.115f, Pow(v, 1.7f)), halfThickness = float.Lerp(0.017f, 0.0008f, Pow(v, 0.8f));
                return new(Sin(u * Tau) * halfThickness, 0.27f + along * halfWidth, side * v * 0.15f * (1 - 0.22f * along * along * v));
            }, (u, v) => new(u, v), flipped: side < 0);
        mesh.Loft(8, 3,
            Oval(0.225f, 0.016f, 0.018f),
            Oval(0.23f, 0.021f, 0.023f),
            Oval(0.31f, 0.021f, 0.023f),
            Oval(0.315f, 0.016f, 0.018f));
    }
}
