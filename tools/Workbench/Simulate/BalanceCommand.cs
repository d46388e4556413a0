using System.Globalization;

namespace Hexbanner.Workbench;

/// <summary>Finds creatures that are too strong or too weak for what they cost.</summary>
internal static class BalanceCommand
{
    /// <summary>Of the creature in question; its companions have as much together.</summary>
    private const int Leadership = 600;

    /// <summary>Nobody fights alone: abilities need friends and several enemies.</summary>
    private static readonly string[] companions = ["Footman", "Archer"];

    private sealed record Standing(CreatureMetadata creature)
    {
        public int wins;
        public int battles;
        public int rounds;

        public double share => (double)wins / battles;
    }

    [Command("balance", "[--seeds N]", "lets the creatures of each rareness fight each other with equal leadership")]
    private static int Run(Arguments arguments)
    {
        Startup.Register();
        var seeds = arguments.Whole("seeds", 2);
        Log.output = (level, text) =>
        {
            if (level == LogLevel.Error)
                Console.Error.WriteLine(text);
        };
        var isFair = true;
        var creatures = CreatureMetadata.EnsurePalette().Where(creature => creature.CheckAvailableForPlayer());
        foreach (var rareness in creatures.GroupBy(creature => creature.rareness).OrderBy(group => group.Key))
        {
            var standings = rareness.Select(creature => new Standing(creature)).ToList();
            for (var i = 0; i < standings.Count; i++)
                for (var j = 0; j < standings.Count; j++)
                    if (i != j)
                        for (var seed = 1; seed <= seeds; seed++)
                            Fight(seed, standings[i], standings[j]);
            Print(rareness.Key, standings);
            isFair &= standings.TrueForAll(standing => standing.share is >= 0.35 and <= 0.65);
        }
        return isFair ? 0 : 1;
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

    private static BattleArmy MakeArmy(CreatureMetadata creature) => new([
        MakeStack(creature, Leadership),
        .. companions.Select(name => MakeStack(CreatureMetadata.Find(name)!, Leadership / companions.Length)),
    ]);

    private static BattleSlotConfiguration MakeStack(CreatureMetadata creature, int leadership) =>
        new() { creature = creature, count = Math.Max(1, leadership / creature.leadership) };

    private static void Print(CreatureRareness rareness, List<Standing> standings)
    {
        Console.WriteLine($"\n{rareness}");
        foreach (var standing in standings.OrderByDescending(standing => standing.share))
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{standing.creature.className,-16}{standing.share,6:0 %}{(double)standing.rounds / standing.battles,8:0.0} rounds"));
    }
}
