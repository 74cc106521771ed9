using System.Xml.Linq;

namespace Engine;

/// <summary>Something that is copied into the scene again and again: a toast, a list row, a dropped item.</summary>
public sealed class Template(SceneBuilder builder, string file, XElement element, Dictionary<string, Template> neighbours)
{
    public string name => (string?)element.Attribute("name") ?? element.Name.LocalName;

    internal string File => file;
    internal XElement Element => element;

    /// <summary>A fresh copy with the template's name and values. It is active, and its creation steps have run when this returns.</summary>
    public GameObject Copy(GameObject? parent = null, Vector3? position = null)
    {
        var piece = new ScenePiece(builder, file, neighbours);
        GameObject copy = piece.Object(element);
        piece.Links.Connect([copy], below: parent);
        piece.Links.ReportMissing();
        copy.SetActive(true);
        if (position is { } place)
            copy.transform.localPosition = place;
        Runtime.Current.Tree.Add(copy, parent);
        return copy;
    }

    /// <summary>Builds it only to find what is wrong. What code copies must be whole; other files may complete the rest.</summary>
    internal void Check(bool isCopiedByCode = false)
    {
        var piece = new ScenePiece(builder, file, neighbours);
        piece.Links.Connect(piece.All(element));
        if (isCopiedByCode)
            piece.Links.ReportMissing(withHandlers: false);
    }

    /// <summary>As <see cref="Copy(GameObject?, Vector3?)"/>, for the component that one wants to fill.</summary>
    public T Copy<T>(GameObject? parent = null, Vector3? position = null) where T : class =>
        Copy(parent, position).Get<T>() ?? throw new InvalidOperationException($"The template '{name}' carries no {typeof(T).Name}.");
}
