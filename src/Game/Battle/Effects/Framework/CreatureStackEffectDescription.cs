namespace Hexbanner;

/// <summary>The description of a stack's effect, as shown to the player.</summary>
public sealed record CreatureStackEffectDescription
{
    public QvSpriteBundle? iconBundle;
    public string iconSprite = "";

    public string title = "";
    public string text = "";
}
