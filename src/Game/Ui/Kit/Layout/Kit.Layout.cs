namespace Hexbanner;

// Rows, columns and grids. Their children need no positions.
public static partial class Kit
{
    /// <summary>Sets the position of a widget relative to its parent's centre.</summary>
    public static T At<T>(this T part, float x, float y) where T : Component
    {
        part.transform.At(x, y);
        return part;
    }

    /// <inheritdoc cref="At{T}"/>
    public static Transform At(this Transform part, float x, float y)
    {
        part.localPosition = new Vector3(x, y, part.localPosition.Z);
        return part;
    }

    /// <summary>Arranges its children horizontally.</summary>
    public static Transform Row(Transform parent, float gap = 16) => Layout(parent, "row", LayoutGroup.OneLine, gap);

    /// <summary>Arranges its children vertically.</summary>
    public static Transform Column(Transform parent, float gap = 12, TextAlignment alignment = TextAlignment.Center) =>
        Layout(parent, "column", 1, gap, alignment);

    /// <summary>Arranges its children in lines with a given number of columns. An incomplete last line is centred too.</summary>
    public static Transform Grid(Transform parent, int columns, float gap = 16) => Layout(parent, "grid", columns, gap);

    /// <summary>Scales a row, column or grid down when it becomes wider than this, for example with a veteran's numbers.</summary>
    public static Transform NoWiderThan(this Transform group, float width)
    {
        group.gameObject.GetComponent<LayoutGroup>()!.largestWidth = width;
        return group;
    }

    /// <summary>Adds an object that occupies a fixed size in a row, column or grid.</summary>
    public static Transform Cell(Transform parent, float width, float height)
    {
        var cell = Group(parent, "cell");
        LayoutCell.Add(cell.gameObject, width, height);
        return cell;
    }

    private static Transform Layout(
        Transform parent, string name, int columns, float gap, TextAlignment alignment = TextAlignment.Center)
    {
        var group = Group(parent, name);
        group.gameObject.AddComponent<LayoutGroup>(
            it =>
            {
                it.columns = columns;
                it.gap = gap;
                it.alignment = alignment;
            });
        return group;
    }
}
