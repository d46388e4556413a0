namespace Hexbanner;

/// <summary>Flies across the sky and starts again at the other side.</summary>
public sealed class CityBird : Component
{
    private const float Speed = 20;
    private const float Rise = 5;
    private const float RiseSeconds = 7;

    /// <summary>X at which the bird is out of sight, in units from the middle.</summary>
    private const float Edge = 990;

    private float _height;

    protected override void WhenStarted() => _height = transform.localPosition.Y;

    protected override void EachFrame()
    {
        var place = transform.localPosition;
        var x = place.X + Speed * Time.delta;
        transform.localPosition = place with
        {
            X = x > Edge ? -Edge : x,
            Y = _height + Rise * MathF.Sin(x / Speed * MathF.Tau / RiseSeconds),
        };
    }
}
