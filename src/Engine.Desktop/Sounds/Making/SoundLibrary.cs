namespace Engine.Desktop;

/// <summary>All recipes of content/sounds. "steps/stone" is the recipe "stone" in the file steps.txt.</summary>
sealed class SoundLibrary
{
    static SoundLibrary? defaultLibrary;

    readonly Dictionary<string, SoundRecipe> recipes = [];

    /// <summary>The game's own sounds.</summary>
    public static SoundLibrary Default => defaultLibrary ??= new(Content.Find("sounds"));

    public IEnumerable<string> Names => recipes.Keys;
    public IEnumerable<SoundRecipe> All => recipes.Values;

    public SoundLibrary(string folder)
    {
        foreach (string file in Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal))
            foreach (ArtLine source in ArtText.Read(file))
            {
                string name = $"{Path.GetFileNameWithoutExtension(file)}/{string.Join(' ', source.Words)}";
                if (!recipes.TryAdd(name, new SoundRecipe(name, source)))
                    throw source.Error($"there are two sounds '{name}'.");
            }
        foreach (SoundRecipe recipe in recipes.Values)
            recipe.Read(this);
    }

    public SoundRecipe? Find(string name) => recipes.GetValueOrDefault(name);

    /// <summary>The recipe that a line of another one names.</summary>
    public SoundRecipe Find(string name, ArtLine line) =>
        Find(name) ?? throw line.Error($"there is no sound '{name}'.{SceneProblems.Suggest(name, Names)}");
}
