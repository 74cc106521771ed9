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
    public List<GameObject> All(XElement root) => root.Name.LocalName is "Scene" or "Pieces" ? Children(root).ToList() : [Object(root)];

    IEnumerable<GameObject> Children(XElement parent, HashSet<string>? without = null)
    {
        foreach (XElement element in parent.Elements().Where(element => without?.Contains(element.Name.LocalName) != true))
            switch (element.Name.LocalName)
            {
                case "Template":
                    foreach (XElement inner in element.Elements())
                        templates[(string?)inner.Attribute("name") ?? inner.Name.LocalName] = new(builder, file, inner, templates);
                    break;

                case "Include":
                    foreach (GameObject item in Included(element))
                        yield return item;
                    break;

                case nameof(Canvas) when !hasScreens || IsThere(element):
                    break;

                default:
                    yield return Object(element);
                    break;
            }
    }

    /// <summary>
    /// True if this canvas has survived from an earlier scene. Every level includes the game's screens, but they are only built once.
    /// </summary>
    static bool IsThere(XElement canvas) => (string?)canvas.Attribute("name") is { } name && Runtime.Current.Tree.HasSurvivor(name);

    /// <summary>Builds the objects of a file that many scenes include.</summary>
    List<GameObject> Included(XElement element)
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
        List<GameObject> items = fileBuilder.All(template.Element);
        fileBuilder.References.Connect(items);
        fileBuilder.References.PassTo(References);
        return items;
    }

    public GameObject Object(XElement element)
    {
        GameObject item = Begin(element);
        item.source = ContentFiles.PlaceOf(element);

        foreach (string component in ((string?)element.Attribute("component") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
            if (!ElementRegistry.TryAddComponent(item, component))
                Problem(element, ElementRegistry.WhyUnclear(component)
                    ?? $"there is no component '{component}'.{SceneProblems.Suggest(component, ElementRegistry.Names)}");
        foreach (Component component in item.Components)
            References.AddUnwritten(component, element, templates);

        // The anchor changes the meaning of sizes and margins, so it is set first.
        foreach (XAttribute attribute in element.Attributes().OrderBy(attribute => attribute.Name != "anchor"))
            Write(item, attribute);
        Placement.Apply(item, name => Ancestry(element).Select(at => at.Attribute(name)).FirstOrDefault(found => found != null), map, Value, Problem);
        TileMap? around = map;
        if (item.Get<TileMap>() is { } drawn)
            ReadMap(map = drawn, element);
        foreach (Component component in item.Components)
            ReadRecords(component, element);
        foreach (GameObject child in Children(element, without: RecordElements(item)))
            child.SetParent(item, keepWorldPlace: false);
        if (map is Stage)
            map = around;
        return item;
    }

    GameObject Begin(XElement element)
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
            Problem(element, ElementRegistry.WhyUnclear(kind) ?? $"there is no component or template '{kind}'."
                + SceneProblems.Suggest(kind, ElementRegistry.Names.Concat(builder.TemplateNames)));
        return item;
    }

    /// <summary>The element, the template that it copies, the template that this one copies, and so on.</summary>
    IEnumerable<XElement> Ancestry(XElement? element)
    {
        for (string from = file; element != null;)
        {
            yield return element;
            Template? template = builder.FindTemplate(element.Name.LocalName);
            element = template?.File == from ? null : template?.Element;
            from = template?.File ?? "";
        }
    }

    static void ReadMap(TileMap map, XElement element)
    {
        if (element.Element(MapElement) is { } drawing)
            map.rows = drawing.Value.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
    }

    void Problem(XObject place, string message) => builder.Problems.Add(place, message);

    // ---- Attributes ----

    void Write(GameObject item, XAttribute attribute)
    {
        string name = attribute.Name.LocalName, text = attribute.Value;
        switch (name)
        {
            case "name" or "component":
            case var place when Placement.Owns(item, place):
                return;
            case "tag":
                item.tag = text;
                LookUp("tag", text, attribute);
                return;
            case "layer" when item.Get<Canvas>() == null:   // a canvas has its own field of this name
                item.layer = Value(attribute, typeof(int)) as int? ?? 0;
                return;
            case "shown":
                item.SetActive(Value(attribute, typeof(bool)) as bool? ?? true);
                return;
        }

        // If several components have this field, the last one gets the value.
        foreach (Component component in item.Components.Reverse())
            if (FieldBinder.For(component.GetType()).Fields.TryGetValue(name, out var field))
            {
                if (field.RefersToScene || field.Type == typeof(Action))
                    References.AddWritten(component, field, attribute, templates);
                else
                    SetValue(component, field, attribute);
                return;
            }
        var known = item.Components.SelectMany(component => FieldBinder.For(component.GetType()).Fields.Keys);
        Problem(attribute, $"'{item.name}' has no field '{name}'.{SceneProblems.Suggest(name, known)}");
    }

    void SetValue(object target, FieldBinder.Field field, XAttribute attribute)
    {
        if (Value(attribute, field.Type) is not { } value)
            return;
        field.Set(target, value);
        if (field.NameReference is { } mark)
            foreach (string name in value is System.Collections.IList list ? list.Cast<object>().Select(entry => $"{entry}") : [attribute.Value])
                LookUp(mark.Kind, name, attribute);
    }

    void LookUp(string kind, string name, XAttribute attribute)
    {
        if (name != "" && builder.Names.TryGetValue(kind, out var lookUp) && lookUp(name) is { } wrong)
            Problem(attribute, $"{attribute.Name}=\"{name}\": {wrong}");
    }

    object? Value(XAttribute attribute, Type type)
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
            foreach (XElement row in element.Elements(field.Rows!))
                list.Add(Record(row, field.ListedType!));
        }
    }

    static IEnumerable<FieldBinder.Field> RecordFields(object target) =>
        FieldBinder.For(target.GetType()).Fields.Values.Where(field => field.Rows != null);

    object Record(XElement row, Type type)
    {
        object record = Activator.CreateInstance(type)!;
        FieldBinder binder = FieldBinder.For(type);
        foreach (XAttribute attribute in row.Attributes())
            if (binder.Fields.TryGetValue(attribute.Name.LocalName, out var field))
                SetValue(record, field, attribute);
            else
                Problem(attribute, $"{row.Name} has no field '{attribute.Name}'.{SceneProblems.Suggest(attribute.Name.LocalName, binder.Fields.Keys)}");

        ReadRecords(record, row);
        foreach (XElement inner in row.Elements().Where(inner => RecordFields(record).All(field => field.Rows != inner.Name)))
            Problem(inner, $"{row.Name} can't contain '{inner.Name}'.");
        return record;
    }

    /// <summary>Child elements that are records of a component, not objects.</summary>
    static HashSet<string> RecordElements(GameObject item) =>
        [.. item.Components.SelectMany(RecordFields).Select(field => field.Rows!), MapElement];
}
