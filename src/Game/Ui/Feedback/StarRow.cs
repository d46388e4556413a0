namespace Hexbanner;

/// <summary>Stars to rate with: that below the pointer lights up, and so do all before it.</summary>
public class StarRow : Component
{
    public QvSpriteButton[] stars;

    /// <summary>The lit picture of each star; it lies over the dark one.</summary>
    public QvSprite[] lights;

    protected override void EachFrame()
    {
        var last = Array.FindLastIndex(stars, star => star.state is QvButtonState.Hover or QvButtonState.Pressed);
        for (var i = 0; i < lights.Length; i++)
            lights[i].opacity = i <= last ? 1 : 0;
    }
}
