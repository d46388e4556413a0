namespace Hexbanner;

/// <summary>Lives as long as somebody holds a reference to it.</summary>
public interface IRefCountObject
{
    IRefCountObject Retain();
    void Release();
}

/// <summary>
/// A short-lived object that is used again: the last <see cref="Release"/> cleans it up and puts it into
/// the pool of its class. <typeparamref name="Data"/> is what it is set up with when it is taken out.
/// </summary>
public abstract class PooledObject<T, Data> : IRefCountObject where T : PooledObject<T, Data>, new()
{
    private const int PoolSize = 5;

    private static readonly Stack<T> Pool = new(PoolSize);

    private int _refCount;

    protected static T AcquireInternal(Data data)
    {
        var instance = Pool.TryPop(out var idle) ? idle : new T();
        instance._refCount = 1;
        instance.Initialize(data);
        return instance;
    }

    IRefCountObject IRefCountObject.Retain() => Retain();

    public T Retain()
    {
        CheckHeld();
        _refCount++;
        return (T)this;
    }

    public virtual void Release()
    {
        CheckHeld();
        if (--_refCount > 0)
            return;
        Cleanup();
        if (Pool.Count < PoolSize)
            Pool.Push((T)this);
    }

    /// <summary>Gives one reference back at the end of this frame.</summary>
    public T AutoRelease()
    {
        AutoReleaseManager.current.Register(this);
        return (T)this;
    }

    protected virtual void Initialize(Data data) { }

    /// <summary>Undoes what <see cref="Initialize"/> and use left behind: the next user gets the same instance.</summary>
    protected virtual void Cleanup() { }

    private void CheckHeld()
    {
        if (_refCount == 0)
            throw new InvalidOperationException("Object is already released");
    }
}
