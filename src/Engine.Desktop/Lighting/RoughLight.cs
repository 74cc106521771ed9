namespace Engine.Desktop;

/// <summary>The light of a place without shadows, until the real one is known. Any number of threads may ask at once.</summary>
sealed class RoughLight(List<Light> lamps, Atmosphere air, DungeonMap map)
{
    readonly Dictionary<Cell, Light[]> near = [];

    public void Fill(Cell cell, ReadOnlySpan<Vertex> vertices, Span<FallingLight> light)
    {
        Light[]? mine;
        lock (near)
            if (!near.TryGetValue(cell, out mine))
                near[cell] = mine = [.. lamps.Where(lamp => map.CellsWithin(cell, 2).Contains(lamp.Cell))];
        for (int i = 0; i < vertices.Length; i++)
        {
            Vector3 normal = vertices[i].Normal.Way;
            Vector3 colour = Vector3.Lerp(air.Ground, air.Sky, normal.Y * 0.5f + 0.5f) + air.SunColour * Math.Max(0, Vector3.Dot(normal, air.SunDirection));
            foreach (Light lamp in mine)
            {
                Vector3 toLamp = lamp.Position - vertices[i].Place;
                float distance = toLamp.Length();
                if (distance < lamp.Reach)
                    colour += lamp.Colour * lamp.StrengthAt(distance) * Math.Max(0.05f, Vector3.Dot(normal, toLamp) / distance);
            }
            light[i] = new(colour, 0, normal);
        }
    }
}
