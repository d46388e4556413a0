/*
 * Sizes orthographic cameras to the screen height and snaps sprite positions to pixels. DoAwake
 * runs AdaptCameras over the existing cameras, and a QvCamera asks for itself when it is created;
 * both end in ConfigureCamera. There the size is first adapted and then limited by the QvCamera,
 * if there is one.
 */
namespace Hexbanner;

/// <summary>Camera sizes and the pixel grid.</summary>
public partial class QvGraphicsCore
{
    /// <summary>Resizes all cameras to the screen if the settings require it.</summary>
    public void AdaptCameras()
    {
        foreach (var camera in Camera.all)
            ConfigureCamera(camera.GetComponent<QvCamera>(), camera);
    }

    /// <summary>One world unit becomes one or two pixels; cameras of another size keep their ratio.</summary>
    public void ConfigureCamera(QvCamera? settings, Camera? camera)
    {
        if (settings != null)
        {
            if (settings.configured)
                return;
            // Whichever caller comes first does the work. A second pass would scale the already
            // adapted size again.
            settings.configured = true;
        }
        if (!configuration.adaptCameraSize)
            return;
        if (camera == null && settings != null)
            camera = settings.GetComponent<Camera>();
        if (camera == null)
            return;
        // A retained size skips the adaptation, but the limits below still apply to it.
        if (settings == null || !settings.retainOrthographicSize)
            camera.orthographicSize = AdaptedSize(camera.orthographicSize);
        if (settings != null)
            camera.orthographicSize = WithinLimits(camera.orthographicSize, settings, camera.aspect);
    }

    private float AdaptedSize(float size)
    {
        // With a height of 1080 and no retina camera the target is 540. If originalCameraSize is
        // 384, a camera of 384 gets 540 and one of 192 gets 540 / 384 * 192 = 270.
        var target = Screen.height / (useRetinaCamera ? 4f : 2f);
        return QvMath.Approximately(size, originalCameraSize) ? target : target / originalCameraSize * size;
    }

    private static float WithinLimits(float size, QvCamera limits, float aspect)
    {
        // Width limits are divided by the aspect to compare them with the size: a minimum width of
        // 512 at 4:3 demands 384. The minimum is checked first, so it wins over a smaller maximum.
        var (min, max) = (limits.minOrthographicSize, limits.maxOrthographicSize);
        if (limits.minOrthographicWidth > 0)
            min = Math.Max(min, limits.minOrthographicWidth / aspect);
        if (limits.maxOrthographicWidth > 0)
            max = Math.Min(max, limits.maxOrthographicWidth / aspect);
        if (min > 0 && size < min)
            return min;
        return max > 0 && size > max ? max : size;
    }

    /// <summary>Aligns a rectangle with the pixel grid without resizing it.</summary>
    public void CorrectSpriteArea(ref Rect area) =>
        CorrectSpriteArea(ref area, isRetina && useRetinaCamera ? 0.5f : 1);

    public void CorrectSpriteArea(ref Rect area, float scale)
    {
        if (scale <= 0)
        {
            Log.Error("Scale can't be 0 or negative");
            scale = 1;
        }
        // With scale 0.5 an x of 10.2 becomes 20.4 steps, which rounds to 20 and gives 10, or with
        // ceilCoordinates goes up to 21 and gives 10.5.
        area = area with { x = Snap(area.x / scale) * scale, y = Snap(area.y / scale) * scale };
    }

    private float Snap(float value) => configuration.ceilCoordinates ? MathF.Ceiling(value) : MathF.Round(value);
}
