namespace Engine.Desktop;

/// <summary>From a level's drawn map and the name of its look to everything that belongs to the place itself.</summary>
static class Places
{
    static readonly Dictionary<string, DungeonLook> Dungeons = new()
    {
        ["crypt"]     = DungeonLooks.OldKeep,
        ["graves"]    = DungeonLooks.Graves,
        ["labyrinth"] = DungeonLooks.IceLabyrinth,
        ["cavern"]    = DungeonLooks.StoneheartCavern,
    };

    static readonly Dictionary<string, Func<Scene>> Painted = new()
    {
        ["village at dusk"] = Village.Build,
    };

    public static IEnumerable<string> Names => Dungeons.Keys.Concat(Painted.Keys).Append("night forest");

    public static (Scene, DungeonLook) Build(LevelMap map, DungeonMap plan)
    {
        if (Painted.TryGetValue(map.look, out var paint))
            return (paint(), DungeonLooks.OldKeep);

        if (map.look == "night forest")
            return (new Forest(plan).Build(), DungeonLooks.OldKeep);

        if (!Dungeons.TryGetValue(map.look, out DungeonLook? look))
        {
            Log.Error($"{map.gameObject.source}: there is no look '{map.look}'. Known are {string.Join(", ", Names)}.");
            look = DungeonLooks.OldKeep;
        }
        var scene = new Scene { Atmosphere = look.Atmosphere, Map = plan };
        scene.Still.AddRange(new DungeonMason(plan, look).Build());
        foreach (Cell gate in plan.OpenCells().Where(plan.IsGate))
            foreach (ModelPart part in ModelShelf.Find("doorway", look, 0)!.Parts)
                scene.Still.Add(new(part.Mesh, part.Surface,
                    Matrix4x4.CreateRotationY(plan.IsPassedNorthwards(gate) ? 0 : PI / 2) * Matrix4x4.CreateTranslation(gate.Centre), gate));
        return (scene, look);
    }
}
