using Pell2;

namespace Legacy;

public sealed class PaidArtifact
{
    public int id;
    public string image = "";
    public List<float> effectForlevels = [];
    public List<int> priceForlevels = [];
}

/// <summary>Four artifacts with ten levels, which are upgraded for gold.</summary>
public sealed class PaidArtifactManager
{
    static readonly int[] standardPrices = [0, 1000, 3000, 7000, 15000, 28000, 49000, 80000, 190000, 400000];

    public readonly List<PaidArtifact> paidArtifacts =
    [
        new() { id = 1, image = "90",           effectForlevels = [2, 3, 5, 7, 12, 15, 20, 30, 60, 100], priceForlevels = [.. standardPrices] },
        new() { id = 2, image = "gems_add_150", effectForlevels = [0.5f, 0.8f, 1.5f, 2.1f, 2.7f, 4.2f, 7.1f, 12.5f, 18.4f, 25.5f], priceForlevels = [.. standardPrices] },
        new() { id = 3, image = "128",          effectForlevels = [0.5f, 0.8f, 1.5f, 2.1f, 2.7f, 4.2f, 7.1f, 12.5f, 17.4f, 20], priceForlevels = [.. standardPrices] },
        new() { id = 4, image = "110",          effectForlevels = [1, 2, 4, 8, 12, 16, 19, 22, 25, 40], priceForlevels = [0, 1000, 3000, 7000, 15000, 28000, 79000, 100000, 290000, 800000] },
    ];

    /// <summary>Levels of the found artifacts by id. Shared with the loaded save, not copied.</summary>
    public Dictionary<int, int> paidArtifactLevels = [];

    public void UpdateFromSave(Dictionary<int, int>? saved) => paidArtifactLevels = saved ?? paidArtifactLevels;

    public PaidArtifact? GetById(int id) => paidArtifacts.Find(artifact => artifact.id == id);
    public bool IsArtifactFound(int id) => paidArtifactLevels.ContainsKey(id);
    public void AddArtifactToFound(int id, int level) => paidArtifactLevels[id] = level;
    public int GetCurrentEffectLevel(int id) => paidArtifactLevels.GetValueOrDefault(id);
    public int GetPriceForNextLevel(int id) => GetById(id)!.priceForlevels[GetCurrentEffectLevel(id)];

    public void Upgrade(int id)
    {
        if (!IsArtifactFound(id) || GetById(id) is not { } artifact || GetCurrentEffectLevel(id) >= artifact.effectForlevels.Count)
            return;
        int price = GetPriceForNextLevel(id);
        if (Bag.inventory.goldAmount < price)
            return;
        AnalyticsManager.CustomEvent("PaidArtifactUpgrade", ("artifactId", id), ("artifactLevel", GetCurrentEffectLevel(id) + 1));
        Bag.RemoveGold(price);
        paidArtifactLevels[id]++;
    }

    /// <summary>One line per level: those below the current level, the current one in bold, then the others with their prices.</summary>
    public string GetEffectDescriptionForAllLevel(int id)
    {
        PaidArtifact artifact = GetById(id)!;
        int current = GetCurrentEffectLevel(id);
        return string.Concat(artifact.effectForlevels.Select((effect, index) =>
        {
            int level = index + 1;
            string line = $"{Texts.Get("Dynamic/Level")} {level}: {Texts.Percent(effect)}";
            if (current < level)
                line += $" ({artifact.priceForlevels[index]} {Texts.Get("Dynamic/Gold")})";
            return (current == level ? $"<b><color=#F6FF00>{line}</color></b>" : line) + "\n";
        }));
    }

    public string GetDescriptionForCurrentLevel(int id) => Texts.Get($"Artifact/Grand{id}Desc",
        $"<color=#F6FF00>{Texts.Number(GetById(id)!.effectForlevels[GetCurrentEffectLevel(id) - 1])}</color>");
}

public sealed class Artifact
{
    public int id;
    public string name = "", description = "";
}

public sealed class ArtifactManager
{
    static readonly string[] ordinals = ["Second", "third", "fourth", "fifth", "sixth", "seventh", "eighth", "ninth", "tenth", "eleventh", "twelfth"];

    public readonly List<Artifact> artifacts =
    [
        new() { id = 1, name = "The First artifact", description = "We got the first artifact from the blacksmith. ( bonus: +15% to luck)" },
        .. ordinals.Select((ordinal, index) => new Artifact
        {
            id = index + 2,
            name = $"The {ordinal} artifact",
            description = (ordinal == "third" ? "Third" : ordinal) + " artifact",
        }),
    ];

    public readonly List<int> foundArtifacts = [];

    public Artifact? GetArtifactById(int id) => artifacts.Find(artifact => artifact.id == id);
    public bool IsArtifactFound(int id) => foundArtifacts.Contains(id);

    public void AddArtifactToFound(int id)
    {
        if (!IsArtifactFound(id))
            foundArtifacts.Add(id);
    }

    public List<Artifact?> GetFoundArtifacts() => foundArtifacts.ConvertAll(GetArtifactById);

    public string GetArtifactDescription(int id) => Texts.Get(IsArtifactFound(id) ? $"Artifact/{id}Desc" : "Artifact/Not found yet");
}
