namespace Hexbanner;

/// <summary>A button with a text.</summary>
public class TextButton : QvSpriteButton
{
    private const float Margin = 54, SmallestMargin = 24;

    public QvTextMesh label;

    /// <summary>The row with the content of the button.</summary>
    public Transform content;

    /// <summary>The minimum width of a button that grows with its content; 0 for a fixed width.</summary>
    public float smallestWidth;

    /// <summary>The content shrinks instead.</summary>
    public bool neverGrows;

    /// <summary>The button has this width, whatever it shows.</summary>
    public float fixedWidth
    {
        set
        {
            (smallestWidth, neverGrows) = (value, true);
            content.NoWiderThan(value - SmallestMargin);
        }
    }

    public string text
    {
        get => label.text ?? "";
        set => label.text = value;
    }

    /// <summary>Can change with the function of the button.</summary>
    public ButtonLook look
    {
        set => ChangeSprite("button" + (int)value);
    }

    protected override void LateInFrame()
    {
        if (smallestWidth > 0)
            Fit();
    }

    /// <summary>Adjusts the width of the button to its content.</summary>
    internal void Fit()
    {
        var face = GetComponent<QvSprite>()!;
        var size = Kit.SizeOf(face);
        LayoutMeasure.TryMeasure(content, out var used);
        var width = neverGrows ? smallestWidth : Math.Max(smallestWidth, used.width + Margin);
        if (width == size.X)
            return;
        Kit.Stretch(face, width, size.Y);
        TouchArea = new Rect(-width / 2, -size.Y / 2, width, size.Y);
    }
}
