using System.Collections;

namespace Hexbanner;

/// <summary>Tints a sprite and lets it return to its own colour.</summary>
public sealed class ColorPulseAnimation : TimedAnimation
{
    public QvSprite sprite;
    public Color pulseColor = Color.white;

    /// <summary>Seconds, there and back.</summary>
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
