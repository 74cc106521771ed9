using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Objects that the player can break, and what remains of them.</summary>
static class BreakableThings
{
    static void Plinth(MeshBuilder mesh)
    {
        mesh.Box(new(0, 0.14f, 0), new(0.72f, 0.14f, 0.72f), 0.4f);
        mesh.Box(new(0, 0.5f, 0), new(0.56f, 0.24f, 0.56f), 0.4f);
        mesh.Box(new(0, 0.8f, 0), new(0.66f, 0.07f, 0.66f), 0.4f, 0.92f);
    }

    /// <summary>A hooded figure that holds both hands over a stone flame.</summary>
    public static void Statue(ModelBuilder model) => model
        .Add(model.Look.Trim, mesh =>
        {
            Plinth(mesh);
            mesh.Loft(16, 0.5f, Oval(0.86f, 0.46f, 0.4f), Oval(1.3f, 0.36f, 0.32f), Oval(2.0f, 0.34f, 0.26f),
                Oval(2.36f, 0.42f, 0.25f), Oval(2.5f, 0.3f, 0.22f), Oval(2.52f, 0.05f, 0.05f));
            mesh.Ball(new(0, 2.72f, 0.03f), new(0.24f, 0.3f, 0.26f), 14, 0.5f);
            foreach (int side in BothSides)
            {
                mesh.Beam(new(side * 0.38f, 2.3f, 0.02f), new(side * 0.33f, 1.8f, 0.24f), 0.12f, 0.12f);
                mesh.Beam(new(side * 0.33f, 1.82f, 0.22f), new(side * 0.08f, 1.78f, 0.46f), 0.09f, 0.09f);
            }
        }, 0xDCDCE4, 0.35f)
        .Add(Surfaces.Plain, mesh => mesh.Ball(new(0, 2.68f, 0.2f), new(0.15f, 0.2f, 0.1f), 10), 0x100C14, 0.1f)
        .Add(Surfaces.Plain, mesh => mesh.Loft(8, 1, Round(1.88f, 0.05f, z: 0.46f), Round(1.96f, 0.1f, z: 0.46f),
            Round(2.2f, 0.01f, z: 0.46f)), 0x90C8FF, 0.2f, glow: 1.6f)
        .Light(new(0, 2.1f, 0.7f), new Vector3(0.2f, 0.5f, 1) * 1.5f, 5)
        .Shadow(1.1f);

    public static void BrokenStatue(ModelBuilder model)
    {
        model.Add(model.Look.Trim, mesh =>
        {
            Plinth(mesh);
            mesh.Loft(16, 0.5f, Oval(0.86f, 0.46f, 0.4f), Oval(1.2f, 0.38f, 0.33f), Oval(1.32f, 0.2f, 0.2f), Oval(1.24f, 0.02f, 0.02f));
            mesh.Transform = Matrix4x4.CreateRotationZ(1.3f) * Matrix4x4.CreateTranslation(1.05f, 0.22f, 0.5f);
            mesh.Ball(Vector3.Zero, new(0.24f, 0.3f, 0.26f), 14, 0.5f);
        }, 0xDCDCE4, 0.35f).Shadow(1.2f);
        Rubble.Build(model);
    }

    /// <summary>Fills its cell like a secret wall. The cracks show that it can be broken.</summary>
    public static void CrackedWall(ModelBuilder model)
    {
        const float Front = 3.07f;
        Devices.SecretWall(model);
        model.Add(Surfaces.Plain, mesh =>
        {
            foreach (float turn in (float[])[0, PI / 2, PI, -PI / 2])
            {
                mesh.Transform = Matrix4x4.CreateRotationY(turn);
                for (int crack = 0; crack < 7; crack++)
                {
                    Vector3 at = new(0.1f, 1.7f, Front);
                    float way = crack * Tau / 7 + model.Chance(crack);
                    for (int piece = 0; piece < 5; piece++)
                    {
                        way += (model.Chance(crack, piece + 1) - 0.5f) * 1.3f;
                        Vector3 next = at + new Vector3(Cos(way), Sin(way), 0) * (0.22f + 0.2f * model.Chance(piece, crack));
                        mesh.Beam(at, next, 0.035f - piece * 0.006f, 0.012f);
                        at = next;
                    }
                }
            }
        }, 0x0C0908, 0.05f);
        model.Add(Surfaces.Rock, mesh =>   // hides the straight corners where the wall stands free
        {
            const int Stones = 8;
            for (int stone = 0; stone < 4 * Stones; stone++)
            {
                float turn = PI / 4 + stone / Stones * PI / 2 + 0.16f * (model.Chance(stone, 1) - 0.5f), height = stone % Stones / (Stones - 1f);
                float size = (1.15f - 0.5f * height) * (0.6f + 0.6f * model.Chance(stone));
                mesh.Rock(new(Sin(turn) * 3.9f, height * 4.6f, Cos(turn) * 3.9f), new(size, size * 0.8f, size), stone, 10);
            }
        }, 0x7A7168, 0.3f);
    }

    public static void Planks(ModelBuilder model) => model.Shuts().Add(Surfaces.Wood, mesh =>
    {
        for (int plank = 0; plank < 7; plank++)
        {
            float x = (plank - 3) * 0.8f;
            mesh.Tint = new(0.6f + 0.3f * model.Chance(plank));
            mesh.Transform = Matrix4x4.CreateRotationZ((model.Chance(plank, 1) - 0.5f) * 0.06f) * Matrix4x4.CreateTranslation(x, 0, 0);
            mesh.Box(new(0, 2.1f, 0), new(0.38f, 2.1f + 0.15f * model.Chance(plank, 2), 0.09f), 0.4f);
        }
        mesh.Transform = Matrix4x4.Identity;
        mesh.Tint = new(0.5f);
        mesh.Box(new(0, 1.1f, 0.15f), new(2.9f, 0.16f, 0.07f), 0.4f);
        mesh.Box(new(0, 3.1f, 0.15f), new(2.9f, 0.16f, 0.07f), 0.4f);
    }, 0xA08060);

    public static void BrokenPlanks(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        for (int plank = 0; plank < 9; plank++)
        {
            mesh.Tint = new(0.5f + 0.35f * model.Chance(plank));
            bool stands = plank is 0 or 8;
            mesh.Transform = stands
                ? Matrix4x4.CreateTranslation(plank == 0 ? -2.5f : 2.5f, 0, 0)
                : Matrix4x4.CreateRotationY(model.Chance(plank, 1) * 3)
                    * Matrix4x4.CreateTranslation((plank - 4) * 0.55f, 0.05f + 0.02f * plank, (model.Chance(plank, 2) - 0.5f) * 2);
            mesh.Box(stands ? new(0, 0.9f + model.Chance(plank, 3), 0) : Vector3.Zero,
                stands ? new(0.35f, 0.9f + model.Chance(plank, 3), 0.09f) : new(1.1f, 0.05f, 0.3f), 0.4f);
        }
    }, 0xA08060);
}
