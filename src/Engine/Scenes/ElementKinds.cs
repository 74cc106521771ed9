using System.Reflection;

namespace Engine;

/// <summary>
/// What an element of a scene file becomes. The name of a component class needs no entry here; an entry is for elements that
/// stand for several components at once, such as a button with its plate and its text.
/// </summary>
public static class ElementKinds
{
    static readonly Dictionary<string, Action<GameObject>> composed = [];

    /// <summary>Under their short names and under those with their namespace. Several can share a short one.</summary>
    static readonly Dictionary<string, HashSet<Type>> components = [];

    static ElementKinds()
    {
        AddComponents(typeof(Component).Assembly);
        WidgetKinds.Register();
        Add("Level", item => item.Add(new LevelMap()));
        Add("Figure", item => { item.Add(new Figure()); item.Add(new Animator()); });
    }

    /// <summary>Makes all component classes of an assembly known by their names. What two of them share has to be written with its namespace.</summary>
    public static void AddComponents(Assembly assembly)
    {
        foreach (Type type in assembly.GetTypes())
            if (type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && type.GetConstructor(Type.EmptyTypes) != null)
                foreach (string name in (string[])[type.Name, type.FullName!])
                {
                    components.TryAdd(name, []);
                    components[name].Add(type);
                }
    }

    public static void Add(string element, Action<GameObject> addComponents) => composed[element] = addComponents;

    public static IEnumerable<string> Names => composed.Keys.Concat(components.Keys).Append("Group");

    internal static IEnumerable<Type> Components => components.Values.SelectMany(types => types).Distinct();

    /// <summary>Why a name adds nothing, though there are components of that name. Null if that isn't the reason.</summary>
    internal static string? WhyUnclear(string name) => components.GetValueOrDefault(name) is { Count: > 1 } types
        ? $"several components are called '{name}': write {string.Join(" or ", types.Select(type => type.FullName).Order())}." : null;

    internal static bool TryAddTo(GameObject item, string element)
    {
        if (element == "Group")
            return true;
        if (!composed.TryGetValue(element, out var add))
            return TryAddComponent(item, element);
        add(item);
        return true;
    }

    /// <summary>Only the component itself: with <c>component="Button"</c> a popup can be pressed and is still a popup.</summary>
    internal static bool TryAddComponent(GameObject item, string name)
    {
        if (!components.TryGetValue(name, out var types))
            return composed.ContainsKey(name) && TryAddTo(item, name);
        if (types.Count > 1)
            return false;
        item.Add((Component)Activator.CreateInstance(types.Single())!);
        return true;
    }
}
