namespace Engine;

/// <summary>All objects of the running scene. Adds, removes, finds and updates them.</summary>
public sealed class ObjectTree
{
    internal readonly List<GameObject> roots = [];
    readonly UpdateList frameSteps = new(component => component.OnFrame());
    readonly UpdateList lateSteps = new(component => component.OnLateFrame());
    readonly List<Component> waitingForFirstFrame = [];
    readonly List<(GameObject item, double due)> removals = [];
    long nextSerial;

    /// <summary>Changes whenever objects are added, removed, reordered, activated or deactivated.</summary>
    public int version { get; private set; }

    public IEnumerable<GameObject> All() => roots.ToArray().SelectMany(root => root.WithAllBelow());

    // ---- Finding ----

    /// <summary>Finds only active objects: first those that survive scene changes, then the others in the order of the tree.</summary>
    public GameObject? Find(string name) => InSearchOrder().FirstOrDefault(item => item.name == name);
    public List<GameObject> FindAllTags(string tag) => InSearchOrder().Where(item => item.tag == tag).ToList();

    public T? FindFirst<T>() where T : class => InSearchOrder().SelectMany(item => item.ComponentList).OfType<T>().FirstOrDefault();

    /// <summary>Not an iterator like the other searches: saving alone searches thousands of objects thirty times.</summary>
    public List<T> FindAll<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        foreach (GameObject root in RootsInSearchOrder())
            AddFrom(root);
        return found;

        void AddFrom(GameObject item)
        {
            if (!includeInactive && !item.isActive)
                return;
            foreach (Component component in item.ComponentList)
                if (component is T match)
                    found.Add(match);
            foreach (GameObject child in item.ChildList)
                AddFrom(child);
        }
    }

    IEnumerable<GameObject> RootsInSearchOrder() =>
        roots.Where(root => root.survivesSceneChange).Concat(roots.Where(root => !root.survivesSceneChange));

    IEnumerable<GameObject> InSearchOrder() => RootsInSearchOrder().SelectMany(ActiveWithAllBelow);

    static IEnumerable<GameObject> ActiveWithAllBelow(GameObject item)
    {
        if (!item.isActive)
            yield break;
        yield return item;
        foreach (GameObject child in item.ChildList)
            foreach (GameObject found in ActiveWithAllBelow(child))
                yield return found;
    }

    // ---- Adding ----

    /// <summary>Adds objects to the scene. All of them are in the tree before the first OnCreated runs.</summary>
    public void Add(IEnumerable<GameObject> items, GameObject? parent = null)
    {
        var added = items.ToList();
        foreach (GameObject item in added)
        {
            (parent?.ChildList ?? roots).Add(item);
            item.SetParentField(parent);
            item.transform.Changed();
        }
        version++;
        Activate(added.SelectMany(item => MarkActive(item)).ToList());
    }

    public void Add(GameObject item, GameObject? parent = null) => Add([item], parent);

    /// <summary>Marks the object and its children as active. Returns the components of all that were inactive before, parents first.</summary>
    static List<Component> MarkActive(GameObject item)
    {
        var activated = new List<Component>();
        Collect(item);
        return activated;

        void Collect(GameObject current)
        {
            if (!current.activeSelf || !(current.parent?.isActive ?? true) || current.isActive)
                return;
            current.SetActiveField(true);
            activated.AddRange(current.ComponentList);
            foreach (GameObject child in current.ChildList)
                Collect(child);
        }
    }

    /// <summary>
    /// Calls OnCreated (only once) and OnEnabled of each component. Lower order values come first, otherwise the order of the list.
    /// </summary>
    internal void Activate(List<Component> components)
    {
        if (components.Count > 1)
            components = components.OrderBy(component => component.order).ToList();
        foreach (Component component in components)
            if (!component.isRemoved && component.gameObject.isActive && !component.isEnabled)
                Enable(component);
    }

    void Enable(Component component)
    {
        if (!component.isCreated)
        {
            component.isCreated = true;
            component.serial = nextSerial++;
            ErrorGuard.Run(component, component.OnCreated);
            if (component.isRemoved || !component.gameObject.isActive)
                return;
        }

        component.isEnabled = true;
        ErrorGuard.Run(component, component.OnEnabled);
        if (!component.isEnabled)   // it has deactivated its own object
            return;
        if (!component.isStarted)
            waitingForFirstFrame.Add(component);
        else
            AddToUpdateLists(component);
    }

    void AddToUpdateLists(Component component)
    {
        ComponentCallbacks callbacks = ComponentCallbacks.For(component.GetType());
        if (callbacks.Frame)
            frameSteps.Add(component);
        if (callbacks.LateFrame)
            lateSteps.Add(component);
    }

    // ---- Frames ----

    internal void FirstFrameSteps()
    {
        while (waitingForFirstFrame.Count > 0)
        {
            Component[] waiting = waitingForFirstFrame.OrderBy(component => component.order).ToArray();
            waitingForFirstFrame.Clear();
            foreach (Component component in waiting)
            {
                if (!component.isEnabled || component.isStarted)
                    continue;
                component.isStarted = true;
                ErrorGuard.Run(component, component.OnFirstFrame);
                if (component.isEnabled)
                    AddToUpdateLists(component);
            }
        }
    }

    internal void FrameSteps() => frameSteps.Run();
    internal void LateSteps() => lateSteps.Run();

    // ---- Changing ----

    internal void OrderChanged() => version++;

    internal void ActivityChanged(GameObject item)
    {
        if (!IsInTree(item))
            return;
        version++;
        if (item.activeSelf)
            Activate(MarkActive(item));
        else if (item.isActive)
            Deactivate(item);
    }

    bool IsInTree(GameObject item)
    {
        while (item.parent != null)
            item = item.parent;
        return roots.Contains(item);
    }

    void Deactivate(GameObject item)
    {
        var deactivated = item.WithAllBelow().Where(current => current.isActive).ToList();
        foreach (GameObject current in deactivated)
            current.SetActiveField(false);
        foreach (GameObject current in deactivated)
            foreach (Component component in current.ComponentList.ToArray())
                Disable(component);
    }

    void Disable(Component component)
    {
        if (!component.isEnabled)
            return;
        component.isEnabled = false;
        frameSteps.Remove(component);
        lateSteps.Remove(component);
        waitingForFirstFrame.Remove(component);
        ErrorGuard.Run(component, component.OnDisabled);
    }

    internal void SetParent(GameObject item, GameObject? newParent, bool keepWorldPosition)
    {
        bool wasInTree = IsInTree(item);
        Vector3 position = item.transform.position;
        float yaw = item.transform.yaw;
        Widget? widget = keepWorldPosition && item.isActive ? item.Get<Widget>() : null;
        Vector2 screenPosition = widget?.screenPosition ?? default;

        (item.parent?.ChildList ?? roots).Remove(item);
        if (newParent != null || wasInTree)
            (newParent?.ChildList ?? roots).Add(item);
        item.SetParentField(newParent);
        item.transform.Changed();
        if (keepWorldPosition)
            (item.transform.position, item.transform.yaw) = (position, yaw);

        version++;
        bool shouldBeActive = item.activeSelf && (newParent?.isActive ?? wasInTree);
        if (shouldBeActive && !item.isActive)
            Activate(MarkActive(item));
        else if (!shouldBeActive && item.isActive)
            Deactivate(item);
        if (widget != null && item.isActive)
            widget.screenPosition = screenPosition;
    }

    // ---- Removing ----

    /// <summary>Removes it from the tree and from all searches at once. Then calls OnDisabled and OnRemoved, children first.</summary>
    internal void Remove(GameObject item)
    {
        if (item.isRemoved)
            return;
        (item.parent?.ChildList ?? roots).Remove(item);
        version++;

        List<GameObject> removed = item.WithAllBelow().Reverse().ToList();
        foreach (GameObject current in removed)
        {
            current.isRemoved = true;
            current.SetActiveField(false);
            foreach (Component component in current.ComponentList)
                component.isRemoved = true;
        }

        foreach (GameObject current in removed)
            foreach (Component component in current.ComponentList.ToArray())
            {
                Disable(component);
                if (component.isCreated)
                    ErrorGuard.Run(component, component.OnRemoved);
                Singleton.Forget(component);
            }

        Runtime.Current.Forget(removed);
        item.SetParentField(null);
    }

    internal void RemoveLater(GameObject item, float seconds) => removals.Add((item, Runtime.Current.Time.now + seconds));

    internal void RemoveWhatIsDue()
    {
        for (int i = removals.Count - 1; i >= 0; i--)
            if (removals[i].due <= Runtime.Current.Time.now)
            {
                GameObject item = removals[i].item;
                removals.RemoveAt(i);
                Remove(item);
            }
    }

    internal void RemoveAll()
    {
        foreach (GameObject root in roots.ToArray())
            Remove(root);
    }

    internal bool HasSurvivor(string name) => roots.Exists(root => root.survivesSceneChange && root.name == name);

    internal void RemoveScene()
    {
        foreach (GameObject root in roots.Where(root => !root.survivesSceneChange).ToArray())
            Remove(root);
    }
}
