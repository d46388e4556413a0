namespace Hexbanner;

/// <summary>Defines the size of its object for layouts, in local units; its children aren't measured then.</summary>
public sealed class LayoutCell : Component
{
    public Rect area;

    public static LayoutCell Add(GameObject cell, float width, float height) =>
        cell.AddComponent<LayoutCell>(it => it.area = new Rect(-width / 2, -height / 2, width, height));
}
