/*
 * Combines a visual's own opacity with the one its node sends through ControllerOpacityChanged,
 * and hands the result to the subclass in SetOpacity. Until WhenStarted has run, both inputs are
 * only stored. After that, a change of either goes through Recalculate at once.
 */
namespace Hexbanner;

/// <summary>A visual that multiplies its own opacity with that of a node of the opacity tree.</summary>
public abstract class ControllableVisualObject : VisualObject, IQvOpacityControllable
{
    public float _startOpacity = 1;
    public QvOpacityController? opacityController;

    private bool _opacityChanged;
    private bool _started;
    private float _opacity = 1;
    private float _parentOpacity = 1;
    private float _effectiveOpacity = 1;

    public override float opacity
    {
        get => _opacityChanged ? _opacity : _startOpacity;
        set
        {
            // Set before the equality check, so that an explicit 1 wins: with _startOpacity 0.5
            // the early return leaves _opacity at 1, and WhenStarted then skips the start value.
            _opacityChanged = true;
            value = Math.Clamp(value, 0, 1);
            if (value == _opacity)
                return;
            _opacity = value;
            if (_started)
                Recalculate();
        }
    }

    public virtual void ControllerOpacityChanged(float value)
    {
        _parentOpacity = value;
        if (_started)
            Recalculate();
    }

    /// <summary>Applies the effective opacity to what is drawn.</summary>
    protected abstract void SetOpacity(float value);

    protected virtual void OnStart() { }

    protected override void WhenStarted()
    {
        if (!_opacityChanged)
            opacity = _startOpacity;
        if (opacityController != null)
            opacityController.Register(this);
        OnStart();
        // Set after Register, whose callback delivers the node's opacity, and after OnStart, so
        // that Recalculate reaches a prepared subclass.
        _started = true;
        Recalculate();
    }

    protected override void WhenDestroyed()
    {
        if (opacityController != null)
            opacityController.Unregister(this);
    }

    private void Recalculate()
    {
        _effectiveOpacity = OpacityProduct.Mul01(_parentOpacity, _opacity);
        SetOpacity(_effectiveOpacity);
    }
}
