namespace Hexbanner;

public enum QvButtonState { Unknown, Normal, Pressed, Disabled, Hover }

/// <summary>The base of all buttons. A tap is a touch that begins and ends in the area, whatever its duration and path.</summary>
public abstract class QvButtonBase : Component, IQvOpacityControllable, IQvOutlined
{
    public QvAudioClipAlias? TapSound;

    /// <summary>In local units.</summary>
    public Rect TouchArea;

    /// <summary>A single handler, set by the screen.</summary>
    public Action<QvButtonBase>? Tap;

    /// <summary>Calls "OnButton" + name + "Tap" on this object and its parents.</summary>
    public bool SendMessageOnTap;

    /// <summary>The button is also triggered by the back key or a tap outside the popup.</summary>
    public bool TriggerOnCancel;

    public bool IsEnabled = true;

    /// <summary>False disables the button without changing its appearance.</summary>
    public bool ShouldReceiveInput = true;

    // Custom data for tap handlers.
    public int Index;
    public string? Tag;
    public GameObject? ObjectReference;
    public Component? ComponentReference;

    protected QvTouchInfo? currentTouch;
    protected bool _parentEnabled = true;
    private QvInputLayer? _touchLayer;
    private QvSound? _sound;
    private Rect _rect;
    private int _lastRect = -1;

    /// <summary>True in the frame in which the button was triggered.</summary>
    public bool fireAction
    {
        get
        {
            isPolled = true;
            return field;
        }
        set;
    }

    /// <summary>Another component reads <see cref="fireAction"/>, so that the button needs no handler.</summary>
    internal bool isPolled { get; set; }

    /// <summary>The layer of the nearest touch area above the button, or the ground layer.</summary>
    public QvInputLayer TouchLayer
    {
        get => _touchLayer ??= TouchAreas.FindTouchLayer(this);
        set => _touchLayer = value;
    }

    /// <summary>The button's node in the opacity tree: invisible buttons can't be tapped.</summary>
    protected abstract QvOpacityController? opacityNode { get; }

    protected internal bool isActive => IsEnabled && _parentEnabled && ShouldReceiveInput;

    /// <summary>Its opacity node isn't fully transparent.</summary>
    internal bool isVisible => _parentEnabled;

    protected bool isCancelled => TriggerOnCancel && isActive && TouchLayer.Canceled;

    protected bool isTouchInside => currentTouch is not null && CheckPosition(currentTouch.Position);

    /// <summary>The area is computed once per frame: moving the button within a frame has no effect.</summary>
    public bool CheckPosition(Vector2 point)
    {
        if (_lastRect != Time.frameCount)
        {
            _lastRect = Time.frameCount;
            _rect = transform.AreaInWorld(TouchArea).Upright();
        }
        return _rect.Contains(point);
    }

    public void DoTap()
    {
        if (!IsEnabled)
            return;
        if (_sound is not null)
            QvSoundManager.current.PlaySound(_sound);
        else
            QvSoundManager.current.PlaySound(TapSound);
        Tap?.Invoke(this);
        if (SendMessageOnTap)
            SendMessageUpwards($"OnButton{name}Tap", this);
    }

    public virtual void ControllerOpacityChanged(float value) => _parentEnabled = value > 0;

    public void DrawOutline() => QvGizmos.DrawBox(
        transform.AreaInWorld(TouchArea), IsEnabled ? Color.Hex("#FFE000") : Color.Hex("#808080"));

    /// <summary>Shows or hides all renderers of the button.</summary>
    public void EnableRenderers(bool value)
    {
        foreach (var renderer in GetComponentsInChildren<Renderer>(true))
            renderer.enabled = value;
    }

    protected override void WhenCreated()
    {
        if (TapSound != null)
            _sound = QvSoundManager.current.RequestSound(TapSound.SoundAlias);
    }

    protected override void WhenStarted()
    {
        if (opacityNode != null)
            opacityNode.Register(this);
    }

    /// <summary>Otherwise a touch that ends while the button is disabled would count as a tap later.</summary>
    protected override void WhenDisabled() => ReleaseTouch();

    protected override void WhenDestroyed()
    {
        if (opacityNode != null)
            opacityNode.Unregister(this);
        Tap = null;
        QvSoundManager.current.ReleaseSound(_sound);
    }

    protected void Fire()
    {
        fireAction = true;
        QvInputManager.current.ReportPressedButton();
        DoTap();
    }

    protected void ReleaseTouch()
    {
        currentTouch?.Release();
        currentTouch = null;
    }

    /// <summary>Captures the latest touch that has just begun in the area.</summary>
    protected bool FindTouch(bool exclusive = false)
    {
        var touches = TouchLayer.Touches;
        for (var i = touches.Count - 1; i >= 0; i--)
        {
            if (touches[i].State != QvTouchState.Began || !CheckPosition(touches[i].Position))
                continue;
            currentTouch = exclusive ? touches[i].RetainExclusive() : touches[i].Retain();
            return currentTouch is not null;
        }
        return false;
    }
}
