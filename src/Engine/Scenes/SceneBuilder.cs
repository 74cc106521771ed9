namespace Engine;

/// <summary>
/// Builds objects from scene files. An element is an object, its attributes are the fields of its components, and what lies inside
/// it are its children. A field that holds another object is filled by the object of the same name: the nearest one below, else
/// one anywhere in the file.
/// </summary>
public sealed class SceneBuilder
{
    static readonly string[] SceneFolders = ["scenes", "levels"], TemplateFolders = ["templates", "screens"];

    readonly ContentFiles content;
    readonly Dictionary<string, Template?> templates = [];

    public readonly SceneProblems Problems = new();

    /// <summary>Looks up what a marked field names; the game adds its own kinds. Answers null for a known name, else what is wrong.</summary>
    public readonly Dictionary<string, Func<string, string?>> Names = [];

    public SceneBuilder(ContentFiles content)
    {
        this.content = content;
        Names["scene"] = scene => Exists(scene) ? null : "there is no such scene." + SceneProblems.Suggest(scene, SceneNames);
    }

    /// <summary>A game that takes its scenes from here. What is wrong in them goes to the log, and the game goes on without it.</summary>
    public Runtime NewGame()
    {
        Problems.added = Log.Error;
        var game = new Runtime();
        (game.Scenes.build, game.Scenes.buildPlace, game.Scenes.exists) = (Build, BuildPlace, Exists);
        return game;
    }

    /// <summary>The next scene comes from the files as they are by then.</summary>
    public void ReadAgain()
    {
        content.Forget();
        content.LoadTexts();
        templates.Clear();
        Problems.Clear();
    }

    // ---- Scenes ----

    public IEnumerable<string> SceneNames => SceneFolders.SelectMany(content.Names);

    public bool Exists(string scene) => FileOf(scene, SceneFolders) != null;

    string? FileOf(string name, string[] folders) => folders.Select(folder => content.Find(folder, name + ".xml")).FirstOrDefault(file => file != null);

    string FileOf(string scene) => FileOf(scene, SceneFolders) ?? throw new SceneFileException(
        $"There is no scene '{scene}'.{SceneProblems.Suggest(scene, SceneNames)} Scenes lie in content/scenes and content/levels.");

    public List<GameObject> Build(string scene)
    {
        string file = FileOf(scene);
        var piece = new ScenePiece(this, file);
        List<GameObject> objects = piece.All(content.Xml(file));
        piece.Links.Connect(objects);
        piece.Links.ReportMissing();
        return objects;
    }

    /// <summary>Only what stands in the world. Nothing in it is connected, so it can be looked at, but not played.</summary>
    public List<GameObject> BuildPlace(string scene)
    {
        string file = FileOf(scene);
        return new ScenePiece(this, file) { hasScreens = false }.All(content.Xml(file));
    }

    // ---- Templates ----

    public IEnumerable<string> TemplateNames => TemplateFolders.SelectMany(content.Names);

    /// <summary>A piece that scenes and code use again and again, by the name of its file.</summary>
    public Template? FindTemplate(string name)
    {
        if (!templates.TryGetValue(name, out Template? template))
            templates[name] = template = FileOf(name, TemplateFolders) is { } file ? new(this, file, content.Xml(file), []) : null;
        return template;
    }

    // ---- Looking for mistakes ----

    /// <summary>Those that code copies: they have to stand on their own.</summary>
    internal readonly HashSet<Template> copiedByCode = [];

    /// <summary>Builds every scene and template once, only to find what is wrong.</summary>
    public void CheckAll()
    {
        foreach (Type kind in ElementKinds.Components)
            CheckDefaults(kind);
        foreach (string name in SceneNames.CountBy(name => name).Concat(TemplateNames.CountBy(name => name)).Where(pair => pair.Value > 1).Select(pair => pair.Key))
            Problems.Add($"content: there are two files '{name}.xml'. Names have to be unique.");
        foreach (string scene in SceneNames)
            Try(() => Build(scene));
        foreach (string template in TemplateNames)
            Try(() => FindTemplate(template)!.Check());
        foreach (Template template in copiedByCode.ToArray())
            template.Check(isCopiedByCode: true);
    }

    /// <summary>What a class names by itself, where no file writes anything else.</summary>
    void CheckDefaults(Type kind)
    {
        object component = Activator.CreateInstance(kind)!;
        foreach (FieldWriter.Field field in FieldWriter.For(kind).Fields.Values)
            if (field is { Mark: { } mark, Member: System.Reflection.FieldInfo } && field.Get(component) is string { Length: > 0 } name
                && Names.TryGetValue(mark.Kind, out var lookUp) && lookUp(name) is { } wrong)
                Problems.Add($"{kind.Name}.{field.Name} = \"{name}\": {wrong}");
    }

    void Try(Action build)
    {
        try
        {
            build();
        }
        catch (SceneFileException error)
        {
            Problems.Add(error.Message);
        }
    }
}
