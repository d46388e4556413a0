namespace Hexbanner;

internal static class TouchAreas
{
    /// <summary>Converts an area from local to world coordinates; a mirrored object results in a negative size.</summary>
    public static Rect AreaInWorld(this Transform transform, Rect area)
    {
        var (place, scale) = (transform.position, transform.lossyScale);
        return new Rect(
            place.X + area.x * scale.X, place.Y + area.y * scale.Y, area.width * scale.X, area.height * scale.Y);
    }

    /// <summary>The same rectangle with a positive size.</summary>
    public static Rect Upright(this Rect area) => Rect.MinMax(
        Math.Min(area.xMin, area.xMax), Math.Min(area.yMin, area.yMax),
        Math.Max(area.xMin, area.xMax), Math.Max(area.yMin, area.yMax));

    /// <summary>The layer of the nearest touch area above a component, or the ground layer.</summary>
    public static QvInputLayer FindTouchLayer(Component component)
    {
        var area = TouchLayerArea.FindLayer(component);
        return area != null ? area.Layer : QvInputManager.current.groundLayer;
    }
}
