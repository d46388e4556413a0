/*
 * Keeps one component per T in a static field, and finds or creates it when current is first read.
 * Load ends in WhenCreated, which registers the instance, subscribes to World.onReset and calls
 * DoAwake. WhenDestroyed sets the destroyed flag, after which current hands out the old reference
 * instead of loading, until World.onReset clears both fields.
 */
namespace Hexbanner;

/// <summary>
/// A singleton component that survives changes of the scene: found in the scene, or created at its first use. After its
/// destruction it isn't created again.
/// </summary>
public abstract class GlobalSingletonBehaviour<T> : Component where T : GlobalSingletonBehaviour<T>, new()
{
    private static bool destroyed;
    private static T _current = null!;

    private bool awaken;

    /// <summary>Equals null after its destruction.</summary>
    public static T current
    {
        get => _current != null || destroyed ? _current! : Load();
        set => _current = value;
    }

    public static void Initialize()
    {
        if (_current == null && !destroyed)
            _current = Load();
    }

    protected static T Load() => Templates.Outside(() =>
    {
        var instance = FindObjectOfType<T>();
        if (instance == null)
        {
            var parent = SingletonRecovery.GetGlobalSingletonContainer();
            instance = new GameObject(typeof(T).Name, parent).AddComponent<T>();
        }
        instance.gameObject.name = instance.ResolveObjectName();
        // A found component may not have been set up yet, so this forces it; awaken turns a second
        // call into a no-op.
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
        // A duplicate takes its whole game object with it and skips DoAwake. Its own WhenDestroyed
        // then stops at the reference check, so it doesn't set destroyed.
        if (_current != null && _current != this)
        {
            Destroy(gameObject);
            return;
        }
        _current = (T)this;
        World.onReset += ClearInstances;
        DoAwake();
    }

    protected sealed override void WhenDestroyed()
    {
        if (!ReferenceEquals(_current, this))
            return;
        destroyed = true;
        DoDestroy();
    }

    private static void ClearInstances()
    {
        _current = null!;
        destroyed = false;
    }
}
