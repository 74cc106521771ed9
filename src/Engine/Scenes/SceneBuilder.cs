using System.Reflection;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Builds objects from scene files. An element is an object, its attributes are the fields of its components, and what lies inside
/// it are its children. A field that holds another object is filled by the object of the same name: the nearest one below, else
/// one anywhere in the file.
/// </summary>
public sealed class SceneBuilder
{
    const string MapElement = "Map";

    static readonly string[] SceneFolders = ["scenes", "levels"];

    readonly ContentFiles content;
    readonly Dictionary<string, Template> templates = [];

    public readonly SceneProblems Problems = new();

    /// <summary>Looks up what a marked field names; the game adds its own kinds. Answers null for a known name, else what is wrong.</summary>
    public readonly Dictionary<string, Func<string, string?>> Names = [];

    public SceneBuilder(ContentFiles content)
    {
        this.content = content;
        Names["scene"] = scene => Exists(scene) ? null : "there is no such scene." + SceneProblems.Suggest(scene, SceneNames);
    }

    // ---- Whole scenes ----

    /// <summary>A game that takes its scenes from here. What is wrong in them goes to the log, and the game goes on without it.</summary>
    public Runtime NewGame()
    {
        var game = new Runtime();
        game.Scenes.build = scene =>
        {
            int known = Problems.Found.Count;
            List<GameObject> objects = Build(scene);
            foreach (SceneProblem problem in Problems.Found.Skip(known))
                Log.Error($"{problem}");
            return objects;
        };
        return game;
    }

    public IEnumerable<string> SceneNames => SceneFolders.SelectMany(folder => content.Names(folder, ".xml"));

    public bool Exists(string scene) => FileOf(scene) != null;

    string? FileOf(string scene) => SceneFolders.Select(folder => $"{folder}/{scene}.xml").FirstOrDefault(content.Exists);

    public List<GameObject> Build(string scene)
    {
        string file = FileOf(scene) ?? throw new SceneFileException(
            $"There is no scene '{scene}'.{SceneProblems.Suggest(scene, SceneNames)} Scenes lie in content/scenes and content/levels.");
        XElement root = content.Xml(file);
        var work = new Piece(this, file);
        List<GameObject> objects = root.Name.LocalName == "Scene" ? work.Children(root).ToList() : [work.Object(root)];
        work.Connect(objects);
        return objects;
    }

    /// <summary>One element of a file, with everything below it.</summary>
    internal GameObject BuildPiece(string file, XElement element)
    {
        var work = new Piece(this, file);
        GameObject item = work.Object(element);
        work.Connect([item]);
        return item;
    }

    /// <summary>A template by its name: a file in content/templates.</summary>
    public Template? FindTemplate(string name)
    {
        if (templates.TryGetValue(name, out Template? template))
            return template;
        string file = $"templates/{name}.xml";
        return content.Exists(file) ? templates[name] = new(this, file, content.Xml(file)) : null;
    }

    // ---- One file at a time ----

    /// <summary>The objects of one file, until all their references are connected.</summary>
    sealed class Piece(SceneBuilder builder, string file)
    {
        /// <summary>References wait until everything exists. Those to objects of the same name come after those that are written out.</summary>
        readonly List<Action<Dictionary<string, GameObject>>> namedReferences = [], references = [];
        readonly Dictionary<string, Template> localTemplates = [];

        public IEnumerable<GameObject> Children(XElement parent, HashSet<string>? without = null)
        {
            foreach (XElement element in parent.Elements().Where(element => without?.Contains(element.Name.LocalName) != true))
                switch (element.Name.LocalName)
                {
                    case "Template":
                        foreach (XElement inner in element.Elements())
                            localTemplates[(string?)inner.Attribute("name") ?? inner.Name.LocalName] = new(builder, file, inner);
                        break;

                    case "Include":
                        foreach (GameObject item in Included(element))
                            yield return item;
                        break;

                    default:
                        yield return Object(element);
                        break;
                }
        }

        /// <summary>The same objects in many scenes, written once.</summary>
        IEnumerable<GameObject> Included(XElement element)
        {
            string name = (string?)element.Attribute("file") ?? "", path = $"templates/{name}.xml";
            if (!builder.content.Exists(path))
            {
                Problem(element, $"there is no file content/{path} to include.");
                return [];
            }
            XElement root = builder.content.Xml(path);
            var inner = new Piece(builder, path);
            List<GameObject> items = root.Name.LocalName == "Pieces" ? inner.Children(root).ToList() : [inner.Object(root)];
            namedReferences.AddRange(inner.namedReferences);
            references.AddRange(inner.references);
            return items;
        }

        public GameObject Object(XElement element)
        {
            string kind = element.Name.LocalName;
            GameObject item = Begin(element, kind);
            item.source = $"{file}:{((System.Xml.IXmlLineInfo)element).LineNumber}";

            foreach (string component in ((string?)element.Attribute("component") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
                if (!ElementKinds.TryAddTo(item, component))
                    Problem(element, $"there is no component '{component}'.{SceneProblems.Suggest(component, ElementKinds.Names)}");
            foreach (Component component in item.Components)
                references.Add(byName => ConnectByFieldNames(component, element, byName));

            // The anchor decides what sizes and margins mean, so it comes first, wherever it is written.
            foreach (XAttribute attribute in element.Attributes().OrderBy(attribute => attribute.Name != "anchor"))
                Write(item, attribute);
            Placement.Apply(item, element, Value, Problem);
            if (item.Get<LevelMap>() is { } map && element.Element(MapElement) is { } drawing)
                map.rows = drawing.Value.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
            foreach (Component component in item.Components)
                ReadRecords(component, element);
            foreach (GameObject child in Children(element, without: RecordElements(item)))
                child.SetParent(item, keepWorldPlace: false);
            return item;
        }

        GameObject Begin(XElement element, string kind)
        {
            string name = (string?)element.Attribute("name") ?? kind;
            var item = new GameObject(name);
            if (ElementKinds.TryAddTo(item, kind))
                return item;
            if (builder.FindTemplate(kind) is { } template)
            {
                GameObject copy = builder.BuildPiece($"templates/{kind}.xml", builder.content.Xml($"templates/{kind}.xml"));
                copy.name = name;
                return copy;
            }
            Problem(element, $"nothing is called '{kind}': no component, no template.{SceneProblems.Suggest(kind, ElementKinds.Names)}");
            return item;
        }

        public void Problem(XObject place, string message) => builder.Problems.Add(file, place, message);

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
                    return;
                case "layer":
                    item.layer = Value(attribute, typeof(int)) as int? ?? 0;
                    return;
                case "shown":
                    item.SetActive(Value(attribute, typeof(bool)) as bool? ?? true);
                    return;
            }

            // The last component that has such a field is the most special one.
            foreach (Component component in item.Components.Reverse())
                if (FieldWriter.For(component.GetType()).Fields.TryGetValue(name, out var field))
                {
                    Write(component, field, attribute);
                    return;
                }
            var known = item.Components.SelectMany(component => FieldWriter.For(component.GetType()).Fields.Keys);
            Problem(attribute, $"'{item.name}' has no field '{name}'.{SceneProblems.Suggest(name, known)}");
        }

        void Write(Component component, FieldWriter.Field field, XAttribute attribute)
        {
            if (field.RefersToScene || field.IsListOfReferences || field.Type == typeof(Action))
                namedReferences.Add(byName => ConnectNamed(component, field, attribute.Value, attribute, byName));
            else
                SetValue(component, field, attribute);
        }

        void SetValue(object target, FieldWriter.Field field, XAttribute attribute)
        {
            if (Value(attribute, field.Type) is not { } value)
                return;
            field.Set(target, value);
            if (field.Mark is { } mark && attribute.Value != "" && builder.Names.TryGetValue(mark.Kind, out var lookUp))
                foreach (string name in value is System.Collections.IList list ? list.Cast<object>().Select(entry => $"{entry}") : [attribute.Value])
                    if (lookUp(name) is { } wrong)
                        Problem(attribute, $"{field.Name}=\"{name}\": {wrong}");
        }

        object? Value(XAttribute attribute, Type type)
        {
            try
            {
                return FieldWriter.Parse(attribute.Value, type);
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
            foreach (FieldWriter.Field field in RecordFields(target))
            {
                var list = (System.Collections.IList)field.Get(target)!;
                foreach (XElement row in element.Elements(field.Rows!))
                    list.Add(Record(row, field.ListedType!));
            }
        }

        static IEnumerable<FieldWriter.Field> RecordFields(object target) =>
            FieldWriter.For(target.GetType()).Fields.Values.Where(field => field.Rows != null);

        object Record(XElement row, Type type)
        {
            object record = Activator.CreateInstance(type)!;
            FieldWriter writer = FieldWriter.For(type);
            foreach (XAttribute attribute in row.Attributes())
                if (writer.Fields.TryGetValue(attribute.Name.LocalName, out var field))
                    SetValue(record, field, attribute);
                else
                    Problem(attribute, $"{row.Name} has no field '{attribute.Name}'.{SceneProblems.Suggest(attribute.Name.LocalName, writer.Fields.Keys)}");

            ReadRecords(record, row);
            foreach (XElement inner in row.Elements().Where(inner => RecordFields(record).All(field => field.Rows != inner.Name)))
                Problem(inner, $"{row.Name} holds no '{inner.Name}'.");
            return record;
        }

        /// <summary>Child elements that are records of a component, not objects.</summary>
        static HashSet<string> RecordElements(GameObject item) =>
            [.. item.Components.SelectMany(RecordFields).Select(field => field.Rows!), MapElement];

        // ---- References ----

        public void Connect(List<GameObject> roots)
        {
            var byName = new Dictionary<string, GameObject>();
            foreach (GameObject item in roots.SelectMany(root => root.WithAllBelow()))
                byName.TryAdd(item.name, item);

            foreach (var connect in namedReferences.Concat(references))
                connect(byName);
        }

        void ConnectNamed(Component component, FieldWriter.Field field, string names, XAttribute place, Dictionary<string, GameObject> byName)
        {
            if (field.Type == typeof(Action))
            {
                field.Set(component, Handler(component.gameObject, names, place, byName));
                return;
            }
            if (!field.Type.IsGenericType)
            {
                if (Find(component.gameObject, field.Type, names, byName) is { } found)
                    field.Set(component, found);
                else
                    Problem(place, $"{field.Name}: no {field.Type.Name} is called '{names}'.{SceneProblems.Suggest(names, byName.Keys)}");
                return;
            }

            var list = (System.Collections.IList)Activator.CreateInstance(field.Type)!;
            Type type = field.ListedType!;
            foreach (string name in names.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries))
                if (Find(component.gameObject, type, name, byName) is { } found)
                    list.Add(found);
                else
                    Problem(place, $"{field.Name}: no {type.Name} is called '{name}'.{SceneProblems.Suggest(name, byName.Keys)}");
            field.Set(component, list);
        }

        void ConnectByFieldNames(Component component, XElement element, Dictionary<string, GameObject> byName)
        {
            foreach (FieldWriter.Field field in FieldWriter.For(component.GetType()).References)
                if (field.IsListOfReferences)
                    FillList(component, field, byName);
                else if (field.Get(component) != null)
                    continue;
                else if (Find(component.gameObject, field.Type, field.Name, byName) is { } found)
                    field.Set(component, found);
                else if (field.IsNeeded)
                    Problem(element, $"{component.GetType().Name} needs a {field.Type.Name} called '{field.Name}', below it or in this file. "
                        + "Add it, or name another one in an attribute.");
        }

        /// <summary>A list holds what lies directly in the object of its name.</summary>
        void FillList(Component component, FieldWriter.Field field, Dictionary<string, GameObject> byName)
        {
            var list = (System.Collections.IList?)field.Get(component);
            if (list == null)
                field.Set(component, list = (System.Collections.IList)Activator.CreateInstance(field.Type)!);
            if (list.Count == 0 && Find(component.gameObject, typeof(GameObject), field.Name, byName) is GameObject container)
                foreach (GameObject child in container.Children)
                    if (PartOf(child, field.ListedType!) is { } part)
                        list.Add(part);
        }

        object? Find(GameObject from, Type type, string name, Dictionary<string, GameObject> byName)
        {
            if (type == typeof(Template))
                return localTemplates.GetValueOrDefault(name) ?? builder.FindTemplate(name);
            GameObject? item = from.FindBelow(name) ?? byName.GetValueOrDefault(name);
            return item == null ? null : PartOf(item, type);
        }

        static object? PartOf(GameObject item, Type type) =>
            type == typeof(GameObject) ? item
            : type == typeof(Transform) ? item.transform
            : item.Components.FirstOrDefault(type.IsInstanceOfType);

        /// <summary>"Close_Click" or "SelectTab 2": a method of the nearest component above that has it.</summary>
        Action? Handler(GameObject from, string text, XAttribute place, Dictionary<string, GameObject> byName)
        {
            string[] words = text.Split(' ', 2);
            var above = new List<GameObject>();
            for (GameObject? at = from; at != null; at = at.parent)
                above.Add(at);

            foreach (GameObject item in above.Concat(byName.Values))
                foreach (Component component in item.Components)
                    foreach (MethodInfo method in component.GetType().GetMethods().Where(method => method.Name == words[0]))
                    {
                        ParameterInfo[] parameters = method.GetParameters();
                        if (parameters.Length == 0 && words.Length == 1)
                            return method.CreateDelegate<Action>(component);
                        if (parameters.Length == 1 && words.Length == 2)
                        {
                            object argument = FieldWriter.Parse(words[1], parameters[0].ParameterType);
                            return () => method.Invoke(component, [argument]);
                        }
                    }
            Problem(place, $"no component above '{from.name}' or in this file has a method '{words[0]}'.");
            return null;
        }
    }
}
