namespace Hexbanner;

/// <summary>A global manager whose helper component can outlive it and bring it back.</summary>
public abstract class GlobalSingletonWithBehaviour<T, THelper> : GlobalSingleton<T>
    where T : GlobalSingletonWithBehaviour<T, THelper>, new()
    where THelper : GlobalSingletonHelper<T, THelper>, new()
{
    protected THelper _helper = null!;

    public bool isDestroyed { get; private set; }

    /// <summary>The name of the helper's object; some messages from outside are addressed to it.</summary>
    protected virtual string ResolveHelperName() => typeof(T).Name;

    protected virtual void DoDestroy() { }

    protected internal virtual void Save(THelper helper) { }

    protected internal virtual void Load(THelper helper) => DoAwake();

    protected override void Awake()
    {
        _helper = SingletonRecovery.MakeHelperObject(ResolveHelperName()).AddComponent<THelper>();
        _helper.Configure((T)this);
        base.Awake();
    }

    /// <summary>The current manager, or a new one around a helper that survived the old one.</summary>
    public static T Recover(THelper helper)
    {
        if (_current is { } known)
            return known;
        var made = Remember(new T());
        made._helper = helper;
        made.Load(helper);
        return made;
    }

    public void Destroy()
    {
        if (isDestroyed)
            return;
        isDestroyed = true;
        DoDestroy();
    }
}

public abstract class GlobalSingletonHelper<T, THelper> : Component, ISingletonRecovery
    where T : GlobalSingletonWithBehaviour<T, THelper>, new()
    where THelper : GlobalSingletonHelper<T, THelper>, new()
{
    private bool _isConfigured;
    protected T? _singleton;

    void ISingletonRecovery.Save() => _singleton?.Save((THelper)this);

    void ISingletonRecovery.Load() => _singleton ??= GlobalSingletonWithBehaviour<T, THelper>.Recover((THelper)this);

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
