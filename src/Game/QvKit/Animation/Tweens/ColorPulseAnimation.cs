using System.Collections;

namespace Hexbanner;

/// <summary>Tints a sprite and fades back to its original colour.</summary>
public sealed class ColorPulseAnimation : TimedAnimation
{
    public QvSprite sprite;
    public Color pulseColor = Color.white;

    /// <summary>The total duration in seconds.</summary>
    public float time;

    private Color _originalColor;

    protected override IEnumerator Animate()
    {
        _originalColor = sprite.color;
        var (own, pulse) = (HSBColor.FromColor(_originalColor), HSBColor.FromColor(pulseColor));
        yield return Pulse(time, part => sprite.color = HSBColor.Lerp(own, pulse, part).ToColor());
        Restore();
    }

    protected override void Restore() => sprite.color = _originalColor;
}
