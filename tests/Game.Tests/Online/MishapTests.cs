using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>The short form of "mishaps": whatever happens to a save, nothing that was written down is missing or there twice.</summary>
public class MishapTests : GameTest
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void NothingThatWasPlayedIsLost(int seed)
    {
        using var world = new MishapWorld();
        Assert.Null(world.Play(Mishap.Draw(seed, count: 15)));
    }
}
