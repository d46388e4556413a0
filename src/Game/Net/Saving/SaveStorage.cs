namespace Hexbanner;

/// <summary>Stores JSON documents by name. Implementations may be asynchronous.</summary>
public abstract class SaveStorage
{
    /// <exception cref="IOException">The document exists, but can't be read at the moment.</exception>
    /// <exception cref="UnauthorizedAccessException">Only another user may read it.</exception>
    public abstract SaveStorageReadResult Read(string name);

    public abstract SaveStorageWriteResult Write<T>(string name, Action<T, JsonWriter> writer, T data);

    public abstract SaveStorageWriteResult Delete(string name);
}

/// <summary>The caller disposes of it after reading.</summary>
public abstract class SaveStorageReadResult : ICompletable, IDisposable
{
    public abstract bool IsCompleted { get; }
    public abstract bool IsSuccess { get; }

    /// <summary>The document, or null if there is none. Throws for a damaged one.</summary>
    public abstract JsonTokenizer? Data { get; }

    public bool disposed { get; private set; }

    public virtual void Dispose()
    {
        disposed = true;
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Moves an unreadable document out of the way. The next read returns the previous version, if there is one.
    /// </summary>
    public virtual void SetAside(string reason) { }
}

public abstract class SaveStorageWriteResult : ICompletable
{
    public abstract bool IsCompleted { get; }
    public abstract bool IsSuccess { get; }
}
