using System.Reflection;

namespace Engine;

/// <summary>
/// Finds the components for an element of a scene file. Component classes are known by their names. Elements
/// that combine several components, such as a button with its background and text, have an entry here.
/// </summary>
public static class ElementRegistry
{
    static readonly Dictionary<string, Action<GameObject>> compositeElements = [];

    /// <summary>Component types by short name and by full name. Several types can have the same short name.</summary>
    static readonly Dictionary<string, HashSet<Type>> componentTypes = [];

    static ElementRegistry()
    {
        AddComponents(typeof(Component).Assembly);
        WidgetFactory.Register();
        Add("Level", item => item.Add(new LevelMap()));
        Add("Figure", item => { item.Add(new Figure()); item.Add(new Animator()); });
    }

    /// <summary>Registers all component classes of an assembly by name. If two share a name, scene files have to add the namespace.</summary>
    public static void AddComponents(Assembly assembly)
    {
        foreach (Type type in assembly.GetTypes())
            if (type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && type.GetConstructor(Type.EmptyTypes) != null)
                foreach (string name in (string[])[type.Name, type.FullName!])
                {
                    componentTypes.TryAdd(name, []);
                    componentTypes[name].Add(type);
                }
    }

    public static void Add(string element, Action<GameObject> addComponents) => compositeElements[element] = addComponents;

    public static IEnumerable<string> Names => compositeElements.Keys.Concat(componentTypes.Keys).Append("Group");

    internal static IEnumerable<Type> Components => componentTypes.Values.SelectMany(types => types).Distinct();

    /// <summary>Error message for a name that several components share; null for all others.</summary>
    internal static string? AmbiguityError(string name) => componentTypes.GetValueOrDefault(name) is { Count: > 1 } types
        ? $"several components are called '{name}': write {string.Join(" or ", types.Select(type => type.FullName).Order())}." : null;

    internal static bool TryAddTo(GameObject item, string element)
    {
        if (element == "Group")
            return true;
        if (!compositeElements.TryGetValue(element, out var addComponents))
            return TryAddComponent(item, element);
        addComponents(item);
        return true;
    }

    /// <summary>Adds the component alone. With <c>component="Button"</c>, a popup can be clicked but doesn't look like a button.</summary>
    internal static bool TryAddComponent(GameObject item, string name)
    {
        if (!componentTypes.TryGetValue(name, out var types))
            return compositeElements.ContainsKey(name) && TryAddTo(item, name);
        if (types.Count > 1)
            return false;
        item.Add((Component)Activator.CreateInstance(types.Single())!);
        return true;
    }
}
