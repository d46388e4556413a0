/*
 * Forwards its own opacity, combined with that of its node, to the opaque object. The setter, the
 * node's callback and WhenStarted all end in Recalculate, which writes nothing before the start.
 * Values that arrive earlier wait in the fields and are applied then.
 */
namespace Hexbanner;

/// <summary>Lets anything with an opacity take part in the opacity tree.</summary>
public class OpaqueControllable : VisualObject, IQvOpacityControllable
{
    public IQvOpaque? opaque;
    public QvOpacityController? opacityController;

    private bool _started;
    private float _opacity = 1;
    private float _parentOpacity = 1;

    public override float opacity
    {
        get => _opacity;
        set
        {
            _opacity = Math.Clamp(value, 0, 1);
            Recalculate();
        }
    }

    public virtual void ControllerOpacityChanged(float value)
    {
        _parentOpacity = value;
        Recalculate();
    }

    protected override void WhenStarted()
    {
        _started = true;
        if (opacityController != null)
            opacityController.Register(this);
        // Needed even after Register: without a node, or when already registered, no callback
        // comes to trigger the write.
        Recalculate();
    }

    protected override void WhenDestroyed()
    {
        if (opacityController != null)
            opacityController.Unregister(this);
    }

    private void Recalculate()
    {
        if (_started && opaque is not null)
            opaque.opacity = QvUtilities.Mul01(_parentOpacity, _opacity);
    }
}
