using System.Collections;

namespace Hexbanner;

/// <summary>A projectile that flies from its owner straight to a point.</summary>
public abstract class StraightFlight : ProjectileFlight
{
    /// <summary>Instantiates the projectile, so that several can fly at the same time.</summary>
    public bool cloneProjectile;

    /// <summary>The duration of the flight in seconds, when no speed is set.</summary>
    public float projectileTime;

    /// <summary>Degrees per second; reversed when the owner faces left.</summary>
    public float projectileRotation;

    public bool alignRotationWithDirection = true;

    /// <summary>Mirrored when flying to the left, so that its upper side stays on top.</summary>
    public bool flipOnRotation;

    /// <summary>The start position relative to an owner who faces right.</summary>
    public Vector2 projectileOffset;
    public Vector2 projectileTargetOffset;

    /// <summary>The share of the path that is skipped at the beginning.</summary>
    public float startPositionOffset;

    public bool waitForProjectileToHide;

    /// <summary>The distance in front of the row.</summary>
    protected abstract float depth { get; }

    protected abstract Vector2 FindEnd();

    public override void Play() => Run(Fly());

    protected virtual IEnumerator Fly()
    {
        var field = requiredOwner.tile.field;
        var spin = requiredOwner.creature.isLookingLeft ? -projectileRotation : projectileRotation;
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
        // An aligned projectile already points to the left when it is mirrored.
        if (alignRotationWithDirection)
            flying.angle = (isFlipped ? -direction : direction).RotationRight();
    }
}
