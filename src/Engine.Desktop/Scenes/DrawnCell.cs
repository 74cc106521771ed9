namespace Engine.Desktop;

/// <summary>Cells of the drawn map, as drawing sees them: with z to the south.</summary>
static class DrawnCell
{
    extension(Cell cell)
    {
        /// <summary>The middle of its floor.</summary>
        public Vector3 Middle => new(cell.column * Cell.Size, 0, cell.row * Cell.Size);

        /// <summary>For one of the four directions: turns a thing at the wall on this side so that it looks into the cell.</summary>
        public float WallYaw => Atan2(-cell.column, -cell.row);

        /// <summary>The cell that a point lies in.</summary>
        public static Cell Under(Vector3 place) => new((int)Round(place.X / Cell.Size), (int)Round(place.Z / Cell.Size));
    }
}
