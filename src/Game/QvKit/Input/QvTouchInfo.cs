namespace Hexbanner;

public enum QvTouchState { Began, Moved, Stationary, Ended, Canceled }

/// <summary>
/// One holder's view of a touch. Others may hold it too, until one of them owns or cancels it. Who got it by
/// <see cref="Retain"/> must <see cref="Release"/> it, and not look at it afterwards.
/// </summary>
public sealed class QvTouchInfo
{
    private static readonly Stack<QvTouchInfo> touchInfoPool = new();

    private bool Base;

    private QvTouchData? _data;

    /// <summary>Where the finger is in this frame, whoever looks first; null after the release.</summary>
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

    /// <summary>In the world of the camera that shows the layer.</summary>
    public Vector2 Position => Data?.Position ?? default;

    public Vector2 Origin => _data?.Origin ?? default;

    /// <summary>Canceled also while another holder owns the touch.</summary>
    public QvTouchState State => Data is { Canceled: false } data && (data.Exclusive is null || data.Exclusive == this)
        ? data.State
        : QvTouchState.Canceled;

    public bool IsExclusive => Data is not null && Data.Exclusive == this;

    public bool IsRetainedExclusive => Data?.Exclusive is not null;

    /// <summary>The view of the input manager itself, which the layer lists.</summary>
    internal static QvTouchInfo Init(QvTouchId fingerId) => Take(QvTouchData.Take(fingerId), true);

    private static QvTouchInfo Take(QvTouchData data, bool isBase)
    {
        var info = touchInfoPool.TryPop(out var idle) ? idle : new QvTouchInfo();
        info.Data = data;
        info.Base = isBase;
        data.RetainCount++;
        return info;
    }

    /// <summary>A view of one's own, or null when somebody owns the touch.</summary>
    public QvTouchInfo? Retain() => Data is null || IsRetainedExclusive ? null : Take(Data, false);

    /// <summary>The same for who wants the touch alone.</summary>
    public QvTouchInfo? RetainExclusive()
    {
        var info = Retain();
        info?.UpgradeToExclusive();
        return info;
    }

    /// <summary>False when somebody owns the touch already.</summary>
    public bool UpgradeToExclusive()
    {
        if (Data is null || IsRetainedExclusive)
            return false;
        Data.Exclusive = this;
        return true;
    }

    /// <summary>Every holder reads Canceled from now on.</summary>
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
            GiveBack();
    }

    internal void GiveBack()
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
