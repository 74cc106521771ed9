namespace Engine.Desktop;

/// <summary>
/// Finds the few lamps that matter for a cell. This happens in every frame, because lamps flicker and spells appear and vanish, so the arrays are
/// pooled.
/// </summary>
sealed class LightSelector
{
    const int LampsPerCell = 4, HaloCount = 4;
    const int MaxLamps = LampsPerCell + 1;   // and the party's own lantern
    const int MaxHalos = HaloCount * 2;      // and those that fade out
    const float CellRadius = 5.2f;   // from its centre to the farthest corner
    const float LanternRange = 15;

    readonly Dictionary<Cell, (Vector4[] positions, Vector3[] colours)> lampsByCell = [];
    readonly List<(Vector4[] positions, Vector3[] colours)>[] pool =
        [.. Enumerable.Range(0, MaxHalos + 1).Select(_ => new List<(Vector4[], Vector3[])>())];
    readonly int[] usedCounts = new int[MaxHalos + 1];
    readonly (Light lamp, float distance)[] nearest = new (Light, float)[MaxLamps];
    int foundCount;

    /// <summary>The lamps that glow in the fog, and how bright each glow is, from 0 to 1.</summary>
    readonly List<(Light lamp, float brightness)> halos = [];
    (Scene? scene, Vector3 eye, float time) previousHalos;

    Scene scene = new();
    Vector3 eye, lanternColour;
    float time;
    bool onlyMoving;

    /// <summary>
    /// Sets the scene and the brightness of the party's lantern for the next objects. The lantern is brighter on figures than on walls.
    /// </summary>
    /// <param name="onlyMoving">Leaves out lamps whose light is baked.</param>
    public void Begin(Scene scene, float time, Vector3 lanternColour, bool onlyMoving)
    {
        (this.scene, this.time, this.lanternColour, this.onlyMoving, eye) = (scene, time, lanternColour, onlyMoving, scene.Camera.Position);
        lampsByCell.Clear();
    }

    /// <summary>Makes the arrays of the last frame available again.</summary>
    public void NextFrame() => Array.Clear(usedCounts);

    public (Vector4[] positions, Vector3[] colours) LampsAt(Cell cell)
    {
        if (!lampsByCell.TryGetValue(cell, out var lamps))
            lampsByCell[cell] = lamps = Collect(cell);
        return lamps;
    }

    (Vector4[], Vector3[]) Collect(Cell cell)
    {
        Vector3 centre = cell.DrawingCentre + new Vector3(0, 2, 0), lanternPosition = eye + new Vector3(0, 0.3f, 0);
        bool IsInRange(Vector3 position, float range) => scene.Walls == null || Vector3.Distance(position, centre) < range + CellRadius;

        foundCount = 0;
        HashSet<Cell>? nearbyCells = scene.Walls?.CellsWithin(cell, 2);
        foreach (Light lamp in scene.Lights)
            if (!(onlyMoving && lamp.IsStatic) && nearbyCells?.Contains(lamp.Cell) != false && IsInRange(lamp.Position, lamp.Range))
                InsertNearest(lamp, Vector3.Distance(lamp.Position, centre) / lamp.Range, LampsPerCell);

        bool hasLantern = IsInRange(lanternPosition, LanternRange);
        var (positions, colours) = RentArrays(foundCount + (hasLantern ? 1 : 0));
        for (int i = 0; i < foundCount; i++)
        {
            Light lamp = nearest[i].lamp;
            (positions[i], colours[i]) = (new(lamp.Position, lamp.Range), lamp.Colour * lamp.Flicker(time));
        }
        if (hasLantern)
            (positions[foundCount], colours[foundCount]) = (new(lanternPosition, LanternRange), lanternColour);
        return (positions, colours);
    }

    /// <summary>The nearest lamps, which glow in the fog. W of each position is the strength of the glow.</summary>
    public (Vector4[] positions, Vector3[] colours) Halos(float strength)
    {
        foundCount = 0;
        HashSet<Cell>? nearbyCells = scene.Walls?.CellsWithin(Cell.AtDrawingPosition(eye), 4);
        foreach (Light lamp in scene.Lights)
            if (nearbyCells?.Contains(lamp.Cell) != false)
                InsertNearest(lamp, Vector3.Distance(lamp.Position, eye), HaloCount);
        FadeHalos();

        var (positions, colours) = RentArrays(halos.Count);
        for (int i = 0; i < halos.Count; i++)
        {
            var (lamp, brightness) = halos[i];
            // Lamps close to the camera have no glow, because it would fill the whole view.
            float nearFade = Math.Clamp((Vector3.Distance(lamp.Position, eye) - 0.8f) / 2, 0, 1);
            (positions[i], colours[i]) = (new(lamp.Position, strength * lamp.Flicker(time) * nearFade * brightness), lamp.Colour);
        }
        return (positions, colours);
    }

    /// <summary>
    /// Fades the glow of lamps in and out. With each step or turn, other lamps can become the nearest, and one glow can change the whole view.
    /// </summary>
    void FadeHalos()
    {
        const float FadeSeconds = 0.6f, CutDistance = 3;
        bool isCut = scene != previousHalos.scene || Vector3.Distance(eye, previousHalos.eye) > CutDistance;   // another camera, or a jump
        float change = isCut ? 1 : Math.Clamp((time - previousHalos.time) / FadeSeconds, 0, 1);
        previousHalos = (scene, eye, time);

        for (int i = halos.Count - 1; i >= 0; i--)
        {
            var (lamp, brightness) = halos[i];
            if (FindNearestAt(lamp.Position) is >= 0 and var index)
            {
                halos[i] = (nearest[index].lamp, Math.Min(1, brightness + change));
                nearest[index] = nearest[--foundCount];
            }
            else if (brightness > change && lamp.Owner == null)
                halos[i] = (lamp, brightness - change);
            else
                halos.RemoveAt(i);
        }
        for (int i = 0; i < foundCount && halos.Count < MaxHalos; i++)
            halos.Add((nearest[i].lamp, nearest[i].lamp.Owner == null ? change : 1));   // flashes of spells are too short to fade in
    }

    /// <summary>Finds a lamp by its place, because some lamps are created again when objects change.</summary>
    int FindNearestAt(Vector3 position)
    {
        const float MaxDistance = 0.5f;
        for (int i = 0; i < foundCount; i++)
            if (Vector3.Distance(nearest[i].lamp.Position, position) < MaxDistance)
                return i;
        return -1;
    }

    /// <summary>Inserts a lamp into the sorted list of the nearest ones, if it is one of them.</summary>
    void InsertNearest(Light lamp, float distance, int maxCount)
    {
        int index = foundCount;
        while (index > 0 && nearest[index - 1].distance > distance)
            index--;
        if (index == maxCount)
            return;
        foundCount = Math.Min(foundCount + 1, maxCount);
        for (int i = foundCount - 1; i > index; i--)
            nearest[i] = nearest[i - 1];
        nearest[index] = (lamp, distance);
    }

    (Vector4[] positions, Vector3[] colours) RentArrays(int length)
    {
        var arrays = pool[length];
        if (usedCounts[length] == arrays.Count)
            arrays.Add((new Vector4[length], new Vector3[length]));
        return arrays[usedCounts[length]++];
    }
}
