namespace Engine.Desktop;

static class Village
{
    static readonly SkyPainting DuskSky = new(
        Horizon: new(0.93f, 0.62f, 0.46f), Zenith: new(0.24f, 0.27f, 0.46f), Cloud: new(0.98f, 0.66f, 0.50f), Glow: new(1, 0.62f, 0.28f));

    static readonly Atmosphere Dusk = new()
    {
        Sky = new(0.16f, 0.20f, 0.34f),
        Ground = new(0.10f, 0.08f, 0.07f),
        Fog = new(0.46f, 0.30f, 0.27f),
        FogDensity = 0.0155f,
        SunDirection = Vector3.Normalize(new(-0.55f, 0.42f, -0.45f)),
        SunColour = new(2.1f, 1.15f, 0.55f),
        HaloStrength = 0.0022f,
        Lantern = new(0.25f, 0.22f, 0.2f),
        FigureBoost = 1,
    };

    /// <summary>Leaves room for the menu on the left.</summary>
    public static Scene ForMenu()
    {
        Scene scene = Build();
        scene.LookFrom(new(3, 2.9f, 12.5f), new(-2.2f, 3.4f, 0), 55);
        return scene;
    }

    static Scene Build()
    {
        var scene = new Scene { Atmosphere = Dusk, Sky = DuskSky.Paint(), IsOpenAir = true };
        Meadow.AddTo(scene);

        new House(2.5f, 2.9f, 2.6f, 0xFFFFFF).AddTo(scene, -7.2f, -3.5f, 0.95f);
        new House(2.7f, 3.0f, 2.8f, 0xF2DCC0).AddTo(scene, 7.4f, -8, -0.85f);
        new House(2.4f, 2.6f, 2.5f, 0xE8E0D0).AddTo(scene, -6.5f, -17, 0.5f);
        new House(3.0f, 2.6f, 3.0f, 0xFFF0DD).AddTo(scene, 3.6f, -23, -0.2f);

        LampPost.Add(scene, -2.9f, 3.4f);
        LampPost.Add(scene, 3.2f, -6.5f);
        LampPost.Add(scene, -3.2f, -11);
        Fence.Add(scene, 3.9f, 8, posts: 9);

        AddTrees(scene);
        scene.Particles.Emitters.Add(new(ParticleRecipes.Firefly, new(0, 1, 5)));
        return scene;
    }

    static void AddTrees(Scene scene)
    {
        Oak.Add(scene, -5.6f, 5.2f, 1.05f, 3);
        Oak.Add(scene, 10.5f, 1.5f, 1.15f, 8);
        Pine.Add(scene, 13, 4, 1.2f, 4);
        Pine.Add(scene, -12.5f, 1, 1.3f, 6);

        var random = new Random(11);
        for (int i = 0; i < 64; i++)
        {
            float x = (random.NextSingle() * 2 - 1) * 36, z = -6 - random.NextSingle() * 44;
            bool isAmongHouses = Math.Abs(x) < 12 && z > -30;
            Pine.Add(scene, isAmongHouses ? x + Math.Sign(x) * 11 : x, z, 0.9f + 0.9f * random.NextSingle(), i % 17);
        }
    }
}
