namespace Hexbanner.Engine;

/// <summary>Renders the caret and the selection of a field. The label is on the same object.</summary>
public sealed class CaretRenderer : Renderer
{
    internal const float CaretWidth = 2;

    private const float BlinkSeconds = 0.5f;

    /// <summary>The visible area in the units of the field: the text is scrolled to keep the caret inside.</summary>
    public Rect window;

    public Color caretColor;
    public Color selectionColor;

    internal float alpha;

    private readonly List<Rect> marked = [];
    private Rect? caret;
    private double movedAt;

    public override Bounds bounds => Bounds.Around(
        transform, new Vector3(window.min, 0), new Vector3(window.xMax, window.yMax, 0));

    internal void Clear()
    {
        marked.Clear();
        caret = null;
    }

    /// <summary>The caret restarts blinking whenever it has moved.</summary>
    internal void Set(TextMesh label, int from, int to, Rect newCaret)
    {
        marked.Clear();
        for (var i = from; i < to; i++)
            marked.Add(label.AreaOf(i));
        if (caret != newCaret)
            movedAt = Time.unscaled;
        caret = newCaret;
    }

    protected internal override void Draw(DrawList list)
    {
        list.Use((Material?)null);
        foreach (var letter in marked)
            list.Quad(transform.matrix, letter, selectionColor.WithAlpha(selectionColor.a * alpha));
        if (caret is { } line && (int)((Time.unscaled - movedAt) / BlinkSeconds) % 2 == 0)
            list.Quad(transform.matrix, line with { width = CaretWidth }, caretColor.WithAlpha(alpha));
    }
}
