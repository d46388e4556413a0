/*
 * Turns one touch at a time into scrolling of the camera. In each frame, TakeSample records the
 * camera's x, then FollowTouch picks up a new touch, drags the map with it or, when it ends or the
 * view is locked, calls ReleaseTouch. That starts RunInertia, which gets its distance from the
 * recorded samples. After this measurement, readyToCalc blocks the sampling until StopSmooth
 * allows it again.
 */
using System.Collections;

namespace Hexbanner;

// Scrolling by dragging, with inertia after the release.
public sealed partial class WorldMapView
{
    /// <summary>The distance in pixels from which a touch is a drag and not a click.</summary>
    private const float DragPixels = 32;

    /// <summary>With this factor the inertia lasts two seconds.</summary>
    private const float InertiaTimeScale = 0.5f;

    private readonly List<(double Time, float X)> samples = [];
    private bool readyToCalc = true;

    private QvTouchInfo? currentTouch;
    private Vector2 previousScreenPosition;
    private bool enable60FPS;
    private Routine? inertia;

    private static PlayerCacheVars rules => Player.current.cache.vars;

    /// <summary>Stops the inertia.</summary>
    /// <param name="restoreSpeed">Whether to restore the normal time scale and frame rate.</param>
    public void StopSmooth(bool restoreSpeed)
    {
        StopCoroutine(inertia);
        inertia = null;
        readyToCalc = true;
        if (restoreSpeed)
            SetFast(false);
    }

    private void FollowTouch()
    {
        var isOpen = WorldMap.current is { mapViewEnabled: true };
        if (currentTouch is null)
        {
            if (isOpen)
                FindTouch();
            return;
        }
        // Done once per drag; RunInertia clears the flag for the next one.
        if (!enable60FPS)
            SetFast(enable60FPS = true);
        if (!isOpen || currentTouch.State is QvTouchState.Ended or QvTouchState.Canceled)
        {
            ReleaseTouch();
            return;
        }
        // Repeated while the touch lasts: it ends the inertia of an earlier drag and keeps the
        // sampling on, but leaves the fast mode active.
        StopSmooth(false);
        if (currentTouch.State == QvTouchState.Moved)
            Drag(currentTouch);
    }

    private void FindTouch()
    {
        foreach (var touch in QvInputManager.current.groundLayer.Touches)
        {
            if (touch.State != QvTouchState.Began)
                continue;
            currentTouch = touch.Retain();
            previousScreenPosition = touch.ScreenPosition;
            isGliding = false;
            return;
        }
    }

    private void Drag(QvTouchInfo touch)
    {
        // From now on the touch doesn't click the node below it.
        if (!touch.IsExclusive && Vector2.Distance(touch.ScreenPosition, touch.ScreenOrigin) >= DragPixels)
            touch.UpgradeToExclusive();
        var before = worldCamera.ScreenToWorld(previousScreenPosition);
        var now = worldCamera.ScreenToWorld(touch.ScreenPosition);
        // Both points are converted with the same camera position, so their difference is the
        // finger's movement. The camera moves the opposite way, and the map follows the finger.
        Shift(new Vector2(before.X - now.X, before.Y - now.Y));
        previousScreenPosition = touch.ScreenPosition;
    }

    private void ReleaseTouch()
    {
        currentTouch?.Release();
        currentTouch = null;
        StopSmooth(true);
        inertia = StartCoroutine(RunInertia());
    }

    private void TakeSample()
    {
        if (!readyToCalc)
            return;
        // With a limit of 0, the second check prevents a removal from the empty list. One sample
        // is then kept, which gives no inertia.
        if (samples.Count >= rules.scrollTouchLimit && samples.Count > 0)
            samples.RemoveAt(0);
        samples.Add((Time.unscaled, cameraPlace.X));
    }

    private IEnumerator RunInertia()
    {
        enable60FPS = false;
        if (MeasureInertia() is not { } way)
            yield break;
        SetFast(true);
        var start = cameraPlace.X;
        // Unscaled time, because SetFast changes Time.scale.
        for (var t = 0f; t < 1; t += Time.unscaledDelta * InertiaTimeScale)
        {
            var x = Easings.easeOutCubic(start, start + way, t);
            Place(cameraPlace with { X = Math.Clamp(x, cameraMin.X, cameraMax.X) });
            yield return null;
        }
        SetFast(false);
    }

    /// <summary>Computes the remaining distance from the last frames of the drag; null if there is no inertia.</summary>
    private float? MeasureInertia()
    {
        if (samples.Count == 0)
            return null;
        var last = samples[^1];
        // For x values of 0, 10 and 20 within 0.2 seconds, the average is (20 + 10 + 0) / 3 = 10.
        // The result is 10 / 0.2 = 50, multiplied by scrollAcceleration, and RunInertia uses it as
        // a distance.
        var average = samples.Sum(sample => last.X - sample.X) / samples.Count;
        var duration = (float)(last.Time - samples[0].Time);
        samples.Clear();
        readyToCalc = false;
        // A single sample has a duration of 0, which must not reach the division below.
        if (average == 0 || duration == 0 || Math.Abs(average) < rules.scrollThreshold)
            return null;
        var speed = average / duration * rules.scrollAcceleration;
        return Math.Abs(speed) < rules.scrollImpulseThreshold ? null : speed;
    }

    private static void SetFast(bool isFast)
    {
        Time.scale = isFast ? rules.remoteSpeedModeFactor : 1;
        PlatformConfiguration.current.SetFps(isFast ? PlatformConfigurationFps.High : PlatformConfigurationFps.Default);
    }
}
