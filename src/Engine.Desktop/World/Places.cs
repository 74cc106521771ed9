namespace Engine.Desktop;

/// <summary>Builds the architecture or the landscape of a level from its map and the name of its look.</summary>
static class Places
{
    static readonly Dictionary<string, DungeonLook> Dungeons = new()
    {
        ["crypt"]       = DungeonLooks.OldKeep,
        ["graves"]      = DungeonLooks.Graves,
        ["labyrinth"]   = DungeonLooks.IceLabyrinth,
        ["ice cave"]    = DungeonLooks.IceCave,
        ["cavern"]      = DungeonLooks.StoneheartCavern,
        ["silver mine"] = DungeonLooks.SilverMine,
        ["cave"]        = DungeonLooks.Cave,
        ["cellar"]      = DungeonLooks.Cellar,
        ["prison"]      = DungeonLooks.Prison,
        ["veins"]       = DungeonLooks.Veins,
        ["laboratory"]  = DungeonLooks.Laboratory,
        ["toll tunnel"] = DungeonLooks.TollTunnel,
        ["glass vault"] = DungeonLooks.GlassVault,
        ["whitewashed"] = DungeonLooks.Whitewashed,
        ["timbered"]    = DungeonLooks.Timbered,
    };

    static readonly Dictionary<string, LandLook> Lands = new()
    {
        ["night forest"]  = LandLooks.NightForest,
        ["evening garden"] = LandLooks.EveningGarden,
        ["rainy road"]    = LandLooks.RainyRoad,
        ["mountain path"] = LandLooks.MountainPath,
        ["town"]          = LandLooks.Town,
        ["morning forecourt"] = LandLooks.MorningForecourt,
        ["last houses"]   = LandLooks.LastHouses,
        ["daylight wood"] = LandLooks.DaylightWood,
        ["garden"]        = LandLooks.Garden,
        ["glass garden"]  = LandLooks.GlassGarden,
        ["square at night"] = LandLooks.SquareAtNight,
        ["evening road"]    = LandLooks.EveningRoad,
    };

    /// <summary>Background of the main menu, which has no map.</summary>
    const string MenuVillage = "village at dusk";

    public static IEnumerable<string> Names => [.. Dungeons.Keys, .. Lands.Keys, MenuVillage];

    /// <summary>True for levels with walls and a roof.</summary>
    public static bool IsBuilt(string look) => Dungeons.ContainsKey(look);

    public static LandLook? LandOf(string look) => Lands.GetValueOrDefault(look);

    /// <summary>Look of the walls, which also determines the material of objects.</summary>
    public static DungeonLook LookOf(string name) => Dungeons.GetValueOrDefault(name) ?? DungeonLooks.OldKeep;

    public static Scene Build(PlaceMap map, DungeonMap plan)
    {
        if (map.look == MenuVillage)
            return Village.Build();
        if (LandOf(map.look) is { } land)
            return new LandMason(plan, land).Build();
        if (!Dungeons.ContainsKey(map.look))
            Log.Error($"{map.gameObject.source}: there is no look '{map.look}'. Write one of {string.Join(", ", Names)}.");
        DungeonLook look = LookOf(map.look);
        var scene = new Scene { Atmosphere = look.Atmosphere, Map = plan };
        scene.Still.AddRange(new DungeonMason(plan, look).Build(plan.OpenCells()));
        foreach (Cell gate in plan.OpenCells().Where(plan.IsGate))
            scene.AddDoorway(gate, look);
        return scene;
    }
}
