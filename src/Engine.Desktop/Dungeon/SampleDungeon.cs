namespace Engine.Desktop;

/// <summary>A corridor with a door at its end and a hall beside it, furnished by hand.</summary>
static class SampleDungeon
{
    const float FieldOfView = 62;

    static readonly Body Marauder = Bestiary.Orc with { Height = 2.75f };
    static readonly Body Townsman = Bestiary.Townsman with { Height = 2.45f };

    public static readonly DungeonMap Map = new(
        "#########",
        "#..######",
        "#..#...##",
        "##.#...##",
        "##.....##",
        "##.#...##",
        "##.######",
        "##.######",
        "#########");

    public static Scene Corridor(DungeonLook look)
    {
        Scene scene = Build(look, eye: new(12, 2.35f, 43.2f), target: new(12, 2.15f, 0));
        scene.Actors.Add(new(new(Marauder), new(12.7f, 0, 32.2f), -0.12f, new(2, 5)));
        scene.Actors.Add(new(new(Townsman), new(10.6f, 0, 13), 0.3f, new(2, 2)));
        return scene;
    }

    public static Scene DoorAndArches(DungeonLook look)
    {
        Scene scene = Build(look, eye: new(12.2f, 2.35f, 13.3f), target: new(11.9f, 2.1f, 4));
        scene.Actors.Add(new(new(Townsman), new(10.6f, 0, 13), 0.3f, new(2, 2)));
        return scene;
    }

    public static Scene Hall(DungeonLook look)
    {
        Scene scene = Build(look, eye: new(18.6f, 2.4f, 24), target: new(36, 1.95f, 23.2f));
        scene.Actors.Add(new(new(Marauder), new(29.1f, 0, 24.72f), -1.5f, new(5, 4)) { Clip = "attack", FrozenAt = 0.30f });
        scene.Actors.Add(new(new(Townsman), new(33, 0, 20.7f), -1.2f, new(5, 3)));
        return scene;
    }

    static Scene Build(DungeonLook look, Vector3 eye, Vector3 target)
    {
        var scene = new Scene { Atmosphere = look.Atmosphere, Map = Map };
        new DungeonMason(Map, look).Build(scene);
        AddLights(scene, look);
        AddFurniture(scene, look);

        scene.LookFrom(eye, target, FieldOfView);
        Vector3 ahead = Vector3.Normalize(target - eye) * 5;
        scene.Particles.Emitters.Add(new(ParticleRecipes.Dust, eye + ahead));
        return scene;
    }

    static void AddLights(Scene scene, DungeonLook look)
    {
        Torch.Add(scene, look, new(2, 6), Cell.East);
        Torch.Add(scene, look, new(2, 3), Cell.West);
        Torch.Add(scene, look, new(5, 2), Cell.North);
        Torch.Add(scene, look, new(6, 4), Cell.East);
        Torch.Add(scene, look, new(2, 1), Cell.East);
        Brazier.Add(scene, look, new(4, 3), 1.2f, 0.2f);
        Brazier.Add(scene, look, new(6, 3), -1.2f, -1.0f);
        Runestone.Add(scene, look, new(5, 5), -0.4f, -0.9f, -1.3f);
    }

    static void AddFurniture(Scene scene, DungeonLook look)
    {
        Door.Add(scene, look, new(2, 1), Cell.North);

        Chest.Add(scene, new(4, 4), 0.6f, 2.0f, yaw: -2.0f);
        Chest.Add(scene, new(2, 4), 1.75f, 0.6f, yaw: -1.2f);

        look.FloorPiece(scene, look, new(2, 5), -2.0f, -1.6f);
        look.FloorPiece(scene, look, new(2, 5), -2.1f, -0.6f);
        look.FloorPiece(scene, look, new(6, 2), 1.8f, -1.6f);
        look.FloorPiece(scene, look, new(2, 7), 2.0f, -1.7f);

        Rubble.Add(scene, look, new(2, 5), 14, 1.9f, 1.6f, 1.8f);
        Rubble.Add(scene, look, new(2, 3), 10, -1.9f, -1.8f, 1.6f);
        Rubble.Add(scene, look, new(5, 3), 12, 2.0f, 2.0f, 2.0f);
        Rubble.Add(scene, look, new(2, 6), 8, -2.0f, 1.0f, 1.4f);

        look.WallPiece(scene, look, new(2, 4), Cell.West);
        look.WallPiece(scene, look, new(4, 2), Cell.North);
        look.WallPiece(scene, look, new(6, 2), Cell.North);
        look.WallPiece(scene, look, new(2, 5), Cell.East);
    }
}
