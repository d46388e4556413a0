namespace Hexbanner;

/// <summary>An asynchronous operation. A coroutine waits for it by yielding it.</summary>
public interface ICompletable : IWaitable
{
    bool IWaitable.isDone => IsCompleted;

    bool IsCompleted { get; }

    /// <summary>Only valid once the operation is completed.</summary>
    bool IsSuccess { get; }
}
