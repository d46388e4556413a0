using System.Collections;

namespace Hexbanner;

/// <summary>Shot upwards out of the screen, then falls on the target.</summary>
public sealed class ProjectileUpDownAnimation : ProjectileFlight
{
    private const float Depth = 5;

    /// <summary>The start position relative to an owner who faces right.</summary>
    public Vector2 projectileOffset;
    public Vector2 projectileTargetOffset;

    /// <summary>The distance above the screen at which it turns.</summary>
    public float offscreenOffset;

    /// <summary>The delay in seconds between rising and falling.</summary>
    public float waitTime;

    public override void Play() => Run(Fly());

    private IEnumerator Fly()
    {
        var clock = TimeManager.current.GetController(2);
        var field = requiredOwner.tile.field;
        var top = Camera.main!.orthographicSize + offscreenOffset;
        var flying = TakeOff(asCopy: false);
        var start = new Vector3(FindStart(projectileOffset), field.GetZForY(requiredOwner.transform.position.Y) - Depth);
        yield return Move(flying, start, top, 90, clock);
        flying.Hide();
        if (waitTime > 0)
            yield return clock.WaitFor(waitTime);
        var end = new Vector3(
            FindEnd(requiredTarget, projectileTargetOffset), field.GetZForY(requiredTarget.transform.position.Y) - Depth);
        yield return Move(flying, end with { Y = top }, end.Y, -90, clock);
        flying.Hide();
        Land(finishEvent);
    }

    private IEnumerator Move(ProjectileBase flying, Vector3 start, float height, float angle, TimeController clock)
    {
        flying.transform.angle = angle;
        flying.transform.position = start;
        flying.Show();
        var length = Math.Abs(height - start.Y);
        for (var travelled = 0f; projectileSpeed > 0 && travelled < length;)
        {
            yield return null;
            travelled += projectileSpeed * clock.dt;
            var y = start.Y + Math.Min(travelled, length) * Math.Sign(height - start.Y);
            flying.transform.position = start with { Y = y };
        }
    }
}
