namespace Hexbanner;

/// <summary>Keeps an object at its place beside its parent, but never partly outside of a narrow screen.</summary>
public sealed class StayOnScreen : Component
{
    /// <summary>The distance of its edges from its middle, in world units.</summary>
    public float halfWidth;

    /// <summary>Another place for screens that are too narrow; null only moves it sideways.</summary>
    public Vector3? otherwise;

    private Vector3 home;

    public static void Add(Transform at, float halfWidth, Vector3? otherwise = null) =>
        at.gameObject.AddComponent<StayOnScreen>(it => (it.halfWidth, it.otherwise, it.home) = (halfWidth, otherwise, at.localPosition));

    protected override void LateInFrame()
    {
        if (transform.parent is not { } parent || QvGraphicsCore.FindCameraFor(gameObject) is not { } camera)
            return;
        var (left, right) = (camera.view.xMin + halfWidth, camera.view.xMax - halfWidth);
        var place = parent.TransformPoint(home);
        if (otherwise is { } other && (place.X < left || place.X > right))
            place = parent.TransformPoint(other);
        transform.position = place with { X = Math.Clamp(place.X, left, right) };
    }
}
