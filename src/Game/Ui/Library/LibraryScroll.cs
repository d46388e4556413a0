namespace Hexbanner;

/// <summary>A card in the spell library that sells a scroll.</summary>
public abstract partial class LibraryScroll : Component
{
    public QvButtonBase applyButton;

    protected abstract void OnTap();

    /// <summary>A warning if the player's hero can't learn anything new; null otherwise.</summary>
    protected static string? foreignNote => SpellsHeroPopup.isBookFull ? Localization.GetMessage("SpellsLibraryPopup.AllKnown") : null;

    protected override void WhenStarted()
    {
        applyButton.Tap = _ => OnTap();
        Kit.HintArea(transform, 0, 0, CardWidth, CardHeight).Explain(static () => new Hint(
            Localization.GetMessage("SpellsLibraryPopup.Inside"), Localization.GetMessage("SpellsLibraryPopup.InsideText")).With(foreignNote));
    }
}
