using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>An error ends the call in which it happened, never the game.</summary>
public static class Guard
{
    static readonly ConditionalWeakTable<object, HashSet<(Type kind, MethodBase? place)>> told = [];

    public static void Run(Component component, Action step) => Run(component.name, step);

    /// <returns>Whether all went well.</returns>
    public static bool Run(string where, Action step)
    {
        try
        {
            step();
            return true;
        }
        catch (Exception error)
        {
            Log.Error(where, error);
            return false;
        }
    }

    /// <summary>For what comes with every frame. With a method that needs nothing but these two, it leaves no garbage.</summary>
    public static bool RunAgain<TThing, TWith>(TThing thing, TWith with, Action<TThing, TWith> step)
        where TThing : class where TWith : allows ref struct
    {
        try
        {
            step(thing, with);
            return true;
        }
        catch (Exception error)
        {
            TellOnce(thing, error);
            return false;
        }
    }

    /// <summary>Sixty times a second the same error of the same thing would fill the diary within a minute.</summary>
    internal static void TellOnce(object thing, Exception error)
    {
        if (told.GetOrCreateValue(thing).Add((error.GetType(), error.TargetSite)))
            Log.Error((thing as Component)?.name ?? $"{thing}", error);
    }
}
