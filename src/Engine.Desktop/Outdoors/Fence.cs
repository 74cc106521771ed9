namespace Engine.Desktop;

static class Fence
{
    const float PostDistance = 1.5f;

    /// <summary>Runs north from here, a little wavy.</summary>
    public static void Add(Scene scene, float x, float z, int posts) =>
        scene.Add(Surfaces.Wood, default, 0, mesh =>
        {
            for (int post = 0; post < posts; post++)
            {
                mesh.Transform = Matrix4x4.CreateTranslation(Meadow.Foot(x + 0.25f * Sin(post * 0.8f), z - post * PostDistance, sunk: 0));
                mesh.Box(new(0, 0.5f, 0), new(0.08f, 0.6f, 0.08f), 0.5f, 0.8f);
                if (post == posts - 1)
                    break;
                mesh.Box(new(0.03f, 0.45f, PostDistance / -2), new(0.035f, 0.06f, 0.82f), 0.5f);
                mesh.Box(new(0.03f, 0.85f, PostDistance / -2), new(0.035f, 0.06f, 0.82f), 0.5f);
            }
        }, 0xB09478, 0.15f);
}
