namespace Hexbanner;

/// <summary>The title and text of a tooltip; one of them can be empty. A single sentence is a text, a single name a title.</summary>
public readonly record struct Hint(string title, string text = "")
{
    /// <summary>Title and text as sentences, for a message.</summary>
    public string message => text == "" ? title : $"{title}. {text}";

    /// <summary>Adds a line in a highlighted colour.</summary>
    public Hint With(string? note) => string.IsNullOrEmpty(note)
        ? this
        : this with { text = $"{text}\n<color=#FFB38A>{QvText.Agree(note)}</color>".TrimStart() };
}

/// <summary>A tooltip with a dark background, as large as its content. It ignores touches.</summary>
public sealed class HintCard : Component
{
    private const float FadeSeconds = 0.12f;

    private static readonly Vector2 padding = new(20, 10);

    public QvOpacityController node;
    public QvSprite panel;
    public QvTextMesh title;
    public QvTextMesh text;

    /// <summary>Null fades the tooltip out.</summary>
    public Hint? hint
    {
        get;
        set
        {
            if (value == field)
                return;
            field = value;
            if (value is { } said)
                Write(said);
        }
    }

    /// <summary>The tooltip extends downwards from its position.</summary>
    public Vector2 size { get; private set; }

    /// <param name="width">The most that the card may have.</param>
    public static HintCard Add(Transform parent, float width, float z)
    {
        var at = Kit.Group(parent, "hint", z: z);
        var node = Kit.Node(at);
        node.startOpacity = 0;
        var panel = Kit.Stretched(at, "hint", 0, 0, width, width);
        var inner = width - 2 * padding.X;
        var title = Kit.Label(at, "", 0, -padding.Y, TextLook.NightTitle, size: 22, TextAnchor.UpperCenter, inner);
        var text = Kit.Label(at, "", 0, 0, TextLook.Night, size: 19, TextAnchor.UpperCenter, inner);
        text.requiredTextMesh.lineSpacing = 0.92f;
        return at.gameObject.AddComponent<HintCard>(it =>
        {
            it.node = node;
            it.panel = panel;
            it.title = title;
            it.text = text;
        });
    }

    protected override void LateInFrame()
    {
        var goal = hint is null ? 0 : 1;
        if (node.opacity != goal)
            node.opacity = Math.Clamp(node.opacity + (2 * goal - 1) * Time.Step / FadeSeconds, 0, 1);
    }

    private void Write(Hint said)
    {
        (title.text, text.text) = (said.title, said.text);
        var (head, body) = (SizeOf(title), SizeOf(text));
        size = new Vector2(Math.Max(head.X, body.X), head.Y + body.Y) + 2 * padding;
        text.transform.localPosition = new Vector3(0, -padding.Y - head.Y, 0);
        panel.transform.localPosition = new Vector3(0, -size.Y / 2, 0);
        Kit.Stretch(panel, size.X, size.Y);

        static Vector2 SizeOf(QvTextMesh label) => string.IsNullOrEmpty(label.text) ? default : label.requiredTextMesh.size;
    }
}
