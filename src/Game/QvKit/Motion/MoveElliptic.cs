namespace Hexbanner;

/// <summary>Moves around a point on an ellipse, for example the stars around a stunned creature.</summary>
public sealed class MoveElliptic : Mover
{
    private const float Degree = MathF.PI / 180;

    /// <summary>The limit of the z coordinate within a popup.</summary>
    private const float PopupDepth = -2.5f;

    /// <summary>The semi-axes of the ellipse.</summary>
    public float A;
    public float B;

    /// <summary>Degrees; <see cref="Mover.speed"/> is in degrees a second.</summary>
    public float Phase;
    public Vector2 Center;
    public bool RelativeToParent;

    /// <summary>The lower half of the path is in front of the parent, the upper half behind it.</summary>
    public bool SetZ;
    public bool onPopup;

    private Transform? _pt;

    public static Vector2 GetPosition(float time, float a, float b, float phase, Vector2 center)
    {
        var (sin, cos) = MathF.SinCos((phase + time) * Degree);
        return center + new Vector2(a * cos, b * sin);
    }

    /// <summary>The direction of movement in degrees.</summary>
    public static float GetAngle(float time, float a, float b, float phase, Vector2 center, float speed)
    {
        var (sin, cos) = MathF.SinCos((phase + time) * Degree);
        return MathF.Atan2(-b * b * (a * cos), a * a * (b * sin)) / Degree + (speed > 0 ? 180 : 0);
    }

    public void Move(float dt)
    {
        totalElapsed += dt * speed;
        Place();
    }

    protected override void WhenStarted()
    {
        if (RelativeToParent)
            _pt = transform.parent;
        Place();
    }

    protected override void EachFrame() => Move(deltaTime);

    private void Place()
    {
        var place = new Vector3(GetPosition(totalElapsed, A, B, Phase, Center), transform.position.Z);
        if (_pt != null)
        {
            var around = _pt.position;
            place = new Vector3(around.X + place.X, around.Y + place.Y, SetZ ? around.Z + place.Y : place.Z);
        }
        transform.position = place;
        if (onPopup)
            transform.localPosition = transform.localPosition with { Z = Math.Max(PopupDepth, transform.localPosition.Z) };
        if (setRotation)
            transform.angle = GetAngle(totalElapsed, A, B, Phase, Center, speed);
    }
}
