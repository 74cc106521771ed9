namespace Engine.Desktop;

/// <summary>Levels of detail: the same object with fewer triangles for larger distances.</summary>
static class LevelOfDetail
{
    /// <summary>Distances in metres from which each level of detail is used.</summary>
    public static readonly float[] Steps = [0, 16, 40];

    public static int LevelAt(float distance)
    {
        int step = Steps.Length - 1;
        while (distance < Steps[step])
            step--;
        return step;
    }

    /// <param name="build">Builds the object for a distance in metres, see <see cref="MeshBuilder.ViewDistance"/>.</param>
    public static MeshData[] Build(Func<float, MeshBuilder> build)
    {
        const float WorthIt = 0.7f;   // each level of detail needs its own baked light, so it has to save enough triangles
        var shapes = new MeshData[Steps.Length];
        for (int i = 0; i < shapes.Length; i++)
        {
            shapes[i] = build(Steps[i]).Build();
            if (i > 0 && shapes[i].Indices.Length > WorthIt * shapes[i - 1].Indices.Length)
                shapes[i] = shapes[i - 1];
        }
        return shapes;
    }
}
