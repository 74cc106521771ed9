using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>The meshes of all figures, one for each body and what it holds. They are made in the background.</summary>
static class FigureShelf
{
    static readonly ConcurrentDictionary<(string body, string weapon), Task<FigureShape>> shapes = new();
    static readonly Dictionary<(string body, string weapon), FigureMesh> meshes = [];

    /// <summary>Begins the work, so that it is done when the figure is first seen.</summary>
    public static Task<FigureShape> Prepare(FigureBody body, string weapon) =>
        shapes.GetOrAdd((body.Name, weapon), _ => Task.Run(() => new FigureShape(new Sculpture(body, weapon), body.Height)));

    public static FigureMesh Find(FigureBody body, string weapon)
    {
        if (!meshes.TryGetValue((body.Name, weapon), out FigureMesh? mesh))
            meshes[(body.Name, weapon)] = mesh = new(Prepare(body, weapon).GetAwaiter().GetResult());
        return mesh;
    }
}
