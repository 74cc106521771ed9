namespace Engine;

/// <summary>
/// Builds objects from scene files. An element becomes an object, its attributes set the fields of its components, and the elements inside it become
/// its children. A field that holds another object gets the object of the same name: the nearest one below, or else one anywhere in the file.
/// </summary>
public sealed class SceneBuilder
{
    static readonly string[] SceneFolders = ["scenes", "levels"], TemplateFolders = ["templates", "screens"];

    readonly ContentFiles content;
    readonly Dictionary<string, Template?> templates = [];

    public readonly SceneProblems Problems = new();

    /// <summary>
    /// Checks the names in marked fields, by kind. Returns null for a known name, or else an error message. The game adds its own kinds.
    /// </summary>
    public readonly Dictionary<string, Func<string, string?>> NameChecks = [];

    public SceneBuilder(ContentFiles content)
    {
        this.content = content;
        NameChecks["scene"] = scene => Exists(scene) ? null : "there is no such scene." + SceneProblems.Suggest(scene, SceneNames);
    }

    /// <summary>Starts a game that loads these scenes. Errors in the files are logged, and the game leaves out the broken part.</summary>
    public Runtime NewGame()
    {
        Problems.added = Log.Error;
        var game = new Runtime();
        (game.Scenes.build, game.Scenes.buildWithoutScreens, game.Scenes.exists) = (Build, BuildWithoutScreens, Exists);
        return game;
    }

    /// <summary>Clears all caches, so that the next scene is read from the changed files.</summary>
    public void Reload()
    {
        content.Forget();
        content.LoadTexts();
        templates.Clear();
        Problems.Clear();
    }

    // ---- Scenes ----

    public IEnumerable<string> SceneNames => SceneFolders.SelectMany(content.Names);

    public bool Exists(string scene) => FileOf(scene, SceneFolders) != null;

    /// <summary>Throws if there is no such scene.</summary>
    public void Require(string scene) => FileOf(scene);

    string? FileOf(string name, string[] folders) => folders.Select(folder => content.Find(folder, name + ".xml"))
        .FirstOrDefault(file => file != null);

    string FileOf(string scene) => FileOf(scene, SceneFolders) ?? throw new SceneFileException(
        $"There is no scene '{scene}'.{SceneProblems.Suggest(scene, SceneNames)} Scenes are in content/scenes and content/levels.");

    public List<GameObject> Build(string scene)
    {
        string file = FileOf(scene);
        var fileBuilder = new SceneFileBuilder(this, file);
        List<GameObject> objects = fileBuilder.BuildAll(content.Xml(file));
        fileBuilder.References.Connect(objects);
        fileBuilder.References.ReportMissing();
        return objects;
    }

    /// <summary>Builds only the objects of the 3D world, without connecting them. The result can be drawn, but not played.</summary>
    public List<GameObject> BuildWithoutScreens(string scene)
    {
        string file = FileOf(scene);
        return new SceneFileBuilder(this, file) { hasScreens = false }.BuildAll(content.Xml(file));
    }

    // ---- Templates ----

    public IEnumerable<string> TemplateNames => TemplateFolders.SelectMany(content.Names);

    /// <summary>Finds a template by the name of its file.</summary>
    public Template? FindTemplate(string name)
    {
        if (!templates.TryGetValue(name, out Template? template))
            templates[name] = template = FileOf(name, TemplateFolders) is { } file ? new(this, file, content.Xml(file), []) : null;
        return template;
    }

    // ---- Checks ----

    /// <summary>Templates that code copies. They have to be complete in themselves.</summary>
    internal readonly HashSet<Template> copiedByCode = [];

    /// <summary>Builds every scene and template once, only to find errors.</summary>
    public void CheckAll()
    {
        foreach (Type componentType in ElementRegistry.Components)
            CheckDefaults(componentType);
        foreach (string name in SceneNames.CountBy(name => name)
            .Concat(TemplateNames.CountBy(name => name)).Where(pair => pair.Value > 1).Select(pair => pair.Key))
            Problems.Add($"content: two files are called '{name}.xml'. Rename one of them.");
        foreach (string scene in SceneNames)
            Try(() => Build(scene));
        foreach (string template in TemplateNames)
            Try(() => FindTemplate(template)!.Check());
        foreach (Template template in copiedByCode.ToArray())
            template.Check(isCopiedByCode: true);
    }

    /// <summary>Checks the names that a class sets as default values.</summary>
    void CheckDefaults(Type componentType)
    {
        object component = Activator.CreateInstance(componentType)!;
        foreach (FieldBinder.Field field in FieldBinder.For(componentType).Fields.Values)
            if (field is { NameReference: { } reference, Member: System.Reflection.FieldInfo } && field.Get(component) is string { Length: > 0 } name
                && NameChecks.TryGetValue(reference.Kind, out var checkName) && checkName(name) is { } error)
                Problems.Add($"{componentType.Name}.{field.Name} = \"{name}\": {error}");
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
