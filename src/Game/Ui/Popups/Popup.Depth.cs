namespace Hexbanner;

/// <summary>The order of the popups, and the shared fader behind the topmost one.</summary>
public abstract partial class Popup
{
    private const float ZStep = 5;
    private const float FirstZ = 20;
    private const float FadeOpacity = 0.625f;

    /// <summary>The distance between the popup and the fader behind it.</summary>
    private const float FadeDistance = 0.01f;

    /// <summary>The colour of the fader.</summary>
    private static readonly Material dusk = new(Shader.flat) { color = Color.Hex("#1A0E2C") };

    /// <summary>The open popups, with the topmost one last. Some may have been destroyed.</summary>
    private static readonly List<Transform> _transforms = new(3);

    private static readonly List<TouchLayerArea> _utilityLayer = [];
    private static readonly Material _unfocused = new(Shader.blurredView);
    private static AnimatedFader? _fade;
    private static AnimatedFader? _blur;

    private bool _autoSetZ;

    /// <summary>
    /// Places this popup in front of all others. One with a fixed z coordinate keeps it, and the topmost ones move instead.
    /// </summary>
    protected void SetZ(Transform transform)
    {
        var top = FindTop(transform);
        if (_autoSetZ)
            MoveTo(transform, FindFrontZ(top));
        else if (top != null && IsTooNear(top.position.Z, transform.position.Z))
            MoveTo(top, transform.position.Z - ZStep);
    }

    /// <summary>
    /// Places a popup that still loads in front of the open ones, but behind those that appear meanwhile: it may wait until the
    /// player has closed its own message.
    /// </summary>
    private static void SetLoadingZ(Transform transform) => MoveTo(transform, FindFrontZ(FindTop(transform)) + ZStep / 2);

    /// <summary>
    /// Whether a message has appeared since this popup was created. Nothing may cover it: the work that this popup waits for can
    /// depend on the player's answer.
    /// </summary>
    protected bool isBehindMessage => FindTop(transform) is { } top && top.position.Z < transform.position.Z
        && top.gameObject.GetComponent<Popup>() is AlertPopup or PromptPopup;

    private static Transform? FindTop(Transform except) => _transforms.FindLast(open => open != null && open != except);

    private static float FindFrontZ(Transform? top) => top != null ? Math.Min(top.position.Z - ZStep, FirstZ) : FirstZ;

    /// <summary>In front of the popup, or behind it by less than one step.</summary>
    private static bool IsTooNear(float top, float own) =>
        (top < own || QvMath.Approximately(top, own)) && top > own - ZStep;

    private static void MoveTo(Transform popup, float z)
    {
        popup.position = popup.position with { Z = z };
        popup.gameObject.GetComponentsInChildren(_utilityLayer, includeInactive: true);
        foreach (var area in _utilityLayer)
            area.RefreshLayer();
        _utilityLayer.Clear();
    }

    protected static void AddFade(Transform transform)
    {
        _transforms.RemoveAll(open => open == null);
        _transforms.Add(transform);
        PutFadeBehind(transform);
    }

    protected static void RemoveFade(Transform transform)
    {
        _transforms.RemoveAll(open => open == null || open == transform);
        if (_transforms.Count > 0)
        {
            PutFadeBehind(_transforms[^1]);
            return;
        }
        foreach (var veil in new[] { _fade, _blur })
            if (veil != null)
                veil.Hide();
        _fade = null;
        _blur = null;
    }

    /// <summary>Darkens and blurs what is behind the popup.</summary>
    private static void PutFadeBehind(Transform popup)
    {
        PutBehind(popup, ref _fade, dusk, FadeOpacity, FadeDistance);
        PutBehind(popup, ref _blur, _unfocused, 1, 2 * FadeDistance);
    }

    private static void PutBehind(Transform popup, ref AnimatedFader? veil, Material material, float opacity, float distance)
    {
        var z = popup.position.Z + distance;
        if (veil == null)
        {
            veil = AnimatedFader.Create(z, material);
            veil.Show(opacity);
        }
        veil.transform.position = new Vector3(0, 0, z);
        veil.gameObject.layer = popup.gameObject.layer;
        veil.UpdateCamera();
    }
}
