namespace Hexbanner;

/// <summary>Includes the clip of its object in the opacity tree.</summary>
public sealed class SwfClipOpacity : ControllableVisualObject
{
    private ClipRenderer? _clip;

    protected override void OnStart() => _clip = GetComponent<ClipRenderer>();

    protected override void SetOpacity(float value)
    {
        if (_clip != null)
            _clip.tint = _clip.tint.WithAlpha(value);
    }
}
