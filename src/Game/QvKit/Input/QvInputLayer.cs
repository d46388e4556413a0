namespace Hexbanner;

public enum QvInputLayerMode { CancelAll, LeaveGrabbed }

/// <summary>A priority for touches: they are offered to the frontmost layer first.</summary>
public sealed class QvInputLayer
{
    internal readonly List<QvTouchInfo> touches = [];

    /// <summary>A tap in the area that cancels the layer has ended since the last frame.</summary>
    internal bool gotCancelCheck;

    private Camera? _camera;
    private bool _canceled;
    private QvTouchInfo? hover;

    /// <summary>Which world positions the layer accepts; null accepts all.</summary>
    public Func<Vector2, bool>? AreaCheckDelegate;

    /// <summary>A tap at a position for which this is true cancels the layer, like the back key.</summary>
    public Func<Vector2, bool>? CancelCheckDelegate;

    public Func<bool>? CheckBlocksInputDelegate;
    public bool IsEnabled = true;
    public bool ReceiveCancel = true;

    internal QvInputLayer(QvInputManager manager, float z, Camera? camera)
    {
        Manager = manager;
        ZIndex = z;
        _camera = camera;
    }

    public QvInputManager? Manager { get; internal set; }

    public float ZIndex { get; internal set; }

    /// <summary>True in the frame in which the back key or a tap outside has reached this layer.</summary>
    public bool Canceled
    {
        get
        {
            Manager?.RefreshTouches();
            return _canceled;
        }
        set => _canceled = value;
    }

    /// <summary>The touches that began on the layer and are active in this frame, in their order.</summary>
    public IReadOnlyList<QvTouchInfo> Touches
    {
        get
        {
            Manager?.RefreshTouches();
            return touches;
        }
    }

    /// <summary>The mouse, when a touch at its position would reach this layer.</summary>
    public QvTouchInfo? Hover
    {
        get
        {
            Manager?.RefreshTouches();
            return hover;
        }
        set => hover = value;
    }

    /// <summary>Whether a touch has begun on the layer in this frame.</summary>
    public bool HasNewTouch()
    {
        foreach (var touch in Touches)
            if (touch.State == QvTouchState.Began)
                return true;
        return false;
    }

    /// <summary>Converts pixels into world positions for this layer.</summary>
    public Camera? camera
    {
        get
        {
            if (_camera == null)
                _camera = Camera.main;
            return _camera;
        }
        internal set => _camera = value;
    }

    /// <summary>After a change of the scene this is the depth of the new camera, so that the order of the layers stays the same.</summary>
    internal float cameraDepth => camera?.depth ?? -1000;

    internal Vector2 ToWorld(Vector2 screenPoint)
    {
        if (camera is not { } shown)
            return screenPoint;
        var point = shown.ScreenToWorld(screenPoint);
        return new Vector2(point.X, point.Y);
    }

    internal bool Accepts(Vector2 screenPoint) =>
        IsEnabled && (AreaCheckDelegate is null || AreaCheckDelegate(ToWorld(screenPoint)));

    internal void Clear()
    {
        AreaCheckDelegate = null;
        CancelCheckDelegate = null;
        CheckBlocksInputDelegate = null;
        gotCancelCheck = false;
        Canceled = false;
        IsEnabled = false;
        touches.Clear();
        Manager = null;
        _camera = null;
        Hover = null;
    }
}
