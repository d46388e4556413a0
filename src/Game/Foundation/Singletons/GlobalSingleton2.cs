namespace Hexbanner;

/// <summary>
/// A global singleton with a helper component, on which it runs coroutines and receives callbacks of the engine.
/// </summary>
public abstract class GlobalSingleton2<T, THelper> : GlobalSingleton<T>
    where T : GlobalSingleton2<T, THelper>, new()
    where THelper : GlobalSingletonHelper2<T, THelper>
{
    protected THelper _helper = null!;

    public bool isDestroyed { get; private set; }

    /// <summary>The name of the helper's game object. Native plugins send their messages to it.</summary>
    protected virtual string ResolveHelperName() => typeof(T).Name;

    protected abstract THelper AddHelper(GameObject helperObject);

    protected virtual void DoDestroy() { }

    protected override void Awake()
    {
        _helper = AddHelper(SingletonRecovery.MakeHelperObject(ResolveHelperName()));
        _helper.Configure((T)this);
        base.Awake();
    }

    public void Destroy()
    {
        if (isDestroyed)
            return;
        isDestroyed = true;
        DoDestroy();
    }
}

public abstract class GlobalSingletonHelper2<T, THelper> : Component
    where T : GlobalSingleton2<T, THelper>, new()
    where THelper : GlobalSingletonHelper2<T, THelper>
{
    private bool _isConfigured;
    protected T? _singleton;

    /// <summary>The singleton that this component belongs to.</summary>
    /// <exception cref="InvalidOperationException">It doesn't exist yet, or was destroyed.</exception>
    protected T owner => _singleton ?? throw new InvalidOperationException($"{GetType()} has no singleton.");

    public virtual void Configure(T singleton)
    {
        _singleton = singleton;
        _isConfigured = true;
    }

    protected override void WhenEnabled()
    {
        if (_isConfigured && _singleton is null)
            Destroy(gameObject);
    }

    protected override void WhenDestroyed()
    {
        _singleton?.Destroy();
        _singleton = null;
    }
}
