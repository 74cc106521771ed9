namespace Engine.Desktop;

/// <summary>Light effects and particles without an object.</summary>
static class Glows
{
    /// <summary>Shows that there is still something to take.</summary>
    public static void Glint(ModelBuilder model) => model.Emit(ParticleRecipes.Glint, Vector3.Zero);

    public static ModelBuilder Highlight(this ModelBuilder model, float height, int colour = 0xFFD890) =>
        model.Light(new(0, height, 0.1f), Colours.Linear(colour) * 1.1f, 3);

    /// <summary>Placed where something is hidden, so that players look there.</summary>
    public static void Fireflies(ModelBuilder model) => model
        .Emit(ParticleRecipes.Firefly with { StartSpread = 2.2f, PerSecond = 12, Size = (0.06f, 0.05f) }, new(0, 1.1f, 0))
        .Light(new(0, 1.6f, 0), new Vector3(0.55f, 0.85f, 0.25f) * 2.6f, 11);

    /// <summary>A spark that shows the player the way.</summary>
    public static void GuideSpark(ModelBuilder model) => model
        .Add(Surfaces.Plain, mesh => mesh.Ball(Vector3.Zero, new(0.07f), 10), 0xB8FFE0, gloss: 0.1f, glow: 4)
        .Emit(ParticleRecipes.Glitter, Vector3.Zero)
        .Light(Vector3.Zero, new Vector3(0.35f, 1, 0.75f) * 3, 7);

    /// <summary>Thin glowing lines in the stone, which branch upwards.</summary>
    public static void BlueVein(ModelBuilder model) => model
        .Add(Surfaces.Plain, mesh => Grow(model, mesh, new((model.RandomValue(1) - 0.5f) * 1.6f, 0, 0), 0, 0.055f, 1), 0x4C92FF, gloss: 0.5f,
            glow: 1.2f, position: new(0, 0, ModelBuilder.WallZ + 0.03f))
        .Light(new(0, 1.7f, 0.4f), ModelColours.WaterLight * 3.4f, 8);

    /// <param name="tilt">Angle from the vertical in radians.</param>
    /// <param name="branch">Seed of this branch.</param>
    static void Grow(ModelBuilder model, MeshBuilder mesh, Vector3 position, float tilt, float thickness, int branch)
    {
        while (thickness > 0.012f)
        {
            tilt += (model.RandomValue((int)(thickness * 1000), branch) - 0.5f) * 1.3f;
            Vector3 next = position + new Vector3(Sin(tilt), Cos(tilt) * 0.9f, 0) * 0.3f;
            if (next.Y > 3.9f || next.Y < 0 || Math.Abs(next.X) > 2.1f)
                return;
            mesh.Beam(position, next, thickness * 0.8f, 0.02f);
            (position, thickness) = (next, thickness * 0.91f);
            if (branch < 30 && model.RandomValue((int)(thickness * 3000), branch + 40) < 0.3f)
                Grow(model, mesh, position, tilt + (branch % 2 == 0 ? 0.8f : -0.8f), thickness * 0.75f, branch * 2 + 1);
        }
    }

    public static void Steam(ModelBuilder model) => model.Emit(ParticleRecipes.Steam, new(0, 0.4f, 0));

    /// <summary>Visible breath at the edges of a wall, which hints that somebody is behind it.</summary>
    public static void ColdBreath(ModelBuilder model)
    {
        foreach (int side in BothSides)
            model.Emit(ParticleRecipes.ColdBreath, new(side * 1.8f, 1.8f, 0)).Emit(ParticleRecipes.ColdBreath, new(side * 1.8f, 0.4f, 0));
    }
}
