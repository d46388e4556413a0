namespace Hexbanner;

/// <summary>The purpose of a button defines its colour. Each window has one main button, the last one on the right.</summary>
public enum ButtonLook { Go = 1, Main, Info, Danger, Plain }

public static partial class Kit
{
    public static readonly QvAudioClipAlias TapSound = new() { SoundAlias = "ui_tap" };

    /// <summary>A button with a text and an optional icon of the common bundle in front of it.</summary>
    public static TextButton Button(Transform parent, string text, float x, float y, float width, float height = 56,
        ButtonLook look = ButtonLook.Go, string? icon = null, int textSize = 0)
    {
        var face = Stretched(parent, "button" + (int)look, x, y, width, height);
        var button = MakeButton<TextButton>(face, Centered(width, height));
        var content = Group(face.transform, "content", 0, 3);
        var size = textSize > 0 ? textSize : (int)(height * 0.42f);
        var label = Label(content, text, 0, 0, TextLook.Button, size);
        FitText.Add(label, width * 0.86f - (icon is null ? 0 : height * 0.6f));
        if (icon is not null)
            PlaceIcon(content, icon, label, height * 0.6f);
        MoveWithFace(button, content, label);
        button.content = content;
        button.label = label;
        return button;
    }

    /// <summary>A sprite as a button, with its own sprites for other states.</summary>
    public static QvSpriteButton PictureButton(
        Transform parent, string sprite, float x, float y, float size = 0, string bundle = Common)
    {
        var picture = Sprite(parent, sprite, x, y, size, bundle);
        return MakeButton(picture, picture.GetSpriteArea());
    }

    /// <summary>A round, coloured button with an icon. Colours: green, blue, red, violet, gold.</summary>
    public static QvSpriteButton RoundButton(
        Transform parent, string icon, float x, float y, float size = 64, string colour = "blue", string bundle = Common)
    {
        // The sprite has a margin for its shadow.
        var button = PictureButton(parent, "round_" + colour, x, y, size * 1.4f);
        var content = Group(button.transform, "content", 0, 2);
        Sprite(content, icon, 0, 0, size * 0.55f, bundle);
        MoveWithFace(button, content, null);
        return button;
    }

    /// <summary>Closes a popup, like the back key and a tap outside.</summary>
    public static QvSpriteButton CloseButton(Transform parent, float x, float y)
    {
        var button = PictureButton(parent, "button_krestik", x, y);
        PlaceInCorner(button, x, y);
        button.name = "Close";
        button.TriggerOnCancel = true;
        return button;
    }

    /// <summary>Moves a close button to the corner of its window, but never partly out of the narrowest screen.</summary>
    internal static void PlaceInCorner(QvSpriteButton button, float x, float y) =>
        button.transform.localPosition = new Vector3(WithinScreen(x, button.TouchArea.xMax), y, 0);

    /// <summary>Moves something at the edge of a window so far that the narrowest screen shows it whole.</summary>
    internal static float WithinScreen(float x, float halfWidth)
    {
        const float ScreenEdge = 512;
        return Math.Clamp(x, halfWidth - ScreenEdge, ScreenEdge - halfWidth);
    }

    /// <summary>An invisible area that can be tapped.</summary>
    public static QvButton TapArea(Transform parent, float x, float y, float width, float height) =>
        Group(parent, "tap", x, y).gameObject.AddComponent<QvButton>(
            it => (it.TouchArea, it.TapSound, it.opacityController) =
                (Centered(width, height), TapSound, NodeAbove(parent)));

    /// <summary>An invisible area that only has a tooltip. Taps on it reach what lies below.</summary>
    public static QvButton HintArea(Transform parent, float x, float y, float width, float height)
    {
        var area = TapArea(parent, x, y, width, height);
        area.IsEnabled = false;
        return area;
    }

    /// <summary>A checkbox with a label. The tick is visible while the option is on.</summary>
    public static (QvButton button, QvSprite tick) CheckBox(
        Transform parent, string text, float x, float y, float width = 280, bool isOn = false)
    {
        const float Box = 40;
        var row = TapArea(parent, x + width / 2, y, width, Box + 8);
        var left = -width / 2;
        Sprite(row.transform, "check_off", left + Box / 2, 0, Box);
        var tick = Sprite(row.transform, "check_on", left + Box / 2, 0, Box);
        tick.startOpacity = isOn ? 1 : 0;
        Label(row.transform, text, left + Box + 12, 0, TextLook.Paper, size: 24, TextAnchor.MiddleLeft);
        return (row, tick);
    }

    /// <summary>A row of tabs; the selected one looks like the paper below it.</summary>
    public static TabRow Tabs(Transform parent, float x, float y, float width, params string[] names)
    {
        const float Gap = 8;
        var row = Group(parent, "tabs", x, y);
        var tabs = new TabRow.Tab[names.Length];
        for (var i = 0; i < names.Length; i++)
        {
            var middle = (i - (names.Length - 1) / 2f) * (width + Gap);
            var off = Stretched(row, "tab_off", middle, 0, width, 46);
            var on = Stretched(row, "tab_on", middle, 0, width, 46);
            var label = Label(row, names[i], middle, -3, TextLook.PaperBold, size: 22);
            FitText.Add(label, width - 16);
            tabs[i] = new TabRow.Tab(TapArea(row, middle, 0, width, 46), on, off, label);
        }
        return row.gameObject.AddComponent<TabRow>(it => it.tabs = tabs);
    }

    /// <summary>
    /// Turns a sprite into a button of a special type. Everything added to its content moves with it when it is pressed.
    /// </summary>
    public static T Button<T>(QvSprite face, out Transform content) where T : QvSpriteButton, new()
    {
        var button = MakeButton<T>(face, face.GetSpriteArea());
        content = Group(face.transform, "content", 0, 2);
        MoveWithFace(button, content, null);
        return button;
    }

    private static QvSpriteButton MakeButton(QvSprite face, Rect area) => MakeButton<QvSpriteButton>(face, area);

    private static T MakeButton<T>(QvSprite face, Rect area) where T : QvSpriteButton, new() =>
        face.gameObject.AddComponent<T>(
            it =>
            {
                it.TouchArea = area;
                it.TapSound = TapSound;
                it.SendStateMessages = true;
                it.OpacityController = face.opacityController;
            });

    private static void PlaceIcon(Transform content, string icon, QvTextMesh label, float size)
    {
        var text = label.requiredTextMesh.text == "" ? 0 : label.requiredTextMesh.width + 6;
        Sprite(content, icon, -text / 2, 0, size);
        label.transform.localPosition = new Vector3(size / 2, 0, 0);
    }

    /// <summary>
    /// The surface moves down when the button is pressed, and turns grey when it is disabled; the content follows.
    /// </summary>
    private static void MoveWithFace(QvSpriteButton button, Transform content, QvTextMesh? label)
    {
        button.gameObject.AddComponent<QvSpriteButtonTapShift>(
            it => (it.target, it.tapShift) = (content, new Vector3(0, -3, 0)));
        button.gameObject.AddComponent<QvSpriteButtonDisabledColor>(
            it => (it.textMesh, it.normalColor, it.disabledColor) = (label, TextLook.Button.ink, Color.Hex("#D9D6DE")));
    }
}
