namespace Engine.Desktop;

/// <summary>From a level's drawn map and the name of its look to everything that belongs to the place itself.</summary>
static class Places
{
    static readonly Dictionary<string, DungeonLook> Dungeons = new()
    {
        ["crypt"]       = DungeonLooks.OldKeep,
        ["graves"]      = DungeonLooks.Graves,
        ["labyrinth"]   = DungeonLooks.IceLabyrinth,
        ["cavern"]      = DungeonLooks.StoneheartCavern,
        ["cave"]        = DungeonLooks.Cave,
        ["cellar"]      = DungeonLooks.Cellar,
        ["prison"]      = DungeonLooks.Prison,
        ["laboratory"]  = DungeonLooks.Laboratory,
        ["whitewashed"] = DungeonLooks.Whitewashed,
        ["timbered"]    = DungeonLooks.Timbered,
    };

    static readonly Dictionary<string, Func<DungeonMap, Scene>> Lands = new()
    {
        ["night forest"]    = map => new LandMason(map, LandLooks.NightForest).Build(),
        ["rainy road"]      = map => new LandMason(map, LandLooks.RainyRoad).Build(),
        ["mountain path"]   = map => new LandMason(map, LandLooks.MountainPath).Build(),
        ["town"]            = map => new LandMason(map, LandLooks.Town).Build(),
        ["last houses"]     = map => new LandMason(map, LandLooks.LastHouses).Build(),
        ["daylight wood"]   = map => new LandMason(map, LandLooks.DaylightWood).Build(),
        ["garden"]          = map => new LandMason(map, LandLooks.Garden).Build(),
        ["village at dusk"] = _ => Village.Build(),
    };

    public static IEnumerable<string> Names => Dungeons.Keys.Concat(Lands.Keys);

    static Task? preparation;

    /// <summary>
    /// On the very first start everything has to be painted. While somebody looks at the menu, the stone of the first levels gets its turn.
    /// </summary>
    public static void PrepareOthers() => preparation ??= Task.Run(() =>
    {
        foreach (DungeonLook look in (DungeonLook[])[DungeonLooks.OldKeep, DungeonLooks.Timbered, DungeonLooks.Whitewashed, DungeonLooks.Graves])
            foreach (Surface surface in (Surface[])[look.Wall, look.Floor, look.Vault, look.Trim])
                surface.Relief.Prepare();
    });

    /// <summary>The stone of which the level's things are made as well.</summary>
    public static DungeonLook LookOf(string name) => Dungeons.GetValueOrDefault(name) ?? DungeonLooks.OldKeep;

    public static Scene Build(LevelMap map, DungeonMap plan)
    {
        if (Lands.TryGetValue(map.look, out var build))
            return build(plan);
        if (!Dungeons.ContainsKey(map.look))
            Log.Error($"{map.gameObject.source}: there is no look '{map.look}'. Known are {string.Join(", ", Names)}.");
        DungeonLook look = LookOf(map.look);
        var scene = new Scene { Atmosphere = look.Atmosphere, Map = plan };
        scene.Still.AddRange(new DungeonMason(plan, look).Build());
        foreach (Cell gate in plan.OpenCells().Where(plan.IsGate))
            foreach (ModelPart part in ModelShelf.Find("doorway", look, 0)!.Parts)
                scene.Still.Add(new(part.Mesh, part.Surface,
                    Matrix4x4.CreateRotationY(plan.IsPassedNorthwards(gate) ? 0 : PI / 2) * Matrix4x4.CreateTranslation(gate.Middle), gate));
        return scene;
    }
}
