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
    sealed record Link(Component Component, FieldBinder.Field Field, string? AttributeText, XObject Source, Dictionary<string, Template> Templates);

    List<Link> links = [];
    readonly Dictionary<string, GameObject> byName = [];

    public void AddFromAttribute(Component component, FieldBinder.Field field, XAttribute attribute, Dictionary<string, Template> templates)
    {
        // Replaces the value from the template.
        links.RemoveAll(link => link.Component == component && link.Field.Name == field.Name && link.AttributeText != null);
        links.Add(new(component, field, attribute.Value, attribute, templates));
    }

    public void AddByFieldName(Component component, XElement element, Dictionary<string, Template> templates)
    {
        foreach (FieldBinder.Field field in FieldBinder.For(component.GetType()).References)
            links.Add(new(component, field, null, element, templates));
    }

    /// <summary>Connects what it can. The rest waits for the including file or for <see cref="ReportMissing"/>.</summary>
    /// <param name="roots">The objects that were built from the file.</param>
    /// <param name="futureParent">The future parent of the objects. Buttons can call methods of its components, too.</param>
    public void Connect(List<GameObject> roots, GameObject? futureParent = null)
    {
        foreach (GameObject item in roots.SelectMany(root => root.WithAllBelow()))
            byName.TryAdd(item.name, item);
        links = links.OrderBy(link => link.AttributeText == null).Where(link => !TryConnect(link, futureParent)).ToList();
    }

    public void PassTo(ReferenceResolver outer) => outer.links.AddRange(links);

    public void ReportMissing(bool withHandlers = true)
    {
        foreach (var linksOfField in links.GroupBy(link => (link.Component, link.Field.Name)))
        {
            Link link = linksOfField.Last();
            if (link.Field.Get(link.Component) != null || link.Field.Type == typeof(Action) && !withHandlers)
                continue;
            if (link.AttributeText != null || link.Field.IsRequired)
                builder.Problems.Add(link.Source, MissingMessage(link));
            if (link.Field.ElementType != null)
                link.Field.Set(link.Component, Activator.CreateInstance(link.Field.Type));
        }
    }

    string MissingMessage(Link link)
    {
        FieldBinder.Field field = link.Field;
        if (field.Type == typeof(Action))
            return $"no component above '{link.Component.name}' or in this file has a method '{link.AttributeText}'.";
        if (link.AttributeText != null)
            return $"{field.Name}: no {(field.ElementType ?? field.Type).Name} is called '{link.AttributeText}'.{
                SceneProblems.Suggest(link.AttributeText, byName.Keys)}";
        return $"{link.Component.GetType().Name} needs a {field.Type.Name} called '{field.Name}', below it or in this file. "
            + "Add it, or name another one in an attribute.";
    }

    bool TryConnect(Link link, GameObject? futureParent)
    {
        if (link.AttributeText == null && link.Field.Get(link.Component) is not (null or IList { Count: 0 }))
            return true;
        object? value = FindValue(link, futureParent);
        if (value != null)
            link.Field.Set(link.Component, value);
        return value != null;
    }

    /// <summary>Null if any part of the value is missing.</summary>
    object? FindValue(Link link, GameObject? futureParent)
    {
        var (component, field, text) = (link.Component, link.Field, link.AttributeText);
        if (field.Type == typeof(Action))
            return FindHandler(component.gameObject, text!, byName.Values, futureParent);
        if (field.ElementType is not { } elementType)
            return FindReference(link, text ?? field.Name, field.Type);
        if (text != null)
            return CreateList(field.Type,
                text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(name => FindReference(link, name, elementType)));

        // Without an attribute, the list contains the children of the object that has the field's name.
        return FindObject(component, field.Name) is not { } container ? null
            : CreateList(field.Type, container.Children.Select(child => ReferenceTo(child, elementType)).Where(reference => reference != null));
    }

    object? FindReference(Link link, string name, Type type) =>
        type == typeof(Template) ? FindTemplate(link, name) : FindObject(link.Component, name) is { } item ? ReferenceTo(item, type) : null;

    GameObject? FindObject(Component component, string name) => component.gameObject.FindBelow(name) ?? byName.GetValueOrDefault(name);

    Template? FindTemplate(Link link, string name)
    {
        Template? template = link.Templates.GetValueOrDefault(name) ?? builder.FindTemplate(name);
        if (template != null)
            builder.copiedByCode.Add(template);
        return template;
    }

    static object? ReferenceTo(GameObject item, Type type) =>
        type == typeof(GameObject) ? item
        : type == typeof(Transform) ? item.transform
        : item.Components.FirstOrDefault(type.IsInstanceOfType);

    /// <summary>Null if one of the parts is missing.</summary>
    static IList? CreateList(Type type, IEnumerable<object?> references)
    {
        var list = (IList)Activator.CreateInstance(type)!;
        foreach (object? reference in references)
            if (reference == null)
                return null;
            else
                list.Add(reference);
        return list;
    }

    /// <summary>Finds the method for "Close_Click" or "SelectTab 2" on the nearest parent that has it, or else anywhere in the file.</summary>
    static Action? FindHandler(GameObject from, string text, IEnumerable<GameObject> otherObjects, GameObject? futureParent)
    {
        string[] words = text.Split(' ', 2);
        foreach (GameObject item in WithParents(from).Concat(WithParents(futureParent)).Concat(otherObjects))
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
        if (!methods.TryGetValue(type, out var methodsByName))
            methods[type] = methodsByName = type.GetMethods().ToLookup(method => method.Name);
        return methodsByName;
    }

    static IEnumerable<GameObject> WithParents(GameObject? item)
    {
        for (; item != null; item = item.parent)
            yield return item;
    }
}
