namespace Hexbanner;

/// <summary>Shows an easing function by scaling its own game object, in a loop.</summary>
public sealed class TestEasing : Component
{
    public float start;
    public float duration = 1;

    private float _currentTime;

    protected override void WhenStarted() => _currentTime = start;

    protected override void EachFrame()
    {
        _currentTime += Time.delta;
        if (duration <= _currentTime)
        {
            _currentTime = start;
            return;
        }
        var size = Easings.easeOutExpo(0, 1, _currentTime / duration);
        transform.localScale = new Vector3(size, size, transform.localScale.Z);
    }
}
