namespace Hexbanner;

public static class PictureExtensions
{
    /// <summary>Shows a picture in the middle of its place, with its longer side as long as told.</summary>
    public static void ShowFitted(this QvSprite place, QvSpriteBundle? bundle, string? sprite, float size)
    {
        place.ChangeBundle(bundle, sprite);
        place.Fit(size);
    }

    /// <summary>The same with the picture that is there already.</summary>
    public static void Fit(this QvSprite place, float size)
    {
        if (place.GetSpriteArea(Vector2.One, Vector2.Zero) is not { width: > 0 } area)
            return;
        var scale = size / Math.Max(area.width, area.height);
        place.SetScaleOffset(new Vector2(scale), -area.center * scale);
    }
}
