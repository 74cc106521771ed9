namespace Engine.Desktop;

/// <summary>
/// Bakes the light of a level in the background. This needs much memory, so levels are baked one after the other, but those that the player waits
/// for come first. Returning to a level finds the work that is still running.
/// </summary>
sealed class PlaceStudy
{
    static readonly Dictionary<(string name, int vertices), PlaceStudy> running = [];

    readonly Task<PlaceLight> work;
    LightStudy? study;
    volatile bool isForLater;

    /// <param name="name">Name in the disk cache.</param>
    /// <param name="isForLater">True while the light isn't needed yet. Another call for the same level with false makes it urgent.</param>
    public static PlaceStudy Begin(string name, StillPart[] parts, int vertices, List<Light> lamps, Atmosphere air, DungeonMap map, bool isForLater)
    {
        lock (running)
        {
            if (name == "" || !running.TryGetValue((name, vertices), out PlaceStudy? study))
                running[(name, vertices)] = study = new(name, parts, vertices, lamps, air, map, isForLater);
            study.isForLater &= isForLater;
            SeeWhoWaits();
            return study;
        }
    }

    PlaceStudy(string name, StillPart[] parts, int vertices, List<Light> lamps, Atmosphere air, DungeonMap map, bool isForLater)
    {
        this.isForLater = isForLater;
        Task before = Task.WhenAll(running.Values.Where(other => isForLater || !other.isForLater).Select(other => other.work));
        Task people = FigureShelf.PeopleInWork;   // figures are needed first, and also use much memory
        work = OwnThreads.Run(() =>
        {
            try
            {
                var (points, corners, casting) = WhatIsLit(parts, vertices);
                parts = [];   // the meshes can be freed
                before.Wait();
                people.Wait();
                OwnThreads.isForLater = () => this.isForLater;
                if (!isForLater)
                    Memory.GiveBack(isThorough: true);   // building the level left much garbage, and the player can't move yet
                study = new(points, corners, casting, lamps, air);
                var light = new PlaceLight(study.Run(), new(map, air));
                light.InAir.Fill(study, map);
                light.Keep(name);
                return light;
            }
            catch (Exception error)   // use even light: loading must end, and the level must not be dark
            {
                Log.Error("The light of the level couldn't be computed", error);
                return PlaceLight.Even(vertices, new(map, air));
            }
            finally
            {
                lock (running)
                {
                    running.Remove((name, vertices));
                    SeeWhoWaits();
                }
            }
        });
    }

    static void SeeWhoWaits() => OwnThreads.isSomebodyWaiting = running.Values.Any(study => !study.isForLater);

    static (LitPoint[] points, int[] corners, int casting) WhatIsLit(StillPart[] parts, int vertices)
    {
        var points = new LitPoint[vertices];
        int casting = parts.Where(part => !part.IsFine).Sum(part => part.Mesh.Corners.Length), nextCasting = 0, nextOther = casting, next = 0;
        var corners = new int[parts.Sum(part => part.Mesh.Corners.Length)];
        foreach (StillPart part in parts)
        {
            foreach (ushort corner in part.Mesh.Corners)
                corners[part.IsFine ? nextOther++ : nextCasting++] = next + corner;
            Vector3 surface = part.Surface.Stuff / (Relief.LightestTone * Relief.LightestTone);
            foreach (Vertex vertex in part.Mesh.Vertices)
            {
                Vertex placed = part.Placed(vertex);
                Vector3 colour = new Vector3(vertex.Tint.R, vertex.Tint.G, vertex.Tint.B) / 255;
                points[next++] = new(placed.Place, placed.Normal, surface * colour * colour, part.Clearance);
            }
        }
        return (points, corners, casting);
    }

    /// <summary>From 0 to 1.</summary>
    public float Progress => study?.Progress ?? 0;

    public bool IsDone => work.IsCompleted;

    /// <summary>Waits until the light is calculated.</summary>
    public PlaceLight Light => work.GetAwaiter().GetResult();
}
