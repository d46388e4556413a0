using System.Collections;

namespace Hexbanner;

/// <summary>Falls on the target from outside the screen, with increasing speed.</summary>
public sealed class ProjectileOutOfScreenAnimation : ProjectileFlight
{
    /// <summary>Added to the speed in each frame.</summary>
    public float projectileAcceleration;

    /// <summary>The angle of the path in degrees for a side that faces left; mirrored for the other one.</summary>
    public float projectileAngle;

    /// <summary>The distance of the start position from the edge of the screen.</summary>
    public float offscreenOffset;

    public bool alignRotationWithDirection = true;
    public Vector2 projectileTargetOffset;
    public bool waitForProjectileToHide;

    public override void Play() => Run(Fall());

    private IEnumerator Fall()
    {
        var end = FindEnd(requiredTarget, projectileTargetOffset);
        var depth = requiredTarget.field.GetZForY(requiredTarget.transform.position.Y) - 5;
        var angle = BattleScene.current.currentPlayer!.lookLeft ? projectileAngle : 180 - projectileAngle;
        var (sin, cos) = MathF.SinCos(angle * MathF.PI / 180);
        var direction = new Vector2(cos, sin);
        if (!QvGeometry.IntersectRayRect2D(end, direction, Camera.main!.view, out var distance))
        {
            Finish(finishEvent);
            yield break;
        }
        distance += offscreenOffset;
        var flying = TakeOff(asCopy: false);
        if (alignRotationWithDirection)
            flying.transform.angle = angle + 180;
        flying.transform.position = new Vector3(end + direction * distance, depth);
        flying.Show();
        var clock = TimeManager.current.GetController(2);
        for (var speed = projectileSpeed; distance > 0 && (speed > 0 || projectileAcceleration > 0);)
        {
            yield return null;
            distance -= speed * clock.dt;
            speed += clock.IsPaused ? 0 : projectileAcceleration;
            flying.transform.position = new Vector3(end + direction * Math.Max(0, distance), depth);
        }
        yield return Arrive(waitForProjectileToHide);
    }
}
