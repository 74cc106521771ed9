using System.Collections.Concurrent;

namespace Engine.Desktop;

/// <summary>From how near a figure is looked at.</summary>
enum Closeness { Portrait, World }

/// <summary>
/// The meshes of all figures, one for each body and what it holds. They are made in the background and kept for later starts.
/// </summary>
static class FigureShelf
{
    static readonly ConcurrentDictionary<(string body, string weapon, Closeness), Task<(FigureNet[] nets, Rig rig)>> shapes = new();
    static readonly Dictionary<(string body, string weapon, Closeness), FigureMesh?> meshes = [];

    /// <summary>Stands for the shape of a figure that the graphics card has.</summary>
    static readonly Task<(FigureNet[], Rig)> handedOver = Task.FromResult<(FigureNet[], Rig)>(default);

    /// <summary>
    /// Each figure keeps several cores busy, and needs much memory meanwhile. Portraits have a queue of their own: a place stays dark until its
    /// people are there, and most portraits are for pages that nobody has opened yet.
    /// </summary>
    static readonly TaskScheduler people = AtMost(3), portraits = AtMost(1);

    static TaskScheduler AtMost(int atATime) => new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, atATime).ConcurrentScheduler;

    /// <summary>Begins the work, so that it is done when the figure is first seen.</summary>
    public static Task Prepare(FigureBody body, string weapon, Closeness closeness) => Begin(body, weapon, closeness);

    static Task<(FigureNet[] nets, Rig rig)> Begin(FigureBody body, string weapon, Closeness closeness) =>
        shapes.GetOrAdd((body.Name, weapon, closeness), _ => Task.Factory.StartNew(() => Make(body, weapon, closeness), default, default,
            closeness == Closeness.Portrait ? portraits : people));

    /// <summary>Ends when all that were begun for a place by now have their shape, or have failed. It doesn't wait for portraits.</summary>
    public static Task PeopleInWork =>
        Task.WhenAll(shapes.Where(shape => shape.Key.Item3 == Closeness.World).Select(shape => shape.Value)).ContinueWith(_ => { }, TaskContinuationOptions.ExecuteSynchronously);

    /// <summary>Nothing, if it can't be made.</summary>
    public static FigureMesh? Find(FigureBody body, string weapon, Closeness closeness)
    {
        var key = (body.Name, weapon, closeness);
        if (meshes.TryGetValue(key, out FigureMesh? mesh))
            return mesh;
        try
        {
            var (nets, rig) = Begin(body, weapon, closeness).GetAwaiter().GetResult();
            mesh = new(nets, rig, body.Height, closeness == Closeness.Portrait ? 0 : 6);
            shapes[key] = handedOver;
        }
        catch (Exception error)
        {
            Log.Error($"{body.Name} can't be drawn. {(error is FormatException ? error.Message : error)}");
        }
        return meshes[key] = mesh;
    }

    /// <summary>The shape of portraits. Until it has been made in the background, the usual one.</summary>
    public static FigureMesh? FindFinest(FigureBody body, string weapon)
    {
        bool isMade = meshes.ContainsKey((body.Name, weapon, Closeness.Portrait)) || Prepare(body, weapon, Closeness.Portrait).IsCompleted;
        FigureMesh? finest = isMade ? Find(body, weapon, Closeness.Portrait) : null;
        finest?.LastVisit = Visit.Number;
        return finest ?? Find(body, weapon, Closeness.World);
    }

    /// <summary>The shapes of portraits are large, and soon read again. Those stay that somebody saw from near in this level.</summary>
    public static void GiveBackUnused()
    {
        foreach (var (key, mesh) in meshes)
            if (key.Item3 == Closeness.Portrait && mesh != null && mesh.LastVisit != Visit.Number)
            {
                meshes.Remove(key);
                shapes.TryRemove(key, out _);
                mesh.Dispose();
            }
    }

    static (FigureNet[] nets, Rig rig) Make(FigureBody body, string weapon, Closeness closeness)
    {
        var sculpture = new Sculpture(body, weapon);
        string name = $"{body.Name} {weapon} {closeness}.figure";
        if (MadeFiles.Find(name) is { } path && Read(path) is { } kept)
            return (kept, sculpture.Rig);

        // Pictures show the finest net. In the world, a coarser one takes over from some steps away.
        var shaper = new FigureShaper(sculpture);
        FigureNet[] made = closeness == Closeness.Portrait ? shaper.Shape(1, 0.7f, 1.5f) : shaper.Shape(1.4f, 6, 10);
        MadeFiles.Keep(name, unfinished =>
        {
            using var file = new BinaryWriter(File.Create(unfinished));
            file.Write((byte)made.Length);
            foreach (FigureNet net in made)
                net.Write(file);
        });
        return (made, sculpture.Rig);
    }

    static FigureNet[]? Read(string path)
    {
        try
        {
            using var file = new BinaryReader(File.OpenRead(path));
            return [.. Enumerable.Range(0, file.ReadByte()).Select(_ => FigureNet.Read(file))];
        }
        catch (Exception error) when (error is IOException or OverflowException or UnauthorizedAccessException)
        {
            return null;
        }
    }
}
