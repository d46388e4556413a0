namespace Hexbanner;

/// <summary>Moves an object back and forth between its position and another one while it is visible.</summary>
public sealed class PositionPulse : Component, IQvOpacityControllable
{
    public Transform target;
    public Vector3 offset;

    /// <summary>The time in seconds from one end to the other.</summary>
    public float period;
    public EasingType easing;
    public QvOpacityController? opacityController;

    private float _elapsed;
    private Vector3? _origin;
    private bool _visible = true;

    /// <summary>The start position. Call <see cref="Refresh"/> after a change to move the target at once.</summary>
    public Vector3 origin
    {
        get => _origin ?? target.localPosition;
        set => _origin = value;
    }

    public void Refresh() => target.localPosition = origin + offset * ScalePulse.Swing(_elapsed, period, easing);

    public void ControllerOpacityChanged(float value) => _visible = value > 0;

    protected override void WhenStarted()
    {
        _origin ??= target.localPosition;
        if (opacityController != null)
            opacityController.Register(this);
    }

    protected override void EachFrame()
    {
        if (!_visible)
            return;
        _elapsed += Time.delta;
        Refresh();
    }

    protected override void WhenDestroyed()
    {
        if (opacityController != null)
            opacityController.Unregister(this);
    }
}
