using System.Collections;

namespace Hexbanner;

/// <summary>
/// Moves a projectile and fires an event when it arrives. Subclasses define the path. Without a speed it arrives immediately.
/// </summary>
public abstract class ProjectileFlight : RoutineAnimation
{
    public ProjectileBase projectile;

    /// <summary>World units per second.</summary>
    public float projectileSpeed;

    public string finishEvent = "apply";

    private ProjectileBase? flying;
    private (Vector3 Position, float Angle, Vector3 Scale) home;

    private bool isCopy => flying != projectile;

    /// <summary>The projectile stops at its current position.</summary>
    public override void ReleaseAnimationSequence(AnimationSequence sequence) => Halt();

    protected override void WhenDestroyed()
    {
        if (isCopy && flying != null)
            Destroy(flying.gameObject);
    }

    /// <summary>Prepares the projectile or a copy for a flight; an interrupted flight ends.</summary>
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

    /// <summary>Returns the projectile to its original position; a copy is destroyed.</summary>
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

    /// <summary>The event is active for one frame.</summary>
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
        Flat(requiredOwner.transform.position) + Mirror(offset, requiredOwner.creature.isLookingLeft);

    /// <summary>The centre of the tile, or the body of the stack there.</summary>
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

    /// <summary>In front of everything in the row at this height.</summary>
    protected static Vector3 InFrontOf(Field field, Vector2 place, float distance) =>
        new(place, field.GetZForY(place.Y) - distance);
}
