namespace Hexbanner;

/// <summary>
/// A button without a sprite: it only reports its state to the other components of its object. Unlike other buttons it doesn't
/// cancel the touch that has triggered it, so whatever else tracks the touch reacts too.
/// </summary>
public class QvStateButton : QvButtonBase
{
    public bool SupportsHover;
    public bool SupportsDisable;
    public QvOpacityController? OpacityController;
    public bool keepPressed;

    private bool _isEnabled;

    public QvButtonState state { get; private set; }

    protected override QvOpacityController? opacityNode => OpacityController;

    public virtual void ChangeState(QvButtonState newState)
    {
        if (newState == state)
            return;
        var old = state;
        state = newState;
        ButtonMessages.Announce(this, old, newState);
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        _isEnabled = IsEnabled;
        ShowEnabled();
    }

    protected override void EachFrame()
    {
        fireAction = false;
        if (!isActive)
            ReleaseTouch();
        if (_isEnabled != IsEnabled)
        {
            _isEnabled = IsEnabled;
            ShowEnabled();
        }
        if (!IsEnabled)
            return;
        var fire = isCancelled;
        FollowTouch(ref fire);
        if (isActive && currentTouch is null && FindTouch())
            ChangeState(QvButtonState.Pressed);
        if (fire)
            Fire();
        if (fire && !IsEnabled)
        {
            _isEnabled = false;
            if (SupportsDisable)
                ChangeState(QvButtonState.Disabled);
        }
        else if (keepPressed)
        {
            ChangeState(QvButtonState.Pressed);
        }
        else if (currentTouch is null)
        {
            // Also after a touch that was released because the button was blocked.
            ChangeState(QvButtonState.Normal);
        }
    }

    private void ShowEnabled() =>
        ChangeState(!IsEnabled && SupportsDisable ? QvButtonState.Disabled : QvButtonState.Normal);

    private void FollowTouch(ref bool fire)
    {
        switch (currentTouch?.State)
        {
            case QvTouchState.Moved:
                ChangeState(isTouchInside ? QvButtonState.Pressed : QvButtonState.Normal);
                break;
            case QvTouchState.Ended:
                fire |= isTouchInside;
                ReleaseTouch();
                ChangeState(QvButtonState.Normal);
                break;
            case QvTouchState.Canceled:
                ReleaseTouch();
                ChangeState(QvButtonState.Normal);
                break;
        }
    }
}
