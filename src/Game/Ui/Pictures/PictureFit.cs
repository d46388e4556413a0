namespace Hexbanner;

internal static class PictureFit
{
    /// <summary>
    /// The scale at which a picture fills a frame, or null for one without a size. Its height counts as a whole, or
    /// else above and below the origin on which it stands.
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
