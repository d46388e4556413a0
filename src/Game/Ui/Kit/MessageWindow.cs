namespace Hexbanner;

/// <summary>A window around a text. Where the text needs more room than there is, the window grows.</summary>
/// <param name="above">What belongs to the upper edge.</param>
/// <param name="below">The buttons at the lower edge; the text ends above the first one.</param>
/// <param name="topMargin">From the upper edge to the text.</param>
public sealed class MessageWindow(
    QvSprite back, QvTextMesh text, Transform[] above, Transform[] below, float topMargin = 48)
{
    /// <summary>The distance from the centre of a button to the text.</summary>
    private const float ButtonMargin = 54;

    /// <summary>The least distance from the text to the left and right edges.</summary>
    private const float SideMargin = 40;

    private readonly Vector2 normalSize = Kit.SizeOf(back);

    public QvSprite back { get; } = back;

    /// <summary>Resizes the window by a factor; elements at the edges stay there.</summary>
    public void Resize(Vector2 scale, bool keepButtons = false)
    {
        var growth = normalSize.Y * scale.Y - Kit.SizeOf(back).Y;
        Kit.Stretch(back, normalSize.X * scale.X, normalSize.Y * scale.Y);
        Move(above, growth / 2);
        if (!keepButtons)
            Move(below, -growth / 2);
    }

    /// <summary>Call this after the text has changed.</summary>
    public void Fit()
    {
        var (size, needed) = (Kit.SizeOf(back), text.requiredTextMesh.size);
        var missing = Math.Max(0, needed.Y - (top - bottom));
        Kit.Stretch(back, Math.Max(size.X, needed.X + 2 * SideMargin), size.Y + missing);
        Move(above, missing / 2);
        Move(below, -missing / 2);
        text.transform.localPosition = text.transform.localPosition with { Y = (top + bottom) / 2 };
    }

    private float top => Kit.SizeOf(back).Y / 2 - topMargin;

    private float bottom => below[0].localPosition.Y + ButtonMargin;

    private static void Move(Transform[] parts, float up)
    {
        foreach (var part in parts)
            part.localPosition += new Vector3(0, up, 0);
    }
}
