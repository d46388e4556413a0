/*
 * Keeps two factors, its own opacity and the one its controller reports, and writes their
 * combination into the alpha of the clip's tint; both are only stored until WhenStarted has found
 * the ClipRenderer.
 */
namespace Hexbanner;

/// <summary>Lets the clip on its object fade with the opacity tree.</summary>
public sealed class SwfClipOpacity : Component, IQvOpacityControllable, IQvOpaque
{
    public QvOpacityController? opacityController;

    private bool _started;
    private float _opacity = 1;
    private float _parentOpacity = 1;
    private ClipRenderer? _clip;

    public float opacity
    {
        get => _opacity;
        set
        {
            _opacity = Math.Clamp(value, 0, 1);
            Recalculate();
        }
    }

    public void ControllerOpacityChanged(float value)
    {
        _parentOpacity = value;
        Recalculate();
    }

    protected override void WhenStarted()
    {
        _started = true;
        _clip = GetComponent<ClipRenderer>();
        // _clip is looked up before registering, so a report that arrives from then on can already
        // change the tint.
        if (opacityController != null)
            opacityController.Register(this);
        Recalculate();
    }

    protected override void WhenDestroyed()
    {
        if (opacityController != null)
            opacityController.Unregister(this);
    }

    private void Recalculate()
    {
        if (_started && _clip != null)
            _clip.tint = _clip.tint.WithAlpha(QvUtilities.Mul01(_parentOpacity, _opacity));
    }
}
