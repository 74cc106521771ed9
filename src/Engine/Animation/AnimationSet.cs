using System.Collections.Concurrent;

namespace Engine;

/// <summary>Chooses a clip: while one of the flags is on, after one of the triggers, or as the fallback when no other state applies.</summary>
public sealed record AnimationState(Clip Clip, bool IsFallback, string[] Flags, string[] Triggers, string? SpeedNumber);

/// <summary>
/// All clips of one kind of creature or object, and the states that choose between them. One file of content/art/motions, read once.
/// </summary>
public sealed class AnimationSet
{
    static readonly ConcurrentDictionary<string, AnimationSet> loaded = new();

    readonly Dictionary<string, Clip> clips = [];
    readonly List<AnimationState> states = [];

    public string Name { get; }
    public IReadOnlyCollection<Clip> Clips => clips.Values;

    /// <summary>In the order of the file: if two flags are on, the upper state wins.</summary>
    public IReadOnlyList<AnimationState> States => states;

    public static AnimationSet Get(string name) =>
        loaded.GetOrAdd(name, _ => new(name, Read(name)));

    /// <summary>"like people" starts with everything in people.txt. "also idle" adds tracks to one of its clips, for example for a tail.</summary>
    static List<ArtLine> Read(string name)
    {
        List<ArtLine> ownLines = ArtText.Read(Content.Find($"art/motions/{name}.txt"));
        if (ownLines.Find(line => line.Key == "like") is not { } parent)
            return ownLines;
        List<ArtLine> allLines = Read(parent.Word(1));
        foreach (ArtLine line in ownLines.Where(line => line.Key == "also"))
            (allLines.Find(inherited => inherited.Key == "clip" && inherited.Word(1) == line.Word(1))
                ?? throw line.Error($"{parent.Word(1)}.txt has no clip '{line.Word(1)}'."))
                .Below.AddRange(line.Below);
        return [.. allLines, .. ownLines.Where(line => line.Key is not ("like" or "also"))];
    }

    public AnimationSet(string name, List<ArtLine> lines)
    {
        Name = name;
        foreach (ArtLine line in lines)
            if (line.Key == "clip")
            {
                var clip = new Clip(line);
                if (!clips.TryAdd(clip.Name, clip))
                    throw line.Error($"There are two clips named '{clip.Name}'.");
            }
        foreach (ArtLine line in lines)
            if (line.Key == "state")
                states.Add(ReadState(line));
            else if (line.Key != "clip")
                throw line.Error($"'{line.Key}' is unknown. Begin with clip or state.");
        if (states.Count(state => state.IsFallback) != 1)
            throw new FormatException($"{name}.txt: exactly one state must be marked 'always'. It plays when no other state applies.");
    }

    AnimationState ReadState(ArtLine line)
    {
        if (Find(line.Word(1)) is not { } clip)
            throw line.Error($"There is no clip named '{line.Word(1)}'.");

        List<string> flags = [], triggers = [];
        string? speedNumber = null;
        bool isFallback = false;
        List<string>? list = null;
        for (int i = 2; i < line.Words.Length; i++)
            switch (line.Words[i])
            {
                case "always": isFallback = true; break;
                case "while": list = flags; break;
                case "on": list = triggers; break;
                case "speed": speedNumber = line.Word(++i); break;
                case var word when list != null: list.Add(word); break;
                default: throw line.Error($"'{line.Words[i]}' is unknown. Write always, while FLAG, on TRIGGER or speed NUMBER.");
            }
        return new(clip, isFallback, [.. flags], [.. triggers], speedNumber);
    }

    public Clip? Find(string clip) => clips.GetValueOrDefault(clip);
}
