namespace Hexbanner;

/// <summary>The description of a stack's effect, as shown to the player.</summary>
public sealed record CreatureStackEffectDescription
{
    public QvSpriteBundle? iconBundle;
    public string iconSprite = "";

    /// <summary>0 shows the sprite in its original size.</summary>
    public float iconScale = 1;

    public string title = "";
    public string text = "";
}
