namespace Hexbanner;

/// <summary>A rating with stars: the one below the mouse and all before it are highlighted.</summary>
public class StarRow : Component
{
    public QvSpriteButton[] stars;

    /// <summary>The highlighted sprites, in front of the dark ones.</summary>
    public QvSprite[] lights;

    protected override void EachFrame()
    {
        var last = Array.FindLastIndex(stars, star => star.state is QvButtonState.Hover or QvButtonState.Pressed);
        for (var i = 0; i < lights.Length; i++)
            lights[i].opacity = i <= last ? 1 : 0;
    }
}
