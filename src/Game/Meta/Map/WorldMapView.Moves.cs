using System.Collections;

namespace Hexbanner;

// Automatic camera movements.
public sealed partial class WorldMapView
{
    /// <summary>World units per second.</summary>
    private const float GlideSpeed = 120;

    /// <summary>Radians per second, which is 12.5 oscillations.</summary>
    private const float ShakeSpeed = 78.53982f;

    private bool isGliding;
    private Vector2 glideStart, glideWay;
    private float glideMoved;

    private Routine? shake;
    private Vector2 shakeOrigin;

    /// <summary>The camera's position without the shake effect.</summary>
    private Vector2 basePlace => shake is null ? cameraPlace : shakeOrigin;

    /// <summary>Scrolls smoothly to a position, unless the player is scrolling.</summary>
    /// <param name="x">The center of the view, limited by the bounds of the map.</param>
    /// <param name="y">The same for the y axis.</param>
    /// <param name="force">Whether to interrupt the player's scrolling.</param>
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

    /// <param name="intensity">The amplitude in world units.</param>
    /// <param name="intensityDecay">The decrease of the amplitude in world units per second.</param>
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
        // Relative to the start, because steps of less than half a unit would be rounded to zero.
        Shift(glideStart + glideWay * Easings.easeInOutCubic(0, 1, Math.Min(1, glideMoved)) - basePlace);
    }

    /// <summary>
    /// Moves the camera within its bounds. Its position is rounded to whole units, so that the background stays sharp.
    /// </summary>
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
