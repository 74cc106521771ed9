using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Models for the forest, and for the remains of a village in it.</summary>
static class ForestThings
{
    /// <summary>A passage between rocks, with or without a door.</summary>
    public static void RockGate(ModelBuilder model)
    {
        model.Add(Surfaces.Rock, mesh =>
        {
            foreach (int side in BothSides)
            {
                mesh.Rock(new(side * 2.45f, 1.3f, 0), new(1.0f, 2.5f, 1.1f), model.Variant * 7 + side, 14);
                mesh.Rock(new(side * 3.6f, 0.8f, 0.5f * side), new(1.2f, 2.1f, 1.3f), model.Variant * 7 + side + 2, 12);
                mesh.Rock(new(side * 4.6f, 0.3f, -0.3f * side), new(1.2f, 1.4f, 1.2f), model.Variant * 7 + side + 4, 11);
                mesh.Rock(new(side * 2.6f, 0.1f, 1.3f), new(0.5f, 0.45f, 0.4f), model.Variant * 7 + side + 6, 8);
            }
            mesh.Rock(new(0.1f, 4.15f, 0), new(3.2f, 0.75f, 1.2f), model.Variant * 7 + 9, 16);
        }, 0xA4A8A0, 0.2f);
        Door.BuildDoorway(model);
    }

    /// <summary>A doorway in a fence of pointed logs.</summary>
    public static void PalisadeGate(ModelBuilder model) => model
        .Add(Surfaces.Bark, mesh =>
        {
            foreach (int side in BothSides)
                for (int log = 0; log < 9; log++)
                {
                    float height = log == 0 ? 4.9f : 3.3f + 0.4f * model.Chance(log, side), thickness = log == 0 ? 0.27f : 0.19f;
                    mesh.Transform = Matrix4x4.CreateTranslation(side * (1.78f + log * 0.385f), -0.2f, 0.1f * model.Chance(log, side + 3));
                    mesh.Loft(9, 0.5f, Round(0, thickness), Round(height, thickness * 0.92f), Round(height + 0.45f, 0.01f));
                }
        }, 0xC8B8A4, 0.15f)
        .Add(Surfaces.Wood, mesh =>
        {
            mesh.Box(new(0, 3.95f, 0), new(2.3f, 0.16f, 0.16f));
            mesh.Box(new(0, 4.35f, 0), new(2.1f, 0.11f, 0.12f));
            foreach (int side in BothSides)
            {
                mesh.Beam(new(side * 1.75f, 2.9f, 0), new(side * 0.95f, 3.85f, 0), 0.08f, 0.09f);
                foreach (float height in (float[])[1, 2.5f])
                    mesh.Box(new(side * 3.4f, height, -0.17f), new(1.7f, 0.09f, 0.07f));
            }
        }, 0xA08468, 0.15f);

    public static void LeaningRock(ModelBuilder model) => model.Add(Surfaces.Rock, mesh =>
    {
        mesh.Transform = Matrix4x4.CreateRotationZ(-0.35f);
        mesh.Rock(new(0, 1.1f, 0), new(1.0f, 2.3f, 0.85f), 5, 18);
        mesh.Transform = Matrix4x4.Identity;
        mesh.Rock(new(-0.9f, 0.1f, 0.5f), new(0.55f, 0.5f, 0.5f), 8, 10);
    }, 0x70746E, 0.15f);

    /// <summary>Fills its cell. Some of them are secret doors.</summary>
    public static void Boulder(ModelBuilder model) => model.Shuts().Add(Surfaces.Rock, mesh =>
    {
        mesh.Rock(new(0, 1.3f, 0), new(3.5f, 3.6f, 3.5f), 3 + model.Variant, 24);
        mesh.Rock(new(1.8f, 0.5f, 2.2f), new(1.4f, 1.5f, 1.1f), 4 + model.Variant);
        mesh.Rock(new(-2.0f, 0.4f, 2.0f), new(1.2f, 1.2f, 1.2f), 5 + model.Variant);
    }, 0xA0A49E, 0.15f);

    public static void Maypole(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh => mesh.Loft(8, 0.5f, Round(0, 0.16f), Round(5.4f, 0.1f), Round(5.45f, 0.01f)), 0x3E302A, 0.1f);
        model.Add(Surfaces.Wood, mesh => mesh.Loft(18, 1, Round(4.5f, 0.8f), Round(4.56f, 0.86f), Round(4.62f, 0.8f), Round(4.56f, 0.74f), Round(4.5f, 0.8f)), 0x5A4A34);
        int[] ribbons = [0xA83830, 0xC8A040, 0x3A6A8A, 0x6A8A40];
        for (int colour = 0; colour < ribbons.Length; colour++)
        {
            int mine = colour;
            model.Add(Surfaces.Cloth, mesh =>
            {
                for (int ribbon = mine; ribbon < 8; ribbon += ribbons.Length)
                {
                    mesh.Transform = Matrix4x4.CreateRotationY(ribbon * Tau / 8);
                    float length = 1.2f + 2.2f * model.Chance(ribbon);
                    mesh.Sheet(1, 8, (u, v) => new((u - 0.5f) * 0.12f, 4.52f - v * length, 0.82f + 0.18f * Sin(v * 5 + ribbon)), (u, v) => new(u, v * 3));
                }
            }, ribbons[colour], 0.1f, isTwoSided: true);
        }
        model.Shadow(0.9f);
    }

    public static void WashingLine(ModelBuilder model)
    {
        model.Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Box(new(side * 2.2f, 1.1f, 0), new(0.06f, 1.1f, 0.06f));
            mesh.Box(new(0, 2.1f, 0), new(2.2f, 0.012f, 0.012f));
        }, 0x6A5444);
        int[] colours = [0xD8D0BC, 0x9AB0C0, 0xC89080, 0xD8D0BC];
        for (int cloth = 0; cloth < colours.Length; cloth++)
        {
            float x = -1.5f + cloth, length = 0.7f + 0.5f * model.Chance(cloth);
            int seed = cloth;
            model.Add(Surfaces.Cloth, mesh => mesh.Sheet(6, 8, (u, v) =>
                new(x + (u - 0.5f) * 0.75f, 2.1f - v * length, 0.1f * Sin(u * 5 + seed) * v), (u, v) => new(u, v)), colours[cloth], 0.05f, isTwoSided: true);
        }
    }

    /// <summary>Light above a well. Variant 0 is blue, for wells to drink from; the other colours are for wells that trade.</summary>
    public static void WellLight(ModelBuilder model)
    {
        var (colour, light) = model.Variant switch
        {
            0 => (0x70D8FF, new Vector3(0.2f, 0.7f, 1)),
            1 => (0xB070FF, new Vector3(0.6f, 0.25f, 1)),
            2 => (0xFFC040, new Vector3(1, 0.6f, 0.1f)),
            3 => (0x50F080, new Vector3(0.15f, 1, 0.35f)),
            _ => (0xFF4838, new Vector3(1, 0.15f, 0.1f)),
        };
        model.Add(Surfaces.Plain, mesh => mesh.Loft(20, 1, Round(0.55f, 0.75f), Round(0.56f, 0.01f)), colour, 0.2f, glow: 1.6f)
            .Emit(ParticleRecipes.CrystalGlow(colour, 1.6f), new(0, 0.7f, 0))
            .Emit(ParticleRecipes.Glitter, new(0, 1.1f, 0))
            .Light(new(0, 1.4f, 0), light * 3, 8);
    }

    public static void Well(ModelBuilder model) => model
        .Add(Surfaces.FieldStone, mesh => mesh.Loft(18, 0.5f, Round(0, 0.95f), Round(0.85f, 0.92f), Round(0.9f, 0.98f), Round(1.0f, 0.98f),
            Round(1.0f, 0.72f), Round(0.2f, 0.7f), Round(0.19f, 0.01f)), 0xB8B0A8, 0.2f)
        .Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Box(new(side * 0.95f, 1.4f, 0), new(0.08f, 1.4f, 0.08f));
            mesh.Box(new(0, 2.1f, 0), new(0.95f, 0.07f, 0.07f));
        }, 0x7A5E48)
        .Add(Surfaces.Roof, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Sheet(4, 4, (u, v) => new(side * (2 * u - 1) * 1.3f, 2.65f + v * 0.75f, side * (1 - v) * 0.95f), (u, v) => new(u, 1 - v), flipped: false);
        }, 0xFFFFFF, 0.15f, isTwoSided: true)
        .Add(Surfaces.Plain, mesh => mesh.Loft(16, 1, Round(0.35f, 0.69f), Round(0.36f, 0.01f)), 0x2A4A6A, 0.9f, glow: 0.3f)
        .Shadow(1.4f);

    public static void Poppy(ModelBuilder model) => Flowers(model, new(0.85f, 0.14f, 0.08f));

    public static void AzurePetals(ModelBuilder model) => Flowers(model, new(0.16f, 0.42f, 0.95f));

    static void Flowers(ModelBuilder model, Vector3 colour) => model.Add(Surfaces.Plain, mesh =>
    {
        var random = new Random(model.Variant);
        mesh.Transform = Matrix4x4.CreateScale(1.6f);
        for (int flower = 0; flower < 6; flower++)
            Undergrowth.AddFlower(mesh, new(Sin(flower * 1.9f) * 0.16f, 0, Cos(flower * 1.9f) * 0.16f), random, colour);
    }, 0xFFFFFF, 0.1f, glow: 0.12f, isTwoSided: true);

    public static void Oak(ModelBuilder model)
    {
        float size = 1.05f + 0.3f * model.Chance(1);
        model.Add(Surfaces.Bark, mesh => Desktop.Oak.BuildTrunk(mesh, size, model.Variant), gloss: 0.15f)
            .Add(Surfaces.Leaf, mesh => Desktop.Oak.BuildCrown(mesh, size, model.Variant, clouds: 26, leaves: 130, new(0.52f, 0.62f, 0.26f), new(0.90f, 0.60f, 0.24f)), gloss: 0.1f, isTwoSided: true);
    }

    /// <summary>A stream that flows through a cell from west to east.</summary>
    public static void Brook(ModelBuilder model) => model
        .Add(Surfaces.Water, mesh => mesh.Sheet(16, 5, (u, v) =>
        {
            float x = (2 * u - 1) * 3, middle = 0.35f * Sin(x * 1.05f);
            return new(x, 0.045f + 0.008f * Sin(u * 40 + v * 9), middle + (1 - 2 * v) * (0.75f + 0.12f * Sin(x * 2.3f)));
        }, (u, v) => new(u * 3, v)), 0xFFFFFF, 1)
        .Emit(ParticleRecipes.Glitter, new(0, 0.07f, 0))
        .Add(Surfaces.Rock, mesh =>
        {
            for (int stone = 0; stone < 16; stone++)
            {
                float x = (model.Chance(stone) - 0.5f) * 5.8f, size = 0.09f + 0.16f * model.Chance(stone, 1);
                mesh.Ball(new(x, 0.03f, 0.35f * Sin(x * 1.05f) + (stone % 2 == 0 ? 0.85f : -0.85f)), new(size, size * 0.6f, size), 7, 0.3f);
            }
        }, 0x767C7A, 0.3f);

    public static void Signpost(ModelBuilder model) => model.Add(Surfaces.Wood, mesh =>
    {
        mesh.Box(new(0, 1.1f, 0), new(0.07f, 1.1f, 0.07f));
        foreach (var (y, turn) in ((float, float)[])[(1.9f, 0.2f), (1.55f, 2.6f)])
        {
            mesh.Transform = Matrix4x4.CreateTranslation(0.42f, 0, 0.08f) * Matrix4x4.CreateRotationY(turn) * Matrix4x4.CreateTranslation(0, y, 0);
            mesh.Box(Vector3.Zero, new(0.5f, 0.13f, 0.03f), 1, 0.9f);
        }
    }, 0x9A7A5A).Shadow(0.4f);

    public static void Board(ModelBuilder model) => model
        .Add(Surfaces.Wood, mesh =>
        {
            foreach (int side in BothSides)
                mesh.Box(new(side * 0.85f, 1.0f, -0.1f), new(0.07f, 1.0f, 0.07f));
            mesh.Box(new(0, 1.4f, -0.1f), new(0.95f, 0.55f, 0.04f));
            mesh.Box(new(0, 2.03f, -0.05f), new(1.1f, 0.05f, 0.18f));
        }, 0x8A6A4E)
        .Add(Surfaces.Plain, mesh =>
        {
            for (int note = 0; note < 6; note++)
            {
                mesh.Transform = Matrix4x4.CreateRotationZ((model.Chance(note) - 0.5f) * 0.3f) * Matrix4x4.CreateTranslation((note % 3 - 1) * 0.55f, 1.6f - note / 3 * 0.45f, -0.05f);
                mesh.Box(Vector3.Zero, new(0.17f, 0.16f, 0.005f));
            }
        }, 0xE0D0A8, 0.1f).Shadow(0.9f);

    /// <summary>Placed where something is hidden, so that players look there.</summary>
    public static void Fireflies(ModelBuilder model) => model
        .Emit(ParticleRecipes.Firefly with { StartSpread = 2.2f, PerSecond = 12, Size = (0.06f, 0.05f) }, new(0, 1.1f, 0))
        .Light(new(0, 1.6f, 0), new Vector3(0.55f, 0.85f, 0.25f) * 2.6f, 11);
}
