/*
 * Builds groups of six-sided crystals together with their light, particles and shadow. The public
 * methods are presets that hand a colour, a count and sizes to Build. Build places each crystal
 * through the mesh transform and lets AddCrystal shape it there, then derives the position of the
 * light and the size of the shadow from the same height, so a preset stays in proportion when its
 * height changes.
 */
namespace Engine.Desktop;

/// <summary>Natural crystals with flat faces, dark at the bottom and bright at the tip.</summary>
static class Crystals
{
    /// <summary>A cluster that glows in the dungeon's accent colour.</summary>
    public static void Cluster(ModelBuilder model) => Build(model, model.Look.AccentColour, count: 8, height: 1.2f, brightness: 1.6f, lightRange: 5);

    /// <summary>A tall group of crystals that comes out of the ground.</summary>
    public static void Pillar(ModelBuilder model) => Build(model, 0x58B8FF, count: 17, height: 3.9f, brightness: 11, lightRange: 13);

    /// <summary>Small enough to be picked up.</summary>
    public static void Small(ModelBuilder model) => Build(model, 0x70C8FF, count: 5, height: 0.55f, brightness: 2, lightRange: 4);
    public static void Gold(ModelBuilder model) => Build(model, 0xFFC040, count: 5, height: 0.6f, brightness: 1.5f, lightRange: 4);
    public static void Green(ModelBuilder model) => Build(model, 0x50F080, count: 5, height: 0.6f, brightness: 1.5f, lightRange: 4);
    public static void Red(ModelBuilder model) => Build(model, 0xFF5048, count: 5, height: 0.6f, brightness: 1.5f, lightRange: 4);
    public static void Purple(ModelBuilder model) => Build(model, 0xC070FF, count: 5, height: 0.6f, brightness: 1.5f, lightRange: 4);

    static void Build(ModelBuilder model, int colour, int count, float height, float brightness, float lightRange) => model
        .Add(Surfaces.Glass, mesh =>
        {
            for (int crystal = 0; crystal < count; crystal++)
            {
                // Crystal 0 stands almost upright in the middle. The others lean further and get
                // shorter as their number rises: with a count of 5, crystal 4 has distance 0.8,
                // which allows up to 0.6 radians on top of the fixed 0.15.
                float distance = crystal / (float)count,
                    tilt = crystal == 0 ? 0.05f : 0.15f + 0.75f * distance * (0.6f + 0.4f * model.RandomValue(crystal));
                float crystalHeight = height * (crystal == 0 ? 1 : (0.75f - 0.45f * distance) * (0.6f + 0.5f * model.RandomValue(crystal, 1)));
                // Order matters: spin around its own axis, lean, turn to its direction, then move.
                // Steps of 2.4 radians are close to the golden angle, so directions don't line up.
                // The offset points the way the crystal leans, which spreads the cluster outwards.
                mesh.Transform = Matrix4x4.CreateRotationY(model.RandomValue(crystal, 4) * 6) * Matrix4x4.CreateRotationZ(tilt)
                    * Matrix4x4.CreateRotationY(crystal * 2.4f)
                    * Matrix4x4.CreateTranslation(
                        new Vector3(Cos(crystal * 2.4f), 0, -Sin(crystal * 2.4f)) * (height * -0.10f * distance));
                // The factor 31 exceeds the largest count, 17, so variants don't share seeds.
                AddCrystal(mesh, crystalHeight, crystalHeight * (0.09f + 0.05f * model.RandomValue(crystal, 2)), crystal + model.Variant * 31);
            }
        }, colour, gloss: 0.9f, glow: 0.30f)
        .Light(new(0, height * 0.55f, height * 0.15f), Colours.Linear(colour) * brightness, lightRange)
        .Emit(ParticleRecipes.CrystalGlow(colour, height), new(0, height * 0.4f, 0))
        .Shadow(0.3f + height * 0.35f, 0.45f);

    static void AddCrystal(MeshBuilder mesh, float height, float width, int seed)
    {
        const int Sides = 6;
        Vector3 tint = mesh.Tint, tip = new(width * 0.3f, height, 0);
        for (int side = 0; side < Sides; side++)
        {
            Vector3 a = Corner(side), b = Corner((side + 1) % Sides);
            // Heights are hashed by corner number, and corner 5 is followed by 0. Neighbouring
            // faces therefore compute the same edge points and leave no gap.
            float shoulder = height * (0.72f + 0.10f * Noise.Hash(side, 1, seed)),
                nextShoulder = height * (0.72f + 0.10f * Noise.Hash((side + 1) % Sides, 1, seed));
            float faceBrightness = 0.7f + 0.5f * Noise.Hash(side, 2, seed);
            Vector3 aTop = a * 1.12f + new Vector3(0, shoulder, 0), bTop = b * 1.12f + new Vector3(0, nextShoulder, 0);
            mesh.Sheet(1, 2, (u, v) => Vector3.Lerp(Vector3.Lerp(a, b, u), Vector3.Lerp(aTop, bTop, u), v),
                (u, v) => new(u * 0.3f + side * 0.3f, v), brightness: (_, v) => faceBrightness * (0.35f + 0.75f * v));
            mesh.Tint = Vector3.Lerp(tint, Vector3.One, 0.25f);
            // The factor 0.999 stops just short of the tip, so the upper edge keeps a small length
            // instead of collapsing to one point.
            mesh.Sheet(1, 1, (u, v) => Vector3.Lerp(Vector3.Lerp(aTop, bTop, u), tip, v * 0.999f),
                (u, v) => new(u * 0.3f + side * 0.3f, v), brightness: (_, v) => faceBrightness * (1.05f + 0.2f * v));
            // Otherwise the lower part of the next side would get the paler tint of the tip.
            mesh.Tint = tint;
        }

        Vector3 Corner(int side) =>
            new Vector3(Sin(side * Tau / Sides), 0, Cos(side * Tau / Sides)) * width * (0.8f + 0.4f * Noise.Hash(side, 3, seed));
    }
}
