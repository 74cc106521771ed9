using System.Collections;
using System.Reflection;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Connects fields to other objects of the scene, and buttons to the methods that they call,
/// once all objects exist. What isn't found in a file can be in the file that includes it.
/// </summary>
sealed class ReferenceResolver(SceneBuilder builder)
{
    /// <summary>One field to fill: with the object that an attribute names, or else with the object that has the field's name.</summary>
    sealed record Link(Component Component, FieldBinder.Field Field, string? Written, XObject Place, Dictionary<string, Template> Templates);

    List<Link> links = [];
    readonly Dictionary<string, GameObject> byName = [];

    public void AddWritten(Component component, FieldBinder.Field field, XAttribute attribute, Dictionary<string, Template> templates)
    {
        // Replaces the value from the template.
        links.RemoveAll(link => link.Component == component && link.Field.Name == field.Name && link.Written != null);
        links.Add(new(component, field, attribute.Value, attribute, templates));
    }

    public void AddUnwritten(Component component, XElement element, Dictionary<string, Template> templates)
    {
        foreach (FieldBinder.Field field in FieldBinder.For(component.GetType()).References)
            links.Add(new(component, field, null, element, templates));
    }

    /// <summary>Connects what it can. The rest waits for the including file or for <see cref="ReportMissing"/>.</summary>
    /// <param name="roots">The objects that were built from the file.</param>
    /// <param name="below">The future parent of the objects. Buttons can call methods of its components, too.</param>
    public void Connect(List<GameObject> roots, GameObject? below = null)
    {
        foreach (GameObject item in roots.SelectMany(root => root.WithAllBelow()))
            byName.TryAdd(item.name, item);
        links = links.OrderBy(link => link.Written == null).Where(link => !TryConnect(link, below)).ToList();
    }

    public void PassTo(ReferenceResolver outer) => outer.links.AddRange(links);

    public void ReportMissing(bool withHandlers = true)
    {
        foreach (var forOneField in links.GroupBy(link => (link.Component, link.Field.Name)))
        {
            Link link = forOneField.Last();
            if (link.Field.Get(link.Component) != null || link.Field.Type == typeof(Action) && !withHandlers)
                continue;
            if (link.Written != null || link.Field.IsNeeded)
                builder.Problems.Add(link.Place, WhatIsMissing(link));
            if (link.Field.ListedType != null)
                link.Field.Set(link.Component, Activator.CreateInstance(link.Field.Type));
        }
    }

    string WhatIsMissing(Link link)
    {
        FieldBinder.Field field = link.Field;
        if (field.Type == typeof(Action))
            return $"no component above '{link.Component.name}' or in this file has a method '{link.Written}'.";
        if (link.Written != null)
            return $"{field.Name}: no {(field.ListedType ?? field.Type).Name} is called '{link.Written}'.{
                SceneProblems.Suggest(link.Written, byName.Keys)}";
        return $"{link.Component.GetType().Name} needs a {field.Type.Name} called '{field.Name}', below it or in this file. "
            + "Add it, or name another one in an attribute.";
    }

    bool TryConnect(Link link, GameObject? below)
    {
        var (component, field) = (link.Component, link.Field);
        object? Find(Type type, string name) =>
            type == typeof(Template) ? FindTemplate(link, name)
            : (component.gameObject.FindBelow(name) ?? byName.GetValueOrDefault(name)) is { } item ? PartOf(item, type) : null;

        if (link.Written == null && field.Get(component) is { } present and not IList { Count: 0 })
            return true;

        object? value =
            field.Type == typeof(Action) ? Handler(component.gameObject, link.Written!, byName.Values, below)
            : field.ListedType is not { } listed ? Find(field.Type, link.Written ?? field.Name)
            : link.Written != null ? Listed(field.Type,
                link.Written.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(name => Find(listed, name)))
            : Find(typeof(GameObject), field.Name) is GameObject container ? Listed(field.Type, PartsIn(container, listed))
            : null;
        if (value != null)
            field.Set(component, value);
        return value != null;
    }

    Template? FindTemplate(Link link, string name)
    {
        Template? template = link.Templates.GetValueOrDefault(name) ?? builder.FindTemplate(name);
        if (template != null)
            builder.copiedByCode.Add(template);
        return template;
    }

    static object? PartOf(GameObject item, Type type) =>
        type == typeof(GameObject) ? item
        : type == typeof(Transform) ? item.transform
        : item.Components.FirstOrDefault(type.IsInstanceOfType);

    /// <summary>Contents of a list without an attribute: the children of the object that has the field's name.</summary>
    static IEnumerable<object?> PartsIn(GameObject container, Type type) =>
        container.Children.Select(child => PartOf(child, type)).Where(part => part != null);

    /// <summary>Null if one of the parts is missing.</summary>
    static IList? Listed(Type type, IEnumerable<object?> parts)
    {
        var list = (IList)Activator.CreateInstance(type)!;
        foreach (object? part in parts)
            if (part == null)
                return null;
            else
                list.Add(part);
        return list;
    }

    /// <summary>Finds the method for "Close_Click" or "SelectTab 2" on the nearest parent that has it, or else anywhere in the file.</summary>
    static Action? Handler(GameObject from, string text, IEnumerable<GameObject> others, GameObject? below)
    {
        string[] words = text.Split(' ', 2);
        foreach (GameObject item in Upwards(from).Concat(Upwards(below)).Concat(others))
            foreach (Component component in item.Components)
                foreach (MethodInfo method in MethodsOf(component.GetType())[words[0]])
                    switch (method.GetParameters())
                    {
                        case [] when words.Length == 1:
                            return method.CreateDelegate<Action>(component);
                        case [var parameter] when words.Length == 2:
                            object argument = FieldBinder.Parse(words[1], parameter.ParameterType);
                            return () => method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, [argument], null);
                    }
        return null;
    }

    /// <summary>Cached by type and name, because a level has a thousand buttons.</summary>
    static readonly Dictionary<Type, ILookup<string, MethodInfo>> methods = [];

    static ILookup<string, MethodInfo> MethodsOf(Type type)
    {
        if (!methods.TryGetValue(type, out var known))
            methods[type] = known = type.GetMethods().ToLookup(method => method.Name);
        return known;
    }

    static IEnumerable<GameObject> Upwards(GameObject? item)
    {
        for (; item != null; item = item.parent)
            yield return item;
    }
}
