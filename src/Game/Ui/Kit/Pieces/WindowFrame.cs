namespace Hexbanner;

/// <summary>A window with a title, content and a row of buttons. Without an explicit height it adapts to its content.</summary>
public sealed class WindowFrame : Component
{
    /// <summary>The space for the title's ribbon, as a multiple of its text size.</summary>
    private const float RibbonShare = 1.25f;
    private const float Padding = 12;

    private const float AwningRoom = 72;
    private const float Margin = 26;
    private const float FrameWidth = 10;

    /// <summary>The distance from the lower edge to the centre of the buttons.</summary>
    private const float ActionsHeight = 58;

    public QvSprite back;

    /// <summary>The centre fold of an open book.</summary>
    public QvSprite? fold;

    /// <summary>The awning above a market stall.</summary>
    public Transform? awning;

    public QvTextMesh title;
    public QvSpriteButton? closeOrNone;

    /// <summary>A column in the centre of the window.</summary>
    public Transform content;

    /// <summary>A row at the lower edge. The main button is the last one.</summary>
    public Transform actions;

    public bool followsContent;

    /// <summary>Begins the content below the title, and not in the centre of the window.</summary>
    public bool isContentAtTop;

    private (float Width, float Height, float Below, float Content) arranged;

    /// <summary>The close button in the corner.</summary>
    public QvSpriteButton close => closeOrNone ?? throw new InvalidOperationException("This window has no close button.");

    public Vector2 size => Kit.SizeOf(back);

    protected override void LateInFrame() => Fit();

    private void Fit()
    {
        var above = awning == null ? title.requiredTextMesh.fontSize * RibbonShare + Padding : AwningRoom;
        var (width, height, below) = (size.X, size.Y, Margin);
        if (LayoutMeasure.TryMeasure(actions, out var buttons))
        {
            below = ActionsHeight + buttons.height / 2 + 2 * Padding;
            width = Math.Max(width, buttons.width + 2 * Margin);
        }
        var inner = default(Rect);
        if ((followsContent || isContentAtTop) && LayoutMeasure.TryMeasure(content, out inner) && followsContent)
            height = above + inner.height + below;
        if ((width, height, below, inner.height) == arranged)
            return;
        arranged = (width, height, below, inner.height);
        Arrange(width, height, above, below);
        if (isContentAtTop)
            content.localPosition = new Vector3(0, (height - inner.height) / 2 - above, 0);
    }

    private void Arrange(float width, float height, float above, float below)
    {
        Kit.Stretch(back, width, height);
        if (fold != null)
            Kit.Stretch(fold, Kit.SizeOf(fold).X, height - 2 * FrameWidth);
        var top = height / 2;
        if (awning != null)
            awning.localPosition = new Vector3(0, top, 0);
        title.transform.parent!.localPosition = new Vector3(0, top, 0);
        if (closeOrNone != null)
            Kit.PlaceInCorner(closeOrNone, width / 2 - 6, top - 8);
        content.localPosition = new Vector3(0, (below - above) / 2, 0);
        actions.localPosition = new Vector3(0, ActionsHeight - top, 0);
    }
}
