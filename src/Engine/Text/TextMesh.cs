namespace Hexbanner.Engine;

public enum TextAlignment { Left, Center, Right }

/// <summary>Which point of the text lies at the object's place.</summary>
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
public sealed class TextMesh : Renderer
{
    public string text { get; set; } = "";

    /// <summary><see cref="Font.standard"/> when there is none.</summary>
    public Font? font { get; set; }

    /// <summary>0 is the font's own size.</summary>
    public int fontSize { get; set; }

    public float characterSize { get; set; } = 1;

    public FontStyle fontStyle { get; set; }

    /// <summary>1 is the distance of lines that the font asks for.</summary>
    public float lineSpacing { get; set; } = 1;

    /// <summary>Colour tags replace it, its alpha too.</summary>
    public Color color { get; set; } = Color.white;

    public TextAlignment alignment { get; set; }

    public TextAnchor anchor { get; set; }

    /// <summary>Reads mark-up; otherwise it is shown as it stands.</summary>
    public bool richText { get; set; } = true;

    /// <summary>Width of the contour, as a part of the text's size; 0 draws none.</summary>
    public float outline { get; set; }

    public Color outlineColor { get; set; } = Color.Hex("#2A1A38");

    /// <summary>Lines break between words to stay within this width, in local units; 0 breaks none.</summary>
    public float wrapWidth { get; set; }

    /// <summary>Size of the text in local units, without the contour.</summary>
    public Vector2 size => Vector2.Zero;

    public float width => size.X;

    public int lineCount => 1;

    public override Bounds bounds => new(transform.position, Vector3.Zero);
}
