namespace Hexbanner;

/// <summary>Lets an object swing between its own scale and another as long as it is there.</summary>
public sealed class ScalePulse : Component
{
    public Transform target;
    public Vector3 targetScale = Vector3.One;

    /// <summary>Seconds from one end to the other.</summary>
    public float period;
    public EasingType easing;

    private float _elapsed;
    private Vector3? _origin;

    public Vector3 origin
    {
        get => _origin ?? target.localScale;
        set => _origin = value;
    }

    public void Refresh() =>
        target.localScale = Vector3.Lerp(origin, targetScale, Math.Clamp(Swing(_elapsed, period, easing), 0, 1));

    protected override void WhenStarted() => _origin ??= target.localScale;

    protected override void EachFrame()
    {
        _elapsed += Time.delta;
        Refresh();
    }

    /// <summary>From 0 to 1 in one period and back in the next; some curves go a little beyond.</summary>
    internal static float Swing(float elapsed, float period, EasingType easing) =>
        period > 0 ? Easings.easings[easing](0, 1, QvMath.PingPong(elapsed, period) / period) : 0;
}
