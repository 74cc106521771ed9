namespace Engine.Desktop;

/// <summary>The same thing as seen from nearby and from afar, each time of fewer triangles.</summary>
static class Afar
{
    /// <summary>From so many metres on, the next shape will do.</summary>
    public static readonly float[] Steps = [0, 16, 40];

    public static int StepAt(float distance)
    {
        int step = Steps.Length - 1;
        while (distance < Steps[step])
            step--;
        return step;
    }

    /// <param name="build">Gets the metres from which it is seen: see <see cref="MeshBuilder.SeenFrom"/>.</param>
    public static MeshData[] Build(Func<float, MeshBuilder> build)
    {
        const float WorthIt = 0.7f;   // light falls on each shape, and has to be reckoned and kept
        var shapes = new MeshData[Steps.Length];
        for (int i = 0; i < shapes.Length; i++)
        {
            shapes[i] = build(Steps[i]).Build();
            if (i > 0 && shapes[i].Corners.Length > WorthIt * shapes[i - 1].Corners.Length)
                shapes[i] = shapes[i - 1];
        }
        return shapes;
    }
}
