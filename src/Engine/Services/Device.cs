namespace Engine;

/// <summary>This computer, as far as the game needs to know it.</summary>
public static class Device
{
    /// <summary>Made by chance at the first start, so that it tells nothing about the player.</summary>
    public static string Id
    {
        get
        {
            if (!Preferences.Has("device"))
                Preferences.Set("device", Guid.NewGuid().ToString("N"));
            return Preferences.Text("device");
        }
    }
}
