namespace Hexbanner;

/// <summary>What a window is about gives it its dress.</summary>
public enum WindowDress { Paper, Book, Shop, Forge, Night }

/// <summary>
/// A window with title, content and a row of buttons. It is as high as its content unless it was given a height.
/// </summary>
public sealed class WindowFrame : Component
{
    private const float TitleRoom = 46;
    private const float Margin = 26;

    /// <summary>From the lower edge to the middle of the buttons.</summary>
    private const float ActionsHeight = 58;

    public QvSprite back;
    public QvTextMesh title;
    public QvSpriteButton close;

    /// <summary>A column in the middle of the window.</summary>
    public Transform content;

    /// <summary>A row at the lower edge. The main button is the last one.</summary>
    public Transform actions;

    public bool followsContent;

    public Vector2 size => Kit.SizeOf(back);

    protected override void LateInFrame() => Fit();

    private void Fit()
    {
        var below = LayoutMeasure.TryMeasure(actions, out var buttons)
            ? Math.Max(ActionsHeight, buttons.height / 2 + Margin) + buttons.height / 2 + Margin / 2
            : Margin;
        var width = size.X;
        var height = size.Y;
        if (followsContent && LayoutMeasure.TryMeasure(content, out var inner))
            height = TitleRoom + inner.height + below;
        if (height != size.Y)
            Kit.Stretch(back, width, height);
        title.transform.parent!.localPosition = new Vector3(0, height / 2, 0);
        close.transform.localPosition = new Vector3(width / 2 - 6, height / 2 - 8, 0);
        content.localPosition = new Vector3(0, (below - TitleRoom) / 2, 0);
        actions.localPosition = new Vector3(0, ActionsHeight - height / 2, 0);
    }
}
