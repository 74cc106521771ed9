namespace Engine;

/// <summary>An object in the scene: a name, a place in the tree, and components that define what it does.</summary>
public sealed class GameObject : Removable
{
    readonly List<GameObject> children = [];
    readonly List<Component> components = [];

    public GameObject(string name)
    {
        this.name = name;
        transform = new Transform(this);
    }

    public string name;
    public string tag = "";
    public int layer;

    /// <summary>File and line that define it: "content/levels/level1.xml:42". Empty for objects that code creates.</summary>
    public string source = "";

    public Transform transform { get; }
    public GameObject? parent { get; private set; }
    public IReadOnlyList<GameObject> Children => children;
    public IReadOnlyList<Component> Components => components;

    /// <summary>Its own active flag. The object is only active if all its parents are, too.</summary>
    public bool activeSelf { get; private set; } = true;
    public bool isActive { get; private set; }

    /// <summary>Keeps the object and everything below it when the scene changes. Setting it moves the object to the top level.</summary>
    public bool survivesSceneChange
    {
        get;
        set
        {
            field = value;
            if (value)
                SetParent(null);
        }
    }

    public void SetActive(bool active)
    {
        if (isRemoved || activeSelf == active)
            return;
        activeSelf = active;
        Runtime.Current.Tree.ActivityChanged(this);
    }

    public void Remove() => Runtime.Current.Tree.Remove(this);

    /// <summary>Removes it after some seconds of game time.</summary>
    public void Remove(float afterSeconds) => Runtime.Current.Tree.RemoveLater(this, afterSeconds);

    public void RemoveChildren()
    {
        foreach (GameObject child in children.ToArray())
            child.Remove();
    }

    // ---- Components ----

    public T Add<T>(T component) where T : Component
    {
        component.gameObject = this;
        components.Add(component);
        if (isActive)
            Runtime.Current.Tree.Activate([component]);
        return component;
    }

    /// <summary>The first component of this kind, also on an inactive object.</summary>
    public T? Get<T>() where T : class
    {
        foreach (Component component in components)
            if (component is T found)
                return found;
        return null;
    }

    public T? GetInParents<T>() where T : class
    {
        for (GameObject? current = this; current != null; current = current.parent)
            if (current.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>All components of this kind on this object and below it, inactive ones included.</summary>
    public IEnumerable<T> GetAllBelow<T>() where T : class
    {
        foreach (GameObject item in WithAllBelow())
            foreach (Component component in item.components)
                if (component is T found)
                    yield return found;
    }

    // ---- Tree ----

    public IEnumerable<GameObject> WithAllBelow()
    {
        yield return this;
        foreach (GameObject child in children)
            foreach (GameObject item in child.WithAllBelow())
                yield return item;
    }

    /// <summary>The child with this name or path ("RarityBg/RarityText"), inactive ones included.</summary>
    public GameObject? Child(string path)
    {
        GameObject? current = this;
        foreach (string part in path.Split('/'))
        {
            current = current.children.Find(child => child.name == part);
            if (current == null)
                return null;
        }
        return current;
    }

    /// <summary>The child with this name. If there is none, searches below each child in turn. Also finds inactive objects.</summary>
    public GameObject? FindBelow(string name)
    {
        foreach (GameObject child in children)
            if (child.name == name)
                return child;
        foreach (GameObject child in children)
            if (child.FindBelow(name) is { } found)
                return found;
        return null;
    }

    /// <summary>Also true for the object itself.</summary>
    public bool IsBelow(GameObject other)
    {
        for (GameObject? current = this; current != null; current = current.parent)
            if (current == other)
                return true;
        return false;
    }

    /// <summary>Moves it under another parent, or to the top level. Keeps either its world position or its local position.</summary>
    public void SetParent(GameObject? newParent, bool keepWorldPosition = true)
    {
        if (isRemoved || newParent == parent || newParent != null && newParent.IsBelow(this))
            return;
        Runtime.Current.Tree.SetParent(this, newParent, keepWorldPosition);
    }

    /// <summary>Index among its siblings. The last widget is on top.</summary>
    public int siblingIndex
    {
        get => SiblingList.IndexOf(this);
        set
        {
            List<GameObject> siblings = SiblingList;
            if (!siblings.Remove(this))
                return;
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Runtime.Current.Tree.OrderChanged();
        }
    }

    List<GameObject> SiblingList => parent?.children ?? Runtime.Current.Tree.roots;

    internal List<GameObject> ChildList => children;
    internal List<Component> ComponentList => components;
    internal void SetParentField(GameObject? value) => parent = value;
    internal void SetActiveField(bool value) => isActive = value;

    public override string ToString() => name;
}
