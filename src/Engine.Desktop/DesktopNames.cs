namespace Engine.Desktop;

/// <summary>Tells the content check which pictures, models, figures and effects exist.</summary>
public static class DesktopNames
{
    public static void AddTo(Dictionary<string, Func<string, string?>> names)
    {
        names["picture"] = name => PictureTable.Exists(name) ? null : "there is no such picture." + SceneProblems.Suggest(name, PictureTable.Names);
        names["model"] = name => ModelShelf.Names.Contains(name) ? null : "there is no such model." + SceneProblems.Suggest(name, ModelShelf.Names);
        names["body"] = name => FigureBody.Find(name) != null ? null
            : "content/art/figures lacks this body." + SceneProblems.Suggest(name, FigureBody.All.Select(body => body.Name));
        names["effect"] = name => EffectLook.All.Any(look => look.Name == name) ? null
            : "content/art/effects.txt lacks this effect." + SceneProblems.Suggest(name, EffectLook.All.Select(look => look.Name));
        names["text"] = term => Texts.Exists(term) ? null : "content/texts/English.txt lacks this text.";
    }
}
