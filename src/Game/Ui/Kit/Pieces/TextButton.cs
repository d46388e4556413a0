namespace Hexbanner;

/// <summary>A button with a text.</summary>
public class TextButton : QvSpriteButton
{
    private const float Margin = 54;

    public QvTextMesh label;

    /// <summary>The row of what is on the face.</summary>
    public Transform content;

    /// <summary>From here on the button grows with what is on it; 0 keeps its width.</summary>
    public float smallestWidth;

    public string text
    {
        get => label.text ?? "";
        set => label.text = value;
    }

    /// <summary>Changes with what a tap would do.</summary>
    public ButtonLook look
    {
        set => ChangeSprite("button" + (int)value);
    }

    protected override void LateInFrame()
    {
        if (smallestWidth > 0)
            Fit();
    }

    /// <summary>Makes the face as wide as what is on it.</summary>
    internal void Fit()
    {
        var face = GetComponent<QvSprite>()!;
        var size = Kit.SizeOf(face);
        LayoutMeasure.TryMeasure(content, out var used);
        var width = Math.Max(smallestWidth, used.width + Margin);
        if (width == size.X)
            return;
        Kit.Stretch(face, width, size.Y);
        TouchArea = new Rect(-width / 2, -size.Y / 2, width, size.Y);
    }
}
