namespace Hexbanner;

/// <summary>Shakes the camera for a moment at the heaviest hits.</summary>
public sealed class CameraShake : Component
{
    private const float Seconds = 0.35f;
    private const float ShakesPerSecond = 14;

    /// <summary>The amplitude in world units.</summary>
    public float strength = 6;

    private Transform? camera;
    private Vector3 moved;
    private float time;

    protected override void WhenStarted() => camera = Camera.main != null ? Camera.main.transform : null;

    protected override void EachFrame()
    {
        time += Time.delta;
        if (time < Seconds)
            MoveTo(strength * MathF.Pow(1 - time / Seconds, 2) * MathF.Sin(time * ShakesPerSecond * MathF.Tau));
        else
            Destroy(this);
    }

    protected override void WhenDestroyed() => MoveTo(0);

    /// <summary>Only changes its own share of the position, because other components may move the camera too.</summary>
    private void MoveTo(float shift)
    {
        if (camera is null || camera == null)
            return;
        var next = new Vector3(shift * 0.5f, shift, 0);
        camera.position += next - moved;
        moved = next;
    }
}

/// <summary>Shakes the camera at an event of an ability's animation.</summary>
public sealed class CameraShakeAnimation : AnimationBase
{
    public override void Play() => gameObject.AddComponent<CameraShake>();
}
