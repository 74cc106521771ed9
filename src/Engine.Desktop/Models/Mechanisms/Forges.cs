using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Forges and the arcane box.</summary>
static class Forges
{
    /// <summary>Texture scale at which bricks on models are as large as those in the walls.</summary>
    const float BrickScale = 1 / Cell.Size;

    /// <summary>An anvil and a fire.</summary>
    public static void Forge(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh => mesh.Box(new(-0.7f, 0.45f, -0.2f), new(0.7f, 0.45f, 0.55f), 0.5f), 0xC8BCB0)
        .Add(Surfaces.Ember, mesh => mesh.Ball(new(-0.7f, 0.86f, -0.2f), new(0.5f, 0.12f, 0.38f), 10), ModelColours.Coals, gloss: 0.1f, glow: 0.7f)
        .Add(Surfaces.Wood, mesh => mesh.Loft(12, 0.6f, Circle(0, 0.3f), Circle(0.5f, 0.27f), Circle(0.51f, 0.01f)), 0xA8886A,
            position: new(0.75f, 0, 0.2f))
        .Add(Surfaces.Metal, mesh =>
        {
            mesh.Box(new(0, 0.58f, 0), new(0.16f, 0.09f, 0.14f));
            mesh.Box(new(0.04f, 0.76f, 0), new(0.34f, 0.1f, 0.15f), 1, taper: 0.96f);
        }, 0x6A6A70, gloss: 0.85f, position: new(0.75f, 0, 0.2f))
        .Fire(new(-0.7f, 0.95f, -0.2f))
        .Light(new(-0.6f, 1.5f, 0.1f), Colours.Linear(model.Look.FireColour) * 6, 11)
        .Shadow(1.4f);

    /// <summary>A forge as wide as the road. Its fire is open to the west and to the east, and its chimney reaches the ceiling.</summary>
    public static void GreatForge(ModelBuilder model)
    {
        const float HalfWidth = 2.3f, Bed = 0.85f, Lintel = 2.85f, Shoulder = 4.3f, Top = 8.4f, HalfWall = 0.32f;
        model.Add(model.Look.Wall, mesh =>
            {
                mesh.Box(new(0, Bed / 2, 0), new(HalfWidth, Bed / 2, HalfWidth), BrickScale);
                foreach (int side in BothSides)
                    mesh.Box(new(0, (Bed + Lintel) / 2, side * (HalfWidth - HalfWall)), new(HalfWidth, (Lintel - Bed) / 2, HalfWall), BrickScale);
                mesh.Box(new(0, (Lintel + Shoulder) / 2, 0), new(HalfWidth, (Shoulder - Lintel) / 2, HalfWidth), BrickScale, taper: 0.55f);
                mesh.Box(new(0, (Shoulder + Top) / 2, 0), new(HalfWidth * 0.55f, (Top - Shoulder) / 2, HalfWidth * 0.55f), BrickScale);
            }, 0xD8D0C8, gloss: 0.3f)
            .Add(model.Look.Trim, mesh =>
            {
                foreach (int side in BothSides)
                {
                    mesh.Box(new(side * HalfWidth, Lintel + 0.1f, 0), new(0.14f, 0.2f, HalfWidth + 0.08f), 0.5f);
                    mesh.Box(new(side * HalfWidth, Bed, 0), new(0.16f, 0.09f, HalfWidth + 0.08f), 0.5f);
                    mesh.Box(new(0, Lintel + 0.1f, side * HalfWidth), new(HalfWidth + 0.08f, 0.2f, 0.1f), 0.5f);
                }
                mesh.Box(new(0, Shoulder, 0), new(HalfWidth * 0.6f, 0.12f, HalfWidth * 0.6f), 0.5f);
            }, 0xB8B0A8, gloss: 0.4f)
            .Add(Surfaces.Ember, mesh => mesh.Sheet(12, 10, (u, v) =>
            {
                float x = (2 * u - 1) * (HalfWidth - 0.25f), z = (1 - 2 * v) * (HalfWidth - 2 * HalfWall);
                return new(x, Bed + 0.05f + 0.32f * Cos(x * 0.75f) * Cos(z * 0.9f) + 0.07f * Sin(x * 7 + z * 5), z);
            }, (u, v) => new(u * 2, v * 2)), 0xE87C40, gloss: 0.1f, glow: 0.9f)
            .Add(Surfaces.Leather, mesh =>   // the bellows, on the side where the ghouls stand
            {
                for (int fold = 0; fold < 6; fold++)
                    mesh.Box(new(0.6f, 0.55f + fold * 0.17f, HalfWidth + 0.3f),
                        new(0.75f - 0.02f * fold, fold % 2 == 0 ? 0.1f : 0.07f, fold % 2 == 0 ? 0.3f : 0.22f), 1);
            }, 0x7A4A30, gloss: 0.3f)
            .Add(Surfaces.Wood, mesh =>
            {
                foreach (float height in (float[])[0.42f, 1.55f])
                    mesh.Box(new(0.6f, height, HalfWidth + 0.32f), new(0.85f, 0.045f, 0.34f), 0.5f);
                mesh.Beam(new(1.3f, 1.6f, HalfWidth + 0.4f), new(2.1f, 2.1f, HalfWidth + 0.4f), 0.05f, 0.05f);
            }, 0x9A7A58, gloss: 0.3f)
            .Shadow(3);
        foreach (int side in BothSides)
            model.Fire(new(side * 1.2f, Bed + 0.35f, 0.5f * side)).Emit(ParticleRecipes.Flame, new(side * 0.6f, Bed + 0.4f, -0.7f))
                .Emit(ParticleRecipes.Flame, new(side * 1.3f, Bed + 0.3f, -0.6f * side))
                .Light(new(side * (HalfWidth + 0.5f), 1.7f, 0), Colours.Linear(model.Look.FireColour) * 9, 15);
    }

    /// <summary>A chest that improves items.</summary>
    public static void ArcaneBox(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh => mesh.Box(new(0, 0.55f, 0), new(0.95f, 0.5f, 0.6f), 0.5f, taper: 0.94f), 0x9A6A4A, gloss: 0.3f)
        .Add(Surfaces.Metal, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 0.85f, 0.56f, 0), new(0.07f, 0.53f, 0.63f));
                mesh.Box(new(0, 0.08f + (side + 1) * 0.49f, 0), new(0.98f, 0.05f, 0.63f));
            }
            mesh.Loft(16, 1, Circle(1.1f, 0.36f), Circle(1.2f, 0.42f), Circle(1.24f, 0.38f), Circle(1.14f, 0.3f), Circle(1.13f, 0.01f));
        }, 0xC89A48, gloss: 0.9f)
        .Add(Surfaces.Plain, mesh =>
        {
            mesh.Ball(new(0, 1.55f, 0), new(0.17f, 0.21f, 0.17f), 10);
            foreach (int side in (int[])[-1, 0, 1])
                mesh.Box(new(side * 0.42f, 0.58f, 0.59f), new(0.05f, 0.13f, 0.02f));
        }, 0x70C8FF, gloss: 0.2f, glow: 2.6f)
        .Light(new(0, 1.7f, 0.4f), new Vector3(0.15f, 0.55f, 1) * 2.4f, 7)
        .Shadow(1.3f);
}
