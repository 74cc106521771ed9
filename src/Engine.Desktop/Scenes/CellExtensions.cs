namespace Engine.Desktop;

/// <summary>Positions of cells in drawing space, where z points south.</summary>
static class CellExtensions
{
    extension(Cell cell)
    {
        /// <summary>The centre of its floor. <see cref="Cell.Centre"/> is the same point in the engine's space, where z points north.</summary>
        public Vector3 DrawingCentre => new(cell.column * Cell.Size, 0, cell.row * Cell.Size);

        /// <summary>For one of the four directions: rotation of an object at the wall on this side, so that it faces into the cell.</summary>
        public float WallYaw => Atan2(-cell.column, -cell.row);

        /// <summary>The cell that a point lies in.</summary>
        public static Cell AtDrawingPosition(Vector3 position) => new((int)Round(position.X / Cell.Size), (int)Round(position.Z / Cell.Size));
    }
}
