namespace Pell2;

/// <summary>What riddles and locks open: a door or a secret piece of wall, whichever the level names.</summary>
static class Passage
{
    public static bool IsOpen(Door? door, SecretDoor? wall) => door?.doorData.isOpened ?? wall?.secretDoorData.isOpened ?? false;

    /// <summary>False if it was open before, or if there is none.</summary>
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
