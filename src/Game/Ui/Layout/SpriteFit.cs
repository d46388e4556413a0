namespace Hexbanner;

internal static class SpriteFit
{
    /// <summary>
    /// The scale at which an image fills a frame; null for an image without a size. Its height is measured either as a whole, or
    /// separately above and below its origin.
    /// </summary>
    public static float? FindScale(Rect sprite, Rect frame, bool byHeight)
    {
        if (sprite.width == 0 || sprite.yMin == 0 || sprite.yMax == 0)
            return null;
        var byWidth = MathF.Abs(frame.width / sprite.width);
        return byHeight
            ? Math.Min(byWidth, MathF.Abs(frame.height / sprite.height))
            : Math.Min(byWidth, Math.Min(MathF.Abs(frame.yMin / sprite.yMin), MathF.Abs(frame.yMax / sprite.yMax)));
    }
}
