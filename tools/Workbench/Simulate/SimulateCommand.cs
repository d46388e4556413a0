using System.Globalization;

namespace Hexbanner.Workbench;

internal static class SimulateCommand
{
    private const int Leadership = 1300;

    /// <summary>An endless battle is cut off in the middle of a round, so its like has to go on for longer.</summary>
    private const int RoundsToCompare = SimulatedBattle.MaxRounds + 1;

    [Command("simulate", "[--battles N] [--seed S] [--left ARMY] [--right ARMY] [--replay] [--seen] [--explain]",
        "lets the computer fight itself without a window; ARMY is like Knights@15,Footman:48,Archer:30, and drawn where it is left out")]
    private static int Run(Arguments arguments)
    {
        Startup.Register();
        var (battles, seed) = (arguments.Whole("battles", 1), arguments.Whole("seed", 1));
        var (left, right) = (ReadArmy(arguments, "left"), ReadArmy(arguments, "right"));
        var ends = new int[Enum.GetValues<SimulationEnd>().Length];
        var (rounds, faults) = (0, 0);
        AILogicState.debugAI = arguments.Has("explain");
        Log.output = (level, text) =>
        {
            if (level == LogLevel.Error)
                faults++;
            if (level == LogLevel.Error || AILogicState.debugAI)
                Console.WriteLine(text);
        };

        var computer = new TimedComputer();
        var (before, hash) = (TimeSpan.Zero, 0ul);
        for (var i = 0; i < battles; i++, seed++)
        {
            // The compiler is busy during the first half, so only the second one tells how fast battles are.
            if (i == battles / 2)
                before = Environment.CpuUsage.TotalTime;
            var (ours, theirs) = DrawArmies(seed, left, right);
            var faultsBefore = faults;
            computer.random = new BattleRandom(seed);
            var battle = new SimulatedBattle(seed, ours, theirs, computer);
            var end = battle.Run();
            ends[(int)end]++;
            rounds += battle.scene.currentRound;
            hash = BitOperations.RotateLeft(hash, 1) ^ battle.stateHash;
            if (battles <= 20 || faults > faultsBefore || end == SimulationEnd.Undecided)
                Console.WriteLine(
                    $"{seed}: {ours} against {theirs}: {end} in round {battle.scene.currentRound}, {battle.stateHash:x16}");
            if (arguments.Has("replay") && !Replays(battle, seed, ours, theirs))
                faults++;
            if (arguments.Has("seen") && !LooksTheSame(battle, seed, ours, theirs, computer))
                faults++;
            if (faults > faultsBefore && !AILogicState.debugAI)
                Console.WriteLine($"   look closer: simulate --seed {seed} --left {ours} --right {theirs} --explain");
        }
        var seconds = (Environment.CpuUsage.TotalTime - before).TotalSeconds;

        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{battles} battles: left {ends[0]}, right {ends[1]}, undecided {ends[2]}; {(double)rounds / battles:0.0} rounds; {faults} faults; {hash:x16}"));
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{(battles - battles / 2) / seconds:0} battles a second of one core; {computer.times.Average():0.000} ms for a decision"));
        return faults == 0 ? 0 : 1;
    }

    /// <summary>The given armies, or any that are as strong.</summary>
    internal static (BattleArmy left, BattleArmy right) DrawArmies(
        int seed, BattleArmy? left = null, BattleArmy? right = null)
    {
        var draws = new BattleRandom(seed);
        return (left ?? BattleArmy.Draw(draws, Leadership), right ?? BattleArmy.Draw(draws, Leadership));
    }

    internal static BattleArmy? ReadArmy(Arguments arguments, string side)
    {
        try
        {
            return arguments.Has(side) ? BattleArmy.Parse(arguments.Text(side, "")) : null;
        }
        catch (FormatException fault)
        {
            throw new UsageException(fault.Message);
        }
    }

    /// <summary>Whether the battle goes the same way with all its pictures, at any speed.</summary>
    private static bool LooksTheSame(
        SimulatedBattle battle, int seed, BattleArmy ours, BattleArmy theirs, TimedComputer computer)
    {
        var isSame = true;
        foreach (var speed in (float[])[1, 3.8f])
        {
            World.Reset();
            computer.random = new BattleRandom(seed);
            // The creatures of the old armies went with their world.
            var (left, right) = (BattleArmy.Parse(ours.ToString()), BattleArmy.Parse(theirs.ToString()));
            var seen = new SimulatedBattle(seed, left, right, computer, speed * Time.Step);
            seen.Run(RoundsToCompare);
            isSame &= !TellDifference(battle, seen, $"Battle {seed} goes another way when it is seen at speed {speed}");
        }
        World.Reset();
        return isSame;
    }

    /// <summary>Whether the recorded decisions lead through the same states again.</summary>
    private static bool Replays(SimulatedBattle battle, int seed, BattleArmy left, BattleArmy right)
    {
        var again = new SimulatedBattle(seed, left, right, new BattleReplay(battle.record));
        again.Run(RoundsToCompare);
        return !TellDifference(battle, again, $"Battle {seed} of {left} against {right} differs from its replay");
    }

    private static bool TellDifference(SimulatedBattle battle, SimulatedBattle again, string fault)
    {
        var difference = battle.record.FindDifference(again.record);
        if (difference < 0)
            return false;
        Console.WriteLine($"{fault} after decision {difference + 1}, {battle.record.entries[difference]}");
        return true;
    }
}
