namespace Hexbanner;

/// <summary>
/// Arranges its children in lines, centred at the object's position. The layout is updated when a text grows or a child is hidden
/// by its opacity.
/// </summary>
public sealed class LayoutGroup : Component
{
    public const int OneLine = int.MaxValue;

    /// <summary>The smallest distance between two buttons. Their outlines need a part of it.</summary>
    private const float ButtonGap = 18;

    /// <summary>The number of children in a line; 1 for a column.</summary>
    public int columns = OneLine;

    public float gap;

    /// <summary>The horizontal alignment of a column, or of an incomplete line in a grid.</summary>
    public TextAlignment alignment = TextAlignment.Center;

    /// <summary>A wider group is scaled down; 0 for any width.</summary>
    public float largestWidth;

    private readonly List<(Transform part, Rect area)> parts = [];
    private readonly List<(Transform part, Rect area)> arranged = [];

    /// <summary>The area occupied by the children, relative to the object's position.</summary>
    public Rect area => new(-size.X / 2, -size.Y / 2, size.X, size.Y);

    public Vector2 size { get; private set; }

    /// <summary>Called automatically in each frame in which something has changed.</summary>
    public void Arrange()
    {
        parts.Clear();
        for (var i = 0; i < transform.childCount; i++)
            if (LayoutMeasure.TryMeasure(transform.GetChild(i), out var room))
                parts.Add((transform.GetChild(i), room));
        if (IsAsArranged())
            return;
        arranged.Clear();
        arranged.AddRange(parts);
        // All columns of a grid have the same width, so that its lines are aligned.
        var column = columns is > 1 and not OneLine ? Widest() : 0;
        size = MeasureLines(column);
        var top = size.Y / 2;
        for (var first = 0; first < parts.Count; first += Math.Min(columns, parts.Count - first))
            top = PlaceLine(first, top - GapBefore(first), column);
        if (largestWidth > 0)
            FitWidth();
    }

    private void FitWidth()
    {
        var scale = Math.Min(1, largestWidth / Math.Max(1, size.X));
        transform.localScale = new Vector3(scale, scale, 1);
        size *= scale;
    }

    protected override void LateInFrame() => Arrange();

    private bool IsAsArranged()
    {
        if (parts.Count != arranged.Count)
            return false;
        for (var i = 0; i < parts.Count; i++)
            if (parts[i].part != arranged[i].part || parts[i].area != arranged[i].area)
                return false;
        return true;
    }

    private float Widest()
    {
        var widest = 0f;
        foreach (var (_, area) in parts)
            widest = Math.Max(widest, area.width);
        return widest;
    }

    private Vector2 MeasureLines(float column)
    {
        var whole = Vector2.Zero;
        for (var first = 0; first < parts.Count; first += Math.Min(columns, parts.Count - first))
        {
            var line = MeasureLine(first, column);
            whole = new Vector2(Math.Max(whole.X, line.width), whole.Y + line.height + GapBefore(first));
        }
        return whole;
    }

    /// <summary>The children are aligned by their origins, so that tiles line up whatever text is below them.</summary>
    private Rect MeasureLine(int first, float column)
    {
        var (width, bottom, top) = (0f, parts[first].area.yMin, parts[first].area.yMax);
        for (var i = first; i < EndOfLine(first); i++)
        {
            width += WidthOf(i, column) + (i > first ? GapBefore(i) : 0);
            bottom = Math.Min(bottom, parts[i].area.yMin);
            top = Math.Max(top, parts[i].area.yMax);
        }
        return Rect.MinMax(0, bottom, width, top);
    }

    /// <returns>The lower edge of the line.</returns>
    private float PlaceLine(int first, float top, float column)
    {
        var line = MeasureLine(first, column);
        var left = alignment switch
        {
            TextAlignment.Left => -size.X / 2,
            TextAlignment.Right => size.X / 2 - line.width,
            _ => -line.width / 2,
        };
        for (var i = first; i < EndOfLine(first); i++)
        {
            var (part, room) = parts[i];
            var width = WidthOf(i, column);
            part.localPosition = new Vector3(left + width / 2 - room.center.X, top - line.yMax, part.localPosition.Z);
            left += width + (i + 1 < EndOfLine(first) ? GapBefore(i + 1) : 0);
        }
        return top - line.height;
    }

    /// <summary>The distance between a child and the previous one, or their lines.</summary>
    private float GapBefore(int index) =>
        index == 0 ? 0 : IsButton(index - 1) && IsButton(index) ? Math.Max(gap, ButtonGap) : gap;

    private bool IsButton(int index) => parts[index].part.gameObject.GetComponent<TextButton>() is not null;

    private int EndOfLine(int first) => first + Math.Min(columns, parts.Count - first);

    private float WidthOf(int index, float column) => column > 0 ? column : parts[index].area.width;
}
