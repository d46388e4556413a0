namespace Hexbanner;

/// <summary>A card in the spell library that sells a scroll.</summary>
public abstract partial class LibraryScroll : Component
{
    public QvButtonBase applyButton;

    protected abstract void OnTap();

    /// <summary>Whether there are spells that the player can still find.</summary>
    protected static bool hasNewSpells => Spell.FindFilterSort(static spell =>
        Tables.IsSpellAvailableForPlayer(spell.className) && Player.current.GetAvailableSpellNew(spell.name) is null).Count > 0;

    /// <summary>A warning if the player's hero can't learn anything new; null otherwise.</summary>
    protected static string? knownNote => !hasNewSpells ? Localization.GetMessage("SpellsLibraryPopup.NothingNew")
        : SpellsHeroPopup.isBookFull ? Localization.GetMessage("SpellsLibraryPopup.AllKnown")
        : null;

    /// <summary>How the price goes on; null if there is none.</summary>
    protected virtual GameCost? increment => null;

    protected override void WhenStarted()
    {
        applyButton.Tap = _ => OnTap();
        Kit.HintArea(transform, 0, 0, CardWidth, CardHeight).Explain(() => Describe());
    }

    private Hint Describe()
    {
        var title = Localization.GetMessage("SpellsLibraryPopup.Inside");
        var hint = hasNewSpells
            ? new Hint(title, Localization.GetMessage("SpellsLibraryPopup.InsideText")).With(knownNote)
            : new Hint(title, knownNote!);
        return increment is { } more ? hint.With(Localization.GetMessageFormat("SpellsLibraryPopup.Dearer", more)) : hint;
    }
}
