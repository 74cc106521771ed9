using System.Reflection;

namespace Engine;

/// <summary>
/// The static field "instance" that managers keep. A manager takes it in its creation step with
/// <c>if (!SingleInstance.FirstWins(this, ref instance)) return;</c>; it is empty again once that manager is removed.
/// </summary>
public static class SingleInstance
{
    static readonly Dictionary<Type, FieldInfo?> fields = [];

    /// <summary>The usual rule: a later copy removes its whole object and answers false.</summary>
    public static bool FirstWins<T>(T newcomer, ref T? instance) where T : Component
    {
        if (instance.Exists() && instance != newcomer)
        {
            newcomer.gameObject.Remove();
            return false;
        }
        instance = newcomer;
        return true;
    }

    /// <summary>The older object goes, the newcomer stays.</summary>
    public static void NewestWins<T>(T newcomer, ref T? instance) where T : Component
    {
        if (instance.Exists() && instance != newcomer)
            instance.gameObject.Remove();
        instance = newcomer;
    }

    internal static void Forget(Component component)
    {
        Type type = component.GetType();
        if (!fields.TryGetValue(type, out var field))
            fields[type] = field = type.GetField("instance", BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic);
        if (field?.GetValue(null) == component)
            field.SetValue(null, null);
    }
}
