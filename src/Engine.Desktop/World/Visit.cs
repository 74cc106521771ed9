namespace Engine.Desktop;

/// <summary>Counts the levels that the party has entered. What was last used in an earlier one may go.</summary>
static class Visit
{
    public static int Number { get; private set; }

    /// <summary>Call it when the earlier level is gone.</summary>
    public static void Begin()
    {
        Number++;
        Memory.GiveBack();   // a level is large, and the loading picture hides the pause
    }

    /// <summary>Call it when all that the new level needs has been asked for.</summary>
    public static void ForgetEarlier()
    {
        PlaceTexture.GiveBackUnused();
        ModelShelf.GiveBackUnused();
        FigureShelf.GiveBackUnused();
        FigurePictures.GiveBackUnused();
        Memory.GiveBackDrawings();
    }
}
