namespace Hexbanner;

/// <summary>A component that a scene has once or not at all. It is looked up, never created.</summary>
public abstract class SingletonBehaviour<T> : Component where T : SingletonBehaviour<T>
{
    private static T? _current;

    private bool awaken;

    /// <summary>Equals null if the scene has no such component.</summary>
    public static T current
    {
        get => _current != null ? _current : Load()!;
        set => _current = value;
    }

    protected static T? Load()
    {
        var found = FindObjectOfType<T>();
        if (found == null)
            return null;
        found.WhenCreated();
        return found;
    }

    protected virtual void DoAwake() { }

    protected virtual void DoDestroy() { }

    protected sealed override void WhenCreated()
    {
        if (awaken)
            return;
        awaken = true;
        _current = (T)this;
        DoAwake();
    }

    protected sealed override void WhenDestroyed()
    {
        if (!ReferenceEquals(_current, this))
            return;
        _current = null;
        DoDestroy();
    }
}
