namespace Hexbanner;

/// <summary>Goes up and down with the waves.</summary>
public sealed class Bobbing : Component
{
    private const float Seconds = 3.2f;

    /// <summary>In units, to each side.</summary>
    public float height = 1.5f;

    private float _middle;

    protected override void WhenStarted() => _middle = transform.localPosition.Y;

    protected override void EachFrame() => transform.localPosition = transform.localPosition with
    {
        Y = _middle + height * MathF.Sin(Time.now * MathF.Tau / Seconds),
    };
}
