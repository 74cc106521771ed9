using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>Distance from which a figure is seen. It selects the detail of its mesh.</summary>
enum FigureDetail { Portrait, World }

/// <summary>Figure meshes, one for each body, weapon and distance. They are generated in the background and cached on disk.</summary>
static class FigureCache
{
    static readonly ConcurrentDictionary<(string body, string weapon, FigureDetail), Task<(FigureMeshData[] levels, Skeleton skeleton)>> shapes = new();
    static readonly Dictionary<(string body, string weapon, FigureDetail), FigureMesh?> meshes = [];

    /// <summary>Replaces the task of a mesh that is already on the graphics card, so that its data can be freed.</summary>
    static readonly Task<(FigureMeshData[], Skeleton)> handedOver = Task.FromResult<(FigureMeshData[], Skeleton)>(default);

    /// <summary>
    /// Limits how many figures are generated at a time, because each one needs several cores and much memory. Portraits have their own queue: most
    /// of them are for pages that aren't open yet, and they must not delay the figures of a level.
    /// </summary>
    static readonly TaskScheduler people = AtMost(3), portraits = AtMost(1);

    static TaskScheduler AtMost(int atATime) => new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, atATime).ConcurrentScheduler;

    /// <summary>Starts generating the mesh in the background, before the figure is first seen.</summary>
    public static Task Prepare(FigureDefinition body, string weapon, FigureDetail figureDetail) => Begin(body, weapon, figureDetail);

    static Task<(FigureMeshData[] levels, Skeleton skeleton)> Begin(FigureDefinition body, string weapon, FigureDetail figureDetail) =>
        shapes.GetOrAdd((body.Name, weapon, figureDetail), _ => Task.Factory.StartNew(() => Make(body, weapon, figureDetail), default, default,
            figureDetail == FigureDetail.Portrait ? portraits : people));

    /// <summary>Completes when all meshes requested so far for the 3D world are generated or have failed. Doesn't wait for portraits.</summary>
    public static Task PeopleInWork =>
        Task.WhenAll(shapes.Where(shape => shape.Key.Item3 == FigureDetail.World).Select(shape => shape.Value))
            .ContinueWith(_ => { }, TaskContinuationOptions.ExecuteSynchronously);

    /// <summary>Waits until the mesh is generated. Null if that fails.</summary>
    public static FigureMesh? Find(FigureDefinition body, string weapon, FigureDetail figureDetail)
    {
        var key = (body.Name, weapon, figureDetail);
        if (meshes.TryGetValue(key, out FigureMesh? mesh))
            return mesh;
        try
        {
            var (levels, skeleton) = Begin(body, weapon, figureDetail).GetAwaiter().GetResult();
            mesh = new(levels, skeleton, body.Height, figureDetail == FigureDetail.Portrait ? 0 : 6);
            shapes[key] = handedOver;
        }
        catch (Exception error)
        {
            Log.Error($"The body '{body.Name}' can't be built. {(error is FormatException ? error.Message : error)}");
        }
        return meshes[key] = mesh;
    }

    /// <summary>The mesh for portraits, or the one for the 3D world until the other has been generated in the background.</summary>
    public static FigureMesh? FindFinest(FigureDefinition body, string weapon)
    {
        bool isMade = meshes.ContainsKey((body.Name, weapon, FigureDetail.Portrait)) || Prepare(body, weapon, FigureDetail.Portrait).IsCompleted;
        FigureMesh? finest = isMade ? Find(body, weapon, FigureDetail.Portrait) : null;
        finest?.LastVisit = CacheGeneration.Number;
        return finest ?? Find(body, weapon, FigureDetail.World);
    }

    /// <summary>
    /// Unloads the meshes for portraits, which are large and quick to load again. Figures that the player saw up close in this level keep theirs.
    /// </summary>
    public static void UnloadUnused()
    {
        foreach (var (key, mesh) in meshes)
            if (key.Item3 == FigureDetail.Portrait && mesh != null && mesh.LastVisit != CacheGeneration.Number)
            {
                meshes.Remove(key);
                shapes.TryRemove(key, out _);
                mesh.Dispose();
            }
    }

    static (FigureMeshData[] levels, Skeleton skeleton) Make(FigureDefinition body, string weapon, FigureDetail figureDetail)
    {
        var sculpture = new Sculpture(body, weapon);
        string name = $"{body.Name} {weapon} {figureDetail}.figure";
        if (DiskCache.Find(name) is { } path && Read(path) is { } kept)
            return (kept, sculpture.Skeleton);

        // Portraits: the finer mesh for rendered pictures, the coarser one for close-ups in the world. World: a finer mesh near the camera, a
        // coarser one beyond.
        var builder = new FigureMeshBuilder(sculpture);
        FigureMeshData[] made = figureDetail == FigureDetail.Portrait ? builder.Build(1, 0.7f, 1.5f) : builder.Build(1.4f, 6, 10);
        DiskCache.Keep(name, unfinished =>
        {
            using var file = new BinaryWriter(File.Create(unfinished));
            file.Write((byte)made.Length);
            foreach (FigureMeshData level in made)
                level.Write(file);
        });
        return (made, sculpture.Skeleton);
    }

    static FigureMeshData[]? Read(string path)
    {
        try
        {
            using var file = new BinaryReader(File.OpenRead(path));
            return [.. Enumerable.Range(0, file.ReadByte()).Select(_ => FigureMeshData.Read(file))];
        }
        catch (Exception error) when (error is IOException or OverflowException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
