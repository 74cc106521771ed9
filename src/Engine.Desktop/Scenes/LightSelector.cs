namespace Engine.Desktop;

/// <summary>
/// Finds the few lamps that matter for a cell. This happens in every frame, because lamps flicker and spells appear and vanish, so the arrays are
/// pooled.
/// </summary>
sealed class LightSelector
{
    const int LampsPerCell = 4, HaloCount = 4;
    const int MostLamps = LampsPerCell + 1;   // and the party's own lantern
    const float CellRadius = 5.2f;   // from its middle to the farthest corner
    const float LanternReach = 15;

    readonly Dictionary<Cell, (Vector4[] positions, Vector3[] colours)> byCell = [];
    readonly List<(Vector4[] positions, Vector3[] colours)>[] stock =
        [.. Enumerable.Range(0, MostLamps + 1).Select(_ => new List<(Vector4[], Vector3[])>())];
    readonly int[] taken = new int[MostLamps + 1];
    readonly (Light lamp, float distance)[] nearest = new (Light, float)[MostLamps];
    int found;

    Scene scene = new();
    Vector3 eye, lantern;
    float time;
    bool onlyMoving;

    /// <summary>
    /// Sets the scene and the brightness of the party's lantern for the next objects. The lantern is brighter on figures than on walls.
    /// </summary>
    /// <param name="onlyMoving">Leaves out lamps whose light is baked.</param>
    public void Begin(Scene scene, float time, Vector3 lantern, bool onlyMoving)
    {
        (this.scene, this.time, this.lantern, this.onlyMoving, eye) = (scene, time, lantern, onlyMoving, scene.Camera.Position);
        byCell.Clear();
    }

    /// <summary>Makes the arrays of the last frame available again.</summary>
    public void NextFrame() => Array.Clear(taken);

    public (Vector4[] positions, Vector3[] colours) At(Cell cell)
    {
        if (!byCell.TryGetValue(cell, out var lamps))
            byCell[cell] = lamps = Collect(cell);
        return lamps;
    }

    (Vector4[], Vector3[]) Collect(Cell cell)
    {
        Vector3 centre = cell.Centre + new Vector3(0, 2, 0), lanternPlace = eye + new Vector3(0, 0.3f, 0);
        bool Reaches(Vector3 position, float reach) => scene.Walls == null || Vector3.Distance(position, centre) < reach + CellRadius;

        found = 0;
        HashSet<Cell>? lit = scene.Walls?.CellsWithin(cell, 2);
        foreach (Light lamp in scene.Lights)
            if (!(onlyMoving && lamp.IsFixed) && lit?.Contains(lamp.Cell) != false && Reaches(lamp.Position, lamp.Reach))
                Keep(lamp, Vector3.Distance(lamp.Position, centre) / lamp.Reach, LampsPerCell);

        bool hasLantern = Reaches(lanternPlace, LanternReach);
        var (positions, colours) = Take(found + (hasLantern ? 1 : 0));
        for (int i = 0; i < found; i++)
        {
            Light lamp = nearest[i].lamp;
            (positions[i], colours[i]) = (new(lamp.Position, lamp.Reach), lamp.Colour * lamp.Flicker(time));
        }
        if (hasLantern)
            (positions[found], colours[found]) = (new(lanternPlace, LanternReach), lantern);
        return (positions, colours);
    }

    /// <summary>The nearest lamps, which glow in the fog. W of each position is the strength of the glow.</summary>
    public (Vector4[] positions, Vector3[] colours) Halos(float strength)
    {
        found = 0;
        HashSet<Cell>? lit = scene.Walls?.CellsWithin(Cell.Under(eye), 4);
        foreach (Light lamp in scene.Lights)
            if (lit?.Contains(lamp.Cell) != false)
                Keep(lamp, Vector3.Distance(lamp.Position, eye), HaloCount);

        var (positions, colours) = Take(found);
        for (int i = 0; i < found; i++)
        {
            Light lamp = nearest[i].lamp;
            // Lamps close to the camera have no glow, because it would fill the whole view.
            float share = Math.Clamp((nearest[i].distance - 0.8f) / 2, 0, 1);
            (positions[i], colours[i]) = (new(lamp.Position, strength * lamp.Flicker(time) * share), lamp.Colour);
        }
        return (positions, colours);
    }

    /// <summary>Inserts a lamp into the sorted list of the nearest ones, if it is one of them.</summary>
    void Keep(Light lamp, float distance, int most)
    {
        int place = found;
        while (place > 0 && nearest[place - 1].distance > distance)
            place--;
        if (place == most)
            return;
        found = Math.Min(found + 1, most);
        for (int i = found - 1; i > place; i--)
            nearest[i] = nearest[i - 1];
        nearest[place] = (lamp, distance);
    }

    (Vector4[] positions, Vector3[] colours) Take(int length)
    {
        var arrays = stock[length];
        if (taken[length] == arrays.Count)
            arrays.Add((new Vector4[length], new Vector3[length]));
        return arrays[taken[length]++];
    }
}
