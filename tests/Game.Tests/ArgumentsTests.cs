/*
 * Checks how Arguments sorts the words of a command into switches, values and plain words by its
 * usage text, and that input which doesn't match ends in a UsageException.
 */
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>The words after a command of the workbench.</summary>
public class ArgumentsTests
{
    private static Arguments Read(string line) => new(line.Split(' '), "NAME [--play] [--seed 1] | --list");

    [Fact]
    public void ASwitchLeavesTheNextWordAloneAndASeedKeepsAllItsDigits()
    {
        var arguments = Read("--play battle --seed 234085669");
        // The seed is above 2^24 and would lose digits if it were read through a float.
        Assert.Equal((true, "battle", 234085669), (arguments.Has("play"), arguments.words.Single(), arguments.Whole("seed", 1)));
    }

    [Theory]
    [InlineData("--sed 1")]
    [InlineData("--seed --play")]
    [InlineData("--seed 1.5")]
    [InlineData("frames")]
    public void InvalidArgumentsAreUsageErrors(string line) => Assert.Throws<UsageException>(() =>
    {
        Read(line).Whole("seed", 1);
        Read(line).Choose(["frame"], name => name);
    });
}
