namespace Hexbanner.Engine;

/// <summary>
/// A resource that is being loaded; yield it to wait, then read <see cref="asset"/> (null if it doesn't exist).
/// </summary>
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

    /// <summary>Blocks if the resource isn't loaded yet.</summary>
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
