namespace Hexbanner;

/// <summary>
/// A button rendered by the sprite on its object. Sprite names for other states default to the normal one with the suffixes
/// "_tap", "_hover" and "_disabled".
/// </summary>
public class QvSpriteButton : QvButtonBase
{
    public QvOpacityController? OpacityController;
    public string NormalState = "";
    public string PressedState = "";
    public string HoverState = "";
    public string DisabledState = "";

    /// <summary>Notifies the other components of the object of each state.</summary>
    public bool SendStateMessages;

    private bool _supportsDisable;
    private bool _isEnabled;
    private bool _keepPressed;

    public QvSprite visual { get; private set; }

    public QvButtonState state { get; private set; }

    protected override QvOpacityController? opacityNode => OpacityController;

    /// <summary>Keeps the pressed appearance until it is set to false, for example for the selected tab.</summary>
    public bool keepPressed
    {
        get => _keepPressed;
        set
        {
            if (_keepPressed == value)
                return;
            _keepPressed = value;
            if (value)
                ApplyState(state);
            else if (state == QvButtonState.Pressed)
                RemovePressed();
        }
    }

    /// <summary>As <see cref="ChangeState"/>, but a button with <see cref="keepPressed"/> stays pressed.</summary>
    public void ApplyState(QvButtonState newState) =>
        ChangeState(_keepPressed && newState is QvButtonState.Normal or QvButtonState.Hover
            ? QvButtonState.Pressed
            : newState);

    /// <summary>Does nothing while a touch still holds the button down.</summary>
    public void RemovePressed()
    {
        if (!isTouchInside)
            ApplyState(QvButtonState.Normal);
    }

    public void ChangeState(QvButtonState newState)
    {
        if (newState == state)
            return;
        var old = state;
        state = newState;
        if (newState == QvButtonState.Pressed)
            visual.TryPlay(PressedState);
        else if (newState == QvButtonState.Disabled && _supportsDisable)
            visual.TryPlay(DisabledState);
        else if (newState == QvButtonState.Hover && visual.HasSprite(HoverState))
            visual.TryPlay(HoverState);
        else if (newState == QvButtonState.Normal || old != QvButtonState.Normal)
            visual.TryPlay(NormalState);
        if (SendStateMessages)
            ButtonMessages.Announce(this, old, newState);
    }

    /// <summary>
    /// Changes the sprites of the button immediately. States without a sprite of their own show the normal one; if that is unknown, the
    /// button is cleared.
    /// </summary>
    public void ChangeSprite(string? normal, string? pressed = null, string? hover = null, string? disabled = null)
    {
        NormalState = normal ?? "";
        PressedState = pressed ?? "";
        HoverState = hover ?? "";
        DisabledState = disabled ?? "";
        FillStateNames();
        var shown = state switch
        {
            QvButtonState.Hover => HoverState,
            QvButtonState.Disabled => DisabledState,
            QvButtonState.Pressed => PressedState,
            _ => NormalState,
        };
        visual.Play(visual.HasSprite(shown) ? shown : NormalState);
        if (state == QvButtonState.Hover)
            ChangeState(QvButtonState.Normal);
    }

    /// <summary>Scales both the sprite and the touch area.</summary>
    public void ChangeScale(Vector2 scale)
    {
        visual.scale = scale;
        TouchArea = visual.GetSpriteArea();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        visual = GetComponent<QvSprite>()!;
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        if (NormalState == "")
            NormalState = visual.startSprite;
        FillStateNames();
        _supportsDisable = visual.HasSprite(DisabledState);
        _isEnabled = IsEnabled;
        ApplyState(IsEnabled ? QvButtonState.Normal : QvButtonState.Disabled);
    }

    protected override void EachFrame()
    {
        fireAction = false;
        if (!isActive)
            ReleaseTouch();
        QvButtonState? next = null;
        if (IsEnabled != _isEnabled)
        {
            _isEnabled = IsEnabled;
            next = IsEnabled ? QvButtonState.Normal : QvButtonState.Disabled;
        }
        if (!IsEnabled)
        {
            if (next is not null)
                ChangeState(QvButtonState.Disabled);
            return;
        }
        var fire = isCancelled;
        next = FollowTouch(ref fire) ?? next;
        if (isActive && currentTouch is null && FindTouch())
            next = QvButtonState.Pressed;
        if (fire)
            Fire();
        if (fire && !IsEnabled)
        {
            _isEnabled = false;
            next = QvButtonState.Disabled;
        }
        if ((next ?? FollowPointer()) is { } reached)
            ApplyState(reached);
    }

    /// <summary>
    /// The state while no touch holds the button. It also resets a button that was blocked or hidden while it was pressed.
    /// </summary>
    private QvButtonState? FollowPointer()
    {
        if (currentTouch is not null)
            return null;
        return isActive && TouchLayer.Hover is { } mouse && CheckPosition(mouse.Position)
            ? QvButtonState.Hover
            : QvButtonState.Normal;
    }

    /// <summary>The state according to the captured touch; null when it doesn't change.</summary>
    private QvButtonState? FollowTouch(ref bool fire)
    {
        switch (currentTouch?.State)
        {
            case QvTouchState.Moved:
                return isTouchInside ? QvButtonState.Pressed : QvButtonState.Normal;
            case QvTouchState.Ended:
                if (isTouchInside)
                {
                    currentTouch.Cancel();
                    fire = true;
                }
                ReleaseTouch();
                return QvButtonState.Normal;
            case QvTouchState.Canceled:
                ReleaseTouch();
                return QvButtonState.Normal;
            default:
                return null;
        }
    }

    private void FillStateNames()
    {
        if (PressedState == "")
            PressedState = NormalState + "_tap";
        if (HoverState == "")
            HoverState = NormalState + "_hover";
        if (DisabledState == "")
            DisabledState = NormalState + "_disabled";
    }
}
