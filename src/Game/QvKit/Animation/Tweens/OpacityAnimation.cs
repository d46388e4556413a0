using System.Collections;

namespace Hexbanner;

/// <summary>Fades an object to an opacity, which it then keeps.</summary>
public sealed class OpacityAnimation : TimedAnimation
{
    /// <summary>A component that has an opacity.</summary>
    public Component? opaque;

    public float targetOpacity = 1;

    /// <summary>Seconds.</summary>
    public float time;

    protected override IEnumerator Animate()
    {
        if (opaque == null || opaque is not IQvOpaque visual)
            yield break;
        var start = visual.opacity;
        for (var left = time; left > 0; left -= Time.delta)
        {
            visual.opacity = float.Lerp(targetOpacity, start, left / time);
            yield return null;
        }
        visual.opacity = targetOpacity;
    }
}
