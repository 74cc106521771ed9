namespace Engine;

/// <summary>An error ends the call in which it happened, never the game.</summary>
public static class Guard
{
    public static void Run(Component component, Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            Log.Error(component.name, error);
        }
    }

    public static void Run(string where, Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            Log.Error(where, error);
        }
    }
}
