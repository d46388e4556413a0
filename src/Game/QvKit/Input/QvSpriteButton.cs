namespace Hexbanner;

/// <summary>
/// A button drawn by the sprite on its object. Names of looks that are left out are made from the normal one:
/// with "_tap", "_hover" and "_disabled" behind it.
/// </summary>
public class QvSpriteButton : QvButtonBase
{
    public QvOpacityController? OpacityController;
    public string NormalState = "";
    public string PressedState = "";
    public string HoverState = "";
    public string DisabledState = "";

    /// <summary>Tells the other components of the object about each state.</summary>
    public bool SendStateMessages;

    private bool _supportsDisable;
    private bool _isEnabled;
    private bool _keepPressed;

    public QvSprite visual { get; private set; }

    public QvButtonState state { get; private set; }

    protected override QvOpacityController? opacityNode => OpacityController;

    /// <summary>Looks pressed until it is set to false, as a chosen tab does.</summary>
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

    /// <summary>As <see cref="ChangeState"/>, but a button that is kept pressed stays so.</summary>
    public void ApplyState(QvButtonState newState) =>
        ChangeState(_keepPressed && newState is QvButtonState.Normal or QvButtonState.Hover
            ? QvButtonState.Pressed
            : newState);

    /// <summary>Does nothing while a finger still holds the button down.</summary>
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

    /// <summary>Gives the button another look at once; an unknown name blanks it.</summary>
    public void ChangeSprite(string? normal, string? pressed = null, string? hover = null, string? disabled = null)
    {
        NormalState = normal ?? "";
        PressedState = pressed ?? "";
        HoverState = hover ?? "";
        DisabledState = disabled ?? "";
        FillStateNames();
        visual.Play(state switch
        {
            QvButtonState.Hover => HoverState,
            QvButtonState.Disabled => DisabledState,
            QvButtonState.Pressed => PressedState,
            _ => NormalState,
        });
        if (state == QvButtonState.Hover)
            ChangeState(QvButtonState.Normal);
    }

    /// <summary>Scales the picture and the area that can be tapped.</summary>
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

    /// <summary>The mouse sees which button it is on.</summary>
    private QvButtonState? FollowPointer()
    {
        if (currentTouch is not null || state is not (QvButtonState.Normal or QvButtonState.Hover))
            return null;
        return isActive && TouchLayer.Hover is { } mouse && CheckPosition(mouse.Position)
            ? QvButtonState.Hover
            : QvButtonState.Normal;
    }

    /// <summary>The state that the held touch asks for; null when it changes nothing.</summary>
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
