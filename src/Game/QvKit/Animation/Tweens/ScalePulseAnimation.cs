using System.Collections;

namespace Hexbanner;

/// <summary>Scales an object to another size and back.</summary>
public sealed class ScalePulseAnimation : TimedAnimation
{
    public Transform targetTransform;
    public Vector3 scale = Vector3.One;

    /// <summary>The total duration in seconds.</summary>
    public float time;

    private Vector3 _originalScale;

    protected override IEnumerator Animate()
    {
        _originalScale = targetTransform.localScale;
        yield return Pulse(time, part => targetTransform.localScale = Vector3.Lerp(_originalScale, scale, part));
        Restore();
    }

    protected override void Restore() => targetTransform.localScale = _originalScale;
}
