namespace Hexbanner;

/// <summary>Keeps JSON documents by name. An answer may take a while to come.</summary>
public abstract class SaveStorage
{
    public abstract SaveStorageReadResult Read(string name);

    public abstract SaveStorageWriteResult Write<T>(string name, Action<T, JsonWriter> writer, T data);

    public abstract SaveStorageWriteResult Delete(string name);
}

/// <summary>Whoever asked for it disposes it when he has read it.</summary>
public abstract class SaveStorageReadResult : ICompletable, IDisposable
{
    public abstract bool IsCompleted { get; }
    public abstract bool IsSuccess { get; }

    /// <summary>The document, if there is one. A damaged one fails here.</summary>
    public abstract JsonTokenizer? Data { get; }

    public bool disposed { get; private set; }

    public virtual void Dispose()
    {
        disposed = true;
        GC.SuppressFinalize(this);
    }

    /// <summary>Keeps a document that nobody can read out of the way. The next read gets the one before it, if there is one.</summary>
    public virtual void SetAside(string reason) { }
}

public abstract class SaveStorageWriteResult : ICompletable
{
    public abstract bool IsCompleted { get; }
    public abstract bool IsSuccess { get; }
}
