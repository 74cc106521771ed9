using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>Distance from which a figure is seen. It selects the detail of its mesh.</summary>
enum FigureDetail { Portrait, World }

/// <summary>Figure meshes, one for each figure, weapon and distance. They are generated in the background and cached on disk.</summary>
static class FigureCache
{
    static readonly ConcurrentDictionary<(string figureName, string weapon, FigureDetail), Task<(FigureMeshData[] levels, Skeleton skeleton)>>
        tasks = new();
    static readonly Dictionary<(string figureName, string weapon, FigureDetail), FigureMesh?> meshes = [];

    /// <summary>Replaces the task of a mesh that is already on the graphics card, so that its data can be freed.</summary>
    static readonly Task<(FigureMeshData[], Skeleton)> uploaded = Task.FromResult<(FigureMeshData[], Skeleton)>(default);

    /// <summary>
    /// Limits how many figures are generated at a time, because each one needs several cores and much memory. Portraits have their own queue: most
    /// of them are for pages that aren't open yet, and they must not delay the figures of a level.
    /// </summary>
    static readonly TaskScheduler worldScheduler = LimitedScheduler(3), portraitScheduler = LimitedScheduler(1);

    static TaskScheduler LimitedScheduler(int maxConcurrency) =>
        new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, maxConcurrency).ConcurrentScheduler;

    /// <summary>Starts generating the mesh in the background, before the figure is first seen.</summary>
    public static Task Prepare(FigureDefinition definition, string weapon, FigureDetail figureDetail) => Begin(definition, weapon, figureDetail);

    static Task<(FigureMeshData[] levels, Skeleton skeleton)> Begin(FigureDefinition definition, string weapon, FigureDetail figureDetail) =>
        tasks.GetOrAdd((definition.Name, weapon, figureDetail), _ => Task.Factory.StartNew(
            () => Generate(definition, weapon, figureDetail), default, default,
            figureDetail == FigureDetail.Portrait ? portraitScheduler : worldScheduler));

    /// <summary>Completes when all meshes requested so far for the 3D world are generated or have failed. Doesn't wait for portraits.</summary>
    public static Task PendingWorldMeshes =>
        Task.WhenAll(tasks.Where(task => task.Key.Item3 == FigureDetail.World).Select(task => task.Value))
            .ContinueWith(_ => { }, TaskContinuationOptions.ExecuteSynchronously);

    /// <summary>Waits until the mesh is generated. Null if that fails.</summary>
    public static FigureMesh? Find(FigureDefinition definition, string weapon, FigureDetail figureDetail)
    {
        var key = (definition.Name, weapon, figureDetail);
        if (meshes.TryGetValue(key, out FigureMesh? mesh))
            return mesh;
        try
        {
            var (levels, skeleton) = Begin(definition, weapon, figureDetail).GetAwaiter().GetResult();
            mesh = new(levels, skeleton, definition.Height, figureDetail == FigureDetail.Portrait ? 0 : 6);
            tasks[key] = uploaded;
        }
        catch (Exception error)
        {
            Log.Error($"The figure '{definition.Name}' can't be built. {(error is FormatException ? error.Message : error)}");
        }
        return meshes[key] = mesh;
    }

    /// <summary>The mesh for portraits, or the one for the 3D world until the other has been generated in the background.</summary>
    public static FigureMesh? FindFinest(FigureDefinition definition, string weapon)
    {
        bool isReady = meshes.ContainsKey((definition.Name, weapon, FigureDetail.Portrait))
            || Prepare(definition, weapon, FigureDetail.Portrait).IsCompleted;
        FigureMesh? finest = isReady ? Find(definition, weapon, FigureDetail.Portrait) : null;
        finest?.LastSeenGeneration = CacheGeneration.Number;
        return finest ?? Find(definition, weapon, FigureDetail.World);
    }

    /// <summary>
    /// Unloads the meshes for portraits, which are large and quick to load again. Figures that the player saw up close in this level keep theirs.
    /// </summary>
    public static void UnloadUnused()
    {
        foreach (var (key, mesh) in meshes)
            if (key.Item3 == FigureDetail.Portrait && mesh != null && mesh.LastSeenGeneration != CacheGeneration.Number)
            {
                meshes.Remove(key);
                tasks.TryRemove(key, out _);
                mesh.Dispose();
            }
    }

    static (FigureMeshData[] levels, Skeleton skeleton) Generate(FigureDefinition definition, string weapon, FigureDetail figureDetail)
    {
        var sculpture = new Sculpture(definition, weapon);
        string name = $"{definition.Name} {weapon} {figureDetail}.figure";
        if (DiskCache.Find(name) is { } path && Read(path) is { } cached)
            return (cached, sculpture.Skeleton);

        // Portraits: the finer mesh for rendered pictures, the coarser one for close-ups in the world. World: a finer mesh near the camera, a
        // coarser one beyond.
        var builder = new FigureMeshBuilder(sculpture);
        FigureMeshData[] levels = figureDetail == FigureDetail.Portrait ? builder.Build(1, 0.5f, 1.5f) : builder.Build(1.4f, 6, 10);
        DiskCache.Store(name, temporaryPath =>
        {
            using var file = new BinaryWriter(File.Create(temporaryPath));
            file.Write((byte)levels.Length);
            foreach (FigureMeshData level in levels)
                level.Write(file);
        });
        return (levels, sculpture.Skeleton);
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
