namespace Engine.Desktop;

/// <summary>Tells the content check which pictures and models exist.</summary>
public static class DesktopNames
{
    public static void AddTo(Dictionary<string, Func<string, string?>> names)
    {
        names["picture"] = name => PictureTable.Exists(name) ? null : "there is no such picture." + SceneProblems.Suggest(name, PictureTable.Names);
        names["model"] = name => ModelShelf.Names.Contains(name) ? null : "there is no such model." + SceneProblems.Suggest(name, ModelShelf.Names);
        names["text"] = term => Texts.Exists(term) ? null : "content/texts/English.txt lacks this text.";
    }
}
