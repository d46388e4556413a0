namespace Hexbanner.Engine;

/// <summary>A resource on its way; yield it to wait, then read <see cref="asset"/> (null when there is none).</summary>
public sealed class ResourceRequest<T> : IWaitable where T : class
{
    private Func<T?>? finish;
    private readonly Task? preparing;
    private T? found;

    internal ResourceRequest(Task? preparing, Func<T?> finish)
    {
        this.preparing = preparing;
        this.finish = finish;
    }

    public bool isDone => preparing is not { IsCompleted: false };

    /// <summary>Asked before it is done, this waits for it.</summary>
    public T? asset
    {
        get
        {
            if (finish is { } last)
            {
                finish = null;
                found = last();
            }
            return found;
        }
    }
}
