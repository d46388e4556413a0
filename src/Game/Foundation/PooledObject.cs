namespace Hexbanner;

/// <summary>A reference-counted object.</summary>
public interface IRefCountObject
{
    IRefCountObject Retain();
    void Release();
}

/// <summary>
/// A reference-counted object from an object pool: the last <see cref="Release"/> cleans it up and returns it to the pool of its
/// class. <typeparamref name="Data"/> is passed to <see cref="Initialize"/> when it is taken out again.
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

    /// <summary>Releases one reference with the next update, often still in this frame. Retain the object to use it later.</summary>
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
