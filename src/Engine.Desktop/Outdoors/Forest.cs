using static Engine.Desktop.Ring;

namespace Engine.Desktop;

/// <summary>Blue night, wet leaves and one friendly fire.</summary>
static class Forest
{
    static readonly SkyPainting NightSky = new(
        Horizon: new(0.13f, 0.20f, 0.29f), Zenith: new(0.025f, 0.04f, 0.10f), Cloud: new(0.17f, 0.23f, 0.33f), Glow: new(0.20f, 0.26f, 0.36f))
    {
        GlowPlace = new(690, 105),
        HasMoonAndStars = true,
    };

    static readonly Atmosphere Night = new()
    {
        Sky = new(0.040f, 0.062f, 0.115f),
        Ground = new(0.016f, 0.020f, 0.026f),
        Fog = new(0.028f, 0.048f, 0.080f),
        FogDensity = 0.030f,
        SunDirection = Vector3.Normalize(new(0.35f, 0.6f, -0.55f)),
        SunColour = new(0.16f, 0.23f, 0.40f),
        HaloStrength = 0.0030f,
        Lantern = new(0.5f, 0.45f, 0.4f),
        FigureBoost = 1.3f,
    };

    static readonly Body Mage = Bestiary.Cultist with
    {
        Height = 2.4f, Cloth = 0x2E4438, Trim = 0x3A3020, Skin = 0xB08868, Hair = 0xA8A49C,
    };

    public static Scene AtNight()
    {
        var scene = new Scene { Atmosphere = Night, Sky = NightSky.Paint() };
        scene.LookFrom(new(0.4f, 2.3f, 12), new(-0.4f, 2.5f, 0), 58);
        Meadow.AddTo(scene);
        AddTrees(scene);

        Campfire.Add(scene, -2.6f, 5);
        Poppies.Add(scene, -2.6f, 5, count: 12, radius: 1.3f);
        scene.Add(Surfaces.Rock, Meadow.Foot(-6.2f, 2.6f), 0.4f, BuildLeaningRock, 0x686E68, 0.15f);
        scene.Particles.Emitters.Add(new(ParticleRecipes.Firefly, new(1, 1.2f, 3)));

        scene.Actors.Add(new(new(Mage), Meadow.Foot(-4.2f, 3.6f, sunk: 0), 0.8f) { ShadowRadius = 0.8f });
        scene.Actors.Add(new(new(Bestiary.Wolf), Meadow.Foot(3.4f, -1, sunk: 0), -0.5f) { ShadowRadius = 0.8f });
        return scene;
    }

    static void AddTrees(Scene scene)
    {
        Oak.Add(scene, 6.4f, 4.2f, 1.2f, 5);

        var random = new Random(21);
        for (int i = 0; i < 90; i++)
        {
            float z = 7 - random.NextSingle() * 52, aside = 4.5f + 22 * random.NextSingle() * random.NextSingle();
            bool isOnClearing = z > 0 && aside < 9;
            float x = (i % 2 == 0 ? -1 : 1) * (isOnClearing ? aside + 5 : aside);
            Pine.Add(scene, x, z, 1.0f + 0.9f * random.NextSingle(), i % 17);
        }
    }

    static void BuildLeaningRock(MeshBuilder mesh)
    {
        mesh.Transform = Matrix4x4.CreateRotationZ(-0.35f);
        mesh.Loft(7, 0.3f,
            Oval(-0.5f, 0.8f, 0.6f),
            Oval(0.6f, 0.95f, 0.7f),
            Oval(2.2f, 0.7f, 0.5f),
            Oval(3.1f, 0.3f, 0.25f),
            Oval(3.2f, 0.01f, 0.01f));
    }
}
