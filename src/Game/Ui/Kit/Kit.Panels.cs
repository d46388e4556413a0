namespace Hexbanner;

/// <summary>Panels and other backgrounds.</summary>
public static partial class Kit
{
    /// <summary>A framed panel: paper for windows, dark for cards at the side.</summary>
    public static QvSprite Panel(Transform parent, float x, float y, float width, float height, bool night = false) =>
        Stretched(parent, night ? "back_night" : "back", x, y, width, height);

    /// <summary>A window with a title, and a close button in its corner.</summary>
    public static QvSpriteButton Window(Transform parent, string title, float width, float height)
    {
        Panel(parent, 0, 0, width, height);
        Ribbon(parent, title, 0, height / 2, maxWidth: width - 300);
        return CloseButton(parent, width / 2 - 6, height / 2 - 8);
    }

    /// <summary>
    /// The red ribbon of a title. One in each window. It follows its text, and can't be seen without one.
    /// </summary>
    /// <param name="cloth">The ribbon's sprite.</param>
    public static QvTextMesh Ribbon(
        Transform parent, string title, float x, float y, int size = 30, float maxWidth = 0, string cloth = "ribbon")
    {
        var group = Group(parent, "title", x, y);
        var ribbon = Sprite(group, cloth, 0, 0);
        var label = Label(group, title, 0, 0, TextLook.Title, size);
        if (maxWidth > 0)
            FitText.Add(label, maxWidth);
        label.gameObject.AddComponent<RibbonTitle>(it => (it.ribbon, it.size) = (ribbon, size));
        return label;
    }

    /// <summary>A round icon on the upper edge of a window without a title.</summary>
    public static QvOpacityController Emblem(Transform parent, string sign, float y, string colour = "gold")
    {
        var emblem = Group(parent, "emblem", 0, y);
        var node = Node(emblem);
        Sprite(emblem, "round_" + colour, 0, 0, size: 96);
        Label(emblem, sign, 0, 0, TextLook.Title, size: 40);
        return node;
    }

    /// <summary>A sunken panel that groups related elements.</summary>
    public static QvSprite Inset(Transform parent, float x, float y, float width, float height, bool night = false) =>
        Stretched(parent, night ? "inset_night" : "inset", x, y, width, height);

    /// <summary>Raised paper on a panel. Scrolling content is always placed on one.</summary>
    public static QvSprite Sheet(Transform parent, float x, float y, float width, float height) =>
        Stretched(parent, "sheet", x, y, width, height);

    /// <summary>The yellow frame of a selected element.</summary>
    public static QvSprite Selection(Transform parent, float x, float y, float width, float height) =>
        Stretched(parent, "selection", x, y, width, height);

    /// <summary>A dark card that is as high as its text and extends downwards from (x, y).</summary>
    public static Transform TooltipCard(
        Transform parent, string title, string text, float x, float y, float width = 300)
    {
        const float Margin = 20;
        var inner = width - 2 * Margin;
        var card = Group(parent, "tooltip", x, y, -1);
        var panel = Stretched(card, "tooltip", 0, 0, width, width);
        var head = Label(card, title, 0, -Margin, TextLook.NightTitle, size: 24, TextAnchor.UpperCenter, inner);
        var top = -Margin - head.requiredTextMesh.size.Y - 4;
        var body = Label(card, text, -inner / 2, top, TextLook.Night, size: 20, TextAnchor.UpperLeft, inner);
        var height = Margin - top + body.requiredTextMesh.size.Y;
        Stretch(panel, width, height);
        panel.transform.localPosition = new Vector3(0, -height / 2, 0);
        return card;
    }
}
