namespace Hexbanner;

internal static class SpriteFit
{
    /// <summary>
    /// The scale at which an image fills a frame; null for an image without a size. Its height is measured either as a whole, or
    /// separately above and below its origin.
    /// </summary>
    public static float? FindScale(Rect picture, Rect frame, bool byHeight)
    {
        if (picture.width == 0 || picture.yMin == 0 || picture.yMax == 0)
            return null;
        var byWidth = MathF.Abs(frame.width / picture.width);
        return byHeight
            ? Math.Min(byWidth, MathF.Abs(frame.height / picture.height))
            : Math.Min(byWidth, Math.Min(MathF.Abs(frame.yMin / picture.yMin), MathF.Abs(frame.yMax / picture.yMax)));
    }
}
