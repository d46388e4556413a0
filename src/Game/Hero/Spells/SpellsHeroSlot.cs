/*
 * Shows a spell as learned or missing, depending on whether Configure got data for it. A missing
 * spell has a dark icon and a search label, in place of the slices and level that ShowProgress
 * fills in. Taps differ in the same way: OnTap opens either the description or the library. A slot
 * without a spell is transparent and has neither tap nor tooltip.
 */
namespace Hexbanner;

/// <summary>A spell in the spell book, with its level and slices. A tap on a missing spell opens the library.</summary>
public sealed class SpellsHeroSlot : SpellsSlotBase
{
    private static readonly Color unlearned = Color.Hex("#6E6880");

    public QvTextMesh title;
    public QvTextMesh countSliceLabel;
    public QvTextMesh levelLabel;
    public QvTextMesh searchLabel;
    public QvSprite starIcon;

    /// <summary>Everything that is visible only for learned spells.</summary>
    public QvOpacityController unlockedOpacity;

    protected override void OnConfigure()
    {
        // Cleared first, because the return for an empty slot would otherwise leave the handler of
        // an earlier call.
        button.Tap = null;
        opacityController.opacity = spell == null ? 0 : 1;
        if (spell == null)
            return;
        title.text = spell.title;
        icon.ChangeBundle(spell.iconSpriteBundle, spell.iconSprite);
        // Sets both looks in full, since Refresh can turn a missing spell into a learned one in
        // the same slot.
        icon.color = playerSpell is null ? unlearned : Color.white;
        (unlockedOpacity.opacity, searchLabel.opacity) = playerSpell is null ? (0, 1) : (1, 0);
        if (playerSpell is { } known)
            ShowProgress(known, spell);
        button.Tap = _ => OnTap();
    }

    protected override Hint? Explain() => spell is { } shown ? base.Explain()?.With(ExplainProgress(shown)) : null;

    /// <summary>
    /// The best level has to be ruled out before the last case, which asks for the slices of the
    /// level after the current one.
    /// </summary>
    private string ExplainProgress(Spell spell) =>
        playerSpell is not { } known ? Localization.GetMessage("SpellsHeroSlot.Unknown")
        : known.level >= spell.maxLevel ? Localization.GetMessage("SpellsHeroSlot.Best")
        : Localization.GetMessageFormat("SpellsHeroSlot.Known", known.sliceCount, spell.levels.AtLevel(known.level + 1));

    private void ShowProgress(IPlayerSpellData known, Spell spell)
    {
        // Stored levels count from 0, so level 0 is shown as 1.
        ShowLevel(starIcon, levelLabel, known.level + 1);
        // At the highest level there is no next one, so the minimum falls back to it: with a
        // maxLevel of 9, level 9 gives 9, not 10.
        var needed = spell.levels.AtLevel(Math.Min(known.level + 1, spell.maxLevel));
        countSliceLabel.text = $"{Utilities.Paint(CommonUI.current.legendaryColor, known.sliceCount.ToString())}/{needed}";
    }

    private void OnTap()
    {
        // The cast requires that a slot with a missing spell sits in a SpellsHeroPopup, which has
        // OpenLibrary.
        if (playerSpell is null)
            ((SpellsHeroPopup)popup!).OpenLibrary();
        else
            OnHelpTap();
    }
}
