namespace Hexbanner;

/// <summary>Scales an object back and forth between its own scale and another one.</summary>
public sealed class ScalePulse : Component
{
    public Transform target;
    public Vector3 targetScale = Vector3.One;

    /// <summary>The time in seconds from one end to the other.</summary>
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

    /// <summary>Rises from 0 to 1 in one period and falls in the next; some easing curves overshoot slightly.</summary>
    internal static float Swing(float elapsed, float period, EasingType easing) =>
        period > 0 ? Easings.easings[easing](0, 1, QvMath.PingPong(elapsed, period) / period) : 0;
}
