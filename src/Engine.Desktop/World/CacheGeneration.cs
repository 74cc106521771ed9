namespace Engine.Desktop;

/// <summary>Counts the levels that the party has entered. Caches can free what was last used in an earlier one.</summary>
static class CacheGeneration
{
    public static int Number { get; private set; }

    /// <summary>Call it when the previous level has been unloaded.</summary>
    public static void Begin()
    {
        Number++;
        Memory.ReleaseUnused();   // a level is large, and the loading screen hides the pause
    }

    /// <summary>Call it when everything that the new level needs has been requested.</summary>
    public static void UnloadUnused()
    {
        LevelTexture.UnloadUnused();
        ModelLibrary.UnloadUnused();
        FigureCache.UnloadUnused();
        FigurePictures.UnloadUnused();
        SpriteCache.UnloadUnused();
        Memory.ReleaseNative();
    }
}
