namespace Hexbanner.Engine;

public enum TextAlignment { Left, Center, Right }

/// <summary>
/// The point of the text at the object's position. The vertical middle is between the baseline and the top of the capitals, which
/// makes numbers on buttons look centred.
/// </summary>
public enum TextAnchor
{
    UpperLeft, UpperCenter, UpperRight,
    MiddleLeft, MiddleCenter, MiddleRight,
    LowerLeft, LowerCenter, LowerRight,
}

public enum FontStyle { Normal, Bold }

/// <summary>
/// Renders text. An em is <see cref="fontSize"/> times <see cref="characterSize"/> units high. Markup:
/// <c>&lt;color=#rrggbbaa&gt;</c>, <c>&lt;color=red&gt;</c>, <c>&lt;b&gt;</c>, which can be nested. Width and bounds are up to
/// date after any change, with or without a window.
/// </summary>
public sealed partial class TextMesh : Renderer
{
    private readonly TextLayout layout = new();
    private bool isStale = true;

    public string text { get; set => Change(ref field, value ?? ""); } = "";

    /// <summary>Defaults to <see cref="Font.standard"/>.</summary>
    public Font? font { get; set => Change(ref field, value); }

    /// <summary>0 is the default size of the font.</summary>
    public int fontSize { get; set => Change(ref field, value); }

    public float characterSize { get; set => Change(ref field, value); } = 1;

    public FontStyle fontStyle { get; set => Change(ref field, value); }

    /// <summary>A multiple of the font's line distance.</summary>
    public float lineSpacing { get; set => Change(ref field, value); } = 1;

    public TextAlignment alignment { get; set => Change(ref field, value); }

    public TextAnchor anchor { get; set => Change(ref field, value); }

    /// <summary>Interprets markup; otherwise it is shown as plain text.</summary>
    public bool richText { get; set => Change(ref field, value); } = true;

    /// <summary>The maximum line width in local units; 0 disables wrapping.</summary>
    public float wrapWidth { get; set => Change(ref field, value); }

    /// <summary>Overridden by colour tags, including its alpha.</summary>
    public Color color { get; set; } = Color.white;

    /// <summary>The width of the outline relative to the text size; 0 for none.</summary>
    public float outline { get; set => Change(ref field, value); }

    public Color outlineColor { get; set; } = Color.Hex("#2A1A38");

    /// <summary>Defaults to the material of the font.</summary>
    public override Material? sharedMaterial
    {
        get => base.sharedMaterial ?? usedFont.material;
        set => base.sharedMaterial = value;
    }

    /// <summary>The size of the text in local units, without the outline.</summary>
    public Vector2 size => area.size;

    public float width => size.X;

    public int lineCount => Arranged().lineCount;

    /// <summary>Whether a word is too long for <see cref="wrapWidth"/>.</summary>
    public bool hasSplitWord => Arranged().hasSplitWord;

    public override Bounds bounds
    {
        get
        {
            var local = area;
            var low = new Vector3(local.min, 0);
            return Bounds.Around(transform, low, low + new Vector3(local.size, 0));
        }
    }

    private Font usedFont => font is { isDestroyed: false } ? font : Font.standard;

    private float em => (fontSize > 0 ? fontSize : usedFont.fontSize) * characterSize;

    private float lineStep => usedFont.lineHeight * lineSpacing;

    /// <summary>The area of the text relative to the object's position, in local units.</summary>
    public Rect area
    {
        get
        {
            var lines = Arranged();
            var height = usedFont.ascent + usedFont.descent + (lines.lineCount - 1) * lineStep;
            var top = firstBase + usedFont.ascent;
            return new Rect(left * em, (top - height) * em, lines.width * em, height * em);
        }
    }

    /// <summary>The left edge of the text in em.</summary>
    private float left => -Arranged().width * ((int)anchor % 3) / 2;

    /// <summary>The baseline of the first line in em.</summary>
    private float firstBase
    {
        get
        {
            var others = (Arranged().lineCount - 1) * lineStep;
            return ((int)anchor / 3) switch
            {
                0 => -usedFont.ascent,
                1 => (others - usedFont.capitals) / 2,
                _ => others + usedFont.descent,
            };
        }
    }

    private TextLayout Arranged()
    {
        if (!isStale)
            return layout;
        layout.Arrange(text, usedFont, fontStyle == FontStyle.Bold, richText, em > 0 ? wrapWidth / em : 0, alignment);
        isStale = false;
        quadsAreStale = true;
        return layout;
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        isStale = true;
    }
}
