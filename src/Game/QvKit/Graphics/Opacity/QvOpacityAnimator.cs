namespace Hexbanner;

/// <summary>Connects a timeline with a node's opacity: a change of either value updates the other one.</summary>
public class QvOpacityAnimator : Component
{
    public float opacity;
    public QvOpacityController? opacityController;

    private float _prevOpacity;

    /// <summary>Called by events of timelines.</summary>
    public void DestroyObject() => Destroy(gameObject);

    protected override void WhenEnabled() => Follow();

    protected override void WhenStarted() => Follow();

    protected override void LateInFrame()
    {
        if (opacityController == null)
            return;
        if (opacity != _prevOpacity)
            opacityController.opacity = _prevOpacity = opacity;
        else if (opacityController.opacity != opacity)
            Follow();
    }

    private void Follow()
    {
        if (opacityController != null)
            opacity = _prevOpacity = opacityController.opacity;
    }
}
