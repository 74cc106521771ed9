namespace Pell2;

/// <summary>
/// Template of a piece of furniture. Templates are hidden in the level, grouped by category; the furniture in the house consists of copies.
/// The name is stored in save files and house codes: never change it.
/// </summary>
public class HouseElement : Component
{
    const float MinColliderSize = 0.2f;

    /// <summary>In build tokens.</summary>
    public int price = 5;

    [ModelName] public string model = "";
    public int variant;

    /// <summary>Copied instead of the model, for furniture that moves or has a function.</summary>
    public Template? thing;

    /// <summary>Name of the figure, for living or dead creatures.</summary>
    [BodyName] public string body = "";

    /// <summary>Blocks movement.</summary>
    public bool isWall;

    /// <summary>Picture for the shelf, the list of furniture in the editor.</summary>
    public string Picture => body != "" ? $"Figures/{body}" : $"Models/{model}:{variant}";

    /// <summary>Creates a copy with the same name.</summary>
    public GameObject Copy(GameObject parent, Vector3 position)
    {
        GameObject copy = thing?.Copy(parent, position) ?? CopyModel(parent, position);
        copy.name = name;
        if (body != "")
            copy.Get<Figure>()!.body = body;
        copy.tag = isWall ? "wall" : "";
        return copy;
    }

    GameObject CopyModel(GameObject parent, Vector3 position)
    {
        var copy = new GameObject(name);
        copy.transform.localPosition = position;
        copy.Add(new Model { model = model, variant = variant });
        var (min, max) = Model.Measure(model, variant);
        copy.Add(new BoxCollider { centre = (min + max) / 2, size = Vector3.Max(max - min, new(MinColliderSize)) });
        Runtime.Current.Tree.Add(copy, parent);
        return copy;
    }
}
