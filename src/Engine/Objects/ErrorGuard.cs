using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Runs callbacks. An exception ends only the call in which it happened, not the game, and is logged.</summary>
public static class ErrorGuard
{
    static readonly ConditionalWeakTable<object, HashSet<(Type kind, MethodBase? place)>> told = [];

    public static void Run(Component component, Action step) => Run(component.name, step);

    /// <returns>False after an exception.</returns>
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

    /// <summary>For calls in every frame: each error is logged only once. Allocates nothing if <paramref name="step"/> is a static lambda.</summary>
    public static bool RunOrLogOnce<TThing, TWith>(TThing thing, TWith with, Action<TThing, TWith> step)
        where TThing : class where TWith : allows ref struct
    {
        try
        {
            step(thing, with);
            return true;
        }
        catch (Exception error)
        {
            LogOnce(thing, error);
            return false;
        }
    }

    /// <summary>Logs each kind of error once per object. An error in every frame would otherwise fill the log within a minute.</summary>
    internal static void LogOnce(object thing, Exception error)
    {
        if (told.GetOrCreateValue(thing).Add((error.GetType(), error.TargetSite)))
            Log.Error((thing as Component)?.name ?? $"{thing}", error);
    }
}
