namespace Hexbanner.Engine;

public enum TextAlignment { Left, Center, Right }

/// <summary>
/// Which point of the text lies at the object's place. The middle is that between the base of the letters and the
/// top of the capitals, which is where a number on a button looks centred.
/// </summary>
public enum TextAnchor
{
    UpperLeft, UpperCenter, UpperRight,
    MiddleLeft, MiddleCenter, MiddleRight,
    LowerLeft, LowerCenter, LowerRight,
}

public enum FontStyle { Normal, Bold }

/// <summary>
/// Draws text. An em is <see cref="fontSize"/> times <see cref="characterSize"/> units high. Mark-up:
/// <c>&lt;color=#rrggbbaa&gt;</c>, <c>&lt;color=red&gt;</c>, <c>&lt;b&gt;</c>, nested as needed.
/// Width and bounds are right at once after any change, with or without a window.
/// </summary>
public sealed partial class TextMesh : Renderer
{
    private readonly TextLayout layout = new();
    private bool isStale = true;

    public string text { get; set => Change(ref field, value ?? ""); } = "";

    /// <summary><see cref="Font.standard"/> when there is none.</summary>
    public Font? font { get; set => Change(ref field, value); }

    /// <summary>0 is the font's own size.</summary>
    public int fontSize { get; set => Change(ref field, value); }

    public float characterSize { get; set => Change(ref field, value); } = 1;

    public FontStyle fontStyle { get; set => Change(ref field, value); }

    /// <summary>1 is the distance of lines that the font asks for.</summary>
    public float lineSpacing { get; set => Change(ref field, value); } = 1;

    public TextAlignment alignment { get; set => Change(ref field, value); }

    public TextAnchor anchor { get; set => Change(ref field, value); }

    /// <summary>Reads mark-up; otherwise it is shown as it stands.</summary>
    public bool richText { get; set => Change(ref field, value); } = true;

    /// <summary>Lines break between words to stay within this width, in local units; 0 breaks none.</summary>
    public float wrapWidth { get; set => Change(ref field, value); }

    /// <summary>Colour tags replace it, its alpha too.</summary>
    public Color color { get; set; } = Color.white;

    /// <summary>Width of the contour, as a part of the text's size; 0 draws none.</summary>
    public float outline { get; set => Change(ref field, value); }

    public Color outlineColor { get; set; } = Color.Hex("#2A1A38");

    /// <summary>The font's own unless another is set.</summary>
    public override Material? sharedMaterial
    {
        get => base.sharedMaterial ?? usedFont.material;
        set => base.sharedMaterial = value;
    }

    /// <summary>Size of the text in local units, without the contour.</summary>
    public Vector2 size => area.size;

    public float width => size.X;

    public int lineCount => Arranged().lineCount;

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

    /// <summary>The block of lines around the object's place, in local units.</summary>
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

    /// <summary>The left edge of the block, in parts of an em.</summary>
    private float left => -Arranged().width * ((int)anchor % 3) / 2;

    /// <summary>What the letters of the first line stand on, in parts of an em.</summary>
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
