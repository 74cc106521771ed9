using System.Runtime.CompilerServices;

namespace Engine.Desktop;

/// <summary>
/// Grid of cells, given as rows of text: # is rock, | is a gate, and everything else is open. A space can't be entered, but nothing is built there.
/// </summary>
sealed class DungeonMap(params string[] rows)
{
    readonly Dictionary<(Cell, int), HashSet<Cell>> cellsWithin = [];
    readonly Dictionary<Cell, Chamber> chambers = [];
    readonly HashSet<Cell> brokenRoofCells = [], dryCells = [];
    readonly Dictionary<Cell, float> floorHoles = [];
    readonly Dictionary<Cell, Vector3[]> flames = [];
    readonly Dictionary<(Cell, Cell), List<float>> usedWalls = [];
    readonly HashSet<(Cell, Cell)> openWalls = [];

    public int Width { get; } = rows.Length == 0 ? 0 : rows.Max(row => row.Length);
    public int Depth => rows.Length;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    char CharacterAt(Cell cell) =>
        cell.row >= 0 && cell.row < Depth && cell.column >= 0 && cell.column < rows[cell.row].Length ? rows[cell.row][cell.column] : '#';

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool IsOpen(Cell cell) => CharacterAt(cell) is not ('#' or ' ');

    /// <summary>True for cells that can't be entered, but where nothing is built either.</summary>
    public bool IsEmpty(Cell cell) => CharacterAt(cell) == ' ';

    /// <summary>True for cells with a door between two walls. They are passed either from north to south or from west to east.</summary>
    public bool IsGate(Cell cell) => CharacterAt(cell) == '|';
    public bool RunsNorthSouth(Cell cell) => IsOpen(cell + Cell.North) || IsOpen(cell + Cell.South);

    public IEnumerable<Cell> OpenCells() =>
        from z in Enumerable.Range(0, Depth)
        from x in Enumerable.Range(0, Width)
        where IsOpen(new(x, z))
        select new Cell(x, z);

    // ---- Rooms in outdoor levels ----

    /// <summary>True if the cell belongs to a chamber that is built like a dungeon. Gates don't count.</summary>
    bool IsRoom(Cell cell) => IsOpen(cell) && !IsGate(cell) && ChamberOf(cell) is { } chamber && LevelLooks.IsDungeon(chamber.look);

    (bool isRoomBehind, bool isRoomAhead, Cell direction) RoomsBesideGate(Cell gate)
    {
        Cell direction = RunsNorthSouth(gate) ? Cell.South : Cell.East;
        return (IsRoom(gate - direction), IsRoom(gate + direction), direction);
    }

    /// <summary>True for rooms and for the doors between them.</summary>
    public bool IsIndoors(Cell cell) => IsGate(cell) ? RoomsBesideGate(cell) is (true, true, _) : IsRoom(cell);

    /// <summary>Direction from an outer door to the outdoors, or null if the cell has no such door. The house covers half of the cell.</summary>
    public Cell? ExitDirection(Cell cell) => !IsGate(cell) ? null : RoomsBesideGate(cell) switch
    {
        (true, false, var direction) => direction,
        (false, true, var direction) => -direction,
        _ => null,
    };

    /// <summary>True for indoor cells, and for outer doors, of which only half is covered.</summary>
    public bool HasRoof(Cell cell) => IsIndoors(cell) || ExitDirection(cell) != null;

    public bool IsUnderRoof(Vector3 position)
    {
        var cell = Cell.AtDrawingPosition(position);
        return IsIndoors(cell) || dryCells.Contains(cell)
            || ExitDirection(cell) is { } direction && Vector3.Dot(position - cell.DrawingCentre, new(direction.column, 0, direction.row)) < 0;
    }

    // ---- Set by the objects of a level ----

    /// <summary>Extra height of the ceiling, in metres.</summary>
    public float ExtraCeilingHeight(Cell cell) => chambers.GetValueOrDefault(cell)?.rise ?? 0;

    public Chamber? ChamberOf(Cell cell) => chambers.GetValueOrDefault(cell);
    public void AddToChamber(Cell cell, Chamber chamber) => chambers[cell] = chamber;
    public IEnumerable<Chamber> Chambers => chambers.Values.Distinct();

    /// <summary>True if the ceiling has a hole.</summary>
    public bool HasBrokenRoof(Cell cell) => brokenRoofCells.Contains(cell);
    public void BreakRoof(Cell cell) => brokenRoofCells.Add(cell);

    /// <summary>Marks an outdoor cell that is covered by the roof of a model, so that no rain falls there.</summary>
    public void KeepDry(Cell cell) => dryCells.Add(cell);

    /// <summary>Half the width of the hole in the floor, in metres. 0 if there is none.</summary>
    public float FloorHoleHalfWidth(Cell cell) => floorHoles.GetValueOrDefault(cell);
    public void OpenFloor(Cell cell, float halfWidth) => floorHoles[cell] = halfWidth;

    /// <summary>Registers a flame, which leaves soot on the wall above it.</summary>
    public void AddSoot(Vector3 flame) => flames[Cell.AtDrawingPosition(flame)] = [.. flames.GetValueOrDefault(Cell.AtDrawingPosition(flame), []), flame];

    /// <summary>Brightness factor of a wall: 1 without soot, less above flames.</summary>
    public float SootAt(Cell cell, Vector3 position)
    {
        float brightness = 1;
        foreach (Vector3 flame in flames.GetValueOrDefault(cell, []))
        {
            float height = position.Y - flame.Y, width = 0.3f + 0.35f * Math.Max(0, height),
                sideDistance = new Vector2(position.X - flame.X, position.Z - flame.Z).Length() - 0.2f;
            brightness *= 1 - 0.7f * Exp(-sideDistance * sideDistance / (width * width))
                * SmoothStep(-0.1f, 0.6f, height) * SmoothStep(3.4f, 0.9f, height);
        }
        return brightness;
    }

    /// <summary>True if nothing hangs on this wall of the cell or stands in front of it.</summary>
    public bool IsBare(Cell cell, Cell direction) => !usedWalls.ContainsKey((cell, direction));

    /// <summary>Positions of the objects that hang on this wall of the cell, in metres to the right of its centre.</summary>
    public IReadOnlyList<float> ObjectsOnWall(Cell cell, Cell direction) => usedWalls[(cell, direction)];

    /// <summary>True if the wall has an opening, which a model fills.</summary>
    public bool IsWallOpen(Cell cell, Cell direction) => openWalls.Contains((cell, direction));
    public void OpenWall((Cell, Cell) wall) => openWalls.Add(wall);

    /// <summary>Marks the wall next to this place as used. Returns that wall, or null if none is near.</summary>
    public (Cell, Cell)? ReserveWall(Vector3 position)
    {
        const float NearWall = 1.3f;
        var cell = Cell.AtDrawingPosition(position);
        Vector3 offset = position - cell.DrawingCentre;
        Cell direction = Cell.Directions.MaxBy(side => offset.X * side.column + offset.Z * side.row);
        if (offset.X * direction.column + offset.Z * direction.row <= Cell.Size / 2 - NearWall)
            return null;
        if (!usedWalls.TryGetValue((cell, direction), out List<float>? objects))
            usedWalls[(cell, direction)] = objects = [];
        objects.Add(offset.Z * direction.column - offset.X * direction.row);
        return (cell, direction);
    }

    // ---- Distances ----

    /// <summary>Cells that can be reached from the start in at most this many steps.</summary>
    public HashSet<Cell> CellsWithin(Cell start, int steps)
    {
        if (!cellsWithin.TryGetValue((start, steps), out HashSet<Cell>? cells))
            cellsWithin[(start, steps)] = cells = FindCellsWithin(start, steps);
        return cells;
    }

    HashSet<Cell> FindCellsWithin(Cell start, int steps)
    {
        HashSet<Cell> reached = [start];
        List<Cell> frontier = [start];
        for (int step = 0; step < steps && frontier.Count > 0; step++)
            frontier = frontier.SelectMany(cell => Cell.Directions.Select(direction => cell + direction))
                .Where(next => IsOpen(next) && reached.Add(next)).ToList();
        return reached;
    }
}
