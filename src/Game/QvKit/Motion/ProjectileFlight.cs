using System.Collections;

namespace Hexbanner;

/// <summary>
/// Lets something fly, and signals the moment in which it arrives. The ways are those of the derived classes. A
/// projectile without a speed arrives at once.
/// </summary>
public abstract class ProjectileFlight : RoutineAnimation
{
    public ProjectileBase projectile;

    /// <summary>Units a second.</summary>
    public float projectileSpeed;

    public string finishEvent = "apply";

    private ProjectileBase? flying;
    private (Vector3 Position, float Angle, Vector3 Scale) home;

    private bool isCopy => flying != projectile;

    /// <summary>What flies stays where it is.</summary>
    public override void ReleaseAnimationSequence(AnimationSequence sequence) => Halt();

    protected override void WhenDestroyed()
    {
        if (isCopy && flying != null)
            Destroy(flying.gameObject);
    }

    /// <summary>Takes the projectile, or a copy, for a flight. One that was interrupted ends here.</summary>
    protected ProjectileBase TakeOff(bool asCopy)
    {
        Return();
        if (asCopy)
        {
            flying = Instantiate(projectile);
            flying.gameObject.SetActive(true);
        }
        else
            flying = projectile;
        var from = flying.transform;
        home = (from.position, from.angle, from.localScale);
        return flying;
    }

    /// <summary>The projectile goes back to its place; a copy is gone.</summary>
    private void Return()
    {
        if (flying != null)
        {
            var to = flying.transform;
            (to.position, to.angle, to.localScale) = home;
            if (isCopy)
                Destroy(flying.gameObject);
        }
        flying = null;
    }

    /// <summary>The event is heard for one frame.</summary>
    protected IEnumerator Arrive(bool waitForProjectileToHide)
    {
        flying!.Hide();
        _currentEvent = finishEvent;
        yield return null;
        _currentEvent = null;
        while (waitForProjectileToHide && flying != null && flying.isHiding)
            yield return null;
        Land(null);
    }

    protected void Land(string? signal)
    {
        Return();
        Finish(signal);
    }

    protected Vector2 FindStart(Vector2 offset) =>
        Flat(owner!.transform.position) + Mirror(offset, owner.creature.isLookingLeft);

    /// <summary>The middle of the tile, or the body of who stands on it.</summary>
    protected static Vector2 FindEnd(FieldTile target, Vector2 offset)
    {
        var end = Flat(target.transform.position);
        return target.creature != null && !target.creature.isDead
            ? end + Mirror(offset, target.creature.creature.isLookingLeft)
            : end;
    }

    protected static Vector2 Flat(Vector3 place) => new(place.X, place.Y);

    protected static Vector2 Mirror(Vector2 offset, bool isMirrored) =>
        isMirrored ? offset with { X = -offset.X } : offset;

    /// <summary>In front of the row at this height.</summary>
    protected static Vector3 InFrontOf(Field field, Vector2 place, float distance) =>
        new(place, field.GetZForY(place.Y) - distance);
}
