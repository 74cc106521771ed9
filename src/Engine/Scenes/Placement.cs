using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Where a scene file puts a thing in the world: <c>at="4 1"</c> is a cell of the drawn map, <c>wall="N"</c> hangs it on that wall of
/// the cell or stands it there, looking into the cell. Widgets have places of their own.
/// </summary>
static class Placement
{
    /// <summary>From the cell's middle: near enough to the wall, and within reach of whoever stands in the cell.</summary>
    const float AwayFromCentre = 2.5f;

    static readonly string[] Words = ["at", "position", "wall", "away", "yaw", "height", "shift", "angles", "scale"];

    public static bool Owns(GameObject item, string attribute) => Words.Contains(attribute) && item.Get<Widget>() == null;

    public static void Apply(GameObject item, XElement element, Func<XAttribute, Type, object?> parse, Action<XObject, string> problem)
    {
        if (item.Get<Widget>() != null)
            return;

        T Read<T>(string name, T otherwise) =>
            element.Attribute(name) is { } attribute && parse(attribute, typeof(T)) is T value ? value : otherwise;

        Vector3 place = Read("position", element.Attribute("at") == null ? item.transform.localPosition : Read("at", default(Cell)).Centre);
        float yaw = Read("yaw", item.transform.localAngles.Y);
        if (element.Attribute("wall") is { } wall)
        {
            if (Side(wall.Value) is not { } side)
            {
                problem(wall, $"wall=\"{wall.Value}\": write N, E, S or W.");
                return;
            }
            Vector3 way = side.Centre / Cell.Size;
            place += way * Read("away", AwayFromCentre);
            yaw = Read("yaw", Angles.YawTowards(-way));
        }

        place.Y = Read("height", place.Y);
        item.transform.localAngles = Read("angles", new Vector3(item.transform.localAngles.X, yaw, item.transform.localAngles.Z));
        item.transform.localPosition = place + Vector3.Transform(Read("shift", Vector3.Zero), Angles.Rotation(new(0, yaw, 0)));
        item.transform.localScale *= Read("scale", 1f);
    }

    static Cell? Side(string letter) => letter switch
    {
        "N" => Cell.North,
        "E" => Cell.East,
        "S" => Cell.South,
        "W" => Cell.West,
        _ => null,
    };
}
