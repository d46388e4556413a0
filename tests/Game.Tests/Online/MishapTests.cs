using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>The short form of "mishaps": whatever happens to a save, nothing that was written down is missing or there twice.</summary>
public class MishapTests : GameTest
{
    [Theory]
    [InlineData("Register@0 LoseReplies@0 Play@0 Play@0 SignOut@0 Play@0")]
    [InlineData("Register@0 Play@0 DamageAll Play@0 Change@1 Play@0")]
    public void NothingIsLostAfter(string mishaps) => Play(mishaps.Split(' ').Select(Mishap.Parse));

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
