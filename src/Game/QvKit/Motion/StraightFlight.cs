using System.Collections;

namespace Hexbanner;

/// <summary>A projectile that flies from its owner straight to a point.</summary>
public abstract class StraightFlight : ProjectileFlight
{
    /// <summary>A copy flies, so that several can be on their way.</summary>
    public bool cloneProjectile;

    /// <summary>Seconds for the whole way, if it has no speed.</summary>
    public float projectileTime;

    /// <summary>Degrees a second; the other way round when the owner looks to the left.</summary>
    public float projectileRotation;

    public bool alignRotationWithDirection = true;

    /// <summary>Mirrored on its way to the left, so that its upper side stays above.</summary>
    public bool flipOnRotation;

    /// <summary>Where it starts, seen from an owner who looks to the right.</summary>
    public Vector2 projectileOffset;
    public Vector2 projectileTargetOffset;

    /// <summary>The part of the way that is left out.</summary>
    public float startPositionOffset;

    public bool waitForProjectileToHide;

    /// <summary>How far in front of the row it flies.</summary>
    protected abstract float depth { get; }

    protected abstract Vector2 FindEnd();

    public override void Play() => Run(Fly());

    protected virtual IEnumerator Fly()
    {
        var field = owner!.tile.field;
        var spin = owner.creature.isLookingLeft ? -projectileRotation : projectileRotation;
        var (start, end) = (FindStart(projectileOffset), FindEnd());
        var length = MeasureWay(ref start, end, out var direction);
        var flying = TakeOff(cloneProjectile);
        var place = flying.transform;
        Turn(place, direction);
        place.position = InFrontOf(field, start, depth);
        flying.Show();
        var speed = FindSpeed(length);
        for (var travelled = 0f; speed > 0 && travelled < length;)
        {
            yield return null;
            travelled += speed * Time.delta;
            place.position = InFrontOf(field, start + direction * travelled, depth);
            place.angle += spin * Time.delta;
        }
        yield return Arrive(waitForProjectileToHide);
    }

    protected float MeasureWay(ref Vector2 start, Vector2 end, out Vector2 direction)
    {
        var length = (end - start).Normalize(out direction);
        if (startPositionOffset <= 0 || startPositionOffset >= length)
            return length;
        start += direction * startPositionOffset;
        return length - startPositionOffset;
    }

    protected float FindSpeed(float length) =>
        projectileSpeed == 0 && projectileTime > 0 ? length / projectileTime : projectileSpeed;

    protected virtual void Turn(Transform flying, Vector2 direction)
    {
        var isFlipped = direction.X < 0 && flipOnRotation;
        if (isFlipped)
            flying.localScale *= new Vector3(-1, 1, 1);
        // A mirrored projectile points to the left by itself.
        if (alignRotationWithDirection)
            flying.angle = (isFlipped ? -direction : direction).RotationRight();
    }
}
