namespace Hexbanner;

/// <summary>A button without a picture of its own: it tells its state to the other components of its object.</summary>
public class QvStateButton : QvButtonBase, IQvOpacityControllable
{
    public bool SupportsHover;
    public bool SupportsDisable;
    public QvOpacityController? OpacityController;
    public bool keepPressed;

    public QvButtonState state { get; private set; }

    public virtual void ChangeState(QvButtonState newState) => throw new NotImplementedException();
    public virtual void ControllerOpacityChanged(float value) => throw new NotImplementedException();
}
