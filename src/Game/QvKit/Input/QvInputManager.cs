namespace Hexbanner;

public enum QvInputMode { Unknown, MouseAndKeyboard, Touch, Gamepad }

/// <summary>Reads other input devices once per frame, after the touches.</summary>
public interface IQvInputPlugin
{
    void Sync(QvInputManager manager);
}

/// <summary>
/// Reads the touches once per frame and assigns each new one to the frontmost layer that accepts its position. The back key and
/// taps outside a popup cancel the layer that they reach.
/// </summary>
public sealed partial class QvInputManager : GlobalSingleton2<QvInputManager, QvInputManagerHelper>
{
    /// <summary>Behind everything else, so that it only receives what no other layer accepts.</summary>
    private const float GroundZ = 1000;

    private readonly Queue<QvTouchInfo> removeTouchQueue = new();
    private readonly Dictionary<QvTouchId, QvTouchInfo> touches = [];
    private QvInputMode _oldMode;
    private Guid _oldHardwareGuid;

    // For sources that distinguish between mouse and touch.
    public static readonly QvTouchId MOUSE_CLICK = new(false, -1);
    public static readonly QvTouchId MOUSE_HOVER = new(false, -2);

    public readonly List<IQvInputPlugin> _plugins = [new MouseHover()];

    /// <summary>Called once per frame, after the plug-ins.</summary>
    public readonly List<Action<QvInputManager>> _syncDelegates = [];

    /// <summary>The current input device; set by the plug-ins.</summary>
    public QvInputMode _mode;

    /// <summary>Identifies one of several devices of the same kind; set by the plug-ins.</summary>
    public Guid _hardwareGuid;

    /// <summary>Arguments: the manager, the old and the new mode.</summary>
    public event Action<QvInputManager, QvInputMode, QvInputMode>? modeChanged;

    /// <summary>Arguments: the manager, the old and the new device.</summary>
    public event Action<QvInputManager, Guid, Guid>? hardwareChanged;

    /// <summary>The number of the frame for which the touches were read.</summary>
    public int SyncFrame { get; private set; } = -1;

    public QvInputManager()
    {
        groundLayer = new QvInputLayer(this, GroundZ, null);
        _layers.Add(groundLayer);
    }

    /// <summary>Call this to read the touches before the manager's own update in this frame.</summary>
    public void RefreshTouches()
    {
        if (SyncFrame != Time.frameCount)
            Sync();
    }

    protected override void DoAwake() =>
        _mode = Input.isTouchSupported ? QvInputMode.Touch : QvInputMode.MouseAndKeyboard;

    protected override QvInputManagerHelper AddHelper(GameObject helperObject) =>
        helperObject.AddComponent<QvInputManagerHelper>();

    private void Sync()
    {
        SyncFrame = Time.frameCount;
        while (removeTouchQueue.TryDequeue(out var ended))
            RemoveTouch(ended);
        for (var i = Input.touches.Count - 1; i >= 0; i--)
            SyncTouch(Input.touches[i]);
        PropagateCancel(Input.IsReleased(KeyCode.Escape));
        foreach (var plugin in _plugins)
            plugin.Sync(this);
        foreach (var callback in _syncDelegates)
            callback(this);
        if (_mode != _oldMode)
            ChangeMode();
        if (_hardwareGuid != _oldHardwareGuid)
            ChangeHardware();
    }

    private void ChangeMode()
    {
        var old = _oldMode;
        _oldMode = _mode;
        modeChanged?.Invoke(this, old, _mode);
    }

    private void ChangeHardware()
    {
        var old = _oldHardwareGuid;
        _oldHardwareGuid = _hardwareGuid;
        hardwareChanged?.Invoke(this, old, _hardwareGuid);
    }

    /// <summary>The back key only reaches the frontmost layer that handles it.</summary>
    private void PropagateCancel(bool isBackReleased)
    {
        for (var i = _layers.Count - 1; i >= 0; i--)
        {
            var layer = _layers[i];
            var isCancelling = layer.IsEnabled && layer.ReceiveCancel;
            layer.Canceled = isCancelling && (layer.gotCancelCheck || isBackReleased);
            layer.gotCancelCheck = false;
            isBackReleased &= !isCancelling;
        }
    }

    private void SyncTouch(Touch touch)
    {
        var id = new QvTouchId(true, touch.fingerId);
        if (touch.phase == TouchPhase.Began && touch.isDirect)
            BeginTouch(id, touch.position);
        else if (touches.TryGetValue(id, out var known) && known.Data is { } data)
            ContinueTouch(touch, known, data);
    }

    private void BeginTouch(QvTouchId id, Vector2 screenPoint)
    {
        if (touches.TryGetValue(id, out var forgotten) && forgotten.Data is { } old)
        {
            old.State = QvTouchState.Canceled;
            removeTouchQueue.Enqueue(forgotten);
        }
        _mode = QvInputMode.Touch;
        var info = QvTouchInfo.Init(id);
        if (GetLayer(screenPoint) is not { } layer || IsStrayClick(screenPoint, layer))
        {
            info.ReturnToPool();
            return;
        }
        var data = info.Data!;
        data.Layer = layer;
        data.MoveTo(screenPoint);
        data.ScreenOrigin = data.ScreenPosition;
        data.Origin = data.Position;
        if (layer.CancelCheckDelegate is { } cancels && cancels(data.Position))
            data.Cancellable = QvTouchData.CancelTap.Began;
        layer.touches.Add(info);
        touches[id] = info;
    }

    private void ContinueTouch(Touch touch, QvTouchInfo info, QvTouchData data)
    {
        if (touch.phase == TouchPhase.Stationary)
        {
            data.State = QvTouchState.Stationary;
            return;
        }
        data.MoveTo(touch.position);
        data.State = touch.phase switch
        {
            TouchPhase.Ended => QvTouchState.Ended,
            TouchPhase.Canceled => QvTouchState.Canceled,
            _ => QvTouchState.Moved,
        };
        if (data.State != QvTouchState.Canceled)
            _mode = QvInputMode.Touch;
        if (data.State == QvTouchState.Moved)
            return;
        if (data.State == QvTouchState.Ended)
            CheckCancelTap(data);
        removeTouchQueue.Enqueue(info);
    }

    private static void CheckCancelTap(QvTouchData data)
    {
        if (data.Cancellable == QvTouchData.CancelTap.Began && data.Exclusive is null
            && data.Layer?.CancelCheckDelegate is { } cancels && cancels(data.Position))
            data.Cancellable = QvTouchData.CancelTap.Ended;
    }

    private void RemoveTouch(QvTouchInfo info)
    {
        if (info.Data is not { } data)
            return;
        data.Layer?.touches.Remove(info);
        // The same finger may have started a new touch meanwhile.
        if (touches.GetValueOrDefault(data.FingerId) == info)
            touches.Remove(data.FingerId);
        info.ReturnToPool();
    }
}

/// <summary>Updates the manager in frames in which nothing else has requested the touches.</summary>
public sealed class QvInputManagerHelper : GlobalSingletonHelper2<QvInputManager, QvInputManagerHelper>
{
    protected override void EachFrame() => _singleton!.RefreshTouches();
}
