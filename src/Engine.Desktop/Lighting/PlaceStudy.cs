namespace Engine.Desktop;

/// <summary>
/// The light of a place while it is reckoned in the background. That needs much memory, so studies come one after the other; only what
/// somebody waits for overtakes what is for later. Who leaves a place and returns finds the study that he started before.
/// </summary>
sealed class PlaceStudy
{
    static readonly Dictionary<(string name, int vertices), PlaceStudy> running = [];

    readonly Task<PlaceLight> work;
    LightStudy? study;
    volatile bool isForLater;

    /// <param name="name">Under which the light is kept.</param>
    /// <param name="isForLater">Until somebody begins the same study and can't wait.</param>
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
        Task people = FigureShelf.PeopleInWork;   // they are missed first, and need much memory, too
        work = OwnThreads.Run(() =>
        {
            try
            {
                var (points, corners, casting) = WhatIsLit(parts, vertices);
                parts = [];   // the shapes themselves may go
                before.Wait();
                people.Wait();
                OwnThreads.isForLater = () => this.isForLater;
                if (!isForLater)
                    Memory.GiveBack(isThorough: true);   // building the place has left much behind, and nobody moves yet
                study = new(points, corners, casting, lamps, air);
                var light = new PlaceLight(study.Run(), new(map, air));
                light.InAir.Fill(study, map);
                light.Keep(name);
                return light;
            }
            catch (Exception error)   // nobody waits for ever, or walks in the dark
            {
                Log.Error("The light of this place could not be reckoned", error);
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

    /// <summary>0 to 1.</summary>
    public float Progress => study?.Progress ?? 0;

    public bool IsDone => work.IsCompleted;

    /// <summary>Waits for it.</summary>
    public PlaceLight Light => work.GetAwaiter().GetResult();
}
