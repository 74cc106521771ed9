namespace Engine.Desktop;

/// <summary>Levels of detail: the same object with fewer triangles for larger distances.</summary>
static class LevelOfDetail
{
    /// <summary>Distances in metres from which each level of detail is used.</summary>
    public static readonly float[] Distances = [0, 16, 40];

    public static int LevelAt(float distance)
    {
        int level = Distances.Length - 1;
        while (distance < Distances[level])
            level--;
        return level;
    }

    /// <param name="build">Builds the object for a distance in metres, see <see cref="MeshBuilder.ViewDistance"/>.</param>
    public static MeshData[] Build(Func<float, MeshBuilder> build)
    {
        const float MaxRemainingFraction = 0.7f;   // each level of detail needs its own baked light, so it has to save enough triangles
        var meshes = new MeshData[Distances.Length];
        for (int i = 0; i < meshes.Length; i++)
        {
            meshes[i] = build(Distances[i]).Build();
            if (i > 0 && meshes[i].Indices.Length > MaxRemainingFraction * meshes[i - 1].Indices.Length)
                meshes[i] = meshes[i - 1];
        }
        return meshes;
    }
}
