namespace Hexbanner;

/// <summary>A plain area that can be tapped.</summary>
public class QvButton : QvButtonBase, IQvOpacityControllable
{
    /// <summary>Takes the touch for itself as soon as it begins.</summary>
    public bool exclusiveTouch;

    public QvOpacityController? opacityController;

    public void EnableRenderers(bool value) => throw new NotImplementedException();
    public virtual void ControllerOpacityChanged(float value) => throw new NotImplementedException();
}
