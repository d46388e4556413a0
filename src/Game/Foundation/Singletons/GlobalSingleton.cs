namespace Hexbanner;

/// <summary>A singleton that isn't a component. It is created at its first use and lives until the program ends.</summary>
public abstract class GlobalSingleton<T> where T : GlobalSingleton<T>, new()
{
    protected static T? _current;

    public static T current => _current ?? Load();

    /// <summary>Creates the instance now instead of at its first use.</summary>
    public static void Initialize()
    {
        if (_current is null)
            Load();
    }

    protected static T Load()
    {
        if (_current is { } known)
            return known;
        // Stored first, because Awake may already use the current instance.
        var made = Register(new T());
        Templates.Outside<object?>(() =>
        {
            made.Awake();
            return null;
        });
        return made;
    }

    protected static T Register(T instance)
    {
        World.onReset += () => _current = null;
        return _current = instance;
    }

    protected virtual void DoAwake() { }

    protected virtual void Awake() => DoAwake();
}
