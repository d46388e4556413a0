/*
 * Lets creatures of equal rarity fight each other in simulated battles and judges each by its
 * share of wins and the length of its battles. Run groups the creatures and passes pairs of
 * Standings to Fight, which adds the results to both objects in place. Print then shows each
 * group, and the exit code tells whether all the judged creatures were within the limits.
 */
using System.Globalization;

namespace Hexbanner.Workbench;

/// <summary>Finds creatures that are too strong or too weak for their price.</summary>
internal static class BalanceCommand
{
    /// <summary>The leadership of the tested creature's stack. Its companions together have the same.</summary>
    private const int Leadership = 600;

    /// <summary>The creatures that fight beside the tested one, because some abilities need allies and several enemies.</summary>
    private static readonly string[] companions = ["Footman", "Archer"];

    /// <summary>
    /// Compare the creatures and not the Standings: equality of a record includes its fields, which
    /// change with each battle.
    /// </summary>
    private sealed record Standing(CreatureMetadata creature)
    {
        public int wins;
        public int battles;
        public int rounds;

        /// <summary>
        /// Undecided battles count here but are wins for nobody, so the shares of two opponents can
        /// add up to less than 1. Without battles this is 0 / 0, NaN, which lies in no range, so
        /// isFair is false.
        /// </summary>
        public double share => (double)wins / battles;
        public double length => (double)rounds / battles;
        /// <summary>
        /// 7 wins in 16 battles (0.44) with 96 rounds (6.0 each) is fair; 12 wins in 16 (0.75) is
        /// not, whatever the length.
        /// </summary>
        public bool isFair => share is >= 0.35 and <= 0.65 && length is >= 4 and <= 8;
    }

    [Command("balance", "[NAME ...] [--seeds N]", "lets creatures of the same rarity fight each other with equal leadership, and marks those that are too strong or too weak; NAME selects single creatures")]
    private static int Run(Arguments arguments)
    {
        Startup.Register();
        var seeds = arguments.Whole("seeds", 2, least: 1);
        // Only errors pass, and they go to the error stream, so the tables on the standard output
        // stay free of messages.
        Log.output = (level, text) =>
        {
            if (level == LogLevel.Error)
                Console.Error.WriteLine(text);
        };
        foreach (var name in arguments.words)
            if (CreatureMetadata.Find(name) is null)
                throw new UsageException($"There is no creature \"{name}\".");
        var isFair = true;
        var creatures = CreatureMetadata.EnsurePalette().Where(creature => creature.CheckAvailableForPlayer());
        foreach (var rareness in creatures.GroupBy(creature => creature.rareness).OrderBy(group => group.Key))
        {
            var standings = rareness.Select(creature => new Standing(creature)).ToList();
            // Both orders of a pair occur, so each creature fights on either side equally often.
            // With 5 creatures and 2 seeds, each has 4 * 2 * 2 = 16 battles.
            foreach (var left in standings)
                foreach (var right in standings)
                    if (left.creature != right.creature && (IsWanted(left) || IsWanted(right)))
                        for (var seed = 1; seed <= seeds; seed++)
                            Fight(seed, left, right);
            // Opponents that weren't asked for have fought only the wanted ones, so their figures
            // are incomplete and must go before the verdict.
            standings.RemoveAll(standing => !IsWanted(standing));
            if (standings.Count > 0)
                Print(rareness.Key, standings);
            // An empty list counts as fair, so a rarity without wanted creatures doesn't change
            // the exit code.
            isFair &= standings.TrueForAll(standing => standing.isFair);
        }
        return isFair ? 0 : 1;

        bool IsWanted(Standing standing) =>
            arguments.words.Count == 0 || arguments.words.Contains(standing.creature.className);
    }

    private static void Fight(int seed, Standing left, Standing right)
    {
        var battle = new SimulatedBattle(seed, MakeArmy(left.creature), MakeArmy(right.creature));
        var end = battle.Run();
        left.wins += end == SimulationEnd.LeftWins ? 1 : 0;
        right.wins += end == SimulationEnd.RightWins ? 1 : 0;
        foreach (var standing in (Standing[])[left, right])
        {
            standing.battles++;
            standing.rounds += battle.scene.currentRound;
        }
    }

    /// <summary>
    /// The companions share the leadership equally, 600 / 2 = 300 each, so the tested creature
    /// makes up about half of its army.
    /// </summary>
    private static BattleArmy MakeArmy(CreatureMetadata creature) => new([
        MakeStack(creature, Leadership),
        .. companions.Select(name => MakeStack(CreatureMetadata.Find(name)!, Leadership / companions.Length)),
    ]);

    /// <summary>
    /// The division rounds down: 600 at a price of 70 gives 8 creatures. One that costs more than
    /// the whole amount still comes once, because a stack needs a member.
    /// </summary>
    private static BattleSlotConfiguration MakeStack(CreatureMetadata creature, int leadership) =>
        new() { creature = creature, count = Math.Max(1, leadership / creature.leadership) };

    private static void Print(CreatureRareness rareness, List<Standing> standings)
    {
        Console.WriteLine($"\n{rareness}");
        foreach (var standing in standings.OrderByDescending(standing => standing.share))
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{standing.creature.className,-16}{standing.share,6:0 %}{standing.length,8:0.0} rounds{(standing.isFair ? "" : "  outside the limits")}"));
    }
}
