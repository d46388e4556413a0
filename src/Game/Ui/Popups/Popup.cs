using System.Collections;

namespace Hexbanner;

/// <summary>
/// A popup that opens and closes with an animation, is shown in front of all others, and can be closed by a tap outside.
/// Everything behind the topmost one is dimmed.
/// </summary>
public abstract partial class Popup : PopupBase
{
    private const float AppearSeconds = 0.3f;
    private const float DisappearSeconds = 0.22f;
    private const float StartScale = 0.7f;
    private const float EndScale = 0.3f;

    /// <summary>Taps outside are ignored for this number of seconds, because they were meant for what was there before.</summary>
    private const float OuterTapDelay = 2;

    /// <summary>
    /// Greater than 0, because sprites that are fully transparent would be disabled and loaded only when the popup becomes
    /// visible.
    /// </summary>
    private protected const float Faint = float.Epsilon;

    private ButtonHints? _hints;
    private Renderer? _backgroundRenderer;
    private bool _extraTimePassed;

    /// <summary>The template of a popup class, which has the same name as the class.</summary>
    public static T Prototype<T>() where T : Popup =>
        Templates.Load<T>("Popups/" + typeof(T).Name) ?? throw new InvalidOperationException($"{typeof(T).Name} has no template.");

    /// <summary>Instantiates a template in front of all popups. The popup reads its fields in its first frame.</summary>
    public static T Spawn<T>(T template) where T : Popup
    {
        var popup = Instantiate(template, Vector3.Zero);
        popup._autoSetZ = true;
        popup.gameObject.SetActive(true);
        SetLoadingZ(popup.transform);
        return popup;
    }

    /// <summary>Adds a tooltip to a button, or to a tap area around anything else that needs an explanation.</summary>
    protected internal void Explain(QvButtonBase button, Func<Hint?> explain)
    {
        if (_hints == null)
            _hints = ButtonHints.Add(transform);
        _hints.Explain(button, explain);
    }

    /// <summary>Opens an instance with a fixed z coordinate, which popups opened later leave free.</summary>
    protected static T SpawnAt<T>(float z, T template) where T : Popup =>
        Instantiate(template, new Vector3(0, 0, z));

    /// <summary>
    /// For a popup with unusable data: shows the general error message, reports the tag to the server, and closes. The local log has
    /// only a warning, because the game itself works.
    /// </summary>
    /// <param name="error">Why the request for the data has failed. If the server can't be reached, the player is told only that.</param>
    protected void ReportError(string tag, RemoteError? error = null)
    {
        AlertPopup.TellFailure(error);
        Close();
        if (error?.CheckOffline() == true)
            return;
        var report = $"{GetType().Name} can't be shown: {tag}";
        Log.Warning(report);
        CrashManager.current.OnLog(report, "", "Error");
    }

    /// <summary>
    /// Closes the popup after an exception, for example because of an unreadable reply; otherwise the player would wait forever.
    /// </summary>
    protected override bool WhenRoutineFailed(Exception error)
    {
        if (!RemoteError.WarnIfUnreadable(error))
            return false;
        ReportError("reply");
        return true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (backgroundSprite != null)
            touchLayer.CancelCheckDelegate = OnOuterClickCheck;
    }

    protected override void DoClose()
    {
        if (this == null)
            return;
        RemoveFade(transform);
        base.DoClose();
    }

    protected override IEnumerator? AppearRoutine()
    {
        _extraTimePassed = false;
        yield return null;
        yield return Grow();
        yield return new WaitSeconds(OuterTapDelay);
        _extraTimePassed = true;
    }

    protected override IEnumerator? DisappearRoutine()
    {
        var wasVisible = isVisible;
        BeginDisappear();
        if (wasVisible)
            yield return Shrink();
        if (OnBeforeEndDisappear() is { } last)
            yield return last;
        EndDisappear();
    }

    /// <summary>An animation between the popup's fade-out and its destruction.</summary>
    protected virtual IEnumerator? OnBeforeEndDisappear() => null;

    private IEnumerator Grow()
    {
        try
        {
            Time.scale = Player.current.cache.vars.remoteSpeedModeFactor;
            PlatformConfiguration.current.SetFps(PlatformConfigurationFps.High);
            BeginAppear();
            SetOpacity(Faint);
            var full = transform.localScale;
            transform.localScale = Scaled(full, StartScale);
            yield return null;
            var slowFrames = 0;
            while (Utilities.WaitFps(ref slowFrames))
                yield return null;
            SetZ(transform);
            AddFade(transform);
            for (var t = Time.unscaledDelta; t < AppearSeconds; t += Time.unscaledDelta)
            {
                var part = t / AppearSeconds;
                SetOpacity(part);
                transform.localScale = Scaled(full, Easings.easeInOutQuad(StartScale, 1, part));
                yield return null;
            }
            transform.localScale = full;
            EndAppear();
        }
        finally
        {
            // Also executed when the popup is closed or destroyed during the animation.
            Time.scale = 1;
            PlatformConfiguration.current.SetFps(PlatformConfigurationFps.Default);
        }
    }

    private IEnumerator Shrink()
    {
        var start = transform.localScale;
        for (var t = 0f; t < DisappearSeconds; t += Time.unscaledDelta)
        {
            var part = t / DisappearSeconds;
            SetOpacity(1 - part);
            transform.localScale = Scaled(start, Easings.easeInOutQuad(1, EndScale, part));
            yield return null;
        }
    }

    private static Vector3 Scaled(Vector3 full, float scale) => full * new Vector3(scale, scale, 1);

    /// <summary>Whether a tap at this world position is outside the popup and closes it.</summary>
    private bool OnOuterClickCheck(Vector2 point)
    {
        if (_backgroundRenderer == null)
            _backgroundRenderer = backgroundSprite != null ? backgroundSprite.GetComponent<Renderer>() : null;
        if (_backgroundRenderer == null || !_extraTimePassed || IsNearScreenEdge(point))
            return false;
        var (min, max) = (_backgroundRenderer.bounds.min, _backgroundRenderer.bounds.max);
        return point.X < min.X || point.X > max.X || point.Y < min.Y || point.Y > max.Y;
    }

    /// <summary>Taps near the edges of the screen are often accidental.</summary>
    private bool IsNearScreenEdge(Vector2 point)
    {
        var pixel = touchLayer.camera!.WorldToScreen(new Vector3(point, 0));
        var zone = Player.current.cache.vars.popupOutclickSafeZone;
        var (x, y) = (pixel.X / Screen.width, pixel.Y / Screen.height);
        return x < zone || x > 1 - zone || y < zone || y > 1 - zone;
    }
}
