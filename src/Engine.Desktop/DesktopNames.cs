namespace Engine.Desktop;

/// <summary>Tells the content check which pictures, models, figures, effects and sounds exist.</summary>
public static class DesktopNames
{
    static IEnumerable<string> Skins => PlateStyle.Names.Concat(BarDrawing.Skins);

    public static void AddTo(Dictionary<string, Func<string, string?>> names)
    {
        names["picture"] = name => Pictures.Exists(name) ? null : "there is no such picture." + SceneProblems.Suggest(name, Pictures.Names());
        names["skin"] = name => Skins.Contains(name) ? null : "there is no such skin." + SceneProblems.Suggest(name, Skins);
        names["style"] = name => TextStyle.All.ContainsKey(name) ? null : "there is no such style." + SceneProblems.Suggest(name, TextStyle.All.Keys);
        names["model"] = name => ModelShelf.Names.Contains(name) ? null : "there is no such model." + SceneProblems.Suggest(name, ModelShelf.Names);
        names["look"] = name => Places.Names.Contains(name) ? null : "there is no such look." + SceneProblems.Suggest(name, Places.Names);
        names["body"] = name => FigureBody.Find(name) != null ? null
            : "content/art/figures lacks this body." + SceneProblems.Suggest(name, FigureBody.All.Select(body => body.Name));
        names["effect"] = name => EffectLook.All.Any(look => look.Name == name) ? null
            : "content/art/effects.txt lacks this effect." + SceneProblems.Suggest(name, EffectLook.All.Select(look => look.Name));
        SoundBook sounds = SoundBook.Own;   // reads all recipes, and complains of slips in them
        names["sound"] = name => sounds.Find(name) != null ? null : "content/sounds lacks this sound." + SceneProblems.Suggest(name, sounds.Names);
        names["text"] = term => Texts.Exists(term) ? null : "content/texts/English.txt lacks this text.";
    }
}
