using System.Reflection;

namespace Engine;

/// <summary>
/// Sets the static field "instance" of managers, which are singletons. Call it in OnCreated:
/// <c>if (!Singleton.KeepFirst(this, ref instance)) return;</c>. When that manager is removed, the field is null again.
/// </summary>
public static class Singleton
{
    static readonly Dictionary<Type, FieldInfo?> fields = [];

    /// <summary>The usual rule: if there is an instance already, removes the new object and returns false.</summary>
    public static bool KeepFirst<T>(T component, ref T? instance) where T : Component
    {
        if (instance.Exists() && instance != component)
        {
            component.gameObject.Remove();
            return false;
        }
        instance = component;
        return true;
    }

    /// <summary>Removes the object of the old instance and keeps the new one.</summary>
    public static void KeepNewest<T>(T component, ref T? instance) where T : Component
    {
        if (instance.Exists() && instance != component)
            instance.gameObject.Remove();
        instance = component;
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
