namespace Hexbanner;

public static class SpriteExtensions
{
    /// <summary>Shows a sprite centred at its position, scaled so that its longer side has the given size.</summary>
    public static void ShowFitted(this QvSprite place, QvSpriteBundle? bundle, string? sprite, float size)
    {
        place.ChangeBundle(bundle, sprite);
        place.Fit(size);
    }

    /// <summary>The same with the current sprite.</summary>
    public static void Fit(this QvSprite place, float size)
    {
        if (place.GetSpriteArea(Vector2.One, Vector2.Zero) is not { width: > 0 } area)
            return;
        var scale = size / Math.Max(area.width, area.height);
        place.SetScaleOffset(new Vector2(scale), -area.center * scale);
    }
}
