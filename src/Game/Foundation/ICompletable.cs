namespace Hexbanner;

/// <summary>Something that takes a while. A routine waits for it by yielding it.</summary>
public interface ICompletable : IWaitable
{
    bool IWaitable.isDone => IsCompleted;

    bool IsCompleted { get; }

    /// <summary>Holds a meaning only when it is completed.</summary>
    bool IsSuccess { get; }
}
