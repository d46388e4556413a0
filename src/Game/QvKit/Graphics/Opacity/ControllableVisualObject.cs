namespace Hexbanner;

/// <summary>
/// A member of the opacity tree, which multiplies its own opacity by that of its node. An opacity set before the first frame
/// overrides the template's value.
/// </summary>
public abstract class ControllableVisualObject : VisualObject, IQvOpacityControllable
{
    public float _startOpacity = 1;
    public QvOpacityController? opacityController;

    private bool _opacityChanged;
    private float _opacity = 1;
    private float _parentOpacity = 1;

    protected bool _started { get; private set; }

    /// <summary>Its own opacity multiplied by that of the tree.</summary>
    protected float _effectiveOpacity { get; private set; } = 1;

    public float startOpacity
    {
        get => _startOpacity;
        set => _startOpacity = value;
    }

    public override float opacity
    {
        get => _opacityChanged ? _opacity : Math.Clamp(_startOpacity, 0, 1);
        set
        {
            _opacityChanged = true;
            value = Math.Clamp(value, 0, 1);
            if (value == _opacity)
                return;
            _opacity = value;
            if (_started)
                RecalculateOpacity();
        }
    }

    public virtual void ControllerOpacityChanged(float value)
    {
        _parentOpacity = value;
        if (_started)
            RecalculateOpacity();
    }

    public void RecalculateOpacity()
    {
        _effectiveOpacity = QvUtilities.Mul01(_parentOpacity, _opacity);
        SetOpacity(_effectiveOpacity);
    }

    /// <summary>Applies the effective opacity to the renderer or to whatever else fades.</summary>
    protected abstract void SetOpacity(float value);

    protected virtual void OnStart() { }

    protected override void WhenStarted() => EnsureStarted();

    /// <summary>Initializes the visual before its first frame.</summary>
    protected internal void EnsureStarted()
    {
        if (_started)
            return;
        if (!_opacityChanged)
            opacity = _startOpacity;
        if (opacityController != null)
            opacityController.Register(this);
        OnStart();
        _started = true;
        RecalculateOpacity();
    }

    protected override void WhenDestroyed()
    {
        if (opacityController != null)
            opacityController.Unregister(this);
    }
}
