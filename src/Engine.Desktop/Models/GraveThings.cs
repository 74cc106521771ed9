using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Family graves: polite, cold and a little crowded.</summary>
static class GraveThings
{
    public static void Sarcophagus(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh =>
        {
            mesh.Box(new(0, 0.08f, 0), new(0.85f, 0.08f, 1.5f), 0.4f);
            mesh.Box(new(0, 0.5f, 0), new(0.7f, 0.36f, 1.35f), 0.4f);
            mesh.Box(new(0, 0.94f, 0), new(0.8f, 0.09f, 1.45f), 0.4f, 0.9f);
        }, 0xD4D4D8, 0.4f)
        .Add(model.Look.Trim, mesh =>
        {
            mesh.Ball(new(0, 1.13f, -0.95f), new(0.17f, 0.16f, 0.2f), 12);
            mesh.Loft(12, 0.5f, Oval(1.0f, 0.34f, 0.95f, z: 0.15f), Oval(1.12f, 0.3f, 0.9f, z: 0.15f), Oval(1.2f, 0.12f, 0.6f, z: 0.1f), Oval(1.21f, 0.01f, 0.01f));
            mesh.Box(new(0, 1.2f, 0.1f), new(0.035f, 0.05f, 0.55f));
            mesh.Box(new(0, 1.21f, -0.2f), new(0.16f, 0.04f, 0.03f));
        }, 0xECECF0, 0.45f)
        .Shadow(1.9f, 0.6f);

    /// <summary>Four columns and a roof over the ones who paid for it.</summary>
    public static void Canopy(ModelBuilder model)
    {
        Sarcophagus(model);
        model.Add(model.Look.Trim, mesh =>
        {
            foreach (var (x, z) in ((int, int)[])[(-1, -1), (1, -1), (-1, 1), (1, 1)])
            {
                mesh.Transform = Matrix4x4.CreateTranslation(x * 1.35f, 0, z * 2.0f);
                mesh.Loft(10, 0.4f, Round(0, 0.26f), Round(0.15f, 0.25f), Round(0.22f, 0.16f), Round(3.0f, 0.14f), Round(3.1f, 0.26f), Round(3.2f, 0.28f), Round(3.21f, 0.01f));
            }
            mesh.Transform = Matrix4x4.Identity;
            mesh.Box(new(0, 3.32f, 0), new(1.7f, 0.12f, 2.35f), 0.4f);
            mesh.Box(new(0, 3.75f, 0), new(1.55f, 0.34f, 2.2f), 0.4f, 0.25f);
        }, 0xD8D8DE, 0.4f);
        model.Add(Surfaces.Plain, mesh => mesh.Ball(new(0, 2.7f, 0), new(0.13f, 0.2f, 0.13f), 8), model.Look.AccentColour, 0.2f, glow: 4);
        model.Light(new(0, 2.5f, 0), Colours.Linear(model.Look.AccentColour) * 7, 10);
    }

    public static void Headstone(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateRotationZ((model.Chance(1) - 0.5f) * 0.3f) * Matrix4x4.CreateRotationX((model.Chance(2) - 0.7f) * 0.25f);
            mesh.Box(new(0, 0.45f, 0), new(0.36f, 0.5f, 0.09f), 0.6f);
            mesh.Loft(14, 0.6f, Oval(0.9f, 0.36f, 0.09f), Oval(1.1f, 0.26f, 0.085f), Oval(1.22f, 0.02f, 0.02f));
        }, 0xC8C8CC, 0.3f)
        .Shadow(0.6f);

    public static void Plate(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh => mesh.Box(new(0, 0.05f, 0), new(0.95f, 0.06f, 0.95f), 0.5f, 0.95f), 0xE8E0D0, 0.5f)
        .Add(Surfaces.Plain, mesh =>
        {
            mesh.Loft(20, 1, Round(0.111f, 0.5f), Round(0.117f, 0.5f), Round(0.117f, 0.42f), Round(0.111f, 0.42f));
            for (int ray = 0; ray < 8; ray++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(0, 0.114f, 0.66f) * Matrix4x4.CreateRotationY(ray * Tau / 8);
                mesh.Box(Vector3.Zero, new(0.02f, 0.004f, 0.09f));
            }
        }, 0xF0B040, 0.2f, glow: 0.7f);

    /// <summary>Where the big crystal comes out of the ground and hums.</summary>
    public static void CrystalPillar(ModelBuilder model)
    {
        model.Add(Surfaces.Skin, mesh =>
        {
            for (int crystal = 0; crystal < 14; crystal++)
            {
                float height = 0.8f + 2.9f * model.Chance(crystal) * (crystal < 5 ? 1 : 0.5f), lean = crystal == 0 ? 0.06f : 0.12f + 0.55f * model.Chance(crystal, 1);
                if (crystal == 0)
                    height = 3.9f;
                float width = 0.16f + 0.22f * model.Chance(crystal, 2) * (crystal < 5 ? 1.3f : 0.8f);
                mesh.Tint = Colours.Rgb(0x50B0F0) * (0.55f + 0.45f * model.Chance(crystal, 3));
                mesh.Transform = Matrix4x4.CreateRotationZ(lean) * Matrix4x4.CreateRotationY(crystal * 2.4f);
                mesh.Loft(6, 0.5f, Round(-0.1f, 0.01f), Round(-0.05f, width * 0.8f), Round(height * 0.78f, width), Round(height * 0.79f, width), Round(height, 0.01f));
            }
        }, 0xFFFFFF, 0.8f, glow: 0.45f);
        model.Light(new(0, 2.0f, 0.6f), new Vector3(0.12f, 0.55f, 1) * 11, 13)
            .Light(new(0, 0.7f, -0.8f), new Vector3(0.12f, 0.55f, 1) * 4, 8)
            .Shadow(1.7f);
    }

    public static void SmallCrystal(ModelBuilder model) => model
        .Add(Surfaces.Skin, mesh =>
        {
            for (int crystal = 0; crystal < 4; crystal++)
            {
                float height = 0.25f + 0.35f * model.Chance(crystal);
                mesh.Transform = Matrix4x4.CreateRotationZ(0.1f + 0.5f * model.Chance(crystal, 1)) * Matrix4x4.CreateRotationY(crystal * 1.9f);
                mesh.Loft(5, 0.5f, Round(-0.02f, 0.01f), Round(0, 0.06f), Round(height * 0.7f, 0.08f), Round(height, 0.005f));
            }
        }, 0x70C8FF, 0.9f, glow: 0.8f)
        .Light(new(0, 0.5f, 0.1f), new Vector3(0.15f, 0.6f, 1) * 2, 4).Shadow(0.35f, 0.35f);
}
