namespace Hexbanner;

/// <summary>Measures the size of a widget including its children.</summary>
internal static class LayoutMeasure
{
    /// <summary>
    /// The area relative to the object's position at scale 1, so that a scale animation doesn't move the neighbours. False for
    /// invisible objects, which occupy no space.
    /// </summary>
    public static bool TryMeasure(Transform part, out Rect area)
    {
        area = default;
        var at = part.gameObject;
        if (!at.activeSelf || at.GetComponent<QvOpacityController>() is { opacity: 0 })
            return false;
        if (at.GetComponent<LayoutCell>() is { } cell)
            area = cell.area;
        else if (at.GetComponent<LayoutGroup>() is { } group)
        {
            group.Arrange();
            area = group.area;
        }
        else if (at.GetComponent<QvSprite>() is { } sprite)
            area = sprite.opacity == 0 ? default : AreaOf(sprite);
        else if (at.GetComponent<QvTextMesh>() is { } label)
            area = label.opacity == 0 || string.IsNullOrEmpty(label.text) ? default : label.requiredTextMesh.area;
        else
            return TryMeasureChildren(part, out area);
        return area.width > 0 && area.height > 0;
    }

    private static bool TryMeasureChildren(Transform part, out Rect area)
    {
        area = default;
        var found = false;
        for (var i = 0; i < part.childCount; i++)
        {
            var child = part.GetChild(i);
            if (!TryMeasure(child, out var own))
                continue;
            var (x, y) = (child.localPosition.X, child.localPosition.Y);
            own = new Rect(own.xMin + x, own.yMin + y, own.width, own.height);
            area = found ? Rect.MinMax(Math.Min(area.xMin, own.xMin), Math.Min(area.yMin, own.yMin),
                Math.Max(area.xMax, own.xMax), Math.Max(area.yMax, own.yMax)) : own;
            found = true;
        }
        return found;
    }

    /// <summary>The shadow of a nine-slice sprite isn't counted.</summary>
    private static Rect AreaOf(QvSprite sprite)
    {
        if (sprite.currentAnimation?.FrameAt(0).nineSlice == 0)
            return sprite.GetSpriteArea();
        var size = Kit.SizeOf(sprite);
        return size == default ? sprite.GetSpriteArea() : new Rect(-size.X / 2, -size.Y / 2, size.X, size.Y);
    }
}
