using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>The short form of "mishaps": whatever happens to a save, nothing that was written down is missing or there twice.</summary>
public class MishapTests : GameTest
{
    /// <summary>The server has the first deed, but the game doesn't know that when the player signs out after the second one.</summary>
    [Fact]
    public void NothingIsLostAfterALostReply() =>
        Play("Register@0 LoseReplies@0 Play@0 Play@0 SignOut@0 Play@0".Split(' ').Select(Mishap.Parse));

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void NothingIsLostAtRandom(int seed) => Play(Mishap.Draw(seed, count: 12));

    private static void Play(IEnumerable<Mishap> mishaps)
    {
        using var world = new MishapWorld();
        Assert.Null(world.Play(mishaps));
    }
}
