using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Furniture and household objects.</summary>
static class Furniture
{
    /// <summary>The head of the bed is at the wall.</summary>
    public static void Cot(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0.38f, 0.6f), new(0.52f, 0.06f, 1.05f));
            foreach (int side in BothSides)
                foreach (float end in (float[])[-0.4f, 1.6f])
                    mesh.Box(new(side * 0.5f, 0.3f, end), new(0.05f, 0.3f, 0.05f));
            mesh.Box(new(0, 0.68f, -0.43f), new(0.55f, 0.26f, 0.04f));
        }, 0x9A7456, 0.25f)
        .Add(Surfaces.Cloth, mesh =>
        {
            mesh.Box(new(0, 0.5f, 0.6f), new(0.48f, 0.08f, 1.0f), 0.6f, 0.97f);
            mesh.Ball(new(0, 0.63f, -0.15f), new(0.34f, 0.09f, 0.2f));
        }, 0xB8AE98, 0.05f)
        .Add(Surfaces.Cloth, mesh => mesh.Sheet(8, 8, (u, v) =>
        {
            float across = 2 * u - 1, hang = MathF.Max(0, MathF.Abs(across) - 0.8f) * 1.6f;
            return new(across * 0.58f, 0.62f - hang + 0.02f * Sin(u * 17 + v * 9), 0.4f + v * 1.15f);
        }, (u, v) => new(u, v), flipped: true), model.Variant % 2 == 0 ? 0x70342E : 0x3A4C60, 0.05f, isTwoSided: true)
        .Shadow(1.2f);

    public static void Table(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0.92f, 0), new(1.0f, 0.05f, 0.5f));
            foreach (int side in BothSides)
            {
                mesh.Box(new(side * 0.85f, 0.45f, 0), new(0.06f, 0.45f, 0.36f));
                mesh.Box(new(side * 0.85f, 0.06f, 0), new(0.08f, 0.06f, 0.46f));
            }
        }, 0x9A7456, 0.3f)
        .Add(Surfaces.Rock, mesh => mesh.Loft(12, 1, Round(0, 0.07f), Round(0.1f, 0.15f), Round(0.11f, 0.13f), Round(0.03f, 0.01f)), 0xB87850, 0.4f, at: new(-0.45f, 0.97f, 0.1f))
        .Add(Surfaces.Metal, mesh => mesh.Loft(10, 1, Round(0, 0.07f), Round(0.2f, 0.08f), Round(0.2f, 0.065f), Round(0.03f, 0.01f)), 0x9A948A, 0.8f, at: new(0.3f, 0.97f, -0.15f))
        .Add(Surfaces.Skin, mesh => mesh.Ball(Vector3.Zero, new(0.17f, 0.09f, 0.11f)), 0xB07838, 0.1f, at: new(0.05f, 1.03f, 0.12f), yaw: 0.6f)
        .Shadow(1.1f);

    /// <summary>A table with an unfinished card game, a candle and a stool.</summary>
    public static void CardTable(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 0.92f, 0), new(1.05f, 0.05f, 0.55f));
            foreach (int side in BothSides)
                foreach (int end in BothSides)
                    mesh.Box(new(side * 0.92f, 0.45f, end * 0.42f), new(0.06f, 0.45f, 0.06f));
            mesh.Loft(12, 1, Round(0.5f, 0.01f), Round(0.5f, 0.24f), Round(0.56f, 0.24f), Round(0.56f, 0.01f));
            for (int leg = 0; leg < 3; leg++)
                mesh.Beam(new(0, 0.5f, 0), new(Sin(leg * 2.1f) * 0.22f, 0, Cos(leg * 2.1f) * 0.22f), 0.025f, 0.025f);
        }, 0x9A7456, 0.3f);
        model.Add(Surfaces.Cloth, mesh => mesh.Box(new(0, 0.975f, 0), new(0.8f, 0.006f, 0.42f)), 0x6A2420, 0.05f);
        model.Add(Surfaces.Plain, mesh => Cards(mesh, from: 0), 0xD8C8A0, 0.2f);
        model.Add(Surfaces.Plain, mesh => Cards(mesh, from: 1), 0x2A3C60, 0.2f);
        model.Add(Surfaces.Skin, mesh => mesh.Loft(8, 1, Round(0, 0.05f), Round(0.2f, 0.042f), Round(0.205f, 0.005f)), 0xE8DCC0, 0.3f, glow: 0.25f, at: new(0.88f, 0.97f, -0.3f));
        model.Add(Surfaces.Plain, mesh => mesh.Loft(5, 1, Round(0, 0.004f), Round(0.03f, 0.02f), Round(0.1f, 0.002f)), 0xFFC060, 0.1f, glow: 6, at: new(0.88f, 1.19f, -0.3f));
        model.Light(new(0.8f, 1.6f, 0.1f), new Vector3(1, 0.62f, 0.28f) * 3, 7).Shadow(1.1f);

        void Cards(MeshBuilder mesh, int from)
        {
            for (int card = from; card < 10; card += 2)
            {
                mesh.Transform = Matrix4x4.CreateRotationY((model.Chance(card) - 0.5f) * 0.5f)
                    * Matrix4x4.CreateTranslation(card % 5 * 0.27f - 0.54f, 0.985f + card * 0.0005f, card < 5 ? -0.2f : 0.18f);
                mesh.Box(Vector3.Zero, new(0.085f, 0.003f, 0.12f));
            }
        }
    }

    /// <summary>Only the top of the table, for the card game, where the camera looks down on it.</summary>
    public static void CardTableTop(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        for (int plank = -4; plank <= 4; plank++)
            mesh.Box(new(0, 0.9f, plank * 0.62f), new(5.2f, 0.05f, 0.303f));
        mesh.Tint = new(0.1f);   // keeps the lit floor from shining through the gaps
        mesh.Box(new(0, 0.84f, 0), new(5.2f, 0.01f, 2.7f));
    }, 0x9A7456, 0.3f)
        .Add(Surfaces.Metal, mesh => mesh.Loft(16, 1, Round(0, 0.17f), Round(0.42f, 0.19f), Round(0.42f, 0.16f), Round(0.05f, 0.03f)), 0x9A948A, 0.8f, at: new(-3.35f, 0.95f, -0.95f))
        .Add(Surfaces.Rock, mesh => mesh.Loft(16, 1, Round(0, 0.17f), Round(0.18f, 0.34f), Round(0.19f, 0.30f), Round(0.05f, 0.03f)), 0xB87850, 0.4f, at: new(3.4f, 0.95f, -0.95f))
        .Add(Surfaces.Skin, mesh => mesh.Ball(Vector3.Zero, new(0.2f, 0.12f, 0.14f)), 0xB07838, 0.1f, at: new(3.35f, 1.2f, -0.95f), yaw: 0.6f);

    /// <summary>Three candle stubs in a dish, for a table that is seen from above, where a tall candle would seem to lie.</summary>
    public static void TableCandles(ModelBuilder model)
    {
        model.Add(Surfaces.Metal, mesh => mesh.Loft(20, 1, Round(0, 0.02f), Round(0, 0.2f), Round(0.04f, 0.25f), Round(0.05f, 0.23f), Round(0.015f, 0.18f), Round(0.015f, 0.02f)), 0x5A4228, 0.6f);
        for (int stub = 0; stub < 3; stub++)
        {
            var foot = new Vector3(Sin(stub * 2.1f) * 0.1f, 0.01f, Cos(stub * 2.1f) * 0.1f);
            float height = 0.07f + 0.04f * stub;
            model.Add(Surfaces.Skin, mesh => mesh.Loft(12, 1, Round(0, 0.075f), Round(height, 0.06f), Round(height - 0.01f, 0.045f), Round(height - 0.01f, 0.005f)), 0xA87C50, 0.2f, at: foot)
                .Emit(smallFlame, foot + new Vector3(0, height + 0.04f, 0));
        }
        model.Emit(ParticleRecipes.LampGlow, new(0, 0.3f, 0)).Light(new(0, 1.3f, 0), new Vector3(1, 0.62f, 0.28f) * 4.4f, 7.5f).Shadow(0.35f);
    }

    static readonly ParticleRecipe smallFlame = ParticleRecipes.FlameCore with { Size = (0.15f, 0.07f), Speed = new(0, 0.12f, 0), SpeedSpread = 0.02f, StartSpread = 0.005f };

    public static void Crates(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        Add(new(-0.3f, 0, 0), 0.46f, 0.1f);
        Add(new(0.68f, 0, 0.15f), 0.36f, -0.3f);
        Add(new(-0.2f, 0.92f, -0.02f), 0.34f, 0.5f);

        void Add(Vector3 at, float half, float turn)
        {
            mesh.Transform = Matrix4x4.CreateRotationY(turn + model.Variant) * Matrix4x4.CreateTranslation(at);
            mesh.Box(new(0, half, 0), new(half * 0.94f));
            foreach (int side in BothSides)
                foreach (float height in (float[])[0.12f, 1.88f])
                {
                    mesh.Box(new(0, half * height, side * half * 0.94f), new(half, half * 0.12f, half * 0.07f));
                    mesh.Box(new(side * half * 0.94f, half * height, 0), new(half * 0.07f, half * 0.12f, half));
                }
        }
    }, 0xB8946C, 0.2f).Shadow(1.1f);

    /// <summary>A heap of straw to sleep on.</summary>
    public static void Straw(ModelBuilder model) => model.Add(Surfaces.Cloth, mesh =>
    {
        mesh.Loft(14, 1, Round(0, 1.0f), Round(0.09f, 0.8f), Round(0.15f, 0.4f), Round(0.16f, 0.01f));
        for (int stalk = 0; stalk < 60; stalk++)
        {
            float around = stalk * 2.4f, reach = 0.3f + 0.85f * model.Chance(stalk);
            mesh.Transform = Matrix4x4.CreateFromYawPitchRoll(model.Chance(stalk, 1) * 6, 0.25f * model.Chance(stalk, 2), 0)
                * Matrix4x4.CreateTranslation(Sin(around) * reach, 0.15f - 0.11f * reach, Cos(around) * reach);
            mesh.Box(Vector3.Zero, new(0.012f, 0.01f, 0.24f));
        }
    }, 0x8C7844, 0.05f);

    /// <summary>Open and empty shackles on a wall.</summary>
    public static void Chains(ModelBuilder model) => model.Add(Surfaces.Metal, mesh =>
    {
        foreach (int side in BothSides)
        {
            mesh.Transform = Matrix4x4.Identity;
            mesh.Box(new(side * 0.5f, 0, ModelBuilder.Wall + 0.04f), new(0.09f, 0.09f, 0.04f));
            for (int link = 0; link < 9; link++)
            {
                mesh.Transform = Matrix4x4.CreateRotationY(link % 2 * PI / 2) * Matrix4x4.CreateTranslation(side * 0.5f, -0.12f - link * 0.1f, ModelBuilder.Wall + 0.12f);
                foreach (int edge in BothSides)
                    mesh.Box(new(edge * 0.035f, 0, 0), new(0.012f, 0.065f, 0.012f));
            }
            mesh.Transform = Matrix4x4.CreateTranslation(side * 0.5f, -1.12f, ModelBuilder.Wall + 0.12f);
            mesh.Loft(10, 1, Round(0, 0.1f), Round(0, 0.13f), Round(0.09f, 0.13f), Round(0.09f, 0.1f), Round(0, 0.1f));
        }
    }, 0x7A706A, 0.8f);

    /// <summary>A closed curtain with light behind it.</summary>
    public static void Curtain(ModelBuilder model) => model
        .Add(Surfaces.Cloth, mesh => mesh.Sheet(48, 6, (u, v) =>
            new((u - 0.5f) * 3.6f, 3.3f * v + 0.04f, 0.09f * Sin(u * 55) * (1 - 0.6f * v)), (u, v) => new(u * 2, -v * 2)), 0x74302A, 0.1f, isTwoSided: true)
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 3.42f, 0), new(2, 0.06f, 0.06f));
            foreach (int side in BothSides)
                mesh.Box(new(side * 1.95f, 1.75f, 0), new(0.08f, 1.75f, 0.08f));
        }, 0x8A6A4E)
        .Light(new(0, 2.4f, 1.6f), new Vector3(1, 0.56f, 0.22f) * 5, 9);

    /// <summary>A cauldron with soup, over embers.</summary>
    public static void Cauldron(ModelBuilder model)
    {
        model.Add(Surfaces.Metal, mesh =>
        {
            mesh.Loft(16, 1, Round(0.42f, 0.05f), Round(0.48f, 0.34f), Round(0.75f, 0.5f), Round(1.05f, 0.42f), Round(1.12f, 0.47f), Round(1.1f, 0.38f), Round(0.98f, 0.4f));
            for (int leg = 0; leg < 3; leg++)
            {
                mesh.Transform = Matrix4x4.CreateRotationZ(-0.28f) * Matrix4x4.CreateRotationY(leg * Tau / 3);
                mesh.Box(new(0.36f, 1.0f, 0), new(0.03f, 1.15f, 0.03f));
            }
        }, 0x55504A, 0.7f);
        model.Add(Surfaces.Skin, mesh => mesh.Loft(16, 1, Round(0, 0.4f), Round(0.02f, 0.01f)), 0x8A5A2A, 0.8f, at: new(0, 0.98f, 0));
        model.Add(Surfaces.Ember, mesh =>
        {
            for (int coal = 0; coal < 18; coal++)
                mesh.Rock(new Vector3(Sin(coal * 2.4f), 0, Cos(coal * 2.4f)) * (0.11f * Sqrt(coal)) + new Vector3(0, 0.05f, 0), new Vector3(0.12f, 0.09f, 0.1f) * (0.8f + 0.5f * model.Chance(coal)), coal, 7);
        }, 0xC87850, 0.1f, glow: 0.5f);
        model.Fire(new(0, 0.15f, 0.15f)).Light(new(0, 0.6f, 0.7f), Colours.Linear(model.Look.FireColour) * 5, 11).Shadow(0.9f);
    }
}
