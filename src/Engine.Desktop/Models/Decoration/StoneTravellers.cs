using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Travellers turned to stone.</summary>
static class StoneTravellers
{
    const int PaleStone = 0x9CA6AC;

    /// <summary>A traveller who was turned to stone: 0 a man with a rucksack, 1 a woman with a hen, 2 a child on a suitcase, 3 a knight.</summary>
    public static void Whole(ModelBuilder model)
    {
        model.Add(Surfaces.Rock, mesh =>
        {
            AddBase(mesh);
            if (model.Variant == 2)
            {
                AddLuggage(mesh, 2, 0);
                AddUpperBody(mesh, 0.72f, 0.78f);
                foreach (int side in BothSides)
                {
                    mesh.Beam(new(side * 0.13f, 0.88f, 0.1f), new(side * 0.14f, 0.86f, 0.5f), 0.1f, 0.1f);
                    mesh.Beam(new(side * 0.14f, 0.9f, 0.5f), new(side * 0.14f, 0.35f, 0.56f), 0.085f, 0.085f);
                }
                return;
            }
            bool isWoman = model.Variant == 1;
            if (isWoman)
                mesh.Loft(16, 0.5f, Oval(0.2f, 0.5f, 0.46f), Oval(0.8f, 0.36f, 0.32f), Oval(1.28f, 0.24f, 0.2f));
            else
                foreach (int side in BothSides)
                    mesh.Loft(10, 0.5f, Oval(0.2f, 0.14f, 0.2f, 0.05f, side * 0.17f),
                        Circle(0.34f, 0.12f, 0, side * 0.17f), Circle(0.8f, 0.13f, 0, side * 0.16f), Circle(1.3f, 0.17f, 0, side * 0.12f));
            AddUpperBody(mesh, 1.2f, 1);
            AddLuggage(mesh, model.Variant, 0);
        }, PaleStone, gloss: 0.9f)
        .Add(Surfaces.Leaf, mesh =>   // moss on the side where the rain comes from
        {
            float top = model.Variant == 2 ? 1.5f : 2.2f;
            for (int tuft = 0; tuft < 14; tuft++)
                mesh.Ball(new(-0.3f - 0.06f * model.RandomValue(tuft), 0.25f + tuft * top / 14, 0.2f * (model.RandomValue(tuft, 1) - 0.5f)),
                    new Vector3(0.07f, 0.09f, 0.13f) * (0.7f + 0.6f * model.RandomValue(tuft, 2)), 7);
        }, ModelColours.Moss, gloss: 0.2f)
        .Light(new(0, 2, 1), ModelColours.IceLight * 0.9f, 4)
        .Shadow(1);
    }

    static void AddBase(MeshBuilder mesh) => mesh.Loft(18, 0.5f, Circle(-0.1f, 0.78f), Circle(0.14f, 0.74f), Circle(0.2f, 0.66f), Circle(0.2f, 0.01f));

    /// <summary>The body from the hips up. It looks ahead and slightly up.</summary>
    static void AddUpperBody(MeshBuilder mesh, float hipHeight, float scale)
    {
        mesh.Transform = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateTranslation(0, hipHeight, 0);
        mesh.Loft(16, 0.5f, Oval(0, 0.27f, 0.2f), Oval(0.25f, 0.25f, 0.18f), Oval(0.55f, 0.34f, 0.2f),
            Oval(0.72f, 0.3f, 0.17f), Oval(0.8f, 0.1f, 0.1f), Oval(0.9f, 0.09f, 0.1f));
        mesh.Ball(new(0, 1.06f, 0.05f), new(0.17f, 0.22f, 0.2f), 14);
        mesh.Ball(new(0, 1.05f, 0.25f), new(0.03f, 0.045f, 0.05f), 7);
        foreach (int side in BothSides)
        {
            mesh.Beam(new(side * 0.33f, 0.66f, 0), new(side * 0.4f, 0.26f, 0.06f), 0.08f, 0.09f);
            mesh.Beam(new(side * 0.4f, 0.28f, 0.06f), new(side * 0.2f, 0.12f, 0.28f), 0.065f, 0.07f);
        }
        mesh.Transform = Matrix4x4.Identity;
    }

    /// <param name="fallen">1 if it lies beside the feet, 0 if it is carried.</param>
    static void AddLuggage(MeshBuilder mesh, int kind, int fallen)
    {
        Vector3 offset = fallen == 0 ? Vector3.Zero : new(0.6f, kind == 2 ? 0 : kind == 0 ? -1.25f : kind == 1 ? -1.15f : -2, 0.5f);
        switch (kind)
        {
            case 0:
                mesh.Ball(offset + new Vector3(0, 1.7f, -0.4f), new(0.33f, 0.42f, 0.24f), 12);
                mesh.Ball(offset + new Vector3(0, 2.16f, -0.4f), new(0.4f, 0.12f, 0.13f), 10);
                break;
            case 1:
                mesh.Ball(offset + new Vector3(0.02f, 1.45f, 0.4f), new(0.2f, 0.17f, 0.26f), 12);
                mesh.Ball(offset + new Vector3(0.02f, 1.68f, 0.6f), new(0.08f, 0.12f, 0.09f), 9);
                mesh.Beam(offset + new Vector3(0.02f, 1.68f, 0.66f), offset + new Vector3(0.02f, 1.66f, 0.76f), 0.025f, 0.02f);
                mesh.Beam(offset + new Vector3(0.02f, 1.78f, 0.56f), offset + new Vector3(0.02f, 1.84f, 0.64f), 0.02f, 0.05f);
                mesh.Beam(offset + new Vector3(0.02f, 1.5f, 0.2f), offset + new Vector3(0.02f, 1.72f, 0.08f), 0.06f, 0.03f);
                break;
            case 2:
                mesh.Box(offset + new Vector3(0, 0.48f, 0), new(0.46f, 0.28f, 0.2f), 0.6f, taper: 0.97f);
                mesh.Beam(offset + new Vector3(-0.12f, 0.72f, 0.24f), offset + new Vector3(0.12f, 0.72f, 0.24f), 0.03f, 0.03f);
                break;
            default:
                mesh.Loft(16, 0.5f, Circle(2.06f + offset.Y, 0.24f, offset.Z, offset.X),
                    Circle(2.34f + offset.Y, 0.25f, 0.03f + offset.Z, offset.X), Circle(2.56f + offset.Y, 0.08f, offset.Z, offset.X));
                mesh.Beam(offset + new Vector3(0, 2.5f, -0.05f), offset + new Vector3(0, 2.62f, -0.45f), 0.05f, 0.09f);
                foreach (int side in BothSides)
                    mesh.Ball(new(side * 0.38f + offset.X, fallen == 0 ? 1.86f : 0.25f, offset.Z), new(0.17f, 0.13f, 0.19f), 10);
                break;
        }
    }

    /// <summary>Feet, rubble and luggage of a broken stone traveller.</summary>
    public static void Broken(ModelBuilder model)
    {
        model.Add(Surfaces.Rock, mesh =>
        {
            AddBase(mesh);
            foreach (int side in BothSides)
                mesh.Loft(10, 0.5f, Oval(0.2f, 0.14f, 0.2f, 0.05f, side * 0.17f),
                    Circle(0.5f + side * 0.08f, 0.13f, 0, side * 0.17f), Circle(0.55f + side * 0.08f, 0.02f, 0, side * 0.17f));
            AddLuggage(mesh, model.Variant, 1);
        }, PaleStone, gloss: 0.9f).Shadow(1);
        Rocks.Rubble(model);
    }
}
