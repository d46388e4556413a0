namespace Hexbanner;

/// <summary>Moves the object up and down, like a ship on waves.</summary>
public sealed class Bobbing : Component
{
    private const float Seconds = 3.2f;

    /// <summary>Amplitude in units.</summary>
    public float height = 1.5f;

    private float _middle;

    protected override void WhenStarted() => _middle = transform.localPosition.Y;

    protected override void EachFrame() => transform.localPosition = transform.localPosition with
    {
        Y = _middle + height * MathF.Sin(Time.now * MathF.Tau / Seconds),
    };
}
