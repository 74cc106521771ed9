namespace Pell2;

/// <summary>Target of a puzzle or lock: a door or a secret door.</summary>
static class Passage
{
    public static bool IsOpen(Door? door, SecretDoor? secretDoor) => door?.doorData.isOpened ?? secretDoor?.secretDoorData.isOpened ?? false;

    /// <summary>Returns false if it was already open or if there is none.</summary>
    public static bool Open(Door? door, SecretDoor? secretDoor)
    {
        if (door is { doorData.isOpened: false })
            door.Open();
        else if (secretDoor is { secretDoorData.isOpened: false })
            secretDoor.Open();
        else
            return false;
        return true;
    }
}
