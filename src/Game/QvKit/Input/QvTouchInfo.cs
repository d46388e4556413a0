namespace Hexbanner;

public enum QvTouchState { Began, Moved, Stationary, Ended, Canceled }

/// <summary>
/// One object's handle to a touch. Several objects can track the same touch until one of them captures it exclusively or cancels
/// it. A handle obtained by <see cref="Retain"/> must be returned with <see cref="Release"/> and not be used afterwards.
/// </summary>
public sealed class QvTouchInfo
{
    private static readonly Stack<QvTouchInfo> touchInfoPool = new();

    private bool Base;

    private QvTouchData? _data;

    /// <summary>The touch, updated for the current frame at the first access; null after the release.</summary>
    internal QvTouchData? Data
    {
        get
        {
            _data?.Layer?.Manager?.RefreshTouches();
            return _data;
        }
        private set => _data = value;
    }

    public Vector2 ScreenPosition => Data?.ScreenPosition ?? default;
    public Vector2 ScreenOrigin => _data?.ScreenOrigin ?? default;

    /// <summary>World coordinates of the camera that renders the layer.</summary>
    public Vector2 Position => Data?.Position ?? default;

    public Vector2 Origin => _data?.Origin ?? default;

    /// <summary>Also Canceled while another object has captured the touch.</summary>
    public QvTouchState State => Data is { Canceled: false } data && (data.Exclusive is null || data.Exclusive == this)
        ? data.State
        : QvTouchState.Canceled;

    public bool IsExclusive => Data is not null && Data.Exclusive == this;

    public bool IsRetainedExclusive => Data?.Exclusive is not null;

    /// <summary>The input manager's own handle, which is listed by the layer.</summary>
    internal static QvTouchInfo Init(QvTouchId fingerId) => Take(QvTouchData.Take(fingerId), true);

    private static QvTouchInfo Take(QvTouchData data, bool isBase)
    {
        var info = touchInfoPool.TryPop(out var idle) ? idle : new QvTouchInfo();
        info.Data = data;
        info.Base = isBase;
        data.RetainCount++;
        return info;
    }

    /// <summary>A new handle, or null when the touch is captured exclusively.</summary>
    public QvTouchInfo? Retain() => Data is null || IsRetainedExclusive ? null : Take(Data, false);

    /// <summary>The same, but captures the touch exclusively.</summary>
    public QvTouchInfo? RetainExclusive()
    {
        var info = Retain();
        info?.UpgradeToExclusive();
        return info;
    }

    /// <summary>False when the touch is already captured.</summary>
    public bool UpgradeToExclusive()
    {
        if (Data is null || IsRetainedExclusive)
            return false;
        Data.Exclusive = this;
        return true;
    }

    /// <summary>All handles report Canceled from now on.</summary>
    public void Cancel()
    {
        if (Data is not null)
            Data.Canceled = true;
    }

    public void Release()
    {
        if (Base)
            Log.Warning("Can't release base touch");
        else
            ReturnToPool();
    }

    internal void ReturnToPool()
    {
        if (Data is not { } data)
            return;
        Data = null;
        Base = false;
        if (data.Exclusive == this)
            data.Exclusive = null;
        if (--data.RetainCount == 0)
            data.Free();
        touchInfoPool.Push(this);
    }
}
