namespace Pell2;

/// <summary>Target of a puzzle or lock: a door or a secret door.</summary>
static class Passage
{
    public static bool IsOpen(Door? door, SecretDoor? wall) => door?.doorData.isOpened ?? wall?.secretDoorData.isOpened ?? false;

    /// <summary>Returns false if it was already open or if there is none.</summary>
    public static bool Open(Door? door, SecretDoor? wall)
    {
        if (door is { doorData.isOpened: false })
            door.Open();
        else if (wall is { secretDoorData.isOpened: false })
            wall.Open();
        else
            return false;
        return true;
    }
}
