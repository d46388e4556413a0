namespace Hexbanner.Engine;

/// <summary>A named node of the scene with a transform, children and components.</summary>
public sealed class GameObject : EngineObject
{
    private readonly List<Component> components = [];
    private bool isActiveSelf = true;

    /// <summary>Set while a template is built or stored: nothing below it is active until it is released.</summary>
    internal bool isParked;
    internal bool isPersistent;

    /// <summary>0 to 31; cameras select layers with their mask.</summary>
    public int layer;

    public Transform transform { get; }

    public GameObject(string name = "GameObject", Transform? parent = null)
    {
        this.name = name;
        transform = new Transform(this);
        if (Templates.isBuilding)
            isParked = true;
        else
            World.roots.Add(this);
        if (parent is not null)
            transform.SetParent(parent, false);
        else
            RefreshActivity();
    }

    public bool activeSelf => isActiveSelf;

    public bool activeInHierarchy { get; private set; }

    internal bool ShouldBeActive()
    {
        if (isDestroyed || isParked || !isActiveSelf)
            return false;
        var parent = transform.parent;
        return parent is null || parent.gameObject.activeInHierarchy;
    }

    public void SetActive(bool active)
    {
        if (isActiveSelf == active)
            return;
        isActiveSelf = active;
        RefreshActivity();
    }

    /// <summary>Activates or deactivates this object and its children according to their flags and parents.</summary>
    internal void RefreshActivity()
    {
        var active = ShouldBeActive();
        if (active == activeInHierarchy)
            return;
        activeInHierarchy = active;
        // Components may add others, or deactivate this object, while they are activated.
        for (var i = 0; i < components.Count && activeInHierarchy == active; i++)
            World.Refresh(components[i]);
        for (var i = 0; i < transform.childCount && activeInHierarchy == active; i++)
            transform.GetChild(i).gameObject.RefreshActivity();
    }

    public T AddComponent<T>() where T : Component, new() => (T)Add(new T());

    /// <summary>Adds a component after its fields were set, so that they are available when it is created.</summary>
    public T AddComponent<T>(Action<T> set) where T : Component, new()
    {
        var component = new T();
        component.gameObject = this;
        set(component);
        return (T)Add(component);
    }

    public Component AddComponent(Type type) => Add((Component)Activator.CreateInstance(type, true)!);

    /// <summary>Adds an existing component, for example one read from data.</summary>
    public Component Add(Component component)
    {
        component.gameObject = this;
        component.lifeSteps = ComponentStepsOf.Type(component.GetType());
        components.Add(component);
        if (activeInHierarchy)
            World.Refresh(component);
        return component;
    }

    internal void RemoveComponent(Component component) => components.Remove(component);

    internal IReadOnlyList<Component> allComponents => components;

    public T? GetComponent<T>() where T : class
    {
        for (var i = 0; i < components.Count; i++)
            if (components[i] is T found && !components[i].isDestroyed)
                return found;
        return null;
    }

    public Component? GetComponent(Type type)
    {
        foreach (var component in components)
            if (type.IsInstanceOfType(component) && !component.isDestroyed)
                return component;
        return null;
    }

    public List<T> GetComponents<T>() where T : class
    {
        var found = new List<T>();
        GetComponents(found);
        return found;
    }

    /// <summary>Appends to an existing list, for code that runs every frame.</summary>
    public void GetComponents<T>(List<T> into) where T : class
    {
        for (var i = 0; i < components.Count; i++)
            if (components[i] is T match && !components[i].isDestroyed)
                into.Add(match);
    }

    /// <summary>From this object upwards, including inactive parents.</summary>
    public T? GetComponentInParent<T>() where T : class
    {
        for (Transform? at = transform; at is not null; at = at.parent)
            if (at.gameObject.GetComponent<T>() is { } found)
                return found;
        return null;
    }

    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !activeInHierarchy)
            return null;
        if (GetComponent<T>() is { } own)
            return own;
        for (var i = 0; i < transform.childCount; i++)
            if (transform.GetChild(i).gameObject.GetComponentInChildren<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    /// <summary>Of this object and all children, parents before children, siblings in order.</summary>
    public List<T> GetComponentsInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        GetComponentsInChildren(found, includeInactive);
        return found;
    }

    public void GetComponentsInChildren<T>(List<T> into, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !activeInHierarchy)
            return;
        GetComponents(into);
        for (var i = 0; i < transform.childCount; i++)
            transform.GetChild(i).gameObject.GetComponentsInChildren(into, includeInactive);
    }

    /// <summary>Calls a method by name on every component that has it, if any.</summary>
    public void SendMessage(string method, object? argument = null)
    {
        if (!activeInHierarchy)
            return;
        for (var i = 0; i < components.Count; i++)
            Messages.Call(components[i], method, argument);
    }

    public void SendMessageUpwards(string method, object? argument = null)
    {
        for (Transform? at = transform; at is not null; at = at.parent)
            at.gameObject.SendMessage(method, argument);
    }

    /// <summary>The names from the root to this object, for log messages.</summary>
    public string path => transform.parent is { } parent ? parent.gameObject.path + "/" + name : name;

    internal override void DestroyNow()
    {
        if (isDestroyed)
            return;
        isActiveSelf = false;
        RefreshActivity();
        // Destroying one child may destroy others.
        for (var i = transform.childCount - 1; i >= 0; i = Math.Min(i, transform.childCount) - 1)
            transform.GetChild(i).gameObject.DestroyNow();
        for (var i = components.Count - 1; i >= 0; i--)
            World.Retire(components[i]);
        transform.Detach();
        World.roots.Remove(this);
        isDestroyed = true;
        transform.isDestroyed = true;
    }
}
