/*
 * Shows lost health as a strip that shrinks toward the new value. Configure turns the health
 * before and after into crop widths, which Animate and Drain read, so it has to run first. The top
 * bar stands at the new health from the start, and only the middle one, between new and old, is
 * drained.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Animates the health bar of a stack's top creature from one value to another.</summary>
public sealed partial class CreatureHitAnimation : PlateAnimation
{
    private const float FadeSeconds = 0.2f;
    private const float SecondsForWholeBar = 0.5f;

    public QvCroppedSprite top;

    /// <summary>The health that was just lost.</summary>
    public QvCroppedSprite middle;
    public QvCroppedSprite bottom;

    /// <summary>Scaled up for a critical hit.</summary>
    public GameObject scaler;
    public QvOpacityController opacity;

    // The cropped width on the right, before and after.
    private float _startCrop;
    private float _stopCrop;
    private bool _critical;

    public void Configure(CreatureStack stack, float from, float to, bool critical)
    {
        var width = top.GetSpriteArea().width;
        // With a width of 100, a fall from 0.8 to 0.5 gives crops of 20 and 50.
        _startCrop = (1 - Math.Clamp(from, 0, 1)) * width;
        _stopCrop = (1 - Math.Clamp(to, 0, 1)) * width;
        _critical = critical;
        PlaceOn(stack);
    }

    protected override IEnumerator Animate()
    {
        var width = top.GetSpriteArea().width;
        opacity.opacity = 0;
        Crop(top, 0, _stopCrop);
        // Middle begins where top ends, in that example covering 50 to 80. Both edges use the
        // floored _stopCrop, so rounding opens no gap between them.
        Crop(middle, MathF.Floor(width) - MathF.Floor(_stopCrop), _startCrop);
        yield return null;
        yield return During(FadeSeconds, part => opacity.opacity = part);
        yield return null;
        // The time grows with the loss, so the strip drains at a constant speed: 30 of 100 takes
        // 0.15 seconds.
        yield return During(MathF.Abs(_startCrop - _stopCrop) * SecondsForWholeBar / width, Drain);
        middle.opacity = 0;
        yield return During(FadeSeconds, part => opacity.opacity = 1 - part);
    }

    private void Drain(float part)
    {
        Crop(middle, middle.crop.left, float.Lerp(_startCrop, _stopCrop, part));
        if (!_critical)
            return;
        // Swells to double size at the midpoint and is back at 1 by the end; a part of 0.25 gives
        // 1.5.
        var scale = 1 + 2 * QvMath.PingPong(part, 0.5f);
        scaler.transform.localScale = new Vector3(scale, scale, 1);
    }

    private static void Crop(QvCroppedSprite bar, float left, float right)
    {
        (bar.crop.left, bar.crop.right) = ((int)left, (int)MathF.Floor(right));
        bar.UpdateCrop();
    }
}
