namespace Hexbanner;

/// <summary>A global singleton whose helper component can survive it and then restores it.</summary>
public abstract class GlobalSingletonWithBehaviour<T, THelper> : GlobalSingleton2<T, THelper>
    where T : GlobalSingletonWithBehaviour<T, THelper>, new()
    where THelper : GlobalSingletonHelper<T, THelper>, new()
{
    protected internal virtual void Save(THelper helper) { }

    protected internal virtual void Load(THelper helper) => DoAwake();

    protected sealed override THelper AddHelper(GameObject helperObject) => helperObject.AddComponent<THelper>();

    /// <summary>The current instance, or a new one with the helper that survived the old one.</summary>
    public static T Recover(THelper helper)
    {
        if (_current is { } known)
            return known;
        var made = Register(new T());
        made._helper = helper;
        made.Load(helper);
        return made;
    }
}

public abstract class GlobalSingletonHelper<T, THelper> : GlobalSingletonHelper2<T, THelper>, ISingletonRecovery
    where T : GlobalSingletonWithBehaviour<T, THelper>, new()
    where THelper : GlobalSingletonHelper<T, THelper>, new()
{
    void ISingletonRecovery.Save() => _singleton?.Save((THelper)this);

    void ISingletonRecovery.Load() => _singleton ??= GlobalSingletonWithBehaviour<T, THelper>.Recover((THelper)this);
}
