namespace Hexbanner;

/// <summary>What a player reads about an effect that lies on a stack.</summary>
public sealed record CreatureStackEffectDescription
{
    public QvSpriteBundle? iconBundle;
    public string iconSprite = "";

    /// <summary>0 leaves the sprite at its own size.</summary>
    public float iconScale = 1;

    public string title = "";
    public string text = "";
}
