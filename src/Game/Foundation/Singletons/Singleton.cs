/*
 * Holds one plain object per T, made when current or Initialize first needs it. Awake, not the
 * constructor, registers an instance, so code that constructs one directly must call Awake too.
 * World.onReset drops the instance.
 */
namespace Hexbanner;

/// <summary>A singleton that may also be constructed directly; only the first instance becomes current.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    protected static bool destroyed;
    private static T? _current;

    private bool awaken;

    public static T current => _current is not null || destroyed ? _current! : Load();

    public static void Initialize()
    {
        if (_current is null && !destroyed)
            _current = Load();
    }

    protected static T Load()
    {
        var made = new T();
        made.Awake();
        return made;
    }

    public void Awake()
    {
        if (awaken)
            return;
        awaken = true;
        // A later instance stays unregistered, and Awake doesn't call its DoAwake.
        if (_current is not null)
            return;
        _current = (T)this;
        World.onReset += () => _current = null;
        DoAwake();
    }

    protected virtual void DoAwake() { }
}
