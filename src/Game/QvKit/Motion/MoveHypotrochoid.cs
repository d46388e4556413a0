namespace Hexbanner;

/// <summary>Moves on a hypotrochoid: the path of a point on a circle that rolls inside another.</summary>
public sealed class MoveHypotrochoid : Mover
{
    /// <summary>The radius of the outer circle, and its ratio to the rolling one.</summary>
    public float R1 = 100;
    public int R2Scale = 3;

    /// <summary>The distance of the point from the centre of the rolling circle.</summary>
    public float D;

    /// <summary>Radians; <see cref="Mover.speed"/> is in radians a second.</summary>
    public float Phase;

    /// <summary>Scales the curve horizontally.</summary>
    public float Eccentricity = 1;
    public Vector2 Center;

    /// <summary>Also scales it with the aspect ratio of the screen.</summary>
    public bool ScaleWithScreen;

    private float r1r2;
    private float r1r2r2;

    public Vector3 GetPositionAt(float t, float r1r2, float r1r2r2, float z)
    {
        var ((sin, cos), (rollingSin, rollingCos)) = (MathF.SinCos(t), MathF.SinCos(r1r2r2 * t));
        return new Vector3(
            Center.X + (r1r2 * cos + D * rollingCos) * Eccentricity, Center.Y + r1r2 * sin - D * rollingSin, z);
    }

    /// <summary>The direction of the curve in degrees.</summary>
    public float GetRotationAt(float t, float r1r2, float r1r2r2)
    {
        var ((sin, cos), (rollingSin, rollingCos)) = (MathF.SinCos(t), MathF.SinCos(r1r2r2 * t));
        var x = Eccentricity * (-r1r2 * sin - D * r1r2r2 * rollingSin);
        return MathF.Atan2(r1r2 * cos - D * r1r2r2 * rollingCos, x) * 180 / MathF.PI;
    }

    protected override void WhenStarted()
    {
        if (ScaleWithScreen)
            Eccentricity *= Screen.width * 0.75f / Screen.height;
        var r2 = R1 / R2Scale;
        r1r2 = R1 - r2;
        r1r2r2 = r1r2 / r2;
        GetTransform(totalElapsed);
    }

    protected override void EachFrame()
    {
        totalElapsed += speed * deltaTime;
        GetTransform(totalElapsed);
    }

    /// <summary>Sets the position for a time.</summary>
    private void GetTransform(float t)
    {
        transform.position = GetPositionAt(Phase + t, r1r2, r1r2r2, transform.position.Z);
        if (setRotation)
            transform.angle = GetRotationAt(Phase + t, r1r2, r1r2r2);
    }
}
