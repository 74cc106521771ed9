using System.Reflection;

namespace Engine;

/// <summary>
/// Behaviour of an object. The engine calls the virtual methods below; those that aren't
/// overridden cost nothing. Scene files can set public fields and properties by name.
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

    /// <summary>
    /// Called once, when the object is active for the first time. All objects that are added together are created before any first frame.
    /// </summary>
    protected internal virtual void OnCreated() { }
    protected internal virtual void OnEnabled() { }

    /// <summary>Called once, before the object's first frame.</summary>
    protected internal virtual void OnFirstFrame() { }
    protected internal virtual void OnFrame() { }

    /// <summary>Called after movement, tweens and coroutines of this frame.</summary>
    protected internal virtual void OnLateFrame() { }
    protected internal virtual void OnDisabled() { }
    protected internal virtual void OnRemoved() { }

    protected internal virtual void OnTriggerEnter(GameObject other) { }
    protected internal virtual void OnTriggerExit(GameObject other) { }

    /// <summary>
    /// Called when the pointer presses, releases or taps the object in the 3D world, even through
    /// a panel. Check <see cref="Pointer.IsOverInterface"/> where that matters.
    /// </summary>
    protected internal virtual void OnWorldPress() { }
    protected internal virtual void OnWorldRelease() { }
    protected internal virtual void OnWorldTap() { }

    /// <summary>True if it reacts to the pointer in the 3D world.</summary>
    public bool reactsToPointer => ComponentCallbacks.For(GetType()).ReactsToPointer;

    public T? Get<T>() where T : class => gameObject.Get<T>();

    /// <summary>Starts a coroutine. Its first part runs within this call, the rest after each wait that it yields.</summary>
    public Coroutine StartCoroutine(IEnumerator<Wait?> routine) => Runtime.Current.CoroutineScheduler.Start(this, routine);

    /// <summary>Stops all coroutines that were started on this object.</summary>
    public void StopCoroutines() => Runtime.Current.CoroutineScheduler.StopAll(gameObject);

    /// <summary>Calls a method after a delay in seconds of game time. <see cref="CancelCalls(string)"/> cancels it by name.</summary>
    public void CallLater(Action method, float delay) => Runtime.Current.TimedCalls.Add(this, method, delay, null);

    public void CallRepeatedly(Action method, float firstDelay, float period) =>
        Runtime.Current.TimedCalls.Add(this, method, firstDelay, period);

    /// <summary>Cancels all pending calls of the method with this name.</summary>
    public void CancelCalls(string methodName) => Runtime.Current.TimedCalls.Cancel(this, methodName);
    public void CancelCalls() => Runtime.Current.TimedCalls.Cancel(this);
}

/// <summary>Frame and pointer methods that a component type overrides, so that empty ones are never called.</summary>
sealed class ComponentCallbacks
{
    static readonly Dictionary<Type, ComponentCallbacks> callbacksByType = [];

    public readonly bool Frame, LateFrame;

    /// <summary>True if the type reacts to the pointer in the 3D world.</summary>
    public readonly bool ReactsToPointer;

    ComponentCallbacks(Type type)
    {
        Frame = Overrides(type, nameof(Component.OnFrame));
        LateFrame = Overrides(type, nameof(Component.OnLateFrame));
        ReactsToPointer = Overrides(type, nameof(Component.OnWorldPress)) || Overrides(type, nameof(Component.OnWorldRelease))
            || Overrides(type, nameof(Component.OnWorldTap));
    }

    static bool Overrides(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes)!
            .DeclaringType != typeof(Component);

    public static ComponentCallbacks For(Type type)
    {
        if (!callbacksByType.TryGetValue(type, out var callbacks))
            callbacksByType[type] = callbacks = new ComponentCallbacks(type);
        return callbacks;
    }
}
