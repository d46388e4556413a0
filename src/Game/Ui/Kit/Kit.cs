namespace Hexbanner;

/// <summary>
/// The widgets of popups and screens. Every function adds one to a parent, centred at a position relative to the parent, and
/// returns the component that is needed later. Widgets added later are rendered in front. Each fades with the nearest opacity
/// node above it, so that a popup only needs one, on its own object.
/// </summary>
public static partial class Kit
{
    /// <summary>The bundle with the widgets' sprites and common icons.</summary>
    public const string Common = "CommonUI";

    /// <summary>
    /// Creates the template of a popup: its object with the opacity node for all its content. The first sprite that is added
    /// becomes its background: taps outside of it close the popup.
    /// </summary>
    public static T Popup<T>(Action<T, Transform> add) where T : Popup, new()
    {
        var root = new GameObject(typeof(T).Name);
        var node = root.AddComponent<QvOpacityController>();
        return root.AddComponent<T>(popup =>
        {
            popup.opacityController = node;
            add(popup, root.transform);
            if (popup.backgroundSprite == null)
                popup.backgroundSprite = root.GetComponentInChildren<QvSprite>(true);
        });
    }

    /// <summary>An empty object to move or fade several widgets together.</summary>
    public static Transform Group(Transform parent, string name, float x = 0, float y = 0, float z = 0)
    {
        var group = new GameObject(name, parent).transform;
        group.localPosition = new Vector3(x, y, z);
        return group;
    }

    /// <summary>A group that keeps its distance from the edges of the screen.</summary>
    public static Transform Corner(
        Transform parent, string name, float x, float y, QvAnchorHorizontal horizontal, QvAnchorVertical vertical)
    {
        var group = Group(parent, name, x, y);
        group.gameObject.AddComponent<QvAnchor>(it => (it.horizontal, it.vertical) = (horizontal, vertical));
        return group;
    }

    /// <summary>Adds an opacity node: everything added to the group afterwards fades together.</summary>
    public static QvOpacityController Node(Transform group)
    {
        var above = NodeAbove(group);
        return group.gameObject.AddComponent<QvOpacityController>(it => it.opacityController = above);
    }

    /// <summary>A sprite of a bundle; optionally scaled so that its longer side has the given size.</summary>
    public static QvSprite Sprite(
        Transform parent, string sprite, float x, float y, float size = 0, string bundle = Common)
    {
        var picture = Group(parent, sprite, x, y).gameObject.AddComponent<QvSprite>(
            it => (it.spriteBundle, it.startSprite, it.opacityController) =
                (QvSpriteBundle.Load(bundle), sprite, NodeAbove(parent)));
        if (size > 0 && picture.GetSpriteArea() is { width: > 0 } area)
            picture.scale = new Vector2(size / Math.Max(area.width, area.height));
        return picture;
    }

    /// <summary>A rotating loading indicator.</summary>
    public static QvSprite Spinner(Transform parent, float x, float y, float size)
    {
        var wheel = Sprite(parent, "star_wheel", x, y, size);
        wheel.gameObject.AddComponent<Rotation>(it => it.speed = -200);
        return wheel;
    }

    /// <summary>A nine-slice sprite with a given size; its shadow is outside of it.</summary>
    public static QvSprite Stretched(
        Transform parent, string sprite, float x, float y, float width, float height, string bundle = Common)
    {
        var picture = Sprite(parent, sprite, x, y, bundle: bundle);
        Stretch(picture, width, height);
        return picture;
    }

    /// <summary>Resizes a nine-slice sprite.</summary>
    public static void Stretch(QvSprite picture, float width, float height)
    {
        if (FrameOf(picture) is { X: > 0 } frame)
            picture.scale = new Vector2(width, height) / frame;
    }

    /// <summary>The size of a nine-slice sprite without its shadow.</summary>
    public static Vector2 SizeOf(QvSprite picture) => picture.scale * FrameOf(picture);

    /// <summary>The original size of a sprite without its shadow; available before its first frame, also in a template.</summary>
    internal static Vector2 FrameOf(QvSprite picture) =>
        picture.spriteBundle != null && picture.spriteBundle.FindAnimation(picture.startSprite, out var animation)
            ? animation.frameSize
            : default;

    /// <summary>A text; the anchor defines which of its points is at (x, y).</summary>
    public static QvTextMesh Label(Transform parent, string text, float x, float y, TextLook look, int size = 24,
        TextAnchor anchor = TextAnchor.MiddleCenter, float wrapWidth = 0)
    {
        var label = Group(parent, "label", x, y).gameObject;
        label.AddComponent<TextMesh>(mesh =>
        {
            mesh.text = text;
            mesh.font = look.typeface;
            mesh.fontSize = size;
            mesh.color = look.ink;
            mesh.outline = look.outline;
            mesh.anchor = anchor;
            mesh.wrapWidth = wrapWidth;
            mesh.alignment = (TextAlignment)((int)anchor % 3);
        });
        return label.AddComponent<QvTextMesh>(
            it => (it.richTextOpacity, it.opacityController) = (true, NodeAbove(parent)));
    }

    /// <summary>The same with a localization key.</summary>
    public static QvTextMesh Localized(Transform parent, string key, float x, float y, TextLook look, int size = 24,
        TextAnchor anchor = TextAnchor.MiddleCenter, float wrapWidth = 0) =>
        Label(parent, Localization.GetMessage(key), x, y, look, size, anchor, wrapWidth);

    private static QvOpacityController? NodeAbove(Transform parent) =>
        parent.gameObject.GetComponentInParent<QvOpacityController>();

    private static Rect Centered(float width, float height) => new(-width / 2, -height / 2, width, height);
}
