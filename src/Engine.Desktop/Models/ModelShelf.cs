namespace Engine.Desktop;

/// <summary>All models by name. A new one is a builder and a row here.</summary>
static class ModelShelf
{
    static readonly Dictionary<string, Action<ModelBuilder>> Builders = new()
    {
        ["torch"]       = Torch.Build,
        ["brazier"]     = Brazier.Build,
        ["banner"]      = Banner.Build,
        ["barrel"]      = Barrel.Build,
        ["rubble"]      = Rubble.Build,
        ["runestone"]   = Runestone.Build,
        ["crystals"]    = Crystals.Build,
        ["ice mirror"]  = IceMirror.Build,
        ["ore vein"]    = OreVein.Build,
        ["chest"]       = Chest.BuildBody,
        ["chest lid"]   = Chest.BuildLid,
        ["wooden door"] = Door.BuildWoodenLeaf,
        ["doorway"]     = Door.BuildDoorway,
    };

    static readonly Dictionary<(string, DungeonLook, int), ModelBuilder> Built = [];

    public static IReadOnlyCollection<string> Names => Builders.Keys;

    /// <summary>Equal things share their shapes.</summary>
    public static ModelBuilder? Find(string name, DungeonLook look, int variant)
    {
        if (Built.TryGetValue((name, look, variant), out ModelBuilder? model))
            return model;
        if (!Builders.TryGetValue(name, out var build))
            return null;
        model = new(look, variant);
        build(model);
        return Built[(name, look, variant)] = model;
    }
}
