/*
 * Frames three scroll cards and leads back to the spell book. The template has each scroll class
 * build its own card, and the popup keeps references only to its two buttons. Library and book
 * take turns: each opens the other and closes itself.
 */
namespace Hexbanner;

/// <summary>The spell library: a free scroll every day, books for gold, and sets of books for diamonds.</summary>
public sealed class SpellsLibraryPopup : Popup
{
    public QvButtonBase closeButton;
    public QvButtonBase spellsHeroButton;

    [Template("Popups/SpellsLibraryPopup")]
    private static SpellsLibraryPopup Template() => Kit.Popup<SpellsLibraryPopup>((it, at) =>
    {
        var window = Kit.Window(at, "SpellsLibraryPopup.Title", WindowStyle.Book, 900);
        it.closeButton = window.close;
        var cards = Kit.Cell(window.content, 780, LibraryScroll.CardHeight + 20);
        // The cards stand 262 apart around the middle one at 0. Three take up 3 × 262 = 786, about
        // the width of the cell, so a wider card needs a wider cell.
        LibraryScrollFree.Build(cards, -262);
        LibraryScrollNormal.Build(cards, 0);
        LibraryScrollPremium.Build(cards, 262);
        it.spellsHeroButton = Kit.Button(window.actions, "SpellsLibraryPopup.Book", ButtonLook.Info);
    });

    [Example("library")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        Spawn(Prototype<SpellsLibraryPopup>());
    }

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        spellsHeroButton.Tap = _ =>
        {
            Spawn(Prototype<SpellsHeroPopup>());
            Close();
        };
    }
}
