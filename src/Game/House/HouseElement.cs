namespace Pell2;

/// <summary>
/// One kind of thing for the house. It lies hidden in the level, in the group of its kind, and what stands in a house is a copy of it.
/// Its name is in saves and in codes: never change it.
/// </summary>
public class HouseElement : Component
{
    const float ThinnestToTouch = 0.2f;

    /// <summary>In build tokens.</summary>
    public int price = 5;

    [ModelName] public string model = "";
    public int variant;

    /// <summary>What moves or does something is copied from here, in place of a plain model.</summary>
    public Template? thing;

    /// <summary>Of a thing that is alive, or was.</summary>
    [BodyName] public string body = "";

    /// <summary>Nobody walks through it.</summary>
    public bool isWall;

    /// <summary>How it looks on the shelf.</summary>
    public string Picture => body != "" ? $"Figures/{body}" : $"Models/{model}:{variant}";

    /// <summary>Answers a copy that carries this name.</summary>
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
        var (low, high) = Model.Measure(model, variant);
        copy.Add(new BoxVolume { centre = (low + high) / 2, size = Vector3.Max(high - low, new(ThinnestToTouch)) });
        Runtime.Current.Tree.Add(copy, parent);
        return copy;
    }
}
