/*
 * Checks the library's offers of a free scroll and of a spell book, whose price gives way to a
 * timer while the player has to wait. The state is read from JSON into the current player before
 * the offer is built, and the labels, opacities and button are compared after the game has
 * advanced.
 */
namespace Hexbanner.Tests;

public class LibraryScrollTests : GameTest
{
    /// <summary>
    /// Calls the handler directly, even if the button is disabled. The third tap below thus shows
    /// that the handler itself gives no spell once both scrolls are used.
    /// </summary>
    private static void Tap(LibraryScroll offer) => offer.applyButton.Tap!(offer.applyButton);

    [Fact]
    public void ABeginnersFreeScrollNeedsNoServer()
    {
        var player = Player.current;
        player.scrollFree.ReadJson(new JObject { ["count"] = 2 });
        var offer = LibraryScrollFree.Build(new GameObject("Library").transform, 0);
        Run(2);
        Assert.Equal(("×2", 0), (offer.countLabel.text, offer.timerOpacity.opacity));
        Tap(offer);
        Tap(offer);
        Tap(offer);
        Run(2);
        Assert.Equal((0, 2, true), (player.scrollFree.count, player.spells.Count, player.shouldSave));
        Assert.All(player.spells, spell => Assert.True(Tables.GetFaction(CreatureFaction.Knights).HasSpells(spell.name)));
        Assert.Equal(("", 1, false), (offer.countLabel.text, offer.timerOpacity.opacity, offer.applyButton.IsEnabled));
    }

    [Fact]
    public void ASpellBookBecomesAvailableWhileTheLibraryIsOpen()
    {
        var books = Player.current.scrollNormal;
        books.ReadJson(new JObject { ["opened"] = 3, ["time"] = 3590 });
        var offer = LibraryScrollNormal.Build(new GameObject("Library").transform, 0);
        Run(2);
        Assert.Equal((0, 1, false), (offer.opacityCost.opacity, offer.opacityTimer.opacity, offer.applyButton.IsEnabled));
        // At 3590 the book still waits, and 11 more are enough to make it available without
        // building the offer again.
        books.Step(11);
        Run(1);
        Assert.Equal((1, 0, true), (offer.opacityCost.opacity, offer.opacityTimer.opacity, offer.applyButton.IsEnabled));
        Assert.Equal("3 500", offer.cost.label.text);
    }
}
