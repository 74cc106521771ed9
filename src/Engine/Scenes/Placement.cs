using System.Reflection;
using System.Xml.Linq;

namespace Engine;

/// <summary>For components between two walls, such as a door. If the scene file sets no yaw, the object faces along the passage.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AlignsToCorridorAttribute : Attribute;

/// <summary>
/// Places an object in the 3D world by the attributes in its scene file: <c>at="4 1"</c> is a cell of the map,
/// <c>wall="N"</c> puts it at that wall of the cell, facing into the cell. Widgets have their own attributes.
/// </summary>
static class Placement
{
    /// <summary>Distance from the cell's centre to an object at a wall. It must be within reach of a party in that cell.</summary>
    const float WallDistance = 2.5f;

    static readonly string[] AttributeNames = ["at", "position", "wall", "away", "yaw", "height", "shift", "angles", "scale"];

    public static bool Owns(GameObject item, string attribute) => AttributeNames.Contains(attribute) && item.Get<Widget>() == null;

    /// <param name="item">The object to place.</param>
    /// <param name="findAttribute">Finds an attribute by name: on the element itself, or on the template that it copies.</param>
    public static void Apply(
        GameObject item, Func<string, XAttribute?> findAttribute, TileMap? map, Func<XAttribute, Type, object?> parse,
        Action<XObject, string> reportProblem)
    {
        if (item.Get<Widget>() != null)
            return;

        T Read<T>(string name, T defaultValue) =>
            findAttribute(name) is { } attribute && parse(attribute, typeof(T)) is T value ? value : defaultValue;

        Vector3 position = Vector3.Zero;
        float yaw = 0;
        if (findAttribute("at") is { } at)
        {
            Cell cell = Read("at", default(Cell));
            position = cell.Centre;
            if (map != null && !map.IsOpen(cell))
                reportProblem(at, $"at=\"{at.Value}\": this cell of the map is solid.");
            if (map != null && item.Components.Any(component => component.GetType().IsDefined(typeof(AlignsToCorridorAttribute))))
                yaw = map.IsOpen(cell + Cell.North) || map.IsOpen(cell + Cell.South) ? 0 : 90;
        }
        if (findAttribute("wall") is { } wall)
        {
            if (DirectionOf(wall.Value) is not { } side)
            {
                reportProblem(wall, $"wall=\"{wall.Value}\": write N, E, S or W.");
                return;
            }
            Vector3 direction = side.Centre / Cell.Size;
            position += direction * Read("away", WallDistance);
            yaw = Angles.YawTowards(-direction);
        }

        position = Read("position", position);
        position.Y = Read("height", position.Y);
        yaw = Read("yaw", yaw);
        item.transform.localAngles = Read("angles", new Vector3(0, yaw, 0));
        item.transform.localPosition = position + Vector3.Transform(Read("shift", Vector3.Zero), Angles.Rotation(new(0, yaw, 0)));
        item.transform.localScale = new(Read("scale", 1f));
    }

    static Cell? DirectionOf(string letter) => letter switch
    {
        "N" => Cell.North,
        "E" => Cell.East,
        "S" => Cell.South,
        "W" => Cell.West,
        _ => null,
    };
}
