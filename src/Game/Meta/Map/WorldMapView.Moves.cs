using System.Collections;

namespace Hexbanner;

// How the camera moves by itself.
public sealed partial class WorldMapView
{
    /// <summary>Units a second.</summary>
    private const float GlideSpeed = 120;

    /// <summary>Radians a second: 12.5 swings.</summary>
    private const float ShakeSpeed = 78.53982f;

    private bool isGliding;
    private Vector2 glideStart, glideWay;
    private float glideMoved;

    private Routine? shake;
    private Vector2 shakeOrigin;

    /// <summary>Where the camera belongs while it shakes.</summary>
    private Vector2 basePlace => shake is null ? cameraPlace : shakeOrigin;

    /// <summary>Glides to a place, unless the player holds the map.</summary>
    /// <param name="x">The middle of the view, as far as the bounds allow it.</param>
    /// <param name="y">The same.</param>
    /// <param name="force">Takes the map out of the player's hand.</param>
    public void MoveTo(float x, float y, bool force)
    {
        if (currentTouch is not null)
        {
            if (!force)
                return;
            ReleaseTouch();
        }
        glideStart = basePlace;
        glideWay = Vector2.Clamp(new Vector2(x, y), cameraMin, cameraMax) - glideStart;
        glideMoved = 0;
        isGliding = glideWay.Length() > float.Epsilon;
    }

    /// <param name="intensity">In units.</param>
    /// <param name="intensityDecay">Units a second.</param>
    public void Shake(float intensity, float intensityDecay)
    {
        StopShake();
        shakeOrigin = cameraPlace;
        shake = StartCoroutine(DoShake(intensity, intensityDecay));
    }

    public void StopShake()
    {
        if (shake is null)
            return;
        StopCoroutine(shake);
        shake = null;
        Place(shakeOrigin);
    }

    private IEnumerator DoShake(float intensity, float decay)
    {
        for (var elapsed = 0f; intensity > 0; elapsed += Time.delta)
        {
            var x = shakeOrigin.X + intensity * MathF.Sin(elapsed * ShakeSpeed);
            Place(shakeOrigin with { X = Math.Clamp(x, cameraMin.X, cameraMax.X) });
            intensity -= Time.delta * decay;
            yield return null;
        }
        shake = null;
        Place(shakeOrigin);
    }

    private void Glide()
    {
        glideMoved += Time.delta * GlideSpeed / glideWay.Length();
        isGliding = glideMoved < 1;
        // Counted from the start: steps of less than half a unit would be lost.
        Shift(glideStart + glideWay * Easings.easeInOutCubic(0, 1, Math.Min(1, glideMoved)) - basePlace);
    }

    /// <summary>Moves the camera within its bounds. It stands on whole units, so that the land never blurs.</summary>
    private void Shift(Vector2 way)
    {
        var place = basePlace + way;
        place = Vector2.Clamp(new Vector2(MathF.Round(place.X), MathF.Round(place.Y)), cameraMin, cameraMax);
        if (shake is null)
            Place(place);
        else
            shakeOrigin = place;
    }

    private void Place(Vector2 place) =>
        worldCamera.transform.position = new Vector3(place, worldCamera.transform.position.Z);
}
