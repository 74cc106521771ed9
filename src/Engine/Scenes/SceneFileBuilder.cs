using System.Xml.Linq;

namespace Engine;

/// <summary>Builds the objects of one file.</summary>
sealed class SceneFileBuilder(SceneBuilder builder, string file, Dictionary<string, Template>? templates = null)
{
    const string MapElement = "Map";

    /// <summary>Templates that are defined in this file. Others have files of their own.</summary>
    readonly Dictionary<string, Template> templates = templates ?? [];

    TileMap? map;

    /// <summary>False skips the screens, which are by far the larger part of a level.</summary>
    public bool hasScreens = true;

    public ReferenceResolver References { get; } = new(builder);

    // ---- Objects ----

    /// <summary>All objects of a file: a single one, or the children of a Scene or Pieces element.</summary>
    public List<GameObject> BuildAll(XElement root) =>
        root.Name.LocalName is "Scene" or "Pieces" ? BuildChildren(root).ToList() : [BuildObject(root)];

    IEnumerable<GameObject> BuildChildren(XElement parent, HashSet<string>? except = null)
    {
        foreach (XElement element in parent.Elements().Where(element => except?.Contains(element.Name.LocalName) != true))
            switch (element.Name.LocalName)
            {
                case "Template":
                    foreach (XElement child in element.Elements())
                        templates[(string?)child.Attribute("name") ?? child.Name.LocalName] = new(builder, file, child, templates);
                    break;

                case "Include":
                    foreach (GameObject item in BuildIncluded(element))
                        yield return item;
                    break;

                case nameof(Canvas) when !hasScreens || HasSurvived(element):
                    break;

                default:
                    yield return BuildObject(element);
                    break;
            }
    }

    /// <summary>
    /// True if this canvas has survived from an earlier scene. Every level includes the game's screens, but they are only built once.
    /// </summary>
    static bool HasSurvived(XElement canvas) => (string?)canvas.Attribute("name") is { } name && Runtime.Current.Tree.HasSurvivor(name);

    /// <summary>Builds the objects of a file that many scenes include.</summary>
    List<GameObject> BuildIncluded(XElement element)
    {
        string name = (string?)element.Attribute("file") ?? "";
        if (builder.FindTemplate(name) is { } template)
            return BuildInner(template);
        Problem(element, $"there is no file '{name}' to include.{SceneProblems.Suggest(name, builder.TemplateNames)}");
        return [];
    }

    /// <summary>Builds another file inside this one. It connects what it can; the rest is connected here.</summary>
    List<GameObject> BuildInner(Template template)
    {
        var fileBuilder = new SceneFileBuilder(builder, template.File) { map = map, hasScreens = hasScreens };
        List<GameObject> items = fileBuilder.BuildAll(template.Element);
        fileBuilder.References.Connect(items);
        fileBuilder.References.PassTo(References);
        return items;
    }

    public GameObject BuildObject(XElement element)
    {
        GameObject item = CreateObject(element);
        item.source = ContentFiles.LocationOf(element);

        foreach (string component in ((string?)element.Attribute("component") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (!ElementRegistry.TryAddComponent(item, component))
                Problem(element, ElementRegistry.AmbiguityError(component)
                    ?? $"there is no component '{component}'.{SceneProblems.Suggest(component, ElementRegistry.Names)}");
        foreach (Component component in item.Components)
            References.AddByFieldName(component, element, templates);

        // The anchor changes the meaning of sizes and margins, so it is set first.
        foreach (XAttribute attribute in element.Attributes().OrderBy(attribute => attribute.Name != "anchor"))
            SetAttribute(item, attribute);
        Placement.Apply(item, name => TemplateChain(element).Select(source => source.Attribute(name)).FirstOrDefault(found => found != null),
            map, ParseValue, Problem);
        TileMap? outerMap = map;
        if (item.Get<TileMap>() is { } newMap)
            ReadMap(map = newMap, element);
        foreach (Component component in item.Components)
            ReadRecords(component, element);
        foreach (GameObject child in BuildChildren(element, except: RecordElements(item)))
            child.SetParent(item, keepWorldPosition: false);
        if (map is Stage)
            map = outerMap;
        return item;
    }

    GameObject CreateObject(XElement element)
    {
        string kind = element.Name.LocalName;
        string? name = (string?)element.Attribute("name");

        // A template can have the name of the component that it extends. In its own file, the name means the component.
        if (builder.FindTemplate(kind) is { } template && template.File != file)
        {
            GameObject copy = BuildInner(template)[0];
            copy.name = name ?? copy.name;
            return copy;
        }

        var item = new GameObject(name ?? kind);
        if (!ElementRegistry.TryAddTo(item, kind))
            Problem(element, ElementRegistry.AmbiguityError(kind) ?? $"there is no component or template '{kind}'."
                + SceneProblems.Suggest(kind, ElementRegistry.Names.Concat(builder.TemplateNames)));
        return item;
    }

    /// <summary>The element, the template that it copies, the template that this one copies, and so on.</summary>
    IEnumerable<XElement> TemplateChain(XElement? element)
    {
        for (string currentFile = file; element != null;)
        {
            yield return element;
            Template? template = builder.FindTemplate(element.Name.LocalName);
            element = template?.File == currentFile ? null : template?.Element;
            currentFile = template?.File ?? "";
        }
    }

    static void ReadMap(TileMap map, XElement element)
    {
        if (element.Element(MapElement) is { } drawing)
            map.rows = drawing.Value.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
    }

    void Problem(XObject source, string message) => builder.Problems.Add(source, message);

    // ---- Attributes ----

    void SetAttribute(GameObject item, XAttribute attribute)
    {
        string name = attribute.Name.LocalName, text = attribute.Value;
        switch (name)
        {
            case "name" or "component":
            case var placementAttribute when Placement.Owns(item, placementAttribute):
                return;
            case "tag":
                item.tag = text;
                CheckName("tag", text, attribute);
                return;
            case "layer" when item.Get<Canvas>() == null:   // a canvas has its own field of this name
                item.layer = ParseValue(attribute, typeof(int)) as int? ?? 0;
                return;
            case "shown":
                item.SetActive(ParseValue(attribute, typeof(bool)) as bool? ?? true);
                return;
        }

        // If several components have this field, the last one gets the value.
        foreach (Component component in item.Components.Reverse())
            if (FieldBinder.For(component.GetType()).Fields.TryGetValue(name, out var field))
            {
                if (field.RefersToScene || field.Type == typeof(Action))
                    References.AddFromAttribute(component, field, attribute, templates);
                else
                    SetValue(component, field, attribute);
                return;
            }
        var fieldNames = item.Components.SelectMany(component => FieldBinder.For(component.GetType()).Fields.Keys);
        Problem(attribute, $"'{item.name}' has no field '{name}'.{SceneProblems.Suggest(name, fieldNames)}");
    }

    void SetValue(object target, FieldBinder.Field field, XAttribute attribute)
    {
        if (ParseValue(attribute, field.Type) is not { } value)
            return;
        field.Set(target, value);
        if (field.NameReference is { } reference)
            foreach (string name in value is System.Collections.IList list ? list.Cast<object>().Select(entry => $"{entry}") : [attribute.Value])
                CheckName(reference.Kind, name, attribute);
    }

    void CheckName(string kind, string name, XAttribute attribute)
    {
        if (name != "" && builder.NameChecks.TryGetValue(kind, out var checkName) && checkName(name) is { } error)
            Problem(attribute, $"{attribute.Name}=\"{name}\": {error}");
    }

    object? ParseValue(XAttribute attribute, Type type)
    {
        try
        {
            return FieldBinder.Parse(attribute.Value, type);
        }
        catch (FormatException error)
        {
            Problem(attribute, $"{attribute.Name}: {error.Message}");
            return null;
        }
    }

    // ---- Records inside a component ----

    void ReadRecords(object target, XElement element)
    {
        foreach (FieldBinder.Field field in RecordFields(target))
        {
            var list = (System.Collections.IList)field.Get(target)!;
            foreach (XElement row in element.Elements(field.RowElement!))
                list.Add(BuildRecord(row, field.ElementType!));
        }
    }

    static IEnumerable<FieldBinder.Field> RecordFields(object target) =>
        FieldBinder.For(target.GetType()).Fields.Values.Where(field => field.RowElement != null);

    object BuildRecord(XElement row, Type type)
    {
        object record = Activator.CreateInstance(type)!;
        FieldBinder binder = FieldBinder.For(type);
        foreach (XAttribute attribute in row.Attributes())
            if (binder.Fields.TryGetValue(attribute.Name.LocalName, out var field))
                SetValue(record, field, attribute);
            else
                Problem(attribute, $"{row.Name} has no field '{attribute.Name}'.{SceneProblems.Suggest(attribute.Name.LocalName, binder.Fields.Keys)}");

        ReadRecords(record, row);
        foreach (XElement child in row.Elements().Where(child => RecordFields(record).All(field => field.RowElement != child.Name)))
            Problem(child, $"{row.Name} can't contain '{child.Name}'.");
        return record;
    }

    /// <summary>Child elements that are records of a component, not objects.</summary>
    static HashSet<string> RecordElements(GameObject item) =>
        [.. item.Components.SelectMany(RecordFields).Select(field => field.RowElement!), MapElement];
}
