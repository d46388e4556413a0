namespace Hexbanner;

/// <summary>A manager that is no component: made at the first use, there until the end.</summary>
public abstract class GlobalSingleton<T> where T : GlobalSingleton<T>, new()
{
    protected static T? _current;

    public static T current => _current ?? Load();

    /// <summary>Makes the instance now, at a moment that suits the caller.</summary>
    public static void Initialize()
    {
        if (_current is null)
            Load();
    }

    protected static T Load()
    {
        if (_current is { } known)
            return known;
        // Stored first: what runs in Awake may already ask for the current instance.
        var made = Remember(new T());
        Templates.Outside<object?>(() =>
        {
            made.Awake();
            return null;
        });
        return made;
    }

    protected static T Remember(T instance)
    {
        World.forgotten += () => _current = null;
        return _current = instance;
    }

    protected virtual void DoAwake() { }

    protected virtual void Awake() => DoAwake();
}
