namespace Engine.Desktop;

/// <summary>Builds the architecture or the landscape of a level from its map and the name of its look.</summary>
static class LevelLooks
{
    static readonly Dictionary<string, DungeonLook> Dungeons = new()
    {
        ["crypt"]       = DungeonLooks.Crypt,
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

    static readonly Dictionary<string, OutdoorLook> Outdoors = new()
    {
        ["night forest"]  = OutdoorLooks.NightForest,
        ["evening garden"] = OutdoorLooks.EveningGarden,
        ["rainy road"]    = OutdoorLooks.RainyRoad,
        ["mountain path"] = OutdoorLooks.MountainPath,
        ["town"]          = OutdoorLooks.Town,
        ["morning forecourt"] = OutdoorLooks.MorningForecourt,
        ["last houses"]   = OutdoorLooks.LastHouses,
        ["daylight wood"] = OutdoorLooks.DaylightWood,
        ["garden"]        = OutdoorLooks.Garden,
        ["glass garden"]  = OutdoorLooks.GlassGarden,
        ["square at night"] = OutdoorLooks.SquareAtNight,
        ["evening road"]    = OutdoorLooks.EveningRoad,
    };

    /// <summary>Background of the main menu, which has no map.</summary>
    const string MenuVillage = "village at dusk";

    public static IEnumerable<string> Names => [.. Dungeons.Keys, .. Outdoors.Keys, MenuVillage];

    /// <summary>True for levels with walls and a roof.</summary>
    public static bool IsDungeon(string look) => Dungeons.ContainsKey(look);

    public static OutdoorLook? OutdoorLookOf(string look) => Outdoors.GetValueOrDefault(look);

    /// <summary>Look of the walls, which also determines the material of objects.</summary>
    public static DungeonLook LookOf(string name) => Dungeons.GetValueOrDefault(name) ?? DungeonLooks.Crypt;

    public static Scene Build(TileMap map, DungeonMap dungeonMap)
    {
        if (map.look == MenuVillage)
            return Village.Build();
        if (OutdoorLookOf(map.look) is { } outdoorLook)
            return new OutdoorBuilder(dungeonMap, outdoorLook).Build();
        if (!Dungeons.ContainsKey(map.look))
            Log.Error($"{map.gameObject.source}: there is no look '{map.look}'. Write one of {string.Join(", ", Names)}.");
        DungeonLook look = LookOf(map.look);
        var scene = new Scene { Atmosphere = look.Atmosphere, Map = dungeonMap };
        scene.StaticParts.AddRange(new DungeonBuilder(dungeonMap, look).Build(dungeonMap.OpenCells()));
        foreach (Cell gate in dungeonMap.OpenCells().Where(dungeonMap.IsGate))
            scene.AddDoorway(gate, look);
        return scene;
    }
}
