/*
 * Swings the rotation around its starting angle for a number of shakes and then sets it back
 * exactly.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Rocks an object to both sides.</summary>
public sealed class ShakeAnimation : TimedAnimation
{
    public Transform targetTransform;

    /// <summary>Degrees to each side.</summary>
    public float angle;

    public int times;

    /// <summary>Seconds, to both sides and back.</summary>
    public float timePerShake;

    private float _originalRotation;

    protected override IEnumerator Animate()
    {
        _originalRotation = targetTransform.angle;
        var quarter = timePerShake / 4;
        for (var i = 0; i < times; i++)
            for (var t = 0f; t < timePerShake; t += Time.delta)
            {
                // The quarter shift starts the triangle wave in its middle: with timePerShake 0.4,
                // swing is 0 at t 0, 1 at 0.1, 0 at 0.2 and -1 at 0.3.
                var swing = QvMath.PingPong(t + quarter, 2 * quarter) / quarter - 1;
                targetTransform.angle = _originalRotation + angle * swing;
                yield return null;
            }
        Restore();
    }

    protected override void Restore() => targetTransform.angle = _originalRotation;
}
