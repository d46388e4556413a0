/*
 * Shows a spell with its stars, and opens its description on a tap. An empty slot is disabled, and
 * its look is left as it was.
 */
namespace Hexbanner;

/// <summary>A spell that another player's hero has learned.</summary>
public sealed class SpellsProfileSlot : SpellsSlotBase
{
    public QvSprite starSprite;
    public QvTextMesh starLabel;

    protected override void OnConfigure()
    {
        button.IsEnabled = spell != null;
        button.Tap = spell == null ? null : _ => OnHelpTap();
        if (spell == null)
            return;
        opacityController.opacity = starSprite.opacity = 1;
        icon.ChangeBundle(spell.iconSpriteBundle, spell.iconSprite);
        // Without data the level counts as 0 and is shown as 1.
        ShowLevel(starSprite, starLabel, (playerSpell?.level ?? 0) + 1);
    }
}
