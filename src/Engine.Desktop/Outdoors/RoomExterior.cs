namespace Engine.Desktop;

/// <summary>
/// Exterior of a room in an outdoor level: walls around its cells, a roof over them, and a gable in front of each door. The look of the room decides
/// the materials.
/// </summary>
sealed class RoomExterior
{
    /// <summary>A piece of outer wall. Seen from outside, x points to the right, y up and z towards the viewer.</summary>
    /// <param name="Hole">Opening for a door or an open arch.</param>
    sealed record Wall(Matrix4x4 Transform, float From, float To, Func<float, float> Top, Archway? Hole = null)
    {
        public float Centre => (From + To) / 2;
        public float HalfWidth => (To - From) / 2;
    }

    const float Half = Cell.Size / 2, Thickness = 0.45f, Outer = Half + Thickness, PlinthHeight = 0.55f, Overhang = 0.45f, MaxRoofHeight = 4;

    /// <summary>
    /// Where a wall ends that meets another room, in metres from the centre of the cell. A longer wall would stick through that room's wall.
    /// </summary>
    const float RoomJoint = Half - Thickness / 2;

    /// <summary>Arch of a room that is open to the outdoors without a door.</summary>
    static readonly Archway OpenFront = new(2.35f, 0, 2.6f, 1.8f);

    readonly DungeonMap map;
    readonly Chamber chamber;
    readonly DungeonLook look;
    readonly Vector3 centre;
    readonly List<Wall> walls = [];

    /// <summary>Cell of each outer door, and the direction to the outdoors. The house covers half of that cell.</summary>
    readonly (Cell cell, Cell direction)[] doors;

    readonly float halfSizeX, halfSizeZ, halfAcrossRidge, halfAlongRidge, eaves, slope;
    readonly bool isRidgeEastwards;

    RoomExterior(DungeonMap map, Chamber chamber, DungeonLook look)
    {
        (this.map, this.chamber, this.look) = (map, chamber, look);
        centre = (chamber.from.DrawingCentre + chamber.to.DrawingCentre) / 2;
        eaves = 5.35f + chamber.rise;   // above the highest point of a vault
        doors = [.. from cell in Cells() from direction in Cell.Directions where map.ExitDirection(cell + direction) == direction select (cell + direction, direction)];

        Vector3 half = (chamber.to.DrawingCentre - chamber.from.DrawingCentre) / 2 + new Vector3(Outer);
        (halfSizeX, halfSizeZ) = (half.X, half.Z);
        isRidgeEastwards = halfSizeX > halfSizeZ || halfSizeX == halfSizeZ && doors.Any(door => door.direction.column != 0);
        (halfAcrossRidge, halfAlongRidge) = isRidgeEastwards ? (halfSizeZ, halfSizeX) : (halfSizeX, halfSizeZ);
        slope = Math.Min(look.RoofSlope, MaxRoofHeight / halfAcrossRidge);
        foreach (Cell cell in Cells())
            foreach (Cell direction in Cell.Directions)
                if (!map.IsOpen(cell + direction))
                    AddWall(cell, direction);
                else if (!map.IsGate(cell + direction) && !map.IsIndoors(cell + direction))
                    AddWall(cell, direction, OpenFront);
        foreach (var (cell, direction) in doors)
            AddFront(cell, direction);
    }

    IEnumerable<Cell> Cells() => map.OpenCells().Where(cell => map.ChamberOf(cell) == chamber && !map.IsGate(cell));

    static Vector3 ToVector(Cell direction) => new(direction.column, 0, direction.row);
    static Matrix4x4 RotationTowards(Cell direction) => Matrix4x4.CreateRotationY(Atan2(direction.column, direction.row));
    bool IsAlongRidge(Cell direction) => direction.column != 0 == isRidgeEastwards;

    void AddWall(Cell cell, Cell direction, Archway? hole = null)
    {
        Vector3 right = Vector3.Transform(Vector3.UnitX, RotationTowards(direction));
        var rightCell = new Cell((int)Round(right.X), (int)Round(right.Z));
        float offset = Vector3.Dot(cell.DrawingCentre - centre, right);
        float EndAt(int side)
        {
            Cell next = side > 0 ? cell + rightCell : cell - rightCell;
            return side * (!map.IsOpen(next) ? Outer : map.IsIndoors(next + direction) ? RoomJoint : Half);
        }
        walls.Add(new(RotationTowards(direction) * Matrix4x4.CreateTranslation(cell.DrawingCentre - centre + ToVector(direction) * Outer),
            EndAt(-1), EndAt(1),
            x => eaves + (IsAlongRidge(direction) ? slope * Math.Max(0, halfAcrossRidge - Math.Abs(x + offset)) : 0), hole));
    }

    /// <summary>The wall with the door, and two side walls that connect it to the house.</summary>
    void AddFront(Cell door, Cell direction)
    {
        Matrix4x4 transform = RotationTowards(direction) * Matrix4x4.CreateTranslation(door.DrawingCentre - centre);
        walls.Add(new(Matrix4x4.CreateTranslation(0, 0, Door.WallFace) * transform, -Outer, Outer,
            x => eaves + look.RoofSlope * (Outer - Math.Abs(x)), Door.WallOpening));
        foreach (int side in BothSides)
            walls.Add(new(Matrix4x4.CreateTranslation(0, 0, Outer) * Matrix4x4.CreateRotationY(side * PI / 2) * transform,
                side > 0 ? -Door.WallFace : -RoomJoint, side > 0 ? RoomJoint : Door.WallFace, _ => eaves));
    }

    // ---- Building ----

    public static (ModelBuilder model, Matrix4x4 transform) Build(DungeonMap map, Chamber chamber, bool hasLight)
    {
        DungeonLook look = LevelLooks.LookOf(chamber.look);
        var model = new ModelBuilder(look, chamber.from.column * 7 + chamber.from.row);
        var house = new RoomExterior(map, chamber, look);
        house.Build(model, hasLight);
        return (model, Matrix4x4.CreateTranslation(house.centre));
    }

    void Build(ModelBuilder model, bool hasLight)
    {
        if (look.IsCave)
        {
            model.Add(Surfaces.Rock, BuildHill, 0x9CA09A, gloss: 0.15f);
            return;
        }
        model.Add(look.HouseWall ?? look.Wall, mesh => ForEachWall(mesh, BuildWall), gloss: 0.15f)
            .Add(look.IsTimberFramed ? Surfaces.FieldStone : look.Trim, mesh => ForEachWall(mesh, BuildPlinth), gloss: 0.15f);
        if (look.RoofSlope == 0)
            model.Add(look.Trim, BuildBattlements, gloss: 0.15f);
        else
            model.Add(Surfaces.Roof, BuildRoofs, look.RoofTint, gloss: 0.3f);
        if (!look.IsTimberFramed)
        {
            model.Add(look.Trim, mesh => ForEachWall(mesh, BuildButtresses), gloss: 0.15f);
            return;
        }
        Vector3 chimney = new(halfAcrossRidge * 0.4f, eaves + slope * halfAcrossRidge, -halfAlongRidge * 0.35f);
        if (isRidgeEastwards)
            chimney = new(chimney.Z, chimney.Y, chimney.X);
        model.Add(Surfaces.Wood, mesh => ForEachWall(mesh, BuildTimber), 0x9A8672, gloss: 0.15f)
            .Add(Surfaces.Window, mesh => ForEachWall(mesh, BuildPane), hasLight ? 0xFF9C3A : House.DarkPane, gloss: 0.6f, hasLight ? 0.9f : 0)
            .Add(Surfaces.FieldStone, mesh => mesh.Box(chimney, new(0.45f, 1.2f, 0.45f), 0.25f), gloss: 0.15f)
            .Emit(ParticleRecipes.ChimneySmoke, chimney + new Vector3(0, 1.6f, 0));
    }

    void ForEachWall(MeshBuilder mesh, Action<MeshBuilder, Wall> build)
    {
        foreach (Wall wall in walls)
        {
            mesh.Transform = wall.Transform;
            build(mesh, wall);
        }
    }

    static void BuildWall(MeshBuilder mesh, Wall wall)
    {
        if (wall.Hole is not { } hole)
        {
            Part(wall.From, wall.To, _ => -0.5f);
            return;
        }
        Part(wall.From, -hole.HalfWidth, _ => 0);
        Part(-hole.HalfWidth, hole.HalfWidth, hole.TopAt);
        Part(hole.HalfWidth, wall.To, _ => 0);

        void Part(float from, float to, Func<float, float> bottom) =>
            DungeonBuilder.AddWall(mesh, 0, from, to, bottom, wall.Top, DetailLevel.Coarse, z: 0);
    }

    static void BuildPlinth(MeshBuilder mesh, Wall wall)
    {
        const float Depth = 0.1f;
        float left = wall.From - Depth, right = wall.To + Depth;
        foreach (var (from, to) in wall.Hole is { HalfWidth: var hole } ? [(left, -hole - Depth), (hole + Depth, right)]
            : ((float, float)[])[(left, right)])
            mesh.Box(new((from + to) / 2, 0, 0), new((to - from) / 2, PlinthHeight, Depth), 0.25f);
    }

    void BuildRoofs(MeshBuilder mesh)
    {
        mesh.Transform = Matrix4x4.CreateRotationY(isRidgeEastwards ? PI / 2 : 0);
        GabledRoof.Build(mesh, halfAcrossRidge + Overhang, eaves - slope * Overhang,
            eaves + slope * halfAcrossRidge, -halfAlongRidge - Overhang, halfAlongRidge + Overhang);
        foreach (var (door, direction) in doors)
        {
            float back = Half + (IsAlongRidge(direction) ? 0 : Outer);   // reaches into the main roof
            mesh.Transform = RotationTowards(direction) * Matrix4x4.CreateTranslation(door.DrawingCentre - centre);
            GabledRoof.Build(mesh, Outer + Overhang, eaves - look.RoofSlope * Overhang,
                eaves + look.RoofSlope * Outer, -back, Door.WallFace + Overhang);
        }
    }

    // ---- Stone ----

    void BuildBattlements(MeshBuilder mesh)
    {
        mesh.Box(new(0, eaves - 0.05f, 0), new(halfSizeX, 0.05f, halfSizeZ), 0.3f);
        foreach (var (door, direction) in doors)
        {
            mesh.Transform = RotationTowards(direction) * Matrix4x4.CreateTranslation(door.DrawingCentre - centre);
            mesh.Box(new(0, eaves - 0.05f, -Half / 2), new(Outer, 0.05f, Half / 2 + Door.WallFace), 0.3f);
        }
        ForEachWall(mesh, (mesh, wall) =>
        {
            mesh.Box(new(wall.Centre, eaves, 0), new(wall.HalfWidth + 0.1f, 0.2f, 0.24f), 0.3f);
            int teeth = Math.Max(1, (int)(wall.HalfWidth / 0.75f));
            for (int tooth = 0; tooth < teeth; tooth++)
                mesh.Box(new(float.Lerp(wall.From, wall.To, (tooth + 0.5f) / teeth), eaves + 0.55f, -0.05f), new(0.42f, 0.5f, 0.18f), 0.3f);
        });
    }

    static void BuildButtresses(MeshBuilder mesh, Wall wall)
    {
        foreach (float x in (float[])[wall.From, wall.To])
        {
            mesh.Box(new(x, 1.1f, 0.05f), new(0.42f, 1.6f, 0.42f), 0.3f);
            mesh.Box(new(x, 3.6f, 0), new(0.34f, 1.7f, 0.3f), 0.3f, taper: 0.9f);
        }
        if (wall.Hole == OpenFront)
            OpenFront.AddStones(mesh, inSide: 4, inArch: 13, [(0.4f, -0.05f), (0.4f, 0.12f), (0.06f, 0.12f), (0, 0.06f), (0, -Thickness)]);
        else if (wall.Hole == null)
            mesh.Box(new(wall.Centre, wall.Top(wall.From) - 0.22f, 0), new(wall.HalfWidth, 0.16f, 0.16f), 0.3f);
    }

    // ---- Timber ----

    static readonly Vector3 GableWindow = new(0, 5.95f, 0.02f);

    void BuildTimber(MeshBuilder mesh, Wall wall)
    {
        const float HalfBeam = 0.1f;
        float postDistance = wall.Hole?.HalfWidth + 0.4f ?? 1;   // posts stand next to a door or a window
        foreach (float x in (float[])[wall.From + HalfBeam, -postDistance, postDistance, wall.To - HalfBeam])
            if (x > wall.From && x < wall.To)
                mesh.Box(new(x, (PlinthHeight + eaves) / 2, 0.035f), new(HalfBeam, (eaves - PlinthHeight) / 2, 0.035f), hiddenSide: new(0, 0, -1));
        foreach (float height in wall.Hole != null ? [eaves - 0.05f] : (float[])[PlinthHeight + 0.08f, 1.9f, 3.5f, eaves - 0.05f])
            mesh.Box(new(wall.Centre, height, 0.04f), new(wall.HalfWidth, HalfBeam, 0.04f), hiddenSide: new(0, 0, -1));
        foreach (int side in BothSides)
            if (wall.Hole != null)
            {
                mesh.Beam(new(side * (wall.To - HalfBeam), PlinthHeight, 0), new(side * (postDistance + HalfBeam), 3.4f, 0), 0.06f, 0.08f);
                mesh.Beam(new(side * wall.To, eaves - 0.12f, 0.06f), new(0, wall.Top(0) - 0.12f, 0.06f), 0.06f, 0.1f);
                mesh.Beam(new(side * 2.2f, eaves, 0), new(side * 0.5f, wall.Top(0.5f) - 0.2f, 0), 0.06f, 0.07f);
                mesh.Box(GableWindow + new Vector3(side * 0.36f, 0, 0.03f), new(0.06f, 0.48f, 0.05f));
                mesh.Box(GableWindow + new Vector3(0, side * 0.42f, 0.03f), new(0.42f, 0.06f, 0.06f));
            }
        if (wall.Hole != null)
        {
            mesh.Box(GableWindow + new Vector3(0, 0, 0.03f), new(0.025f, 0.4f, 0.03f));
            mesh.Box(GableWindow + new Vector3(0, 0.06f, 0.03f), new(0.34f, 0.025f, 0.03f));
        }
    }

    static void BuildPane(MeshBuilder mesh, Wall wall)
    {
        if (wall.Hole != null)
            mesh.Box(GableWindow, new(0.32f, 0.38f, 0.03f));
        else if (wall.HalfWidth > Half - 0.1f)
            foreach (int side in BothSides)
                foreach (int row in BothSides)
                {
                    // Flat panes, because the edges of thicker ones would be visible from inside, in a wall niche.
                    Vector3 centre = new(side * 0.38f, 2.7f + row * 0.33f, 0.05f), right = new(0.34f, 0, 0), up = new(0, 0.29f, 0);
                    mesh.Quad(centre - right - up, centre + right - up, centre + right + up, centre - right + up, new(0, 0.2f), new(0.24f, 0));
                }
    }

    // ---- Rock ----

    /// <summary>Rocks piled up around a cave, in place of a house.</summary>
    void BuildHill(MeshBuilder mesh)
    {
        int seed = chamber.from.column * 3 + chamber.from.row;
        ForEachWall(mesh, (mesh, wall) =>
        {
            foreach (int side in BothSides)
                mesh.Rock(new(wall.Centre + side * (wall.Hole != null ? 3 : wall.HalfWidth * 0.55f), 1.6f, wall.Hole != null ? 0.1f : 1.2f),
                    new(wall.Hole != null ? 1.7f : 2.3f, 4.2f, wall.Hole != null ? 1.3f : 1.7f), seed++, 14);
            if (wall.Hole != null)
            {
                // Rotated so that the poles of the mesh point sideways.
                mesh.Transform = Matrix4x4.CreateRotationZ(PI / 2) * Matrix4x4.CreateTranslation(0, 5.1f, -0.4f) * wall.Transform;
                mesh.Rock(Vector3.Zero, new(1.5f, 4, 1.7f), seed++, 16);
            }
        });
        mesh.Transform = Matrix4x4.Identity;
        foreach (Cell cell in Cells().Concat(doors.Select(door => door.cell)))
            mesh.Rock(cell.DrawingCentre - centre + new Vector3(0, 7.2f, 0), new(5, 2.4f, 5), seed++, 16);
    }
}
