namespace Hexbanner;

/// <summary>A spell that another player's hero has learned.</summary>
public sealed class SpellsProfileSlot : SpellsSlotBase
{
    private const int MaxStars = 5;

    public QvSprite starSprite;
    public QvTextMesh starLabel;

    protected override void OnConfigure()
    {
        button.IsEnabled = spell != null;
        button.Tap = spell == null ? null : _ => OnHelpTap();
        if (spell == null)
            return;
        var level = (playerSpell?.level ?? 0) + 1;
        opacityController.opacity = starSprite.opacity = 1;
        icon.ChangeBundle(spell.iconSpriteBundle, spell.iconSprite);
        starLabel.text = level > MaxStars ? level.ToString() : "";
        starSprite.offset = new Vector2(level > MaxStars ? -10 : 0, 0);
        starSprite.Play(level > MaxStars ? starSprite.startSprite : $"{starSprite.startSprite}_{level}");
    }
}
