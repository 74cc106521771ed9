namespace Engine.Desktop;

/// <summary>Handwriting on boards and walls: capital letters made of a few straight strokes.</summary>
static class Chalk
{
    /// <summary>Strokes of each letter, from point to point on a grid of 3 x 5. The points are named row by row, A at the top left.</summary>
    static readonly Dictionary<char, string> strokes = new()
    {
        ['A'] = "MDBFO GI", ['B'] = "MABFGLNM", ['C'] = "CAMO", ['D'] = "ABFLNMA",
        ['E'] = "CAMO GH", ['F'] = "CAM GH", ['G'] = "CAMOIH", ['H'] = "AM CO GI", ['I'] = "BN",
        ['K'] = "AM CGO", ['L'] = "AMO", ['M'] = "MAHCO", ['N'] = "MAOC", ['O'] = "ACOMA",
        ['P'] = "MACIG", ['R'] = "MACIG HO", ['S'] = "CAGIOM", ['T'] = "AC BN",
        ['U'] = "AMOC", ['V'] = "ANC", ['W'] = "AMHOC", ['Y'] = "AHC HN", ['Z'] = "ACMO", [':'] = "EE KK",
        ['0'] = "ACOMA", ['1'] = "DBN", ['2'] = "ACIGMO", ['3'] = "ACOM GI", ['4'] = "AGI CO",
        ['5'] = "CAGIOM", ['6'] = "CAMOIG", ['7'] = "ACN", ['8'] = "ACOMA GI", ['9'] = "IGACOM",
    };

    /// <summary>Writes one line around its centre, to be read from the front.</summary>
    /// <param name="letterSize">Height of a letter, and its width including the gap to the next one.</param>
    /// <param name="strokeWidth">Width of a stroke.</param>
    public static void Write(MeshBuilder mesh, string text, Vector3 centre, Vector2 letterSize, float strokeWidth = 0.028f)
    {
        for (int column = 0; column < text.Length; column++)
            if (strokes.TryGetValue(text[column], out string? letterStrokes))
                foreach (string stroke in letterStrokes.Split(' '))
                    for (int i = 1; i < stroke.Length; i++)
                        AddStroke(PointAt(column, stroke[i - 1]), PointAt(column, stroke[i]) + new Vector3(0, 0.001f, 0));

        void AddStroke(Vector3 from, Vector3 to)
        {
            if (mesh.ViewDistance == 0)
                mesh.Beam(from, to, strokeWidth, strokeWidth / 3);
            else   // flat, but complete: with only some of their strokes, letters would be unreadable
            {
                Vector3 aside = Vector3.Normalize(Vector3.Cross(to - from, Vector3.UnitZ)) * strokeWidth, front = new(0, 0, strokeWidth / 3);
                mesh.Quad(from - aside + front, from + aside + front, to + aside + front, to - aside + front, Vector2.Zero, Vector2.One);
            }
        }

        Vector3 PointAt(int column, char name) => centre
            + new Vector3((column - text.Length / 2f + 0.15f + (name - 'A') % 3 * 0.35f) * letterSize.X,
                (0.5f - (name - 'A') / 3 / 4f) * letterSize.Y, 0);
    }
}
