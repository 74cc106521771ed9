namespace Engine.Desktop;

/// <summary>
/// Parses numbers in shape files, which can refer to a figure's own measures: "1.2*nose" or "4+2*belly". A point has three of them: "0,8.5,2*nose".
/// </summary>
sealed class Numbers(IReadOnlyDictionary<string, float> measures)
{
    public float Read(ArtLine line, string word)
    {
        float sum = 0;
        foreach (string term in word.Split('+'))
        {
            float product = 1;
            foreach (string factor in term.Split('*'))
                product *= char.IsLetter(factor.TrimStart('-')[0]) ? Measure(line, factor) : line.ToNumber(factor);
            sum += product;
        }
        return sum;
    }

    float Measure(ArtLine line, string name) =>
        measures.TryGetValue(name.TrimStart('-'), out float value)
            ? name[0] == '-' ? -value : value
            : throw line.Error($"No measure is named '{name}'. Measures: {string.Join(", ", measures.Keys)}.");

    public float At(ArtLine line, int index) => Read(line, line.Word(index));

    public float[] List(ArtLine line, string word) => [.. word.Split(',').Select(part => Read(line, part))];

    /// <summary>Three numbers, or one for all directions.</summary>
    public Vector3 Point(ArtLine line, int index) => ToPoint(line, line.Word(index));

    public Vector3 ToPoint(ArtLine line, string word) => List(line, word) switch
    {
        [var value] => new(value),
        [var x, var y, var z] => new(x, y, z),
        _ => throw line.Error($"'{word}' should be one number or three, such as 0,8.5,2."),
    };
}
