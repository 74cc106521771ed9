using System.Reflection;

namespace Engine;

/// <summary>
/// A piece of behaviour on an object. The layer calls the steps below; override only those you need, as the others cost nothing.
/// Public fields and settable properties can be written in scene files under their own names.
/// </summary>
public abstract class Component : Removable
{
    public GameObject gameObject { get; internal set; }
    public Transform transform => gameObject.transform;
    public string name => gameObject.name;

    /// <summary>Lower values are created and started first.</summary>
    public int order;

    internal bool isCreated, isEnabled, isStarted;
    internal long serial;

    /// <summary>Once, when the object is active for the first time; before any other object's first frame.</summary>
    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }

    /// <summary>Once, before the first frame in which the object takes part.</summary>
    protected internal virtual void OnFirstFrame() { }
    protected internal virtual void OnFrame() { }

    /// <summary>After movement, tweens and routines of this frame.</summary>
    protected internal virtual void OnLateFrame() { }
    protected internal virtual void OnDisabled() { }
    protected internal virtual void OnRemoved() { }

    protected internal virtual void OnTriggerEnter(GameObject other) { }
    protected internal virtual void OnTriggerExit(GameObject other) { }

    /// <summary>
    /// The pointer on a thing in the world, also when a panel lies in between:
    /// ask <see cref="Pointer.IsOverInterface"/> where that matters.
    /// </summary>
    protected internal virtual void OnWorldPress() { }
    protected internal virtual void OnWorldRelease() { }
    protected internal virtual void OnWorldTap() { }

    /// <summary>Whether it does something when it is pressed or tapped in the world.</summary>
    public bool reactsToPointer => StepsOf.Kind(GetType()).World;

    public T? Get<T>() where T : class => gameObject.Get<T>();

    /// <summary>Runs the first part at once and the rest after each wait that it yields.</summary>
    public Routine StartRoutine(IEnumerator<Wait?> steps) => Runtime.Current.Routines.Start(this, steps);

    /// <summary>Ends all routines that were started on this object.</summary>
    public void StopRoutines() => Runtime.Current.Routines.StopAll(gameObject);

    /// <summary>Calls a method after some seconds of game time, under its own name.</summary>
    public void CallLater(Action method, float delay) => Runtime.Current.TimedCalls.Add(this, method, delay, null);

    public void CallRepeatedly(Action method, float firstDelay, float period) =>
        Runtime.Current.TimedCalls.Add(this, method, firstDelay, period);

    /// <summary>Drops all pending calls of the method with this name.</summary>
    public void CancelCalls(string methodName) => Runtime.Current.TimedCalls.Cancel(this, methodName);
    public void CancelCalls() => Runtime.Current.TimedCalls.Cancel(this);
}

/// <summary>Which steps a kind of component really has, so that a frame calls no empty method.</summary>
sealed class StepsOf
{
    static readonly Dictionary<Type, StepsOf> known = [];

    public readonly bool Frame, LateFrame;

    /// <summary>Reacts to the pointer in the world.</summary>
    public readonly bool World;

    StepsOf(Type type)
    {
        Frame = Overrides(type, nameof(Component.OnFrame));
        LateFrame = Overrides(type, nameof(Component.OnLateFrame));
        World = Overrides(type, nameof(Component.OnWorldPress)) || Overrides(type, nameof(Component.OnWorldRelease))
            || Overrides(type, nameof(Component.OnWorldTap));
    }

    static bool Overrides(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes)!
            .DeclaringType != typeof(Component);

    public static StepsOf Kind(Type type)
    {
        if (!known.TryGetValue(type, out var steps))
            known[type] = steps = new StepsOf(type);
        return steps;
    }
}
