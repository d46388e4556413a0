/*
 * Keeps a target apart from the shown opacity, which the base class holds: the setter stores the
 * target, and EachFrame moves the shown value towards it at a constant rate.
 */
namespace Hexbanner;

/// <summary>An opacity controller whose changes are animated while the map is visible.</summary>
public class WorldMapOpacityController : QvOpacityController
{
    /// <summary>Seconds for a fade from 0 to 1.</summary>
    public float animationTime = 1;

    private float _target = 1;
    private bool _animating;

    public override float opacity
    {
        get => _started ? _target : base.opacity;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (!_started || !WorldMap.animateOpacity)
            {
                // A running fade needs no reset: with both values equal, the next frame's step is
                // clamped to the target and clears _animating.
                _target = value;
                base.opacity = value;
            }
            else if (value != _target)
            {
                _target = value;
                _animating = true;
            }
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        _target = base.opacity;
    }

    protected override void EachFrame()
    {
        if (!_animating)
            return;
        var shown = base.opacity;
        var step = Time.delta / animationTime;
        // The clamp makes the fade end exactly on the target, which the comparison below relies
        // on.
        base.opacity = shown < _target ? Math.Min(_target, shown + step) : Math.Max(_target, shown - step);
        _animating = base.opacity != _target;
    }
}
