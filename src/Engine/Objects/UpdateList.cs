namespace Engine;

/// <summary>Components that get the same call in each frame, in a fixed order. The list may change during the calls.</summary>
sealed class UpdateList(Action<Component> update)
{
    readonly List<Component?> components = [];
    readonly HashSet<Component> members = [];
    readonly List<Component> added = [];
    bool isRunning, hasGaps;

    public void Add(Component component)
    {
        if (members.Add(component))
            added.Add(component);
    }

    public void Remove(Component component)
    {
        if (!members.Remove(component) || added.Remove(component))
            return;
        components[components.IndexOf(component)] = null;
        hasGaps = true;
    }

    public void Run()
    {
        ApplyChanges();
        isRunning = true;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is { } component)
                ErrorGuard.RunOrLogOnce(component, update, static (component, update) => update(component));
        isRunning = false;
    }

    void ApplyChanges()
    {
        if (isRunning)   // an update runs further frames itself, as ShutdownHandler may do
            return;
        if (hasGaps)
            components.RemoveAll(component => component == null);
        hasGaps = false;
        if (added.Count == 0)
            return;

        components.AddRange(added);
        added.Clear();
        components.Sort((a, b) => a!.order != b!.order ? a.order.CompareTo(b.order) : a.serial.CompareTo(b.serial));
    }
}
