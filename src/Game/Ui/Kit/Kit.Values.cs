namespace Hexbanner;

/// <summary>Elements that show a number or an object of the game.</summary>
public static partial class Kit
{
    /// <summary>The number of colours for rarity, from grey to red.</summary>
    public const int Rarities = 6;

    private static readonly Color[] rarityColors =
        [.. new[] { "#8C8799", "#5FAE4B", "#3F86D6", "#9A55D0", "#F0992E", "#E2483F" }.Select(Color.Hex)];

    /// <summary>
    /// The colour of a common, rare, elite or legendary creature or resource. Green and red have other purposes.
    /// </summary>
    public static int RarityOf(int rareness) => rareness == 0 ? 0 : rareness + 1;

    public static Color RarityColor(int rarity) => rarityColors[Math.Clamp(rarity, 0, Rarities - 1)];

    /// <summary>A progress bar; see <see cref="SetShare"/>. Colours: green, blue, red, gold, violet.</summary>
    public static QvCroppedSprite Bar(Transform parent, string colour, float x, float y, float width, float share = 1)
    {
        const float Height = 22;
        Stretched(parent, "bar_back", x, y, width, Height);
        var fill = CroppedPicture(parent, "bar_" + colour, x, y);
        if (FrameOf(fill) is { X: > 0 } frame)
            fill.startScale = new Vector2(width, Height) / frame;
        SetShare(fill, share);
        return fill;
    }

    /// <summary>A sprite that can be cropped.</summary>
    public static QvCroppedSprite CroppedPicture(
        Transform parent, string sprite, float x, float y, string bundle = Common) =>
        Group(parent, sprite, x, y).gameObject.AddComponent<QvCroppedSprite>(
            it => (it.spriteBundle, it.startSprite, it.opacityController) =
                (QvSpriteBundle.Load(bundle), sprite, NodeAbove(parent)));

    /// <summary>Sets the progress of a bar, from 0 to 1.</summary>
    public static void SetShare(QvCroppedSprite bar, float share)
    {
        bar.crop.right = (int)MathF.Round(FrameOf(bar).X * (1 - Math.Clamp(share, 0, 1)));
        bar.UpdateCrop();
    }

    /// <summary>Available before the bar's first frame, also in a template.</summary>
    private static Vector2 FrameOf(QvCroppedSprite bar) =>
        bar.spriteBundle != null && bar.spriteBundle.FindAnimation(bar.startSprite, out var animation)
            ? animation.frameSize
            : default;

    /// <summary>A number on red at the corner of something new; see <see cref="CornerBadge.text"/>.</summary>
    /// <param name="ground">Red for news; "plate_count" is the blue one of amounts.</param>
    public static CornerBadge Badge(Transform parent, float x, float y, string text = "", string ground = "badge")
    {
        var group = Group(parent, "badge", x, y).gameObject;
        var node = group.AddComponent<QvOpacityController>(it => it.opacityController = NodeAbove(parent));
        var back = Stretched(group.transform, ground, 0, 0, 30, 30);
        var label = Label(group.transform, text, 0, 0, TextLook.Button, size: 18);
        return group.AddComponent<CornerBadge>(it =>
        {
            it.node = node;
            it.back = back;
            it.label = label;
        });
    }

    /// <summary>An amount of money; the coin overlaps the left end. The returned label shows the number.</summary>
    public static QvTextMesh MoneyPill(
        Transform parent, string icon, float x, float y, float width = 146, float iconSize = 44, int textSize = 22, float margin = 12)
    {
        Stretched(parent, "pill", x, y, width, 40);
        Sprite(parent, icon, x - width / 2 + iconSize / 4, y, iconSize);
        var amount = Label(parent, "0", x + width / 2 - margin, y, TextLook.Button, textSize, TextAnchor.MiddleRight);
        FitText.Add(amount, width - margin - 0.7f * iconSize);
        return amount;
    }

    /// <summary>
    /// A scrolling view of content that is added to <see cref="ScrollArea.content"/>, from 0 downwards. The length of the content
    /// must be specified.
    /// </summary>
    public static ScrollArea Scroll(Transform parent, float x, float y, float width, float height, float length)
    {
        // In front of the popup, so that it receives touches first.
        var window = Group(parent, "scroll", x, y, -0.5f);
        window.gameObject.AddComponent<RectMask>(it => it.area = Centered(width, height));
        window.gameObject.AddComponent<TouchLayerArea>(
            it => (it.TouchArea, it.ReceiveCancel, it.OpacityController) =
                (Centered(width, height), false, NodeAbove(parent)));
        var content = Group(window, "content", 0, height / 2);
        return window.gameObject.AddComponent<ScrollArea>(
            it =>
            {
                it.content = content;
                it.height = height;
                it.length = length;
            });
    }

    /// <summary>A framed slot; see <see cref="ThingSlot.Show"/>.</summary>
    public static ThingSlot Slot(Transform parent, float x, float y, float size = 84)
    {
        var frame = Sprite(parent, "slot_empty", x, y, size);
        var thing = Sprite(frame.transform, "", 0, 1);
        var note = Label(
            frame.transform, "", size / 2 - 10, 14 - size / 2, TextLook.Button, (int)(size * 0.25f), TextAnchor.MiddleRight);
        return frame.gameObject.AddComponent<ThingSlot>(
            it =>
            {
                it.frame = frame;
                it.thing = thing;
                it.note = note;
                it.size = size;
            });
    }
}
