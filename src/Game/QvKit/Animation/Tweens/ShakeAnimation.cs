using System.Collections;

namespace Hexbanner;

/// <summary>Rotates an object back and forth.</summary>
public sealed class ShakeAnimation : TimedAnimation
{
    public Transform targetTransform;

    /// <summary>The maximum angle in degrees, in each direction.</summary>
    public float angle;

    public int times;

    /// <summary>The duration of one full cycle in seconds.</summary>
    public float timePerShake;

    private float _originalRotation;

    protected override IEnumerator Animate()
    {
        _originalRotation = targetTransform.angle;
        var quarter = timePerShake / 4;
        for (var i = 0; i < times; i++)
            for (var t = 0f; t < timePerShake; t += Time.delta)
            {
                var swing = QvMath.PingPong(t + quarter, 2 * quarter) / quarter - 1;
                targetTransform.angle = _originalRotation + angle * swing;
                yield return null;
            }
        Restore();
    }

    protected override void Restore() => targetTransform.angle = _originalRotation;
}
