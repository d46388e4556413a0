/*
 * Keeps one component per type T in a static field and fills it at the first access or when such a
 * component is created, whichever comes first. Both ways end in WhenCreated, which registers the
 * instance and then calls DoAwake. WhenDestroyed empties the field, so the next access searches or
 * creates again.
 */
namespace Hexbanner;

/// <summary>A singleton component of the current scene: found there, or created at its first use.</summary>
public abstract class AutoSingletonBehaviour<T> : Component where T : AutoSingletonBehaviour<T>, new()
{
    private static T? _current;

    private bool awaken;
    private bool ownsObject;

    public static T current
    {
        get => _current != null ? _current : Load();
        set => _current = value;
    }

    protected static T Load() => Templates.Outside(() =>
    {
        var instance = FindObjectOfType<T>();
        if (instance == null)
        {
            var parent = SingletonRecovery.GetAutoSingletonContainer();
            instance = new GameObject(typeof(T).Name, parent).AddComponent<T>();
            instance.gameObject.name = instance.ResolveObjectName();
            instance.ownsObject = true;
        }
        // A component found in the scene may not have been set up yet; if it has, awaken makes
        // this call do nothing.
        instance.WhenCreated();
        return instance;
    });

    protected virtual void DoAwake() { }

    protected virtual void DoDestroy() { }

    protected virtual string ResolveObjectName() => typeof(T).Name;

    protected sealed override void WhenCreated()
    {
        if (awaken)
            return;
        awaken = true;
        if (_current != null && _current != this)
        {
            // A duplicate takes its game object along only if Load made that object; otherwise the
            // object's other components stay.
            Destroy(ownsObject ? gameObject : this);
            return;
        }
        _current = (T)this;
        DoAwake();
    }

    protected sealed override void WhenDestroyed()
    {
        // A duplicate that goes away must neither clear the registered instance nor run DoDestroy,
        // since its DoAwake never ran.
        if (!ReferenceEquals(_current, this))
            return;
        _current = null;
        DoDestroy();
    }
}
