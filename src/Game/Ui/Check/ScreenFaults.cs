namespace Hexbanner;

/// <summary>Finds what a player would complain about on the current screen, or in the popup or dialogue in front of it.</summary>
internal sealed partial class ScreenFaults
{
    /// <summary>A deviation that nobody sees, in world units.</summary>
    private const float Tolerance = 3;

    /// <summary>The share of a text or button that may lie under something else.</summary>
    private const float MaxCovered = 0.2f;
    private const float MaxCut = 0.02f;

    private readonly Component? front = EngineObject.FindObjectsOfType<PopupBase>().Where(popup => popup.isVisible)
        .Concat<Component>(EngineObject.FindObjectsOfType<ChatBase>()).MinBy(part => part.transform.position.Z);

    private readonly List<TextMesh> texts;
    private readonly List<QvButtonBase> buttons;
    private readonly List<ButtonHints> hints = [.. EngineObject.FindObjectsOfType<ButtonHints>()];
    private readonly CoverMap map;
    private readonly string? language = Localization.GetLocaleCode(Localization.currentLocale);

    public ScreenFaults()
    {
        texts = [.. FindAll<QvTextMesh>().Select(label => label.requiredTextMesh).Where(mesh => mesh.enabled && mesh.text.Trim() != "")];
        buttons = [.. FindAll<QvButtonBase>().Where(IsVisible)];
        map = new CoverMap([.. texts, .. buttons.Select(FaceOf).OfType<Renderer>()], renderer => !IsInFront(renderer));
    }

    public IEnumerable<string> Find() => FindTextFaults().Concat(FindTooltipFaults()).Concat(FindButtonFaults()).Concat(FindTouchingButtons()).Distinct();

    private IEnumerable<T> FindAll<T>() where T : Component => EngineObject.FindObjectsOfType<T>().Where(IsInFront);

    private bool IsInFront(Component part) => front == null || IsWithin(part, front);

    private static bool IsWithin(Component part, Component whole)
    {
        for (var at = part.transform; at != null; at = at.parent)
            if (at == whole.transform)
                return true;
        return false;
    }

    private static Renderer? FaceOf(QvButtonBase button) =>
        button is QvSpriteButton { visual: { } visual } ? visual.GetComponent<MeshRenderer>() : null;

    private static bool IsVisible(QvButtonBase button) => button.isVisible && FaceOf(button) is not { enabled: false };

    private static Vector2 Flat(Vector3 place) => new(place.X, place.Y);

    private static Rect Flat(Bounds bounds) => Rect.MinMax(bounds.min.X, bounds.min.Y, bounds.max.X, bounds.max.Y);

    private static bool Holds(Rect outer, Rect inner) =>
        inner.xMin >= outer.xMin - Tolerance && inner.xMax <= outer.xMax + Tolerance
        && inner.yMin >= outer.yMin - Tolerance && inner.yMax <= outer.yMax + Tolerance;

    /// <summary>
    /// Whether something leaves the screen, or its list at the side. Lists scroll up and down, and so do the city and the map, which have
    /// layers of their own.
    /// </summary>
    private static bool IsOutside(Component part, Rect area, float tolerance = Tolerance)
    {
        if (part.gameObject.layer != 0 || QvGraphicsCore.FindCameraFor(part.gameObject) is not { } camera)
            return false;
        if (part.GetComponentInParent<RectMask>() is not { } mask)
            return !Holds(camera.view, area);
        return area.xMin < mask.worldArea.xMin - tolerance || area.xMax > mask.worldArea.xMax + tolerance;
    }

    private static bool IsOutside(Component part, Vector2 point) => IsOutside(part, new Rect(point.X, point.Y, 0, 0));
}
