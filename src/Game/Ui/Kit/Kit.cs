namespace Hexbanner;

/// <summary>
/// The parts that popups and screens are made of. Every function adds one to a parent, with its middle so many units
/// from the parent's, and returns the component that code needs later. What is added later lies above. Each part
/// fades with the nearest opacity node above it, so that a popup needs only one, on its own object.
/// </summary>
public static partial class Kit
{
    /// <summary>The bundle with the parts themselves, and the signs that all screens use.</summary>
    public const string Common = "CommonUI";

    /// <summary>
    /// The template of a popup: its object with the opacity node with which everything on it fades. The first picture
    /// that is added is its ground: taps outside of that cancel the popup.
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

    /// <summary>An empty object, to move or fade several parts together.</summary>
    public static Transform Group(Transform parent, string name, float x = 0, float y = 0, float z = 0)
    {
        var group = new GameObject(name, parent).transform;
        group.localPosition = new Vector3(x, y, z);
        return group;
    }

    /// <summary>A group that keeps its distance to the edges of the screen.</summary>
    public static Transform Corner(
        Transform parent, string name, float x, float y, QvAnchorHorizontal horizontal, QvAnchorVertical vertical)
    {
        var group = Group(parent, name, x, y);
        group.gameObject.AddComponent<QvAnchor>(it => (it.horizontal, it.vertical) = (horizontal, vertical));
        return group;
    }

    /// <summary>Lets what is added below a group from now on fade together.</summary>
    public static QvOpacityController Node(Transform group)
    {
        var above = NodeAbove(group);
        return group.gameObject.AddComponent<QvOpacityController>(it => it.opacityController = above);
    }

    /// <summary>A picture of a bundle; with a size, it is scaled until its longer side has it.</summary>
    public static QvSprite Picture(
        Transform parent, string sprite, float x, float y, float size = 0, string bundle = Common)
    {
        var picture = Group(parent, sprite, x, y).gameObject.AddComponent<QvSprite>(
            it => (it.spriteBundle, it.startSprite, it.opacityController) =
                (QvSpriteBundle.Load(bundle), sprite, NodeAbove(parent)));
        if (size > 0 && picture.GetSpriteArea() is { width: > 0 } area)
            picture.scale = new Vector2(size / Math.Max(area.width, area.height));
        return picture;
    }

    /// <summary>A wheel that turns while the player has to wait.</summary>
    public static QvSprite Spinner(Transform parent, float x, float y, float size)
    {
        var wheel = Picture(parent, "star_wheel", x, y, size);
        wheel.gameObject.AddComponent<Rotation>(it => it.speed = -200);
        return wheel;
    }

    /// <summary>A picture stretched to a size; its shadow lies outside of it.</summary>
    public static QvSprite Stretched(
        Transform parent, string sprite, float x, float y, float width, float height, string bundle = Common)
    {
        var picture = Picture(parent, sprite, x, y, 0, bundle);
        Stretch(picture, width, height);
        return picture;
    }

    /// <summary>Gives a stretched picture another size.</summary>
    public static void Stretch(QvSprite picture, float width, float height)
    {
        if (FrameOf(picture) is { X: > 0 } frame)
            picture.scale = new Vector2(width, height) / frame;
    }

    /// <summary>The size that a stretched picture has without its shadow.</summary>
    public static Vector2 SizeOf(QvSprite picture) => picture.scale * FrameOf(picture);

    /// <summary>The picture's own size without its shadow; known before it starts, also in a template.</summary>
    internal static Vector2 FrameOf(QvSprite picture) =>
        picture.spriteBundle != null && picture.spriteBundle.FindAnimation(picture.startSprite, out var animation)
            ? animation.frameSize
            : default;

    /// <summary>A text; the anchor tells which point of it lies at x, y.</summary>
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

    /// <summary>The same with a text of the catalogue.</summary>
    public static QvTextMesh Localized(Transform parent, string key, float x, float y, TextLook look, int size = 24,
        TextAnchor anchor = TextAnchor.MiddleCenter, float wrapWidth = 0) =>
        Label(parent, Localization.GetMessage(key), x, y, look, size, anchor, wrapWidth);

    private static QvOpacityController? NodeAbove(Transform parent) =>
        parent.gameObject.GetComponentInParent<QvOpacityController>();

    private static Rect Centered(float width, float height) => new(-width / 2, -height / 2, width, height);
}
