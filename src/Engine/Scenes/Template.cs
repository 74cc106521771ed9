using System.Xml.Linq;

namespace Engine;

/// <summary>An object that is copied into the scene many times, such as a toast, a list row or a dropped item.</summary>
public sealed class Template(SceneBuilder builder, string file, XElement element, Dictionary<string, Template> fileTemplates)
{
    public string name => (string?)element.Attribute("name") ?? element.Name.LocalName;

    internal string File => file;
    internal XElement Element => element;

    /// <summary>Creates a copy. It is active, and its OnCreated has run when this returns.</summary>
    public GameObject Copy(GameObject? parent = null, Vector3? position = null)
    {
        var fileBuilder = new SceneFileBuilder(builder, file, fileTemplates);
        GameObject copy = fileBuilder.BuildObject(element);
        fileBuilder.References.Connect([copy], futureParent: parent);
        fileBuilder.References.ReportMissing();
        copy.SetActive(true);
        if (position is { } localPosition)
            copy.transform.localPosition = localPosition;
        Runtime.Current.Tree.Add(copy, parent);
        return copy;
    }

    /// <summary>
    /// Builds it only to find errors. Templates that code copies must be complete; for others, the including file may add the rest.
    /// </summary>
    internal void Check(bool isCopiedByCode = false)
    {
        var fileBuilder = new SceneFileBuilder(builder, file, fileTemplates);
        fileBuilder.References.Connect(fileBuilder.BuildAll(element));
        if (isCopiedByCode)
            fileBuilder.References.ReportMissing(withHandlers: false);
    }

    /// <summary>Creates a copy and returns its component of this type.</summary>
    public T Copy<T>(GameObject? parent = null, Vector3? position = null) where T : class =>
        Copy(parent, position).Get<T>() ?? throw new InvalidOperationException($"The template '{name}' has no component {typeof(T).Name}.");
}
