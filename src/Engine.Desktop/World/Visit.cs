namespace Engine.Desktop;

/// <summary>Counts the levels that the party has entered. What was last used in an earlier one may go.</summary>
static class Visit
{
    public static int Number { get; private set; }

    public static void Begin() => Number++;

    /// <summary>Call it when all that the new level needs has been asked for.</summary>
    public static void ForgetEarlier()
    {
        PlaceTexture.GiveBackUnused();
        ModelShelf.GiveBackUnused();
        Memory.GiveBack();   // a level is large, and the loading picture hides the pause
    }
}
