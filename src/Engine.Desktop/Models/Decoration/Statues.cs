using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Statues, whole and broken.</summary>
static class Statues
{
    /// <summary>A hooded figure that holds both hands over a stone flame.</summary>
    public static void Statue(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh =>
        {
            AddPlinth(mesh);
            mesh.Loft(16, 0.5f, Oval(0.86f, 0.46f, 0.4f), Oval(1.3f, 0.36f, 0.32f), Oval(2.0f, 0.34f, 0.26f),
                Oval(2.36f, 0.42f, 0.25f), Oval(2.5f, 0.3f, 0.22f), Oval(2.52f, 0.05f, 0.05f));
            mesh.Ball(new(0, 2.72f, 0.03f), new(0.24f, 0.3f, 0.26f), 14, 0.5f);
            foreach (int side in BothSides)
            {
                mesh.Beam(new(side * 0.38f, 2.3f, 0.02f), new(side * 0.33f, 1.8f, 0.24f), 0.12f, 0.12f);
                mesh.Beam(new(side * 0.33f, 1.82f, 0.22f), new(side * 0.08f, 1.78f, 0.46f), 0.09f, 0.09f);
            }
        }, 0xDCDCE4, gloss: 0.35f)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, 2.68f, 0.2f), new(0.15f, 0.2f, 0.1f), 10), 0x100C14, gloss: 0.1f)
        .Add(Surfaces.Plain, mesh => mesh.Loft(8, 1, Circle(1.88f, 0.05f, z: 0.46f), Circle(1.96f, 0.1f, z: 0.46f),
            Circle(2.2f, 0.01f, z: 0.46f)), 0x90C8FF, gloss: 0.2f, glow: 1.6f)
        .Light(new(0, 2.1f, 0.7f), new Vector3(0.2f, 0.5f, 1) * 1.5f, 5)
        .Shadow(1.1f);

    static void AddPlinth(MeshBuilder mesh)
    {
        mesh.Box(new(0, 0.14f, 0), new(0.72f, 0.14f, 0.72f), 0.4f);
        mesh.Box(new(0, 0.5f, 0), new(0.56f, 0.24f, 0.56f), 0.4f);
        mesh.Box(new(0, 0.8f, 0), new(0.66f, 0.07f, 0.66f), 0.4f, taper: 0.92f);
    }

    public static void BrokenStatue(ModelBuilder model)
    {
        model.Add(model.Look.Trim, mesh =>
        {
            AddPlinth(mesh);
            mesh.Loft(16, 0.5f, Oval(0.86f, 0.46f, 0.4f), Oval(1.2f, 0.38f, 0.33f), Oval(1.32f, 0.2f, 0.2f), Oval(1.24f, 0.02f, 0.02f));
            mesh.Transform = Matrix4x4.CreateRotationZ(1.3f) * Matrix4x4.CreateTranslation(1.05f, 0.22f, 0.5f);
            mesh.Ball(Vector3.Zero, new(0.24f, 0.3f, 0.26f), 14, 0.5f);
        }, 0xDCDCE4, gloss: 0.35f).Shadow(1.2f);
        Rocks.Rubble(model);
    }

    /// <summary>A hooded figure with folded hands and without a face.</summary>
    public static void BuildHooded(MeshBuilder mesh)
    {
        mesh.Box(new(0, 0.2f, 0), new(0.48f, 0.2f, 0.48f), 0.5f, taper: 0.94f);
        mesh.Loft(14, 0.18f, Oval(0.4f, 0.36f, 0.32f), Oval(0.5f, 0.34f, 0.30f), Oval(1.1f, 0.24f, 0.22f), Oval(1.6f, 0.29f, 0.20f),
            Oval(1.78f, 0.24f, 0.17f), Oval(1.9f, 0.12f, 0.12f), Oval(1.96f, 0.01f, 0.01f));
        mesh.Sheet(12, 8, (u, v) =>
        {
            float longitude = u * Tau, latitude = (v - 0.5f) * PI * 0.998f;
            bool isFace = Cos(longitude) > 0.35f && v is > 0.15f and < 0.75f;
            float radius = isFace ? 0.13f : 0.19f;
            return new Vector3(Cos(latitude) * Sin(longitude) * radius, 2.08f + Sin(latitude) * 0.24f, Cos(latitude) * Cos(longitude) * radius);
        }, (u, v) => new(u * 0.3f, v * 0.3f));
        foreach (int side in BothSides)
        {
            AddSleeve(mesh, new(side * 0.27f, 1.68f, 0), new(side * 0.30f, 1.18f, 0.12f), 0.10f);
            AddSleeve(mesh, new(side * 0.32f, 1.16f, 0.12f), new(side * 0.02f, 1.42f, 0.27f), 0.085f);
            AddSleeve(mesh, new(side * 0.03f, 1.34f, 0.27f), new(side * 0.015f, 1.62f, 0.25f), 0.04f);   // hands
        }
    }

    static void AddSleeve(MeshBuilder mesh, Vector3 from, Vector3 to, float thickness)
    {
        Matrix4x4 savedTransform = mesh.Transform;
        Vector3 direction = to - from, axis = Vector3.Normalize(direction);
        mesh.Transform = Matrix4x4.CreateFromAxisAngle(Vector3.Normalize(Vector3.Cross(Vector3.UnitY, axis)), Acos(axis.Y))
            * Matrix4x4.CreateTranslation((from + to) / 2) * savedTransform;
        mesh.Ball(Vector3.Zero, new(thickness, direction.Length() * 0.56f, thickness), 8, 0.1f);
        mesh.Transform = savedTransform;
    }

    /// <summary>Statue of a customer with a neutral face.</summary>
    public static void StoneCustomer(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh =>
        {
            mesh.Box(new(0, 0.25f, 0), new(0.6f, 0.3f, 0.5f), 0.5f, taper: 0.94f);
            mesh.Loft(18, 0.6f, Oval(0.5f, 0.34f, 0.28f), Oval(1.0f, 0.27f, 0.23f), Oval(1.5f, 0.31f, 0.22f),
                Oval(1.78f, 0.34f, 0.2f), Oval(1.92f, 0.13f, 0.12f), Oval(2.02f, 0.1f, 0.1f));
            mesh.Ball(new(0, 2.18f, 0), new(0.18f, 0.22f, 0.19f), 14);
            mesh.Ball(new(0, 2.16f, 0.19f), new(0.03f, 0.05f, 0.04f), 6);
            mesh.Loft(14, 1, Oval(2.3f, 0.29f, 0.27f), Oval(2.33f, 0.29f, 0.27f),
                Oval(2.34f, 0.17f, 0.17f), Oval(2.48f, 0.15f, 0.15f), Oval(2.49f, 0.01f, 0.01f));
            foreach (int side in BothSides)   // hands like a pair of scales
            {
                mesh.Beam(new(side * 0.33f, 1.72f, 0), new(side * 0.5f, 1.32f, 0.08f), 0.08f, 0.08f);
                mesh.Beam(new(side * 0.5f, 1.32f, 0.08f), new(side * 0.56f, 1.38f, 0.45f), 0.06f, 0.06f);
                mesh.Ball(new(side * 0.57f, 1.4f, 0.52f), new(0.09f, 0.04f, 0.1f), 8);
            }
        }, 0xB4B2AC, gloss: 0.4f)
        .Add(Surfaces.Plain, mesh =>
        {
            mesh.Box(new(0, 2.06f, 0.185f), new(0.06f, 0.006f, 0.01f));
            foreach (int side in BothSides)
                mesh.Ball(new(side * 0.065f, 2.21f, 0.175f), new(0.018f, 0.014f, 0.012f), 6);
        }, 0x3A3A3A, gloss: 0.1f)
        .Shadow(0.8f);

    /// <summary>A wall that fills its cell, with the statue of a headless knight in it.</summary>
    public static void StoneKnight(ModelBuilder model)
    {
        const float Front = 2.75f;
        model.Add(Surfaces.FieldStone, mesh =>
        {
            mesh.Box(new(0, 2.1f, 0), new(2.95f, 2.3f, Front), 0.25f);
            mesh.Box(new(0, 4.45f, 0), new(3.1f, 0.12f, Front + 0.15f), 0.25f);
        }, 0xA8ACB4, gloss: 0.3f)
        .Add(Surfaces.Rock, mesh => mesh.Box(new(0, 1.75f, Front), new(1, 1.65f, 0.03f), 0.5f), 0x3A4048, gloss: 0.1f)
        .Add(Surfaces.Rock, mesh =>
        {
            mesh.Transform = Matrix4x4.CreateTranslation(0, 0, Front);
            foreach (int side in BothSides)
                mesh.Box(new(side * 1.15f, 1.7f, 0.12f), new(0.2f, 1.75f, 0.16f), 0.4f);
            mesh.Box(new(0, 3.45f, 0.14f), new(1.45f, 0.14f, 0.2f), 0.4f);
            mesh.Box(new(0, 0.12f, 0.2f), new(0.9f, 0.16f, 0.25f), 0.4f);

            mesh.Transform = Matrix4x4.CreateScale(1.35f, 1.35f, 1) * Matrix4x4.CreateTranslation(0, -0.1f, Front);
            mesh.Loft(16, 0.6f, Oval(0.8f, 0.3f, 0.17f, 0.14f), Oval(1.12f, 0.2f, 0.15f, 0.14f), Oval(1.45f, 0.28f, 0.19f, 0.15f),
                Oval(1.72f, 0.27f, 0.16f, 0.14f), Oval(1.82f, 0.12f, 0.1f, 0.14f), Oval(1.93f, 0.1f, 0.09f, 0.14f), Oval(1.9f, 0.02f, 0.02f, 0.14f));
            foreach (int side in BothSides)
            {
                mesh.Beam(new(side * 0.16f, 0.28f, 0.16f), new(side * 0.13f, 0.86f, 0.14f), 0.085f, 0.09f);
                mesh.Ball(new(side * 0.17f, 0.29f, 0.24f), new(0.09f, 0.06f, 0.16f), 8);
                mesh.Ball(new(side * 0.33f, 1.68f, 0.15f), new(0.13f, 0.11f, 0.13f), 10);
                mesh.Beam(new(side * 0.36f, 1.64f, 0.15f), new(side * 0.4f, 1.3f, 0.2f), 0.065f, 0.065f);
                mesh.Beam(new(side * 0.4f, 1.3f, 0.2f), new(side * 0.06f, 1.1f, 0.36f), 0.055f, 0.055f);
            }
            mesh.Box(new(0, 0.66f, 0.38f), new(0.03f, 0.42f, 0.015f));
            mesh.Box(new(0, 1.02f, 0.38f), new(0.14f, 0.025f, 0.025f));
            mesh.Ball(new(0, 1.16f, 0.38f), new(0.04f), 8);
        }, 0xD4D8DC, gloss: 0.35f, glow: 0.05f)
        .Light(new(0, 2.2f, 3.9f), new Vector3(0.5f, 0.62f, 0.9f) * 1.3f, 4).BlocksLight();
    }

    /// <summary>Remains of a stone giant.</summary>
    public static void FallenGiant(ModelBuilder model) => model.Add(Surfaces.Rock, mesh =>
    {
        mesh.Rock(new(0, 0.3f, 0), new(0.9f, 0.45f, 0.7f), 3, 12);
        for (int piece = 0; piece < 9; piece++)
            mesh.Rock(new(Sin(piece * 2.4f) * 0.9f, 0.22f, Cos(piece * 2.4f) * 0.6f),
                new Vector3(0.3f, 0.24f, 0.28f) * (0.7f + 0.7f * model.RandomValue(piece)), piece + 4, 9);
        mesh.Rock(new(0.5f, 0.42f, 0.6f), new(0.34f, 0.4f, 0.34f), 12, 12);
    }, 0xBCB4AA, gloss: 0.2f).Shadow(1.3f);

    /// <summary>A stone snake that bites its own tail.</summary>
    public static void StoneSnake(ModelBuilder model) => model
        .Add(Surfaces.Rock, mesh =>
        {
            const int Rings = 46;
            Vector3 baseTint = mesh.Tint;
            for (int ring = 0; ring < Rings; ring++)
            {
                float angle = 0.35f + ring * 5.8f / Rings, radius = 0.24f * Math.Min(1, (Rings - ring) / 14f + 0.18f);
                mesh.Tint = baseTint * (ring % 2 == 0 ? 1 : 0.72f);
                mesh.Ball(new(Sin(angle) * 0.95f, 1.75f - Cos(angle) * 0.95f, ModelBuilder.WallZ + 0.22f), new(radius), 9);
            }
            mesh.Tint = baseTint;
            mesh.Ball(new(0.22f, 0.86f, ModelBuilder.WallZ + 0.36f), new(0.46f, 0.34f, 0.38f), 14);
            mesh.Ball(new(-0.2f, 1, ModelBuilder.WallZ + 0.4f), new(0.36f, 0.15f, 0.3f), 12);
            mesh.Ball(new(-0.14f, 0.66f, ModelBuilder.WallZ + 0.4f), new(0.32f, 0.1f, 0.28f), 12);
        }, 0x9AB0A8, gloss: 0.5f)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0.12f, 1.04f, ModelBuilder.WallZ + 0.7f), new(0.07f, 0.08f, 0.05f), 8), 0xC8FFE0, gloss: 0.5f, glow: 0.9f)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int fang = 0; fang < 2; fang++)
                mesh.Beam(new(-0.42f + fang * 0.2f, 0.95f, ModelBuilder.WallZ + 0.64f),
                    new(-0.43f + fang * 0.2f, 0.76f, ModelBuilder.WallZ + 0.66f), 0.014f, 0.014f);
        }, 0xD8D0B8, gloss: 0.5f)
        .Light(new(0, 1.5f, 0.6f), Colours.Linear(0x50F0B0) * 2, 5);

    /// <summary>Tongue of a stone mouth. It is a separate model, so that it can move.</summary>
    public static void Tongue(ModelBuilder model) => model.Add(Surfaces.Rock, mesh =>
    {
        mesh.Ball(new(0, 0, 0), new(0.17f, 0.05f, 0.36f), 12);
        mesh.Ball(new(0, -0.03f, 0.3f), new(0.14f, 0.06f, 0.12f), 10);
    }, 0xA86A5C, gloss: 0.6f);
}
