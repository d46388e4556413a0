using System.Collections;

namespace Hexbanner;

/// <summary>A projectile on a curved path.</summary>
public abstract class ArcFlight : ProjectileFlight
{
    /// <summary>Instantiates the projectile, so that several can fly at the same time.</summary>
    public bool cloneProjectile;

    /// <summary>Degrees per second; reversed when flying to the left.</summary>
    public float projectileRotation;

    public bool alignRotationWithDirection = true;
    public bool waitForProjectileToHide;

    /// <summary>The height of the curve's control point: the arc is half as high.</summary>
    public float height;

    protected abstract (Vector3 Start, Vector3 End) FindPath();

    protected abstract bool isToTheLeft { get; }

    /// <summary>The position at which the projectile is rendered for a point of its path.</summary>
    protected virtual Vector3 PlaceAt(Vector3 point) => point;

    public override void Play() => Run(Fly());

    private IEnumerator Fly()
    {
        var (start, end) = FindPath();
        var middle = (start + end) / 2 + new Vector3(0, height, 0);
        var offset = end - start;
        var time = projectileSpeed > 0 ? offset.LengthV2() / projectileSpeed : 0;
        var spin = isToTheLeft ? -projectileRotation : projectileRotation;
        var flying = TakeOff(cloneProjectile);
        if (alignRotationWithDirection)
            flying.transform.angle = (middle - start).RotationRightV2();
        flying.transform.position = PlaceAt(start);
        flying.Show();
        for (var t = 0f; t < time;)
        {
            yield return null;
            t += Time.delta;
            flying.transform.position = PlaceAt(Utilities.Bezier(t / time, start, middle, end));
            if (alignRotationWithDirection)
                flying.transform.angle = Utilities.BezierDerivative(t / time, start, middle, end).RotationRightV2();
            flying.transform.angle += spin * Time.delta;
        }
        yield return Arrive(waitForProjectileToHide);
    }
}
