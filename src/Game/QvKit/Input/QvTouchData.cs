namespace Hexbanner;

/// <summary>The state of one touch, shared by all objects that track it.</summary>
internal sealed class QvTouchData
{
    private static readonly Stack<QvTouchData> touchDataPool = new();

    public QvTouchId FingerId;
    public QvTouchState State;
    public Vector2 ScreenPosition;
    public Vector2 ScreenOrigin;

    /// <summary>World coordinates of the camera of <see cref="Layer"/>.</summary>
    public Vector2 Position;

    public Vector2 Origin;
    public QvInputLayer? Layer;
    public bool Canceled;
    public CancelTap Cancellable;
    public int RetainCount;

    /// <summary>The object that has captured the touch exclusively.</summary>
    public QvTouchInfo? Exclusive;

    /// <summary>The progress of a tap on the area that cancels a layer.</summary>
    public enum CancelTap { None, Began, Ended }

    public static QvTouchData Take(QvTouchId fingerId)
    {
        var data = touchDataPool.TryPop(out var idle) ? idle : new QvTouchData();
        data.FingerId = fingerId;
        data.State = QvTouchState.Began;
        return data;
    }

    public void MoveTo(Vector2 screenPosition)
    {
        ScreenPosition = screenPosition;
        if (Layer is not null)
            Position = Layer.ToWorld(screenPosition);
    }

    /// <summary>A tap that wasn't captured cancels the layer, if it was in the area for that.</summary>
    public void Free()
    {
        if (Cancellable == CancelTap.Ended && !Canceled && Layer is not null)
            Layer.gotCancelCheck = true;
        Layer = null;
        Exclusive = null;
        Canceled = false;
        Cancellable = CancelTap.None;
        touchDataPool.Push(this);
    }
}
