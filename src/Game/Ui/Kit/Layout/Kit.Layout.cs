namespace Hexbanner;

// Rows, columns and grids. The parts in them need no position of their own.
public static partial class Kit
{
    /// <summary>Puts a part somewhere else than into the middle of its parent.</summary>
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

    /// <summary>Holds what is added to it side by side.</summary>
    public static Transform Row(Transform parent, float gap = 16) => Layout(parent, "row", LayoutGroup.OneLine, gap);

    /// <summary>Holds what is added to it below each other.</summary>
    public static Transform Column(Transform parent, float gap = 12, TextAlignment alignment = TextAlignment.Center) =>
        Layout(parent, "column", 1, gap, alignment);

    /// <summary>Holds what is added to it in lines of so many parts. The last line is centred too.</summary>
    public static Transform Grid(Transform parent, int columns, float gap = 16) => Layout(parent, "grid", columns, gap);

    /// <summary>Makes any object take a fixed room in a row, column or grid.</summary>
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
            it => (it.columns, it.gap, it.alignment) = (columns, gap, alignment));
        return group;
    }
}
