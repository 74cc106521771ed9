namespace Engine.Desktop;

/// <summary>Tells the content check which pictures, models, figures, effects and sounds exist.</summary>
public static class DesktopNames
{
    static IEnumerable<string> Skins => PlateStyle.Names.Concat(BarDrawing.Skins);
    static IEnumerable<string> EffectNames => EffectDefinition.All.Select(effect => effect.Name);

    public static string[] PicturesAndSounds => [.. Pictures.Names(), .. SoundLibrary.Default.Names];

    public static void AddTo(Dictionary<string, Func<string, string?>> names)
    {
        SoundLibrary sounds = SoundLibrary.Default;   // throws if a recipe has an error
        HashSet<string> motions = [.. FigureDefinition.All.SelectMany(figure => AnimationSet.Get(figure.Motions).States)
            .SelectMany(state => state.Flags.Concat(state.Triggers))];
        Add("picture", Pictures.Exists, () => Pictures.Names(), "there is no such picture.");
        Add("skin", Skins.Contains, () => Skins, "there is no such skin.");
        Add("style", TextStyle.All.ContainsKey, () => TextStyle.All.Keys, "there is no such style.");
        Add("model", ModelLibrary.Names.Contains, () => ModelLibrary.Names, "there is no such model.");
        Add("look", LevelLooks.Names.Contains, () => LevelLooks.Names, "there is no such look.");
        Add("body", name => FigureDefinition.Find(name) != null, () => FigureDefinition.All.Select(figure => figure.Name),
            "there is no such figure in content/art/figures.");
        Add("effect", EffectNames.Contains, () => EffectNames, "there is no such effect in content/art/effects.txt.");
        Add("sound", name => sounds.Find(name) != null, () => sounds.Names, "there is no such sound in content/sounds.");
        Add("keys", keys => keys.Split(' ').All(Input.KeyNames.Contains), () => Input.KeyNames, "there is no such key.");
        Add("motion", motions.Contains, () => motions, "no state in content/art/motions uses this flag or trigger.");
        names["text"] = term => Texts.Exists(term) ? null : "there is no such text in content/texts/English.";

        void Add(string kind, Predicate<string> exists, Func<IEnumerable<string>> allNames, string message) =>
            names[kind] = name => exists(name) ? null : message + SceneProblems.Suggest(name, allNames());
    }
}
