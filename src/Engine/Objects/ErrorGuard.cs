using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Runs callbacks. An exception ends only the call in which it happened, not the game, and is logged.</summary>
public static class ErrorGuard
{
    static readonly ConditionalWeakTable<object, HashSet<(Type type, MethodBase? method)>> loggedErrors = [];

    public static void Run(Component component, Action callback) => Run(component.name, callback);

    /// <returns>False after an exception.</returns>
    public static bool Run(string context, Action callback)
    {
        try
        {
            callback();
            return true;
        }
        catch (Exception error)
        {
            Log.Error(context, error);
            return false;
        }
    }

    /// <summary>
    /// For calls in every frame: logs each kind of error once per object, or the log would be full within a minute. Allocates nothing if
    /// <paramref name="callback"/> is a static lambda.
    /// </summary>
    public static bool RunOrLogOnce<TTarget, TArgument>(TTarget target, TArgument argument, Action<TTarget, TArgument> callback)
        where TTarget : class where TArgument : allows ref struct
    {
        try
        {
            callback(target, argument);
            return true;
        }
        catch (Exception error)
        {
            if (loggedErrors.GetOrCreateValue(target).Add((error.GetType(), error.TargetSite)))
                Log.Error((target as Component)?.name ?? $"{target}", error);
            return false;
        }
    }
}
