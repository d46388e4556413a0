using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>The short form of "mutate": a wrong value from the other side harms neither the game nor the server, and a flood no other player.</summary>
public class MutationTests : GameTest
{
    [Fact]
    public void InvalidRepliesAndRequestsCauseNoErrors()
    {
        using var game = new MutatedGame(seed: 1);
        var series = new MutationSeries(game, seed: 1);
        foreach (var stop in (string[])[MutationStops.Start, "Popups/ClansPopupClan"])
            Assert.Empty(series.Visit(stop, replies: 8, requests: 3, _ => true));
        Assert.Empty(game.requestFaults);
        Assert.True(game.wrongRequestsRefused > 0);
        Assert.Empty(game.Flood());
    }
}
