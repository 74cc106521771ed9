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

    /// <summary>Writes one line around its middle, to be read from the front.</summary>
    /// <param name="letter">Height of a letter, and its width including the gap to the next one.</param>
    /// <param name="width">Width of a stroke.</param>
    public static void Write(MeshBuilder mesh, string line, Vector3 centre, Vector2 letter, float width = 0.028f)
    {
        for (int at = 0; at < line.Length; at++)
            if (strokes.TryGetValue(line[at], out string? drawn))
                foreach (string stroke in drawn.Split(' '))
                    for (int dot = 1; dot < stroke.Length; dot++)
                        mesh.Beam(Dot(at, stroke[dot - 1]), Dot(at, stroke[dot]) + new Vector3(0, 0.001f, 0), width, width / 3);

        Vector3 Dot(int at, char name) => centre
            + new Vector3((at - line.Length / 2f + 0.15f + (name - 'A') % 3 * 0.35f) * letter.X, (0.5f - (name - 'A') / 3 / 4f) * letter.Y, 0);
    }
}
