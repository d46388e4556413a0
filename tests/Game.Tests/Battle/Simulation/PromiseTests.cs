/*
 * Plays 150 battles of drawn armies and collects the faults that PromiseCheck reports, so that a
 * failure lists them together with their seeds.
 */
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

public class PromiseTests : GameTest
{
    /// <summary>The same as the command "promises" of the workbench, in small.</summary>
    [Fact]
    public void ActionsDoWhatTheirPreviewsPromise()
    {
        var faults = new List<string>();
        for (var seed = 1; seed <= 150; seed++)
        {
            // Both armies come from one generator, so the seed alone reproduces the battle.
            var draws = new BattleRandom(seed);
            PromiseCheck.Play(seed, BattleArmy.Draw(draws, 1300), BattleArmy.Draw(draws, 1300),
                (fault, example) => faults.Add($"{fault} in battle {seed}: {example}"));
        }
        Assert.Equal("", string.Join("\n", faults));
    }
}
