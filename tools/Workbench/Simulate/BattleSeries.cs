namespace Hexbanner.Workbench;

/// <summary>Runs simulated battles and collects their results. Failed ones are always printed.</summary>
internal sealed class BattleSeries(bool tellsEach, bool isReplayed, bool isSeen)
{
    /// <summary>
    /// Additional rounds for replays: an endless battle is stopped in the middle of a round, which the replay has to reach.
    /// </summary>
    private const int RoundsToCompare = SimulatedBattle.MaxRounds + 1;

    private readonly int[] ends = new int[Enum.GetValues<SimulationEnd>().Length];
    private int rounds;
    private ulong hash;

    public TimedAi ai { get; } = new();

    public int faults { get; private set; }

    /// <summary>Handles messages of the log, and counts errors.</summary>
    public void Hear(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            faults++;
        if (level == LogLevel.Error || AILogicState.debugAI)
            Console.WriteLine(text);
    }

    public void Play(int seed, BattleArmy ours, BattleArmy theirs)
    {
        var faultsBefore = faults;
        ai.random = new BattleRandom(seed);
        var battle = new SimulatedBattle(seed, ours, theirs, ai);
        var end = battle.Run();
        ends[(int)end]++;
        rounds += battle.scene.currentRound;
        hash = BitOperations.RotateLeft(hash, 1) ^ battle.stateHash;
        if (tellsEach || faults > faultsBefore || end == SimulationEnd.Undecided)
            Console.WriteLine($"{seed}: {ours} against {theirs}: {end} in round {battle.scene.currentRound}, {battle.stateHash:x16}");
        if (isReplayed && !Replays(battle, seed, ours, theirs))
            faults++;
        if (isSeen && !LooksTheSame(battle, seed, ours, theirs))
            faults++;
        if (faults > faultsBefore && !AILogicState.debugAI)
            Console.WriteLine($"   details: simulate --seed {seed} --left {ours} --right {theirs} --explain");
    }

    public override string ToString() =>
        $"{ends.Sum()} battles: left {ends[0]}, right {ends[1]}, undecided {ends[2]}; {(double)rounds / ends.Sum():0.0} rounds; "
        + $"{faults} errors; {hash:x16}";

    /// <summary>Whether the battle has the same result when it is rendered, at any speed.</summary>
    private bool LooksTheSame(SimulatedBattle battle, int seed, BattleArmy ours, BattleArmy theirs)
    {
        var isSame = true;
        foreach (var speed in (float[])[1, 3.8f])
        {
            World.Reset();
            ai.random = new BattleRandom(seed);
            // The armies have to be created again, because their creatures were destroyed with the old world.
            var (left, right) = (BattleArmy.Parse(ours.ToString()), BattleArmy.Parse(theirs.ToString()));
            var seen = new SimulatedBattle(seed, left, right, ai, speed * Time.Step);
            seen.Run(RoundsToCompare);
            isSame &= !TellDifference(battle, seen, $"Battle {seed} has another result with animations at speed {speed}");
        }
        World.Reset();
        return isSame;
    }

    /// <summary>Whether replaying the recorded decisions gives the same states.</summary>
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
