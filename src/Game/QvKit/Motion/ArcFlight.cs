using System.Collections;

namespace Hexbanner;

/// <summary>A projectile that rises and falls on its way.</summary>
public abstract class ArcFlight : ProjectileFlight
{
    /// <summary>A copy flies, so that several can be on their way.</summary>
    public bool cloneProjectile;

    /// <summary>Degrees a second; the other way round to the left.</summary>
    public float projectileRotation;

    public bool alignRotationWithDirection = true;
    public bool waitForProjectileToHide;

    /// <summary>How high the way bends: the top of the arc is half as high.</summary>
    public float height;

    protected abstract (Vector3 Start, Vector3 End) FindWay();

    protected abstract bool isToTheLeft { get; }

    /// <summary>Where it is drawn at a point of its way.</summary>
    protected virtual Vector3 PlaceAt(Vector3 point) => point;

    public override void Play() => Run(Fly());

    private IEnumerator Fly()
    {
        var (start, end) = FindWay();
        var middle = (start + end) / 2 + new Vector3(0, height, 0);
        var way = end - start;
        var time = projectileSpeed > 0 ? way.LengthV2() / projectileSpeed : 0;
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
